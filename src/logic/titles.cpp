#include "logic/titles.h"

#include "data/constanttemplate.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "logic/functionopen.h"

bool CTitle::IsActive() const {
  const TitleTemplate* row = GetTemplate();
  if (!row) return false;
  return row->timeLimit == TitleTemplate::kPermanent ||
         (remaintime && Time.GetServerTime() - startTime < *remaintime);
}

void Titles::UpdateTitle(CTitle title) {
  if (!title.GetTemplate()) return logerror("Title config is error = " + std::to_string(title.type));
  title.startTime = Time.GetServerTime();
  auto owned = std::ranges::find(titleList, title.type, &CTitle::type);
  if (owned == titleList.end()) titleList.push_back(title);
  else *owned = title;
}

void Titles::DeleteTitle(int type) {
  std::erase_if(titleList, [type](const CTitle& title) { return title.type == type; });
}

std::vector<CTitle> Titles::TakeExpired() {
  auto gone = std::ranges::stable_partition(
      titleList, [](const CTitle& title) { return title.IsActive() || !title.remaintime; });
  std::vector<CTitle> expired(gone.begin(), gone.end());
  titleList.erase(gone.begin(), gone.end());
  return expired;
}

bool Titles::IsNickNameOpen() { return IsFunctionOpened(ConstantTemplate.HeroTitleOpenLv); }

Property Titles::GetPropertyNickName() const {
  Property all;
  if (!IsNickNameOpen()) return all;
  for (const CTitle& title : titleList)
    if (title.IsActive()) all += Property(title.GetTemplate()->property);
  return all;
}
