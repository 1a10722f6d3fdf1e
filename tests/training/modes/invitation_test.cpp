/*
 * Plays whole invitation runs with a player who waits for the last cat slot to fill before
 * inviting. The server check compares the cards' experience before and after the report with the
 * sums in the reply. The remaining tests cover who receives a cat, and one cat's way from item to
 * commu button to slot, then to a partner who joins and earns a bonus.
 */
#include <numeric>

#include "server/cards/cards.h"
#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"
#include "training/modes/invitation/osasoi_data_manager.h"

namespace Ikusei::Invitation {
namespace {

class InvitationTest : public ModeRunTest<OsasoiDataManager> {
 protected:
  InvitationTest()
      : ModeRunTest(56, [](OsasoiDataManager& data) -> std::optional<StageResult> {
          // The last slot stands for all of them, since cats fill the slots from the front. A
          // running invitation has to end before the next.
          if (data.InSubTurn() || data.DuringOsasoi() || data.HaveCats().back().type == CatType::None) return {};
          return Stages::EndAction(data, data.ExecOsasoi());
        }) {}

  // What the partners earn more.
  int Worth(OsasoiDataManager& data) override {
    int bonus = 0;
    for (const PartnerType partner : data.RewardedPartners()) bonus += data.SpecialBonus(partner);
    return bonus;
  }

  void CheckReply(const Json& reply) override {
    const auto bonuses = Server::FromJson<std::vector<int>>(reply["special_command_result"]["invite_card_exp_bonuses"]);
    EXPECT_EQ(bonuses.size(), 4u);
    EXPECT_GT(std::ranges::max(bonuses), 0);

    // The result counts up to what the cards have now.
    int gained = 0;
    // The reply holds the experience before the payment by card row, so the present values are
    // read from the server's own state.
    server->Arrange(uid, [&](Server::Call& call) {
      for (const auto& [row, before] : reply["before"]["card_exps"].Members())
        gained += call.State<Server::Cards>().Find(std::stoi(row))->exp - before.Int();
    });
    // The partner share is paid once per bonus entry, four times in all. With 100 for the
    // scenario, 10 per partner and bonuses of 0, 0, 5 and 12, the cards gain 100 + 40 + 17 = 157.
    EXPECT_EQ(gained, reply.Int("scenario_card_exp") + std::ssize(bonuses) * reply.Int("partner_chara_exp") +
                          std::accumulate(bonuses.begin(), bonuses.end(), 0));
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Invitation, WholeRuns, InvitationTest);

TEST_F(InvitationTest, CatsGoToThoseWhoGainFromThemAndSeldomJoin) {
  using enum PartnerType;
  const Cat rare{CatType::R, ParamType::Cool}, normal{CatType::N, ParamType::Happy}, none;
  const std::vector<CatGuest> guests{{Partner1, ParamType::Cool, 80, false},
                                     {Partner2, ParamType::Cool, 60, false},
                                     {Partner3, ParamType::Happy, 20, true},
                                     {Partner4, ParamType::Relax, 74, false}};
  const RandomManager::Source first([](int) { return 0; });
  // The rare cat is handed out first although it is listed second, and goes to Partner2 with 60.
  // The normal one goes to Partner4 with 74 before Partner1 with 80. Partner3 is left out by the
  // true flag, despite the matching type and the lowest number.
  EXPECT_EQ(HandOutCats(guests, {normal, rare, none}), (CatHolders{{Partner2, CatType::R}, {Partner4, CatType::N}}));
  EXPECT_EQ(HandOutCats(guests, {rare, rare, rare}),
            (CatHolders{{Partner2, CatType::R}, {Partner4, CatType::R}, {Partner1, CatType::R}}));
  EXPECT_TRUE(HandOutCats({}, {rare}).empty());
}

TEST_F(InvitationTest, AnInvitationBringsPartnersAndBonusAlsoInASubTurn) {
  OsasoiDataManager run;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(56);
  run.StartRun(setup);
  // Stays for the whole test, so that the item, the button and the guest are all settled by draws
  // of 0.
  const RandomManager::Source first([](int) { return 0; });
  // With nobody joining by themselves, a partner who shows up later is there through the
  // invitation.
  for (const PartnerType partner : run.GetPartnerTypeList()) run.RemovePartnerJoin(partner);
  run.SuccessedCommu(ParamType::Cool);
  EXPECT_EQ(run.CatItemCount(), 1);
  Stages::OnStartActionSelect(run);
  // The item puts a cat on one button at the start of the action select; Relax shows none.
  EXPECT_EQ(run.CommuButtonCat(ParamType::Passion), CatType::R);
  EXPECT_EQ(run.CommuButtonCat(ParamType::Relax), CatType::None);
  run.SuccessedCommu(ParamType::Passion);
  EXPECT_EQ(run.CatItemCount(), 0);
  // The cat takes the type of the button it was won on.
  EXPECT_EQ(run.HaveCats().front(), (Cat{CatType::R, ParamType::Passion}));

  run.ExecOsasoi();
  EXPECT_EQ(run.HaveCats().front().type, CatType::None);
  Stages::OnSubTurn(run);
  const CatHolders holders = run.CatHoldersOf(ParamType::Happy);
  // One cat was spent, so one partner holds one.
  ASSERT_EQ(holders.size(), 1u);
  const PartnerType guest = holders.begin()->first;
  EXPECT_EQ(run.GetPartnerShowInfo(ParamType::Happy).Get(guest).first.joinProb, 95);

  OsasoiDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(run.Encode({}, true)), setup);
  EXPECT_EQ(resumed.CatHoldersOf(ParamType::Happy), holders);

  // The guest stands at Happy, so this commu earns the bonus and completes the invitation.
  Stages::ExecCommu(run, ParamType::Happy);
  EXPECT_EQ(run.SpecialBonus(guest), 12);
  EXPECT_FALSE(run.DuringOsasoi());
}

}  // namespace
}  // namespace Ikusei::Invitation
