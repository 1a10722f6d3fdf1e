// RewardsWindow: the rewards of an event, in tabs for points, votes, battles in a row, duo levels and ranks. It is a
// screen of the event's tab. RewardsPopup shows it as a window, for events whose top screen isn't managed by
// EventController.
#pragma once

#include "data/events/event_info.h"
#include "engine/task.h"
#include "framework/windows/passing_window.h"
#include "util/singleton_component.h"

class Text;
class Z8Button;
class Z8TabButton;

namespace EventRewards {
class StepList;
}

namespace Events {

// An event with battles in a row has two tabs: BattlePoints for its event points, and Battles for the battles.
enum class RewardTab : int32_t { Ranking = 1, RankingReward, PointReward, Vote, BattlePoints, Battles, DuoLevel };

class RewardsWindow : public SingletonComponent<RewardsWindow> {
 public:
  // Without onBack, the back button leads to the event's top screen.
  void Open(RewardTab tab, std::function<void()> onBack = {});
  void OnBackButton();
  static void Describe(Description& d);

 private:
  void ShowTabs(const std::vector<RewardTab>& shown);
  void OnTabButton(int tab);
  void ShowPoints();
  void ShowVotes();
  void OnVoteButton() { StartTask(Vote()); }
  Task<> Vote();

  std::vector<Ref<Z8TabButton>> tabButtons;  // in the order of RewardTab
  std::vector<Ref<Object>> pages;
  std::function<void()> goBack;
  Ref<EventRewards::StepList> pointList, voteList;
  Ref<Object> tabStrip, pageArea, reprintEventCount;
  Ref<Text> titleText, reprintEventCountText, nowGetItemText, nowGetPointText, nowVoteItemText, allGetVoteTicketText;
  Ref<Z8Button> voteButton;
};

class RewardsPopup : public PassingWindow {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  Ref<RewardsWindow> rewards;
};

}  // namespace Events
