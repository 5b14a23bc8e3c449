// The magic school: its guards, the researches, and the help that members of a club give each other.
#pragma once

#include "network/message.h"

struct HelpRequest;

namespace MSGTYPE {
constexpr int MAGIC = 159;
}

class CMsgMagicSchool : public Message {
 public:
  CMsgMagicSchool() : Message(MSGTYPE::MAGIC) {}

  Request& RequestFight(int institute);
  Request& RequestFightFinish();  ///< a fight was won

  Request& RequestLayerout(int institute, const std::vector<Id>& heroes);  ///< they begin a research
  Request& RequestGetPrize(int institute);
  Request& RequestUpQueue();  ///< one more research at the same time

  Request& RequestHelp(int institute);  ///< asks the club
  /// The answer tells for each help what it was worth: "addclubicons" coins and "subtimes" seconds.
  Request& RequestHelpOther(const HelpRequest& request);
  Request& RequestHelpAll(const std::vector<HelpRequest>& requests);
  Request& RequestLog();  ///< who has helped the player

  void Process(const Json& reply) override;

 private:
  enum Action {
    INFO = 1,
    FIGHT,
    FIGHT_FINISH,
    ASK_HELP,
    HELP,
    HELP_ALL,
    HARVEST = 9,
    NEW_REQUEST,
    HELPED,
    START,
    BUY_QUEUE,
    LOG,
    REQUEST_GONE
  };
  Request& Help(Action action, const std::vector<HelpRequest>& requests);
};

inline CMsgMagicSchool g_MsgMagicSchool;

struct FightKind;
extern const FightKind kMagicBoss;  ///< with the guard of an institute
