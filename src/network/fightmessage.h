// The message class of a feature with fights. At the end of one it asks the server what it has brought.
#pragma once

#include "network/message.h"

class FightMessage : public Message {
 public:
  using Message::Message;
  /// Refused, there is no result to show, and the player goes home.
  void OnRefused(int action) override;

 protected:
  /// Starts the request that ends a fight.
  Request& BeginEnd(int action);

 private:
  int asked = 0;
};
