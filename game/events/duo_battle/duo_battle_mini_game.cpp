/*
 * Runs the stages of a battle as coroutines. After Initialize has set up the characters, arrows
 * and cut-in, each stage goes through ToStageInitialize, PlayUntilTap and PlayResult, in this
 * order, with the stage and the running experience kept in members between the calls. The intro
 * and the result animation both run under PlaySkippable, which reports whether they were cut
 * short. After a skip, the calling method itself brings the screen to the state in which the game
 * can go on.
 */
#include "events/duo_battle/duo_battle_mini_game.h"

#include "engine/draw/image.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/duo_battle/duo_battle_bar.h"
#include "events/duo_battle/duo_battle_effects.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "story/duo_dialogue/duo_dialogue_talk.h"
#include "story/duo_dialogue/touch_screen.h"
#include "util/count_up.h"
#include "util/text.h"

using namespace Manager;

namespace DuoBattle {

static const KnownComponent<DuoBattleMiniGameController> knownDuoBattleMiniGameController;

using Controller = DuoBattleMiniGameController;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

static Task<> CountUp(Ref<Text> label, int from, int by) {
  co_await RichTextLabelExtension::CountUpRoll(label, from, by, 0.8f);
}

// ---- setting up

Task<> Controller::Initialize(DuoBattleStageInfo battle, Ref<DuoDialogue::DuoDialogueCharacters> characters) {
  duoBattleCharacters = characters;
  duoBattleCharaTalk->Initialize({.Charas = battle.pair}, *characters, nullptr, {});
  for (const auto& figure : characters->Figures()) {
    using enum MiniCharaUtil::ParticleResourceType;
    const auto& [position, form, chara, motion] = figure->Placement();
    Particles* circle = MiniCharaUtil::InstantiateParticleNotDestroy(
        MiniCharaUtil::GetResourceParticle(chara, LeaderSkillMagicCircle, form), figure->object, 0, 0);
    // A character may have no such particle, so magicCircles can hold fewer entries than there are
    // figures.
    if (!circle) continue;
    circle->object.SetLocalScale(DuoDialogue::miniCharaScale);
    magicCircles.emplace_back(circle->object);
  }
  const CharaId left = battle.pair[0].CharaId, right = battle.pair[1].CharaId;
  const MissionCharaId leftForm = battle.pair[0].MissionCharaId, rightForm = battle.pair[1].MissionCharaId;
  co_await duoBattleMiniGameBar->LoadResource(left, right);
  co_await duoBattleSkillCutIn->Initialize(leftForm, rightForm);
  // Comes last so that the circles created above are hidden too.
  HideUI();
}

Task<> Controller::ToStageInitialize(Stage next, int expSoFar) {
  stage = std::move(next);
  currentExp = expSoFar;
  HideUI();
  duoBattleMiniGameBar->Prepare(stage.bar, stage.rules.bar_speed);
  duoBattleCharaTalk->SetPage(stage.lines);
  duoBattleDisaster->Initialize(stage.disaster);
  // The inactive object also tells ShowDisaster that the disaster of this stage has yet to appear.
  duoBattleDisaster->object.SetActive(false);
  stageTitleText->SetText(std::to_string(stage.number));
  disasterAppearEffectStageNum->SetText(fmt::format("STAGE {}", stage.number));
  expText->SetText(IntExtension::ToSeparate(currentExp));
  // If no picture comes back, the previous background stays.
  if (Asset<Sprite> sprite = co_await ResourceManager::Instance()->GetSpriteAsync(stage.background))
    background->SetSprite(std::move(sprite));
}

void Controller::HideEffects() {
  for (const Ref<Object>& circle : magicCircles) circle->SetActive(false);
  duoBattleExpEffect->Hide();
  duoBattleSkillCutIn->Hide();
}

void Controller::HideUI() {
  object.SetActive(false);
  ShowLog("", 0);
  HideEffects();
  for (const Ref<Object>& effect :
       {duoBattleStartEffect, duoBattleFinishEffect, disasterAppearEffectObject, disasterEffectObject, skipButton})
    effect->SetActive(false);
}

void Controller::ShowLog(std::string text, double seconds) {
  KillTweensOf(*logCanvasGroup);
  // With 0 seconds, a text is visible at once and an empty one hides the log. With a longer time,
  // the log starts out invisible and the fade below brings it in.
  logCanvasGroup->SetAlpha(seconds == 0 && !text.empty());
  if (seconds > 0) FadeTo(*logCanvasGroup, 1, seconds);
  logText->SetText(std::move(text));
}

// ---- before the tap

Task<bool> Controller::PlaySkippable(Task<> animation) {
  // Each animation gets a new source, since one that has been cancelled would stop the next
  // animation as well.
  skipCTS = CancelSource();
  skipButton->SetActive(true);
  // Gives false both when the skip button cancels the token and when WaitUnlessTouched throws
  // Cancelled inside the animation.
  const bool isComplete = co_await std::move(animation).With(skipCTS.Token()).Quietly();
  skipButton->SetActive(false);
  co_return isComplete;
}

Task<MiniGameResult> Controller::PlayUntilTap() {
  constexpr double pauseAfterSkip = 0.5;  // otherwise, the touch that skips would also stop the arrows
  object.SetActive(true);
  const bool isSkipped = !co_await PlaySkippable(IntroAnimation());
  duoBattleStartEffect->SetActive(false);
  disasterAppearEffectObject->SetActive(false);
  // The intro may have stopped at any of its waits, so this catches up on what it had left: the
  // characters reach their places, the disaster is there, and the log and the bar are fully
  // visible. Showing the log again with its own text and 0 seconds ends a fade that is still
  // running.
  if (isSkipped) {
    duoBattleCharacters->MoveComplete();
    ShowDisaster();
    ShowLog(logText->GetText(), 0);
    duoBattleMiniGameBar->Fade(1, 0);
  }
  PlaySe("devereru_duobattle_tap_emphasis_se");
  co_return co_await duoBattleMiniGameBar->AwaitInteractiveGauge(isSkipped ? pauseAfterSkip : 0);
}

Task<> Controller::IntroAnimation() {
  if (stage.number == 1) PlaySe("devereru_duobattle_start_se");
  duoBattleStartEffect->SetActive(stage.number == 1);
  // A touch in these two seconds only brings the characters to their places; the talk still
  // follows. The wait takes place in every stage, though the start effect is shown in the first
  // alone.
  if (co_await skipScreenButton->AwaitTouch(2)) duoBattleCharacters->MoveComplete();
  duoBattleStartEffect->SetActive(false);
  co_await duoBattleCharaTalk->TalkAsync();
  // From here on, a touch on the screen skips the rest, so the button is no longer needed.
  skipButton->SetActive(false);
  ShowDisaster();
  disasterAppearEffectObject->SetActive(true);
  co_await WaitUnlessTouched(0.5);
  PlaySe("devereru_duobattle_stagestart_se");
  co_await WaitUnlessTouched(0.5);
  duoBattleMiniGameBar->Fade(1, 0.5);
  // Without a touch, the bar starts to appear one second after the disaster, is fully visible
  // after 1.5, and the intro ends after 3.5.
  co_await WaitUnlessTouched(2.5);
}

// A touch skips the rest of the animation, as the skip button does.
Task<> Controller::WaitUnlessTouched(double seconds) {
  // The exception also ends the calling animation and is caught in PlaySkippable, so this may only
  // be used in animations that run under it.
  if (co_await skipScreenButton->AwaitTouch(seconds)) throw Cancelled();
}

void Controller::ShowDisaster() {
  // The intro calls this, and PlayUntilTap calls it again after a skip. The check keeps the sound
  // and the message from starting twice.
  if (duoBattleDisaster->object.IsActiveSelf()) return;
  PlaySe("disaster_appearance2_se");
  disasterEffectObject->SetActive(true);
  duoBattleDisaster->object.SetActive(true);
  ShowLog(fmt::format("{}が襲いかかってきた！\n息を合わせて、厄災を討伐しよう！", stage.disaster.Name), 0.5);
}

// ---- after the tap

void Controller::PlayBoth(MiniKyaraAnimation animation) {
  for (const auto& figure : duoBattleCharacters->Figures()) figure->Play(animation);
}

void Controller::ShowMagicCircles() {
  for (const Ref<Object>& circle : magicCircles) {
    circle->SetActive(true);
    circle->Get<Particles>()->Play();
  }
}

void Controller::DefeatDisaster() {
  duoBattleDisasterDamageEffect->PlayEffect("mission_hit_se");
  PlaySe("disaster_down_se");
  duoBattleDisaster->Lose();
}

Task<bool> Controller::PlayResult(MiniGameResult result, int costRate) {
  // The part above the base is the bonus. With a duo_exp_base of 100 and a costRate of 3, the base
  // is 300; if StageExp gives 450, the bonus is 150.
  const int exp = StageExp(stage.rules, result, costRate), base = stage.rules.duo_exp_base * costRate;
  // The total is raised before the animation, so it is right even if the player skips.
  // ResultAnimation subtracts the gain again to find where counting starts: with 1000 before and
  // 450 gained, it counts from 1450 - 450 = 1000.
  currentExp += exp;
  const bool isSkipped = !co_await PlaySkippable(ResultAnimation(result, base, exp - base));
  if (!isSkipped) co_return false;
  ShowLog("", 0);
  HideEffects();
  // A skip can come in the middle of the bounce, which would leave the number enlarged.
  KillTweensOf(expText->object);
  expText->object.SetLocalScale(1);
  expText->SetText(IntExtension::ToSeparate(currentExp));
  co_return true;
}

static std::string TextOf(MiniGameResult result, int base, int bonus) {
  constexpr std::string_view texts[] = {"各自で厄災と戦った。\n厄災を倒した。", "息ぴったりだった！　厄災を倒した！",
                                        "最高のコンビネーション！　厄災を倒した！"};
  constexpr std::string_view bonusNames[] = {"", "成功", "大成功"};
  const size_t index = size_t(result) - 1;
  const std::string text = fmt::format("{}\nデュオレベル経験値<color=#ff1568>+{}</color>EXP！", texts[index],
                                       IntExtension::ToSeparate(base));
  // A failure earns no bonus line, so the first entry of bonusNames is never read.
  if (result == MiniGameResult::Failure) return text;
  return fmt::format("{}\n{}ボーナスで<color=#ff1568>+{}</color>EXP！", text, bonusNames[index],
                     IntExtension::ToSeparate(bonus));
}

Task<> Controller::ResultAnimation(MiniGameResult result, int base, int bonus) {
  using enum MiniGameResult;
  co_await (result == GreatSuccess ? GreatSuccessAnimation()
            : result == Success    ? SuccessAnimation()
                                   : FailureAnimation());
  duoBattleMiniGameBar->Fade(0, 0.5);
  ShowLog(TextOf(result, base, bonus), 0.5);
  PlayBoth(MiniKyaraAnimation::win);
  disasterEffectObject->SetActive(false);
  co_await Seconds(0.2);
  // Ends when the experience reaches the counter, so the sound and the counting start at that
  // moment.
  co_await duoBattleExpEffect->Play(result);
  PlaySe("devereru_duobattle_exp_get_se");
  const int gained = base + bonus;
  // Counting runs beside the bounce. It takes 0.8 seconds and the bounce twice 0.3, so the last
  // wait of one second covers both.
  StartChild(CountUp(expText, currentExp - gained, gained));
  ScaleTo(expText->object, 1.5f, 0.3).SetEase(Ease::OutCubic).SetLoops(2, Loop::BackAndForth);
  co_await Seconds(1);
}

Task<> Controller::GreatSuccessAnimation() {
  ShowLog("", 0);
  co_await duoBattleSkillCutIn->Play();
  // Play returns after 2.5 seconds with the band still open. This second lets the band close, at
  // about 3.1, before the disaster falls at 3.5.
  co_await Seconds(1);
  DefeatDisaster();
  // Leaves time for the disaster to vanish, which takes 0.9 seconds; the other two animations end
  // with the same wait.
  co_await Seconds(1);
}

Task<> Controller::SuccessAnimation() {
  PlaySe("mission_attack_se");
  ShowMagicCircles();
  PlayBoth(MiniKyaraAnimation::attack);
  co_await Seconds(1.5);
  // The second attack is the one that beats the disaster, so both start together.
  PlayBoth(MiniKyaraAnimation::attack);
  DefeatDisaster();
  co_await Seconds(1);
}

// The pair is hit first and strikes back a second later. The disaster falls 2.5 seconds after the
// start, as it does after a success, only later and without magic circles.
Task<> Controller::FailureAnimation() {
  duoBattleCharaDamageEffect->PlayEffect("caulis_dungeon_damage_se");
  PlayBoth(MiniKyaraAnimation::damage);
  co_await Seconds(1);
  PlayBoth(MiniKyaraAnimation::attack);
  co_await Seconds(1);
  PlaySe("mission_attack_se");
  co_await Seconds(0.5);
  DefeatDisaster();
  co_await Seconds(1);
}

Task<> Controller::PlayFinish() {
  duoBattleSkillCutIn->Hide();
  PlaySe("devereru_duobattle_finish_se");
  duoBattleFinishEffect->SetActive(true);
  // A touch removes the effect early. Otherwise it stays on when this returns, until HideUI turns
  // it off.
  if (co_await skipScreenButton->AwaitTouch(2)) duoBattleFinishEffect->SetActive(false);
}

void Controller::Describe(Description& d) {
  using T = Controller;
  d.Members<&T::logCanvasGroup, &T::background, &T::stageTitleText, &T::expText, &T::logText,
            &T::disasterAppearEffectStageNum, &T::skipButton, &T::duoBattleStartEffect, &T::duoBattleFinishEffect,
            &T::disasterEffectObject, &T::disasterAppearEffectObject, &T::duoBattleMiniGameBar, &T::duoBattleSkillCutIn,
            &T::duoBattleExpEffect, &T::duoBattleCharaDamageEffect, &T::duoBattleDisasterDamageEffect,
            &T::duoBattleDisaster, &T::duoBattleCharaTalk, &T::skipScreenButton, &T::OnPressSkip>();
}

}  // namespace DuoBattle
