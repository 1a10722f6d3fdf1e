/*
 * Plays whole runs at spot 54 and checks the ship's gauge, its ranks and the items that it picks
 * up. Training moves the gauge, the gauge gives the rank, and the rank decides what can be found.
 * A pick-up empties the gauge and puts the item to use for some turns, which
 * PlusItemProgressTurn() counts down. The last test goes through the server, which works out the
 * payment at the end of the run.
 */
#include "training/modes/ship/ship_data_manager.h"

#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/server/status.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Ship {
namespace {

using enum ShipCommandParttern;
using enum ShipCommandRank;

// Waits for an item that acts at once, and takes a good chance on a second find.
std::optional<StageResult> PickUpItems(ShipDataManager& data) {
  // No pick-up while an item is still at work, nor below Rank4, so a run lets the gauge climb to
  // the top rank first.
  if (data.IsInUseItem() || data.GetCurrentCommandRank() < Rank4) return {};
  // From a rate of 80 on, the way that draws on parameters is taken, otherwise the one that costs
  // stamina. If the chosen way is barred, the other is not tried.
  const ShipCommandParttern way = data.PickGreatSuccessRate() >= 80 ? RandomParam : CostStamina;
  if (!data.CanChoose(way)) return {};
  return Stages::EndAction(data, data.ExecPickUp(way));
}

class ShipTest : public ModeRunTest<ShipDataManager> {
 protected:
  ShipTest() : ModeRunTest(54, PickUpItems) {}

