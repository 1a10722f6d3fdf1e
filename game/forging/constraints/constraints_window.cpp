/*
 * Turns a stage's constraints into lines of a window and marks those that are met. There are two
 * ways in: one tests the whole party, the other a single fighter. Both read the constraints from
 * the party info, test the rows that the stage has and hand each result to Add, which puts a new
 * line under a common parent. The window opens once the lines are in place. Lines are added and
 * not cleared, so an instance is meant to be filled once.
 */
#include "forging/constraints/constraints_window.h"

#include "cards/awakened/characters.h"
#include "engine/draw/image.h"
#include "forging/constraints/constraint_texts.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

namespace Forging {

using enum ConstraintGroupType;

void ConstraintLine::Show(const Constraints::Row& row, int maxMemberCount, std::optional<bool> isMet) {
  title->SetText(TitleOf(row.type));
  words->SetText(TextOf(row, maxMemberCount));
  // Without a value the mask stays off, just as for a condition that isn't met.
  clearMask->SetActive(isMet.value_or(false));
  // The size is tested before value4[0] is read below; a row with two forms hides the icon
  // together with its parent.
  const bool hasPicture = row.type == AwakeningCharacterRequest && row.value4.size() == 1;
  icon->object.Parent()->SetActive(hasPicture);
  if (hasPicture) ShowSprite(*icon, Awakened::IconNameOf(Manager::MissionCharaId(row.value4[0])));
}

void ConstraintLine::Describe(Description& d) {
  using T = ConstraintLine;
  d.Members<&T::title, &T::words, &T::icon, &T::clearMask>();
}

void ConstraintsWindow::Add(const ForgingPartyInfo& info, const Constraints::Row& row, bool isMet) {
  Instantiate<ConstraintLine>(constraintParent.Get()).Show(row, info.stage.GetMaxMemberCount(), isMet);
}

static bool HasForm(const Team& team, int form) {
  // Joining the positions gives one run of fighters, so the form counts wherever it stands.
  return std::ranges::any_of(team.positions | std::views::join,
                             [form](const Fighter& one) { return int(one.form) == form; });
}

void ConstraintsWindow::InitConditions(const ForgingPartyInfo& info) {
  using Test = bool (Constraints::*)(const Team&) const;
  // The order of this table is the order of the lines.
  constexpr std::pair<ConstraintGroupType, Test> tests[] = {{KuniRequest, &Constraints::CheckKuniConstraint},
                                                            {CharacterRequest, &Constraints::CheckCharacterConstraint},
                                                            {AttributeConstraint, &Constraints::CheckAttributeRequest}};
  heading->SetText("パーティの挑戦条件");
  const Constraints constraints = info.GetConstraints();
  const Team team = info.GetTeam();
  if (const auto* forms = constraints.Find(AwakeningCharacterRequest))  // each form has a line of its own
    for (const int form : forms->value4) {
      // A copy with a single id makes ConstraintLine::Show draw the picture. For example, value4
      // {3, 7} becomes two lines, {3} and {7}, each with its own mark.
      Constraints::Row line = *forms;
      line.value4 = {form};
      Add(info, line, HasForm(team, form));
    }
  // Find returns null for a type that the stage doesn't have, and no line is added for it.
  for (const auto& [type, test] : tests)
    if (const auto* row = constraints.Find(type)) Add(info, *row, (constraints.*test)(team));
  window->Open();
}

void ConstraintsWindow::InitNotAchieved(const ForgingPartyInfo& info, const Fighter& fighter) {
  using Test = bool (Constraints::*)(const Fighter&) const;
  // AttributeConstraint is tested here against one fighter; InitConditions tests the same row
  // against the team.
  constexpr std::pair<ConstraintGroupType, Test> tests[] = {
      {ScoreConstraint, &Constraints::CheckScoreConstraint},
      {RarityConstraint, &Constraints::CheckRarityConstraint},
      {AttributeConstraint, &Constraints::CheckAttributeConstraint}};
  heading->SetText("この覚醒キャラは条件を\n満たしていません");
  const Constraints constraints = info.GetConstraints();
  if (const auto* row = constraints.Find(FinalScoreConstraint))
    Add(info, *row, constraints.CheckFinalScoreConstraint(fighter));
  // A stage can have several parameter rows, so each is tested by itself and gets its own mark.
  for (const Constraints::Row& row : constraints.Parameters())
    Add(info, row, constraints.CheckParameterConstraint(fighter, row));
  for (const auto& [type, test] : tests)
    if (const auto* row = constraints.Find(type)) Add(info, *row, (constraints.*test)(fighter));
  window->Open();
}

void ConstraintsWindow::Close() { CloseAndDestroy(*window, object); }

void ConstraintsWindow::Describe(Description& d) {
  using T = ConstraintsWindow;
  d.Members<&T::window, &T::heading, &T::constraintParent, &T::Close>();
}

}  // namespace Forging
