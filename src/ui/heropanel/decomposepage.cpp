// The first page of the rebirth window: untrained heroes are taken apart, up to five at a time.
#include <array>

#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/warriorresolvetemplate.h"
#include "logic/hero.h"
#include "logic/warriorbag.h"
#include "network/msgwarrior.h"
#include "network/wait.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/heropanel/panelherorelivereturn.h"
#include "ui/heropanel/relive.h"
#include "ui/main/destinations.h"
#include "ui/page.h"

namespace {

constexpr int kPlaces = 5;

enum Control { Places, Chips = Places + kPlaces };

Warriors Candidates() { return Relive::HeroesFor(MayBeGivenUp); }

}  // namespace

class CHeroDecomposePage : public Page {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickPlace(int place);  ///< from 1: an empty one is filled, another one emptied
  void ReduceChose(int place);
  void OnClickAutoAdd();
  void OnClickDecompose();
  void OnClickSpecialShop() { GoTo("SpecialShop"); }
  CALLS(CHeroDecomposePage, OnClickPlace, ReduceChose, OnClickAutoAdd, OnClickDecompose, OnClickSpecialShop)

 private:
  using Heroes = std::array<Id, kPlaces>;
  void Put(const Heroes& heroes);
  void Decompose(const std::vector<Id>& heroes);

  Heroes placed{};  ///< 0 for an empty place
  Wait asking;
};

CHeroDecomposePage g_HeroDecomposePage;

void CHeroDecomposePage::OnOpen(Ref) { placed = {}; }

void CHeroDecomposePage::Draw() {
  m_wnd[Chips]->text = std::to_string(g_Hero.GetCurrency(ShopMoneyType::JingPian));
  for (int i = 0; i < kPlaces; ++i) {
    // Who has been placed may be trained, sent away or gone by now.
    if (!Relive::IsFor(placed[i], MayBeGivenUp)) placed[i] = 0;
    Relive::ShowHero(m_wnd[Places + i], placed[i]);
  }
}

void CHeroDecomposePage::Put(const Heroes& heroes) {
  placed = heroes;
  DrawWindows();
}

void CHeroDecomposePage::ReduceChose(int place) {
  Heroes heroes = placed;
  if (place >= 1 && place <= kPlaces) heroes[place - 1] = 0;
  Put(heroes);
}

void CHeroDecomposePage::OnClickPlace(int place) {
  if (place < 1 || place > kPlaces) return;
  if (placed[place - 1]) return ReduceChose(place);
  if (Candidates().empty()) return Tell("NormalDescomendLessWarriors");
  std::vector<Id> chosen(placed.begin(), placed.end());
  std::erase(chosen, 0);
  g_HeroReliveListPanel.OnOpenDescomend(Candidates, chosen, [this](const std::vector<Id>& chosen) {
    Heroes heroes{};
    std::ranges::copy(chosen, heroes.begin());
    Put(heroes);
  });
}

void CHeroDecomposePage::OnClickAutoAdd() {
  Heroes heroes{};
  int place = 0;
  for (const WarriorPtr& hero : Candidates())
    if (hero->GetQuality() < kPrecious && place < kPlaces) heroes[place++] = hero->GetID();
  if (place == 0) return Tell("ReliveLess3");
  Put(heroes);
}

void CHeroDecomposePage::OnClickDecompose() {
  if (asking) return;
  std::vector<Id> chosen;
  std::map<Id, std::int64_t> returned;
  bool isPrecious = false;
  for (Id id : placed) {
    const WarriorPtr hero = g_Hero.GetWarrior(id);
    if (!hero) continue;
    chosen.push_back(id);
    isPrecious |= hero->GetQuality() >= kPrecious;
    if (auto* row = FindBy<&WarriorResolveTemplate::quality>(hero->GetQuality()))
      for (const Item& item : row->recycleitems) returned[item.id] += item.count;
  }
  if (chosen.empty()) return Tell("NormalDescomendLessWarriors");
  g_HeroReliveReturnPanel.Open({.kind = CHeroReliveReturnPanel::Decomposed,
                                .items = ToItems(returned),
                                .isPrecious = isPrecious,
                                .confirm = [this, chosen] { Decompose(chosen); }});
}

void CHeroDecomposePage::Decompose(const std::vector<Id>& heroes) {
  ONCE(asking);
  g_MsgWarrior.RequestWarriorRecycle(heroes);
}
