// The partners' skills. Each is drawn by lot at most once a turn: at its timing if it has a trigger effect, or when a
// rule first asks for one of its other ("happen") effects. A skill that wins the draw and works stays active for
// several turns.
#include "training/rules/rules.h"

namespace Ikusei {

using Manager::IkuseiData::IkuSkillActivateType, Manager::IkuseiData::TrainingSkillEffectTable;

// In the order in which they are applied.
constexpr std::array triggerEffectType{
    IkuEffectType::Stamina,
    IkuEffectType::Condition,
    IkuEffectType::Param,
    IkuEffectType::Characteristic,
    IkuEffectType::CharacteristicUpToRank,
    IkuEffectType::SubEpisodeChance,
    IkuEffectType::EpisodeWeight,
};

// All three parts are read for the same id and level, so they always fit together. The owner and
// the counters are left alone; AddPartner sets the owner itself.
void SkillInfo::LookUp(Manager::IkuseiData::IkuSkillId id, int level) {
  data = Store().training_skill_data_table->GetSkillinfoByLevelt(id, level);
  effectList = Store().training_skill_effect_table->GetSkillinfoByLevelt(id, level);
  termList = Store().training_skill_terms_table->GetSkillinfoByLevelt(id, level);
}

// ---- the lottery

bool IkuseiDataManager::CheckSkillTermAndLottery(const SkillInfo& skill) {
  const PartnerType owner = skill.possessionPartnerCharacter;
  // A limit of 0 means no limit. The count rises when a period ends, in ResetActivatableSkill, not
  // when the skill wins the draw: with a limit of 2 the skill is refused once two periods are
  // over.
  if (skill.data.limit != 0 && skill.activationCount >= skill.data.limit) return false;
  // A skill without terms passes, as all_of is true for an empty list. The draw comes after this
  // test, so a skill whose terms fail takes no random number.
  if (!std::ranges::all_of(skill.termList, [&](const SkillTerm& term) { return CheckSkillTerm(term, owner); }))
    return false;
  const std::vector<int>& byJoinNum = skill.data.probability_array;
  // The chance is taken from the array if it has an entry for partnerIndex, otherwise from the
  // plain probability. With the entries 10, 20, 30, index 1 gives 20 and index 3 falls back. A
  // negative index becomes a huge number in the cast and falls back too.
  const auto index = size_t(State().partnerIndex);
  const int base = index < byJoinNum.size() ? byJoinNum[index] : skill.data.probability;
  // The owner's love raises or lowers the chance, and the fraction is cut off: a coefficient of
  // 1.5 and a base of 25 give 37.5, which counts as 37.
  const int prob = FloorToInt(PartnerCharacterLoveCoeff(GetPartnerCharacterLoveValue(owner)) * float(base));
  return RandomManager::Judge(IkuseiDebug::Current().SkillProbability100Percent ? 100 : prob);
}

// Draws each due skill that has not been drawn this turn. It is marked as checked whether it wins
// or loses, so asking again in the same turn can't give it a second chance. A skill that isn't due
// stays unmarked and can still be drawn later. Losing doesn't remove a key that is still active
// from an earlier turn.
void IkuseiDataManager::ExamineSkills(const std::function<bool(const SkillInfo&)>& isDue) {
  IkuseiDataStorage& run = storage();
  for (const auto& [key, skill] : run.skillInfoDic) {
    if (!isDue(skill) || run.checkedSkillIdxSet.contains(key)) continue;
    if (CheckSkillTermAndLottery(skill)) {
      run.activatableSkillKeySet.Add(key);
      Trace("activatable skill ID : {} Level : {}", int(skill.data.id), skill.data.level);
    }
    run.checkedSkillIdxSet.Add(key);
  }
}

// ---- effects that change what another rule computes

void IkuseiDataManager::CheckActivatableHappenEffectSkill(IkuEffectType effectType) {
  // One draw decides for the whole skill: if it has two such effects, the first request draws it
  // and the result also holds for the second.
  ExamineSkills([effectType](const SkillInfo& skill) { return skill.HasEffect(effectType); });
}

// Shows the matching effects of the active skills to visit, without drawing. If visit returns
// true, the skill counts as having worked this turn, which keeps it active in
// ResetActivatableSkill and starts its period in CheckSkillCutin. As the set is walked in place,
// visit must not activate skills.
void IkuseiDataManager::VisitSkillEffects(IkuEffectType effectType, const SkillVisit& visit) {
  IkuseiDataStorage& run = storage();
  for (const int key : run.activatableSkillKeySet) {
    const SkillInfo& skill = run.skillInfoDic.at(key);
    for (const SkillEffect& effect : skill.effectList)
      if (effect.effect_type == effectType && visit(effect, skill.possessionPartnerCharacter))
        run.activatedSkillIdxSet.Add(key);
  }
}

// The draw comes first, so that a skill that has just won takes part at once, together with those
// still active from earlier turns.
void IkuseiDataManager::ApplyHappenEffects(IkuEffectType effectType, const SkillVisit& visit) {
  CheckActivatableHappenEffectSkill(effectType);
  VisitSkillEffects(effectType, visit);
}

void IkuseiDataManager::ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result) {
  // Only a plain success can be raised; for other results the skills aren't even drawn and keep
  // their chance for this turn.
  if (result != CommuResultType::Success) return;
  ApplyHappenEffects(IkuEffectType::GreatSuccess, [&](const SkillEffect& effect, PartnerType owner) {
    // The owner must take part in this commu, and value1 is the chance of the effect itself, on
    // top of the draw that activated the skill. Each effect has its own try, even after another
    // one has raised the result.
    if (!Joins(owner, type) || !RandomManager::Judge(effect.value1)) return false;
    result = CommuResultType::GreatSuccess;
    return true;
  });
}

