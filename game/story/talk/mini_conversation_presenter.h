// MiniConversationPresenter: the screen of a mini conversation, over any other. It plays the store's story_to_read:
//
//   store.story_to_read = {.story_type = StoryType::MiniConversation, .story_id = id, .script_name = scriptName};
//   auto& talk = Instantiate<story::MiniConversationPresenter>(&parent);
//   talk.InjectDataPack({.OnFinishPlayAction = {*this, [this] { Refresh(); }}});
//   talk.Initialize();
#pragma once

#include "story/talk/presenter.h"

class Canvas;

namespace story {

class MiniConversationPlayer;
struct StoryInfo;

struct MiniConversationDataPack {
  Callback<> OnFinishPlayAction;               // once, when the screen is gone
  bool IsTutorialSpot = false;                 // it has the tutorial's icons, and is not reported
  bool IsSkipReadApi = false;                  // it is not reported
  std::string IconFileNameFormat;              // "minitalk_icon_7th_{0}"; empty: the usual icons
  std::string MessageTemplate;                 // of a MiniConversationMessageContent; empty: the usual one
  std::string Place = "event_bg_dungeon_110";  // its picture

  std::string GetIconFileName(int iconNo) const;
};

class MiniConversationPresenter : public Home::CaulisEventPresenterBase,
                                  public Home::IInjectionDataPack<MiniConversationDataPack> {
 public:
  void InjectDataPack(MiniConversationDataPack dataPack) override { DataPack = std::move(dataPack); }
  void setNotShowBackButton() { notshowBackButton = true; }  // before Initialize: it can't be left before its end
  void Initialize() override;

  static void Describe(Description& d);

 private:
  void BindToModel() override;
  Task<std::shared_ptr<const StoryInfo>> Load();  // with all that it shows and plays
  Task<> AfterBind();
  void ShowCloseButton(bool isShown);
  void OnCloseButton();
  Task<> SendReadFinishApis();
  Task<> CloseMiniConversationScreen();

  Ref<MiniConversationPlayer> player;
  Ref<CaulisEvent::CaulisEventScreenAnimator> ScreenAnimator;
  Ref<Canvas> canvas;
  Ref<Object> _closeButton, _forceEndStoryButton;

  MiniConversationDataPack DataPack;
  bool notshowBackButton = false, isClosing = false;
};

}  // namespace story
