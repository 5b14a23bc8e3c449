// The mines that the player holds.
#include "logic/plunder.h"
#include "network/wait.h"
#include "ui/lists.h"
#include "ui/mines/panelresourceinfo.h"

namespace {

enum Control { Mines };
enum RowControl { Picture, Name, Rate, RateSign, Ready, ReadySign };

void ShowMine(Ref row, Id id) {
  const auto* mine = Find<PlunderTemplate>(id);
  row[Picture]->sprite = mine->pic;
  row[Name]->text = mine->name;
  row[Rate]->text = RateText(*mine);
  row[Ready]->text = std::to_string(g_Plunder.CalculateReward(*mine));
  row[RateSign]->sprite = row[ReadySign]->sprite = YieldSign(*mine);
}

}  // namespace

class CResourceMine : public Window {
 public:
  void Draw() override { Fill(m_wnd[Mines], g_Plunder.GetMyResInfo(), ShowMine); }

  void OnClickView() {
    ONCE();
    if (const auto mine = Tapped<Id>())
      g_ResourceInfo.Look(m_wnd, *mine).ThenShow(m_wnd, [this] { OnClickClose(); });
  }
  CALLS(CResourceMine, OnClickView)
};

CResourceMine g_ResourceMine;
