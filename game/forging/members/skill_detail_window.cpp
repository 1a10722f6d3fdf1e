/*
 * Lists the skills of a team's members for one position at a time. Init keeps a copy of the team,
 * disables the tabs that the stage doesn't use and calls OnTabButton itself to fill the first page
 * before the window opens. Later taps come through the same method, which rebuilds the rows from
 * the copy. Tab numbers, team positions and Awakened::IndexOf must all agree on one order.
 */
#include "forging/members/skill_detail_window.h"

#include "cards/awakened/character_views.h"
#include "data/data_manager.h"
#include "data/forging/stage.h"
#include "data/mission/mission_character_table.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

namespace Forging {

using Awakened::SkillType;

static const KnownComponent<MemberSkills> knownMemberSkills;

void MemberSkills::Show(const Fighter& fighter, bool isLeader) {
  const auto& form = Manager::Store().mission_character_table->GetInfo(fighter.form);
  ShowSprite(*icon, Awakened::IconNameOf(form.id));
  memberName->SetText(form.name);
  ShowFirst(stars->Children(), int(form.rarity));
  // Both the name and the panel use a level of at least 1, so a skill at level 0 is presented as
  // it would be at level 1, and one at level 3 as it is.
  const auto show = [&](party::SkillPanel& panel, Text& name, SkillType type, int level) {
    name.SetText(Awakened::LookOfSkill(form, type, std::max(1, level)).name);
    panel.Show(form, type, std::max(1, level));
  };
  leaderSkill->object.SetActive(isLeader);
  if (isLeader) show(*leaderSkill, *leaderSkillName, SkillType::ForgingLeader, fighter.leaderSkillLevel);
  show(*memberSkill, *memberSkillName, SkillType::ForgingMember, fighter.memberSkillLevel);
}

void MemberSkills::Describe(Description& d) {
  using T = MemberSkills;
  d.Members<&T::icon, &T::memberName, &T::leaderSkillName, &T::memberSkillName, &T::stars, &T::leaderSkill,
            &T::memberSkill>();
}

void SkillDetailWindow::Init(const Team& shown, const Stage& stage, MissionCharaPosition first) {
  team = shown;
  for (const MissionCharaPosition position : Stage::allPositions)
    SetUsable(tabButtons.at(Awakened::IndexOf(position))->Button(), stage.Uses(position));
  // A stage without positions makes at(0) throw when no first position is given.
  OnTabButton(int(Awakened::IndexOf(first == MissionCharaPosition::none ? stage.positions.at(0) : first)));
  window->Open();
}

void SkillDetailWindow::OnTabButton(int tab) {
  // Tapping the open tab again changes nothing. The initial -1 equals no tab, so the first call
  // gets through.
  if (saveTabId == tab) return;
  saveTabId = tab;
  SelectTab(tabButtons, tab);
  DestroyChildren(*rows);
  // Brings the list back to its origin, as the previous tab may have left it scrolled.
  rows->SetAnchoredPosition({});
  const Team::Members& members = team.positions.at(size_t(tab));
  // Slot 0 holds the leader. If it is empty, no other member moves up: whoever stands in slot 1 is
  // still shown without the leader's skill.
  for (size_t slot = 0; slot < members.size(); ++slot)
    if (members[slot].IsThere()) Instantiate<MemberSkills>(rows.Get()).Show(members[slot], slot == 0);
  noCharaText->SetActive(std::ranges::none_of(members, &Fighter::IsThere));
}

void SkillDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = SkillDetailWindow;
  d.Members<&T::tabButtons, &T::rows, &T::noCharaText, &T::OnTabButton>();
}

}  // namespace Forging
