/*
 * Plays back a fight whose result is already known. ShowBattle loads the disaster's three forms
 * into a stage, then queues the whole fight as timed cues: the opening blows, the turns and the
 * harm to the party. It then waits for one signal, which comes from the last cue or from Skip.
 * After that it sets the final numbers from the result, so both ways end alike, and ShowEnd plays
 * the victory or the defeat. Strike and ShowHp share the running hp, which follows the blows as
 * they are shown.
 */
#include "caulis/dungeon/battle/disaster_battle_view.h"

#include "battle/battle_title.h"
#include "battle/cut_ins/cut_in_stage.h"
#include "battle/digit_row.h"
#include "battle/disaster_cut_in_data.h"
#include "caulis/dungeon/party/dungeon_party_chara.h"
#include "caulis/dungeon/rooms/sounds.h"
#include "core/contains.h"
#include "engine/draw/raw_image.h"
#include "engine/particles/particles.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace CaulisEvent {

using Battle = CaulisDisasterController;
using Damage = CaulisDungeonDisasterDamage;

static const KnownComponent<Battle> knownBattle;
static const KnownComponent<Damage> knownDamage;

constexpr Vec2 middle{0, 7.2f};  // of the disaster in its picture

// ---- a hit

void Damage::ShowNum(int power) {
  PlaySe(DungeonSeType::BattleDisasterDamage);
  missText->SetAlpha(0);
  MiniCharaUtil::PlayParticle(hit);
  number->SetNumber(power);
  number->PopUp();
}

void Damage::ShowMiss() {
  PlaySe(DungeonSeType::BattleDisasterAvoid);
  number->object.SetActive(false);
  // The slots are used in turn, so an earlier miss may still be fading here; two fades at once
  // would both set the text's alpha.
  CompleteTweensOf(*missText);
  missText->SetAlpha(0);
  Sequence(*missText).Append(FadeTo(*missText, 1, 0.1)).Wait(0.9).Append(FadeTo(*missText, 0, 0.1));
}

void Damage::Describe(Description& d) { d.Members<&Damage::number, &Damage::missText, &Damage::hit>(); }

// ---- the battle

Task<> Battle::ShowBattle(BattleInfo info, BattleResult result, int rank, std::string beastName,
                          Ref<DungeonPartyCharaController> party) {
  // A fight that no longer allows the opening blows counts as continued, and the disaster's
  // entrance is left out.
  const bool isContinued = !info.canSurpriseAttackAndFirstStrike;
  fight = {std::move(info), std::move(result), std::move(beastName), party};
  // Each fight needs a fresh signal, as the former fight has already given its own.
  over = {};
  Close();
  co_await Load();
  object.SetActive(true);
  nameText->SetText(fight.info.disasterInfo.name);
  // Set before ShowHp, which counts from the old hp to the new one; here both are equal, so the
  // text doesn't run.
  hp = fight.info.remainHp;
  ShowHp(hp, 0);
  ShowForm(1);
  if (!isContinued) co_await Enter(rank);
  stage->Look(middle, 11, 0.15);
  co_await Seconds(0.3);
  hpGaugeAnimator->SetActive(true);

  constexpr double battleBeforeWait = 0.5, battleShortWait = 1.8, battleLongWait = 3.6;
  constexpr int longBattle = 4;
  skipButton->SetActive(true);
  // The time at which the next part starts, in seconds from now. Nothing is awaited while the cues
  // are queued, so they all count from the same moment.
  double end = CueOpening(battleBeforeWait);
  // Without any blows in the list there are no turns, and the fight ends right after the opening.
  // CueTurns and CueMembers cover the same stretch of time: 1.8 seconds for up to three turns, 3.6
  // from four on.
  if (!fight.result.disasterDamageList.empty()) {
    const double length = fight.result.battleReport.turn_count < longBattle ? battleShortWait : battleLongWait;
    CueTurns(end, length);
    CueMembers(end, length);
    end += length;
  }
  At(end, [this] { over.Give(); });
  co_await over;
  skipButton->SetActive(false);
  // Sets the result's value whatever the cues have shown, since a skip may have dropped some
  // blows.
  ShowHp(fight.result.disasterHp, 0.2);
  for (const auto& [member, left] : fight.result.charaHpDict)  // a skip leaves out the steps that show them
    fight.party->Member(member).SetRemainHp(left);
  co_await ShowEnd();
}

