// The player's mail, in the order in which it came.
#pragma once

#include "lib/json.h"

struct MailItem {
  Id item;
  int num;
};

struct MailRecord {
  Id id;  ///< the higher, the newer
  std::string title, content, sendname;
  std::string overtime;  ///< until when it is kept, as the player reads it
  std::vector<MailItem> items;
  int PlayBack;  ///< 1: it tells of a fight that can be watched
};

class CMailBox {
 public:
  static constexpr int MAX_MAILS = 100;

  std::vector<MailRecord> mails;
  Id current = 0;      ///< the one that the player reads, 0 for none
  std::set<Id> taken;  ///< all that he had when he last took all

  const MailRecord* GetMail(Id id) const;  ///< nullptr when there is none
  /// Adds those that are new. When there are too many the oldest go, but for the one that he reads.
  void UpdateMails(std::vector<MailRecord> news);
  void DeleteMail(Id id);

  /// What some mails bring in all, each item once.
  static Items GetReward(const std::vector<MailRecord>& mails);
  /// The equipment among it has room in its bag.
  static bool IsMailLegal(const Items& reward);
};

extern CMailBox g_MailBox;
