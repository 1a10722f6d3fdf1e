// The buttons of the five interactions, and the preview of the selected one. A finger that touches a button, or slides
// onto it, selects it; a tap on the selected button starts the interaction.
#pragma once

#include "core/ordered_map.h"
#include "training/views/fading_panel.h"
#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

// A happening is a failure. Returns 1 to 3 for a low, middle or high chance in per cent.
int HappeningBand(int prob);

class CommuSelectButton : public Component {
 public:
  Event<> onPointerEnterCommuButton, onPointerClickCommuButton;

  void SetCommuTitleText(const std::string& title) { commuTitleText->SetText(title); }
  void SetLevelText(int level);
  void SetButtonActive(bool isActive);
  void SetLineActive(bool isActive) { line->SetActive(isActive); }

  // Shown while the interaction is selected, and while it isn't. Modes add their views there.
  Ref<Object> onObj, offObj;

  void OnPointerDown(PointerEvent& press) override;
  void OnPointerEnter(PointerEvent&) override { onPointerEnterCommuButton.Raise(); }
  void OnPointerClick(PointerEvent&) override;
  static void Describe(Description& d);

 private:
  Ref<Text> commuTitleText, levelText;
  Ref<Object> body, halo, line;
  Tween bobbing;
  bool isMeant = false;  // the last press was on this button
};

class CommuButtonsViewRenovate : public Component {
 public:
  Event<ParamType> onClickExecCommuButton, onClickCommuDetailButton;
  Event<> onClickCommuBackButton;

  void Initialize(const OrderedMap<ParamType, std::string>& commuTitleDic);
  // Until the next call, only one interaction can be started.
  void Show(const OrderedMap<ParamType, int>& levelDic, bool isAnimate);
  void SetPressedButton(ParamType param, int happeningProb);
  void SetHappeningProb(int prob);
  void SetEnableBackButton(bool isEnabled);
  void SetCommuButtonLine(bool isShow);  // the line under each button. A mode may need its place

  Object& GetTransform() { return panel->object; }  // tutorials highlight its objects "button" and "plate_happening"
  // The parent for views that the action buttons show, too, at the same height.
  Object& InfoPlace() { return *infoPlace; }
  CommuSelectButton& GetCommuButton(ParamType param) { return *commuSelectButtons.at(IndexOf(param)); }

  void OnUpdate() override;

  Ref<FadingPanel> panel;
  static void Describe(Description& d);

 private:
  void OnEnter(ParamType param);
  void OnClick(ParamType param);

  std::vector<Ref<CommuSelectButton>> commuSelectButtons;
  Ref<Z8Button> backButton;
  Ref<Text> happeningProbText;
  Ref<Object> infoPlace;
  Ref<Image> happeningProbImage;

  ParamType pressedButtonType = ParamType::Passion;
  ParamType execCandidateCommuId{};  // the interaction that was already selected when the finger touched it
  bool isSelectShift = false;        // this touch has changed the selection
  bool executed = false;
};

// One parameter in the preview.
class ParamPreview : public Component {
 public:
  void Show(ParamType param, int current, int gain);
  static void Describe(Description& d);

 private:
  Ref<RankBar> bar;
  Ref<Text> scoreText, growParamText;
  Ref<Object> fukidashi;
};

// The preview. It lies within the buttons' panel, and fades together with it.
class CommuInfoViewRenovate : public Component {
 public:
  void Show(ParamValue currentParam, ParamValue getParam);
  static void Describe(Description& d);

 private:
  std::vector<Ref<ParamPreview>> rows;
};

}  // namespace Ikusei