Task<> Battle::Load() {
  const int model = fight.info.disasterInfo.model_no;
  ResourceManager::Names names;
  for (const int form : {1, 2, 3}) names.push_back(Mission::DisasterCutInData::ModelNameOf(model, form));
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(names);
  if (stage) Destroy(stage->object);
  stage = Instantiate<CutInStage>(figureParent.Get());
  stage->Film(*film, film->object.Size());
  // Form n is kept at index n - 1. A form may be null, which is why its users check it.
  for (size_t i = 0; i < forms.size(); ++i) forms[i] = stage->AddFigure(names[i]);
}

void Battle::ShowForm(int form) {
  // A victory fades the film to 0, so it has to be made visible again for the next fight.
  film->SetAlpha(1);
  for (size_t i = 0; i < forms.size(); ++i)
    if (forms[i]) forms[i]->object.SetActive(int(i) + 1 == form);
}

Task<> Battle::Enter(int rank) {
  constexpr double entryAnimatorWait = 1.3, disasterFirstShowDuration = 0.3;
  // Ranks count from 1, the list from 0.
  ShowOnly(caulisDisasterFireParticleList, rank - 1);
  PlaySe(DungeonSeType::Battle_NomalDisaster);
  entryAnimator->SetActive(true);
  stage->Look(middle, 7.6f);
  co_await Seconds(entryAnimatorWait);
  entryAnimator->SetActive(false);
  co_await Seconds(disasterFirstShowDuration);
}

// ---- the cues of the fight

void Battle::At(double seconds, std::function<void()> step) { DelayedCall(*this, seconds, std::move(step)); }

double Battle::CueOpening(double at) {
  constexpr double bannerWait = 0.4, strikeWait = 1.2, commonWait = 0.3;
  const auto& [info, result, beastName, party] = fight;
  if (result.isSurpriseAttack) {
    At(at, [] { PlaySe(DungeonSeType::SpecialiAttack); });
    At(at += bannerWait, [this] {
      supriseAttackText->SetText(fight.beastName + "の奇襲が成功した！");
      supriseAttackAnimator->SetActive(true);
      Strike(fight.result.surpriseAttackDamage);
    });
    At(at += strikeWait, [this] { supriseAttackAnimator->SetActive(false); });
  }
  if (result.isFirstStrike) {
    constexpr double glitterWait = 0.35, attackWait = 0.7;
    At(at, [this] {
      PlaySe(DungeonSeType::SpecialiAttackCutIn);
      DungeonPartyChara& striker = fight.party->Member(fight.result.firstStrikeIndex);
      striker.StartTask(striker.PlayCharaFirstAttack(fight.info.disasterWeakCharactaristicId));
      striker.PlayMotion(MiniKyaraAnimation::attack);
    });
    At(at + glitterWait, [] { PlaySe(DungeonSeType::SpecialiAttackGlitterCutIn); });
    At(at += attackWait, [this] {
      firstStrikeText->SetText("厄災が苦手な特性を持っていた！");
      firstStrikeAnimator->SetActive(true);
      Strike(fight.result.firstStrikeDamage);
    });
    At(at += strikeWait, [this] { firstStrikeAnimator->SetActive(false); });
  }
  return result.isSurpriseAttack || result.isFirstStrike ? at + commonWait : at;
}

void Battle::CueTurns(double at, double length) {
  constexpr double attackMotionTime = 0.8;
  At(at + 0.5, [this] {
    if (forms[0]) forms[0]->PlayAnimation(MiniKyaraAnimation::attack_disaster);
  });
  // The party attacks every 0.8 seconds: three times in 1.8 seconds (0, 0.8, 1.6) and five times
  // in 3.6.
  for (double moment = 0; moment < length; moment += attackMotionTime)
    At(at + moment, [this] {
      // Whether a member is dead is asked when the cue runs, not when it is queued, because
      // members can fall during the playback.
      for (const auto& [member, before] : fight.info.remainCharaHpDict)
        if (DungeonPartyChara& chara = fight.party->Member(member); !chara.IsDead())
          chara.PlayMotion(MiniKyaraAnimation::attack);
    });
  const auto& hits = fight.result.disasterDamageList;
  // Spreads the blows evenly from the start: three in 1.8 seconds land at 0, 0.6 and 1.2.
  for (size_t i = 0; i < hits.size(); ++i)
    At(at + length / double(hits.size()) * double(i), [this, damage = hits[i]] { Strike(damage); });
}

