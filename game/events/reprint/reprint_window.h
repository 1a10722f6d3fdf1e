// The window in which the player chooses a reprint: a former event to play again. It lists them in tabs and asks for
// confirmation.
#pragma once

#include "data/events/multiple_replay_tables.h"
#include "engine/event.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;
class Z8Button;
class Z8TabButton;

namespace Home {
class EventStorySortButton;
}

namespace Events {

using Manager::MultipleReplayEventId;
using Manager::ReprintEventTabStatus;

class ReprintEventContent : public LoopContentBase<MultipleReplayEventId> {
 public:
  // funcList: what a tap on the event does, and what the button for its rewards does.
  void Init(const FuncList& funcList) override;
  void Show(MultipleReplayEventId id);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button, showListButton;
  Ref<Image> eventBanner;
  Ref<Text> storyText, maskText;
  Ref<Object> mask;
};

class ReprintEventWindowContentLoop : public ContentLoopVertical<MultipleReplayEventId, ReprintEventContent> {};

class ReprintEventWindow : public PassingWindow {
 public:
  void Open(Callback<> onChosen = {});  // onChosen runs when Home has opened the event's tab
  void OnEventTypeTabButton(int status);
  void OnEventStoryTabButton();
  void OnHelpButton();
  static void Describe(Description& d);

 private:
  Task<> Load();
  void RefreshContent();
  void OnContentClick(MultipleReplayEventId id);
  void OnShowListButton(MultipleReplayEventId id);

  Ref<ReprintEventWindowContentLoop> contentLoop;
  std::vector<Ref<Z8TabButton>> eventTypeTabButton;  // in the order of ReprintEventTabStatus
  Ref<Home::EventStorySortButton> eventStorySortButton;
  Ref<Text> eventTimeText, reprintEventCountText;
  Ref<Object> reprintEventCountObj, notEventText;
  Callback<> callback;
  ReprintEventTabStatus tabStatus{};
  bool isEventStory = false;  // shows only events with locked stories
};

class ReprintEventConfirmationWindow : public PassingWindow {
 public:
  void Open(MultipleReplayEventId id, Callback<> onChosen);
  void OnDecisionButton();
  static void Describe(Description& d);

 private:
  Task<> Finish();

  Ref<Image> eventBannerImage;
  Ref<Text> eventNameText;
  Ref<Object> restartCautionObj, manaisiCautionObj;
  MultipleReplayEventId eventId{};
  // The state before the new choice: whether the current event is a duo event, and whether it is a reprint.
  bool isDevereruEvent = false, isReplacing = false;
  Callback<> apiCallBack;
};

}  // namespace Events
