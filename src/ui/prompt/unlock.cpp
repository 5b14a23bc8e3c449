#include "ui/prompt/unlock.h"

#include "host/panels.h"
#include "host/scripthelp.h"

constexpr int kBreakingLock = 23103143;

void PlayUnLockEffect(std::string_view window, std::string_view path, std::function<void()> onFinish) {
  Ref button = FindPath(UIUtility::GetPanelSceneObject(window), path);
  if (!button)
    return logerror(Format("PlayUnLockEffect Faild ! Can not Find Child:%s In Panel:%s", path, window));
  Ref lock = FindChild(button, "Lock");
  if (!lock) return logerror("PlayUnLockEffect Faild ! Lock is miss!");
  // The lock itself is a mark, and may be gone already. A copy breaks.
  Ref copy = Instantiate(lock, button);
  copy->dot.clear();
  copy->active = true;
  auto open = [=](Ref) {
    Destroy(copy);
    if (onFinish) ScriptHelp::StartCoroutine({1.0, onFinish});
  };
  ScriptHelp::StartCoroutine({0.5, [=] {
                                if (copy) UIEffect::PlayAt(kBreakingLock, button, open);
                              }});
}
