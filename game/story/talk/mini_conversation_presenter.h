// MiniConversationPresenter: the screen of a mini conversation, which can open on top of any screen. It plays
// story_to_read in the store:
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
  Callback<> OnFinishPlayAction;               // runs once, when the screen has closed
  bool IsTutorialSpot = false;                 // uses the icons of the tutorial, and isn't reported to the server
  bool IsSkipReadApi = false;                  // isn't reported to the server
  std::string IconFileNameFormat;              // for example "minitalk_icon_7th_{0}"; empty: the usual icons
  std::string MessageTemplate;                 // the template of a MiniConversationMessageContent; empty: the usual one
  std::string Place = "event_bg_dungeon_110";  // the picture of the place

  std::string GetIconFileName(int iconNo) const;
};

class MiniConversationPresenter : public Home::CaulisEventPresenterBase,
                                  public Home::IInjectionDataPack<MiniConversationDataPack> {
 public:
  void InjectDataPack(MiniConversationDataPack dataPack) override { DataPack = std::move(dataPack); }
  // Prevents leaving before the end; call it before Initialize.
  void setNotShowBackButton() { notshowBackButton = true; }
  void Initialize() override;

  static void Describe(Description& d);

 private:
  void BindToModel() override;
  Task<std::shared_ptr<const StoryInfo>> Load();  // also loads all files that the conversation needs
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
