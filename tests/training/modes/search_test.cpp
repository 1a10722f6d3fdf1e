/*
 * Plays whole runs at spot 45 that search as soon as somebody is lost, and checks the three who
 * can be found: the trained character, a partner and a stranger. Losing takes two steps,
 * ExecSpecialCommandProcessOnStartTurn() to draw who it is and ApplyLostCharacterData() to carry
 * it out, and ExecSagasuCommand() then searches. The tests steer the draws through dice with fixed
 * results.
 */
#include "training/modes/search/sagasu_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Search {
namespace {

class SearchTest : public ModeRunTest<SagasuDataManager> {
 protected:
  SearchTest()
      : ModeRunTest(45, [](SagasuDataManager& data) -> std::optional<StageResult> {
          if (data.InSubTurn() || data.GetLostCount() == 0) return {};
          return Stages::ExecSpecial(data, data.IsConsumeTurn(), [&] { return data.ExecSagasuCommand(); });
        }) {}

  // Starts the given run at this spot without a server and hands it back. The spot is set on the
  // setup before StartRun(), which takes it from there.
  SagasuDataManager& Start(SagasuDataManager& data) const {
    RunSetup setup = SampleSetup(1);
    setup.resin_id = ResinId(45);
    data.StartRun(setup);
    return data;
  }

  void CheckReply(const Json& reply) override {
    EXPECT_GT(reply["special_command_result"].Int("search_card_exp_bonus"), 0);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Search, WholeRuns, SearchTest);

// The first roll decides whether somebody gets lost, the second who.
TEST_F(SearchTest, TheTrainedCharacterIsFoundWithGainsAndACertainGreatSuccess) {
  SagasuDataManager run;
  Start(run);
  // The first roll gives 0, so somebody gets lost. The later ones give the highest side, and with
  // it the trained character is drawn rather than a partner.
  const RandomManager::Source dice([rolls = 0](int sides) mutable { return rolls++ == 0 ? 0 : sides - 1; });
  run.ExecSpecialCommandProcessOnStartTurn();
  EXPECT_TRUE(run.CanShowMainCharacter());
  EXPECT_EQ(run.ApplyLostCharacterData(), SagasuDataManager::mainCharacter);
  EXPECT_FALSE(run.CanShowMainCharacter());

  const int before = run.GetCurrentParamSum();
  const Notices notices = run.ExecSagasuCommand();
  std::vector<NoticeType> types;
  for (const NoticeInfo& notice : notices) types.push_back(notice.type);
  using enum NoticeType;
  EXPECT_EQ(types, (std::vector{Stamina, Text, ShowMainCharacter, ParamAtCommu, SpecialCommand}));
  // At least 12 for each of the five parameters, so 60 in sum.
  EXPECT_GE(run.GetCurrentParamSum(), before + 5 * 12);
  // Asking uses the certainty up: the first call gives 100 and the second one less. A further call
  // before these two would make the first check fail.
  EXPECT_EQ(run.GetCommuGreatSuccessProb(ParamType::Cool), 100);
  EXPECT_LT(run.GetCommuGreatSuccessProb(ParamType::Cool), 100);
}

TEST_F(SearchTest, APartnerWhoReturnsHasADoubleBonusForFiveTurns) {
  SagasuDataManager run;
  Start(run);
  const auto bonus = [&] { return run.GetPartnerCharacterCommuBonus(ParamType::Happy, PartnerType::Partner1); };
  const int usual = bonus();
  {
    // The block ends the life of these dice before the next ones are made, so the turns that
    // follow roll the highest side and nobody else gets lost.
    const RandomManager::Source first([](int) { return 0; });
    run.ExecSpecialCommandProcessOnStartTurn();
    EXPECT_TRUE(run.IsForceOutCommuSpecialCommandData(PartnerType::Partner1));  // before they are lost, too
    EXPECT_EQ(run.ApplyLostCharacterData(), int(PartnerType::Partner1));
    run.ExecSagasuCommand();
  }
  EXPECT_EQ(run.GetLostCount(), 0);
  EXPECT_EQ(run.GetPartnerCharacterLoveValue(PartnerType::Partner1), 15);
  const RandomManager::Source nobodyGetsLost([](int sides) { return sides - 1; });
  // Six checks pass with the double bonus, the turn of the return and five more. The turn started
  // by the last pass brings the usual bonus back.
  for (int turn = 0; turn <= 5; ++turn) {
    EXPECT_EQ(bonus(), 2 * usual) << turn;
    run.ExecSpecialCommandProcessOnStartTurn();
  }
  EXPECT_EQ(bonus(), usual);
}

// Another card of the trained character is no stranger.
TEST_F(SearchTest, AStrangerTeachesACharacteristicAndThePartnersStayLost) {
  Connect();
  constexpr CardId other{43};
  server->Arrange(uid, [&](Server::Call& call) {
    call.State<Server::Params>().rank = 30;
    call.Grant(Manager::RewardInfo{Manager::RewardType::partnerKyara, int(other), 1});
  });
  Post(Manager::HomeApi());
  StartOnServer(45);
  SagasuDataManager run;
  run.StartRun(RunSetup::FromStore());
  // The test means something only if card 43 shows the trained character, so it stops here if the
  // tables should say otherwise.
  ASSERT_EQ(run.MainCharacterCharaId, Manager::Store().character_card_table->GetInfo(other).chara_id);
  {
    const RandomManager::Source first([](int) { return 0; });
    run.ExecSpecialCommandProcessOnStartTurn();
    run.ApplyLostCharacterData();
  }
  // The partner is lost by now. The highest rolls make the search miss them and meet a stranger
  // instead.
  const RandomManager::Source noNormalEffect([](int sides) { return sides - 1; });
  const Notices notices = run.ExecSagasuCommand();
  ASSERT_EQ(notices.size(), 10u);
  EXPECT_EQ(notices[2].type, NoticeType::ShowNonPartyCharacter);
  // Card 43 is owned, too, but it must not be drawn as the stranger, since it is the same
  // character as the one in training.
  EXPECT_NE(Manager::Store().character_card_table->GetInfo(CardId(notices[2].value1)).chara_id,
            run.MainCharacterCharaId);
  EXPECT_EQ(notices[6].type, NoticeType::Characteristic);
  EXPECT_EQ(run.GetLostCount(), 1);

  // The same dice bring the same lesson again. The characteristic is already known, so this time
  // parameters are given in its place.
  const Notices again = run.ExecSagasuCommand();
  EXPECT_EQ(again.at(6).type, NoticeType::WaitTouchOrTime);  // nothing else leaves time to read the stranger's line
  EXPECT_EQ(again.at(7).type, NoticeType::ParamByDuplicationCharacteristic);
}

}  // namespace
}  // namespace Ikusei::Search
