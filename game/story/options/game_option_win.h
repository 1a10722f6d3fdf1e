// GameOptionWin: the options within a story or a talk: volumes, text speed, the text box's opacity, automatic answers.
#pragma once

#include "engine/callback.h"
#include "story/options/setting_sliders.h"

class Z8TabButton;
class Z8Window;

class GameOptionWin : public Component {
 public:
  enum class StoryAutoSelectSetting { manual, random };

  // By the stored text speed less one.
  static constexpr std::string_view text_speed_text[] = {"遅い", "標準", "速い", "一括"};
  static constexpr float text_speed[] = {0.2, 0.11, 0.01, 0};  // seconds a character
  static constexpr float volume_default[] = {0.15, 0.5, 0.3};  // music, voices, sound effects
  static constexpr std::string_view exampleText = "文字送りの速さを調整できます。";
  static Task<> StartTextSpeed(Ref<Text> text_box, int num);  // types the example at text_speed[num]

  // The callbacks get the stored values at once, and then each change: seconds a character, and the opacity.
  void Init(Callback<float> textSpeedChanged, Callback<float> clearnessChanged);
  void Open();
  Callback<> onClose;

  static bool IsStorySetting();  // mission stories share the settings of Home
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
  SettingSliders::Values first{};  // what a cancel returns to
  StoryAutoSelectSetting firstAutoSelect{}, currentAutoSelect{};
};