// Doesn't draw skills, since this effect is one of the trigger effects and ActivateSkill has drawn
// them at their timing. The values add up: a chance of 10 with two effects of 5 and 3 becomes 18.
void IkuseiDataManager::ChangeEpisodeProbBySkill(int& charaProb, int& spotProb) {
  VisitSkillEffects(IkuEffectType::SubEpisodeChance, [&](const SkillEffect& effect, PartnerType) {
    if (effect.value1 == int(EpisodeType::CharaSub)) charaProb += effect.value2;
    if (effect.value1 == int(EpisodeType::SpotSub)) spotProb += effect.value2;
    return true;
  });
}

// ---- effects that fire at a timing

Notices IkuseiDataManager::ActivateSkill() {
  // The timing is read once and kept in the lambda, so the draw and the application below go by
  // the same one. The caller must have set it before.
  const auto isNow = [timing = CurrentTiming()](const SkillInfo& skill) { return skill.data.trigger_time == timing; };
  // A skill that has only "happen" effects isn't drawn here even if its timing fits; it waits for
  // the rule that asks for it.
  ExamineSkills([&](const SkillInfo& skill) {
    return isNow(skill) &&
           std::ranges::any_of(triggerEffectType, [&](IkuEffectType type) { return skill.HasEffect(type); });
  });

  Notices notices;
  const OrderedSet<int> inForce = State().activatableSkillKeySet;  // gains may activate further skills
  for (const int key : inForce) {
    const SkillInfo& skill = State().skillInfoDic.at(key);
    // Skills still active from an earlier turn are in the set as well, and work again whenever
    // their timing comes round.
    if (!isNow(skill)) continue;
    // The types are the outer loop, so the effects of one skill follow the order of
    // triggerEffectType and not that of the table. Between skills the order of the set holds: all
    // effects of one come before those of the next.
    for (const IkuEffectType type : triggerEffectType)
      for (const SkillEffect& effect : skill.effectList)
        if (effect.effect_type == type && ApplyTriggerEffect(effect, notices)) storage().activatedSkillIdxSet.Add(key);
  }
  return notices;
}

