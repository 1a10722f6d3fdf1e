/*
 * Builds the JSON bodies of the Caulis requests and copies what the replies bring into the shared
 * store. A constructor hands the endpoint and body to IAPI, and SetResponse later spreads the
 * reply over caulis_info for the event's lasting state, caulisDungeonInfo for the current run, and
 * my_item for item counts. CaulisInfoApi assigns caulis_info as a whole, while the other handlers
 * that use it change parts of it in place, so it must exist before they run. Some exploration
 * requests keep their arguments as members, because their handlers need them once the reply is
 * there.
 */
#include "net/caulis_api.h"

#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/explore_results.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "net/received_rewards.h"
#include "util/debug.h"
#include "util/json_extension.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

namespace Manager {

// The handlers for runs call this first, so level and experience always change together. The
// bindings refer to the stored value and not to the reply, so the log shows what the store now
// holds.
static void StoreSympathy(const Json& reply) {
  Store().caulis_info->caulis_common = CaulisEvent::ReadCommon(reply);
  const auto& [level, exp] = Store().caulis_info->caulis_common;
  Debug::LogFormat("Key: caulis_info.caulis_common, Value: SympathyLevel: {}, SympathyExp: {}", level, exp);
}

// Replaces the object instead of merging, so parts that other handlers changed, such as
// dungeon_data, give way to what CaulisInfo reads from this reply.
void CaulisInfoApi::SetResponse(const Json& reply) { Store().caulis_info = CaulisInfo(reply); }

CaulisDungeonPartyUpdateApi::CaulisDungeonPartyUpdateApi(const std::vector<int>& dungeonParty)
    : IAPI("game/caulisDungeonPartyUpdate", Json::Object({{"dungeon_party", dungeonParty}})) {}

// Writes the flag to caulis_info only. CaulisDungeonPartyUpdate posts the same body to the same
// endpoint but writes its flag to caulisDungeonInfo, so neither handler renews the other's copy.
void CaulisDungeonPartyUpdateApi::SetResponse(const Json& reply) {
  Store().caulis_info->dungeon_data.beast_flag = reply.Bool("beast_flag");
}

CaulisDungeonPartyUpdate::CaulisDungeonPartyUpdate(const std::vector<int>& dungeon_party)
    : IAPI("game/caulisDungeonPartyUpdate", Json::Object({{"dungeon_party", dungeon_party}})) {}

void CaulisDungeonPartyUpdate::SetResponse(const Json& reply) {
  StoreSympathy(reply);
  Store().caulisDungeonInfo->beast_flag = reply.Bool("beast_flag");
}

// The held count is read when the request is built, so build it right before posting. With 30 held
// and 10 to exchange, the body carries 30 and 10; nothing is subtracted here, and the new counts
// come with the reply.
CaulisKeyExchangeApi::CaulisKeyExchangeApi(int changeKeyCount)
    : IAPI("/game/caulisKeyExchange",
           Json::Object({{"original_key_count", Held(Util::dungeon_item)}, {"exchange_key_count", changeKeyCount}})) {}

void CaulisKeyExchangeApi::SetResponse(const Json& reply) { Store().my_item->UpdateItemInfo(reply); }

// ---- runs

CaulisDungeonStart::CaulisDungeonStart(DungeonId dungeon_id, int key_rate_id)
    : IAPI("game/caulisDungeonStart", Json::Object({{"dungeon_id", dungeon_id}, {"key_rate_id", key_rate_id}})) {
  // Runs while the request is being built, so the count is 0 even if no reply ever comes. The
  // reply to CaulisDungeonContinue is what raises it again.
  Store().caulis_info->dungeon_data.retry_count = 0;
}

// Changes the existing caulisDungeonInfo in place, so a beast_flag stored just before by
// CaulisDungeonPartyUpdate survives the start.
void CaulisDungeonStart::SetResponse(const Json& reply) {
  StoreSympathy(reply);
  Store().caulisDungeonInfo->SetMapIds(Reply::ToList(reply["map_ids"]));
  Store().caulisDungeonInfo->clear_count = JsonExtension::GetInt(reply, "clear_count");
}

CaulisDungeonStop::CaulisDungeonStop(MapId last_played_map_id)
    : IAPI("game/caulisDungeonStop", Json::Object({{"last_played_map_id", last_played_map_id}})) {}

void CaulisDungeonStop::SetResponse(const Json& reply) {
  StoreSympathy(reply);
  Store().caulisDungeonInfo->dungeon_id = JsonExtension::GetInt(reply, "dungeon_id");
  // The flag and the local save are cleared here and not in the constructor, so merely building
  // the request leaves the run as it was.
  Store().caulis_info->dungeon_data.start_flag = false;
  Util::Delete(Util::PPKeys::CaulisDungeonSaveData);
}

CaulisDungeonContinue::CaulisDungeonContinue(int item_id, int retry_count, int floor_id)
    : IAPI("game/caulisDungeonContinue",
           Json::Object({{"item_id", item_id}, {"retry_count", retry_count}, {"floor_id", floor_id}})) {}

void CaulisDungeonContinue::SetResponse(const Json& reply) {
  StoreSympathy(reply);
  Store().my_item->UpdateItemInfo(reply);
  // Takes the server's count instead of adding one locally, so handling the same reply twice does
  // no harm to it.
  Store().caulis_info->dungeon_data.retry_count = JsonExtension::GetInt(reply, "retry_count");
  Store().caulisDungeonInfo->dungeon_id = JsonExtension::GetInt(reply, "dungeon_id");
}

// ---- a run's report

static Json RoomJson(const CaulisDungeonProcessData::RoomDetail& room) {
  // These two keys are sent for each room; the events below depend on what happened in it.
  Json json = Json::Object({{"space_no", room.space_no}, {"quest_type", room.quest_type}});
  const std::pair<const char*, std::optional<int>> events[] = {
      {"drop_n", room.drop_n},
      {"drop_r", room.drop_r},
      {"drop_rarity_beast_skill", room.drop_rarity_beast_skill},
      {"disaster_rank", room.disaster_rank},
      {"beast_interaction_no", room.beast_interaction_no},
      {"treasure_type", room.treasure_type}};
  // The test is for presence, not for a value other than zero: an empty optional leaves its key
  // out, while a drop_n that holds 0 is still sent as 0.
  for (const auto& [name, value] : events)
    if (value) json.Set(name, *value);
  return json;
}

// Nests rooms by phase within floors by number. JSON keys are text, so both numbers are converted:
// floor 2 with rooms at phases 0 and 1 becomes {"2": {"0": {...}, "1": {...}}}.
static Json FloorsJson(const CaulisDungeonReport& report) {
  Json floors = Json::Object();
  for (const auto& [floor, data] : report.floorData) {
    // A floor without room details is left out altogether, so the server gets no empty object for
    // it.
    if (data.RoomDetails.empty()) continue;
    Json rooms = Json::Object();
    for (const auto& [phase, room] : data.RoomDetails) rooms.Set(std::to_string(phase), RoomJson(room));
    floors.Set(std::to_string(floor), rooms);
  }
  return floors;
}

// Two keys differ from their fields: attack_skill_value goes out as skill_bonus_power, and
// defence_skill_value as skill_bonus_damage_down. Renaming a field must not change its key.
static Json BattleJson(const CaulisEvent::BattleReport& battle) {
  return Json::Object({{"disaster_id", battle.disaster_id},
                       {"party_power", battle.party_power},
                       {"skill_bonus_power", battle.attack_skill_value},
                       {"skill_bonus_damage_down", battle.defence_skill_value},
                       {"damage_from_party", battle.damage_from_party},
                       {"damage_from_disaster", battle.damage_from_disaster},
                       {"turn_count", battle.turn_count}});
}

static Json ReportJson(const CaulisDungeonReport& report) {
  Json json = Json::Object({{"caulis_dungeon_result_data", FloorsJson(report)},
                            {"last_party_hps", report.last_party_hps},
                            {"first_attack_counts", report.first_attack_counts}});
  // -1 means no blessing, and then the key is missing from the body; -1 itself is never sent.
  if (report.beast_blessing_type != -1) json.Set("beast_blessing_type", report.beast_blessing_type);
  // Unlike the blessing, this object is sent even when it is empty. The enum's number is the key,
  // so renumbering CaulisResonanceEffectType would change what the server is told.
  Json skills = Json::Object();
  for (const auto& [skill, count] : report.beast_sympathy_skills) skills.Set(std::to_string(int(skill)), count);
  json.Set("beast_sympathy_skills", skills);
  json.Set("final_battle_score", Json::Object({{"party_power", report.party_power},
                                               {"skill_bonus_power", report.skill_bonus_power},
                                               {"damage_from_party", report.damage_from_party}}));
  // Keeps the order of battle_report, and stays an empty list if there was no battle.
  Json::ItemList battles;
  for (const auto& battle : report.battle_report) battles.push_back(BattleJson(battle));
  return json.Set("battle_report", battles);
}

CaulisDungeonResult::CaulisDungeonResult(const CaulisDungeonReport& report)
    : IAPI("game/caulisDungeonResult", ReportJson(report), dont_show_popup) {
  Debug::Log("sendData : " + senddata);
}

void CaulisDungeonResult::SetResponse(const Json& reply) {
  StoreSympathy(reply);
  Store().my_item->UpdateItemInfo(reply);
  // A reference, so the assignments below change the stored run directly and leave its other
  // parts, such as the map ids, alone.
  CaulisDungeonInfo& result = *Store().caulisDungeonInfo;
  const Json& sympathy = reply["sympathy_data"];
  // Assigns the whole struct: a member not named in the braces would go back to its default
  // instead of keeping the last run's value.
  result.sympathyData = {.before_sympathy_exp = sympathy.Int("before_sympathy_exp"),
                         .get_sympathy_exp = sympathy.Int("get_sympathy_exp"),
                         .beast_blessing_sympathy_exp = sympathy.Int("beast_blessing_sympathy_exp")};
  const Json& points = reply["event_point_data"];
  result.event_point_data = {.get_event_pt = points.Int("get_event_pt"),
                             .beast_blessing_event_pt = points.Int("beast_blessing_event_pt"),
                             .special_bonus_event_pt = points.Int("special_bonus_event_pt"),
                             .total_event_pt = points.Int("total_event_pt")};
  result.sage_league = CaulisDungeonInfo::SageLeague(reply["forging_sage_league"]);
  result.nomal_items = ReceivedRewards::Parse(reply, "normal_items");
  result.rare_items = ReceivedRewards::Parse(reply, "rare_items");
  result.special_items = ReceivedRewards::Parse(reply, "special_items");
  result.return_key_count = reply.Int("return_key_count");
  result.hasOverflow = StorePresents(reply);
}

// ---- the beast

static Json CommandBody(int command_id, ItemID item_id) {
  Json body;
  // Leaves out what wasn't chosen, instead of sending 0 or a placeholder. Command 3 with
  // ItemID::none gives just {"command_id": 3}; a command_id of 0 or less with an item gives just
  // the item_id.
  if (command_id > 0) body.Set("command_id", command_id);
  if (item_id != ItemID::none) body.Set("item_id", item_id);
  return body;
}

CaulisBeastInteractionDoCommandApi::CaulisBeastInteractionDoCommandApi(int command_id, ItemID item_id)
    : IAPI("game/caulisBeastInteractionCommand", CommandBody(command_id, item_id), dont_show_popup) {}

void CaulisBeastInteractionDoCommandApi::SetResponse(const Json& reply) {
  Store().caulis_beast_interaction_command_info = CaulisBeastInteractionDoCommandInfo(reply);
}

static Json UseBody(ItemID item_id, int count) { return Json::Object({{"item_id", item_id}, {"count", count}}); }

// Shared by the recover and reset replies, which have the same form. The counts go to
// SetItemCount, so they are the new stock and not the amount used: after using 3 of 10, the reply
// has to say 7. Items that the reply doesn't list keep their counts.
static void StoreUse(const Json& reply) {
  const CaulisBeastInteractionRecoverInfo used(reply);
  for (const auto& [id, count] : used.items) Store().my_item->SetItemCount(id, count);
  Store().caulis_info->caulis_common = used.caulis_common;
  Store().caulis_info->beast_interaction_data = used.beast_interaction_data;
}

CaulisBeastInteractionRecoverApi::CaulisBeastInteractionRecoverApi(ItemID item_id, int count)
    : IAPI("game/caulisBeastInteractionRecover", UseBody(item_id, count)) {}
void CaulisBeastInteractionRecoverApi::SetResponse(const Json& reply) { StoreUse(reply); }

CaulisBeastInteractionResetApi::CaulisBeastInteractionResetApi(ItemID item_id, int count)
    : IAPI("game/caulisBeastInteractionReset", UseBody(item_id, count)) {}
void CaulisBeastInteractionResetApi::SetResponse(const Json& reply) { StoreUse(reply); }

// ---- explorations

static EventCaulisEventInfo& Explorations() { return *Store().EventCaulisEventInfo; }

// The base class is initialised before the members, so the body has already been made from
// explore_party when the vector is moved away. Moving it any earlier would send an empty party.
CaulisExplorePartyUpdateAPI::CaulisExplorePartyUpdateAPI(int slot_id, std::vector<int> explore_party)
    : IAPI("game/caulisExplorePartyUpdate", Json::Object({{"explore_party", explore_party}, {"slot_id", slot_id}})),
      slotId(slot_id),
      exploreParty(std::move(explore_party)) {}

// The reply isn't read; the party that was sent is what gets stored.
void CaulisExplorePartyUpdateAPI::SetResponse(const Json&) {
  Explorations().UpdateCaulisExplorePartyInfo(slotId, exploreParty);
}

CaulisExploreStartAPI::CaulisExploreStartAPI(const std::vector<int>& explore_party, int slot_id, int slot_time_no,
                                             bool mp_boost_flag)
    : IAPI("game/caulisExploreStart", Json::Object({{"explore_party", explore_party},
                                                    {"slot_id", slot_id},
                                                    {"slot_time_no", slot_time_no},
                                                    {"mp_boost_flag", mp_boost_flag}})),
      slotId(slot_id),
      slotTimeNo(slot_time_no),
      mpBoostFlag(mp_boost_flag) {}

// The reply has the finish time but the handler takes the slot, the length and the boost from the
// request, hence the three members. The user's parameters are renewed as well, since a boost costs
// MP.
void CaulisExploreStartAPI::SetResponse(const Json& reply) {
  Store().main_info->UpdateParamData(reply["user"]["params"]);
  Explorations().UpdateCaulisExploreSlotFinishTime(slotId, slotTimeNo, mpBoostFlag,
                                                   Reply::ToDate(reply["explore_finish_time"]));
}

CaulisExploreEndAPI::CaulisExploreEndAPI(int slot_id)
    : IAPI("game/caulisExploreEnd", Json::Object({{"slot_id", slot_id}}), dont_show_popup) {}

void CaulisExploreEndAPI::SetResponse(const Json& reply) {
  Store().main_info->UpdateParamData(reply["user"]["params"]);
  // Assigns the parsed reply to the stored object and then binds to that object, so hasOverflow,
  // set below, ends up in the store and not in a temporary. The assignment goes through the
  // pointer, so the object must exist beforehand.
  CaulisExploreResultInfo& result = *Store().caulisExploreResultInfo = CaulisExploreResultInfo(reply);
  Store().caulis_info->UpdateExploreGetRewardCount(result.explore_get_reward_count);
  // Here the items are under "user", whereas the reply to a run's result is passed whole.
  Store().my_item->UpdateItemInfo(reply["user"]);
  result.hasOverflow = StorePresents(reply);
  // Without this key the stored sympathy stays as it is; passing on the parsed field regardless
  // could overwrite it with a value the server never sent.
  if (reply.Has("after_sympathy_exp")) Store().caulis_info->ReflectCurrentSympathy(result.after_sympathy_exp);
  Store().caulis_info->TaskUpdate(reply);
}

// Keeps the slot's id, because the handler ignores the reply and needs to know which finish time
// to remove.
CaulisExploreStopAPI::CaulisExploreStopAPI(int slotId)
    : IAPI("game/caulisExploreStop", Json::Object({{"slot_id", slotId}})), slot_id(slotId) {}

void CaulisExploreStopAPI::SetResponse(const Json&) { Explorations().RemoveCaulisExploreSlotFinishTime(slot_id); }

}  // namespace Manager
