/*
 * Looks up a skill by level and puts the numbers of its effects into the description.
 * GetSkillinfoByLevel fills in a copy, so the table keeps its placeholders for the next call.
 */
#include "data/mission/mission_skill_tables.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

using StorySelectData::MissionSkillTable;

// ---- names and descriptions

MissionSkillTable::Info MissionSkillTable::GetSkillinfoByLevel(MissionSkillId id, int level) const {
  const std::vector<Info>& levels = dict.Get(id);
  const Info* found = FindRow(levels, &Info::level, level);
  if (!found) return levels.empty() ? Info() : levels[0];
  Info skill = *found;
  ConvertDescriptionText(skill);
  return skill;
}

void MissionSkillTable::ConvertDescriptionText(Info& single_data) {
  // The effects are found by the row's own id and level, so both must be set before the call.
  const auto& effects = Store().mission_skill_effect_table->GetSkillinfoByLevelt(single_data.id, single_data.level);
  if (effects.empty()) return;
  const auto fill = [&text = single_data.description](std::string_view placeholder, auto value) {
    text = Strings::Replace(text, placeholder, fmt::format("{}", value));
  };
  // With effect values 20 and 5, "#1" becomes "20" and "#2" becomes "5". A skill with a single
  // effect leaves "#2" untouched.
  fill("#1", effects[0].effect_value);
  if (effects.size() > 1) fill("#2", effects[1].effect_value);
  fill("#X", effects[0].probability);
  fill("#M", effects[0].limit_num);
}

}  // namespace Manager
