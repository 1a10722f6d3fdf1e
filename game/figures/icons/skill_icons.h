// The icons and texts of training skills. The icons lie in the atlas "iku_skill", which a screen loads beforehand.
#pragma once

#include "data/cards/card_abilities.h"
#include "data/training/skill_tables.h"
#include "engine/asset.h"

class Image;
class Sprite;

namespace InnerUtil {

using SkillEffect = Manager::IkuseiData::TrainingSkillEffectTable::Info;

int GetSkillNo(const SkillEffect& effect);                   // the number of its icon among those of its type
Asset<Sprite> GetIkuSkillSprite(const SkillEffect& effect);  // a missing icon is logged

void ShowSkillIcon(Image& image, Manager::CardSkill skill);
const std::string& NameOf(Manager::CardSkill skill);
std::string DescriptionOf(Manager::CardSkill skill);  // the text with the values of the skill's level, without colours

}  // namespace InnerUtil
