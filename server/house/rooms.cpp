// The wizards' rooms: understanding a character, what that releases, and what they wear.
#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/house/room_tables.h"
#include "data/master/rows.h"
#include "data/tasks/irai_table.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/house/house.h"
#include "server/items/rewards.h"

namespace Server {

// Raises how well the player understands a character, by strokes or by droplets, and releases
// expressions and costumes as the count grows. Strokes fill a gauge and are limited for each
// period, across all characters; gauge resets give some back. Endpoints find a room through
// RoomOf, and reach the period's strokes through CurrentRooms, which must come first because it
// starts a new period when the old one is over. Both work on the saved Rooms state, which is
// instantiated here for all who include house.h.
template const SavedState savedState<Rooms>;

namespace {

constexpr int countsPerDroplet = 10;

// Nothing runs when a period ends; the first call after it sets the strokes back. Reading raises
// straight from the state could give the former period's number.
Rooms& CurrentRooms(Call& call) {
  Rooms& state = call.State<Rooms>();
  if (call.now >= state.periodEnd) {
    state.raises = 0;
    state.periodEnd = HousePeriodEnd(call.now);
  }
  return state;
}

// The check comes first because the map creates a room for any id it is asked for. A new room has
// no char_id yet, so it is set here. References to rooms stay valid while others are added, as the
// map is a std::map.
Room& RoomOf(Call& call, CharaId chara) {
  Require(CharacterInfoTable::IsMainChara(chara), "no such room", WrongInput);
  Room& room = call.State<Rooms>().rooms[chara];
  room.char_id = chara;
  return room;
}

Room& AskedRoom(Call& call) { return RoomOf(call, call.Body<CharaId>("char_id")); }

bool Owns(const Call& call, CardId card) { return FindRow(call.State<Cards>().owned, &Card::card_id, card); }

// Grants the expressions and costumes that the understanding count has newly earned, and announces them.
void Release(Call& call, Room& room) {
  Room added{.char_id = room.char_id};
  for (const auto& reward : call.Master<RoomRewardTable>().GetInfoList(room.char_id)) {
    // A pointer to the member picks the list, so that the same lines fill it in both the room and
    // the announcement.
    const auto list = reward.reward_type == RoomRewardType::face ? &Room::facial_expression_ids : &Room::costume_ids;
    // What the room already has is skipped, so Release can run at any time without announcing
    // anything twice.
    if (!reward.IsReleasedAt(room.understanding_count) || Contains(room.*list, reward.reward_value)) continue;
    (room.*list).push_back(reward.reward_value);
    (added.*list).push_back(reward.reward_value);
  }
  if (!added.costume_ids.empty() || !added.facial_expression_ids.empty())
    call.Tell("new_room_reward_info", Json::ItemList{ToJson(added)});
}

void Understand(Call& call, Room& room, int counts) {
  // The count must rise before Release, which compares it with the rewards. A jump of several
  // counts misses none, since Release goes through the whole table.
  room.understanding_count += counts;
  Release(call, room);
  call.Progress(IraiType::UnderstandCount, int(room.char_id), counts);
}

// Only one character at a time can have a partly filled gauge. Rooms are compared by address, so
// `kept` must be the room in the map, not a copy.
void EmptyOtherGauges(Call& call, const Room& kept) {
  for (auto& [chara, room] : call.State<Rooms>().rooms)
    if (&room != &kept) room.understanding_degree = 0;
}

void ReplyCounts(Call& call) {
  call.Reply("understanding_count_per_period", CurrentRooms(call).raises);
  call.Reply("understanding_reset_count", call.State<GaugeResets>().count);
}

const Endpoint info("game/wizardRoomInfo", By::Player, [](Call& call) {
  for (int chara = 1; chara <= mainCharaCount; ++chara) {
    Room& room = RoomOf(call, CharaId(chara));
    // A card that the player no longer has can't be worn any more.
    if (!Owns(call, room.wearing_card_id)) room.wearing_card_id = CardId::none;
    // This catches up on rewards that the count has reached without Understand, as after the debug
    // request below.
    Release(call, room);
    call.ReplyAdd("room_char_info", ToJson(room));
  }
  ReplyCounts(call);
  call.Reply("understanding_next_reset_time", ToJson(CurrentRooms(call).periodEnd));
  call.Reply("voices", PhonographVoicesReply(call));
});

const Endpoint raise("game/upUnderstanding", By::Player, [](Call& call) {
  Room& room = AskedRoom(call);
  // The stroke is counted before the comparison, so the last one allowed brings raises to exactly
  // raisesPerPeriod.
  Require(++CurrentRooms(call).raises <= raisesPerPeriod, "no raise is left in this period");
  EmptyOtherGauges(call, room);
  // The gauge goes back to 0 when it is full, and that 0 is the sign to count. If degreesPerCount
  // were 5, a stroke at 4 would give 0 and one count.
  room.understanding_degree = (room.understanding_degree + 1) % degreesPerCount;
  if (room.understanding_degree == 0) Understand(call, room, 1);
  int& tutorial = call.State<Tutorials>().house;
  Tutorials::Raise(tutorial, int(MagicalHouseTutorial::NadeNade));
  call.Reply("room_char_info", ToJson(room));
  call.Reply("tutorial_status", tutorial);
  ReplyCounts(call);
});

const Endpoint reset("game/resetUnderstanding", By::Player, [](Call& call) {
  const int count = call.Count("reset_item_count", raisesPerPeriod);
  int& raises = CurrentRooms(call).raises;
  // Resets can be spent only when all strokes of the period are used up.
  Require(raises == raisesPerPeriod, "raises are left in this period");
  Require((call.State<GaugeResets>().count -= count) >= 0, "too few gauge resets");
  // With 3 resets, raises falls to 3 below the limit, which allows 3 more strokes.
  raises -= count;
  ReplyCounts(call);
});

// A droplet goes past the gauge: 7 counts become 17, while the gauge and the period's strokes stay
// as they are.
const Endpoint tea("game/upUnderstandingWithItem", By::Player, [](Call& call) {
  Room& room = AskedRoom(call);
  Require(call.Body<ItemID>("item_id") == ItemIds::droplet, "no droplet", WrongInput);
  call.Pay(ItemIds::droplet, 1);
  Understand(call, room, countsPerDroplet);
  call.Reply("room_char_info", ToJson(room));
});

const Endpoint dress("game/changeCostume", By::Player, [](Call& call) {
  Room& room = AskedRoom(call);
  const CardId card{call.body.Int("card_id", 0)};
  // A card and a costume exclude each other: costume_id is read only when no card is sent, and a
  // card sets the costume to 0.
  const int costume = card == CardId::none ? call.body.Int("costume_id") : 0;
  if (card != CardId::none) {
    Require(call.Master<CharacterCardTable>(card).chara_id == room.char_id, "another character's card");
    Require(Owns(call, card), "the card isn't owned");
  }
  Require(costume == 0 || Contains(room.costume_ids, costume), "the costume isn't released");
  room.wearing_card_id = card;
  room.wearing_costume_id = costume;
  call.Reply("room_char_info", ToJson(room));
});

const Endpoint setCount("debug/changeUnderstandingCount", By::Player, [](Call& call) {
  const int count = call.body.Int("count");
  Require(count >= 0 && count <= 9999, "no such count", WrongInput);
  // This changes nothing but the number. New rewards follow when the rooms are next asked for, and
  // a lower count takes none away.
  AskedRoom(call).understanding_count = count;
});

}  // namespace
}  // namespace Server
