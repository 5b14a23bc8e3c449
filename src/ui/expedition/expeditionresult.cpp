#include "ui/expedition/expeditionresult.h"

#include "data/modetables.h"
#include "logic/expedition.h"

namespace {

enum Position { STARS, REACHED = 3, NEXT, OPEN };

}  // namespace

std::function<void(Ref window)> ShowExpeditionResult(int stars) {
  return [stars](Ref window) {
    const int reached = g_ExpeditionMgr.curStar,
              next = Template::GetNextExpRewardStar(g_ExpeditionMgr.curBoxStars);
    const bool canOpen = g_ExpeditionMgr.IsBoxReached();
    Ref page = FindChild(window, "Expedition");
    page->active = true;
    for (int star : {0, 1, 2}) page[STARS + star]->active = star < stars;
    page[REACHED]->text = std::to_string(reached);
    page[NEXT]->text = std::to_string(next > 0 ? next : reached);
    page[OPEN]->active = canOpen;
    // The chest is the only way on.
    for (const char* control : {"BtnClose", "Hint", "BtnOK"}) FindChild(window, control)->active = !canOpen;
  };
}
