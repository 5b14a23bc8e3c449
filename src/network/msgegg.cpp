#include "network/msgegg.h"

#include "logic/datapool.h"

namespace {

void SetEggTime(int diaover, int isTen) {
  g_DataPool.diaover = diaover;
  g_DataPool.isTen = isTen;
}

}  // namespace

void CMsgEgg::Process(const Json& reply) {
  if (reply["Action"].Int() == TIME) SetEggTime(reply["diaover"].Int(1) != 0, reply["isTen"].Int(1) != 0);
}

void CMsgEgg::OnNewDay() { SetEggTime(0, 0); }
