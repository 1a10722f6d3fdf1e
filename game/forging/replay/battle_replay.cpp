/*
 * Replays a finished battle from its log; the results are read, not computed. Play takes the
 * positions one by one: it builds the fighters behind a covered screen, runs the position as a
 * task that a skip can cancel, fades to white and clears everything. Within a position, each turn
 * shows the leaders' skills and then the members' actions, and the marks count down after actions
 * and turns. Damage travels in child tasks that the turns do not await, so the gauge follows
 * later. The `position` pointer and the `positionSkip` source are set anew for each position,
 * before PlayPosition starts.
 */
#include "forging/replay/battle_replay.h"

#include <set>

#include "cards/awakened/characters.h"
#include "data/battle/forging_switches.h"
#include "data/data_manager.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/mission/mission_character_table.h"
#include "engine/answer.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/control_sound.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/colours.h"

using namespace Manager;

namespace Forging {

static const KnownComponent<ForgingBattle> knownForgingBattle;

using ActionType = BattleLog::ActionType;
using LeaderSkillType = BattleLog::ForgingLeaderSkillType;

constexpr int slots = Awakened::slotsPerPosition;

// ---- the course of the battle

Task<> ForgingBattle::Play() {
  battle = currentBattle.Get();
  banner->SetStageData(battle->stage.environment);
  debugLog->Initialize();
  bool isFirst = true;
  for (const BattleLog::PositionLog& log : battle->log.PositionLogs) {
    co_await Build(log.Position);
    // The curtain opens only now, so the loading of the first figures is not seen.
    if (isFirst) SceneManager::Instance()->FadeCurtainOut({*debugLog, [this] { debugLog->StartCounter(); }});
    if (isFirst && battle->isTutorial) co_await Introduce();
    // Later positions were built behind the white that the end of the loop left.
    if (!isFirst) co_await FadeTo(*whiteOutTransition, 0, 0.3);
    isFirst = false;
    // A cancelled source stays cancelled, so an old one would skip this position, too.
    positionSkip = CancelSource();
    position = &log;
    // A skip ends this await without an error, so the fade and the clearing below still happen. If
    // everything was skipped before this point, the position does not start at all.
    if (!isOver) co_await PlayPosition().With(positionSkip.Token()).Quietly();
    const bool endsInSky = !isOver && battle->log.PositionLogs.size() == 1 && log.Position == Position::sky;
    co_await FadeTo(*whiteOutTransition, 1, endsInSky ? 1 : 0.3);
    // Only behind the full white, so that the figures are not seen to vanish.
    LeavePosition();
    if (isOver) break;
  }
  Time::SetScale(1);
}

// Needed even when an error ends the scene.
void ForgingBattle::OnDestroy() { Time::SetScale(1); }

Task<> ForgingBattle::Build(Position position) {
  background->Show(position, battle->stage.environment.weather_id);
  debugLog->SetTextMaterial(position);
  gauge->Initialize();
  // A skip can leave the counter in mid-pulse and pink, so motion, size, text and colour all start
  // again.
  KillTweensOf(currentTurnText->object);
  currentTurnText->object.SetLocalScale(1);
  currentTurnText->SetText("1");
  currentTurnText->SetColour(Util::ConvertHexColorToColor(0x2F3549));
  battleCanvasGroup->SetAlpha(0);
  for (const Side side : bothSides)
    for (int slot = 0; slot < slots; ++slot) {
      const Fighter& fighter = battle->TeamOf(side).At(position)[size_t(slot)];
      if (fighter.IsThere()) co_await Member(side, slot).CreateCharacter(fighter, side);
    }
}

// Ends everything that a skip has interrupted, so that the next position starts clean.
void ForgingBattle::LeavePosition() {
  banner->Hide();
  areaNotation->SetActive(false);
  DestroyChildren(*effects);
  memberCutIn->Hide();
  for (const auto& cutIn : leaderCutIns) cutIn->Hide();
  for (const auto& texts : {damageTexts, invalidateDamageTexts})
    for (const Ref<ForgingBattleDamageText>& text : texts) text->Hide();
  for (const Ref<ForgingBattleCharacter>& member : members) member->FinalizeCharacter();
}

Task<> ForgingBattle::Introduce() {
  // The source for this position is set only after the introduction, so a skip would not reach it.
  for (const auto& button : {skipButton, allSkipButton}) button->SetOn(false);
  // The callback holds a copy of the signal, which shares its state; the end of the last step
  // releases the await below.
  const Signal over;
  Store().InitTutorialController(
      elderGuide,
      std::vector<MiniTutorialStep>{
          {.serifu = "これから3つのチーム戦が行われ、\nすべて合わせて\nより強力な攻撃ができた方の勝利じゃ！",
           .mini_pos = {-172, -249},
           .serifu_pos_ref = PosRef::down},
          {.serifu = "スキルをたくさん発動できると\n勝利しやすくなるぞ。"},
          {.serifu = "賢者よ、そなたの魔法使いたちの雄姿、\nしかと見届けるのじゃ！",
           .destroy_callback = Unowned{[over] { over.Give(); }}}},
      &object);
  co_await over;
  for (const auto& button : {skipButton, allSkipButton}) button->SetOn(true);
}

Task<> ForgingBattle::PlayPosition() {
  constexpr double untilAllHasArrived = 3;
  co_await Seconds(0.3);
  co_await banner->DisplayStart(position->Position);
  co_await FadeTo(*battleCanvasGroup, 1, 0.3);
  if (position->Position == Position::sky) co_await NameAreas();
  co_await PlayTurns();
  // The last damage is not awaited by the turns: this gives its light time to reach the gauge
  // before the result is shown.
  co_await Seconds(untilAllHasArrived);
  // Compares addresses, which works because `position` points into this very list.
  const bool isLast = position == &battle->log.PositionLogs.back();
  using enum PositionBanner::End;
  co_await banner->DisplayEnd(isLast ? Finish : position->IsWinCurrentPosition ? Lead : Behind);
}

// Labels the areas of the field, once: before the sky position.
Task<> ForgingBattle::NameAreas() {
  areaNotation->SetActive(true);
  co_await Seconds(1.5);
  areaNotation->SetActive(false);
}

// The counter pulses in each of the last turns, and stays pink from the first of them on.
Task<> ForgingBattle::CountTurn(int turn) {
  constexpr int firstOfLast = 8;
  currentTurnText->SetText(std::to_string(turn));
  if (turn < firstOfLast) co_return;
  // Two loops of 0.4 seconds: up to 1.5 and back. The wait ends at the peak, where the colour
  // changes, and the turn goes on while the number shrinks.
  ScaleTo(currentTurnText->object, 1.5f, 0.4).SetEase(Ease::OutCubic).SetLoops(2, Loop::BackAndForth);
  co_await Seconds(0.4);
  currentTurnText->SetColour(Util::ConvertHexColorToColor(0xFF1568));
}

Task<> ForgingBattle::PlayTurns() {
  for (const BattleLog::TurnLog& turn : position->TurnLogs) {
    co_await CountTurn(turn.TurnCount);
    debugLog->AddLog(fmt::format("<color=blue>ターン: {}</color>", turn.TurnCount));
    // These skills have no turn of their own, so ActivateLeaderSkills never reports them.
    if (turn.TurnCount == 1) ReportDropSkills();
    co_await ActivateLeaderSkills(turn.TurnCount);
    for (const Action& action : turn.ActionLogs) {
      co_await PlayAction(action);
      EachStatus(
          [](ForgingBattleCharacterStatus& status) { status.Progress(ForgingBattleCharacterStatus::Lasts::Actions); });
      gauge->ActionEnd(action);
      co_await Seconds(1);
    }
    EachStatus(
        [](ForgingBattleCharacterStatus& status) { status.Progress(ForgingBattleCharacterStatus::Lasts::Turns); });
  }
}

// Negative: the player's side acts first; positive: the rival; 0: both at once. Gauge against
// Debuff gives 0 - 2 = -2, and an attack against Gauge 1 - 0 = 1, so a barrier stands before the
// attack that meets it.
int ActsEarlier(ActionType self, ActionType rival) {
  const auto rankOf = [](ActionType type) {
    return type == ActionType::Gauge ? 0 : type == ActionType::Debuff ? 2 : 1;
  };
  return rankOf(self) - rankOf(rival);
}

Task<> ForgingBattle::PlayAction(Action action) {
  const auto& [self, rival] = action.Members.sides;
  // With only one side in the log there is nothing to order; Act returns at once for the other.
  const int order = self && rival ? ActsEarlier(self->ActionType, rival->ActionType) : 0;
  if (order == 0) {
    std::vector<Task<>> both;
    for (const Side side : bothSides) both.push_back(Act(side, action));
    co_await All(std::move(both));
  } else {
    const Side first = order < 0 ? Side::Self : Side::Rival;
    co_await Act(first, action);
    co_await Act(Opposing(first), action);
  }
}

void ForgingBattle::EachStatus(const std::function<void(ForgingBattleCharacterStatus&)>& call) const {
  for (const Ref<ForgingBattleCharacter>& member : members) call(member->Status());
}

// ---- leaders' skills

static const ForgingLeaderSkillTable::Info* LeaderSkillOf(const Fighter& leader) {
  if (!leader.IsThere()) return nullptr;
  const auto& form = Store().mission_character_table->GetInfo(leader.form);
  return Store().forging_leader_skill_table->GetInfo(int(form.forging_leader_skill_id));
}

// The first and the last turn in which a leader's skill can be seen. Skills that only affect the rewards have none.
static const ForgingGlobalTable::Info* TurnsOf(const Fighter& leader) {
  // Null covers a missing leader, a missing skill and one that is never seen, so callers need a
  // single check.
  const auto* skill = LeaderSkillOf(leader);
  const bool isSeen = skill && skill->SkillType <= int(LeaderSkillType::Debuff);
  return isSeen ? Store().forging_global_table->TurnsOfLeaderSkill(skill->TurnType) : nullptr;
}

int ForgingBattle::FirstTurnOf(Side side) const {
  // The log's flag decides whether the skill counts; 0 matches no turn, because turns start at 1.
  const auto* turns = position->LeaderSkillFlag[side] ? TurnsOf(Member(side, 0).Who()) : nullptr;
  return turns ? turns->Value1 : 0;
}

static std::string_view SoundOf(bool isBuff) { return isBuff ? "mission_buff_se" : "mission_debuff_se"; }

static std::string SkillNameOf(const Fighter& fighter, Awakened::SkillType type) {
  return Awakened::LookOfSkill(Store().mission_character_table->GetInfo(fighter.form), type, 1).name;
}

void ForgingBattle::ReportDropSkills() {
  for (const Side side : bothSides)
    if (const Fighter& leader = Member(side, 0).Who(); position->LeaderSkillFlag[side] && !TurnsOf(leader))
      if (const auto* skill = LeaderSkillOf(leader))
        debugLog->AddLeaderSkillLog(side, *position, leader.form, skill->SkillType);
}

Task<> ForgingBattle::ActivateLeaderSkills(int turn) {
  std::vector<Side> sides;
  std::vector<Task<>> cutIns;
  for (const Side side : bothSides) {
    // FirstTurnOf has checked leader, skill and flag, so the code below may use the skill without
    // asking again.
    if (FirstTurnOf(side) != turn) continue;
    const Fighter& leader = Member(side, 0).Who();
    sides.push_back(side);
    cutIns.push_back(leaderCutIns[size_t(side)]->Play(
        leader.form, SkillNameOf(leader, Awakened::SkillType::ForgingLeader), SkillCutIn::Kind::Leader));
  }
  if (sides.empty()) co_return;
  // The cut-ins run side by side, but the effects below follow one side after the other.
  co_await All(std::move(cutIns));
  std::set<std::string_view> heard;  // each sound plays once, even if both sides buff
  for (const Side side : sides) {
    const bool isBuff = LeaderSkillOf(Member(side, 0).Who())->SkillType == int(LeaderSkillType::Buff);
    Member(side, 0).PlaySkillVoice(isBuff ? ActionType::Buff : ActionType::Debuff);
    Member(side, 0).Play(MiniKyaraAnimation::attack);
    co_await Seconds(0.5);
    const std::string_view sound = SoundOf(isBuff);
    if (heard.insert(sound).second) AudioManager::Instance()->PlaySe(sound);
    ApplyLeaderSkill(side);
  }
}

void ForgingBattle::ApplyLeaderSkill(Side side) {
  const Fighter& leader = Member(side, 0).Who();
  const bool isBuff = LeaderSkillOf(leader)->SkillType == int(LeaderSkillType::Buff);
  const auto* turns = TurnsOf(leader);
  debugLog->AddLeaderSkillLog(side, *position, leader.form, LeaderSkillOf(leader)->SkillType);
  // From turn 3 to turn 5 gives 5 - 3 + 1 = 3. Added before the actions of turn 3, the mark falls
  // to 2, then to 1, and goes at the end of turn 5.
  for (const int slot : position->LeaderSkillTarget[side])
    Member(isBuff ? side : Opposing(side), slot)
        .Status()
        .AddStatus(isBuff ? StatusType::StatusBuff : StatusType::StatusDebuff,
                   ForgingBattleCharacterStatus::Lasts::Turns, turns->Value2 - turns->Value1 + 1);
}

// ---- the members' actions

Task<> ForgingBattle::Act(Side side, Action action) {
  const auto& log = action.Members[side];
  if (!log) co_return;
  const ActionType type = log->ActionType;
  // The action's number is also the slot of whoever acts, on both sides alike.
  const int slot = action.ActionCount;
  co_await ShowSkill(side, slot, type);
  ForgingBattleCharacter& member = Member(side, slot);
  debugLog->AddMemberLog(side, *log, member.Who().form);
  const bool isAttack = type == ActionType::NormalAttack || type == ActionType::SkillAttack;
  if (isAttack)
    member.Attack(type == ActionType::SkillAttack);
  else
    member.Play(MiniKyaraAnimation::attack);
  co_await Seconds(0.5);
  // Attacks come first, because an attack of 0 still shows its number. For the rest, 0 means no
  // effect, while an absent value does not equal 0 and counts as an effect.
  if (isAttack)
    ShowDamage(side, action, type == ActionType::SkillAttack);
  else if (log->ActionValue == 0)
    member.Status().InvalidateStatus();
  else if (type == ActionType::Gauge)
    gauge->RaiseBarrier(side);
  else
    ApplyStatus(side, action);
}

// The rival's members have no cut-ins. For developers who record videos, the player's members have one at each action.
Task<> ForgingBattle::ShowSkill(Side side, int slot, ActionType type) {
  ForgingBattleCharacter& member = Member(side, slot);
  const bool isSkill = type != ActionType::NormalAttack;
  // FinalizeCharacter resets the flag, so the cut-in comes back in the next position. Outside of
  // recordings, later skills in the same position return here and have no voice either.
  if (side == Side::Rival || !(Z8::IsShootin() || (isSkill && !member.hasShownSkill))) co_return;
  member.hasShownSkill = true;
  co_await memberCutIn->Play(member.Who().form, SkillNameOf(member.Who(), Awakened::SkillType::ForgingMember),
                             SkillCutIn::Kind::Member);
  if (isSkill) Member(side, slot).PlaySkillVoice(type);
}

void ForgingBattle::ApplyStatus(Side side, const Action& action) {
  const BattleLog::MemberLog& log = *action.Members[side];
  const bool isBuff = log.ActionType == ActionType::Buff;
  const Fighter& caster = Member(side, action.ActionCount).Who();
  const auto& form = Store().mission_character_table->GetInfo(caster.form);
  // A level below 1 reads the row of level 1.
  const auto* effect = Store().forging_member_skill_effect_table->GetInfo(int(form.forging_member_skill_id),
                                                                          std::max(1, caster.memberSkillLevel));
  if (!log.ActionBuffType || !effect) throw std::runtime_error("a buff without its kind or its skill");
  AudioManager::Instance()->PlaySe(SoundOf(isBuff));
  // A buff goes to the caster's whole side, the caster included. With an EffectActionCount of 2
  // the mark starts at 3: this action takes it to 2, and it ends after two more.
  for (int slot = 0; slot < slots; ++slot)
    if (ForgingBattleCharacter& target = Member(isBuff ? side : Opposing(side), slot); target.IsThere())
      target.Status().AddStatus(StatusOf(*log.ActionBuffType, isBuff), ForgingBattleCharacterStatus::Lasts::Actions,
                                effect->EffectActionCount + 1);  // this action counts, too
}

// ---- damage: a number over the fighters that are hit, then a light that flies to the gauge

void ForgingBattle::ShowDamage(Side side, const Action& action, bool isSkill) {
  const Side opposing = Opposing(side);
  // A barrier takes its share first: 500 with 200 absorbed shows 200 in one text and 300 in the
  // other, and only the 300 go to the gauge.
  const int absorbed = action.BarrierDamageAmount[opposing].value_or(0);
  const int damage = action.Members[side]->ActionValue.value_or(0) - absorbed;
  if (absorbed > 0) invalidateDamageTexts[size_t(side)]->Display(absorbed);
  damageTexts[size_t(side)]->Display(damage);
  if (isSkill && damage > 0) background->ShakeGround(side);
  // Not awaited: the battle goes on while the light flies. The barrier's rate is passed on only if
  // the barrier took something.
  StartChild(DeliverDamage(side, damage, absorbed > 0 ? action.BarrierRate[opposing] : std::nullopt));
}

Task<> ForgingBattle::DeliverDamage(Side side, int damage, std::optional<int> barrierRate) {
  constexpr double untilHit = 0.6, untilSplash = 0.4;
  // The other side may have raised a new barrier when the damage arrives.
  const int barrier = gauge->BarrierOf(Opposing(side));
  co_await Seconds(untilHit);  // until then, the attacker's motion has ended
  for (int slot = 0; slot < slots; ++slot)
    if (ForgingBattleCharacter& hit = Member(Opposing(side), slot); damage > 0 && hit.IsThere())
      hit.Play(MiniKyaraAnimation::damage);
  co_await Seconds(untilSplash);
  // The target is a function, not a point, since the gauge's boundary can move while the light
  // flies.
  if (damage > 0)
    co_await ForgingBattleDamageEffect::Fly(effects, hitPlaces[size_t(side)]->AnchoredPosition(),
                                            [this] { return gauge->BoundaryIn(*effects); });
  // The barrier changes before the damage counts, with a short pause between them if there is
  // damage.
  if (barrierRate) {
    gauge->SetBarrierRate(Opposing(side), barrier, *barrierRate);
    if (damage > 0) co_await Seconds(0.4);
  }
  gauge->AddDamage(side, damage);
}

// ---- speed and skips

void ForgingBattle::OnPressSpeed() {
  constexpr int fastest = 3;
  PlayControlSound(Manager::CommonSE::tap);
  // Goes round: 1 % 3 + 1 = 2, then 3, then 3 % 3 + 1 = 1. Rounding first keeps a float from being
  // cut to the number below.
  const int speed = int(std::lround(Time::Scale())) % fastest + 1;
  Time::SetScale(float(speed));
  speed2->SetActive(speed == 2);
  speed3->SetActive(speed == 3);
}

// The copy keeps the source alive during Cancel, even if Play goes on at once and sets a new one.
void ForgingBattle::OnPressPositionSkip() { CancelSource(positionSkip).Cancel(); }

void ForgingBattle::OnPressSkip() {
  // Set before the cancel, so that Play finds it when the position ends and leaves the loop.
  isOver = true;
  OnPressPositionSkip();
}

void ForgingBattle::Describe(Description& d) {
  using T = ForgingBattle;
  d.Members<&T::background, &T::members, &T::gauge, &T::banner, &T::leaderCutIns, &T::memberCutIn, &T::damageTexts,
            &T::invalidateDamageTexts, &T::hitPlaces, &T::effects, &T::speed2, &T::speed3, &T::battleCanvasGroup,
            &T::whiteOutTransition, &T::currentTurnText, &T::skipButton, &T::debugLog, &T::OnPressSpeed,
            &T::OnPressPositionSkip, &T::OnPressSkip, &T::allSkipButton, &T::areaNotation>();
}

}  // namespace Forging
