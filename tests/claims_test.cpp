#include "ui/claims.h"

#include "gametest.h"
#include "host/panels.h"

namespace {

std::string Ids(const Claims& claims) {
  std::string ids;
  for (const Claim& claim : claims) ids += std::to_string(claim.id);
  return ids;
}

}  // namespace

TEST(ClaimsTest, WhatCanBeClaimedComesFirst) {
  Claims claims = {{1, 5, 5, true}, {4, 2, 5}, {3, 9, 5}, {2, 5, 5}, {5, 0, 5}};
  EXPECT_EQ(Ids(Sorted(claims)), "23451");
  EXPECT_TRUE(IsAnyClaimable(claims));
  EXPECT_FALSE(IsAnyClaimable({{1, 5, 5, true}, {2, 4, 5}}));
}

TEST(ClaimsTest, ARowShowsHowFarItIs) {
  const JsonValue layout = *ParseJson(R"({"controls": [
    {"bar": "Progress"}, {"label": "Count"}, {"sprite": "Claimed"}, {"button": "BtnClaim"}, {"button": "BtnGo"}]})");
  ASSERT_EQ(Layouts::Put("ClaimRow", layout), "");
  Ref row = Instantiate(Layouts::Find("ClaimRow"));
  auto shown = [&](const Claim& claim) {
    ShowClaim(row, claim);
    std::string text = FindChild(row, "Count")->text;
    for (const char* part : {"Claimed", "BtnClaim", "BtnGo"})
      if (FindChild(row, part)->active) text += std::string(" ") + part;
    return text + (FindChild(row, "BtnClaim")->enabled ? "" : " off");
  };
  EXPECT_EQ(shown({1, 7, 5}), "5/5 BtnClaim");
  EXPECT_EQ(shown({1, 7, 5, true}), "5/5 Claimed off");
  EXPECT_EQ(shown({1, -2, 5}), "0/5 BtnClaim off");
  EXPECT_EQ(shown({1, 1, 5, false, {}, Claim::Way}), "1/5 BtnGo off");
  EXPECT_EQ(shown({1, 1, 5, false, {}, Claim::Nothing}), "1/5 off");
  EXPECT_DOUBLE_EQ(FindChild(row, "Progress")->value, 0.2);
}

TEST(ClaimsTest, BoxesStandOnABarThatRunsToTheLastGoal) {
  Ref bar = NewObject("bar"), boxes = NewObject("boxes");
  for (int i = 0; i < 3; ++i) NewObject("box", boxes);
  ShowBoxes(bar, boxes, {{1, 30, 20}, {2, 30, 80}});
  EXPECT_DOUBLE_EQ(bar->value, 0.375);
  EXPECT_TRUE(boxes->children[1]->active);
  EXPECT_FALSE(boxes->children[2]->active);
}
