// GameOptionWin: the options window in a story: volumes, text speed, the text window's opacity, and automatic answers.
#pragma once

#include "engine/callback.h"
#include "story/options/setting_sliders.h"

class Z8TabButton;
class Z8Window;

class GameOptionWin : public Component {
 public:
  enum class StoryAutoSelectSetting { manual, random };

  // Indexed by the stored text speed minus one.
  static constexpr std::string_view text_speed_text[] = {"遅い", "標準", "速い", "一括"};
  static constexpr float text_speed[] = {0.2, 0.11, 0.01, 0};  // in seconds per letter
  static constexpr float volume_default[] = {0.15, 0.5, 0.3};  // for music, voices and sound effects
  static constexpr std::string_view exampleText = "文字送りの速さを調整できます。";
  static Task<> StartTextSpeed(Ref<Text> text_box, int num);  // types an example text at text_speed[num]

  // The callbacks run at once with the stored values, and then after each change. They receive the text speed in
  // seconds per letter, and the opacity.
  void Init(Callback<float> textSpeedChanged, Callback<float> clearnessChanged);
  void Open();
  Callback<> onClose;

  static bool IsStorySetting();  // false for mission stories, which share the settings of Home
  static Manager::VolumeType CurrentVolumeType();

  static void Describe(Description& d);

 private:
  void ReportTextSettings();
  void OnAutoSelectButton(StoryAutoSelectSetting value);
  void OnManualButton() { OnAutoSelectButton(StoryAutoSelectSetting::manual); }
  void OnRandomButton() { OnAutoSelectButton(StoryAutoSelectSetting::random); }
  void OnConfirmButton();
  void OnCancelButton();
  void OnDefaultButton();
  void Close();

  Ref<Z8Window> this_win;
  Ref<SettingSliders> sliders;
  Ref<Z8TabButton> z8TabButtonAutoSelectManual, z8TabButtonAutoSelectRandom;

  Callback<float> text_speed_change_callback, chat_bg_clear_callback;
  SettingSliders::Values first{};  // the values to restore after cancelling
  StoryAutoSelectSetting firstAutoSelect{}, currentAutoSelect{};
};
