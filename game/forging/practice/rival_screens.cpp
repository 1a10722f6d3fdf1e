/*
 * Shows the list of rivals and, after a tap on one of them, a second screen with that rival's
 * whole party, from which the battle starts. The rivals come from the store, from one of two picks
 * that the stage's mode selects. Each tap hands a copy of the rival to the second screen, so a new
 * pick leaves an open decision as it was. Both screens switch their button off before they start a
 * task and on again when it comes back.
 */
#include "forging/practice/rival_screens.h"

#include "battle/mp_meter.h"
#include "data/battle/leagues.h"
#include "data/data_manager.h"
#include "data/forging/picks.h"
#include "forging/formation/battle_start.h"
#include "forging/formation/formation_edit_view.h"
#include "forging/header/forging_common_header_view.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/forging_api.h"
#include "net/post_with_retry.h"
#include "util/storage/pp_keys.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

void OpenRivalList(Object& parent, const ForgingPartyInfo& info, Callback<> closed) {
  Instantiate<TrainingRivalListView>(&parent).Init(info, std::move(closed));
}

// Refers to the store's own list, so the result must not be kept across a new pick.
static const std::vector<Rival>& RivalsFor(const Stage& stage) {
  return stage.mode == Mode::limited ? Store().forging_limited_rival_pick_info->rival_list
                                     : Store().forging_practice_rival_pick->rival_list;
}

// ---- a rival

static bool HasBonus(const Rival& rival, const ForgingPartyInfo& info, int power) {
  // A limited rival brings its flag along; for practice, the table compares the two averages.
  if (info.stage.mode == Mode::limited) return rival.higher_flag;
  return Store().practice_winner_evaluation_ratio_bonus_table->HasBonus(info.CalcTotalPowerAverage(), power);
}

void RivalRow::Show(const Rival& rival, const ForgingPartyInfo& info, Callback<> onTap) {
  tap = std::move(onTap);
  object.SetName(fmt::format("Rival{}", rival.no));
  const auto powers = ForgingEvaluationPoints::Calculate(rival.team, info.stage.environment);
  // The row's picture is the first member of the rival's leading position, with the power from the
  // same place in the calculation.
  const MissionCharaPosition leading = powers.LeadingPosition();
  leader->Show(rival.team.At(leading)[0], powers.At(leading)[0]);
  playerName->SetText(EscapeTags(rival.player_name));
  power->SetText("総合パワー " + IntExtension::ToSeparate(powers.Average()));
  // A rank of 0 means that there is none, so the label is hidden.
  winnerRank->object.SetActive(rival.practice_winner_rank > 0);
  winnerRank->SetText(fmt::format("訓練ウィナーランク {}", rival.practice_winner_rank));
  bonusMark->SetActive(HasBonus(rival, info, powers.Average()));
}

void RivalRow::Describe(Description& d) {
  using T = RivalRow;
  d.Members<&T::leader, &T::playerName, &T::power, &T::winnerRank, &T::bonusMark, &T::OnTap>();
}

// ---- the list

void TrainingRivalListView::Init(const ForgingPartyInfo& party, Callback<> onClosed) {
  info = party;
  closed = std::move(onClosed);
  forgingCommonHeaderView->SetupHeaderInfo(info.stage.environment);
  ownPower->SetText("自分の総合パワー " + IntExtension::ToSeparate(info.CalcTotalPowerAverage()));
  ShowRivals();
  window->Open();
}

void TrainingRivalListView::ShowRivals() {
  // Old rows go first, because a refresh comes through here again and would otherwise append to
  // them.
  DestroyChildren(*list);
  for (const Rival& rival : RivalsFor(info.stage))
    Instantiate<RivalRow>(list.Get()).Show(rival, info, {*this, [this, rival] {
                                                           // The lambda holds its own copy of the rival, since
                                                           // the loop's reference points into the store.
                                                           Instantiate<TrainingRivalDecideView>(&object).Init(info,
                                                                                                              rival);
                                                         }});
}

Task<> TrainingRivalListView::PickAnew() {
  const Stage& stage = info.stage;
  const bool isPicked = co_await PostWithRetry(
      stage.mode == Mode::limited
          ? ApiRecord(ForgingLimitedRivalPickAPI(stage.campaign_id, stage.id, info.party.members))
          : ApiRecord(ForgingPracticeRivalPickAPI(info.party.party_no, true)));
  // After a failed pick the old rows stay, and the button comes back in both cases.
  if (isPicked) ShowRivals();
  SetUsable(*refreshButton, true);
}

void TrainingRivalListView::OnRefresh() {
  // Off before the task starts, so that a second tap cannot begin another pick meanwhile.
  SetUsable(*refreshButton, false);
  StartTask(PickAnew());
}

void TrainingRivalListView::Close() {
  // Called first, as the callback is a member of the object that the next line destroys.
  closed();
  CloseAndDestroy(*window, object);
}

void TrainingRivalListView::Describe(Description& d) {
  using T = TrainingRivalListView;
  d.Members<&T::window, &T::forgingCommonHeaderView, &T::ownPower, &T::list, &T::refreshButton, &T::OnRefresh,
            &T::Close>();
}

// ---- the decision

void TrainingRivalDecideView::Init(const ForgingPartyInfo& party, const Rival& chosen) {
  info = party;
  rival = chosen;
  playerName->SetText(EscapeTags(rival.player_name));
  const auto powers = ForgingEvaluationPoints::Calculate(rival.team, info.stage.environment);
  ownPower->SetText(IntExtension::ToSeparate(info.CalcTotalPowerAverage()));
  rivalPower->SetText(IntExtension::ToSeparate(powers.Average()));
  // Three tiles for each position of the stage, so three positions give nine. Member and power
  // share the same indices and must stay paired.
  for (const MissionCharaPosition position : info.stage.positions)
    for (size_t slot = 0; slot < 3; ++slot)
      Instantiate<RivalTile>(members.Get()).Show(rival.team.At(position)[slot], powers.At(position)[slot]);
  mpMeter->Init(info.stage.mp_cost,
                info.stage.mode == Mode::limited ? Util::PPKeys::LimitStageAllSkip : Util::PPKeys::TrainingAllSkip);
  window->Open();
}

// Whatever fails, the screen stays usable.
Task<> TrainingRivalDecideView::Fight() {
  co_await StartBattle({.stage = info.stage, .own = info.GetTeam(), .rival = rival, .party_no = info.party.party_no});
  SetUsable(*startButton, true);
}

void TrainingRivalDecideView::Start() {
  // A refusal returns while the button is still on, so the player can try again.
  if (!mpMeter->CheckStart()) return;
  SetUsable(*startButton, false);
  StartTask(Fight());
}

void TrainingRivalDecideView::Close() { CloseAndDestroy(*window, object); }

void TrainingRivalDecideView::Describe(Description& d) {
  using T = TrainingRivalDecideView;
  d.Members<&T::window, &T::playerName, &T::ownPower, &T::rivalPower, &T::members, &T::mpMeter, &T::startButton,
            &T::Start, &T::Close>();
}

}  // namespace Forging
