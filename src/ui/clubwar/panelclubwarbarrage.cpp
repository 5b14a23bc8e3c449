#include "ui/clubwar/panelclubwarbarrage.h"

#include "ui/clubwar/panelclubwarchat.h"

namespace {

enum Control { Line };

constexpr int kLanes = 30;
constexpr float kLaneHeight = 33, kScreen = 720;
constexpr double kPause = 1.1, kLaneTaken = 5.1, kFlight = 10.1;  // seconds

}  // namespace

void CPanelClubWarBarrage::ShowMessage(const ClubWarMessage& line) {
  waiting.push_back(line);
  if (!m_wnd) UIUtility::ShowPanel("BarragePanel");
}

/// The player may have switched it off: lines fly on unseen.
void CPanelClubWarBarrage::Draw() { m_wnd->alpha = g_ClubWar.m_isShowBarrage ? 1 : 0; }

void CPanelClubWarBarrage::OnClose() {
  waiting.clear();
  flights.clear();
}

void CPanelClubWarBarrage::Update(double) {
  if (!UIUtility::GetPanelSceneObject("ClubWarPanel")) return PanelLogic::OnClickClose(m_wnd);
  std::erase_if(flights, [](const Flight& flight) {
    const bool isOver = flight.start.Passed() >= kFlight;
    if (isOver) Destroy(flight.label);
    return isOver;
  });
  if (waiting.empty() || !next.IsOver()) return;

  std::vector<int> lanes;
  for (int lane = 0; lane < kLanes; ++lane)
    if (std::ranges::none_of(flights, [lane](const Flight& flight) {
          return flight.lane == lane && flight.start.Passed() < kLaneTaken;
        }))
      lanes.push_back(lane);
  if (lanes.empty()) return;
  Fly(waiting.front(), ScriptHelp::AnyOf(lanes));
  waiting.pop_front();
  next = Timer(kPause);
}

/// The longer, the faster: each is gone in the same time.
void CPanelClubWarBarrage::Fly(const ClubWarMessage& line, int lane) {
  Ref label = Instantiate(m_wnd[Line], m_wnd);
  label->name = "Flying";
  label->text = TextOf(line);
  label->place.width = label->PrintedWidth() + 20;
  label->place.y += kLaneHeight * float(lane);
  label->active = true;
  label->Move({Tween::Position, {}, {-kScreen - label->place.width, 0, 0}, kFlight});
  flights.push_back({label, lane, Timer(0)});
}
