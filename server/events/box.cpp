// The box draw: each box holds a fixed stock. Once a featured prize is drawn out the player may go on to the next box;
// an emptied box leads to it by itself. The last box refills.
#include "events/box/box_stock.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/events/prizes.h"

namespace Server {

namespace {

// Counted in the event's drop item. The roll charges by it and the home reply announces it, so the
// two prices can't drift apart.
constexpr int piecesForADraw = 5;

struct Box {
  static constexpr auto savedAs = "event_box";
  DateTime turn;
  int number = 1;                        // of the current box
  // The key is a box's gacha id, not its number. GoOn erases only the last box's entry; those of
  // earlier boxes stay.
  std::map<int, BoxGacha::Drawn> drawn;  // by the boxes' draws
  MemberList<&Box::turn, &Box::number, &Box::drawn> members;
};

const auto& BoxesOf(const Call& call, const EventTurn& turn) {
  return call.Master<EventGachaTable>().GetInfoList(turn.id);
}

int DrawOf(const Call& call, const EventTurn& turn, const Box& box) {
  return call.Master<EventGachaTable>().GetInfo(turn.id, box.number).gacha_id;
}

BoxGacha::Stock StockIn(const Call& call, int gacha, const Box& box) {
  return BoxGacha::StockOf(call.Master<EventGachaGroupTable>(), call.Master<EventGachaRewardTable>(), gacha,
                           ValueAt(box.drawn, gacha));
}

// With three boxes, 1 becomes 2 and 2 becomes 3. At 3 the number stays and the record of that
// box's draws goes, so StockIn counts from nothing drawn again.
void GoOn(const Call& call, const EventTurn& turn, Box& box) {
  if (box.number < std::ssize(BoxesOf(call, turn)))
    ++box.number;
  else
    box.drawn.erase(DrawOf(call, turn, box));
}

// An update can have taken the last prizes out of the player's box.
Box& RenewBox(Call& call, const EventTurn& turn) {
  Box& box = RenewProgress<Box>(call, turn);
  if (StockIn(call, DrawOf(call, turn, box), box).Left() == 0) GoOn(call, turn, box);
  return box;
}

// Favours prizes by the pieces they have left: the ticket is lowered by each in turn until it
// falls below zero. With 2 and 3 left, a ticket of 2 goes to 0 and then to -3, which takes the
// second prize. A prize with none left lowers nothing and is passed over. The stock must not be
// empty, and it must outlive the result, which refers into it.
const BoxGacha::Prize& Draw(const Call& call, const BoxGacha::Stock& stock) {
  int ticket = call.chance.Int(0, stock.Left());
  return *std::ranges::find_if(stock.prizes, [&](const BoxGacha::Prize& prize) { return (ticket -= prize.left) < 0; });
}

// A prize that was drawn before only has its count raised; a new one gets an entry that starts at
// 1.
void Note(BoxGacha::Drawn& drawn, int group, RewardGroupId prize) {
  const auto known = std::ranges::find(drawn, prize, &BoxGachaReward::reward_group_id);
  known == drawn.end() ? drawn.push_back({group, prize, 1}) : void(++known->count);
}

const EventKind kind(EventType::boxGacha, [](Call& call, Json& event) {
  const EventTurn turn = *CurrentEvent(call);
  const Box& box = RenewBox(call, turn);
  event.Set("box_count", int(BoxesOf(call, turn).size()));
  event.Set("box_current_id", box.number);
  event.Set("box_gacha_id", DrawOf(call, turn, box));
  event.Set("box_piece_id", turn.drop);
  event.Set("box_required_piece_count", piecesForADraw);
  event.Set("box_close_date", ToJson(turn.end));
  event.Set("box_acquired_rewards", ToJson(box.drawn));
});

const Endpoint roll("game/eventBoxGachaRoll", By::Player, [](Call& call) {
  const EventTurn turn = RequireEvent(call, EventType::boxGacha);
  Box& box = RenewBox(call, turn);
  const int count = call.Count("roll_count", BoxGacha::mostDrawsAtOnce), gacha = DrawOf(call, turn, box);
  // Draws don't run over into the next box, so the whole roll has to fit into this one before it
  // is paid.
  Require(count <= StockIn(call, gacha, box).Left(), "the box holds less");
  // Widened before the product, which could otherwise overflow an int. Ten draws cost 50 pieces.
  call.Pay(turn.drop, int64_t(count) * piecesForADraw);
  for (int i = 0; i < count; ++i) {
    // Worked out anew for each draw, because Note has just changed what is left. `prize` refers
    // into it until the end of the pass.
    const BoxGacha::Stock stock = StockIn(call, gacha, box);
    const BoxGacha::Prize& prize = Draw(call, stock);
    Note(box.drawn[gacha], stock.group, prize.rewards);
    PayPrize(call, prize.rewards, "ボックスの賞品です");
    call.ReplyAdd("current_rewards",
                  Json::Object({{"reward_group_id", prize.rewards}, {"special_flag", prize.isFeatured}}));
  }
  // Has to be read before GoOn, which changes the box number or the record of draws. The replies
  // below then describe the box that the player draws from next.
  const bool isEmpty = StockIn(call, gacha, box).Left() == 0;
  if (isEmpty) GoOn(call, turn, box);
  call.Reply("reset_flag", isEmpty);
  call.Reply("box_id", box.number);
  call.Reply("gacha_id", DrawOf(call, turn, box));
  call.Reply("acquired_rewards", ToJson(box.drawn));
  call.ReplyDefault("box_presents", nullptr);
});

const Endpoint reset("game/eventBoxGachaReset", By::Player, [](Call& call) {
  const EventTurn turn = RequireEvent(call, EventType::boxGacha);
  Box& box = RenewBox(call, turn);
  // RenewBox may already have left an emptied box, in which case the check applies to the box
  // after it.
  Require(StockIn(call, DrawOf(call, turn, box), box).CanReset(), "no featured prize is drawn out");
  GoOn(call, turn, box);
  call.Reply("next_box_id", box.number);
  call.Reply("next_gacha_id", DrawOf(call, turn, box));
});

}  // namespace

}  // namespace Server
