/*
 * Plays back a battle whose outcome is already in BattleResult; nothing is decided here.
 * ShowBattle brings in the disaster's figure, awaits Opening for the special first blows and
 * Exchange for the rest, then sets the final HP and clears the stage. Hit lowers the shown hp,
 * which ShowHp draws, and the party's members act through the callbacks in Party. Skip sets a flag
 * that Pause and Exchange look at, so the steps still run in order but without most of the
 * waiting.
 */
#include "caulis/battle/battle_view.h"

#include "core/contains.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/not_yet.h"

using namespace Manager;

namespace CaulisEvent {

static const KnownComponent<DisasterBattleView> known;

// With 4 numbers each gets 0.5 s; with 8 each gets 2.4 / 8 = 0.3 s.
constexpr double strikeSeconds = 0.5, exchangeSeconds = 2.4;  // of one, and at most of all

Task<> DisasterBattleView::ShowBattle(BattleInfo info, BattleResult result, std::string beastName, Party party) {
  NotYet("the staging of the battles in the ordeal rooms");
  skipped = false;
  // ShowHp divides by maxHp, so it must be at least 1.
  maxHp = std::max(1, info.disasterInfo.hp);
  hp = info.remainHp;
  nameText->SetText(info.disasterInfo.name);
  damageText->SetText("");
  noticeText->SetText("");
  ShowHp();
  object.SetActive(true);
  AudioManager::Instance()->PlaySe("disaster_appearance2_se");
  const float scale = info.isSuperiorDisaster ? 34 : 25;
  Z8MiniKyara* disaster = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
      fmt::format("mission_yakusai_{}_1", info.disasterInfo.model_no), disasterParent, {scale, scale, scale}, {},
      false);
  // The figure may be missing; the battle then goes on without it.
  if (disaster) disaster->SetOrderInLayer(516, "Default");
  disasterParent->SetLocalScale(0.6f);
  ScaleTo(*disasterParent, 1, 0.3).SetEase(Ease::OutBack);
  co_await Pause(0.8);

  // The pointers lead to this coroutine's own parameters, which live on in its frame while it
  // awaits the two parts.
  co_await Opening(&result, beastName, &party);
  co_await Exchange(&info, &result, &party);
  // Takes the decided value, because a skipped exchange leaves out hits and the running count
  // stops too high.
  hp = result.disasterHp;
  ShowHp();
  if (result.isWin()) {
    AudioManager::Instance()->PlaySe("disaster_down_se");
    co_await ScaleTo(*disasterParent, 0.05f, 0.4).SetEase(Ease::InBack);
  }
  DestroyChildren(*disasterParent);
  object.SetActive(false);
}

Task<> DisasterBattleView::Pause(double seconds) {
  // Waits in slices of at most 0.1 s so that a skip takes effect quickly: 0.25 s is split into
  // 0.1, 0.1 and 0.05.
  for (double left = seconds; left > 0 && !skipped; left -= 0.1) co_await Seconds(std::min(left, 0.1));
}

void DisasterBattleView::ShowHp() {
  hpText->SetText(fmt::format("{}/{}", hp, maxHp));
  // Ends the fill that may still be running, so that two of them don't pull at the bar.
  CompleteTweensOf(*hpBar);
  FillTo(*hpBar, float(hp) / float(maxHp), 0.2);
}

void DisasterBattleView::Hit(int damage) {
  // MissInt is a marker and not an amount, so it must not reach the subtraction below.
  const bool isMiss = damage == BattleResult::MissInt;
  damageText->SetText(isMiss ? "MISS" : std::to_string(damage));
  CompleteTweensOf(damageText->object);
  damageText->object.SetLocalScale(1.5f);
  ScaleTo(damageText->object, 1, 0.15);
  if (isMiss) return;
  AudioManager::Instance()->PlaySe("caulis_dungeon_damage_se");
  hp = std::max(0, hp - damage);
  ShowHp();
}

Task<> DisasterBattleView::Opening(const BattleResult* result, std::string beastName, const Party* party) {
  if (result->isSurpriseAttack) {
    noticeText->SetText(beastName + "の奇襲が成功した！");
    Hit(result->surpriseAttackDamage);
    co_await Pause(1);
  }
  if (result->isFirstStrike) {
    noticeText->SetText("厄災が苦手な特性を持っていた！");
    party->strike(result->firstStrikeIndex);
    Hit(result->firstStrikeDamage);
    co_await Pause(1);
  }
  noticeText->SetText("");
}

Task<> DisasterBattleView::Exchange(const BattleInfo* info, const BattleResult* result, const Party* party) {
  const auto& strikes = result->disasterDamageList;
  const auto shown = std::max<size_t>(1, std::min<size_t>(strikes.size(), 8));  // at most so many numbers
  size_t done = 0;
  for (size_t part = 1; part <= shown && !strikes.empty(); ++part) {
    int sum = 0;
    // Spreads the strikes evenly over the numbers shown. With 10 strikes and 8 numbers the bounds
    // are 1, 2, 3, 5, 6, 7, 8 and 10, so the fourth and the eighth number each add up two strikes.
    for (; done < strikes.size() * part / shown; ++done)
      if (strikes[done] != BattleResult::MissInt) sum += strikes[done];
    if (skipped) continue;
    // Members who entered the battle without HP don't strike.
    for (const auto& [member, before] : info->remainCharaHpDict)
      if (before > 0) party->strike(member);
    // A group counts as a miss if nothing in it did damage.
    Hit(sum == 0 ? BattleResult::MissInt : sum);
    co_await Pause(std::min(strikeSeconds, exchangeSeconds / double(shown)));
  }
  for (const auto& [member, before] : info->remainCharaHpDict) {
    // Limits the loss to what the member had: from 30 to -5 is a loss of 30, not 35. A gain gives
    // a negative number and isn't reported. This loop also runs after a skip, so the callbacks
    // still learn the losses.
    const int lost = std::min(before, before - result->charaHpDict.Get(member));
    if (lost > 0) party->suffer(member, lost);
    if (Contains(result->allKaihiCharaList, member)) party->dodge(member);
  }
  co_await Pause(0.5);
}

void DisasterBattleView::Describe(Description& d) {
  using T = DisasterBattleView;
  d.Members<&T::nameText, &T::hpText, &T::damageText, &T::noticeText, &T::hpBar, &T::disasterParent, &T::Skip>();
}

}  // namespace CaulisEvent
