// PhonographController: the voice player of the magical house. A card's model stands before a background, and says the
// chosen line when it is touched. The map makes one, and keeps it while the scene lasts.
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
  void Init(Callback<> closeCallback);  // and opens it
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

  // ---- the three choices
  void OnSelectCharaButton();
  void OnSelectVoiceButton();
  void OnSelectBackgroundButton();
  void SelectCharaCallBack(bool isChangeChara, int rowId);
  void SelectVoiceCallBack(Callback<> closeWindow);
  bool SendFavorites(Callback<> then) const;  // false: none has changed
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
  float headroom = 0;                                // how much lower it stands, so that the title hides no hat
  OrderedMap<Manager::PhonographId, bool> voiceDic;  // the owned voices, with favourites that aren't sent yet
  int selectCharaRowId = 0;
  Manager::BackgroundId selectBackgroundId{};
  Work loading, closing;
  Manager::HeldEdits heldEdits{*this, [this] { SendFavorites({}); }};
};
