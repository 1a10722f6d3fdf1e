// The window that lists the rewards of a reprint: a former event that the player can choose to play again.
#pragma once

#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "util/ids.h"

class Image;
class Text;
class Z8TabButton;
class Z8WebView;

namespace EventRewards {
class StepList;
}

namespace Events {

class DuoLevelRewards;

struct DialogueStatus {
  std::string title;
  bool isOpen = false;
  bool operator==(const DialogueStatus&) const = default;
};

class ReprintEventDuoDialogueInfo : public LoopContentBase<DialogueStatus> {
 public:
  void Show(const DialogueStatus& dialogue);
  static void Describe(Description& d);

 private:
  Ref<Text> TitleText, StatusText;
  Ref<Object> maskObj;
};

class DuoDialogueList : public ContentLoopVertical<DialogueStatus, ReprintEventDuoDialogueInfo> {};

class ReprintEventRewardDetailWindow : public PassingWindow {
 public:
  enum class TabStatus { point, slayer, duoReward, duoDialogue };  // slayer: the cards with a bonus in this event

  void Open(Manager::MultipleReplayEventId id);
  void ShowTab(int tab);
  static void Describe(Description& d);

 private:
  void ShowDuoEvent();
  void OnClosing() override;

  std::vector<Ref<Z8TabButton>> tabButton;
  std::vector<Ref<Object>> pages;
  Ref<EventRewards::StepList> pointList;
  Ref<DuoLevelRewards> duoRewards;
  Ref<DuoDialogueList> duoDialogues;
  Ref<Z8WebView> specialCardWebView;
  Ref<Image> logoImage;
  Ref<Object> reprintEventCount;
  Ref<Text> reprintEventCountText;
  Manager::EventId replayedEeventId{};
};

}  // namespace Events
