/*
 * Plays whole limited-spot runs with a player who sends out one partner at a time with three
 * baskets. A DeparturePlan collects places, partners and baskets, and nothing leaves the stock
 * until DeparturePartner takes the plan. The tests cover the plan alone, the return of partners
 * over the following action selects, also after a resume, and the shell's countdown at the end of
 * turns.
 */
#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"
#include "training/modes/limitedspot/limited_spot_data_manager.h"

namespace Ikusei::LimitedSpot {
namespace {

using Place = LimitedSpotParamPlace;

// Sends a partner with three baskets to the place of their card, or to the shell.
std::optional<StageResult> SendOut(LimitedSpotDataManager& data) {
  // Three baskets keep a partner away for three turns, so departures stop when no more than three
  // remain. Before the last part, the 12 turns of the next one count as well.
  const int turnsLeft = data.GetTurnRemainingNum() + (data.IsLastPart() ? 0 : 12);
  if (data.InSubTurn() || data.LimitedSpotItemCount() < 3 || turnsLeft <= 3) return {};
  DeparturePlan plan = data.NewPlan();
  for (const PartnerType partner : data.GetPartnerTypeList()) {
    // The cast needs parameter types and places to share their values.
    plan.SetSelectPlace(plan.IsSelectable(Place::Special) ? Place::Special : Place(data.GetPartnerParamType(partner)));
    // Skips partners who are away, and places that already have somebody.
    if (!plan.IsAtHome(partner) || plan.Current().partner != PartnerType::None) continue;
    plan.SetSelectPartner(partner);
    // Selecting the partner has already packed one basket, so two more make three.
    for (int more = 0; more < 2; ++more) plan.SetSelectItem(1);
    return Stages::ExecSpecial(data, false, [&] { return Notices{data.DeparturePartner(plan)}; });
  }
  return {};
}

class LimitedSpotTest : public ModeRunTest<LimitedSpotDataManager> {
 protected:
  LimitedSpotTest() : ModeRunTest(64, SendOut) {}
};

INSTANTIATE_TYPED_TEST_SUITE_P(LimitedSpot, WholeRuns, LimitedSpotTest);

TEST(DeparturePlanTest, PartnersMoveWithTheirBaskets) {
  using enum PartnerType;
  DeparturePlan plan({Place::Special, Place::Happy, Place::Cool}, {Partner1, Partner3}, 4);
  EXPECT_EQ(plan.currentSelectingPlace, Place::Happy);
  // Passion isn't among the plan's places and Partner2 isn't at home, so neither call selects
  // anything.
  plan.SetSelectPlace(Place::Passion);
  plan.SetSelectPartner(Partner2);
  EXPECT_FALSE(plan.GetCanExecSpecialCommand());

  plan.SetSelectPartner(Partner1);
  plan.SetSelectItem(-1);  // one stays
  // Starts at one basket and stops at the four in stock, whatever is asked beyond that.
  for (int i = 0; i < 5; ++i) plan.SetSelectItem(1);
  EXPECT_EQ(plan.Current().itemCount, 4);
  plan.SetSelectPlace(Place::Cool);
  plan.SetSelectPartner(Partner3);  // no basket is left
  EXPECT_EQ(plan.Current().partner, None);
  // Partner1 moves from Happy to Cool and takes all four baskets along.
  plan.SetSelectPartner(Partner1);
  EXPECT_EQ(plan.Current().itemCount, 4);
  EXPECT_EQ(plan.SelectingInfoDic().Get(Place::Happy).partner, None);
  // Choosing the partner again at the same place takes them out of the plan and frees the baskets.
  plan.SetSelectPartner(Partner1);
  EXPECT_EQ(plan.GetAmountSelectingItem(), 0);
  // Without a basket even a partner at home can't be selected.
  EXPECT_FALSE(DeparturePlan({Place::Cool}, {Partner1}, 0).CanSelectPartner(Partner1));
}

TEST_F(LimitedSpotTest, PartnersAreAwayATurnForEachBasket) {
  LimitedSpotDataManager run;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(64);
  run.StartRun(setup);
  {
    const RandomManager::Source first([](int) { return 0; });
    // One success more than needed, to show that the stock stops at its maximum.
    for (int i = 0; i < 6; ++i) run.SuccessedCommu(ParamType::Cool);
    EXPECT_EQ(run.LimitedSpotItemCount(), MaxLimitedSpotItemCount);
    run.ExecSpecialCommandProcessOnStartActionSelect();  // the shell is washed up
  }
  DeparturePlan plan = run.NewPlan();
  plan.SetSelectPlace(Place::Special);
  plan.SetSelectPartner(PartnerType::Partner1);
  plan.SetSelectPlace(Place::Pride);
  plan.SetSelectPartner(PartnerType::Partner2);
  plan.SetSelectItem(1);
  EXPECT_EQ(run.DeparturePartner(plan).text1, "2#1");
  EXPECT_EQ(run.AppearRandomAreaState(), RandomParamPlaceState::Used);
  // One basket went with Partner1 and two with Partner2, which leaves two of five.
  EXPECT_EQ(run.LimitedSpotItemCount(), 2);
  // One basket brings Partner1 back by the next action select, while two keep Partner2 out of it.
  EXPECT_FALSE(run.IsForceOutCommuSpecialCommandData(PartnerType::Partner1));
  EXPECT_TRUE(run.IsForceOutCommuSpecialCommandData(PartnerType::Partner2));

  LimitedSpotDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(run.Encode({}, true)), setup);
  // The highest draw rules out chance extras, so that the sum below is exact.
  const RandomManager::Source nothingMore([](int sides) { return sides - 1; });
  const int before = resumed.GetCurrentParamSum();
  EXPECT_EQ(resumed.ExecSpecialCommandProcessOnStartActionSelect().at(0).text1, "1");
  EXPECT_EQ(resumed.GetCurrentParamSum(), before + 5 * (3 + 3));
  EXPECT_EQ(resumed.GetDepartureCharacters(), std::vector{PartnerType::Partner2});
  // The second start brings Partner2 back after two baskets, and a third has nobody left to
  // return.
  EXPECT_EQ(resumed.ExecSpecialCommandProcessOnStartActionSelect().at(0).text1, "2");
  EXPECT_TRUE(resumed.ExecSpecialCommandProcessOnStartActionSelect().empty());
}

// The countdown is a part of the turn's end: a run that is resumed behind it doesn't count again.
TEST_F(LimitedSpotTest, TheShellLeavesAfterItsTurns) {
  LimitedSpotDataManager run;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(64);
  run.StartRun(setup);
  run.RebuildTurnData();
  {
    const RandomManager::Source first([](int) { return 0; });
    run.ExecSpecialCommandProcessOnStartActionSelect();
  }
  // Three turn ends count 2, 1, 0. The player is told at 0, when the shell leaves.
  for (int left = 2; left >= 0; --left) {
    const StageResult end = Stages::OnEndTurn(run);
    EXPECT_EQ(run.ProgressRandomAreaTurn(), left);
    const bool isTold = !end.notices.empty() && end.notices[0].type == NoticeType::SpecialCommand;
    EXPECT_EQ(isTold, left == 0);
  }
  EXPECT_EQ(run.AppearRandomAreaState(), RandomParamPlaceState::DisAppear);
}

}  // namespace
}  // namespace Ikusei::LimitedSpot
