#include "ui/hyperlink/hyperlinkobj.h"

#include <algorithm>

#include "data/gamemessage.h"
#include "data/template/hyperlinktemplate.h"
#include "data/template/stagetemplate.h"
#include "host/scripthelp.h"
#include "ui/main/destinations.h"
#include "ui/vip/panelvip.h"

namespace {

constexpr int kStages = 100;                                     // and all above, which share its row
constexpr int kVip = 40, kFirstVipGift = 41, kLastVipGift = 54;  // these lead to the pages from 2 on

/// From these the player comes back to the ways.
constexpr int kStays[] = {7, 8, 9, 10, 68};

bool IsVipGift(int id) { return id >= kFirstVipGift && id <= kLastVipGift; }

}  // namespace

HyperlinkObj::HyperlinkObj(int id) : linkID(id) {
  if (id <= 0) logerror("linkID不存在,id:" + std::to_string(id));
}

const HyperlinkTemplate* HyperlinkObj::Row() const {
  static const HyperlinkTemplate none{};
  auto* row = ::Find<HyperlinkTemplate>(std::min(linkID, kStages));
  return row ? row : &none;
}

std::string HyperlinkObj::LinkTitle() const { return Row()->Title; }
std::string HyperlinkObj::Icon() const { return Row()->icon; }

std::string HyperlinkObj::LinkName() const {
  if (linkID <= kStages) return Row()->Content;
  auto* stage = ::Find<StageTemplate>(linkID);
  return stage ? stage->title : "";
}

std::string HyperlinkObj::LinkLockLb() const {
  return linkID > kStages ? GameMessage("HyperStageLockLb") : Row()->LockLabel;
}

const Destination* HyperlinkObj::Way() const {
  const int id = std::min(linkID, kStages);
  return Destination::Find("Link" + std::to_string(IsVipGift(id) ? kVip : id));
}

bool HyperlinkObj::Available(bool tell) const {
  const Destination* way = Way();
  return way && way->IsFree(tell);
}

bool HyperlinkObj::To() const {
  if (!Available()) return false;
  if (IsVipGift(linkID)) CPanelVip::OpenNextOn(linkID - kFirstVipGift + 2);
  return Way()->Go() && !std::ranges::count(kStays, linkID);
}
