// SettingSliders: the five sliders in an options window. Volumes are applied and saved while a slider moves. The window
// must save the text settings.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class AudioSource;
class Slider;
namespace Manager {
enum class VolumeType : int32_t;
}

class SettingSliders : public Component {
 public:
  enum Setting { bgm, voice, se, speed, clearness, settingCount };
  using Values = std::array<float, settingCount>;  // percentages, except the text speed, which counts from 1
  static constexpr float percent = 100;
  static constexpr int defaultSpeed = 2;

  // The settings that store the values.
  struct Keys {
    Manager::VolumeType volumes{};
    std::string_view speed, clearness;
    int unsetSpeed = defaultSpeed;  // the speed of a player who has never changed it
    int firstSpeed = 0;             // the index in GameOptionWin::text_speed that belongs to speed 1
    void SaveTextSettings(const Values& values) const;
  };

  static Values Defaults();
  void Load(const Keys& keys);  // without playing a sound or raising `changed`
  Values Current() const;
  void Set(const Values& values);
  int SpeedIndex() const;   // the index in GameOptionWin::text_speed
  void ShowWholeExample();  // shows the example text for the speed at once, without typing it
  void ApplyVolumes() const;
  void PlaySample();  // plays a sound at the volume of sound effects, and stops the last one
  Event<> changed;    // raised whenever a value changes

  static void Describe(Description& d);

 private:
  void SliderChange(int slider);
  void ShowValues();

  std::vector<Ref<Slider>> settingSlider;
  std::vector<Ref<Text>> settingValue;
  Ref<Text> textSpeedExample;

  Keys keys;
  bool isBound = false;
  Ref<AudioSource> seSource;
  Work example;
};
