#pragma once

#include "data/template.h"

/// Every place to fight. Main stages have five digits, the last three count them: 10001, 10002 ...
struct StageTemplate {
  int entry;
  std::string title, description;
  int sceneEntries;
  int positionType;  ///< camera in StageHelperTemplate
  int sceneBoss;     ///< world in ScenePrefabTemplate for a fight with a scenery of its own, else 0
  int worldEntry;    ///< world of the idle fight
  int stageType;     ///< 0: the result shows at once and nothing is asked of the server
  int round;
  int needStageEntries;  ///< stage to pass first
  int Gold, Exp, Gas;
  int olineGold, olineExp, olineGas;  ///< idle income per `time` seconds
  int time;
  std::vector<double> refreshTime;  ///< seconds between waves; one is drawn, as from the next lists
  Items dropEntries;
  std::vector<double> attack;     ///< lives of the idle monsters
  std::vector<int> olineMonster;  ///< which ones
  std::vector<int> appearPro;     ///< percent for a monster in each of the three places
  int birthMode;                  ///< AppearStatus
  int beginUi;                    ///< 1 the boss alert, 2 the opponents
  int attackCd;                   ///< seconds until the next challenge
  int stageBgm;
  int condition;  ///< a story before the fight (1), after a victory (2) or both (3)
  std::vector<int> story;
  std::vector<std::pair<int, int>> stagestars;  ///< condition and value for each star
  int pricetype;                                ///< the row of StageBreakTemplate that passing it opens
};
