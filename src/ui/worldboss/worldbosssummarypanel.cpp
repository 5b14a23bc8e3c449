#include "ui/worldboss/worldbosssummarypanel.h"

#include "data/gamemessage.h"
#include "lib/text.h"
#include "ui/itemcard.h"

namespace {

enum Control {
  Won = 1,
  TimeUp,
  Tips = 6,
  WonRank = 13,
  WinPrize = 21,
  RankPrize = 28,
  TimeUpRank = 35,
  TimeUpPrize = 42,
  NoRank = 49,
  NoPrize
};
constexpr int kVictory = 6;  // music

}  // namespace

void CWorldBossSummaryPanel::OpenNew() {
  if (!WorldBossMgr.summary) return;
  shown = *std::exchange(WorldBossMgr.summary, {});
  UIUtility::ShowPanel("WorldBossSummaryPanel");
}

void CWorldBossSummaryPanel::OnOpen(Ref) {
  const bool isWon = shown.win == 1;
  const std::string rank =
      shown.rank ? GameMessage("WBRankTip", shown.rank, std::min(shown.DamagePrecent, 100.0), "%")
                 : GameMessage("WBRankTipNone");
  m_wnd[Won]->active = isWon;
  m_wnd[TimeUp]->active = !isWon;
  m_wnd[Tips]->text = GameMessage("WBWinTips", WithoutMarkup(WorldBossMgr.killer));
  m_wnd[WonRank]->text = m_wnd[TimeUpRank]->text = rank;
  m_wnd["WinCaption"]->active = !shown.winprize.empty();
  ItemCard::ShowItems(m_wnd[WinPrize], shown.winprize);
  for (int prize : {RankPrize, TimeUpPrize}) ItemCard::ShowItems(m_wnd[prize], shown.prize);
  m_wnd[NoRank]->active = m_wnd[NoPrize]->active = shown.prize.empty();
  m_wnd[TimeUpRank]->active = m_wnd[TimeUpPrize]->active = !shown.prize.empty();
  if (isWon) SoundManager::PlayMusic(kVictory, false);
}
