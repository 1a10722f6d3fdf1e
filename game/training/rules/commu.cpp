// Interactions ("commu"), the training actions of a turn: their chances, outcomes and levels.
#include "training/rules/rules.h"

namespace Ikusei {

// Appends the notices that follow an outcome, after a touch and in a cleared message box.
static void AppendFollowUp(Notices& notices, const Notices& followUp) {
  // Blank entries can sit in the list, such as the default NoticeInfo that AddCommuExp gives
  // without a level-up, so IsNoticesEmpty decides here.
  if (IkuseiUtil::IsNoticesEmpty(followUp)) return;
  Append(notices, {NoticeType::WaitTouch, NoticeType::ClearMessage});
  Append(notices, followUp);
}

// The injury test comes first, so a run in another condition makes no random draw.
bool IkuseiDataManager::IsForceRestExecCommu() {
  return Condition() == ConditionType::Injury && RandomManager::Judge(50);
}

// Clearing oldParamType first means that a JoinNum term checked during the miss draw sees None.
// SuccessedCommuWith sets the real type, while a failure leaves None.
Notices IkuseiDataManager::ExecCommu(ParamType type) {
  const IkuseiDebug& debug = IkuseiDebug::Current();
  storage().oldParamType = ParamType::None;
  bool failed = RandomManager::Judge(GetCommuMissProb(type));
  if (const auto forced = debug.ForcedMissProb()) failed = RandomManager::Judge(*forced);
  // A fixed CommuResult beats both draws above. GreatSuccess counts as a plain success here and is
  // enforced in SuccessedCommuWith.
  if (debug.CommuResult != CommuResultType::None) failed = debug.CommuResult == CommuResultType::Failed;
  return failed ? FailedCommu(type) : SuccessedCommu(type);
}

Notices IkuseiDataManager::SuccessedCommuWith(ParamType type, const Notices& noticesLast) {
  // Must be set before the stamina skills are looked up: the JoinNum term in CheckSkillTerm counts
  // the partners joined at oldParamType and leaves the matching index in partnerIndex.
  storage().oldParamType = type;
  Notices notices = RecoverStaminaByJoinNumSkill();
  // Drops the index once the recovery has read it, so that a later lookup can't pick an amount by
  // a stale count of partners.
  storage().partnerIndex = -1;
  AddActionNum(type);

  // The draw stands on the left of ||, so item effects on the chance are checked even when a great
  // success is forced.
  const bool isGreat = RandomManager::Judge(GetCommuGreatSuccessProb(type)) ||
                       IkuseiDebug::Current().CommuResult == CommuResultType::GreatSuccess;
  CommuResultType result = isGreat ? CommuResultType::GreatSuccess : CommuResultType::Success;
  ChangeGreatSuccessBySkill(type, result);

  const int staminaBefore = Stamina();
  ConsumeStaminaAtCommu(type);
  const NoticeInfo cost(NoticeType::Stamina, staminaBefore, Stamina());

  // The copy must be taken before AddCommuEffectParam, which writes the gains to the run; the
  // notice is built from both states.
  const ParamValue before = GetCurrentParam();
  const int upFlags = IkuseiUtil::GetParamUpFlag(AddCommuEffectParam(type, result));
  const NoticeInfo gains = IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), upFlags);

  // The calls below change the run in the order written, but the list sets the order of display:
  // the level, though gained before the cold is drawn, is shown after it.
  Notices followUp{AddCharacteristicFromCommu(type, result)};
  const NoticeInfo level = AddCommuExp(type);
  Append(followUp, AddCharacteristicFromPartnerCharacterAtCommu(type));
  const int partnerFlags = IkuseiUtil::ConvertPartnerFlagFromList(AddPartnerCharacterLoveValueAtCommu(type));
  Append(followUp, {LotteryPartnercharacterCatchColdAtCommu(), level});
  Append(followUp, noticesLast);

  Append(notices, {{NoticeType::CommuResult, type, result, partnerFlags},
                   {NoticeType::SetCommuParamGetParticle, result},
                   gains,
                   {NoticeType::CommuResultPartner, partnerFlags},
                   cost});
  AppendFollowUp(notices, followUp);
  return notices;
}

