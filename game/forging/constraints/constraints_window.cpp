#include "forging/constraints/constraints_window.h"

#include "forging/constraints/constraint_texts.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"

namespace Forging {

using enum ConstraintGroupType;

void ConstraintLine::Show(const Constraints::Row& row, int maxMemberCount, std::optional<bool> isMet) {
  title->SetText(TitleOf(row.type));
  words->SetText(TextOf(row, maxMemberCount));
  clearMask->SetActive(isMet.value_or(false));
}

void ConstraintLine::Describe(Description& d) {
  using T = ConstraintLine;
  d.Members<&T::title, &T::words, &T::clearMask>();
}

void ConstraintsWindow::Add(const ForgingPartyInfo& info, const Constraints::Row& row, bool isMet) {
  Instantiate<ConstraintLine>(constraintParent.Get()).Show(row, info.stage.GetMaxMemberCount(), isMet);
}

void ConstraintsWindow::InitConditions(const ForgingPartyInfo& info) {
  using Test = bool (Constraints::*)(const Team&) const;
  constexpr std::pair<ConstraintGroupType, Test> tests[] = {
      {AwakeningCharacterRequest, &Constraints::CheckAwakingCharacterConstraint},
      {KuniRequest, &Constraints::CheckKuniConstraint},
      {CharacterRequest, &Constraints::CheckCharacterConstraint},
      {AttributeConstraint, &Constraints::CheckAttributeRequest}};
  heading->SetText("パーティの挑戦条件");
  const Constraints constraints = info.GetConstraints();
  const Team team = info.GetTeam();
  for (const auto& [type, test] : tests)
    if (const auto* row = constraints.Find(type)) Add(info, *row, (constraints.*test)(team));
  window->Open();
}

void ConstraintsWindow::InitNotAchieved(const ForgingPartyInfo& info, const Fighter& fighter) {
  using Test = bool (Constraints::*)(const Fighter&) const;
  constexpr std::pair<ConstraintGroupType, Test> tests[] = {
      {ScoreConstraint, &Constraints::CheckScoreConstraint},
      {RarityConstraint, &Constraints::CheckRarityConstraint},
      {AttributeConstraint, &Constraints::CheckAttributeConstraint}};
  heading->SetText("この覚醒キャラは条件を\n満たしていません");
  const Constraints constraints = info.GetConstraints();
  if (const auto* row = constraints.Find(FinalScoreConstraint))
    Add(info, *row, constraints.CheckFinalScoreConstraint(fighter));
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
