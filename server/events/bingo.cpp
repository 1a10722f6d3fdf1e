// Bingo: the player draws numbers for their card. Its first line wins the featured reward, after which they may choose
// another card.
#include <numeric>

#include "events/bingo/bingo_rules.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/events/prizes.h"

namespace Server {

namespace {

// drawn holds numbers, not positions: chosen ones too, and also those that came up without being
// on the card. lines holds what has been paid, so that PayLines pays each line once.
struct BingoCard {
  int stage = 0, card = 0;   // 0: none was dealt yet
  std::vector<int> numbers;  // of its squares, row by row; 0: a free one
  std::set<int> drawn;
  int chosen = 0;  // squares that were chosen instead of drawn
  std::set<int> lines;
  MemberList<&BingoCard::stage, &BingoCard::card, &BingoCard::numbers, &BingoCard::drawn, &BingoCard::chosen,
             &BingoCard::lines>
      members;
};

// Finished cards are kept in two ways: those before the last stage one by one in played, so that
// none is chosen twice, and those of the last stage only as a count in repeats, because there a
// card may be played again.
struct BingoPlay {
  static constexpr auto savedAs = "event_bingo";
  struct Played {  // ToJson gives what clients read
    int bingo_stage = 0, bingo_card_id = 0;
    bool operator==(const Played&) const = default;
    MemberList<&Played::bingo_stage, &Played::bingo_card_id> members;
  };
  DateTime turn;
  BingoCard current;
  std::vector<Played> played;  // without the current one
  int repeats = 0;             // full cards of the last stage
  int toldStage = 1;           // the last stage that the player knows to be open
  MemberList<&BingoPlay::turn, &BingoPlay::current, &BingoPlay::played, &BingoPlay::repeats, &BingoPlay::toldStage>
      members;
};

// bingo refers to the saved state, but stage and card to the table rows of the card that was
// current when GameOf ran. After Deal these rows no longer belong to Current(), so a new Game is
// needed.
struct Game {  // all that a rule needs
  EventTurn turn;
  BingoPlay& bingo;
  const EventBingoTable::Info& stage;
  const EventBingoCardTable::Info& card;

