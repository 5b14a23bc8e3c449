// The ground under all stages: the scene with its places, the land, and the camera over it.
#pragma once

#include <functional>
#include <glm/vec2.hpp>

#include "data/template/stagetemplate.h"
#include "host/object.h"
#include "logic/session.h"

class CWorld {
 public:
  /// Gets the scene, the places and the views of a stage. The answer, whether all was found, comes in a later
  /// step.
  void Enter(const StageTemplate& stage, std::function<void(bool)> answer);

  /// The places of the current stage, by their position in the scene: 0 to 5 and 9 to 14 both teams, 6 and 7,
  /// 15 and 16 where two of a side stand for a skill done together, 8 and 17 the shields, 28 and 29 the main
  /// characters.
  Ref places;

  int land = 0;  ///< the row in ScenePrefabTemplate of what shows, 0 for none yet
  /// Puts another land in its place. The answer comes in any case; a land that can't be loaded leaves the old
  /// one, and is tried again next time.
  void LoadLand(int row, std::function<void()> answer);
  /// Lets the land run past without end: two copies of what moves in it take turns.
  void Scroll(float way);

  enum View { Battle, Idle };
  /// The camera takes one of the stage's two views, at once or on its way there.
  void Look(View view, bool atOnce);
  /// The camera stands so far from its place, at once.
  void ShiftView(glm::vec3 by);

  // A finger turns the view a little, about a point as far away as the one that is looked at.
  void LookAt(glm::vec3 point);
  void StartDrag() { lastDrag = {}; }
  void OnDrag();

 private:
  bool FindPlaces(const StageTemplate& stage);

  int scene = 0;
  int wantedLand = 0;
  Ref landObject, front, back;  ///< the land, and what of it runs past
  glm::vec3 frontStart{0};
  float length = 0;  ///< of one copy
  View view = Battle;
  glm::vec3 rotation{0};  ///< of the camera, in degrees
  float pivotDistance = 0;
  glm::vec2 dragged{0}, lastDrag{0};
  struct Pose {
    glm::vec3 position{0}, rotation{0};
    float fieldOfView = 0;
  };
  Pose poses[2];
};

extern CWorld g_World;
