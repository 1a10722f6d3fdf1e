#include "story/options/game_option_win.h"

#include "core/text.h"
#include "data/story_to_read_info.h"
#include "engine/widgets/slider.h"
#include "framework/z8_tab_button.h"
#include "framework/z8_window.h"
#include "resources/audio_manager.h"
#include "story/reader/z8_story_scene_controller.h"
#include "util/pp_keys.h"
#include "util/settings.h"

using namespace Manager;
using namespace Util::PPKeys;

static const KnownComponent<GameOptionWin> known;

constexpr float percent = 100;
constexpr int defaultSpeed = 2;

static std::string_view SpeedKey() {
  return GameOptionWin::IsStorySetting() ? STORY_TEXT_SPEED_STORY : STORY_TEXT_SPEED;
}
static std::string_view ClearnessKey() {
  return GameOptionWin::IsStorySetting() ? STORY_TEXT_BG_CLEAR_STORY : STORY_TEXT_BG_CLEAR;
}

bool GameOptionWin::IsStorySetting() {
  const auto& player = story::Z8StorySceneController::Instance();
  return !player || player->Type() != StoryType::MissionStory;
}

VolumeType GameOptionWin::CurrentVolumeType() {
  return story::Z8StorySceneController::Instance() && IsStorySetting() ? VolumeType::Story : VolumeType::General;
}

Task<> GameOptionWin::StartTextSpeed(Ref<Text> text_box, int num) {
  text_box->SetText("");
  for (const std::string_view character : Strings::Characters(exampleText)) {
    text_box->SetText(text_box->GetText() + std::string(character));
    if (text_speed[num] > 0) co_await Seconds(text_speed[num]);
  }
}

void GameOptionWin::Init(Callback<float> textSpeedChanged, Callback<float> clearnessChanged) {
  text_speed_change_callback = std::move(textSpeedChanged);
  chat_bg_clear_callback = std::move(clearnessChanged);
  const VolumeType type = CurrentVolumeType();
  first = {AudioManager::GetVolume_BGM(type) * percent, AudioManager::GetVolume_Voice(type) * percent,
           AudioManager::GetVolume_SE(type) * percent, float(Util::LoadInt(SpeedKey(), defaultSpeed)),
           Util::LoadFloat(ClearnessKey(), 1) * percent};
  for (int slider = 0; slider < settingCount; ++slider) {
    settingSlider[slider]->SetQuietly(first[slider]);
    if (!isBound) settingSlider[slider]->changed.Add(*this, [this, slider](float) { SliderChange(slider); });
  }
  isBound = true;
  SliderValueChange();
  firstAutoSelect = StoryAutoSelectSetting(Util::LoadInt(STORY_AUTO_SELECT, 1));
  OnAutoSelectButton(firstAutoSelect);
}

void GameOptionWin::Open() {
  this_win->Open();
  textSpeedExample->SetText(std::string(exampleText));
  first = Current();
}

GameOptionWin::Values GameOptionWin::Current() const {
  Values values;
  std::ranges::transform(settingSlider, values.begin(), [](const Ref<Slider>& slider) { return slider->Value(); });
  return values;
}

void GameOptionWin::Set(const Values& values) {
  for (int slider = 0; slider < settingCount; ++slider) settingSlider[slider]->SetValue(values[slider]);
  SliderValueChange();
}

int GameOptionWin::SpeedIndex() const { return int(settingSlider[speed]->Value()) - 1; }

void GameOptionWin::SliderChange(int slider) {
  if (slider == speed) {
    example.Stop();
    if (object.IsActive()) example = StartRoutine(StartTextSpeed(textSpeedExample, SpeedIndex()));
  }
  SliderValueChange();
  PlaySample();
}

void GameOptionWin::SliderValueChange() {
  const Values values = Current();
  for (int slider = 0; slider < settingCount; ++slider)
    settingValue[slider]->SetText(slider == speed ? std::string(text_speed_text[SpeedIndex()])
                                                  : fmt::format("{}%", values[slider]));
  AudioManager& audio = *AudioManager::Instance();
  audio.SetVolume(values[bgm] / percent, values[se] / percent, values[voice] / percent, CurrentVolumeType());
  text_speed_change_callback(text_speed[SpeedIndex()]);
  chat_bg_clear_callback(values[clearness] / percent);
  if (seSource) audio.StopSe(std::exchange(seSource, nullptr), false);
}

void GameOptionWin::PlaySample() {
  AudioManager::Instance()->PlaySe("tap_se", {*this, [this](AudioSource& source) { seSource = source; }});
}

void GameOptionWin::OnAutoSelectButton(StoryAutoSelectSetting value) {
  currentAutoSelect = value;
  if (z8TabButtonAutoSelectManual) z8TabButtonAutoSelectManual->SetTab(value == StoryAutoSelectSetting::manual);
  if (z8TabButtonAutoSelectRandom) z8TabButtonAutoSelectRandom->SetTab(value == StoryAutoSelectSetting::random);
}

void GameOptionWin::OnConfirmButton() {
  Util::SaveInt(SpeedKey(), SpeedIndex() + 1);
  Util::SaveFloat(ClearnessKey(), settingSlider[clearness]->Value() / percent);
  Util::SaveInt(STORY_AUTO_SELECT, int(currentAutoSelect));
  firstAutoSelect = currentAutoSelect;
  Util::Save();
  Close();
}

void GameOptionWin::OnCancelButton() {
  Set(first);
  OnAutoSelectButton(firstAutoSelect);
  Close();
}

void GameOptionWin::OnDefaultButton() {
  Set({volume_default[bgm] * percent, volume_default[voice] * percent, volume_default[se] * percent, defaultSpeed,
       percent});
  OnAutoSelectButton(StoryAutoSelectSetting::random);
  PlaySample();
}

void GameOptionWin::Close() {
  this_win->Close();
  onClose();
}

void GameOptionWin::Describe(Description& d) {
  using T = GameOptionWin;
  d.Members<&T::this_win, &T::settingSlider, &T::settingValue, &T::textSpeedExample, &T::OnManualButton,
            &T::OnRandomButton, &T::OnConfirmButton, &T::OnCancelButton, &T::OnDefaultButton>();
  d.OptionalMembers<&T::z8TabButtonAutoSelectManual, &T::z8TabButtonAutoSelectRandom>();
}