  BingoCard& Current() const { return bingo.current; }
  int NumbersLeft() const { return card.card_max_value - int(Current().drawn.size()); }
  // Turns numbers into positions, counted from 1: numbers 7, 0, 12 with 12 drawn give panels 2 and
  // 3, as a free square is open from the start.
  std::set<int> OpenPanels() const {
    std::set<int> open;
    for (size_t i = 0; i < Current().numbers.size(); ++i)
      if (const int number = Current().numbers[i]; number == 0 || Current().drawn.contains(number))
        open.insert(int(i) + 1);
    return open;
  }
  bool IsFull() const { return OpenPanels().size() == Current().numbers.size(); }
};

const EventBingoCardTable::Info& CardOf(const Call& call, const EventTurn& turn, int stage, int card) {
  const auto& info = call.Master<EventBingoCardTable>().GetBingoInfo(turn.id, stage, card);
  // Compares the row with the request, so that a row of another card isn't accepted. stage > 0 is
  // needed besides, since a row of zeros would equal a request for stage 0, card 0.
  Require(info.bingo_stage == stage && info.bingo_card_id == card && stage > 0, "no such card", WrongInput);
  return info;
}

// Each closed square takes a number out of the pool of 1 to card_max_value, so none occurs twice;
// the pool must hold at least as many numbers as there are closed squares. On a card of size 3
// with panel 5 free, panel 5 gets 0 and the other eight get different numbers. The new card
// replaces the whole current one, which also empties drawn, chosen and lines.
void Deal(const Call& call, const EventTurn& turn, BingoPlay& bingo, int stage, int card) {
  const auto& info = CardOf(call, turn, stage, card);
  std::vector<int> pool(size_t(info.card_max_value));
  std::iota(pool.begin(), pool.end(), 1);
  BingoCard dealt{.stage = stage, .card = card};
  for (int panel = 1; panel <= info.card_size * info.card_size; ++panel) {
    const bool isFree = std::ranges::count(info.free_panel_pos, panel) > 0;
    const auto number = pool.begin() + (isFree ? 0 : call.chance.Int(0, int(pool.size())));
    dealt.numbers.push_back(isFree ? 0 : *number);
    if (!isFree) pool.erase(number);
  }
  bingo.current = std::move(dealt);
}

Game GameOf(Call& call) {
  const EventTurn turn = RequireEvent(call, EventType::bingo);
  BingoPlay& bingo = RenewProgress<BingoPlay>(call, turn);
  // Must come before the lookups below: CardOf refuses stage 0, so a player without a card would
  // get an error.
  if (bingo.current.stage == 0) Deal(call, turn, bingo, 1, 1);
  return {turn, bingo, call.Master<EventBingoTable>().GetBingoInfo(turn.id, bingo.current.stage),
          CardOf(call, turn, bingo.current.stage, bingo.current.card)};
}

Json PanelsReply(const BingoCard& card) {
  Json::ItemList panels;
  for (const int number : card.numbers)
    panels.push_back(Json::Object({{"panel_id", int(panels.size()) + 1},
                                   {"panel_num", number == 0 ? Json(nullptr) : Json(number)},
                                   {"selected_flag", number == 0 || card.drawn.contains(number)}}));
  return panels;
}

// Maps each line, as text, to its reward group. PayLines pays from this same object, so what it
// pays and what it replies agree.
Json LinesReply(const Call& call, const Game& game, const std::set<int>& lines) {
  Json rewards = Json::Object();
  for (const int line : lines)
    rewards.Set(std::to_string(line),
                call.Master<EventBingoLineRewardTable>()
                    .GetBingoLineRewardInfo(game.turn.id, game.card.bingo_stage, game.card.bingo_card_id, line)
                    .line_reward_id);
  return rewards;
}

bool HasFeatured(const Game& game) { return game.card.special_reward_id != RewardGroupId::none; }

void ReplyProgress(Call& call, const Game& game) {
  call.Reply("bingo_card_data", PanelsReply(game.Current()));
  call.Reply("not_selected_num_count", game.NumbersLeft());
  call.Reply("remaining_panel_choose_count", game.stage.panel_choose_limit - game.Current().chosen);
}

// Calls GameOf itself, so after Take has dealt a card the reply shows the new one.
void ReplyCard(Call& call) {
  const Game game = GameOf(call);
  call.Reply("bingo_stage", game.card.bingo_stage);
  call.Reply("bingo_card_id", game.card.bingo_card_id);
  call.Reply("cleared_card_count", game.bingo.repeats);
  ReplyProgress(call, game);
  const bool hasWon = HasFeatured(game) && !game.Current().lines.empty();
  call.Reply("acquired_special_reward_id", hasWon ? Json(game.card.special_reward_id) : Json(nullptr));
  call.Reply("acquired_line_rewards", LinesReply(call, game, game.Current().lines));
  call.Reply("played_bingo_card_history", ToJson(game.bingo.played));
}

const EventKind kind(EventType::bingo, [](Call& call, Json& event) {
  // Until GameOf deals the first card the saved stage is 0; clients are told 1, where that card
  // will be.
  event.Set("bingo_stage_id", std::max(1, RenewProgress<BingoPlay>(call, *CurrentEvent(call)).current.stage));
});

// Stages that time has opened are named once.
const Endpoint info("game/eventBingoInfo", By::Player, [](Call& call) {
  BingoPlay& bingo = GameOf(call).bingo;
  const EventId event = RequireEvent(call).id;
  call.Reply("time_opened_bingo_stage_ids", Json::ItemList());
  // Stops at the first stage that time hasn't opened. With toldStage at 1 and only stages 2 and 3
  // open besides, it tells 2, then 3, and leaves toldStage at 3.
  while (Bingo::OpensByTime(call.Master<EventBingoTable>(), event, bingo.toldStage + 1, call.now))
    call.Tell("time_opened_bingo_stage_ids", Json::ItemList{++bingo.toldStage}, {.from = call.path});
  ReplyCard(call);
});

// ---- draws

void Choose(Call& call, const Game& game, int number) {
  const auto& numbers = game.Current().numbers;
  // number > 0 keeps out the 0 of free squares, which count would find on the card.
  Require(number > 0 && std::ranges::count(numbers, number) > 0 && !game.Current().drawn.contains(number),
          "no closed square has this number", WrongInput);
  Require(game.stage.panel_choose_item_num > 0 && game.Current().chosen < game.stage.panel_choose_limit,
          "no more squares can be chosen");
  ++game.Current().chosen;
  call.Pay(game.stage.cost_item_id, game.stage.panel_choose_item_num);
  game.Current().drawn.insert(number);
  call.ReplyAdd("draw_panel_nums", number);
}

// Draws from all numbers up to card_max_value that haven't come yet, also those that aren't on the
// card, so a draw may open no square. No number comes twice, since each leaves the list.
void DrawNumbers(Call& call, const Game& game, int count) {
  Require(count <= game.NumbersLeft(), "fewer numbers are left");
  call.Pay(game.stage.cost_item_id, int64_t(count) * game.stage.cost_item_num);
  std::vector<int> left;
  for (int number = 1; number <= game.card.card_max_value; ++number)
    if (!game.Current().drawn.contains(number)) left.push_back(number);
  for (int i = 0; i < count; ++i) {
    const auto number = left.begin() + call.chance.Int(0, int(left.size()));
    game.Current().drawn.insert(*number);
    call.ReplyAdd("draw_panel_nums", *number);
    left.erase(number);
  }
}

// Replies only what this draw has won.
void PayLines(Call& call, const Game& game) {
  std::set<int>& lines = game.Current().lines;
  const bool isFirst = lines.empty();
  std::set<int> won;
  for (const int line : Bingo::FullLines(game.card.card_size, game.OpenPanels()))
    if (lines.insert(line).second) won.insert(line);
  const Json rewards = LinesReply(call, game, won);
  for (const auto& [line, reward] : rewards.Members()) PayPrize(call, RewardGroupId(reward.Int()), "ビンゴの報酬です");
  const bool winsFeatured = isFirst && !won.empty() && HasFeatured(game);
  if (winsFeatured) PayPrize(call, game.card.special_reward_id, "ビンゴの目玉報酬です");
  call.Reply("acquired_line_rewards", rewards);
  call.Reply("acquired_special_reward_id", winsFeatured ? Json(game.card.special_reward_id) : Json(nullptr));
}

const Endpoint roll("game/eventBingoRoll", By::Player, [](Call& call) {
  const Game game = GameOf(call);
  // Numbers may be left when all squares are open, so the check in DrawNumbers doesn't cover this.
  Require(!game.IsFull(), "the card is full");
  if (call.body.Has("user_selected_num"))
    Choose(call, game, call.body.Int("user_selected_num"));
  else
    DrawNumbers(call, game, call.Count("roll_count", Bingo::mostDrawsAtOnce));
  PayLines(call, game);
  ReplyProgress(call, game);
  call.ReplyDefault("box_presents", nullptr);
});

// ---- choosing a card

int ClearedIn(const BingoPlay& bingo, int stage) {
  const auto cleared = std::ranges::count(bingo.played, stage, &BingoPlay::Played::bingo_stage);
  return int(cleared) + (bingo.current.stage == stage && !bingo.current.lines.empty());
}

// Before the last stage the current card needs one line, and the chosen one must be new and of the
// same stage or the next. In the last stage the card must be full, and the choice stays in that
// stage but may be the same card again.
void RequireChoice(const Call& call, const Game& game, int stage, int card) {
  const BingoPlay& bingo = game.bingo;
  if (game.card.bingo_stage == Bingo::lastStage)
    return Require(game.IsFull() && stage == Bingo::lastStage, "the last stage's card isn't full");
  Require(!game.Current().lines.empty(), "the card has won nothing yet");
  const BingoPlay::Played chosen{stage, card};
  Require(chosen != BingoPlay::Played{bingo.current.stage, bingo.current.card} &&
              std::ranges::count(bingo.played, chosen) == 0,
          "the card was played already");
  if (stage == bingo.current.stage) return;
  const auto& stages = call.Master<EventBingoTable>();
  Require(stage == bingo.current.stage + 1 && Bingo::OpensByTime(stages, game.turn.id, stage, call.now) &&
              Bingo::OpensByCards(stages, game.turn.id, stage, ClearedIn(bingo, stage - 1)).isOpen,
          "the stage isn't open");
}

void Take(Call& call, const Game& game, int stage, int card) {
  BingoPlay& bingo = game.bingo;
  if (bingo.current.stage == Bingo::lastStage)
    ++bingo.repeats;
  else
    bingo.played.push_back({bingo.current.stage, bingo.current.card});
  Deal(call, game.turn, bingo, stage, card);
  ReplyCard(call);
}

const Endpoint select("game/eventBingoCardSelect", By::Player, [](Call& call) {
  const int stage = call.body.Int("bingo_stage"), card = call.body.Int("bingo_card_id");
  const Game game = GameOf(call);
  RequireChoice(call, game, stage, card);
  Take(call, game, stage, card);
});

// For developers: any card at any time.
const Endpoint force("debug/bingoCardSelectForce", By::Player, [](Call& call) {
  // Skips RequireChoice, but Deal still refuses a card that CardOf doesn't find.
  Take(call, GameOf(call), call.body.Int("bingo_stage"), call.body.Int("bingo_card_id"));
});

}  // namespace

}  // namespace Server
