// What lies behind the windows: the scene with its ground, its cameras and places, and whatever the client
// puts into it. x runs to the right, y up and z away from the viewer.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "host/object.h"
#include "host/scripthelp.h"

namespace Scene {

constexpr int LOGIN_ID = 1, CITY_ID = 2, WBOSS_ID = 3;
inline int entry = LOGIN_ID;
/// Enters a scene and tells the client. The loading screen shows meanwhile, as many seconds as the
/// configuration's "LoadingSeconds" says.
void Enter(int scene);
bool IsLoading();

/// Reads every scene, a file each in assets/scenes, written like a layout; returns what is wrong, a line per
/// error.
std::string LoadAll();
/// Puts a scene in place of all that lies behind the windows. The callback follows in a later step, also when
/// there is no scene of that id: then everything stays, and that is an error line.
void LoadScene(int scene, std::function<void()> callback);

/// Seconds in which it moves, and all that runs over it. It is real time, but for a long frame, which counts as a short
/// one: nothing is over before it has been seen.
inline double clock = 0;

/// All things of the scene: ground, units, effects.
Ref Root();
/// A thing of the scene by name, nearest first: "Level".
Ref Find(std::string_view name);
/// The one through which the player sees it: "GuajiCamera". Its `value` is the field of view.
Ref Camera();
/// The battle unit in a slot. Its model hangs below it, and above its head show the controls that lie in it:
/// a copy of the layout UnitHud.
Ref Unit(int slot);
/// Lets a text rise over a unit.
void AddFloatingText(Ref unit, std::string_view text, int style);

// Places in the world, whatever the parents. Reading is WorldPosition() in host/object.h.

void SetWorldPosition(Ref object, glm::vec3 position);
/// It gets there in so many seconds, always equally fast.
void MoveTo(Ref object, glm::vec3 position, double seconds);
glm::quat WorldRotation(Ref object);
void SetWorldRotation(Ref object, glm::quat rotation);
/// How large a unit is inside of it; what is flat makes nothing smaller.
glm::vec3 SizeIn(Ref parent);
/// A turn about the three axes, as tables write it: in degrees.
glm::quat Turn(glm::vec3 degrees);
/// Where it looks, one unit long.
glm::vec3 Forward(Ref object);
/// The turn with which one looks along a direction; none at all for a direction without length.
glm::quat Looking(glm::vec3 direction);
/// Turns an object towards a point; one that it stands on changes nothing.
void LookAt(Ref object, glm::vec3 point);

/// Where something shows, as the camera sees it.
struct Sight {
  glm::vec2 point;  ///< from the middle of the screen, to the right and up, in interface units
  float unit;       ///< how large a unit of the scene is there
};
/// Nothing for what lies behind the camera.
std::optional<Sight> See(glm::vec3 place);

/// Whether something of it moves by itself: a camera on its way.
bool IsMoving(Ref object);
/// The look that lifts somebody out of a fight, for a skill done together.
void Highlight(Ref object, bool on);

}  // namespace Scene
