// SettingWindow: edits copies of a run's settings. Volumes and the message box change at once; the caller stores the
// settings.
#pragma once

#include "training/rules/run_settings.h"
#include "training/views/marks.h"

class Slider;
class Toggle;
class Z8TabButton;
class Z8Window;

namespace Ikusei {

enum class SettingTab : int32_t;

class SettingWindow : public Component {
 public:
  using FixedAction = Callback<const SettingInfo&, const IkuseiSettingInfo&>;

  // Neither callback closes the window.
  void Initialize(FixedAction onFixed, Callback<> onCancel, std::function<ParamType()> getLowestParamType,
                  Callback<float> onChangeTransparency);
  void Open(const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo, SettingTab tab);
  // Selects all skips, unless the player has chosen some. They apply when the player presses "決定".
  void OfferAllSkips();
  void Close();
  void SetEnabledGrayPartResultAutoButton(bool isActive);  // false greys out the checkbox for automatic results

  static void Describe(Description& d);

 private:
  void SelectTab(int index);
  void OnSliderMoved();
  void OnTextSpeedMoved();
  void OnChecked(size_t index, bool isChecked);
  void SetImportance(int index);  // 0: total, 1 to 5: the parameters, -1: none
  void SetStopSelection(bool stops);
  void FlipDisasterRank(int index);
  void OnSystemDefault();
  void OnAutoDefault();
  void OnFixed() { onFixed(changedInfo, ikuseiInfo); }
  void OnCancel();

  void SetInfoValue(const SettingInfo& info);  // shows the settings, and applies them
  void ShowIkuseiInfo();

  Ref<Z8Window> window;
  std::vector<Ref<Object>> contents;
  std::vector<Ref<Z8TabButton>> tabButtons, importanceButtons, disasterRankButtons;
  std::vector<Ref<Slider>> soundSettingSlider;  // for music, voices and sound effects
  std::vector<Ref<Text>> soundSettingText;
  Ref<Slider> textSpeedSlider, transparencySlider, restSlider;
  Ref<Text> textSpeedText, textSpeedDescText, transparencyText, restDescText;
  std::vector<Ref<Toggle>> checkButtons;
  Ref<Z8TabButton> selectionStopButton, selectionNonStopButton;

  FixedAction onFixed;
  Callback<> onCancel;
  std::function<ParamType()> getLowestParamType;
  Callback<float> onChangeTransparency;

  SettingInfo originalInfo, changedInfo;
  IkuseiSettingInfo ikuseiInfo;
  Work sample;
};

}  // namespace Ikusei
