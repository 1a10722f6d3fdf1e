// What training runs pay beside the usual.
#include "server/daily/friends.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/training/runs.h"
#include "tests/server/server_test.h"

namespace {

using TrainingPayTest = ServerTest;

TEST_F(TrainingPayTest, CardsGetTheExperienceThatAModesResultTells) {
  Arrange([](Server::Call& call) { call.State<Server::Params>().rank = 30; });
  const Server::Earnings usual(1);
  // Each run pairs the counters that the client reports with the field in which the reply tells
  // the bonus. The counters are the inside of a JSON object, without its braces.
  const struct {
    int spot;
    std::string_view counters, bonus;
    bool isForPartners = false;
  } runs[] = {
      {41, R"("partner_love_max_count":2)", "chat_card_exp_bonus", true},
      {45, R"("gather_bonus_count":1)", "search_card_exp_bonus"},
      {50, R"("magic_potion_great_success_count":1,"magic_potion_item_count":0)", "magic_potion_card_exp_bonus"},
  };
  for (const auto& run : runs) {
    SCOPED_TRACE(run.bonus);
    Pass(TimeSpan::FromDays(1));
    Ask("game/trainingStart",
        fmt::format(R"({{"resin_id":{},"party_no":1,"friend_slot_type":-1,"items":[]}})", run.spot));
    // The part's id is the spot's followed by 01, such as 4101 for spot 41. Doubled braces stand
    // for single ones in the text, so {{{1}}} puts the counters into an object.
    const std::string report =
        fmt::format(R"({{"resin_id":{0},"part_id":{0}01,"param":[30,30,30,30,30],"tokusei":[1],"drop_n":0,"drop_r":0,)"
                    R"("read_episodes":[],"actions":{{"7":12}},"special_command":{{{1}}},"kakusei_flag":true}})",
                    run.spot, run.counters);
    const Json result = Ask("game/trainingPartEnd", report);
    // The bonus is taken from the reply and must be above 0, otherwise a missing field would let
    // the sums below pass without any bonus.
    const int bonus = result["special_command_result"].Int(std::string(run.bonus));
    EXPECT_GT(bonus, 0);
    EXPECT_EQ(result.Int("scenario_card_exp"), usual.trainedExp + bonus);
    EXPECT_EQ(result.Int("partner_chara_exp"), usual.partnerExp + (run.isForPartners ? bonus : 0));
  }
}

TEST_F(TrainingPayTest, AutomaticTrainingIsPaidAsOnTheDayOnWhichItEnded) {
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  // The result is fetched a day after the start. The run of the 19th is thus collected on the
  // 20th, a day with the rate 1.5, and must still be paid at 1.0.
  for (const auto& [day, rate] : {std::pair(20, 1.5), {19, 1.0}}) {
    server->SetNow(DateTime(2027, 1, day, 12));
    Ask("game/trainingAutoStart", R"({"resin_id":3,"party_no":1,"friend_slot_type":-1,"auto_count":1})");
    Pass(TimeSpan::FromDays(1));
    EXPECT_EQ(Ask("game/trainingAutoResult").Int("exp"), int(Server::Earnings(4).rankExp * rate)) << day;
    Ask("game/trainingAutoResultConfirm", R"({"trade_char_row_ids":[]})");
  }
}

TEST_F(TrainingPayTest, ANewStepBelowTheHighScoreIsPaidWithTheNextRun) {
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  // The high score is written straight into the state, so no run has paid for the steps below it.
  // They are still owed when the next run ends.
  Arrange(
      [](Server::Call& call) { call.State<Server::Training>().spots[Manager::ResinId(3)].best = {{.score = 99'999}}; });
  Ask("game/trainingAutoStart", R"({"resin_id":3,"party_no":1,"friend_slot_type":-1,"auto_count":1})");
  Pass(TimeSpan::FromDays(1));
  EXPECT_GT(Ask("game/trainingAutoResult")["highscore_rewards"].Members().size(), 1u);
}

TEST_F(TrainingPayTest, ABorrowedCardEarnsDrawPointsInEachAutomaticRun) {
  constexpr int runs = 3;
  constexpr Server::ItemID drawPoints{15};
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  const std::string lender = Ask("game/trainingFriendList")["result"].Items().at(0).String("friend_id");
  int expected = State<Server::Items>().Count(drawPoints);
  // The expected count is worked out before the start, from the points already owned and three
  // times what borrowing from this lender brings. Paying once for the whole series would fall
  // short of it.
  Arrange([&](Server::Call& call) { expected += runs * Server::DrawPointsForBorrowing(call, lender); });
  Ask("game/trainingAutoStart", fmt::format(R"({{"resin_id":3,"party_no":1,"friend_slot_type":1,)"
                                            R"("friend_slot_friend_id":"{}","auto_count":{}}})",
                                            lender, runs));
  // An hour has to be enough for all three runs, as the result is fetched right after it.
  Pass(TimeSpan::FromHours(1));
  Ask("game/trainingAutoResult");
  EXPECT_EQ(State<Server::Items>().Count(drawPoints), expected);
}

}  // namespace
