/*
 * Shared parts of the screens before a fight against a disaster: texts for its time, rank and HP,
 * the dialog for a missed time limit, and the figure on its stage. The figure's form depends on
 * the same HP share that the screens can show, so the two agree.
 */
#include "mission/entry/disaster_stand.h"

#include "battle/stage_weather.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/windows/dialog.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;
using HomeData::YakusaiInfo;

static const KnownComponent<DisasterStand> knownDisasterStand;

std::string TimeLeftText(const YakusaiInfo& info) {
  const TimeSpan left = info.GetEndTime();
  const std::string text = TimeText::Countdown(left);
  // Exactly ten minutes is still plain; less, down to zero and below, is red.
  return left < TimeSpan::FromMinutes(10) ? fmt::format("<color=#ff1568>{}</color>", text) : text;
}

void TellThatTimeIsOver(Callback<> then) {
  Dialog::Notice("討伐失敗", "制限時間を超過したため\n厄災討伐に失敗しました", std::move(then)).BlueTitle().Show();
}

void TellThatTimeIsOver() {
  TellThatTimeIsOver([] {
    Store().homeScreenDisplayInfo->ResetInfo();  // not to the training ground, to which the battle would have returned
    SceneManager::Instance()->LoadScene("Home");
  });
}

std::string_view DisasterRankName(const YakusaiInfo& info) {
  constexpr std::array<std::string_view, 5> names{"初級", "初級", "中級", "上級", "超級"};
  // Ranks 0 and 1 share a name, and a rank outside 0 to 4 falls back to the first: 3 gives "上級", 7
  // gives "初級".
  return names[info.rank >= 0 && info.rank < int(names.size()) ? size_t(info.rank) : 0];
}

float HpShare(const YakusaiInfo& info) {
  // A maximum of 0 gives 0 instead of a division by zero, and HP beyond either end is clamped.
  return info.max_hp > 0 ? std::clamp(float(info.actual_hp) / float(info.max_hp), 0.f, 1.f) : 0;
}

std::string HpText(const YakusaiInfo& info) {
  return Util::Get3DigitSring(info.actual_hp) + "/" + Util::Get3DigitSring(info.max_hp);
}

void DisasterStand::Show(const YakusaiInfo& info) {
  ShowSprite(*background, info.butai_info.GetBGName());
  weather->Show(*background, info.butai_info.weather);
  // With a maximum of 10,000, form 2 is used at 2,999 HP, but form 1 still at 3,000.
  const bool isWeak = HpShare(info) < 0.3f;
  StartTask(LoadFigure(fmt::format("mission_yakusai_{}_{}", info.yakusai_model_id, isWeak ? 2 : 1)));
}

Task<> DisasterStand::LoadFigure(std::string model) {
  co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(model, stand, {figureScale, figureScale, 1}, {},
                                                                  false);
}

void DisasterStand::Describe(Description& d) {
  using T = DisasterStand;
  d.Members<&T::figureScale, &T::background, &T::weather, &T::stand>();
}
