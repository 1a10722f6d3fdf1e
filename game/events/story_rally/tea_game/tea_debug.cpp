/*
 * Lets a tester tune the tea minigame with three sliders and replay it. Sliders, number fields and
 * labels share one index per setting, and ShowValues copies the slider values to the other two.
 * OnChanged keeps the lower water level from exceeding the upper one. ShowResult displays a round
 * and then waits for the retry button.
 */
#include "events/story_rally/tea_game/tea_debug.h"

#include "core/text.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"
#include "events/story_rally/walk/rally_map.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "util/debug.h"
#include "util/servers/environment.h"

namespace StoryRally {

static const KnownComponent<StoryRallyMiniGameDebugWindow> knownStoryRallyMiniGameDebugWindow;

using Window = StoryRallyMiniGameDebugWindow;

// These values index the sliders, fields, labels and names alike, so their orders must agree.
enum Setting : size_t { Pour, Lowest, Highest };
constexpr float unfoldedHeight = 560, foldedHeight = 250;  // the folded window leaves the cup visible
static constexpr std::string_view names[] = {"水量のスピード: {}ms", "water_level_min: {}", "water_level_max: {}"};

void StoryRallyMiniGameDebug::Request() {
  if (Util::IsDebug())
    IsRequested = true;
  else
    Debug::LogWarning("デバッグ機能が無効なため、ミニゲームのデバッグプレイは要求できません。");
}

void Window::Initialize(int pourMilliseconds, int waterLevelMin, int waterLevelMax) {
  // For a minimum of 70 and a maximum of 30, this gives 30 and 70. The lower value then differs
  // from waterLevelMin, which triggers the warning.
  const auto [lowest, highest] = std::minmax(waterLevelMin, waterLevelMax);
  if (lowest != waterLevelMin)
    warningText->SetText(fmt::format("マスタのwater_level_min({})がmax({})より大きいため、入れ替えて設定しました",
                                     waterLevelMin, waterLevelMax));
  const int values[] = {pourMilliseconds, lowest, highest};
  for (size_t i = 0; i < sliders.size(); ++i) {
    Slider& slider = *sliders[i];
    // Set quietly and before the handler is attached, so that the start values don't run OnChanged
    // and clear the warning.
    slider.SetQuietly(std::clamp(float(values[i]), slider.Min(), slider.Max()));
    slider.changed.Add(*this, [this, i](float) { OnChanged(i); });
    fields[i]->editingEnded.Add(*this, [this, i](const std::string& text) {
      if (const auto number = Strings::ToInt(text))
        sliders[i]->SetValue(std::clamp(float(*number), sliders[i]->Min(), sliders[i]->Max()));
      // Also runs for text that isn't a number, which puts the slider's value back into the field.
      ShowValues();
    });
  }
  SetUsable(*retryButton, false);
  loopPlayToggle->SetChecked(true);
  ShowValues();
}

int Window::ValueOf(size_t setting) const { return int(std::lround(sliders[setting]->Value())); }

void Window::ShowValues() {
  for (size_t i = 0; i < sliders.size(); ++i) {
    labels[i]->SetText(fmt::format(fmt::runtime(names[i]), ValueOf(i)));
    fields[i]->SetQuietly(std::to_string(ValueOf(i)));
  }
}

void Window::OnChanged(size_t setting) {
  warningText->SetText("");
  if (setting != Pour && WaterLevelMin() > WaterLevelMax()) {
    const size_t other = setting == Lowest ? Highest : Lowest;
    // The other limit follows the moved one: raising the minimum to 60 with a maximum of 50 sets
    // both to 60. The quiet change doesn't call OnChanged again, which would clear the warning.
    sliders[other]->SetQuietly(sliders[setting]->Value());
    warningText->SetText(fmt::format("min/maxが逆転しないよう、{}を{}に合わせました",
                                     other == Highest ? "water_level_max" : "water_level_min", ValueOf(setting)));
  }
  ShowValues();
}

Task<bool> Window::ShowResult(StoryRallyMiniGameRank rank, float stopped, float line) {
  // Indexed by the rank's number, so the order must match the enum.
  static constexpr std::string_view ranks[] = {"None", "GreatSuccess", "Success", "TooLittle", "TooMuch"};
  std::string difference = fmt::format("{:+.2f}", stopped - line);
  if (difference.substr(1) == "0.00") difference = "0.00";  // avoids "+0.00" and "-0.00"
  resultText->SetText(fmt::format("判定: {}\n止めた水位: {:.2f}\nラインの水位: {:.2f}\n差分: {}", ranks[int(rank)],
                                  stopped, line, difference));
  // A fresh signal, so that a tap from an earlier round doesn't end this wait.
  retry = {};
  SetUsable(*retryButton, true);
  co_await retry;
  SetUsable(*retryButton, false);
  // Read after the tap, so the player can still change the toggle while looking at the result.
  co_return loopPlayToggle->IsChecked();
}

void Window::OnRetry() { retry.Give(); }

void Window::OnFold() {
  const bool unfolds = !settingGroup->IsActiveSelf();
  settingGroup->SetActive(unfolds);
  object.SetSize({object.Size().x, unfolds ? unfoldedHeight : foldedHeight});
  foldLabel->SetText(unfolds ? "▼ 縮小" : "▲ 調整する");
}

void Window::OnLoop(bool goesOn) { retryLabel->SetText(goesOn ? "再プレイ" : "タイトルへ戻る"); }

void Window::Describe(Description& d) {
  using T = Window;
  d.Members<&T::sliders, &T::fields, &T::labels, &T::resultText, &T::warningText, &T::foldLabel, &T::settingGroup,
            &T::retryButton, &T::retryLabel, &T::loopPlayToggle, &T::OnRetry, &T::OnFold, &T::OnLoop>();
}

}  // namespace StoryRally
