// OptionWindow: the settings of Home's menu. Volumes, energy saving and Home's effect change at once; the rest is saved
// and sent as the window closes, or when a change of scene destroys it.
#pragma once

#include "framework/windows/home_game_window.h"
#include "resources/held_edits.h"
#include "story/options/setting_sliders.h"
#include "util/ids.h"

class ChipGroup;
class Toggle;

class OptionWindow : public HomeGameWindow {
 public:
  void OnDestroy() override { SetValue(); }
  static void Describe(Description& d);

 private:
  void Init() override;
  void InnerClose() override;
  void InitLocalSwitches();
  void InitProfileChoices();
  void ChanegeValueText() { sliderValues = sliders->Current(); }
  void OnDefaultButton();
  void SetEnergySaveMode(bool isOn);
  void SetHomeEffect(bool isOn);

  void SetValue();
  void Save() const;
  void SaveLocalSettings() const;
  void SendProfileChoices() const;

  Ref<SettingSliders> sliders;
  std::vector<Ref<Toggle>> checkButton;  // the notifications, then the recommendation of spots
  std::vector<Ref<Toggle>> searchCheckButton;
  Ref<ChipGroup> voiceData, energySave, homeEffect, lockOnOff, lockFirstGet, lockRarity;

  // Copies of what the controls show: those may be gone before the window is.
  SettingSliders::Values sliderValues{};
  std::array<bool, 6> switches{};
  bool hidesFromIdSearch = false, hidesFromNameSearch = false;
  int voice_data = 0;
  bool isEnergySavaOn = false, isHomeEffect = true;
  bool card_auto_lock = false, card_auto_lock_new = false, locksOnlySsr = false;
  bool isLoaded = false;
  Manager::HeldEdits heldEdits{*this, [this] { Save(); }};
};
