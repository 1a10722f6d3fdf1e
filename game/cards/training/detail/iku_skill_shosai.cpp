/*
 * Fills a row with a skill's texts and, if wanted, its icon, then fits the height to the
 * description.
 */
#include "cards/training/detail/iku_skill_shosai.h"

#include "data/data_manager.h"
#include "data/training/skill_tables.h"
#include "figures/icons/skill_icons.h"
#include "resources/resource_manager.h"

namespace party {

using namespace Manager;

void IkuSkillShosai::Init(CardSkill skill, bool showsIcon) {
  const DataManager& store = Store();
  skill_name->SetText(store.training_skill_data_table->GetSkillinfoByLevelt(skill.id, skill.level).skill_name);
  skill_desc->SetText(SkillDescription(skill));
  skill_lv->SetText(fmt::format("Lv.{}", skill.level));
  skill_icon->object.SetActive(showsIcon);
  if (showsIcon)
    ShowIcon(skill);
  else
    words->Fill(16, 0, 16, 0);
  // The description has to be set before it is measured. With an icon the row never shrinks below
  // its present height: at 120, a text of 40 needs 96 and leaves 120, while one of 100 gives 156.
  const float least = showsIcon ? object.Size().y : 0;
  object.SetSize({object.Size().x, std::max(least, skill_desc->PreferredSize().y + rect_size_offset)});
}

void IkuSkillShosai::ShowIcon(CardSkill skill) {
  const auto show = [this, skill] { InnerUtil::ShowSkillIcon(*skill_icon, skill); };
  // The icon is drawn in the callback, once its atlas is available.
  ResourceManager::Instance()->GetSpriteFromSpriteAtlas("iku_skill", {*this, show});
}

void IkuSkillShosai::Describe(Description& d) {
  using T = IkuSkillShosai;
  d.Members<&T::words, &T::skill_name, &T::skill_desc, &T::skill_lv, &T::skill_icon, &T::rect_size_offset>();
}

}  // namespace party