// A failure costs stamina as a success does, but brings no gains, no experience and no entry in
// the action counts.
Notices IkuseiDataManager::FailedCommu(ParamType type) {
  const int staminaBefore = Stamina();
  ConsumeStaminaAtCommu(type);
  Notices notices{{NoticeType::CommuResult, type, CommuResultType::Failed},
                  NoticeType::CommuResultPartner,
                  {NoticeType::Stamina, staminaBefore, Stamina(), 0, 1}};
  // GetInjuryProb reads the stamina left after the cost, so the stamina just spent raises the
  // chance. A run that is already injured gets no second notice.
  if (RandomManager::Judge(GetInjuryProb(type)) && Condition() != ConditionType::Injury)
    AppendFollowUp(notices, {ChangeCondition(ConditionType::Injury)});
  return notices;
}

// Types that aren't parameters clear currentActionType and are not counted.
void IkuseiDataManager::AddActionNum(ParamType type) {
  if (IkuseiUtil::IsParam(type))
    AddActionNum(KeyActionType(type));
  else
    currentActionType = KeyActionType::None;
}

void IkuseiDataManager::AddActionNum(KeyActionType type) {
  currentActionType = type;
  // IsMatch fails for an action without an entry here, even if the key's range includes 0.
  ++storage().actionNumDic[type];
}

// ---- gains and cost

ParamValue IkuseiDataManager::GetCommuEffectParam(ParamType param) {
  const CommuRow& row = GetCommuTableInfo(param);
  return {row.param1, row.param2, row.param3, row.param4, row.param5};
}

// The constant is a divisor and must not be zero: 2.0 would turn gains of 10 into 5.
static float InjuryCoeff(ConditionType condition, const Manager::IkuseiData::IkuConstant& constants) {
  return condition == ConditionType::Injury ? 1 / constants.Injured_CommuEffect : 1;
}

// Leaves out the great success, the partner bonus, skills and special commands, so the gains that
// AddCommuEffectParam adds can differ from these.
ParamValue IkuseiDataManager::GetShowCommuEffectParam(ParamType type) {
  return GetCommuEffectParam(type) * GetCommuLevelCoeff(type) * InjuryCoeff(Condition(), constants);
}

// Returns the gains as they are before skills and items change them.
ParamValue IkuseiDataManager::AddCommuEffectParam(ParamType type, CommuResultType resultType) {
  // The factors are multiplied one on another, so they compound: rounding aside, 10 at a level
  // factor of 1.2 and a great success factor of 1.5 becomes 18, not 17.
  ParamValue gains = GetCommuEffectParam(type) * GetCommuLevelCoeff(type);
  if (resultType == CommuResultType::GreatSuccess) gains = gains * constants.CommuEffectValue;
  CalcCommuEffectPartnerCharacterCoeff(gains, type);
  gains = gains * InjuryCoeff(Condition(), constants);
  // Skills change the gains in place, so their share is both in what AddCurrentParams receives and
  // in the returned value.
  ChangeCommuEffectBySkill(type, gains);
  ChangeCommuEffectBySpecialCommand(gains, type);
  AddCurrentParams(gains, ParamUpType::Commu, true, false);
  return gains;
}

void IkuseiDataManager::CalcCommuEffectPartnerCharacterCoeff(ParamValue& c, ParamType type) {
  Trace("{}", c.ToText());
  c = c * PlusPercent(GetCommuBonus(type));
  Trace("{}", c.ToText());
}

// CommuGain needs an exact match of the type. JoinedCommuGain also accepts allParams, but only if
// the skill's owner joins this commu. The callbacks return true just where they changed the gains.
void IkuseiDataManager::ChangeCommuEffectBySkill(ParamType type, ParamValue& param) {
  ApplyHappenEffects(IkuEffectType::CommuGain, [&](const SkillEffect& effect, PartnerType) {
    if (effect.value1 != int(type)) return false;
    param = param * PlusPercent(effect.value2);
    return true;
  });
  ApplyHappenEffects(IkuEffectType::JoinedCommuGain, [&](const SkillEffect& effect, PartnerType owner) {
    if ((effect.value1 != int(type) && effect.value1 != allParams) || !Joins(owner, type)) return false;
    param = param * PlusPercent(effect.value2);
    return true;
  });
}

