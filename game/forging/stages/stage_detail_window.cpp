#include "forging/stages/stage_detail_window.h"

#include "data/data_manager.h"
#include "data/forging/drop_tables.h"
#include "data/forging/evaluation.h"
#include "data/forging/stage_tables.h"
#include "forging/constraints/constraints_window.h"
#include "forging/formation/formation_edit_view.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/stages/stage_ways.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

static Candidates CandidatesOf(const Stage& stage) {
  if (stage.environment.IsDrawn()) return Candidates::Of(stage.environment);
  return Candidates::Of(Store().forgingLimitedStageTable->GetStageInfo(stage.campaign_id, stage.id));
}

void StageDetailWindow::Init(const Stage& shown, bool mayStart) {
  stage = shown;
  const Candidates candidates = CandidatesOf(stage);
  stageName->SetText(stage.mode == Mode::practice ? "訓練" : stage.name);
  forgingCommonHeaderView->Show(candidates);
  ShowSprite(*placeIcon,
             candidates.places.size() == 1 ? fmt::format("forging_place_icon_{}", candidates.places[0]) : "");
  std::string names;
  for (const MissionCharaPosition position : stage.positions)
    names += fmt::format("{}{}", names.empty() ? "" : "・", Awakened::GetMissionCharaPositionName(position));
  positions->SetText("編成：" + names);
  mpCost->SetText(fmt::format("消費MP {}", stage.mp_cost));
  startButton->SetActive(mayStart);
  ShowConstraints();
  ShowRivals();
  ShowRewards();
  window->Open();
}

void StageDetailWindow::ShowConstraints() {
  const auto rows = Store().forging_constraint_group->GetConstraintList(stage.constraint_group_id);
  noConstraints->SetActive(rows.empty());
  for (const auto& row : rows)
    Instantiate<ConstraintLine>(constraintParent.Get()).Show(row, stage.GetMaxMemberCount(), {});
}

void StageDetailWindow::ShowRivals() {
  if (stage.npc_party_id == Stage::none) return rivalPower->SetText("ほかの賢者のパーティ");
  const ForgingNpcPartyTable& parties =
      stage.mode == Mode::limited ? static_cast<const ForgingNpcPartyTable&>(*Store().forgingLimitedNpcPartyTable)
                                  : *Store().forging_trial_npc_party_table;
  const Rival rival = parties.GetRival(stage.npc_party_id);
  const auto powers = ForgingEvaluationPoints::Calculate(rival.team, stage.environment);
  rivalPower->SetText("総合パワー " + IntExtension::ToSeparate(powers.Average()));
  for (const MissionCharaPosition position : stage.positions)
    for (size_t slot = 0; slot < 3; ++slot)
      Instantiate<RivalTile>(rivalParent.Get()).Show(rival.team.At(position)[slot], powers.At(position)[slot]);
}

void StageDetailWindow::ShowRewards() {
  Store().GetRewardItemList({.info = PossibleDrops(stage.drop_group_id)}, dropParent.Get());
  Store().GetRewardItemList(Store().reward_group_table->GetInfo(stage.first_reward_group_id), rewardParent.Get());
}

void StageDetailWindow::Close() { CloseAndDestroy(*window, object); }

void StageDetailWindow::Start() { StartTask(GoToStage(stage)); }

void StageDetailWindow::Describe(Description& d) {
  using T = StageDetailWindow;
  d.Members<&T::window, &T::forgingCommonHeaderView, &T::stageName, &T::positions, &T::rivalPower, &T::mpCost,
            &T::placeIcon, &T::constraintParent, &T::noConstraints, &T::rivalParent, &T::dropParent, &T::rewardParent,
            &T::startButton, &T::Close, &T::Start>();
}

}  // namespace Forging
