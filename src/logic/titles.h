// The titles that the player owns. Each gives its bonus until its time is up, worn or not.
#pragma once

#include <vector>

#include "data/template/titletemplate.h"
#include "lib/clock.h"
#include "logic/session.h"

struct CTitle {
  int type;    ///< its entry in TitleTemplate
  int iswear;  ///< 1: he wears it
  std::optional<Timer> remaintime;

  const TitleTemplate* GetTemplate() const { return Find<TitleTemplate>(type); }
  /// Its time is not up.
  bool IsActive() const;
};

class CTitles {
 public:
  std::vector<CTitle> titleList;

  /// A title that is new or has changed. He wears one at a time.
  void UpdateTitle(CTitle title);
  void DeleteTitle(int type);
  /// Takes away those whose time is up, and returns them.
  std::vector<CTitle> TakeExpired();

  /// All there are, as they are shown: first the one he wears, then the others he owns, then the rest.
  struct Shown {
    const TitleTemplate* row;
    const CTitle* owned;  ///< nullptr when he lacks it
    bool IsActive() const { return owned && owned->IsActive(); }
    bool IsWorn() const { return owned && owned->iswear; }
  };
  std::vector<Shown> GetShowTitleList() const;

  /// The title if he owns it and its time is not up, else nullptr.
  const CTitle* GetActive(int type) const;

  static bool IsNickNameOpen();
  /// What all of them are worth together.
  Property GetProperty() const;
  /// What they add to the main character: nothing before the player has reached the level for titles.
  Property GetPropertyNickName() const;
};

extern CTitles g_Titles;
