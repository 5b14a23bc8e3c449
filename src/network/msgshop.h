// Shops: their pages, and what is bought there.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int SHOP = 109;
}

class CMsgShop : public Message {
 public:
  CMsgShop() : Message(MSGTYPE::SHOP) {}

  /// Asks for a page, or whether the one that is known is still the latest.
  Request& QueryShop(int shop, int page);
  Request& BuyShopItem(int shop, Id goods);
  Request& RefreshShop(int shop, int page);  ///< other goods at once; the server takes what that costs
  Request& QueryShopFree();                  ///< the time of the special shop's next free refresh has come

  // The shops whose goods are fixed, by GuaJi_ShopType.

  Request& RequestShopInfo(int shop);  ///< what was bought there today
  Request& RequestShopBuyItem(int shop, int pos);

  // More of what the day allows.
  Request& BuyStamina() { return Buy(BUY_Stamina); }
  Request& BuyEndurance() { return Buy(BUY_Endurance); }
  Request& BuySkillPoint() { return Buy(BUY_SkillPoint); }
  Request& BuyArena() { return Buy(BUY_Arena); }
  Request& BuyClubFBChallenge() { return Buy(BUY_ClubFBChallenge); }
  Request& BuyClubFBAllChallenge() { return Buy(BUY_ClubFBAllChallenge); }  ///< the whole club gets one
  Request& GoldPoint();                                                     ///< buys gold

  void Process(const Json& reply) override;
  void OnHour(int hour) override;
  void OnNewDay() override;

 private:
  enum Action {
    SHOP = 1,
    SHOP_UPDATE,
    BUY_Stamina = 5,
    BUY_Endurance,
    BUY_SkillPoint,
    BUY_Arena,
    SHOP_BUY_ITEM,
    GOLD_POINT = 11,
    BUY_ClubFBChallenge = 14,
    BUY_ClubFBAllChallenge,
    NEW_SHOP_BUY_ITEM = 18,
    NEW_SHOP_INFO,
    SPECIALFREETIME
  };
  Request& Buy(Action what);
};

inline CMsgShop g_MsgShop;
