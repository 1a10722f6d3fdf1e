// SettingSliders: the five sliders of an options window. Volumes are applied and saved as they move; the window saves
// the rest.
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
  using Values = std::array<float, settingCount>;  // percentages; the speed counts from 1
  static constexpr float percent = 100;
  static constexpr int defaultSpeed = 2;

  // Where the values are stored.
  struct Keys {
    Manager::VolumeType volumes{};
    std::string_view speed, clearness;
    int unsetSpeed = defaultSpeed;
    int firstSpeed = 0;  // the place of speed 1 among GameOptionWin::text_speed
    void SaveTextSettings(const Values& values) const;
  };

  static Values Defaults();
  void Load(const Keys& keys);  // without a sound or an event
  Values Current() const;
  void Set(const Values& values);
  int SpeedIndex() const;  // among GameOptionWin::text_speed
  void ShowWholeExample();
  void ApplyVolumes() const;
  void PlaySample();  // at the volume of sound effects, in place of the last one
  Event<> changed;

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
