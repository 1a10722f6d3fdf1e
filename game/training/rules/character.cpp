// The trained character: appearance, parameters, stamina and condition.
#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/mission/mission_skill_tables.h"
#include "data/training/motion_tables.h"
#include "training/rules/rules.h"

namespace Ikusei {

static const auto& CardRow(CardId id) { return Store().character_card_table->GetInfo(id); }

std::string IkuseiDataManager::GetMainCardName() { return CardRow(MainCharacterCardId()).name; }
bool IkuseiDataManager::GetMainCharacterIsAdult() { return CardRow(MainCharacterCardId()).adult_flag; }
std::string IkuseiDataManager::GetCharacterName(CharaId id) {
  return Store().chara_info_table->GetCharaInfo(id).chara_name;
}

// The main character's model comes first, followed by the partners in the order of their card
// list.
std::vector<std::string> IkuseiDataManager::GetAllLayered2dFileName() {
  std::vector<std::string> names{CardRow(MainCharacterCardId()).model_name};
  for (const CardId card : GetPartnerCharacterCardIDList()) names.push_back(CardRow(card).model_name);
  return names;
}

MotionInfo IkuseiDataManager::GetMainCharaMotionInfo() {
  const auto row =
      Store().iku_chara_motion_table->GetInfo(MainCharacterCharaId, Stamina(), Condition(), GetMainCharacterIsAdult());
  return {row.face, row.motion, row.tere};
}

MotionInfo IkuseiDataManager::GetResultCutInMotion(CommuResultType result) {
  const auto row =
      Store().iku_chara_motion_cutin_tabel->GetInfo(MainCharacterCharaId, result, GetMainCharacterIsAdult());
  return {row.face, row.motion, row.tere};
}

// ---- parameters

void IkuseiDataManager::AddCurrentParam(ParamType type, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem,
                                        bool isMemories) {
  if (plusValue == 0 || !IkuseiUtil::IsParam(type)) return;
  // Rounds down after each factor, so several effects don't simply multiply: 15 with two factors
  // of 1.1 becomes 16, then 17, though 15 * 1.21 would give 18. Losses are scaled as well and
  // round away from zero: -15 becomes -17.
  const auto scale = [&](float factor) { plusValue = FloorToInt(float(plusValue) * factor); };
  // Gains from memories skip the skill effects but still get the item effects below.
  if (isEffectedSkillAndItem && !isMemories)
    ApplyHappenEffects(IkuEffectType::ParamGain, [&](const SkillEffect& effect, PartnerType) {
      // An effect is meant for one parameter or for all of them. Returning false reports that it
      // did not apply.
      if (effect.value1 != int(type) && effect.value1 != allParams) return false;
      scale(PlusPercent(effect.value2));
      return true;
    });
  if (isEffectedSkillAndItem) CheckAndFireItemEffect(ItemEffectType::ParamGain, scale);

  const int before = GetCurrentParam(type);
  const int after = std::clamp(before + plusValue, 0, IkuseiUtil::MaxParamValue());
  storage().currentParam.SetVal(type, after);
  // The history keeps the change that really took place, not the one asked for: if the maximum
  // were 1000, adding 30 to 990 would record 10.
  storage().paramHistoryDic[type][upType].push_back(after - before);
}

void IkuseiDataManager::AddCurrentParamByIndex(int idx, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem,
                                               bool isMemories) {
  AddCurrentParam(ParamType(idx), plusValue, upType, isEffectedSkillAndItem, isMemories);
}

void IkuseiDataManager::AddCurrentParams(ParamValue c, ParamUpType upType, bool isEffectedSkillAndItem,
                                         bool isMemories) {
  // Each parameter is added on its own, so effects are looked up and rounded for each one. Zero
  // entries are dropped by AddCurrentParam.
  for (const ParamType type : ParamTypeList)
    AddCurrentParam(type, c.GetVal(type), upType, isEffectedSkillAndItem, isMemories);
}

void IkuseiDataManager::DebugForceCurrentParam(ParamType type, int debugValue) {
  // Goes down to 0 first and then up to the value. Effects are off, so the result is debugValue
  // itself, within the usual limits. Both steps enter the history as Commu.
  AddCurrentParam(type, -GetCurrentParam(type), ParamUpType::Commu, false, false);
  AddCurrentParam(type, debugValue, ParamUpType::Commu, false, false);
}

ParamType IkuseiDataManager::GetLowestParamType() {
  const int least = std::ranges::min(GetCurrentParam().ToList());
  std::vector<ParamType> lowest;
  for (const ParamType type : ParamTypeList)
    if (GetCurrentParam(type) == least) lowest.push_back(type);
  // The random draw is used only if several parameters share the lowest value.
  return lowest.size() == 1 ? lowest.front() : RandomManager::OneOf(lowest);
}

// The first five medals are those of the parameters.
void IkuseiDataManager::UpdateCurrentMedalIdList() {
  constexpr int byParameter = 1;
  std::vector<MedalId>& medals = storage().currentMedalIdList;
  // The list is rebuilt from nothing, so a medal is lost again when its parameter falls below the
  // required value.
  medals.clear();
  for (const ParamType type : ParamTypeList) {
    const auto& medal = Store().medal_table->GetInfo(MedalId(type));
    // The medal's id is the number of the parameter; key_type and code confirm that the row really
    // belongs to it.
    if (medal.key_type == byParameter && medal.code == int(type) && GetCurrentParam(type) >= medal.value)
      medals.push_back(MedalId(type));
  }
}

// ---- stamina and condition

static bool IsBad(ConditionType condition) {
  return condition == ConditionType::Cold || condition == ConditionType::Injury;
}

NoticeInfo IkuseiDataManager::AddStamina(int amount) {
  const int before = Stamina();
  SetStamina(before + amount);
  // Reads the stamina back instead of using before + amount, so the notice shows what SetStamina
  // has stored.
  return {NoticeType::Stamina, before, Stamina()};
}

void IkuseiDataManager::RecoverStaminaTurnStart() {
  int recoverNum = StaminaRecoverNum;
  ApplyHappenEffects(IkuEffectType::TurnStartStamina, [&](const SkillEffect& effect, PartnerType) {
    // Effects add up with the basic recovery, and the sum is applied in a single AddStamina.
    recoverNum += effect.value1;
    return true;
  });
  AddStamina(recoverNum);
}

void IkuseiDataManager::SetCondition(ConditionType value) {
  // None asks for a random condition; it is not stored as such.
  if (value == ConditionType::None) value = ConditionType(RandomManager::RollDice(5) + 1);
  storage().condition = value;
  // Starts anew with each call, even if the condition stays the same. ChangeConditionTurnStart
  // counts it up again.
  storage().conditionFixingTurnCount = 0;
  // IsCanHealBadCondition measures the waiting time from this turn. The value outlives the
  // recovery, so it says nothing about the present condition.
  if (IsBad(value)) storage().mainCharacterGetBadConditionTurn = GetCurrentTurnSerialNumber();
}

NoticeInfo IkuseiDataManager::ChangeCondition(ConditionType value) {
  const ConditionType before = Condition();
  SetCondition(value);
  return {NoticeType::Condition, before, Condition()};
}

// The chance grows with the turns that the condition has lasted: with constants of 1 and 20, a
// count of 3 gives (3 - 1) * 20 = 40.
int IkuseiDataManager::GetChangeConditionProbTurnStart() {
  return FloorToInt((float(State().conditionFixingTurnCount) - constants.ConditionChangeValue_1) *
                    constants.ConditionChangeValue_2);
}

Notices IkuseiDataManager::ChangeConditionTurnStart() {
  Notices notices;
  // Cold and injury are left to RecoverConditionTurnStart, which has its own rules.
  if (Condition() != ConditionType::Normal && !IsBad(Condition())) {
    // Counted before the draw, so the present turn is already part of the chance.
    ++storage().conditionFixingTurnCount;
    if (RandomManager::Judge(GetChangeConditionProbTurnStart())) {
      Trace("isAwaked condition");
      notices.push_back(ChangeCondition(ConditionType::Normal));
    }
  }
  // Comes last, so a condition forced for debugging overrides the outcome of the draw.
  if (const ConditionType forced = IkuseiDebug::Current().Condition; forced != ConditionType::None)
    notices.push_back(ChangeCondition(forced));
  return notices;
}

// At least two turns must have passed. Across the end of a part, the serial numbers skip three, to which no turn
// belongs.
bool IkuseiDataManager::IsCanHealBadCondition() {
  const int now = GetCurrentTurnSerialNumber(), since = State().mainCharacterGetBadConditionTurn;
  const bool isSamePart = GetPartNumWithTurnSerialNumber(now) <= GetPartNumWithTurnSerialNumber(since);
  // Within a part, turns 10 and 12 are enough. Across a border, 15 - 10 = 5 contains the three
  // skipped numbers and so also stands for two turns. A since of 0 means that no bad condition has
  // been noted.
  return since > 0 && now - since >= (isSamePart ? 2 : 5);
}

Notices IkuseiDataManager::RecoverConditionTurnStart() {
  const ConditionType before = Condition();
  // The draw comes last, so it is made only when healing is possible. Its chance rises with
  // stamina: 60 with a coefficient of 50 gives 30.
  const bool heals = IsBad(before) && IsCanHealBadCondition() &&
                     RandomManager::Judge(FloorToInt(float(Stamina() * InjuryRecoverCoeff) / 100));
  // Partners' colds get their turn only when the main character doesn't recover now.
  if (!heals) return RecoverPartnerColds();

  SetCondition(ConditionType::Normal);
  const NoticeInfo healed(NoticeType::Condition, before, ConditionType::Normal);
  if (before == ConditionType::Cold) {
    Trace("ターン開始処理で風邪が治った");
    return {healed};
  }
  Trace("ターン開始処理で怪我が治った");
  // An injury also announces an episode, ahead of the notice of the change; a cold has just the
  // notice.
  return {NoticeType::RecoverConditionEpisode, healed};
}

}  // namespace Ikusei
