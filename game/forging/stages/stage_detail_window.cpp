/*
 * Shows one stage in a window with tabs for conditions, rival and rewards. Init keeps a copy of
 * the stage, fills the header and all tabs from it and from the store, and only then opens the
 * window. The button handlers work later from that copy and from the rival that ShowComputerParty
 * keeps, so both have to be set before a button is pressed.
 */
#include "forging/stages/stage_detail_window.h"

#include "data/data_manager.h"
#include "data/forging/constraint_group_table.h"
#include "data/forging/drop_tables.h"
#include "data/forging/stage_progress.h"
#include "data/forging/stage_tables.h"
#include "data/forging/stored_stages.h"
#include "data/forging/stored_tables.h"
#include "forging/constraints/constraints_window.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/leagues/forging_rule_window.h"
#include "forging/members/member_tile.h"
#include "forging/members/skill_detail_window.h"
#include "forging/stages/need_windows.h"
#include "forging/stages/stage_ways.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

// Indexes into both tabs and contents, whose order must agree with these numbers.
constexpr int conditionsTab = 0, rivalTab = 1, rewardsTab = 2;

// Every mode but limited is looked up among the trials. Limited stages need the campaign as well
// as the stage.
static bool IsCleared(const Stage& stage) {
  return stage.mode == Mode::limited ? Store().forging_limited_stages->IsCampaignStageClear(stage.campaign_id, stage.id)
                                     : Store().forging_trial_stages->IsStageClear(stage.id);
}

void StageDetailWindow::Init(const Stage& shown, bool mayStart) {
  // Has to come first: the Show methods below read the member, not the parameter.
  stage = shown;
  const Candidates candidates = Candidates::Of(stage);
  titleText->SetText(stage.mode == Mode::practice ? "訓練" : stage.name);
  forgingCommonHeaderView->Show(candidates);
  // One candidate place means that the place is settled, so its icon is shown. With several, the
  // icon for a random place appears instead.
  const bool isPlaceDrawn = candidates.places.size() == 1;
  ShowSprite(*placeIcon, isPlaceDrawn ? fmt::format("forging_place_icon_{}", candidates.places[0]) : "");
  placeRandomIcon->SetActive(!isPlaceDrawn);
  // The separator goes before every name but the first: A and B give "A・B", and a single A stays
  // "A".
  std::string names;
  for (const MissionCharaPosition position : stage.positions)
    names += fmt::format("{}{}", names.empty() ? "" : "・", Awakened::GetMissionCharaPositionName(position));
  positions->SetText(names);
  mpCost->SetText(std::to_string(stage.mp_cost));
  challengeButton->SetActive(mayStart);
  // Without the challenge button beside it, the close button moves to x = 0 and keeps its height.
  if (!mayStart) closeButton->SetAnchoredPosition({0, closeButton->AnchoredPosition().y});
  ruleButton->SetActive(stage.mode == Mode::limited);
  ShowConstraints();
  ShowComputerParty();
  ShowRewards();
  // Practice has no tab for conditions, so the window must start on the rewards there.
  tabs[conditionsTab]->object.SetActive(stage.mode != Mode::practice);
  OnTabButton(stage.mode == Mode::practice ? rewardsTab : conditionsTab);
  window->Open();
}

void StageDetailWindow::ShowConstraints() {
  const auto& groups = *Store().forging_constraint_group;
  const auto rows = groups.GetConstraintList(stage.constraint_group_id);
  // Judged by all rows, including the secret ones skipped below, so a stage with only a secret
  // condition doesn't claim to have none.
  noConditionsObj->SetActive(rows.empty());
  for (const auto& row : rows) {
    // An attribute condition with 0 in value2 is kept from the player.
    const bool isSecret = row.type == ConstraintGroupType::AttributeConstraint && row.value2 == 0;
    if (isSecret) continue;
    Instantiate<ConstraintLine>(constraintParent.Get()).Show(row, stage.GetMaxMemberCount(), {});
  }
  // Offers the list of needed characters under the same condition that CallNeedCharaWindow checks
  // before opening it.
  miniCharParentObj->SetActive(
      groups.GetConstraint(stage.constraint_group_id, ConstraintGroupType::AwakeningCharacterRequest) != nullptr);
}

void StageDetailWindow::ShowComputerParty() {
  tabs[rivalTab]->object.SetActive(stage.npc_party_id != Stage::none);
  // Without a computer party, the tab is hidden and rival stays untouched.
  if (stage.npc_party_id == Stage::none) return;
  // Kept as a member because OnSkillDetailButton shows the same team later.
  rival = ComputerRivalOn(stage);
  const auto powers = ForgingEvaluationPoints::Calculate(rival.team, stage.environment);
  totalPowerText->SetText(IntExtension::ToSeparate(powers.Average()));
  ShowTeam(*rivalParent, rival.team, powers);
}

void StageDetailWindow::ShowRewards() {
  DataManager& store = Store();
  const auto& first = store.reward_group_table->GetInfo(stage.first_reward_group_id);
  // The group of first rewards may be empty; its whole section is then hidden.
  firstRewardObject->SetActive(!first.info.empty());
  rewardClearMask->SetActive(IsCleared(stage));
  store.GetRewardItemList(first, firstRewardParent.Get());
  // Wraps the possible drops in a temporary reward group, so that the same function can list them
  // as the first rewards.
  store.GetRewardItemList(
      {.info = PossibleDrops(stage.drop_group_id, *store.forging_drop_group_table, *store.forging_drop_item_table)},
      dropParent.Get());
}

void StageDetailWindow::OnTabButton(int tab) {
  SelectTab(tabs, tab);
  ShowOnly(contents, tab);
}

void StageDetailWindow::CallNeedCharaWindow() {
  const auto* needed = Store().forging_constraint_group->GetConstraint(stage.constraint_group_id,
                                                                       ConstraintGroupType::AwakeningCharacterRequest);
  // value4 holds the ids of the requested awakened forms.
  if (needed) Instantiate<NeedMiniCharaWindow>(&object).Init(needed->value4);
}

void StageDetailWindow::OnSkillDetailButton() { Instantiate<SkillDetailWindow>(&object).Init(rival.team, stage); }
void StageDetailWindow::CallRuleButton() { OpenEventLeagueRule(object, stage.campaign_id); }
// GoToStage takes the stage by value, so the task doesn't depend on this window's copy while it
// waits for the server.
void StageDetailWindow::OnChallenge() { StartTask(GoToStage(stage)); }

void StageDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = StageDetailWindow;
  d.Members<&T::forgingCommonHeaderView, &T::titleText, &T::positions, &T::mpCost, &T::totalPowerText, &T::placeIcon,
            &T::placeRandomIcon, &T::tabs, &T::contents, &T::constraintParent, &T::noConditionsObj,
            &T::miniCharParentObj, &T::rivalParent, &T::firstRewardObject, &T::firstRewardParent, &T::rewardClearMask,
            &T::dropParent, &T::closeButton, &T::challengeButton, &T::ruleButton, &T::OnTabButton,
            &T::CallNeedCharaWindow, &T::OnSkillDetailButton, &T::CallRuleButton, &T::OnChallenge>();
}

}  // namespace Forging
