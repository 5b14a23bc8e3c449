#include "network/msgbag.h"

#include "data/template/bagsizediamondtemplate.h"
#include "logic/bagmgr.h"
#include "logic/teamequipbag.h"
#include "ui/buymore/panelstaminacomfirm.h"

namespace {

void SetCapacities(Json bags) {
  bags.ForEach([](std::string_view, Json bag) {
    if (bag["type"].Int() != BagSizeType::EquipBag) return;
    const int places = Template::GetBagSizeByLevelAndType(BagSizeType::EquipBag, bag["level"].As<int>());
    if (places > 0) g_TeamEquipBag.SetMaxSize(places);
  });
}

}  // namespace

void CMsgBag::UseItem(Id item, int count) {
  Begin(USEITEM).append("type", item).append("count", count);
  SendMsg();
}

void CMsgBag::Process(const Json& reply) {
  std::vector<CItem> items;
  const bool told = Read(reply["ItemInfo"], items);
  switch (reply["Action"].Int()) {
    case BAGINFO:
      if (told) g_bagMgr.InitBag(items);
      break;
    case UPDATE: g_bagMgr.UpdateBag(items); break;
    case BAGCAPACITYDATA: SetCapacities(reply["Infos"]); break;
  }
  g_PanelStaminaComfirm.OnBagChanged();
  UpdatePlayerInfo();
}

void CMsgBag::OnRefused(int) { g_PanelStaminaComfirm.OnBagChanged(); }
