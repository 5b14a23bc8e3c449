// VIP gifts, and the player's head.
#include "data/template/vipgifttemplate.h"
#include "demo/player.h"

namespace Demo {

namespace {

constexpr int VIP_GIFT = 18, HEAD = 21;

struct Vip {
  std::vector<int> gifts;  ///< 1 for each that he has bought, by VIP level
};
Kept<Vip> vip("vip");

Message Gifts() {
  vip->gifts.resize(Rows<VipGiftTemplate>().size());
  return {{"vipgift", ToJson(vip->gifts)}};
}

const AtLogin tellGifts([] { Send(ATTR, 1, Gifts()); });

const Answers buyGift(ATTR, VIP_GIFT, [](Json ask) {
  const int level = ask["giftlv"].As<int>();
  Gifts();
  auto* gift = RowAt<VipGiftTemplate>(level);
  if (!gift || level > me->viplv || vip->gifts[level - 1] || !Pay({{kDiamond, gift->prize}}))
    return Refuse(ask);
  vip->gifts[level - 1] = 1;
  Give(gift->items);
  Reply(ask, Gifts());
});

const Answers changeHead(ATTR, HEAD, [](Json ask) {
  me->icon = ask["icon"].Int();
  Reply(ask, {{"icon", me->icon}});
});

}  // namespace

}  // namespace Demo
