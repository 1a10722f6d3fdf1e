// The two screens of the scene with a special voice: one while it is playing and just after, and one before it starts.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "story/options/setting_sliders.h"
#include "util/ids.h"

class SpecialVoiceChatController;
class SpecialVoiceLogWindow;
class SpecialVoiceSelectWindow;
class Slider;
class Sprite;
class ViewSwitch;
class Z8Window;
namespace story {
class FavoriteMarks;
}

// The window with the volumes, the text speed and the opacity of the text window. Changes apply at once; cancelling
// restores the previous values.
class SpecialVoiceOptionWindow : public Component {
 public:
  void Init(SpecialVoiceChatController& chat);
  void Open();
  static void Describe(Description& d);

 private:
  void ReportTextSettings();
  void OnConfirmButton();
  void OnCancelButton();
  void OnDefaultButton();

  Ref<Z8Window> this_win;
  Ref<SettingSliders> sliders;
  Ref<SpecialVoiceChatController> chat;
  SettingSliders::Values first{};  // the values to restore after cancelling
};

class SpecialVoicePlayScreen : public Component {
 public:
  Ref<SpecialVoiceLogWindow> logWindow;
  bool IsAddFavorite = false;  // the mark that the player has set here

  void Initialize(SpecialVoiceChatController& chat, bool isFavorite, Callback<> backButtonAction);
  void Open();
  void Close() { object.SetActive(false); }
  void SetPlaying(bool isPlaying);  // after the voice has ended, a tap anywhere returns to the other screen

  static void Describe(Description& d);

 private:
  void ShowView();
  void BlinkTapImage();
  void ActiveMenu(bool active);
  void OnMenuButton() { ActiveMenu(!menuOpenFlag); }
  void OnFavoriteButton();
  void OnOpenGameOptionWin();
  void OnOpenLog();
  void MenuViewOff();
  void OnTapScreen();
  void OnBack();

  Ref<Object> menu_button_group, backButton, menuObject, chatWindow, tapScreen, tapScreenImg;
  Ref<Image> menu_button;
  std::array<Asset<Sprite>, 2> menu_button_spr;  // for a closed and an open menu
  Ref<story::FavoriteMarks> favorite_marks;
  Ref<SpecialVoiceOptionWindow> optionWin;
  Callback<> backButtonAction;
  bool menuOpenFlag = false, isViewOff = false, isPlaying = false;
};

class SpecialVoiceStandbyScreen : public Component {
 public:
  Ref<SpecialVoiceSelectWindow> selectWindow;
  Ref<Slider> expandSlider;  // changes the characters' size
  Ref<Object> charaTapArea;  // covers the character
  Callback<> voicePlayAction, onBackButton;

  void Initialize(const std::string& title);
  void Open() { object.SetActive(true); }
  void Close() { object.SetActive(false); }
  void SetLayered2dExpandHidden() { layered2dExpandBtn->SetActive(false); }
  void AdjustCharacterTapArea(Manager::CharaId chara, bool isAdult);

  static void Describe(Description& d);

 private:
  void OnTalk() { voicePlayAction(); }
  void OnBack() { onBackButton(); }
  void ShowExpandSlider();
  void OnUnShowExpandSlider();
  void OnOpenVoiceSetting();

  Ref<ViewSwitch> views;
  Ref<Object> layered2dExpandBtn, head_tap;
  std::vector<Ref<Object>> hand_tap, body_tap;
  Ref<Text> voiceTitle;
};
