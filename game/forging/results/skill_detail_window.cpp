/*
 * Lists the skills of one position's fighters, a row for each who is there, and opens the window
 * once the rows are in place.
 */
#include "forging/results/skill_detail_window.h"

#include "cards/awakened/character_views.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

namespace Forging {

using Awakened::SkillType;

static const KnownComponent<SkillDetailRow> known;

void SkillDetailRow::Show(const Fighter& fighter, bool isLeader) {
  const auto& form = Manager::Store().mission_character_table->GetInfo(fighter.form);
  ShowSprite(*memberIcon, fmt::format("kakusei_chara_icon_{}", int(fighter.form)));
  memberName->SetText(form.name);
  // A level below 1 is shown as level 1: 0 becomes 1, while 3 stays 3.
  memberSkill->Show(form, SkillType::ForgingMember, std::max(1, fighter.memberSkillLevel));
  leaderSkill->object.SetActive(isLeader);
  if (isLeader) leaderSkill->Show(form, SkillType::ForgingLeader, std::max(1, fighter.leaderSkillLevel));
  // Takes the hidden leader skill's height and a gap of 10 off the row. A row of 200 with a skill
  // part of 60 shrinks to 130.
  if (!isLeader) object.SetSize(object.Size() - Vec2{0, leaderSkill->object.Size().y + 10});
}

void SkillDetailRow::Describe(Description& d) {
  using T = SkillDetailRow;
  d.Members<&T::memberIcon, &T::memberName, &T::leaderSkill, &T::memberSkill>();
}

void ForgingResultSkillDetailWindow::Open(const Team::Members& members) {
  for (size_t slot = 0; slot < members.size(); ++slot)
    if (members[slot].IsThere()) Instantiate<SkillDetailRow>(rows.Get()).Show(members[slot], slot == 0);
  window->Open();
}

void ForgingResultSkillDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&ForgingResultSkillDetailWindow::rows>();
}

}  // namespace Forging
