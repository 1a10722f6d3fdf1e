/*
 * Keeps working copies of the sound and text settings and of the run's automatic play, and links
 * them to the controls. Each handler changes a copy and then shows it again through SetInfoValue
 * or ShowIkuseiInfo, so that controls which depend on each other stay in step. SetInfoValue also
 * applies volumes and transparency at once, which is why cancelling has to apply the original
 * values again. The callbacks from Initialize must be set before Open, since showing the settings
 * already calls one of them.
 */
#include "training/views/windows/setting_window.h"

#include "data/training/ikusei_util.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "story/options/game_option_win.h"

namespace Ikusei {
namespace {

// The settings behind the controls, in the template's order.
using Info = IkuseiSettingInfo;
// The position here is the index of the checkbox in checkButtons. The first three are the
// automatic settings and the rest are skips; OfferAllSkips and OnAutoDefault rely on this split.
constexpr std::array checkFlags{&Info::isSettingScenarioAuto,   &Info::isSettingIkuseiAuto,
                                &Info::isSettingPartResultAuto, &Info::isSkipCharaScenario,
                                &Info::isSkipCardScenario,      &Info::isSkipMainEpiScenario,
                                &Info::isSkipSubEpiScenario,    &Info::isSkipRestEpiScenario};
// Index 0 is the total, and 1 to 5 are used as values of ParamType, so the order must follow that
// enum.
constexpr std::array importanceFlags{&Info::isImportanceTotal, &Info::isImportancePassion, &Info::isImportanceHappy,
                                     &Info::isImportanceRelax, &Info::isImportanceCool,    &Info::isImportancePride};
constexpr std::array disasterFlags{&Info::isSkipDisasterRank1, &Info::isSkipDisasterRank2, &Info::isSkipDisasterRank3};
// The sliders and their texts follow this order. It differs from that of the arguments of
// SetVolume, which takes the effects before the voices.
constexpr std::array volumes{&SettingInfo::bgmValue, &SettingInfo::voiceValue, &SettingInfo::seValue};
constexpr size_t ikuseiAutoCheck = 1, partResultAutoCheck = 2;

}  // namespace

void SettingWindow::Initialize(FixedAction fixed, Callback<> cancel, std::function<ParamType()> lowestParamType,
                               Callback<float> changeTransparency) {
  onFixed = std::move(fixed);
  onCancel = std::move(cancel);
  getLowestParamType = std::move(lowestParamType);
  onChangeTransparency = std::move(changeTransparency);
  // Each listener keeps its own index into checkFlags. They are added, not replaced, so Initialize
  // belongs to a window's setup and not to each opening.
  for (size_t i = 0; i < checkButtons.size(); ++i)
    checkButtons[i]->changed.Add(*this, [this, i](bool isChecked) { OnChecked(i, isChecked); });
}

void SettingWindow::Open(const SettingInfo& info, const IkuseiSettingInfo& runInfo, SettingTab tab) {
  // Stays untouched until the next Open, as OnCancel returns to it.
  originalInfo = info;
  ikuseiInfo = runInfo;
  window->Open();
  SetInfoValue(info);
  ShowIkuseiInfo();
  // SettingTab counts from 1, the tabs from 0.
  SelectTab(int(tab) - 1);
}

void SettingWindow::Close() { window->Close(); }

void SettingWindow::SelectTab(int index) {
  // An index without a page leaves the present tab in place.
  if (index < 0 || index >= int(contents.size())) return;
  ::SelectTab(tabButtons, index);
  ShowOnly(contents, index);
}

void SettingWindow::OnCancel() {
  // The player has already heard and seen the changes, so the old volumes and transparency are
  // applied again before the caller learns of the cancelling. The run's settings need no such
  // step: they changed only in the copy, which the next Open overwrites.
  SetInfoValue(originalInfo);
  onCancel();
}

// ---- sound and text

void SettingWindow::SetInfoValue(const SettingInfo& info) {
  changedInfo = info;
  for (size_t i = 0; i < volumes.size(); ++i) {
    soundSettingSlider[i]->SetQuietly(float(info.*volumes[i]));
    soundSettingText[i]->SetText(fmt::format("{}%", info.*volumes[i]));
  }
  // The settings hold per cent, the audio manager gets fractions: 80 becomes 0.8.
  Manager::AudioManager::Instance()->SetVolume(float(info.bgmValue) / 100, float(info.seValue) / 100,
                                               float(info.voiceValue) / 100, Manager::VolumeType::General);

  textSpeedSlider->SetQuietly(float(info.textSpeedValue));
  textSpeedText->SetText(std::string(GameOptionWin::text_speed_text[size_t(textSpeedSlider->Value())]));

  const int percent = int(info.transparencyValue * 100 + 0.001f);  // 0.29f * 100 is slightly less than 29
  transparencySlider->SetQuietly(float(percent));
  transparencyText->SetText(fmt::format("{}%", percent));
  onChangeTransparency(info.transparencyValue);
}

void SettingWindow::OnSliderMoved() {
  // Whichever slider moved, all are read again, so one handler serves them all. The transparency
  // slider holds per cent: 29 is stored as 0.29, and SetInfoValue turns it back into 29.
  SettingInfo info{.textSpeedValue = int(textSpeedSlider->Value()),
                   .transparencyValue = transparencySlider->Value() / 100};
  for (size_t i = 0; i < volumes.size(); ++i) info.*volumes[i] = int(soundSettingSlider[i]->Value());
  // The slider for rests shares this handler but belongs to the run's settings, hence the second
  // refresh below.
  ikuseiInfo.restPercentIdx = int(restSlider->Value());
  SetInfoValue(info);
  ShowIkuseiInfo();
}

void SettingWindow::OnTextSpeedMoved() {
  // Must come first: it puts the new speed into changedInfo, from which the sample is started. The
  // old sample is stopped, so that two don't write into the same text.
  OnSliderMoved();
  sample.Stop();
  sample = StartTask(GameOptionWin::StartTextSpeed(textSpeedDescText, changedInfo.textSpeedValue));
}

void SettingWindow::OnSystemDefault() {
  // Text speed and transparency keep the defaults of SettingInfo; only the volumes come from the
  // option window. They are fractions there, and rounding keeps a product such as 69.99 from
  // becoming 69. originalInfo isn't changed, so the player can still cancel the defaults.
  SettingInfo info;
  for (size_t i = 0; i < volumes.size(); ++i)
    info.*volumes[i] = int(std::lround(GameOptionWin::volume_default[i] * 100));
  SetInfoValue(info);
}

// ---- auto, skip and disasters

void SettingWindow::ShowIkuseiInfo() {
  for (size_t i = 0; i < checkFlags.size(); ++i) checkButtons[i]->SetQuietly(ikuseiInfo.*checkFlags[i]);
  for (size_t i = 0; i < importanceFlags.size(); ++i) importanceButtons[i]->SetTab(ikuseiInfo.*importanceFlags[i]);
  const auto isSet = [this](auto flag) { return ikuseiInfo.*flag; };
  // Only the button lights up. The flag for the total stays false in ikuseiInfo, and so it is
  // handed on when the player confirms.
  if (ikuseiInfo.isSettingIkuseiAuto && std::ranges::none_of(importanceFlags, isSet))
    importanceButtons[0]->SetTab(true);  // without a choice, auto play keeps the parameters balanced
  for (size_t i = 0; i < disasterFlags.size(); ++i) disasterRankButtons[i]->SetTab(ikuseiInfo.*disasterFlags[i]);
  selectionStopButton->SetTab(ikuseiInfo.isStopSelection);
  selectionNonStopButton->SetTab(!ikuseiInfo.isStopSelection);
  restSlider->SetQuietly(float(ikuseiInfo.restPercentIdx));
  restDescText->SetText(
      fmt::format("ハプニング率{}%以上でスタミナ回復", IkuseiUtil::RestPercentInAutoList[size_t(restSlider->Value())]));
}

// Passing the part result automatically requires automatic training, which in turn requires a parameter to train.
void SettingWindow::OnChecked(size_t index, bool isChecked) {
  const bool wasTraining = ikuseiInfo.isSettingIkuseiAuto;
  ikuseiInfo.*checkFlags[index] = isChecked;
  // Holds for both directions: switching automatic training off takes the part result with it, and
  // switching it on starts without the part result.
  if (index == ikuseiAutoCheck) ikuseiInfo.isSettingPartResultAuto = false;
  // Ticking the part result while training is manual switches training on too. Unticking it leaves
  // training on.
  if (index == partResultAutoCheck) ikuseiInfo.isSettingIkuseiAuto = true;
  // A change of automatic training also resets what to train: newly on, it starts with the lowest
  // parameter; newly off, -1 clears the choice. If training was on before and still is, the
  // player's choice stays.
  if (ikuseiInfo.isSettingIkuseiAuto != wasTraining) SetImportance(wasTraining ? -1 : int(getLowestParamType()));
  ShowIkuseiInfo();
}

void SettingWindow::OfferAllSkips() {
  if (ikuseiInfo.SkipsAny()) return;
  // Drops the first three flags, the automatic ones, and sets the five skips at indices 3 to 7.
  for (const auto flag : checkFlags | std::views::drop(partResultAutoCheck + 1)) ikuseiInfo.*flag = true;
  ShowIkuseiInfo();
}

void SettingWindow::SetImportance(int index) {
  // At most one flag ends up set. An index of -1 matches none and clears them all.
  for (size_t i = 0; i < importanceFlags.size(); ++i) ikuseiInfo.*importanceFlags[i] = int(i) == index;
  ShowIkuseiInfo();
}

void SettingWindow::SetStopSelection(bool stops) {
  ikuseiInfo.isStopSelection = stops;
  ShowIkuseiInfo();
}

void SettingWindow::FlipDisasterRank(int index) {
  // Indices 0 to 2 stand for ranks 1 to 3; at() throws for any other. Each rank flips on its own,
  // so several can be skipped together.
  bool& flag = ikuseiInfo.*disasterFlags.at(size_t(index));
  flag = !flag;
  ShowIkuseiInfo();
}

void SettingWindow::OnAutoDefault() {
  const Info defaults;
  // Covers indices 0 to 2 of checkFlags. Skips and disaster ranks keep the player's choice.
  for (size_t i = 0; i <= partResultAutoCheck; ++i) ikuseiInfo.*checkFlags[i] = defaults.*checkFlags[i];
  ikuseiInfo.isStopSelection = defaults.isStopSelection;
  ikuseiInfo.restPercentIdx = defaults.restPercentIdx;
  // Comes last because it also refreshes the controls, which then show the values set above.
  SetImportance(-1);
}

void SettingWindow::SetEnabledGrayPartResultAutoButton(bool isActive) {
  // The checkbox's object must carry a CanvasGroup. Only its look and its taps change; the setting
  // behind it keeps its value.
  auto& group = *checkButtons[partResultAutoCheck]->object.Get<CanvasGroup>();
  group.SetTakesTaps(isActive);
  group.SetAlpha(isActive ? 1 : 0.4f);
}

void SettingWindow::Describe(Description& d) {
  using T = SettingWindow;
  d.Members<&T::window, &T::contents, &T::tabButtons, &T::importanceButtons, &T::disasterRankButtons,
            &T::soundSettingSlider, &T::soundSettingText, &T::textSpeedSlider, &T::transparencySlider, &T::restSlider,
            &T::textSpeedText, &T::textSpeedDescText, &T::transparencyText, &T::restDescText, &T::checkButtons,
            &T::selectionStopButton, &T::selectionNonStopButton>();
  d.Members<&T::SelectTab, &T::OnSliderMoved, &T::OnTextSpeedMoved, &T::SetImportance, &T::SetStopSelection,
            &T::FlipDisasterRank, &T::OnSystemDefault, &T::OnAutoDefault, &T::OnFixed, &T::OnCancel>();
}
static const KnownComponent<SettingWindow> knownSettingWindow;

}  // namespace Ikusei
