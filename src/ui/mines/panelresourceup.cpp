// Tells the player that the next area of mines is open to him.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/hero.h"
#include "ui/main/destinations.h"
#include "ui/window.h"

const Destination kWay("AdvancedMines", {}, "ResourceUpPanel");

class CResourceUp : public Window {
 public:
  void Draw() override {
    const int area = ConstantTemplate.GetPlunderLvState(g_Hero.GetLevel());
    m_wnd[0]->text = GameMessage("Plunder_Unlock_Lv", GameMessage(Format("Plunder_Title_%d", area)));
  }
};

CResourceUp g_ResourceUp;
