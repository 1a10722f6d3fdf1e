// ContinuousBattleRewardView: the page that lists what achievements give, in an event with battles in a row.
// Achievements that the player hasn't reached yet come first. No reply fills their record any more, and no such event
// is held: only the tests of game/former/ bring both.
#pragma once

#include "data/caulis/old_dungeon_tables.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;

namespace Events {

struct Achievement : Manager::DungeonReward::Info {
  bool isReceived = false;
  int progress = 0;  // counts up to `num`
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

class ContinuousBattleRewardView : public Component {
 public:
  void Show();
  static void Describe(Description& d);

 private:
  Ref<CaulisEventRewardContentList> list;
};

}  // namespace Events
