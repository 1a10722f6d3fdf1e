// The views of the hospitality mode: the gauge of the shop's mood, the balloons that tell what changes it, the terminal
// with its guests, and the windows that ask for a partner or an interaction.
#pragma once

#include "training/modes/hospitality/omotenashi_data_manager.h"
#include "training/views/mode_partner_views.h"
#include "training/views/windows/running_effects.h"

class Z8Window;

namespace Ikusei::Hospitality {

class OmotenashiActionButton : public BasicActionButton {
 public:
  void SetButton(bool isGlow);  // isGlow: guests can be entertained now
  static void Describe(Description& d);

 private:
  std::array<Asset<Sprite>, 2> buttonSprite;  // plain and glowing
};

// On the buttons of interactions and of the rest: by how much the action changes the shop's mood.
class MoodBalloon : public Component {
 public:
  void SetNum(int change);
  static void Describe(Description& d);

 private:
  Ref<Image> balloonImage;
  std::array<Asset<Sprite>, 2> balloonSprite;  // livelier and calmer
  Ref<Text> num;
};

class OmotenashiGauge : public Component {
 public:
  void SetNum(OmotenashiDataManager::MoodRange target, int currentNum);
  static void Describe(Description& d);

 private:
  Ref<Object> scale, targetBar;  // the bar is as long as the scale until it is first shown
  Ref<Image> arrowImage;
  std::array<Asset<Sprite>, 3> arrowSprite;  // lively, calm, neither
  Ref<Text> num;
};

class OmotenashiCharacterButton : public Component {
 public:
  void Initialize(Callback<> onClick);
  void Show(CharaId guest, OmotenashiDataManager::Face face, bool canChoose);
  void SetSelect(bool isSelected);
  static void Describe(Description& d);

 private:
  Ref<Image> iconImage, heartImage;
  Ref<Object> selectedImage;
  Ref<Z8Button> button;
};

// The two windows that follow ask for the partner or the interaction to which a guest's treat applies.
class OmotenashiPartner : public PartnerChoice {};

class OmotenashiLoveWindow : public Component {
 public:
  Event<PartnerType> onSelect;
  void Initialize(OmotenashiDataManager& run);
  void Show();
  void Hide();
  void Choose();
  static void Describe(Description& d);

 private:
  void OnClickPartner(PartnerType partner);

  OmotenashiDataManager* data = nullptr;
  Ref<Z8Window> window;
  Ref<Z8Button> OKButton;
  Ref<Object> partnerParent;
  OrderedMap<PartnerType, Ref<OmotenashiPartner>> partners;
  PartnerType selected{};
};

class OmotenashiCommuLevelButton : public Component {
 public:
  void Initialize(ParamType param, Callback<> onClick);
  void SetLevel(int currentLevel, int afterLevel);  // equal levels: it can't rise
  void SetSelected(bool isSelected);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Image> icon;
  Ref<Object> glowImage;
  Ref<Text> lvText;
  int currentLevel = 0, afterLevel = 0;
};

class OmotenashiCommuLevelWindow : public Component {
 public:
  Event<ParamType> onSelect;
  void Initialize(OmotenashiDataManager& run);
  void Show(CharaId guest);
  void Hide();
  void Choose();
  static void Describe(Description& d);

 private:
  void OnClickCommuButton(ParamType param);

  OmotenashiDataManager* data = nullptr;
  Ref<Z8Window> window;
  Ref<Z8Button> okButton;
  std::array<Ref<OmotenashiCommuLevelButton>, 5> buttons;
  ParamType selectedParam{};
};

class OmotenashiTerminal : public ModeTerminal {
 public:
  Event<CharaId, int> onExec;  // the guest, and the partner or interaction that was chosen
  Ref<Z8Button> changeButton;

  void Initialize(OmotenashiDataManager& run);
  void Show();
  static void Describe(Description& d);

 private:
  void OnClickCharacter(size_t idx);
  void OnClickExec();
  void ShowActivatedWindow();

  OmotenashiDataManager* data = nullptr;
  std::array<Ref<OmotenashiCharacterButton>, 5> characterButtonList;
  Ref<Text> effectText, staminaText, lvText, actionNumText, leftNumText, rightNumText;
  Ref<Z8Button> activatedButton, execButton;
  Ref<RunningEffectsWindow> activatedWindow;
  Ref<OmotenashiLoveWindow> loveWindow;
  Ref<OmotenashiCommuLevelWindow> commuLevelWindow;
  std::vector<CharaId> charaList;  // in the order of their buttons
  std::optional<size_t> selectedIdx;
};

}  // namespace Ikusei::Hospitality
