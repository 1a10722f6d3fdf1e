// The April game of 2024: cards against a character, for coins that exist only here. The client chooses a hand's seed
// and plays; a result counts when dealing that hand again leads to it.
#include "core/contains.h"
#include "core/text.h"
#include "data/april/af2024_tables.h"
#include "minigames/af2024/rules/deal.h"
#include "server/april/season.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/home/notices.h"

namespace Server {

namespace {

using Af2024::GameStatus, Af2024::GlobalTable, Af2024::ResultType;
using namespace Af2024::InGame;

// One dealt hand. Ready means that none is being played; the seed and the two natural flags,
// together with AprilCards::earned, are what ResultAfter needs to deal it again.
struct PlayedHand {
  GameStatus status = GameStatus::Ready;
  // The stake is what the hand costs, the bet what the player chose: a bet of 100 at a special
  // rate of 3 makes a stake of 300 and leaves the bet at 100.
  int seed = 0, stake = 0, bet = 0;
  CharaId chara{};
  bool isUserNatural = false, isCharacterNatural = false;
  std::string device;  // the device that plays the hand: no other knows what it has shown
  MemberList<&PlayedHand::status, &PlayedHand::seed, &PlayedHand::stake, &PlayedHand::bet, &PlayedHand::chara,
             &PlayedHand::isUserNatural, &PlayedHand::isCharacterNatural, &PlayedHand::device>
      members;
};

struct LatestHand {
  CharaId char_id{};
  ResultType result_type{};
  int coin_count_diff = 0;
  MemberList<&LatestHand::char_id, &LatestHand::result_type, &LatestHand::coin_count_diff> members;
};

struct AprilCards {
  static constexpr auto savedAs = "april_cards";
  bool hasVisited = false, hasFirstCoins = false;
  int coins = 0;
  int earned = 0;       // what was won beyond the stakes
  int accumulated = 0;  // all that was ever received, without the stakes that came back
  DateTime refilled;    // the last day that brought new coins
  PlayedHand hand;      // the current or the last one, which the special stage needs
  // Set when a normal hand with the player's natural is settled, cleared by the next start or by a
  // reset.
  bool isSpecialOffered = false;
  std::map<int, int> results;  // how many hands, by ResultType
  std::optional<LatestHand> latest;
  // Two bits, which DrawNatural reads by side; used for one hand and then emptied.
  std::optional<int> naturals;  // arranged by a walk: 1 for the player's, 2 for the character's, 3 for both
  MemberList<&AprilCards::hasVisited, &AprilCards::hasFirstCoins, &AprilCards::coins, &AprilCards::earned,
             &AprilCards::accumulated, &AprilCards::refilled, &AprilCards::hand, &AprilCards::isSpecialOffered,
             &AprilCards::results, &AprilCards::latest, &AprilCards::naturals>
      members;
};

bool IsPlaying(const AprilCards& cards) { return cards.hand.status != GameStatus::Ready; }

// The sum is made in 64 bits before the cap, so it can't overflow an int. With 300 paid on a stake
// of 100, coins grow by 300 and accumulated by 200; with nothing paid neither changes.
void Receive(AprilCards& cards, int64_t coins, int stake = 0) {
  constexpr int64_t most = 999'999'999;
  cards.coins = int(std::min(cards.coins + coins, most));
  cards.accumulated = int(std::min(cards.accumulated + std::max<int64_t>(coins - stake, 0), most));
}

Json CoinCount(const Call& call) {
  const std::string coin = std::to_string(int(call.Master<GlobalTable>().CoinID));
  return Json::Object({{coin, call.State<AprilCards>().coins}});
}

Json MemberCard(const Call& call) {
  const AprilCards& cards = call.State<AprilCards>();
  Json card = Json::Object({{"user_name", call.State<Profile>().player_name},
                            {"total_accumulated_coin_count", cards.accumulated},
                            {"total_earned_coin_count", cards.earned},
                            {"total_result", ToJson(cards.results)}});
  if (cards.latest) card.Set("latest_play_record", ToJson(*cards.latest));
  return card;
}

// Whoever can't place the least bet any more gets new coins on the next day.
void Refill(Call& call) {
  AprilCards& cards = call.State<AprilCards>();
  const GlobalTable& constants = call.Master<GlobalTable>();
  // A running hand doesn't count as broke: its stake is already taken off and may still come back.
  const bool isBroke = cards.hasFirstCoins && !IsPlaying(cards) && cards.coins < constants.BetMinCoin;
  // isBroke comes first, so the day is marked only when coins are given now or were given that day
  // already. The difference is added: 40 coins and a FirstGetCoin of 1000 would bring 960.
  if (isBroke && std::exchange(cards.refilled, DayOf(call.now)) != DayOf(call.now))
    Receive(cards, constants.FirstGetCoin - cards.coins);
}

const Endpoint info("game/aF2024Info", By::Player, [](Call& call) {
  RequireAprilGame(call, 2024);
  AprilCards& cards = call.State<AprilCards>();
  constexpr std::string_view coinsWereTold = "initial_coin_get_window_flag";
  // The exchange runs only if the client sent the flag as true, and gives false just once, so the
  // first coins come a single time.
  const bool getsFirstCoins = call.Body<bool>(coinsWereTold) && !std::exchange(cards.hasFirstCoins, true);
  if (getsFirstCoins) {
    Receive(cards, call.Master<GlobalTable>().FirstGetCoin);
    // Marks today as used, so Refill can't add coins before another day.
    cards.refilled = DayOf(call.now);
  }
  Refill(call);
  call.TellIf(!std::exchange(cards.hasVisited, true), "initial_flag");
  call.Reply(coinsWereTold, cards.hasFirstCoins);
  // Told again here: the title opens the game without a log-in, after which untold notices usually come again.
  if (getsFirstCoins || IsUnseen(call, coinsWereTold)) call.Tell(coinsWereTold, false, {.from = call.path});
  call.Reply("transfer_flag", IsPlaying(cards) && cards.hand.device != call.did);
  call.Reply("game_status", cards.hand.status);
  call.Reply("current_coin_count", CoinCount(call));
  call.Reply("member_card_info", MemberCard(call));
});

// ---- a hand

int SeedIn(const Call& call) {
  // The client sends the number behind this mark: "id:123" gives 123, and "123" alone is refused.
  constexpr std::string_view prefix = "id:";
  const std::string text = call.Body<std::string>("generate_card_seed");
  const auto seed = text.starts_with(prefix) ? Strings::ToInt(text.substr(prefix.size())) : std::nullopt;
  Require(seed.has_value(), "no seed: " + text, WrongInput);
  return *seed;
}

PlayedHand NormalHand(const Call& call) {
  const GlobalTable& constants = call.Master<GlobalTable>();
  const int most = constants.GetBetMaxCoin(constants.GetMemberRank(call.State<AprilCards>().earned));
  const int bet = InRange(call, "base_bet_coin_count", constants.BetMinCoin, most);
  return {.status = GameStatus::NormalStage, .stake = bet, .bet = bet, .chara = CastMember(call)};
}

// Only the rate comes from the client; bet and character are taken from the last hand, which is
// why Settle leaves them in place.
PlayedHand SpecialHand(const Call& call) {
  const AprilCards& cards = call.State<AprilCards>();
  const int rate = call.Body<int>("special_bet_rate");
  Require(cards.isSpecialOffered, "the special stage isn't offered");
  Require(Contains(call.Master<GlobalTable>().SpecialBetRates, rate), "unknown rate", WrongInput);
  const PlayedHand& last = cards.hand;
  return {.status = GameStatus::SpecialStage, .stake = last.bet * rate, .bet = last.bet, .chara = last.chara};
}

// Draws whether a side begins with a natural, unless a walk has arranged it.
bool DrawNatural(const Call& call, int side) {
  constexpr int percent = 5;
  // Drawn even when the outcome is arranged, so a hand takes the same number of draws either way.
  const bool isDrawn = call.chance.Int(0, 100) < percent;
  const auto& arranged = call.State<AprilCards>().naturals;
  return arranged ? *arranged & side : isDrawn;
}

const Endpoint startHand(
    "game/aF2024GameStart", By::Player,
    [](Call& call) {
      RequireAprilGame(call, 2024);
      AprilCards& cards = call.State<AprilCards>();
      // Up to the reset of naturals below nothing of the state is changed, so a refused start
      // costs neither coins nor the special offer.
      Require(!IsPlaying(cards), "a hand is played already");
      PlayedHand hand = call.body.Has("special_bet_rate") ? SpecialHand(call) : NormalHand(call);
      Require(hand.stake <= cards.coins, "too few coins");
      hand.seed = SeedIn(call);
      hand.device = call.did;
      hand.isUserNatural = DrawNatural(call, 1);
      hand.isCharacterNatural = DrawNatural(call, 2);
      cards.naturals.reset();
      // Only a natural on the normal stage leads on to the special stage; one on the special stage
      // keeps its status.
      if (hand.isUserNatural && hand.status == GameStatus::NormalStage)
        hand.status = GameStatus::NormalStageWithSpecial;
      cards.coins -= hand.stake;
      cards.hand = hand;
      cards.isSpecialOffered = false;
      call.Reply("coin_count_after_bet", CoinCount(call));
      call.Reply("player_natural_blackjack_flag", hand.isUserNatural);
      call.Reply("character_natural_blackjack_flag", hand.isCharacterNatural);
      call.Reply("total_earned_coin_count", cards.earned);
    },
    Repeat::SameReply);  // a client that missed the reply asks again when it is back

ResultType ResultAfter(const Call& call, int hits) {
  const AprilCards& cards = call.State<AprilCards>();
  const PlayedHand& played = cards.hand;
  const bool hasNatural = played.isUserNatural || played.isCharacterNatural;
  // The hand is dealt again from what startHand stored. The house's draws depend on earned, which
  // only Settle changes, and that happens after this judgement.
  Hands hands({.seed = played.seed,
               .isUserNatural = played.isUserNatural,
               .isCharacterNatural = played.isCharacterNatural,
               .houseDraws = call.Master<HitProbTable>().GetGroup(cards.earned)});
  hands.ShowOpening();
  // With a natural no hit is allowed. Otherwise the limit is the player's cards not yet shown:
  // with a count of 8 and 2 shown, 6 hits pass and 7 are refused.
  Require(hits >= 0 && hits <= (hasNatural ? 0 : hands.user.Count() - hands.user.CountShown()), "too many hits",
          WrongInput);
  for (int i = 0; i < hits; ++i) hands.Hit();
  return hands.Judge();
}

void Settle(Call& call, ResultType result) {
  using enum GameStatus;
  AprilCards& cards = call.State<AprilCards>();
  // Back to Ready before paying, so the same hand can't be settled twice through the result call;
  // bet and character stay for SpecialHand.
  const GameStatus status = std::exchange(cards.hand.status, Ready);
  const auto stage = status == SpecialStage ? ReturnRate::Stage::Special : ReturnRate::Stage::Normal;
  const int64_t paid = call.Master<ReturnRate>().GetPayout(stage, result, cards.hand.stake);
  // The payout includes the stake: 250 paid on 100 is a win of 150, nothing paid is -100. The loss
  // shows in latest, while earned doesn't go down.
  const int won = int(paid - cards.hand.stake);
  Receive(cards, paid, cards.hand.stake);
  cards.earned += std::max(won, 0);
  cards.isSpecialOffered = status == NormalStageWithSpecial;
  cards.latest = {.char_id = cards.hand.chara, .result_type = result, .coin_count_diff = won};
  ++cards.results[int(result)];
}

const Endpoint result(
    "game/aF2024Result", By::Player,
    [](Call& call) {
      RequireAprilGame(call, 2024);
      const AprilCards& cards = call.State<AprilCards>();
      Require(IsPlaying(cards), "no hand is played");
      const auto record = Json::Parse(call.Body<std::string>("play_record"));
      Require(record.has_value(), "the record can't be read", WrongInput);
      Require(record->Int("SessionID") == cards.hand.seed, "the record is of another hand", WrongInput);
      const ResultType result = ResultAfter(call, record->Int("HitCount"));
      // The client's result is only compared; what gets settled is the one worked out here.
      Require(call.Body<int>("result_type") == int(result), "the cards lead to another result", WrongInput);
      Settle(call, result);
      call.Reply("coin_count_after_result", CoinCount(call));
      call.Reply("member_card_info", MemberCard(call));
    },
    Repeat::SameReply);

const Endpoint reset("game/aF2024Reset", By::Player, [](Call& call) {
  RequireAprilGame(call, 2024);
  AprilCards& cards = call.State<AprilCards>();
  if (IsPlaying(cards) && cards.hand.isUserNatural) Settle(call, ResultAfter(call, 0));  // it is won already
  // After Settle the status is Ready already. Any other hand is dropped here without a payout, and
  // its stake, taken at the start, stays spent.
  cards.hand.status = GameStatus::Ready;
  // Also takes back the offer that Settle may just have made.
  cards.isSpecialOffered = false;
});

// ---- the way there from Home

const Hook home(When::Home, [](Call& call) { OfferAtHome(call, 2024); }, Hook::Last);

}  // namespace

}  // namespace Server
