// The card game of April 2024: the server, against a client that deals and counts for itself.
#include <cstdlib>

#include "minigames/af2024/rules/deal.h"
#include "minigames/af2024/table/blackjack_data.h"
#include "server/april/season.h"
#include "server/base/players.h"
#include "tests/server/server_test.h"
#include "tests/util/player_test.h"
#include "util/storage/settings.h"

namespace {

using namespace Af2024;
using namespace Af2024::InGame;

// Plays through the server's endpoints and keeps the master tables at hand, so that the tests can
// work out cards and payouts for themselves. The year is set before the title is asked, whose
// reply names the game on offer.
class AprilCardsTest : public ServerTest {
 protected:
  AprilCardsTest() {
    Arrange([this](Server::Call& call) {
      call.State<Server::AprilSeason>().year = 2024;
      // Addresses, not copies: they hold only as long as the server keeps this master data.
      constants = &call.Master<GlobalTable>();
      odds = &call.Master<HitProbTable>();
      rates = &call.Master<ReturnRate>();
    });
    Ask("game/title");
  }

  static int CoinsIn(const Json& counts) { return counts["20240"].Int(); }
  // With givesCoins the call claims the first coins; a new player who asks without it still has 0.
  Json Info(bool givesCoins = false) {
    return Ask("game/aF2024Info", fmt::format(R"({{"initial_coin_get_window_flag":{}}})", givesCoins));
  }
  int Coins() { return CoinsIn(Info()["current_coin_count"]); }

  // Base bet and bet are equal in a normal hand. The seed is sent as text, so seed 3 becomes id:3.
  static std::string StartBody(int bet, int seed) {
    return fmt::format(
        R"({{"char_id":5,"base_bet_coin_count":{0},"bet_coin_count":{0},"generate_card_seed":"id:{1}"}})", bet, seed);
  }
  static std::string SpecialBody(int rate, int seed) {
    return fmt::format(R"({{"special_bet_rate":{},"generate_card_seed":"id:{}"}})", rate, seed);
  }
  // The play record is JSON text inside the JSON body, so it is written out by itself before it
  // goes in.
  static std::string ResultBody(ResultType result, int seed, int hits) {
    const Json record = Json::Object({{"SessionID", seed}, {"HitCount", hits}});
    return Json::Object({{"result_type", int(result)}, {"play_record", record.Write()}}).Write();
  }

  // Rebuilds the cards as the client would: the seed and the two natural flags come from the
  // start, and the coins earned so far choose the group of house draws. The result can then be
  // judged without asking the server.
  Hands Dealt(const Json& start, int seed) const {
    Hands hands({.seed = seed,
                 .isUserNatural = start.Bool("player_natural_blackjack_flag"),
                 .isCharacterNatural = start.Bool("character_natural_blackjack_flag"),
                 .houseDraws = odds->GetGroup(start.Int("total_earned_coin_count"))});
    hands.ShowOpening();
    return hands;
  }

