/*
 * Shows a rival's team, with its powers calculated for the given stage, and leads on to the skills
 * of its members. Init must come first, since the skill button works from the stage and rival kept
 * there.
 */
#include "forging/practice/rival_detail_window.h"

#include "data/forging/stored_tables.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/members/member_tile.h"
#include "forging/members/skill_detail_window.h"
#include "framework/windows/z8_window.h"
#include "util/text.h"

namespace Forging {

void TrainingRivalDetailWindow::Init(const Stage& where, const Rival& shown) {
  stage = where;
  rival = shown;
  // One calculation feeds both the average and the tiles, so the total always matches the members
  // listed below it.
  const auto powers = ForgingEvaluationPoints::Calculate(rival.team, stage.environment);
  forgingCommonHeaderView->SetupHeaderInfo(stage.environment);
  rivalPartyNameText->SetText(rival.player_name);
  totalPowerText->SetText(IntExtension::ToSeparate(powers.Average()));
  ShowTeam(*rows, rival.team, powers);
  window->Open();
}

void TrainingRivalDetailWindow::OnSkillDetailButton() {
  // No position is named, so the skill window opens at the first one that the stage uses. The new
  // window sits under this one.
  Instantiate<SkillDetailWindow>(&object).Init(rival.team, stage);
}

void TrainingRivalDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = TrainingRivalDetailWindow;
  d.Members<&T::forgingCommonHeaderView, &T::rivalPartyNameText, &T::totalPowerText, &T::rows,
            &T::OnSkillDetailButton>();
}

}  // namespace Forging
