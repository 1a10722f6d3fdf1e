// Gifts that the game gives by itself: log-in bonuses and rewards for first steps.
#pragma once

#include "server/base/call.h"

class Row;

namespace Server {

enum class GiftId {
  DailyBonus = 1,
  StartDash,
  Comeback,
  ComebackMore,
  Welcome,
  Birthday,
  SpecialDay,
  Anniversary,
  Invitation,
  FirstGrowth,
  DisasterIngredients
};

struct Gift {
  static constexpr int sheet = 332;
  static Gift Read(const Row& row);
  RewardGroupId OnDay(int day) const;  // from 1; none outside the gift's days

  GiftId id{};
  std::string title;                  // the title of its presents in the present box
  std::vector<RewardGroupId> groups;  // one a day
};

const Gift& GiftOf(const Call& call, GiftId id);  // without days when it isn't given at present

}  // namespace Server