  const GlobalTable* constants = nullptr;
  const HitProbTable* odds = nullptr;
  const ReturnRate* rates = nullptr;
  static constexpr int wrongInput = 30001;
};

TEST_F(AprilCardsTest, GivesTheFirstCoinsOnce) {
  const Json first = Info();
  EXPECT_TRUE(first.Bool("initial_flag"));
  EXPECT_FALSE(first.Bool("initial_coin_get_window_flag"));
  EXPECT_EQ(CoinsIn(first["current_coin_count"]), 0);
  Info(true);
  NoteAsSeen("initial_flag");  // the game has ended before it could tell of the coins
  // The first of these replies has the window flag false and the next has it true, while the coins
  // stay at one gift in both.
  for (const bool isTold : {false, true}) {
    const Json again = Info();
    EXPECT_FALSE(again.Bool("initial_flag"));
    EXPECT_EQ(again.Bool("initial_coin_get_window_flag"), isTold);
    EXPECT_EQ(CoinsIn(again["current_coin_count"]), constants->FirstGetCoin);
  }
}

TEST_F(AprilCardsTest, GivesNewCoinsTheDayAfterTheLeastBetIsOutOfReach) {
  Info(true);
  // One coin short of the least bet. The next day the count is set to the first gift, not raised
  // by it, so the leftover isn't added.
  const int tooFew = constants->BetMinCoin - 1;
  Arrange([&](Server::Call& call) { call.Edit("april_cards/coins", tooFew); });
  EXPECT_EQ(Coins(), tooFew);
  Pass(TimeSpan::FromDays(1));
  EXPECT_EQ(Coins(), constants->FirstGetCoin);
}

// SIMULATED_HANDS=100000 plays as many and prints what a coin of the stakes brings back. The rules are called without
// what surrounds them, which would take most of the time.
TEST_F(AprilCardsTest, AgreesWithTheClientOnEveryHand) {
  const char* wanted = std::getenv("SIMULATED_HANDS");
  const int hands = wanted ? std::atoi(wanted) : 2000;
  Arrange([&](Server::Call& session) {
    // The test's own clock. The lambda below reads it by reference, so a day added here is seen by
    // the next call.
    DateTime now = session.now;
    const auto ask = [&](const char* path, const std::string& body) {
      const Json request = Json::Parse(body).value();
      // Each request gets a Call of its own but the same player, so the coins and the hand in play
      // carry over from one to the next.
      Server::Call call({request, session.did, now, session.chance, session.master, session.players},
                        *session.players.Find(uid));
      Server::FindEndpoint(path)->rule(call);
      return call.reply;
    };
    const auto info = [&] { return ask("game/aF2024Info", R"({"initial_coin_get_window_flag":true})"); };

    // The fixed seed 7 repeats the decks and the stopping points in every run.
    Random chance(7);
    int coins = CoinsIn(info()["current_coin_count"]);
    int64_t staked = 0, paid = 0, specials = 0, refills = 0;
    std::map<int, int> results;
    for (int hand = 0; hand < hands; ++hand) {
      if (coins < constants->BetMinCoin) {
        now = now + TimeSpan::FromDays(1);
        coins = CoinsIn(info()["current_coin_count"]);
        ASSERT_EQ(coins, constants->FirstGetCoin);
        ++refills;
      }
      // A twentieth of the coins, but at least the least bet and at most 100 or what is left: 3000
      // coins give 150, cut to 100.
      const int bet = std::min({coins, 100, std::max(constants->BetMinCoin, coins / 20)});
      int rate = 1;
      auto stage = ReturnRate::Stage::Normal;
      // One round, or two when a natural opens the special stage. The second has rate 2, which
      // makes goesOn false at its end.
      for (bool goesOn = true; goesOn; rate = 2, stage = ReturnRate::Stage::Special) {
        const int seed = chance.Int(INT_MIN, INT_MAX), stake = bet * rate;
        const Json start = ask("game/aF2024GameStart", rate == 1 ? StartBody(bet, seed) : SpecialBody(rate, seed));
        coins -= stake;
        ASSERT_EQ(CoinsIn(start["coin_count_after_bet"]), coins);
        const bool isUserNatural = start.Bool("player_natural_blackjack_flag");
        const bool hasNatural = isUserNatural || start.Bool("character_natural_blackjack_flag");
        Hands dealt = Dealt(start, seed);
        int hits = 0;
        // A natural on either side allows no hit; otherwise the player draws until the shown sum
        // reaches a limit picked for this hand.
        const int enough = hasNatural ? 0 : chance.Int(14, 19);
        for (; dealt.user.SumShown() < enough; ++hits) dealt.Hit();
        const ResultType result = dealt.Judge();
        // The payout is looked up here and added to the test's own count, so a server that pays
        // differently stops the run at that very hand.
        const int64_t won = rates->GetPayout(stage, result, stake);
        const Json end = ask("game/aF2024Result", ResultBody(result, seed, hits));
        coins += int(won);
        ASSERT_EQ(CoinsIn(end["coin_count_after_result"]), coins) << "hand " << hand << ", result " << int(result);
        staked += stake;
        paid += won;
        ++results[int(result)];
        // The special stage needs the player's natural in the normal hand and twice the bet after
        // the payout: with a bet of 100, at least 200 coins.
        goesOn = rate == 1 && isUserNatural && coins >= bet * 2;
        specials += goesOn;
      }
    }
    if (!wanted) return;
    // The ratio is coins paid to coins staked: 950 back from 1000 prints 0.9500.
    fmt::print("{} hands return {:.4f} a coin; {} special, {} refills, {} coins left; by result:", hands,
               double(paid) / double(staked), specials, refills, coins);
    for (const auto& [result, count] : results) fmt::print(" {}: {}", result, count);
    fmt::print("\n");
  });
}

TEST_F(AprilCardsTest, RefusesWhatTheCardsDontSay) {
  Info(true);
  EXPECT_EQ(StatusOf("game/aF2024GameStart", StartBody(5, 1)), wrongInput) << "below the least bet";
  EXPECT_EQ(StatusOf("game/aF2024GameStart", StartBody(101, 1)), wrongInput) << "above the rank's limit";
  EXPECT_NE(StatusOf("game/aF2024GameStart", SpecialBody(2, 1)), 0) << "the special stage isn't offered";
  EXPECT_EQ(StatusOf("game/aF2024Result", ResultBody(ResultType::WinLose, 1, 0)), Server::Failed)
      << "no hand is played";

  const Json start = Ask("game/aF2024GameStart", StartBody(100, 1));
  EXPECT_NE(StatusOf("game/aF2024GameStart", StartBody(100, 2)), 0) << "a hand is played already";
  const Hands hands = Dealt(start, 1);
  const ResultType result = hands.Judge();
  // Played without a hit, the hand has one right result; this one differs from it whichever it is.
  const ResultType other = result == ResultType::WinLose ? ResultType::LoseWin : ResultType::WinLose;
  EXPECT_EQ(StatusOf("game/aF2024Result", ResultBody(other, 1, 0)), wrongInput);
  EXPECT_EQ(StatusOf("game/aF2024Result", ResultBody(result, 2, 0)), wrongInput) << "another deck";
  // Claims as many hits as the opening hand has cards, while the result was judged with none.
  EXPECT_EQ(StatusOf("game/aF2024Result", ResultBody(result, 1, hands.user.Count())), wrongInput) << "too many hits";
  EXPECT_EQ(Coins(), constants->FirstGetCoin - 100);
  // The refusals above leave the hand in play and its stake taken; the reset ends it without
  // paying back.
  Ask("game/aF2024Reset");
  EXPECT_EQ(Coins(), constants->FirstGetCoin - 100) << "the stake is lost";
  EXPECT_EQ(Info().Int("game_status"), int(GameStatus::Ready));
}

TEST_F(AprilCardsTest, RepeatsTheRepliesThatWereLost) {
  Info(true);
  const Json start = Ask("game/aF2024GameStart", StartBody(100, 3));
  // The same bet and seed make it a repeat, which gets the first reply word for word. Another seed
  // would be refused as a second hand.
  EXPECT_EQ(Ask("game/aF2024GameStart", StartBody(100, 3)).Write(), start.Write());
  EXPECT_EQ(Coins(), constants->FirstGetCoin - 100) << "one stake";
  const ResultType result = Dealt(start, 3).Judge();
  const Json end = Ask("game/aF2024Result", ResultBody(result, 3, 0));
  // The result has been paid by now, yet sending it again gets the same answer and no more coins.
  EXPECT_EQ(Ask("game/aF2024Result", ResultBody(result, 3, 0)).Write(), end.Write());
  EXPECT_EQ(Coins(), CoinsIn(end["coin_count_after_result"])) << "one payment";
}

// ---- how a hand that was left goes on

TEST(AprilCardsComeback, FollowsFromWhatBothSidesKnow) {
  using enum GameStatus;
  // A row gives what the device has saved, the server's status and the way on that must follow.
  // Where the fields aren't named, the values are exists, a second flag and status.
  struct Case {
    const char* what;
    SavedHand saved;
    GameStatus server;
    Comeback comeback;
  };
  // The second flag decides when the server is back at Ready: with it a saved normal hand goes on
  // to Result, without it the hand is Lost. A hand saved as normal is also Lost when the server
  // has a special one.
  const Case cases[] = {
      {"nothing was played", {}, Ready, Comeback::None},
      {"the start never arrived", {.exists = true}, Ready, Comeback::None},
      {"the start's reply was lost", {.exists = true}, NormalStage, Comeback::Start},
      {"the player was choosing", {.exists = true, .status = NormalStage}, NormalStage, Comeback::Play},
      {"the result never arrived", {true, true, SpecialStage}, SpecialStage, Comeback::Result},
      {"the result's reply was lost", {true, true, NormalStage}, Ready, Comeback::Result},
      {"the save was deleted", {}, NormalStage, Comeback::Lost},
      {"the server has forgotten the hand", {.exists = true, .status = NormalStage}, Ready, Comeback::Lost},
      {"it is another hand", {.exists = true, .status = NormalStage}, SpecialStage, Comeback::Lost},
      {"the server says so", {.exists = true, .status = NormalStage}, Error, Comeback::Lost},
  };
  for (const Case& one : cases) EXPECT_EQ(ComebackOf(one.saved, one.server), one.comeback) << one.what;
}

class AprilCardsSave : public PlayerTest {};

// Unreadable text counts as no save, so by the table above a hand still open on the server would
// be Lost.
TEST_F(AprilCardsSave, CountsForNothingWhenItCantBeRead) {
  Util::SaveString("Af2024SaveData", "of another device");
  EXPECT_FALSE(BlackJackData::Saved().exists);
}

}  // namespace
