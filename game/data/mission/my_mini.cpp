#include "data/mission/my_mini.h"

#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

// ---- one character

MyMiniInfo::MyMiniInfo(const Json& data)
    : CharacterInfoBase(data),
      lock_(JsonExtension::GetBool(data, "lock")),
      favorite(JsonExtension::GetBool(data, "favorite")),
      mission_join_count(JsonExtension::GetInt(data, "mission_join_count")) {
  JsonExtension::TryGetIntArray(data, "basic_params_max_up", commu_limit_up);
  JsonExtension::TryGetIntArray(data, "position_grow_status", position_grow_status);
  for (const auto& [id, growth] : data["characteristics_grow_status"].Members())
    to_unlock_tokusei.emplace_back(Reply::ToId<CharacteristicId>(id), growth.Int());
}

Json MyMiniInfo::FillDefaults(Json data) {
  const Json defaults = Json::Object({{"basic_params_max_up", std::vector<int>(5)},
                                      {"position_grow_status", std::vector<int>(2)},
                                      {"characteristics_grow_status", Json::Object()},
                                      {"lock", false},
                                      {"favorite", false},
                                      {"mission_join_count", 0}});
  for (const auto& [name, value] : defaults.Members())
    if (!data.Members().contains(name)) data.Set(name, value);
  return data;
}

bool MyMiniInfo::IsMissionCharaEvent() const {
  DataManager& store = Store();
  const EventType type = store.event_info->GetEventMainInfo(effective_event_id).eventType;
  if (type == EventType::continuousBattle || type == EventType::CaulisEvent || type == EventType::ReplayCaulisEvent)
    return store.eventTable->IsEventDatesAndMore(effective_event_id);
  const bool cameInTime = std::ranges::any_of(store.event_info->GetEventIds(), [&](EventId event) {
    return get_time >= store.eventTable->GetStartDate(event);
  });
  return cameInTime && special_bonus > 0 &&
         store.eventEffective->CheckEventBonus(int(card_id), EventEffectiveType::mini);
}

bool MyMiniInfo::IsMissionCharaEventPreparation() const {
  DataManager& store = Store();
  for (const EventId event : store.eventEffectiveTable->GetEventIds(int(card_id), EventEffectiveType::mini)) {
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

MyMini::Card MyMini::AddMiniSingle(const Json& chara) { return card_list.emplace_back(std::make_shared<Info>(chara)); }

void MyMini::UpdateCards(const Json& reply) {
  if (reply.Has("char_flags")) SetFlags(reply["char_flags"]);
}

void MyMini::UpdateCardFull(const Json& reply) {
  isUpdateCardFull = true;
  if (!reply.Has("mission_character")) return;
  const Info changed(reply["mission_character"]);
  *GetCardInfo(changed.row_id) = changed;
}

void MyMini::UpdateBonuses(const Json& reply) {
  for (const Json& one : Reply::ItemsOf(reply, "char_bonuses"))
    GetCardInfo(one.Int("row_id"))->special_bonus = float(one.Number("special_bonus"));
}

bool MyMini::CheckHasTokkouCard(MissionViewMode viewMode) const {
  const EventEffective& bonuses = *Store().eventEffective;
  return std::ranges::any_of(
      card_list, [&](const Card& chara) { return bonuses.IsMissionCharaEventStarted(chara->row_id, viewMode); });
}

}  // namespace Manager
