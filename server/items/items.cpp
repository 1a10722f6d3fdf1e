// Paying and granting.
#include "data/cards/character_card_table.h"
#include "data/items/item_tables.h"
#include "data/items/reward_sums.h"
#include "data/items/shouguo_table.h"
#include "server/awakened/characters.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

template const SavedState savedState<Items>;
template const SavedState savedState<Collections>;

// ---- paying

static void ChangeItem(Call& call, ItemID id, int by) {
  // Replies the new total, not the difference. Nothing is checked here: Pay makes sure beforehand
  // that enough is held, and Grant that the addition fits.
  call.Reply(fmt::format("items/{}", int(id)), call.State<Items>().counts[id] += by);
}

// An end of DateTime::Min means that the item has none; without that test such items would all
// count as expired. At the very moment of its end an item is still valid.
static bool HasExpired(const Call& call, const ItemTable::Info& item) {
  return item.end != DateTime::Min && call.now > item.end;
}

// Takes the items or refuses before changing anything. A count of 0 returns ahead of the expiry
// check, so a price of nothing is never refused for an expired item.
void Call::Pay(ItemID item, int64_t count) {
  Require(count >= 0, "a negative count", WrongInput);
  if (count == 0) return;
  Require(!HasExpired(*this, Master<ItemTable>(item)), "the item has expired", ItemExpired);
  const Items& items = State<Items>();
  // Paid stones make up for missing free ones, but not the other way round. With 30 free and 50
  // paid, a price of 40 takes all 30 free stones and then 10 paid.
  const int64_t own = items.Count(item), held = own + (item == freeStones ? items.Count(paidStones) : 0);
  Require(count <= held, fmt::format("{} of item {} needed, {} held", count, int(item), held));
  // The check above keeps both parts within counts that are held as int, so the casts lose
  // nothing.
  ChangeItem(*this, item, -int(std::min(count, own)));
  if (count > own) ChangeItem(*this, paidStones, -int(count - own));
}

// ---- granting

int RoomFor(const Call& call, const RewardInfo& reward) {
  const Params& params = call.State<Params>();
  switch (reward.type) {
    case RewardType::item:
      // The player can hold more than max_num. With 105 of 100 held, a room of -5 would make Grant
      // send 15 as the surplus of a grant of 10; the floor of 0 keeps it at 10.
      return std::max(0,
                      call.Master<ItemTable>(ItemID(reward.id)).max_num - call.State<Items>().Count(ItemID(reward.id)));
    case RewardType::partnerKyara:
      return std::max(0, params.maxCards - int(call.State<Cards>().owned.size()));
    case RewardType::missionKyara:
      return std::max(0, params.maxCharacters - int(call.State<Characters>().owned.size()));
    // The other kinds have no limit, so Grant hands them over whole and never sends them as
    // presents.
    default:
      return INT32_MAX;
  }
}

// The title's popup shows its reward, which goes to the present box.
static void AnnounceTitle(Call& call, ShougouId id) {
  call.Tell("!title", Json::ItemList{id});
  const ShouguoTable::Info& title = call.Master<ShouguoTable>().GetInfo(id);
  if (title.reward_group_id != RewardGroupId{})
    SendPresents(call, title.reward_group_id, fmt::format("称号「{}」の獲得報酬です", title.name));
}

// Takes what is owned once or not at all, so the count plays no part. Getting something again
// changes nothing: emplace keeps a voice's favourite mark, and only a title that is new is
// announced and brings its reward. A type that no branch knows is refused.
static void Collect(Call& call, RewardType type, int id) {
  Collections& owned = call.State<Collections>();
  if (type == RewardType::background)
    owned.backgrounds.insert(id);
  else if (type == RewardType::bgm)
    owned.music.insert(id);
  else if (type == RewardType::special_illust)
    owned.illustrations.insert(id);
  else if (type == RewardType::phonograph_voice)
    owned.phonographVoices.emplace(id, false);
  else if (type == RewardType::special_voice)
    owned.specialVoices.emplace(id, false);
  else if (type != RewardType::title)
    throw Refusal{fmt::format("there is no reward of type {}", int(type))};
  else if (owned.titles.insert(id).second)
    AnnounceTitle(call, ShougouId(id));
}

