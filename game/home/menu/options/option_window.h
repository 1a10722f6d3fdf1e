// OptionWindow: the settings in Home's menu. The volumes, energy saving and Home's effect change at once. The other
// settings are saved and sent to the server when the window closes, even by a change of scene.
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
  std::vector<Ref<Toggle>> checkButton;  // the notifications, and last the recommendation of training spots
  std::vector<Ref<Toggle>> searchCheckButton;
  Ref<ChipGroup> voiceData, energySave, homeEffect, lockOnOff, lockFirstGet, lockRarity;

  // Copies of what the controls show, because the controls may be destroyed before the window saves.
  SettingSliders::Values sliderValues{};
  std::array<bool, 6> switches{};
  bool hidesFromIdSearch = false, hidesFromNameSearch = false;
  int voice_data = 0;
  bool isEnergySavaOn = false, isHomeEffect = true;
  bool card_auto_lock = false, card_auto_lock_new = false, locksOnlySsr = false;
  bool isLoaded = false;
  Manager::HeldEdits heldEdits{*this, [this] { Save(); }};
};