void IkuseiDataManager::ConsumeStaminaAtCommu(ParamType type) {
  int change = GetConsumeStaminaAtCommuBaseValue(type);
  ApplyHappenEffects(IkuEffectType::CommuStamina, [&](const SkillEffect& effect, PartnerType owner) {
    if (!Joins(owner, type)) return false;
    change += effect.value1;
    return true;
  });
  CheckAndFireItemEffect(ItemEffectType::CommuStamina, [&](float value) { change += int(value); });
  // A cost is a negative change, and the cap at 0 keeps bonuses from turning it into a gain: -20
  // with +5 from a skill and +18 from an item gives 3, which becomes 0.
  AddStamina(std::min(change, 0));
}

// Only the first such effect counts. Stages::ExecCommu adds its amount after the cost.
Notices IkuseiDataManager::RecoverStaminaByJoinNumSkill() {
  Notices notices;
  ApplyHappenEffects(IkuEffectType::StaminaByJoinNum, [&](const SkillEffect& effect, PartnerType) {
    if (!notices.empty()) return false;
    // CheckSkillTerm searches its thresholds from the end: with {1, 3, 5} and four joined partners
    // it stores 1, which picks value1_array[1]. An index of -1 becomes a huge size_t, fails the
    // range test and selects value1.
    const auto index = size_t(State().partnerIndex);
    notices.emplace_back(NoticeType::StaminaEffectType23,
                         index < effect.value1_array.size() ? effect.value1_array[index] : effect.value1);
    return true;
  });
  return notices;
}

// ---- chances

float IkuseiDataManager::GetConditionCoeffAtCommu(ConditionType type) {
  // None starts from 0. Skills add hundredths, so a value1 of 5 adds 0.05. A higher coefficient
  // raises the great success chance and lowers the miss chance.
  float coeff = 0;
  switch (type) {
    case ConditionType::VeryGood:
      coeff = constants.ConditionEffect_1;
      break;
    case ConditionType::Good:
      coeff = constants.ConditionEffect_2;
      break;
    case ConditionType::Normal:
      coeff = constants.ConditionEffect_3;
      break;
    case ConditionType::Cold:
      coeff = constants.ConditionEffect_4;
      break;
    case ConditionType::Injury:
      coeff = constants.ConditionEffect_5;
      break;
    case ConditionType::None:
      break;
  }
  ApplyHappenEffects(IkuEffectType::ConditionCoeff, [&](const SkillEffect& effect, PartnerType) {
    coeff += float(effect.value1) / 100;
    return true;
  });
  return coeff;
}

float IkuseiDataManager::GetTurnNumCoeff() {
  const std::array byTens{constants.TurnEffect_1, constants.TurnEffect_2, constants.TurnEffect_3,
                          constants.TurnEffect_4, constants.TurnEffect_5};
  // Integer division picks the step: 8 elapsed turns give 9 / 10 = 0 and TurnEffect_1, 9 give 1
  // and TurnEffect_2. From 39 on the index stays at 4, the last entry.
  return byTens[std::min((State().elapsedTurnSerialNoList.size() + 1) / 10, byTens.size() - 1)];
}

int IkuseiDataManager::GetCommuGreatSuccessProb(ParamType) {
  const float condition = GetConditionCoeffAtCommu(Condition());
  // Rounded down before items add whole points: 1.1 * 10 * 1.5 = 16.5 becomes 16, and an item
  // value of 5 makes it 21.
  int prob = FloorToInt(condition * float(GetCorrectionCommuBigSuccess()) * GetTurnNumCoeff());
  CheckAndFireItemEffect(ItemEffectType::GreatSuccessChance, [&](float value) { prob += int(value); });
  return prob;
}

