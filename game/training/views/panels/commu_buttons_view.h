// The five interactions to choose from, and the preview of the chosen one. A finger that lands on a button, or slides
// onto it, chooses it; a tap on the chosen one carries it out.
#pragma once

#include "core/ordered_map.h"
#include "training/views/fading_panel.h"
#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

int HappeningBand(int prob);  // 1 to 3: low, middle, high

class CommuSelectButton : public Component {
 public:
  Event<> onPointerEnterCommuButton, onPointerClickCommuButton;

  void SetCommuTitleText(const std::string& title) { commuTitleText->SetText(title); }
  void SetLevelText(int level);
  void SetButtonActive(bool isActive);
  void SetLineActive(bool isActive) { line->SetActive(isActive); }

  Ref<Object> onObj, offObj;  // shown while it is chosen, and while it isn't: modes put their decorations there

  void OnPointerDown(PointerEvent& press) override;
  void OnPointerEnter(PointerEvent&) override { onPointerEnterCommuButton.Raise(); }
  void OnPointerClick(PointerEvent&) override;
  static void Describe(Description& d);

 private:
  Ref<Text> commuTitleText, levelText;
  Ref<Object> body, halo, line;
  Tween bobbing;
  bool isMeant = false;  // the last press
};

class CommuButtonsViewRenovate : public Component {
 public:
  Event<ParamType> onClickExecCommuButton, onClickCommuDetailButton;
  Event<> onClickCommuBackButton;

  void Initialize(const OrderedMap<ParamType, std::string>& commuTitleDic);
  void Show(const OrderedMap<ParamType, int>& levelDic, bool isAnimate);  // allows one interaction to be carried out
  void SetPressedButton(ParamType param, int happeningProb);
  void SetHappeningProb(int prob);
  void SetEnableBackButton(bool isEnabled);
  void SetCommuButtonLine(bool isShow);  // the line under each button; a mode may need its place

  Object& GetTransform() { return panel->object; }  // tutorials lift its "button" and "plate_happening"
  Object& InfoPlace() { return *infoPlace; }        // what lies in both panels keeps its height here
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
  ParamType execCandidateCommuId{};  // the finger came onto it when it was chosen already
  bool isSelectShift = false;        // this touch has changed the choice
  bool executed = false;
};

// One parameter of a preview.
class ParamPreview : public Component {
 public:
  void Show(ParamType param, int current, int gain);
  static void Describe(Description& d);

 private:
  Ref<RankBar> bar;
  Ref<Text> scoreText, growParamText;
  Ref<Object> fukidashi;
};

// It lies within the buttons' panel, and fades with that.
class CommuInfoViewRenovate : public Component {
 public:
  void Show(ParamValue currentParam, ParamValue getParam);
  static void Describe(Description& d);

 private:
  std::vector<Ref<ParamPreview>> rows;
};

}  // namespace Ikusei