// Expects a count that fits, as Grant has already cut it to the room there is.
static void HandOver(Call& call, const RewardInfo& reward) {
  switch (reward.type) {
    case RewardType::item:
      return ChangeItem(call, ItemID(reward.id), reward.count);
    case RewardType::partnerKyara:
      for (int i = 0; i < reward.count; ++i) AddCard(call, CardId(reward.id));
      return;
    case RewardType::missionKyara:
      for (int i = 0; i < reward.count; ++i) AddCharacter(call, {.mission_char_id = MissionCharaId(reward.id)});
      return;
    case RewardType::exp:
      return AddRankExp(call, reward.count);
    case RewardType::stamina_limit_up:
      return AddTpMaximum(call, reward.count);
    default:
      return Collect(call, reward.type, reward.id);
  }
}

static void SendOverflow(Call& call, const RewardInfo& reward) {
  constexpr int cardsDidNotFit = 200006;
  if (reward.type == RewardType::partnerKyara) {
    call.Master<CharacterCardTable>(CardId(reward.id));
    call.Reply("warning_code", Json().Add(cardsDidNotFit));
  }
  // SendPresent also replies the present as "sent_presents"; this list names those that came from
  // a lack of room.
  call.ReplyAdd("item_max_presents",
                SendPresent(call, reward, "所持上限を超えた分です", "受け取りきれなかった分をお預かりしています。"));
}

// Splits a reward into what fits and the rest, which goes to the present box. With 95 of at most
// 100 held, a grant of 10 hands over 5 and sends 5. Only the part handed over is in
// "received_items", and a count of 0 does nothing.
void Call::Grant(const RewardInfo& reward) {
  Require(reward.count >= 0, "a negative count", WrongInput);
  RewardInfo fitting = reward, rest = reward;
  fitting.count = std::min(reward.count, RoomFor(*this, reward));
  rest.count -= fitting.count;
  if (fitting.count > 0) {
    HandOver(*this, fitting);
    ReplyAdd("received_items", ToJson(fitting));
  }
  if (rest.count > 0) SendOverflow(*this, rest);
}

// Grant adds an entry each time, so 3 and 2 of the same item become one entry of 5. Call this
// after the last Grant, as later entries would stay separate. The default gives the sum a list to
// read when nothing was received.
void SumReceivedItems(Call& call) {
  call.ReplyDefault("received_items", Json::ItemList());
  call.Reply("received_items", ToJson(SumsOfEachKind(FromJson<std::vector<RewardInfo>>(call.reply["received_items"]))));
}

void Call::Grant(ItemID item, int count) { Grant({.type = RewardType::item, .id = int(item), .count = count}); }

void GrantUpTo(Call& call, ItemID item, int count) {
  if (const int missing = count - call.State<Items>().Count(item); missing > 0) call.Grant(item, missing);
}

// Each reward is copied, because its count is multiplied and the table must stay as it is. The
// product is checked in 64 bits first: 50,000 times 50,000 is beyond INT32_MAX and is refused
// instead of overflowing.
void Call::Grant(RewardGroupId group, int times) {
  for (RewardInfo reward : RewardsOf(*this, group)) {
    Require(times >= 0 && int64_t(reward.count) * times <= INT32_MAX, "an impossible count", WrongInput);
    reward.count *= times;
    Grant(reward);
  }
}

// The group none takes the other lookup, so that it isn't refused like an unknown group.
const std::vector<RewardInfo>& RewardsOf(const Call& call, RewardGroupId group) {
  return group == RewardGroupId::none ? call.Master<RewardGroupTable>().GetInfo(group).info
                                      : call.Master<RewardGroupTable>(group).info;
}

