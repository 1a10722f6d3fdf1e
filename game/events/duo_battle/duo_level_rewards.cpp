/*
 * Announces the event points that come with newly reached duo levels, either in one scrolling
 * window or in a series of windows. Both ways take the level before and the level after, and cover
 * the range from formerLevel + 1 up to level. RewardOf turns a level of that range into an item
 * reward for display. The scrolling window's task ends when that window closes, so a caller can
 * await it before going on.
 */
#include "events/duo_battle/duo_level_rewards.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "engine/answer.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/duo_battle/duo_battle_event_info.h"
#include "framework/lists/present_item.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "popup/windows/reward_windows.h"
#include "util/text.h"

using namespace Manager;

namespace DuoBattle {

// Uses the result of GetInfo directly, so duoLevel must be a level that the table contains.
static RewardInfo RewardOf(int duoLevel) {
  const int points = DuoBattleEventInfo::GetDuoLevelTable().GetInfo(duoLevel)->reward_event_point_num;
  return {RewardType::item, int(Store().event_info->GetEventPointID()), points};
}

class DuoLevelRewardContent : public Component {
 public:
  void Set(int level, const RewardInfo& reward) {
    levelText->SetText(std::to_string(level));
    itemNameText->SetText(fmt::format("{} ×{}", Store().GetRewardInfoNameDesc(reward).first, reward.count));
    Store().GetSingleRewardItem(reward, itemIconParent.Get(), DateTime::Min);
  }
  static void Describe(Description& d) {
    using T = DuoLevelRewardContent;
    d.Members<&T::levelText, &T::itemNameText, &T::itemIconParent>();
  }

 private:
  Ref<Text> levelText, itemNameText;
  Ref<Object> itemIconParent;
};

class DuoLevelRewardScrollWindow : public PassingWindow {
 public:
  Task<> Show(ItemID pointItem, int formerLevel, int level, int eventPoint) {
    eventItemText->SetText(fmt::format("現在の{}数", Store().item_table->GetInfo(pointItem).name));
    eventPointText->SetText(fmt::format("{} pt", IntExtension::ToSeparate(eventPoint)));
    // Going from level 3 to level 5 adds rows for 4 and 5. With equal levels the window still
    // opens, but without rows.
    for (int reached = formerLevel + 1; reached <= level; ++reached) {
      Instantiate<DuoLevelRewardContent>(itemContentsParent.Get()).Set(reached, RewardOf(reached));
    }
    window->Open();
    co_await closed;
  }
  static void Describe(Description& d) {
    using T = DuoLevelRewardScrollWindow;
    PassingWindow::Describe(d);
    d.Members<&T::eventItemText, &T::eventPointText, &T::itemContentsParent>();
  }

 private:
  // Resumes Show, which waits for this signal after opening the window.
  void OnClosing() override { closed.Give(); }

  Ref<Text> eventItemText, eventPointText;
  Ref<Object> itemContentsParent;
  const Signal closed;
};

Task<> ShowDuoLevelRewards(Object& parent, int formerLevel, int level, int eventPoint) {
  return Instantiate<DuoLevelRewardScrollWindow>(&parent).Show(Store().event_info->GetEventPointID(), formerLevel,
                                                               level, eventPoint);
}

// Takes the parent as a Ref by value, because a coroutine would keep a reference parameter as a
// mere reference, and the parent is needed again after each wait. With equal levels it ends
// without showing a window.
static Task<> ShowEach(Ref<Object> parent, int formerLevel, int level) {
  for (int reached = formerLevel + 1; reached <= level; ++reached)
    co_await ShowScoreReward(parent, {.title = "デュオレベル報酬",
                                      .text = fmt::format("デュオレベル{}の達成報酬を獲得しました。", reached),
                                      .rewards = {{RewardOf(reached)}}});
}

Task<> ShowEachDuoLevelReward(Object& parent, int formerLevel, int level) {
  return ShowEach(parent, formerLevel, level);
}

}  // namespace DuoBattle
