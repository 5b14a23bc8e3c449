#include "network/msglord.h"

void CMsgLord::RequestAllInfo() {
  Begin(ALL_INFO);
  SendMsg();
}
