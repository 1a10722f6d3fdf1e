/*
 * Reads the records of party cooking from replies and tells whether the cauldron is done.
 * PartyModeCookingInfo hands the same whole reply to its parts, and each picks out the member that
 * it needs. PartOf stands in an empty object for a missing member, so such a part ends up with its
 * default values instead of an error.
 */
#include "data/cooking/party_mode_info.h"

#include "data/master/server_now.h"
#include "data/reply.h"

namespace Manager {

using namespace Cooking;

// Goes by way of the value's text, and so through the same conversion as the ids that are names of
// members.
static int ToNumber(const Json& value) { return Reply::ToId<int>(value.ToText()); }

static const Json& PartOf(const Json& reply, std::string_view key) {
  // Static, because the function returns a reference: a local object would be gone before the
  // caller could read it.
  static const Json none = Json::Object();
  return reply.Has(key) ? reply[key] : none;
}

template <class T>
static std::vector<T> Numbers(const Json& data, std::string_view key) {
  return Reply::ToList(Reply::ItemsOf(data, key), [](const Json& item) { return T(ToNumber(item)); });
}

// The names of the members are the characters' ids: {"101": 30, "102": 45} gives 30 for character
// 101 and 45 for 102.
Affections AffectionsOf(const Json& reply, std::string_view key) {
  Affections affections;
  for (const auto& [id, value] : PartOf(reply, key).Members())
    affections.Add(Reply::ToId<CharaId>(id), ToNumber(value));
  return affections;
}

PartyModeData::PartyModeData(const Json& user)
    : isPartyMode(user.Bool("cooking_party_mode_released_flag", false)),
      isCookwareAlreadyBought(user.Bool("cooking_party_mode_cookware_already_bought_flag", false)) {}

PartyModeCookingData::PartyModeCookingData(const Json& reply) {
  const Json& data = PartOf(reply, "cooking_data_party_mode");
  status = PartyModeStatus(data.Int("status", 0));
  cookwareId = data.Int("cookware_id", 0);
  enduranceValue = data.Int("endurance_value", 0);
  startTime = Reply::DateOf(data, "start_time", DateTime::Min);
  // With the latest possible date as the default, a reply without an end can't make IsFinish
  // return true.
  endTime = Reply::DateOf(data, "finish_time", DateTime::Max);
}

PartyModeCookingResult::PartyModeCookingResult(const Json& reply) {
  const Json& data = PartOf(reply, "cooking_result_party_mode");
  foodId = FoodId(data.Int("food_id", 0));
  foodTaste = Taste(data.Int("food_taste", 0));
  foodCount = data.Int("food_count", 0);
}

PartyModeCookwareInfo::PartyModeCookwareInfo(const Json& reply) {
  for (const Json& data : Reply::ItemsOf(reply, "cookware_party_mode"))
    dic.Add(ItemID(data.Int("item_id", 0)), data.Int("limit", 0));
}

PartyModeCookingInfo::PartyModeCookingInfo(const Json& reply)
    : cookingData(reply),
      result(reply),
      cookwareInfo(reply),
      charAffectionDic(AffectionsOf(reply, "cooking_char_affections")),
      maxUpInfo(reply),
      helpFlag(reply.Bool("cooking_party_mode_help_flag", false)) {}

bool PartyModeCookingInfo::IsFinish() const {
  // The status comes from the last reply while the clock runs on, so both are needed. The end
  // itself doesn't count yet: with an endTime of 12:00:00 this is false at 12:00:00 and true just
  // after.
  return cookingData.status != PartyModeStatus::NotCooking && ServerNow() > cookingData.endTime;
}

PartyModeEatCookedFoodInfo::PartyModeEatCookedFoodInfo(const Json& reply)
    : beforeAffectionsDic(AffectionsOf(reply, "before_affections")),
      afterAffectionsDic(AffectionsOf(reply, "after_affections")),
      unlockedAffectionScenarioIds(Numbers<int>(reply, "unlocked_affection_scenario_ids")),
      unreadAffectionScenarioIds(Numbers<int>(reply, "unread_affection_scenario_ids")) {
  const Json& voices = PartOf(reply, "unlock_voice_ids");
  // Numbers takes an object and the name of a member, hence voices and id: {"7": [1, 2]} gives
  // character 7 the phonographs 1 and 2.
  for (const auto& [id, list] : voices.Members())
    unlockVoiceIds.Add(Reply::ToId<CharaId>(id), Numbers<PhonographId>(voices, id));
}

}  // namespace Manager