// Goes below zero when stamina is high, so both callers clamp it. With a miss_factor of 60 and a
// coefficient of 1.25, stamina 60 gives -25; with a coefficient of 1, stamina 30 gives 50.
int IkuseiDataManager::BaseMissProb(ParamType type) {
  const float strength = float(Stamina()) / float(GetCommuTableInfo(type).miss_factor);
  return FloorToInt((1 - strength * GetConditionCoeffAtCommu(Condition())) * 100);
}

// Shows the chance without MissChance skills, so it can differ from the one that ExecCommu draws
// with.
int IkuseiDataManager::GetDisplayCommuMissProb(ParamType type) {
  const auto forced = IkuseiDebug::Current().ForcedMissProb();
  return forced ? *forced : std::max(BaseMissProb(type), 0);
}

int IkuseiDataManager::GetCommuMissProb(ParamType type) {
  if (const auto forced = IkuseiDebug::Current().ForcedMissProb()) return *forced;
  int prob = BaseMissProb(type);
  ApplyHappenEffects(IkuEffectType::MissChance, [&](const SkillEffect& effect, PartnerType owner) {
    if (!Joins(owner, type)) return false;
    prob -= effect.value1;
    return true;
  });
  // Clamped after the skills, so a base of 12 less 15 ends at 0.
  return std::max(prob, 0);
}

// The condition plays no part here. With an injury_factor of 40, stamina 20 gives 50, and stamina
// of 40 or more gives 0 or less.
int IkuseiDataManager::GetInjuryProb(ParamType type) {
  return FloorToInt((1 - float(Stamina()) / float(GetCommuTableInfo(type).injury_factor)) * 100);
}

// ---- levels and texts

int IkuseiDataManager::GetCommuLevel(ParamType param) {
  const int* level = State().commuLevelDic.Find(param);
  return level ? *level : 1;
}

OrderedMap<ParamType, int> IkuseiDataManager::GetCommuLevelDicCopy() {
  OrderedMap<ParamType, int> levels;
  for (const ParamType commu : ParamTypeList) levels.Add(commu, GetCommuLevel(commu));
  return levels;
}

// The parameter must already have an entry, as at() reads it. A raise stops at the maximum: level
// 4 plus 3 with a maximum of 5 stores 5. Without a raise the notice is blank.
NoticeInfo IkuseiDataManager::AddCommuLevel(ParamType param, int addValue) {
  const int before = State().commuLevelDic.at(param), after = std::min(before + addValue, MaxCommuLevel());
  storage().commuLevelDic[param] = after;
  return after > before ? NoticeInfo(NoticeType::CommuLevel, param, GetCommuLevel(param)) : NoticeInfo();
}

NoticeInfo IkuseiDataManager::AddCommuExp(ParamType type) {
  // Experience is added even at the top level, where it is no longer spent. Below it, one call
  // buys at most one level and keeps the rest: with 100 needed, 90 + 15 leaves 5.
  int& exp = storage().commuExpDic[type] += constants.CommuEXP;
  if (exp < constants.CommuLevel_NeedEXP || GetCommuLevel(type) >= MaxCommuLevel()) return {};
  exp -= constants.CommuLevel_NeedEXP;
  return AddCommuLevel(type, 1);
}

OrderedMap<ParamType, std::string> IkuseiDataManager::GetCommuTitleDic() const {
  OrderedMap<ParamType, std::string> titles;
  for (const ParamType commu : ParamTypeList) titles.Add(commu, GetCommuTitle(commu));
  return titles;
}

std::string IkuseiDataManager::GetCommuPlayingText(ParamType type) const {
  const std::string title = GetCommuTitle(type);
  // Titles with "日記" (diary) take a verb of writing; the others take the plain suffix for "in
  // progress".
  return title + (title.contains("日記") ? "したため中" : "中");
}

std::string IkuseiDataManager::GetCommuReport(ParamType commu, CommuResultType result) const {
  switch (result) {
    case CommuResultType::GreatSuccess:
      return GetCommuTableInfo(commu).big_success_report;
    case CommuResultType::Success:
      return GetCommuTableInfo(commu).success_report;
    case CommuResultType::Failed:
      return GetCommuTableInfo(commu).failure_report;
    default:
      return "";
  }
}

}  // namespace Ikusei
