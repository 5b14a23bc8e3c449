#pragma once

#include "data/template.h"
#include "lib/vector.h"

/// The places of the secret area.
struct SecretTemplate {
  int id;
  int type;  ///< grade, 1 to 3
  std::string name;
  Id avatar;
  std::vector<glm::vec3> collider;  ///< where a touch finds it on the map: centre and size
  float scale;
  int pos;
  int level;  ///< of the player
  int probability;
  int hold;  ///< heart points that it takes
  int plunder;
  int Num;      ///< players at most
  double Hang;  ///< hours for which it is held
  int Profit;   ///< minutes between two rewards
  int Reward;
  std::vector<int> robprofit, rob;
  int death;
  double Diamonds;  ///< price of a minute's earlier return
};
