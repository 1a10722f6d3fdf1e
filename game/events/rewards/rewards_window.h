// RewardsWindow: what an event gives, in tabs: for points, for votes, for duo levels, and by rank.
#pragma once

#include "data/events/event_info.h"
#include "engine/task.h"
#include "util/singleton_component.h"

class Text;
class Z8Button;
class Z8TabButton;

namespace EventRewards {
class StepList;
}

namespace Events {

enum class RewardTab : int32_t { Ranking = 1, RankingReward, PointReward, Vote, DuoLevel = 7 };

class RewardsWindow : public SingletonComponent<RewardsWindow> {
 public:
  void Open(RewardTab tab);
  void OnBackButton();
  static void Describe(Description& d);

 private:
  void ShowTabs(std::vector<RewardTab> shown);
  void OnTabButton(int tab);
  void ShowPoints();
  void ShowVotes();
  void OnVoteButton() { StartTask(Vote()); }
  Task<> Vote();

  std::vector<Ref<Z8TabButton>> tabButtons;  // in the order of the tabs
  std::vector<Ref<Object>> pages;
  std::vector<RewardTab> tabs;
  Ref<EventRewards::StepList> pointList, voteList;
  Ref<Object> tabStrip, reprintEventCount;
  Ref<Text> titleText, reprintEventCountText, nowGetItemText, nowGetPointText, nowVoteItemText, allGetVoteTicketText;
  Ref<Z8Button> voteButton;
};

}  // namespace Events
