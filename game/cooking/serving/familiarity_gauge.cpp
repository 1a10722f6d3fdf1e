/*
 * Fills the heart with the share of the current level that the affection has reached, and plays
 * its rise. A rise through several levels fills the heart to the top, announces the next level and
 * starts again from empty, once for each level passed. UpGauge waits between these steps, and
 * SkipUpGauge can run during a wait: it sets isSkip and draws the final state itself, so UpGauge
 * has to look at isSkip before it goes on drawing.
 */
#include "cooking/serving/familiarity_gauge.h"

#include "cooking/common/pictures.h"
#include "data/characters/love_tables.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Cooking {

using Gauge = CookingFamiliarityGaugeController;

static const KnownComponent<Gauge> knownGauge;

static float ShareOf(int affection) {
  return std::clamp(Store().loveLevelTable->GetLovePercentual(affection), 0.f, 1.f);
}

void Gauge::SetGauge(int affection) {
  fill->SetFillAmount(ShareOf(affection));
  levelText->SetText(std::to_string(LoveLevelOf(affection)));
  gaugeUpObj->SetActive(false);
}

void Gauge::ShowLevelUp(int level) {
  levelText->SetText(std::to_string(level));
  gaugeUpObj->SetActive(true);
  sparkles->SetActive(false);
  sparkles->SetActive(true);
  levelText->object.SetLocalScale(1.5f);
  ScaleTo(levelText->object, 1, 0.4).SetEase(Ease::OutBack);
  AudioManager::Instance()->PlaySe("love_level_up_se");
}

Task<> Gauge::UpGauge(int beforeAffection, int afterAffection, int maxLevel) {
  beforeExp = beforeAffection;
  afterExp = afterAffection;
  const int last = LoveLevelOf(afterExp);
  // From level 3 to level 5, the heart fills to the top twice, announcing 4 and 5, and then fills
  // to the share that afterExp has of level 5.
  for (int level = LoveLevelOf(beforeExp); level <= last && !isSkip; ++level) {
    const bool isPassed = level < last;
    AudioManager::Instance()->PlaySe("love_increase_se");
    rising = FillTo(*fill, isPassed ? 1 : ShareOf(afterExp), 1);
    co_await rising;
    // The last level has nothing to announce. After a skip, the final state is already on display
    // and mustn't be drawn over.
    if (!isPassed || isSkip) break;
    ShowLevelUp(std::min(level + 1, maxLevel));
    co_await Seconds(1.6);
    if (isSkip) break;
    gaugeUpObj->SetActive(false);
    fill->SetFillAmount(0);
  }
}

void Gauge::SkipUpGauge() {
  // Only the first call acts. isSkip is set before the tween is killed, so UpGauge finds it set
  // whenever it goes on.
  if (std::exchange(isSkip, true)) return;
  rising.Kill();
  fill->SetFillAmount(ShareOf(afterExp));
  if (LoveLevelOf(afterExp) != LoveLevelOf(beforeExp)) ShowLevelUp(LoveLevelOf(afterExp));
}

void Gauge::Describe(Description& d) {
  d.Members<&Gauge::fill, &Gauge::levelText, &Gauge::gaugeUpObj, &Gauge::sparkles>();
}

}  // namespace Cooking
