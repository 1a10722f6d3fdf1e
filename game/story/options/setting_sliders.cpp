#include "story/options/setting_sliders.h"

#include "engine/widgets/slider.h"
#include "resources/audio_manager.h"
#include "story/options/game_option_win.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<SettingSliders> knownSettingSliders;

void SettingSliders::Keys::SaveTextSettings(const Values& values) const {
  Util::SaveChangedInt(speed, int(values[Setting::speed]), unsetSpeed);
  Util::SaveFloat(clearness, values[Setting::clearness] / percent);
}

SettingSliders::Values SettingSliders::Defaults() {
  const auto& volumes = GameOptionWin::volume_default;
  return {volumes[bgm] * percent, volumes[voice] * percent, volumes[se] * percent, defaultSpeed, percent};
}

void SettingSliders::Load(const Keys& given) {
  const bool isFirst = !std::exchange(isBound, true);
  keys = given;
  const Values stored = {
      AudioManager::GetVolume_BGM(keys.volumes) * percent, AudioManager::GetVolume_Voice(keys.volumes) * percent,
      AudioManager::GetVolume_SE(keys.volumes) * percent, float(Util::LoadInt(keys.speed, keys.unsetSpeed)),
      Util::LoadFloat(keys.clearness, 1) * percent};
  for (int slider = 0; slider < settingCount; ++slider) {
    settingSlider[slider]->SetQuietly(stored[slider]);
    if (isFirst) settingSlider[slider]->changed.Add(*this, [this, slider](float) { SliderChange(slider); });
  }
  ShowValues();
}

SettingSliders::Values SettingSliders::Current() const {
  Values values;
  std::ranges::transform(settingSlider, values.begin(), [](const Ref<Slider>& slider) { return slider->Value(); });
  return values;
}

void SettingSliders::Set(const Values& values) {
  for (int slider = 0; slider < settingCount; ++slider) settingSlider[slider]->SetValue(values[slider]);
}

int SettingSliders::SpeedIndex() const { return int(settingSlider[speed]->Value()) - 1 + keys.firstSpeed; }

void SettingSliders::ShowWholeExample() {
  example.Stop();
  textSpeedExample->SetText(std::string(GameOptionWin::exampleText));
  textSpeedExample->SetVisibleLetters(-1);
}

void SettingSliders::SliderChange(int slider) {
  if (slider == speed) {
    example.Stop();
    if (object.IsActive()) example = StartRoutine(GameOptionWin::StartTextSpeed(textSpeedExample, SpeedIndex()));
  }
  ShowValues();
  ApplyVolumes();
  changed.Raise();
  PlaySample();
}

void SettingSliders::ShowValues() {
  const Values values = Current();
  for (int slider = 0; slider < settingCount; ++slider)
    settingValue[slider]->SetText(slider == speed ? std::string(GameOptionWin::text_speed_text[SpeedIndex()])
                                                  : fmt::format("{}%", values[slider]));
}

void SettingSliders::ApplyVolumes() const {
  const Values values = Current();
  AudioManager::Instance()->SetVolume(values[bgm] / percent, values[se] / percent, values[voice] / percent,
                                      keys.volumes);
}

void SettingSliders::PlaySample() {
  AudioManager& audio = *AudioManager::Instance();
  if (seSource) audio.StopSe(std::exchange(seSource, nullptr), false);
  audio.PlaySe("tap_se", {*this, [this](AudioSource& source) { seSource = source; }});
}

void SettingSliders::Describe(Description& d) {
  using T = SettingSliders;
  d.Members<&T::settingSlider, &T::settingValue, &T::textSpeedExample, &T::changed>();
}