void Battle::CueMembers(double at, double length) {
  const auto& [info, result, beastName, party] = fight;
  const double apart = length / double(info.remainCharaHpDict.size());
  for (const auto& [member, before] : info.remainCharaHpDict) {
    // Staggers the members by their number: with members 0 to 2 and 1.8 seconds they are hit at 0,
    // 0.6 and 1.2, and the numbers follow half a second later.
    const double moment = at + apart * member;
    const int lost = before - result.charaHpDict.Get(member);
    // A member in the list of those who dodged only dodges. One who neither dodged nor lost
    // anything gets no cue.
    if (Contains(result.allKaihiCharaList, member))
      At(moment, [this, member] { fight.party->Member(member).Kaihi(); });
    else if (lost != 0) {
      At(moment, [this, member] { fight.party->Member(member).PlayCaulisDisasterDamageChara(); });
      At(moment + 0.5, [this, member, lost, before] {
        DungeonPartyChara& chara = fight.party->Member(member);
        // Shows no more than the member still had: with 30 left and a loss of 50 it shows 30.
        chara.ShowDamage(std::min(lost, before));
        chara.SetRemainHp(before - lost);
      });
    }
  }
}

void Battle::Strike(int damage) {
  // Takes the slots in a ring, so that blows in quick succession don't replace each other's
  // numbers at once.
  Damage& slot = *disasterDamegeList[damageEffectIndex++ % disasterDamegeList.size()];
  if (damage == BattleResult::MissInt || damage == 0) return slot.ShowMiss();
  const int after = std::max(0, hp - damage);
  // A blow that exceeds the rest shows only the rest: 150 against 100 shows 100. If nothing is
  // left, the full damage is shown instead of 0.
  slot.ShowNum(hp == 0 ? damage : hp - after);  // another blow may already have decided the fight
  for (const Ref<Z8MiniKyara>& form : forms)
    if (form && form->object.IsActive()) stage->Flash(*form);
  ShowHp(after, 0.5);
}

void Battle::ShowHp(int shown, double seconds) {
  // At least 1, as the bar's share is divided by it.
  const int maxHp = std::max(1, fight.info.disasterInfo.hp);
  CompleteTweensOf(*hpBar);
  CompleteTweensOf(*hpText);
  FillTo(*hpBar, float(shown) / float(maxHp), seconds);
  // The hp takes its new value at once, while the text still counts towards it; a blow that lands
  // meanwhile reckons from the right value.
  TweenValue(*hpText, std::exchange(hp, shown), shown, seconds,
             [this, maxHp](int number) { hpText->SetText(fmt::format("{}/{}", number, maxHp)); });
}

// ---- the end

void Battle::Skip() {
  // Drops the cues that are still waiting, then lets ShowBattle go on to the final numbers.
  StopAll();
  over.Give();
}

Task<> Battle::ShowEnd() {
  constexpr double endWait = 2.6, downWait = 0.6;
  const bool isWin = fight.result.isWin();
  // A skip may have dropped the cues that take the banners away.
  for (const Ref<Object>& banner : {supriseAttackAnimator, firstStrikeAnimator}) banner->SetActive(false);
  hpGaugeAnimator->SetActive(false);
  stage->Look({0, 10}, 15.5f);
  // The third form is the beaten disaster, the second the one that has won.
  ShowForm(isWin ? 3 : 2);
  ShowOnly(caulisDisasterFireParticleList, -1);
  battleResultEffect->Play(isWin);
  // After a defeat the scene stays on the screen; the Close at the start of the next ShowBattle
  // clears it.
  if (!isWin) {
    co_await Seconds(endWait);
    co_return;
  }
  co_await Seconds(downWait);
  PlaySe(DungeonSeType::Battle_NomalDisasterDown);
  // The fade fills what is left of the time, 2 seconds, so a victory takes 2.6 seconds like a
  // defeat.
  co_await FadeTo(*film, 0, endWait - downWait);
  Close();
}

void Battle::Close() {
  for (const Ref<Object>& part :
       {skipButton, entryAnimator, supriseAttackAnimator, firstStrikeAnimator, hpGaugeAnimator})
    part->SetActive(false);
  ShowOnly(caulisDisasterFireParticleList, -1);
  battleResultEffect->object.SetActive(false);
  // There is no stage yet when ShowBattle calls this before the first Load.
  if (stage) Destroy(stage->object);
  object.SetActive(false);
}

void Battle::Describe(Description& d) {
  d.Members<&Battle::skipButton, &Battle::entryAnimator, &Battle::supriseAttackAnimator, &Battle::firstStrikeAnimator,
            &Battle::hpGaugeAnimator, &Battle::figureParent, &Battle::nameText, &Battle::supriseAttackText,
            &Battle::firstStrikeText, &Battle::hpText, &Battle::hpBar, &Battle::film, &Battle::battleResultEffect,
            &Battle::disasterDamegeList, &Battle::caulisDisasterFireParticleList, &Battle::Skip>();
}

}  // namespace CaulisEvent