// Returns whether the effect has worked.
bool IkuseiDataManager::ApplyTriggerEffect(const SkillEffect& effect, Notices& notices) {
  switch (effect.effect_type) {
    case IkuEffectType::Stamina:
      notices.push_back(AddStamina(effect.value1));
      break;
    case IkuEffectType::Condition:
      // value1 is the condition that the character must be in, with 0 for any, and value2 is the
      // new one. If it doesn't fit, this effect doesn't count as worked, though another effect of
      // the skill still may.
      if (effect.value1 != 0 && effect.value1 != int(Condition())) return false;
      notices.push_back(ChangeCondition(ConditionType(effect.value2)));
      break;
    case IkuEffectType::Param:
      AddParamBySkill(effect, notices);
      break;
    case IkuEffectType::Characteristic:
      // With -1 in value2 the characteristic is chosen by the type in value1; otherwise value2 is
      // its id.
      notices.push_back(effect.value2 == -1 ? AddCharacteristicFromType(CharacteristicType(effect.value1))
                                            : AddCharacteristic(CharacteristicId(effect.value2), false));
      break;
    case IkuEffectType::CharacteristicUpToRank:
      // The values are the other way round than in the case above: the type is in value2, and
      // value1 goes along as the second argument.
      notices.push_back(AddCharacteristicFromType(CharacteristicType(effect.value2), effect.value1));
      break;
    default:
      break;  // these are read when episodes are drawn
  }
  // This also holds for the effects on episodes: their skill counts as worked as soon as its
  // timing comes, before any episode is drawn.
  return true;
}

// Removes the notice about the gains of earlier skills, and returns these gains.
static std::optional<OrderedMap<ParamType, int>> TakeEarlierGains(Notices& notices, ParamValue current) {
  // There is either a notice for a single parameter or one for several. An empty result means that
  // no skill has reported such a gain yet, which is different from a gain of 0.
  auto earlier = std::ranges::find(notices, NoticeType::ParamAtSkill, &NoticeInfo::type);
  if (earlier == notices.end()) earlier = std::ranges::find(notices, NoticeType::ParamMultiple, &NoticeInfo::type);
  if (earlier == notices.end()) return {};

  OrderedMap<ParamType, int> gains;
  // This notice holds the value before the gain, so the gain is the difference from the present
  // value: 100 before and 112 now give 12.
  if (earlier->type == NoticeType::ParamAtSkill) {
    const auto param = ParamType(earlier->value1);
    gains.Add(param, current.GetVal(param) - earlier->value2);
  } else {
    const auto [before, after] = IkuseiUtil::ConvertCommuParamChange(*earlier);
    for (const ParamType param : IkuseiUtil::ConvertParamUpTypeList(earlier->text1))
      gains.Add(param, (after - before).GetVal(param));
  }
  notices.erase(earlier);
  return gains;
}

// All gains of one timing are shown in one notice, so earlier gains are undone and applied again together with the new
// one, each at least 1. A gain for all parameters has its own notice.
void IkuseiDataManager::AddParamBySkill(const SkillEffect& effect, Notices& notices) {
  // There are three cases: a gain for all parameters, the first gain of this timing, and a further
  // gain that is merged with the earlier ones.
  const auto target = ParamType(effect.value1);
  const int amount = effect.value2;
  if (effect.value1 == allParams) {
    const ParamValue before = GetCurrentParam();
    for (const ParamType param : ParamTypeList) AddCurrentParam(param, amount, ParamUpType::Skill, true, false);
    // The flags are computed from the amounts asked for, so they don't depend on what each
    // parameter has really gained.
    const int upFlags = IkuseiUtil::GetParamUpFlag({amount, amount, amount, amount, amount});
    notices.push_back(IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), upFlags));
    return;
  }

  ParamValue asked;
  // Modifiers apply just to the new amount. Earlier gains were measured after their modifiers, so
  // applying these again would raise them twice.
  const auto add = [&](ParamType param, int value, bool withModifiers) {
    AddCurrentParamByIndex(int(param), value, ParamUpType::Skill, withModifiers, false);
    asked.AddVal(param, value);
  };
  const auto earlier = TakeEarlierGains(notices, GetCurrentParam());
  if (!earlier) {
    const int before = GetCurrentParam(target);
    add(target, amount, true);
    notices.emplace_back(NoticeType::ParamAtSkill, target, before, GetCurrentParam(target));
    return;
  }

  // Example: an earlier skill took one parameter from 100 to 112, and this one gives 5 to another.
  // The first goes back to 100, then both gains are applied, 12 without modifiers and 5 with them,
  // and a single notice covers the two.
  for (const auto& [param, gain] : *earlier)
    AddCurrentParamByIndex(int(param), -gain, ParamUpType::Skill, false, false);
  // Must be read after the earlier gains are undone, or the notice would start at 112 instead of
  // 100 and lose the first gain.
  const ParamValue before = GetCurrentParam();
  for (const ParamType param : ParamTypeList) {
    if (param == target) add(param, amount, true);
    if (const int* gain = earlier->Find(param)) add(param, std::max(*gain, 1), false);
  }
  notices.push_back(IkuseiUtil::GetParamUpInfoMultiple(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(asked)));
}

