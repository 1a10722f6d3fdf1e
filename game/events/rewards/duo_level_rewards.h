// The page that lists the rewards of each duo level, in an event with duo battles.
#pragma once

#include "data/events/duo_battle/duo_battle_tables.h"
#include "framework/lists/content_loop_vertical.h"

class PresentItem;
class Text;

namespace Events {

struct DuoLevelReward {
  int level = 0, points = 0;
  Manager::ItemID item{};  // the item that counts as event points; the level gives `points` of it
  bool isObtained = false;
  bool operator==(const DuoLevelReward&) const = default;
};

std::vector<DuoLevelReward> DuoLevelRewardsOf(const Manager::DevereruDuoLevelTable& levels, Manager::ItemID item,
                                              int ownLevel);  // leaves out level 1, which gives nothing

class EventDuoLevelRewardContent : public LoopContentBase<DuoLevelReward> {
 public:
  void Show(const DuoLevelReward& reward);
  static void Describe(Description& d);

 private:
  Ref<Object> iconParent, maskObject;
  Ref<Text> levelText, itemNameText;
};

class DuoLevelRewards : public ContentLoopVertical<DuoLevelReward, EventDuoLevelRewardContent> {
 public:
  void Show();  // shows the player's current state, scrolled to the next reward
  void Show(std::vector<DuoLevelReward> rewards);
};

}  // namespace Events