// ---- replies

static Json VoicesReply(const std::map<int, bool>& voices, const std::string& flag) {
  Json list = Json::ItemList();
  for (const auto& [id, isFavorite] : voices) list.Add(Json::Object({{"id", id}, {flag, isFavorite}}));
  return list;
}

Json PhonographVoicesReply(const Call& call) {
  return VoicesReply(call.State<Collections>().phonographVoices, "favorite");
}
// Removals come first, so a voice in both lists ends up as a favourite. Removing clears only the
// mark; the voice stays owned.
void MarkFavorites(const Call& call, std::map<int, bool>& owned) {
  for (const auto& [member, isFavorite] : {std::pair("voices_to_delete", false), std::pair("voices_to_add", true)})
    for (const int id : call.Body<std::vector<int>>(member)) {
      // Without this check the assignment below would add the missing voice to the owned ones.
      Require(owned.contains(id), "it isn't owned");
      owned[id] = isFavorite;
    }
}

// The same list as for the phonograph voices, except that the mark is called "favorite_flag" here.
Json SpecialVoicesReply(const Call& call) {
  return VoicesReply(call.State<Collections>().specialVoices, "favorite_flag");
}

// Items that the player has yet to get have their ends, too.
void ReplyAllItems(Call& call, std::string_view where) {
  // With "user/" as the prefix this fills "user/items", and the loop below "user/items_end_time/"
  // followed by the item's id. Items without an end are left out there.
  call.Reply(fmt::format("{}items", where), ToJson(call.State<Items>().counts));
  for (const ItemID id : call.master.Ids<ItemTable, ItemID>())
    if (const DateTime end = call.Master<ItemTable>().GetInfo(id).end; end != DateTime::Min)
      call.Reply(fmt::format("{}items_end_time/{}", where, int(id)), ToJson(end));
}

namespace {

const Hook home(When::Home, [](Call& call) {
  ReplyAllItems(call, "user/");
  const Collections& owned = call.State<Collections>();
  call.Reply("user/background_ids", ToJson(owned.backgrounds));
  call.Reply("user/bgm_ids", ToJson(owned.music));
  call.Reply("user/titles", ToJson(owned.titles));
  call.Reply("user/special_illust_ids", ToJson(owned.illustrations));
  call.Reply("user/phonograph_voices", PhonographVoicesReply(call));
  call.Reply("user/special_voices", SpecialVoicesReply(call));
});

// Many of the client's records read these without asking whether they are there.
const Hook emptyMembers(
    When::Summary,
    [](Call& call) {
      // As the last hook this fills only the gaps that the others left. Items are an object
      // because ChangeItem replies them by id, while the names below are lists.
      for (const char* name : {"items", "character_cards"}) call.ReplyDefault(name, Json::Object());
      for (const char* name : {"received_items", "item_max_presents", "deleted_present_ids"})
        call.ReplyDefault(name, Json::ItemList());
    },
    Hook::Last);

// Returns 0 for whatever isn't part of the starter set, and the hook below skips that.
int StarterCount(const ItemTable::Info& item) {
  using enum ItemType;
  if (item.id == en) return 100'000;
  if (item.id == freeStones) return 1000;
  const bool isEveryday =
      item.type == tp_recover || item.type == mp_recover || item.type == ikusei || item.type == power_up;
  // Capped at max_num, so that an item with a limit of 5 comes as 5 and no surplus goes to the
  // present box. Items with an end are left out.
  return isEveryday && item.end == DateTime::Min ? std::min(10, item.max_num) : 0;
}

const Hook starterSet(
    When::Prepare,
    [](Call& call) {
      for (const ItemID id : call.master.Ids<ItemTable, ItemID>())
        if (const int count = StarterCount(call.Master<ItemTable>().GetInfo(id))) call.Grant(id, count);
    },
    Hook::First);

}  // namespace

}  // namespace Server
