/*
 * Turns the server's JSON into awakened characters, and answers which of them have an event bonus.
 * ValuesIn reads the values of the base class and throws on data that the rest can't work without;
 * the MyMiniInfo constructor then adds its own members. The list is built from a full reply, and
 * the update methods change its characters in place, found by row id. Ranks and event checks are
 * worked out from the master tables at each call, so they need no refresh after an update.
 */
#include "data/mission/my_mini.h"

#include <numeric>

#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/master/global_info.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

using namespace JsonExtension;

// ---- one character

static CharacterInfoBase ValuesIn(const Json& data) {
  CharacterInfoBase values{.row_id = GetInt(data, "row_id"),
                           .card_id = MissionCharaId(GetInt(data, "mission_char_id")),
                           .disaster_leader_skill_lv = GetInt(data, "disaster_leader_skill_lv"),
                           .disaster_member_skill_lv = GetInt(data, "disaster_member_skill_lv"),
                           .forging_leader_skill_lv = GetInt(data, "forging_leader_skill_lv"),
                           .forging_member_skill_lv = GetInt(data, "forging_member_skill_lv"),
                           .skill_lv_max = GetInt(data, "skill_lv_max"),
                           .score = GetInt(data, "score")};
  TryGetIntArray(data, "basic_params", values.commu_bonus);
  // rank() divides by the number of parameters, so an empty list must not get through.
  if (values.commu_bonus.empty()) throw JsonError("a character without parameters");
  TryGetIntArray(data, "basic_params_max", values.commu_limit);
  TryGetIntArray(data, "basic_params_max_up", values.commu_limit_up);
  TryGetEnumArray(data, "acquired_characteristics", values.tokusei);
  // This member is an object whose keys are the ids as text, so each key is converted.
  for (const auto& [id, growth] : data["characteristics_grow_status"].Members())
    values.to_unlock_tokusei.emplace_back(Reply::ToId<CharacteristicId>(id), growth.Int());
  TryGetBoolArray(data, "acquired_positions", values.acquired_positions);
  TryGetIntArray(data, "position_grow_status", values.position_grow_status);
  // Unlike the arrays above, whose absence is tolerated here, missing medal ids reject the whole
  // character.
  if (!TryGetEnumArray(data, "acquired_medal_ids", values.acquired_medal_ids)) throw JsonError("no acquired_medal_ids");
  TryGetEnum(data, "set_medal_id", values.set_medal_id);
  return values;
}

MyMiniInfo::MyMiniInfo(const Json& data)
    : CharacterInfoBase(ValuesIn(data)),
      lock_(GetBool(data, "lock")),
      favorite(GetBool(data, "favorite")),
      mission_join_count(GetInt(data, "mission_join_count")) {
  TryGetDateTime(data, "get_time", get_time);
  TryGetFloat(data, "special_bonus", special_bonus);
  TryGetEnum(data, "effective_event_id", effective_event_id);
  // A reply without this member leaves the default of true.
  if (data.Has("is_power_rank_new_record")) is_power_rank_new_record = GetBool(data, "is_power_rank_new_record");
}

MissionCharaRank MyMiniInfo::rank() const {
  // The cast keeps the division signed, and the fraction is dropped: 500, 400, 300, 200 and 104
  // sum to 1504 and give 300.
  const int mean = std::reduce(commu_bonus.begin(), commu_bonus.end()) / int(commu_bonus.size());
  return Store().global_info->GetMissionKyaraRankByParam(mean);
}

Json MyMiniInfo::FillDefaults(Json data) {
  const Json defaults = Json::Object({{"basic_params_max_up", std::vector<int>(5)},
                                      {"position_grow_status", std::vector<int>(2)},
                                      {"characteristics_grow_status", Json::Object()},
                                      {"lock", false},
                                      {"favorite", false},
                                      {"mission_join_count", 0}});
  // Tests for the name itself, so a member that is present keeps its value, even if that is null.
  for (const auto& [name, value] : defaults.Members())
    if (!data.Members().contains(name)) data.Set(name, value);
  return data;
}

bool MyMiniInfo::IsMissionCharaEvent() const {
  DataManager& store = Store();
  const EventType type = store.event_info->GetEventMainInfo(effective_event_id).eventType;
  // For these types the event table alone decides; neither special_bonus nor the time at which the
  // player got the character matters.
  if (type == EventType::continuousBattle || type == EventType::CaulisEvent || type == EventType::ReplayCaulisEvent)
    return store.eventTable->IsEventDatesAndMore(effective_event_id);
  // It is enough that the character came after the start of one of the events; which one it was
  // doesn't enter the checks below.
  const bool cameInTime = std::ranges::any_of(store.event_info->GetEventIds(), [&](EventId event) {
    return get_time >= store.eventTable->GetStartDate(event);
  });
  return cameInTime && special_bonus > 0 &&
         store.eventEffective->CheckEventBonus(int(card_id), EventEffectiveType::mini);
}

bool MyMiniInfo::IsMissionCharaEventPreparation() const {
  DataManager& store = Store();
  for (const EventId event : store.eventEffectiveTable->GetEventIds(int(card_id), EventEffectiveType::mini)) {
    // The first event in preparation gives the final answer, and the ones after it aren't tried.
    if (!store.event_info->IsEventPreparation(event)) continue;
    return event != EventId::none && get_time >= store.eventTable->GetStartDate(event) && special_bonus > 0 &&
           store.eventEffective->CheckEventBonus(int(card_id), EventEffectiveType::mini);
  }
  return false;
}

// ---- all of them

MyMini::MyMini(const Json& reply) {
  for (const Json& chara : reply["mission_characters"].Items()) AddMiniSingle(chara);
}

// The list and the caller share one object, so later updates also reach a card that is held
// elsewhere.
MyMini::Card MyMini::AddMiniSingle(const Json& chara) { return card_list.emplace_back(std::make_shared<Info>(chara)); }

void MyMini::UpdateCards(const Json& reply) {
  if (reply.Has("char_flags")) SetFlags(reply["char_flags"]);
}

void MyMini::UpdateCardFull(const Json& reply) {
  // Set before the check, so it is raised even when the reply brings no character.
  isUpdateCardFull = true;
  if (!reply.Has("mission_character")) return;
  // Parsing comes first, so if it throws, the old character is still whole. The assignment then
  // fills the existing object instead of replacing the pointer: other holders of the card see the
  // change, and optional members that the reply lacks fall back to their defaults.
  const Info changed(reply["mission_character"]);
  *GetCardInfo(changed.row_id) = changed;
}

void MyMini::UpdateBonuses(const Json& reply) {
  // Parses no whole character, so an entry needs just the row id and the bonus.
  for (const Json& one : Reply::ItemsOf(reply, "char_bonuses"))
    GetCardInfo(one.Int("row_id"))->special_bonus = float(one.Number("special_bonus"));
}

bool MyMini::CheckHasTokkouCard(MissionViewMode viewMode) const {
  const EventEffective& bonuses = *Store().eventEffective;
  // Stops at the first match; without characters the answer is false.
  return std::ranges::any_of(
      card_list, [&](const Card& chara) { return bonuses.IsMissionCharaEventStarted(chara->row_id, viewMode); });
}

}  // namespace Manager