// ---- periods

std::vector<SkillCutInInfo> IkuseiDataManager::CheckSkillCutin() {
  // Starts or continues the period of each skill that has worked this turn, and returns the
  // cut-ins to show. It must run before ResetActivatableSkill, which empties the set that is read
  // here.
  IkuseiDataStorage& run = storage();
  std::vector<SkillCutInInfo> cutIns;
  for (const int key : run.activatedSkillIdxSet) {
    run.activatingSkillIdxSet.Add(key);
    const SkillInfo& skill = run.skillInfoDic.at(key);
    // Add returns false for a key that is already in the set, so a skill is shown once in a
    // period; the key is removed when the period ends. Skills of other activation types are
    // skipped before they are entered.
    if (skill.data.activate_type != IkuSkillActivateType::active_skill || !run.displayedSkillCutInIdxSet.Add(key))
      continue;
    const PartnerType owner = skill.possessionPartnerCharacter;
    cutIns.push_back(
        {skill.data.skill_name,
         TrainingSkillEffectTable::GetValueReplacedDescription(skill.data.description, skill.effectList, true),
         GetPartnerCharacterCharaId(owner), owner});
    Trace("skill cut in id {} {}", int(skill.data.id), skill.data.skill_name);
  }
  return cutIns;
}

// A skill that hasn't worked in this turn is no longer active, but its period continues.
void IkuseiDataManager::ResetActivatableSkill() {
  IkuseiDataStorage& run = storage();
  for (auto& [key, skill] : run.skillInfoDic) {
    if (!run.activatedSkillIdxSet.contains(key)) run.activatableSkillKeySet.erase(key);
    if (!run.activatingSkillIdxSet.contains(key)) continue;
    // The turn in which the skill first worked counts as well: with a period of 3 and a first
    // effect in turn 5, the count is 1, 2 and 3 at the ends of turns 5, 6 and 7, and the period
    // ends with turn 7.
    ++skill.elapsedTurnCount;
    Trace("activated skill : {} elapsedTurn : {} data turn : {} data limit : {} skill level : {}", int(skill.data.id),
          skill.elapsedTurnCount, skill.data.turn, skill.data.limit, skill.data.level);
    if (skill.elapsedTurnCount < skill.data.turn) continue;
    skill.elapsedTurnCount = 0;
    ++skill.activationCount;
    run.activatableSkillKeySet.erase(key);
    run.activatingSkillIdxSet.erase(key);
    run.displayedSkillCutInIdxSet.erase(key);
  }
  // Emptied after the loop, which still needs to know what has worked. Clearing the checked keys
  // is what allows each skill a new draw in the next turn.
  run.activatedSkillIdxSet.clear();
  run.checkedSkillIdxSet.clear();
}

// Counts skills, not effects: one with two effects of this type counts once. It is enough that the
// skill has the type and has worked this turn, even if it was through another effect.
int IkuseiDataManager::GetActivateSkillCountByIkuEffectType(IkuEffectType effectType) {
  const IkuseiDataStorage& run = State();
  return int(std::ranges::count_if(run.activatedSkillIdxSet,
                                   [&](int key) { return run.skillInfoDic.at(key).HasEffect(effectType); }));
}

}  // namespace Ikusei
