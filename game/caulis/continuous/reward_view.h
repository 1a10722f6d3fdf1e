// ContinuousBattleRewardView: what the event of battles in a row gives for achievements, as a page of the event's
// rewards. Those that the player still has to earn come first.
#pragma once

#include "data/caulis/old_dungeon_tables.h"
#include "events/rewards/rewards_window.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;

namespace CaulisEvent {

struct Achievement : Manager::DungeonReward::Info {
  bool isReceived = false;
  int progress = 0;  // towards num
  bool operator==(const Achievement& other) const { return id == other.id && isReceived == other.isReceived; }
};
std::vector<Achievement> AchievementsOfEvent();  // of the current event, in the order of the list

class CaulisEventRewardContent : public LoopContentBase<Achievement> {
 public:
  void Show(const Achievement& reward);
  static void Describe(Description& d);

 private:
  Ref<Text> mainText, progressText;
  Ref<Object> itemParent, maskObject, progressObject;
  Ref<Image> progressBar;
};
class CaulisEventRewardContentList;

class ContinuousBattleRewardView : public Events::RewardPage {
 public:
  void Show() override;
  static void Describe(Description& d);

 private:
  Ref<CaulisEventRewardContentList> list;
};

}  // namespace CaulisEvent
