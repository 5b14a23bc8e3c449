#include "network/msgclub.h"

void CMsgClub::RequestClubGuajiSummary() {
  BeginEnd(CLUB_GUAJI_SUMMARY);
  SendMsg();
}
