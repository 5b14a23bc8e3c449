// A way to get something. Items, equipment and mechs name theirs by number, in the column "hyperlink";
// numbers above 100 are main stages. What is there, the destination "Link" with that number tells.
#pragma once

#include <string>

class Destination;
struct HyperlinkTemplate;

class HyperlinkObj {
 public:
  explicit HyperlinkObj(int id);

  int GetID() const { return linkID; }

  // How it is shown.

  std::string LinkTitle() const;
  std::string LinkName() const;
  std::string LinkLockLb() const;  ///< what is written on its lock
  std::string Icon() const;

  /// The player may go there now. `tell` shows him why he may not.
  bool Available(bool tell = false) const;
  /// Leads him there. True when he has no use any more for the window in which he has tapped it.
  bool To() const;

 private:
  const HyperlinkTemplate* Row() const;
  const Destination* Way() const;

  int linkID;
};
