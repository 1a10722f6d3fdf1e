/*
 * Builds up tension through interactions and spends it on a dance that lasts several turns.
 * ExecDanceStart fixes the stamina that decides the size of the dance and dances the first turn;
 * after that, ExecSpecialCommandProcessOnStartTurn counts the turns and AtStage replaces the
 * choice of an action with the next part of the dance. ExecDancingFinish takes the stamina, may
 * injure the character and clears the state for the next dance. Until then the chosen dance and
 * the number of times it was kept back stay the same.
 */
#include "training/modes/dance/dance_data_manager.h"

#include "data/characters/character_info_table.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Dance {

std::string_view GetDanceName(ParamType dance) {
  constexpr std::string_view names[] = {"情熱的なダンス", "陽気なダンス", "ゆるいダンス", "カッコいいダンス",
                                        "華やかなダンス"};
  // The test also guards the array: the parameters are numbered from 1, and other values yield an
  // empty name.
  return IkuseiUtil::IsParam(dance) ? names[size_t(dance) - 1] : "";
}

void DanceDataManager::SetUpMode() {
  // A resumed run keeps the weights it has gathered; a new one begins with equal chances for the
  // dances.
  if (IsComeback) return;
  for (const ParamType dance : ParamTypeList) own->danceLotteryRateDic.Add(dance, constant[lotteryRateInitial]);
}

void DanceDataManager::Fields(SaveArchive& a) {
  a(55, own->passionPoint);
  a(56, own->selectedDance);
  a(57, own->dancingTurn);
  a(58, own->keepBackNum);
  a(59, own->danceStartStamina);
  a(60, own->danceLotteryRateDic);
  // Tension is compared with its maximum and shown in per cent, so a value that was read must lie
  // in its range.
  own->passionPoint = std::clamp(own->passionPoint, 0, MaxPassionPoint);
}

// ---- tension

Notices DanceDataManager::WithDanceInMind(Notices notices) {
  if (PassionPoint() >= MaxPassionPoint) notices.emplace_back(MainCharacterName + "はダンスを気にしている。");
  return notices;
}

Notices DanceDataManager::SuccessedCommu(ParamType type) {
  // An interaction also makes the dance of its own type likelier to be drawn later.
  own->danceLotteryRateDic[type] += constant[lotteryRatePlusValue];
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  notices.push_back(PlusPassionPoint());
  return notices;
}

NoticeInfo DanceDataManager::PlusPassionPoint() {
  const int before = PassionPoint(), least = constant[getPassionValueLowest];
  // With a lowest value of 10 and a highest of 15, RollDice(5) adds 0 to 4, which gives 10 to 14.
  // The die keeps at least one side, so equal values simply give the lowest.
  const int gain = least + RandomManager::RollDice(std::max(constant[getPassionValueHighest] - least, 1));
  own->passionPoint = std::min(before + gain, MaxPassionPoint);
  // Reports the rise that really took place: from 95 with a gain of 12 and a maximum of 100, the
  // notice says 5. At the maximum it stays empty.
  const int rise = PassionPoint() - before;
  return rise == 0 ? NoticeInfo() : NoticeInfo(fmt::format("テンション +{}%", rise));
}

// ---- choosing a dance

ParamType DanceDataManager::GetSelectedDance() {
  // Drawn when first asked for and then kept, so asking again can't change the dance the player
  // has seen.
  if (own->selectedDance == ParamType::None) LotteryDance(ParamType::None);
  return own->selectedDance;
}

void DanceDataManager::LotteryDance(ParamType exceptDance) {
  std::vector<ParamType> dances;
  std::vector<int> weights;
  for (const auto& [dance, weight] : own->danceLotteryRateDic)
    if (dance != exceptDance) {
      dances.push_back(dance);
      weights.push_back(weight);
    }
  // If nothing can be drawn, the earlier choice stays.
  if (const auto drawn = RandomManager::Lottery(weights)) own->selectedDance = dances[*drawn];
}

Notices DanceDataManager::ExecKeepBack() {
  ++own->keepBackNum;
  AddActionNum(KeyActionType::Special);
  // The present dance is left out, so keeping back leads to a different one, while keepBackNum
  // strengthens whichever is danced in the end.
  LotteryDance(own->selectedDance);
  return {{NoticeType::SpecialCommand, DanceNoticeType::KeepBack}, AddStamina(constant[recoveryStaminaKeepBack])};
}

// ---- dancing

DanceSize DanceDataManager::Size() {
  // Uses the stamina from the start of the dance, not the present one, so the size can't change
  // between its turns.
  if (own->danceStartStamina >= constant[consumeStaminaOver60]) return DanceSize::Big;
  return own->danceStartStamina >= constant[consumeStaminaBetween40And60] ? DanceSize::Middle : DanceSize::Small;
}

int DanceDataManager::ChangeDanceEffectValue(int getParam) {
  // Kept back twice at 25% each makes 150%, so 15 becomes 22.5 and is rounded down to 22.
  return FloorToInt(float(own->keepBackNum * constant[rateOfIncreaseKeepBack] + 100) / 100 * float(getParam));
}

