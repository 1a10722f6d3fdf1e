/*
 * Shows the outcome of the current battle. Display drives it: the figures are built before the
 * white screen fades, then the win or lose effect, the damage and the figures' animation follow in
 * timed steps. It ends once OnTouch has set the flag on which it waits. CreateCharacters fills
 * miniCharas, and Display needs that list later to animate the figures.
 */
#include "forging/replay/battle_result.h"

#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/count_up.h"
#include "util/text.h"

using namespace Manager;

namespace Forging {

static const KnownComponent<ForgingBattleResult> knownForgingBattleResult;

// The rows are centred on 0: with three of them, y is 190, 0 and -190. Slot 0 gets 24 less and
// stands between slots 1 and 2.
Vec2 ResultPlace(int row, int rows, int slot) {
  constexpr float places[] = {0, -200, 200};
  constexpr float distance = 190;
  return {places[slot], (float(rows - 1) / 2 - float(row)) * distance + (slot == 0 ? -24.f : 0.f)};
}

Task<> ForgingBattleResult::CreateCharacters() {
  constexpr int farthest = 20;
  const std::shared_ptr<const Battle> battle = currentBattle.Get();
  const int rows = int(battle->log.PositionLogs.size());
  // Fewer rows leave room for larger figures: one row gives a scale of 16, three give 12.
  const float scale = float(18 - 2 * rows);
  for (int row = 0; row < rows; ++row)
    for (int slot = 0; slot < Awakened::slotsPerPosition; ++slot) {
      const Fighter& fighter = battle->own.At(battle->log.PositionLogs[size_t(row)].Position)[size_t(slot)];
      if (!fighter.IsThere()) continue;
      Z8MiniKyara* const figure = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
          fighter.form, figures, {scale, scale, scale}, ResultPlace(row, rows, slot), false);
      if (!figure) continue;
      // A leader is drawn over the others of the row, and each row over the one before: row 0 gets
      // 20 and 30, row 1 gets 40 and 50.
      figure->SetOrderInLayer(farthest + 10 * (2 * row + int(slot == 0)), "Default");
      miniCharas.push_back(*figure);
    }
}

Task<> ForgingBattleResult::CountDamage() {
  co_await RichTextLabelExtension::CountUpRoll(damageText, 0, currentBattle->log.TotalDamage, 1);
}

Task<> ForgingBattleResult::Display() {
  const bool isWin = currentBattle->IsWin();
  object.SetActive(true);
  totalDamage->SetAlpha(0);
  damageText->SetText("");
  winRays->SetActive(isWin);
  co_await CreateCharacters();
  co_await FadeTo(*whiteOutTransition, 0, 1);
  co_await Seconds(0.5);
  AudioManager::Instance()->PlaySe(isWin ? "mission_win_se" : "mission_lose_se");
  (isWin ? winEffect : loseEffect)->SetActive(true);
  co_await Seconds(0.5);
  co_await FadeTo(*totalDamage, 1, 0.2);
  confettiParticle->SetActive(isWin);
  for (const Ref<Z8MiniKyara>& figure : miniCharas)
    figure->PlayAnimation(isWin ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose);
  touchScreen->SetActive(true);
  // Not awaited, so a tap can end the display while the number is still rising.
  StartTask(CountDamage());
  co_await Until([this] { return touched; });
}

void ForgingBattleResult::Describe(Description& d) {
  using T = ForgingBattleResult;
  d.Members<&T::whiteOutTransition, &T::totalDamage, &T::touchScreen, &T::winEffect, &T::loseEffect,
            &T::confettiParticle, &T::winRays, &T::figures, &T::damageText, &T::OnTouch>();
}

}  // namespace Forging
