/*
 * Shows the pair's level and the progress towards the next one, either at once with Show or
 * animated one step at a time with Rise.
 */
#include "events/duo_battle/duo_level_gauge.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace DuoBattle {

static const KnownComponent<DuoLevelGauge> knownDuoLevelGauge;

void DuoLevelGauge::ShowLevel(int newLevel, bool isLast) {
  level = newLevel;
  levelText->SetText(std::to_string(level));
  maxText->SetActive(isLast);
}

void DuoLevelGauge::Show(const DevereruDuoLevelTable& levels, int exp) {
  const auto& row = *levels.GetLevelInfo(exp);
  // A fill animation left over from an interrupted Rise would otherwise overwrite the amount set
  // below.
  KillTweensOf(*gauge);
  ShowLevel(row.level, levels.IsMaxLevel(row));
  gauge->SetFillAmount(FillOf(levels, exp));
  levelUpEffect->SetActive(false);
}

void DuoLevelGauge::ShowLevelUp() {
  // Switching off first restarts the effect if it is still active from the last level.
  levelUpEffect->SetActive(false);
  levelUpEffect->SetActive(true);
}

Task<> DuoLevelGauge::Rise(GaugeStep step, bool isLastLevel) {
  constexpr double riseSeconds = 1, levelUpSeconds = 1;
  AudioManager::Instance()->PlaySe("devereru_duolevel_exp_up_se");
  co_await FillTo(*gauge, step.fill, riseSeconds).SetEase(Ease::OutCubic);
  if (!step.isLevelUp) co_return;
  AudioManager::Instance()->PlaySe("devereru_duolevel_level_up_se");
  ShowLevel(step.level + 1, isLastLevel);
  ShowLevelUp();
  co_await Seconds(levelUpSeconds);
  // The next step fills from empty. At the last level the gauge keeps its fill.
  if (!isLastLevel) gauge->SetFillAmount(0);
}

void DuoLevelGauge::Describe(Description& d) {
  using T = DuoLevelGauge;
  d.Members<&T::levelText, &T::maxText, &T::levelUpEffect, &T::gauge>();
}

}  // namespace DuoBattle