Notices DanceDataManager::ExecDanceStart() {
  AddActionNum(KeyActionType::Special);
  // Has to be set before ExecDancing, which takes the size of the dance from it.
  own->danceStartStamina = Stamina();
  own->dancingTurn = 1;
  own->passionPoint = 0;
  return ExecDancing();
}

Notices DanceDataManager::ExecDancing() {
  const ParamType dance = GetSelectedDance();
  // Read before the gain, so the notice can show the parameter moving from the old value to the
  // new one.
  const int before = GetCurrentParam(dance), size = int(Size());
  // The sizes count from 1 and pick one of several constants in a row, so the two orders have to
  // agree.
  AddCurrentParam(dance, ChangeDanceEffectValue(constant[getParamConsume60Stamina + size - 1]), ParamUpType::Special,
                  true, false);
  return {{NoticeType::SpecialCommand, DanceNoticeType::Dancing, size, dance},
          {NoticeType::ParamAtSpecial, dance, before, GetCurrentParam(dance)}};
}

bool DanceDataManager::IsInjured(DanceSize size) {
  // A small dance injures for certain, a middle one by chance and a big one not at all; the chance
  // is drawn for a middle dance alone.
  return size == DanceSize::Small ||
         (size == DanceSize::Middle && RandomManager::Judge(constant[injuryProbAfterDancing]));
}

Notices DanceDataManager::ExecDancingFinish() {
  // The last turn still brings its gain. It comes first because it needs the dance and the count
  // that are cleared below.
  Notices notices = ExecDancing();
  const DanceSize size = Size();
  notices.push_back(AddStamina(-constant[consumeStaminaOver60 + int(size) - 1]));
  if (IsInjured(size))
    Append(notices, {NoticeInfo(MainCharacterName + "は踊るのに夢中になって怪我をしてしまった。"),
                     ChangeCondition(ConditionType::Injury)});
  // A dancingTurn of 0 means that nobody is dancing, and clearing the dance lets GetSelectedDance
  // draw a new one.
  own->dancingTurn = own->keepBackNum = 0;
  own->selectedDance = ParamType::None;
  return notices;
}

// ---- the turns of a dance: the player chooses no action, and fewer skills are triggered

void DanceDataManager::ExecSpecialCommandProcessOnStartTurn() {
  // The starting turn is already 1. If a dance takes 3 turns, the next two starts make it 2 and 3,
  // and the third turn ends it.
  if (own->dancingTurn > 0) ++own->dancingTurn;
}

StageResult DanceDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  if (!IsDancing()) return common();
  if (stage == ComebackTimingType::OnStartActionSelect) return DanceThroughTheTurn();
  if (stage != ComebackTimingType::OnEndActionSelect) return common();
  SetCurrentTiming(IkuSkillTriggerTime::after_action_report);
  // Drawn in a statement of its own, because inside the braces below the cut-ins would be
  // evaluated first.
  const ItemDrop drop = LotteryItemDrop();
  return {.cutIns = CheckSkillCutin(), .next = ComebackTimingType::OnStartBeforeFrameEpisode, .drop = drop};
}

StageResult DanceDataManager::DanceThroughTheTurn() {
  PlusItemProgressTurn();
  Notices notices;
  for (const auto timing : {IkuSkillTriggerTime::before_action_1, IkuSkillTriggerTime::before_action_2}) {
    // The first group of skills is skipped except when the turn number is 1; the second is
    // triggered in each turn of the dance.
    if (timing == IkuSkillTriggerTime::before_action_1 && CurrentTurnNo() != 1) continue;
    // Must precede ActivateSkill, so that the skills are triggered for this timing.
    SetCurrentTiming(timing);
    Append(notices, ActivateSkill());
  }
  const bool isLastTurn = own->dancingTurn == constant[consumeTurnDancing];
  // The notices of the skills come before those of the dance, in the order in which they took
  // effect.
  Append(notices, isLastTurn ? ExecDancingFinish() : ExecDancing());
  return Stages::EndAction(*this, std::move(notices));
}

// ---- the other dancers

std::vector<DanceDataManager::Dancer> DanceDataManager::GetFaceIconInfoList() {
  std::vector<Dancer> faces;
  const auto isThere = [&](CharaId id) { return std::ranges::count(faces, id, &Dancer::charaId) > 0; };
  // Several partners can be the same character, who appears once. The face counts as adult if one
  // of these partners is, while the cold is taken from the first of them.
  for (const auto& [slot, partner] : Partners())
    if (!isThere(partner.charaId)) {
      const bool isAdult = std::ranges::any_of(Partners(), [&](const auto& other) {
        return other.second.charaId == partner.charaId && other.second.isAdult;
      });
      faces.push_back({partner.charaId, HasPartnerCold(slot), isAdult});
    }
  // Fills the free places with random characters, drawing again after a duplicate or the main
  // character. The loop ends only if there are enough other characters to fill the places.
  while (faces.size() < dancers)
    if (const CharaId id{RandomManager::RollDice(Manager::mainCharaCount) + 1};
        !isThere(id) && id != MainCharacterCharaId)
      faces.push_back({id});
  return faces;
}

}  // namespace Ikusei::Dance
