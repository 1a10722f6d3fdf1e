// RoomController: a visit to a character's room. The map creates it once and opens it for each character; its tasks
// continue while it is hidden. The sections below name the .cpp file that implements them.
#pragma once

#include "data/house/room_records.h"
#include "data/voices/voice_type.h"
#include "framework/controls/view_switch.h"
#include "room/wizard_room/reactions.h"

class CanvasGroup;
class CharaModelControllerZ8;
class MagicalHouseLayered2DController;
class RikaidoWindow2;
class RoomController;
class Slider;
class WizardRoomFaceChoicePanel;

// An area in front of the model that reacts to touches.
class NadenadeHundler : public Component {
 public:
  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  static void Describe(Description& d);

  Ref<RoomController> room;  // set by the template, because the tutorial moves the areas out of the room

 private:
  House::BodyType bodyType() const { return House::BodyType(type); }
  int type = int(House::BodyType::Other);
  bool isMeant = true;  // whether the press was deliberate, not a quick second tap on something that has just closed
};

class RoomController : public Component {
 public:
  // Does nothing while the room is still opening. onShown runs when the room covers the screen. onClose also runs if
  // the room can't be opened.
  void Initialize(Manager::CharaId chara, Callback<> onShown, Callback<> onClose);

  void OnStart() override;
  void OnAppPause(bool paused) override;
  static void Describe(Description& d);

 private:
  friend class NadenadeHundler;
  using View = ViewSwitch::View;
  static constexpr float defaultLayered2DSize = 0.465f;  // the slider's value at which the model's scale is about 1

  // ---- opening, closing, and the controls (room_controller.cpp)
  const Manager::RoomCharaInfo::Info& roomCharaInfo() const;
  Task<> Open();
  void ShowCharacter();
  Task<> InitLayered2D();
  std::string FirstVoice(Manager::VoiceType type) const;
  void Close();
  void OnTapHelp();
  void OnTapHomeButton();
  void OnTap_KettraDorrin();
  void OnTapHideUi() { views->HideControls(); }
  void OnViewChanged(View view, double seconds);
  void OnTapBeside();

  // ---- touches, zoom and gaze (room_touch.cpp)
  bool IsChild() const;
  void AdjustKyaraTapArea();
  void OnContact(const House::Contact& contact);
  void React(House::Contact contact);
  void Speak(std::string voice);
  void Reset1minitus() { countUpTime = 0; }
  void StartIdleCounter();
  Task<> CountUp1Minites();
  void ExpandHomeKyara(bool isShowKakusyuku);
  void OnValueChanged_KakusyukuSlider();
  void SetZoom(float value);
  float GetKakusyukuSize() const;
  void ResizeKyara();
  Task<> LowerBelowTitle();
  void OnTapSisen(bool isLookOn);

  // ---- the gauge of understanding and its rewards (room_gauge.cpp)
  void UpdateRikaidImage();
  void ShowPeriod();
  Task<> AddRikaido(std::string answer);
  Task<> AnimateGauge();
  void OnTapRikaido();
  Task<> ResetRikaido(int useItemCount);
  Task<> CountDownResetTime();
  Task<> APIUpdateRemainTime();
  void NewRoomReward();
  void ShowRewardReleaseWindow();
  Task<> Announce(std::vector<Manager::RoomRewardTable::Info> rewards);

  // ---- faces, clothes and tea (room_leisure.cpp)
  void OpenFacePanel();
  void PreviewFace(const std::string& face, const std::string& body);
  void OnTapKisekae();
  Task<> SetLayered2DWear(Manager::CardId cardId, int costumeId);
  void OnDropletTabButton() { SlideDropletTab(!isDropletTabOpen, 0.5); }
  void SlideDropletTab(bool isOpen, double moveTime);
  void UpdateDropletText();
  void OnDroplet();
  Task<> PlayDropletAnim();
  Task<> PourTea();
  void OnChatBgButton() { chatObj->SetActive(false); }
  void FadeModel(float alpha);

  // ---- the tutorial on the first visit (room_tutorial.cpp)
  Task<> CheckTutorial(std::string voice);
  void OpenTutorial1();
  Task<> Nudge();
  void OpenTutorial2();
  void LockRefreshWindow();
  void AllowCancellingRefresh();

  Ref<MagicalHouseLayered2DController> layered2DController;
  Ref<Image> bgImage, hyoujouImage, kettraDorrinImage, rikaidoImage, dropletCursorImage;
  Ref<Text> charaNameText, resetTimeText, resetChanceCountText, dropletCountText, chatText;
  Ref<CanvasGroup> rikaido_canvas_group, faceChoiceCg, dropletFadaCanvas, teaSet;
  Ref<ViewSwitch> views;
  Ref<Object> allUiCurtain, backButton, faceButton, wardrobeButton, twinButton, windowParent;
  Ref<Object> layered2DTapArea, head_tap, foot_tap, lowerBody, layered2DLookOnButton, layered2DLookOffButton;
  Ref<Object> rikaidoIcon, rikaidoMaxIcon, rikaidoSlidePar, particleParent, chatObj, teaCurtain;
  Ref<Object> dropletTabButtonRect, dropletPanel, teaCup, teaBottle, teaDrop;
  std::vector<Ref<Object>> hand_tap, body_tap;
  std::vector<Ref<Image>> rikaidoMiniIcons;
  Asset<Sprite> miniRikaidoOn, miniRikaidoOff;
  std::array<Asset<Sprite>, 2> dropletCursorSprite;
  Ref<Slider> resize_slider;
  Ref<RikaidoWindow2> rikaidoWindow;
  Ref<WizardRoomFaceChoicePanel> faceChoicePanel;

  Manager::CharaId charaId{};
  Callback<> shownCallback, closeCallback;
  Ref<CharaModelControllerZ8> layered2DChara;
  House::GestureRecogniser gesture;
  Work opening, tutorial, nudge, idleCounter, countdown, raising, gaugeAnimation, bodyReturn;
  int countUpTime = 0;  // seconds since the last touch
  // How far the character is moved down at the smallest and at the usual size, so that the title doesn't cover their
  // hat.
  std::array<float, 2> headroom{};
  bool isAdult = false, isSisenOn = false, isDropletTabOpen = false;
  bool isTutorialTime = false;  // during the tutorial, only stroking the head counts
  bool isStartedTutorial2 = false, isRikaidoPopupTutorial = false;
};
