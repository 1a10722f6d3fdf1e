/*
 * Plays whole investigation runs with a player who sends partners out in pairs and otherwise
 * inspects now and then. The other tests take the rules one by one: the success chance, the choice
 * of leader and members, and the way of an investigation from discovery through departure to its
 * result. That last test saves while the partner is away and lets a second data manager finish, so
 * the outcome has to travel in the save.
 */
#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"
#include "training/modes/investigation/chousa_data_manager.h"

namespace Ikusei::Investigation {
namespace {

// Sends two free partners to each site, and inspects when that leads to an episode.
std::optional<StageResult> Investigate(ChousaDataManager& data) {
  if (data.InSubTurn()) return {};
  for (const auto& [kuni, country] : data.GetCountrySelectInfoDic()) {
    if (country.type != ChousaCountryType::Chousakouho) continue;
    // Comes before the selection, which is made for the shown country.
    data.SetShownCountry(kuni);
    std::vector<PartnerType> free = data.GetPartnerTypeList();
    // Partners who are still out at another site can't be sent again.
    std::erase_if(free, [&](PartnerType partner) { return std::ranges::count(data.GetChousachuuPartner(), partner); });
    if (free.size() < 2) continue;
    for (size_t i = 0; i < 2; ++i) data.selection.ChangePartnerSelected(free[i]);
    return Stages::ExecSpecial(data, false, [&] { return data.ExecChousa(); });
  }
  // Reached when no site could take two free partners. Inspecting uses up the turn, unlike sending
  // partners out, so it is kept to turns 4, 8, 12 and so on.
  if (data.Stamina() < 60 || !data.ExistsCharaSubEpi() || data.GetCurrentTurnSerialNumber() % 4 != 0) return {};
  return Stages::ExecSpecial(data, true, [&] { return data.ExecShisatsu(); });
}

class InvestigationTest : public ModeRunTest<ChousaDataManager> {
 protected:
  InvestigationTest() : ModeRunTest(51, Investigate) {}

  void CheckReply(const Json& reply) override {
    EXPECT_GT(reply["special_command_result"].Int("research_en_bonus"), 0);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Investigation, WholeRuns, InvestigationTest);

TEST_F(InvestigationTest, TheSuccessDependsOnTheSiteAndOnWhereTheMembersAreAtHome) {
  using enum KuniType;
  const ModeConstants constant(SpecialCommandId::Chousa);
  // Country, number of parameters, the leader's home, the other members' homes, and the chance in
  // percent. An empty leader means that nobody leads, while `none` is a leader without a home and
  // counts like one from elsewhere: south with three parameters gives 45 for both none and north,
  // but 60 for south.
  const std::tuple<KuniType, size_t, std::optional<KuniType>, std::vector<KuniType>, int> cases[] = {
      {north, 3, {}, {}, 40},    {central, 1, {}, {}, 60},           {south, 2, {}, {}, 40},
      {south, 3, south, {}, 60}, {south, 3, north, {}, 45},          {east, 3, east, {west, east}, 95},
      {south, 3, none, {}, 45},  {east, 1, east, {east, east}, 100}, {west, 3, {}, {west, east}, 70},
  };
  for (const auto& [country, params, leader, others, prob] : cases)
    EXPECT_EQ(GetSuccessProb(constant, country, params, leader, others), prob) << int(country) << params;
}

TEST_F(InvestigationTest, WhoeverLeadsIsReplacedByTheNextChoice) {
  using enum PartnerType;
  ChousaSelection selection(KuniType::east, {Partner1, Partner2, Partner4});
  // Partner3 isn't among the selectable partners and is passed over. Partner2 comes first and
  // leads, and Partner1 becomes a member.
  for (const PartnerType partner : {Partner2, Partner3, Partner1}) selection.ChangePartnerSelected(partner);
  EXPECT_EQ(selection.Members(), (std::vector{Partner2, Partner1}));
  // Choosing a selected partner again removes them. Partner1 isn't promoted, so the lead stays
  // open until Partner4 is chosen.
  selection.ChangePartnerSelected(Partner2);
  EXPECT_EQ(selection.selectLeader, None);
  selection.ChangePartnerSelected(Partner4);
  EXPECT_EQ(selection.Members(), (std::vector{Partner4, Partner1}));
}

TEST_F(InvestigationTest, PartnersAreAwayForTheSitesTurnsAndKeepTheOutcome) {
  ChousaDataManager run;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(51);
  run.StartRun(setup);
  const auto discover = [&] {
    // Each draw gives 0 while this lives, which makes the site turn up.
    const RandomManager::Source dice([](int) { return 0; });
    run.SuccessedCommu(ParamType::Cool);
  };
  discover();
  ASSERT_TRUE(run.FindSite(KuniType::central));
  run.SetShownCountry(KuniType::central);
  // The site is there, but nobody has been selected yet.
  EXPECT_FALSE(run.CanChousa());
  run.selection.ChangePartnerSelected(PartnerType::Partner1);
  {
    // Decides the outcome at departure; the source is gone before the run is saved and resumed.
    const RandomManager::Source success([](int) { return 0; });
    run.ExecChousa();
  }
  EXPECT_EQ(run.GetChousachuuPartner(), std::vector{PartnerType::Partner1});
  EXPECT_FALSE(run.IsForceOutCommuSpecialCommandData(PartnerType::Partner1));  // back at the next choice
  EXPECT_EQ(run.ChousaGauge(), 12);

  ChousaDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(run.Encode({}, true)), setup);
  const int before = resumed.GetCurrentParam(ParamType::Passion);
  const Notices notices = resumed.ExecSpecialCommandProcessOnStartActionSelect();
  // No draws are fixed here, so the success must come from the save.
  EXPECT_EQ(notices.at(0).value1, int(ChosuaNoticeType::SuccessCutIn));
  EXPECT_GE(resumed.GetCurrentParam(ParamType::Passion), before + 6);
  // Departure brought 12, and the success adds 20.
  EXPECT_EQ(resumed.ChousaGauge(), 32);
  EXPECT_EQ(resumed.GetSpecialCommandInfo().survey_success_count, 1);
  EXPECT_EQ(resumed.GetCountrySelectInfoDic().Get(KuniType::central).type, ChousaCountryType::NoDiscoverd);
}

}  // namespace
}  // namespace Ikusei::Investigation
