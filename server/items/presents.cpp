#include <map>

#include "data/cards/character_card_table.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/shouguo_table.h"
#include "data/items/special_illust_table.h"
#include "data/master/global_info.h"
#include "data/mission/mission_character_table.h"
#include "data/voices/phonograph_tables.h"
#include "data/voices/special_voice_tables.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

template const SavedState savedState<PresentBox>;

// Only received presents make room. What waits stays until its end, whatever the box holds.
static void MakeRoom(Call& call, std::vector<Present>& presents) {
  const int most = call.Master<GlobalInfo>().Keep_Present;
  while (most > 0 && std::ssize(presents) >= most) {
    const auto oldest = std::ranges::find(presents, true, &Present::received);
    if (oldest == presents.end()) return;
    call.ReplyAdd("deleted_present_ids", oldest->id);
    presents.erase(oldest);
  }
}

Json SendPresent(Call& call, std::optional<RewardInfo> reward, std::string_view title, std::string_view body) {
  constexpr int daysKept = 60;
  PresentBox& box = call.State<PresentBox>();
  MakeRoom(call, box.presents);
  box.presents.push_back({.id = ++box.lastId,
                          .title = std::string(title),
                          .body = std::string(body),
                          .item = reward,
                          .post_time = call.now,
                          .end_time = call.now.AddDays(daysKept)});
  call.ReplyAdd("sent_presents", ToJson(box.presents.back()));
  return ToJson(box.presents.back());
}

Json SendPresents(Call& call, RewardGroupId group, std::string_view title, std::string_view body) {
  Json sent = Json::ItemList();
  for (const RewardInfo& reward : RewardsOf(call, group)) sent.Add(SendPresent(call, reward, title, body));
  return sent;
}

// Players can go back to content that lacks what they were sent, and a card's release can be put off.
bool IsReleased(const Call& call, const RewardInfo& reward) {
  const auto isIn = [&]<class Id>(const auto& table, Id id) { return table.GetInfo(id).id == id; };
  switch (reward.type) {
    case RewardType::item:
      return isIn(call.Master<ItemTable>(), ItemID(reward.id));
    case RewardType::partnerKyara:
      return isIn(call.Master<CharacterCardTable>(), CardId(reward.id));
    case RewardType::missionKyara:
      return isIn(call.Master<MissionCharacterTable>(), MissionCharaId(reward.id));
    case RewardType::background:
      return isIn(call.Master<BackgroundTable>(), BackgroundId(reward.id));
    case RewardType::title:
      return isIn(call.Master<ShouguoTable>(), ShougouId(reward.id));
    case RewardType::phonograph_voice: {
      const auto* voice = call.Master<PhonographVoiceTable>().GetDict().Find(PhonographId(reward.id));
      return voice && voice->start_time <= call.now;
    }
    case RewardType::bgm:
      return call.Master<BgmTable>().GetInfo(BgmId(reward.id), true).id == BgmId(reward.id);
    case RewardType::special_illust:
      return isIn(call.Master<SpecialIllustTable>(), SpecialIllustId(reward.id));
    case RewardType::special_voice:
      return call.Master<SpecialVoiceTable>().GetInfo(reward.id) != nullptr;
    default:
      return reward.type == RewardType::exp || reward.type == RewardType::stamina_limit_up;
  }
}

namespace {

const Hook expire(When::BeforeHome, [](Call& call) {
  std::vector<Present>& presents = call.State<PresentBox>().presents;
  const auto isOver = [&](const Present& present) { return present.end_time < call.now; };
  if (std::ranges::any_of(presents, [&](const Present& present) { return isOver(present) && !present.received; }))
    call.Notify("user/present_expire_flag", true);
  std::erase_if(presents, isOver);
});

// Joins presents with the same item and text that the player has no room for: whoever can hold no more everyday items
// gets dozens of them a day. None grows beyond a tenth of what can be held, so that it fits before the player has used
// up the rest. The client learns of this with its first Home.
const Hook joinSurplus(When::LogIn, [](Call& call) {
  std::vector<Present>& presents = call.State<PresentBox>().presents;
  std::map<ItemID, int> held = call.State<Items>().counts;  // with the older presents that fit
  std::map<std::tuple<std::string, std::string, ItemID>, Present*> growing;
  for (Present& present : presents) {
    if (present.received || !present.item || present.item->type != RewardType::item) continue;
    const ItemID id{present.item->id};
    const int most = call.Master<ItemTable>().GetInfo(id).max_num;
    int& count = present.item->count;
    if (count <= most - held[id]) {
      held[id] += count;
      continue;
    }
    Present*& newest = growing[{present.title, present.body, id}];
    if (newest && count <= most / 10 - newest->item->count) count += std::exchange(*newest, {}).item->count;
    newest = &present;
  }
  std::erase_if(presents, [](const Present& present) { return present.id == 0; });
});

// What doesn't fit whole stays in the box, and so does what isn't released.
void Open(Call& call, Present& present) {
  if (present.item && (!IsReleased(call, *present.item) || present.item->count > RoomFor(call, *present.item)))
    return call.ReplyAdd("unopened_presents", present.id);
  present.received = true;
  present.received_time = call.now;
  call.ReplyAdd("opened_presents", present.id);
  if (const std::optional<RewardInfo> reward = present.item) call.Grant(*reward);
}

const Endpoint receive("game/presentReceive", By::Player, [](Call& call) {
  std::vector<Present>& presents = call.State<PresentBox>().presents;
  std::vector<int> ids, expired;  // a reward can send further presents, which moves these
  for (const Present& present : presents)
    if (!present.received && call.body.Int("present_id", present.id) == present.id)
      (call.now <= present.end_time ? ids : expired).push_back(present.id);
  Require(!ids.empty(), "no such present waits", expired.empty() ? Failed : ItemExpired);
  for (const int id : ids)
    if (const auto present = std::ranges::find(presents, id, &Present::id); present != presents.end())
      Open(call, *present);
  for (const char* list : {"opened_presents", "unopened_presents"}) call.ReplyDefault(list, Json::ItemList());
  SumReceivedItems(call);
  call.ReplyDefault("character_cards", Json::Object());
});

// Without "item" they are mere messages.
const Endpoint send("walk/sendPresents", By::Walk, [](Call& call) {
  const auto reward = call.body.Has("item") ? std::optional(call.Body<RewardInfo>("item")) : std::nullopt;
  for (int i = call.Count("count"); i > 0; --i)
    SendPresent(call, reward, call.Body<std::string>("title"), call.Body<std::string>("body"));
});

const Hook home(When::Home,
                [](Call& call) { call.Reply("user/present_box", ToJson(call.State<PresentBox>().presents)); });

}  // namespace

}  // namespace Server
