// PhonographController: plays the characters' voices that the player has collected. A card's character stands in front
// of a background, and says the selected line when touched. The map creates one, and keeps it until the scene ends.
#pragma once

#include "data/voices/phonograph.h"
#include "engine/component.h"
#include "resources/held_edits.h"

class CanvasGroup;
class CharaModelControllerZ8;
class MagicalHouseLayered2DController;
class Slider;
class ViewSwitch;

class PhonographController : public Component {
 public:
  void Init(Callback<> closeCallback);  // also opens it
  void Open();
  void Close(Callback<> action);

  static void Describe(Description& d);

 private:
  std::string BackgroundName() const;
  Task<> ShowCard(float size);
  Task<> FadeAway(Callback<> action);
  void ResizeChara();
  void PlayVoiceAndAnimation();
  void ShowBackground(const std::string& name);
  void StartGuide();
  void StartTextGuide();
  void EndGuide();

  // ---- choosing the character, the voice and the background
  void OnSelectCharaButton();
  void OnSelectVoiceButton();
  void OnSelectBackgroundButton();
  void SelectCharaCallBack(bool isChangeChara, int rowId);
  void SelectVoiceCallBack(Callback<> closeWindow);
  bool SendFavorites(Callback<> then) const;  // returns false if no favourite has changed
  void SaveVoice(Callback<> closeWindow);

  // ---- hiding the controls
  void ShowFukidashi(bool isShown);
  void OnExpandButton();
  void OnUiOffButton();
  void OnCharaTapButton();
  void OnFukidashiButton() { fukidashiCloseButton->SetActive(true); }
  void FukidashiFadeOut() { ShowFukidashi(false); }

  void OnCloseButton() { Close({}); }
  void OnHomeButton();
  void OnHelpButton();

  Ref<MagicalHouseLayered2DController> presenter;
  Ref<Image> backgroundImage;
  Ref<Slider> resizeSlider;
  Ref<CanvasGroup> winCanvasGroup;
  Ref<ViewSwitch> views;
  Ref<Object> winParent, charaTapAreaObj, headTap, fukidashiButton, fukidashiCloseButton;
  Ref<Object> selectCharaButton, selectVoiceButton, selectBackgroundButton, selectVoiceMaskObj;
  std::vector<Ref<Object>> handTap, bodyTap;

  Callback<> closeCallback;
  Ref<CharaModelControllerZ8> model;
  float headroom = 0;  // how far the character is moved down so that the title doesn't cover their hat
  // The player's voices, and whether each is a favourite; includes changes that the server doesn't know yet.
  OrderedMap<Manager::PhonographId, bool> voiceDic;
  int selectCharaRowId = 0;
  Manager::BackgroundId selectBackgroundId{};
  Work loading, closing;
  Manager::HeldEdits heldEdits{*this, [this] { SendFavorites({}); }};
};
