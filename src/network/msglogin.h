// The login: opening a session, creating a role, keeping in step with the server.
#pragma once

#include <string>

#include "network/message.h"

namespace MSGTYPE {
constexpr int LOGIN = 1;
}

class CMsgLogin : public Message {
 public:
  CMsgLogin() : Message(MSGTYPE::LOGIN) {}

  Request& CreateLogin(const std::string& account, const std::string& token, const std::string& userToken);
  Request& CreateLoginOver();
  Request& CreateRole(const std::string& roleName, Id warrior, int profession);
  Request& SyncServer();
  Request& CreateBind(const std::string& account, const std::string& token);
  Request& CheckRoleName(const std::string& roleName);

  void Process(const Json& reply) override;

  std::string tempAcc;  ///< the account of the last login

 private:
  enum Action {
    LOGIN = 1,
    CREATE = 2,
    CreateRoleRefused = 5,
    CreateRoleOK = 6,
    LOGINOVER = 10,
    SyncServerReply = 11,
    LOGIN_OVER_DAY = 12,
    LOGIN_FAILED = 22,
    BIND = 23,
    LOGIN_SYSTEM_SWITCH = 24,
    HOLIDAY_NAME = 25,
    OtherLogin = 26,
    CHECKNAME = 30,
    SERVER_TOKEN_FAIL = 50
  };

  void ProcessLoginOK(const Json& reply);
  void ProcessCreate(const std::vector<std::string>& names);

  std::string temptoken, tempusertoken;
};

inline CMsgLogin g_MsgLogin;
