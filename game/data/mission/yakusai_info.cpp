/*
 * Reads a disaster and its stage from JSON, and derives values from them such as the background's
 * name, the best characteristic and the time left. The disaster's constructor builds the stage
 * from the evaluation member, so both are parsed together. The derived values are computed at each
 * call and not stored.
 */
#include "data/mission/yakusai_info.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/mission/characteristic_table.h"
#include "data/reply.h"

namespace Manager::HomeData {

// ---- the stage

MissionStagePickInfo::MissionStagePickInfo(const Json& json)
    : weather(json.Int("weather")), place(json.Int("place")), hint_id(json.Int("hint_id")) {
  // Without this member there are still five entries, all zero.
  magnification = json.Has("magnification") ? Reply::ToList(json["magnification"]) : std::vector<int>(5);
  for (const Json& one : Reply::ItemsOf(json, "characteristic"))
    evaluationCharacteristics.push_back(
        {CharacteristicId(one.Int("characteristic_id")), one.Int("param"), one.Int("score")});
}

std::string MissionStagePickInfo::GetBGName() const {
  // The first name of each list is also used for unknown numbers.
  constexpr std::string_view places[] = {"church_bg_", "ruin_bg_",        "cave_bg_", "cemetery_bg_", "woods_bg_",
                                         "meadow_bg_", "riverbridge_bg_", "lake_bg_", "church_bg_"};
  constexpr int weathers[] = {1, 4, 1, 5, 6, 7, 8, 9, 10, 11};
  // The cast turns a negative number into a huge one, so one comparison catches both ends. Place 3
  // with weather 4 gives "cemetery_bg_6"; place 20 with weather -1 gives "church_bg_1".
  const auto pick = [](const auto& all, int number) { return all[size_t(number) < std::size(all) ? number : 0]; };
  return fmt::format("{}{}", pick(places, place), pick(weathers, weather));
}

CharacteristicId MissionStagePickInfo::GetHighScoreCharacteristic(
    std::span<const EvaluationCharacteristic> characteristics) {
  const CharacteristicTable& table = *Store().characteristic_table;
  const EvaluationCharacteristic* best = nullptr;
  for (const EvaluationCharacteristic& one : characteristics) {
    // Event characteristics are passed over, however high their score.
    if (table.GetInfo(one.tokusei_id).type == CharacteristicType::Event) continue;
    // A tie goes to the lower id, so the order of the input doesn't matter: ids 7 and 3 with a
    // score of 30 each, and 9 with 20, give 3. If nothing qualifies, the result is -1.
    if (!best || one.score > best->score || (one.score == best->score && one.tokusei_id < best->tokusei_id))
      best = &one;
  }
  return best ? best->tokusei_id : CharacteristicId(-1);
}

// ---- the disaster

static std::optional<int> IntIn(const Json& json, std::string_view name) {
  // Keeps a missing number apart from 0, which GetActiveTrainingAutoYakusai relies on.
  return json.Has(name) ? std::optional(json.Int(name)) : std::nullopt;
}

// The position is shifted by one, so 0 in the reply becomes the enum's value 1. The name is kept
// twice, on a single line and with line breaks.
YakusaiInfo::YakusaiInfo(const Json& json)
    : id(json.Int("id")),
      is_event(true),
      pos(MissionCharaPosition(json.Int("position") + 1)),
      yakusai_model_id(json.Int("model_no")),
      name(Strings::Replace(json.String("name"), "<br>", "")),
      name_br(Strings::Replace(json.String("name"), "<br>", "\n")),
      level(json.Int("lv")),
      rank(json.Int("rank")),
      actual_hp(json.Int("actual_hp")),
      max_hp(json.Int("max_hp")),
      token("dummy_gummy"),  // all disasters have the same token, as the player meets only one at a time
      end_time(Reply::ToDate(json["limit_time"])),
      butai_info(json["evaluation"]),
      can_skip(json.Bool("can_skip")),
      disaster_current_index(IntIn(json, "disaster_current_index")),
      disaster_total_count(IntIn(json, "disaster_total_count")) {}

// Negative once the end has passed.
TimeSpan YakusaiInfo::GetEndTime() const { return end_time - ServerNow(); }

int YakusaiInfo::GetRemainDisasterCount() const {
  // The current one is included: index 2 of 5 leaves 5 - 2 + 1 = 4. The result is 0 if either
  // number is missing.
  return disaster_current_index && disaster_total_count ? *disaster_total_count - *disaster_current_index + 1 : 0;
}

}  // namespace Manager::HomeData
