/*
 * Finds the icon, name and description of a training skill in the master tables by its id and
 * level. An icon's name is built from the effect's type and a number from GetSkillNo, which for
 * one type depends on the skill's condition. Faults in the data open an error window, but the
 * functions still return a value.
 */
#include "figures/icons/skill_icons.h"

#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "resources/debug_error_util.h"
#include "resources/resource_manager.h"

using namespace Manager;
using namespace Manager::IkuseiData;
using DebugErrorUtil::ErrorNumber;

namespace InnerUtil {
namespace {

const auto& EffectsOf(CardSkill skill) {
  return Store().training_skill_effect_table->GetSkillinfoByLevelt(skill.id, skill.level);
}

const auto& DataOf(CardSkill skill) {
  return Store().training_skill_data_table->GetSkillinfoByLevelt(skill.id, skill.level);
}

// Returns the code of such a skill's only condition.
int CodeOfTerm(const SkillEffect& effect) {
  // Used when the condition is missing, so that an icon name can still be built after the report.
  constexpr int fallback = 2;
  const auto& terms = Store().training_skill_terms_table->GetSkillinfoByLevelt(effect.id, effect.level);
  const auto report = [&effect](std::string_view fault, const std::string& details) {
    DebugErrorUtil::OpenErrorWindow(ErrorNumber::MasterData, fmt::format("Skill27Error {} : e.id:{} e.lv:{}{}", fault,
                                                                         int(effect.id), effect.level, details));
  };
  if (terms.empty()) {
    report("no terms", "");
    return fallback;
  }
  const std::vector<int>& codes = terms[0].code;
  if (codes.empty()) {
    report("no code", fmt::format(" terms:{}", terms.size()));
    return fallback;
  }
  // Surplus terms or codes are reported, but the first code is still used.
  if (terms.size() > 1 || codes.size() > 1)
    report("terms count", fmt::format(" terms:{}, code:{}", terms.size(), codes.size()));
  return codes[0];
}

}  // namespace

int GetSkillNo(const SkillEffect& effect) {
  using enum IkuEffectType;
  switch (effect.effect_type) {
    case Param:
    case Characteristic:
    case CommuGain:
    case JoinedCommuGain:
    case ParamGain:
      return effect.value1;
    // This type takes its number from value2, unlike the ones above.
    case CharacteristicUpToRank:
      return effect.value2;
    case SecondGiveChance:
      return CodeOfTerm(effect);
    default:
      // The remaining types have a single icon, number 1.
      return 1;
  }
}

Asset<Sprite> GetIkuSkillSprite(const SkillEffect& effect) {
  // Type 3 with number 5 gives "iku_skill_3_5".
  const std::string name = fmt::format("iku_skill_{}_{}", int(effect.effect_type), GetSkillNo(effect));
  Asset<Sprite> sprite = ResourceManager::Instance()->GetSpriteDirect(name);
  if (!sprite)
    DebugErrorUtil::OpenErrorWindow(ErrorNumber::ResourceError,
                                    fmt::format("GetIkuSkillSprite Error : {} {}", int(effect.id), name));
  // The sprite is still empty here if the lookup failed, so callers must be able to cope with
  // that.
  return sprite;
}

void ShowSkillIcon(Image& image, CardSkill skill) {
  const auto& effects = EffectsOf(skill);
  // The first effect alone decides the icon. A skill without effects goes through the same lookup
  // with a default SkillEffect.
  image.SetSprite(GetIkuSkillSprite(effects.empty() ? SkillEffect() : effects.front()));
}

const std::string& NameOf(CardSkill skill) { return DataOf(skill).skill_name; }

std::string DescriptionOf(CardSkill skill) {
  // The text comes from the data table and the values put into it from the effect table, both for
  // the same id and level.
  return TrainingSkillEffectTable::GetValueReplacedDescription(DataOf(skill).description, EffectsOf(skill), false);
}

}  // namespace InnerUtil