  static void Start(ShipDataManager& data) { data.StartRun(SetupAtLake()); }
  static RunSetup SetupAtLake() {
    RunSetup setup = SampleSetup(1);
    setup.resin_id = ResinId(54);
    return setup;
  }
  // Trains until the rank is exactly this one. The loop has no other end, so the rank has to lie
  // ahead of the ship.
  static void SailTo(ShipDataManager& data, ShipCommandRank rank) {
    while (data.GetCurrentCommandRank() != rank) data.SuccessedCommu(ParamType::Passion);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Ship, WholeRuns, ShipTest);

TEST_F(ShipTest, DirectionsAndRatesComeOutAsTheyShould) {
  // Above 0 a rank spans 30 points and includes its upper end: 30 is still Rank1 and 31 is Rank2.
  // Only an empty gauge is Rank0.
  for (const auto& [gauge, rank] : {std::pair(0, Rank0),
                                    {1, Rank1},
                                    {30, Rank1},
                                    {31, Rank2},
                                    {60, Rank2},
                                    {61, Rank3},
                                    {90, Rank3},
                                    {91, Rank4},
                                    {120, Rank4}})
    EXPECT_EQ(RankOf(gauge), rank) << gauge;
  // The rate is rounded up to the next ten: 151 of 300 is a little over 50 per cent and gives 60.
  // It stops at 100, and a requirement of 0 gives 0.
  for (const auto& [current, required, rate] :
       {std::tuple(150, 300, 50), {151, 300, 60}, {299, 300, 100}, {600, 300, 100}, {100, 0, 0}})
    EXPECT_EQ(GreatSuccessRate(current, required), rate) << current << " of " << required;
}

// The turn of the pick-up is free, also after a restart. A wait doubles the rest.
TEST_F(ShipTest, AnItemActsForItsTurns) {
  for (const bool waits : {false, true})
    for (const bool restarts : {false, true}) {
      ShipDataManager first, resumed;
      Start(first);
      SailTo(first, Rank3);
      if (waits) first.ExecPickUpWait();
      first.ExecPickUp(CostStamina);
      if (restarts) resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(first.Encode({}, false)), SetupAtLake());
      ShipDataManager& data = restarts ? resumed : first;
      // The item's own length comes from its first effect, so the test holds for whichever item
      // was found. An effect of 3 turns has to last 4 with the turn of the pick-up, and 7 after a
      // wait.
      const int turns = store.item_effect_table->GetInfo(data.GetMainItemInfo().id).front().key_value;
      int passed = 0;
      for (; data.IsInUseItem(); ++passed) data.PlusItemProgressTurn();
      EXPECT_EQ(passed, 1 + turns * (waits ? 2 : 1));
    }
}

// As the item's text promises, whatever the turn of the pick-up.
TEST_F(ShipTest, AnItemThatGivesACharacteristicGivesItInTheNextTurn) {
  for (const ItemID id : {ItemID(109), ItemID(110)}) {
    std::optional<ShipDataManager> data;
    // The item on offer is drawn at random, so new runs are started until the wanted one turns up.
    // emplace() throws the former run away, and nothing of it leaks into the next.
    do {
      data.emplace();
      Start(*data);
      SailTo(*data, Rank4);
    } while (data->GetMainItemInfo().id != id);
    data->ExecPickUp(CostStamina);
    size_t gifts = 0;
    // The turn of the pick-up is counted off before the first BeginAction(), so only later turns
    // are searched for the gift. Exactly one notice may come, however long the item stays in use.
    for (data->PlusItemProgressTurn(); data->IsInUseItem(); data->PlusItemProgressTurn())
      gifts += Stages::BeginAction(*data).size();
    EXPECT_EQ(gifts, 1u) << int(id);
  }
}

TEST_F(ShipTest, AWaitHoldsTheShipAndDoublesWhatItPicksUp) {
  ShipDataManager data;
  Start(data);
  SailTo(data, Rank1);
  // Both are read before the pick-up, which empties the gauge and may change the item on offer.
  const int gauge = data.SpecialCommandGauge(), count = data.GetMainItemInfo().count;
  data.ExecPickUpWait();
  // A success would normally move the gauge, as SailTo() relies on. After a wait it must not.
  data.SuccessedCommu(ParamType::Cool);
  EXPECT_EQ(data.SpecialCommandGauge(), gauge);
  EXPECT_FALSE(data.CanChoose(PickWait));
  data.ExecPickUp(CostStamina);
  EXPECT_EQ(data.GetSpecialCommandInfo().death_lake_items.at(0).second, 2 * count);
  EXPECT_EQ(data.SpecialCommandGauge(), 0);
  EXPECT_FALSE(data.IsWaiting());
  // The run has counted the drop, yet the number to send stays 0 for both kinds.
  EXPECT_EQ(data.DropNumN() + data.DropNumR(), 1);
  EXPECT_EQ(data.GetAPISendDropNum(DropItemType::Normal) + data.GetAPISendDropNum(DropItemType::Rare), 0);
}

// What was kept is paid once, at the run's end, with the normal finds first. When the ship has found more than it can
// now, since the constants have changed, the most that it can find counts.
TEST_F(ShipTest, TheServerPaysWhatTheShipCanFind) {
  Connect();
  server->Arrange(uid, [](Server::Call& call) { call.State<Server::Params>().rank = 30; });
  StartOnServer(54);
  ShipDataManager data;
  data.StartRun(RunSetup::FromStore());
  // Two special actions are reported with whatever finds the caller claims, in place of those that
  // the run has counted itself.
  const auto report = [&](std::vector<std::pair<int, int>> finds, bool endsRun) {
    Manager::IkuseiData::PartResultInfo info = data.GetPartResultInfo();
    info.action[KeyActionType::Special] = 2;
    info.specialCommandInfo.death_lake_items = std::move(finds);
    return Send(Manager::TrainingPartEndApi(info, endsRun));
  };
  const ModeConstants constant{SpecialCommandId::Ship};
  const Pick powder = PicksOf(Rank1, constant).front(), button = PicksOf(Rank2, constant).front();
  const auto held = [&] {
    int count = 0;
    // The count is read from the server's own state, so it shows what was really paid and not what
    // the client believes.
    server->Arrange(uid, [&](Server::Call& call) { count = call.State<Server::Items>().Count(powder.id); });
    return count;
  };
  const int before = held();
  Json reply;
  // The first three parts must leave the stock unchanged. The check stands before each report, so
  // the one in the fourth pass covers the third report.
  for (int part = 1; part <= 4; ++part) {
    if (part > 1) data.StartNextPart(IkuPartId(5400 + part));
    EXPECT_EQ(held(), before);
    // The rarer find is listed first and the powder is claimed three times over. The reply puts
    // the powder first, and only two of the three are paid.
    reply = report({{int(button.id), button.count}, {int(powder.id), 3 * powder.count}}, part == 4);
  }
  const auto& finds = reply["special_command_result"]["ship_get_items"].Items();
  ASSERT_EQ(finds.size(), 2u);
  EXPECT_EQ(finds[0].Int("id"), int(powder.id));
  EXPECT_EQ(held(), before + 2 * powder.count);
}

}  // namespace
}  // namespace Ikusei::Ship
