/*
 * Keeps two records for each character: the state of its gauge, costumes and faces, and the
 * rewards that the player hasn't seen yet. RoomCharaInfo compares each updated character with its
 * stored record to find what was newly released. RoomNewRewardInfo merges the reply with a file on
 * the device, and writes that file again whenever its rewards change, so they outlast a restart.
 */
#include "data/house/room_records.h"

#include <fmt/ranges.h>

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "util/debug.h"
#include "util/storage/files.h"

namespace Manager {
namespace {

std::string RewardFile() { return Util::DataPath() + "/room_new_reward.sh"; }

// The ids of after that before lacks, such as 3 and 4 for {1, 2} and {2, 3, 4}. An id that has
// disappeared isn't reported.
std::vector<int> Added(const std::vector<int>& before, const std::vector<int>& after) {
  return RowsWhere(after, [&](int id) { return !Contains(before, id); });
}

// Appends the ids that aren't in the list yet. The server sends them again until the player has seen them.
void AppendMissing(std::vector<int>& ids, std::string_view list) {
  // A piece that isn't a number is skipped, which covers the end of a list that IdsText has closed
  // with a comma.
  for (const std::string_view item : Strings::Split(list, ","))
    if (const auto id = Strings::ToInt(item); id && !Contains(ids, *id)) ids.push_back(*id);
}

std::string IdsText(const std::vector<int>& ids) { return ids.empty() ? "" : fmt::format("{},", fmt::join(ids, ",")); }

}  // namespace

// ---- RoomCharaInfo

RoomCharaInfo::Info::Info(const Json& data)
    : chara_id(CharaId(data.Int("char_id", 0))),
      wearing_card_id(CardId(data.Int("wearing_card_id", 0))),
      wearing_costume_id(data.Int("wearing_costume_id", 0)),
      costume_ids(Reply::IdsOf(data, "costume_ids")),
      facial_expression_ids(Reply::IdsOf(data, "facial_expression_ids")),
      understanding_degree(data.Int("understanding_degree", 0)),
      understanding_count(data.Int("understanding_count", 0)) {}

RoomCharaInfo::RoomCharaInfo(const Json& reply)
    : understanding_next_reset_time(Reply::DateOf(reply, "understanding_next_reset_time", DateTime::Min)),
      understanding_count_per_period(reply.Int("understanding_count_per_period", 0)) {
  // Here the member is a list of characters; in the replies that UpdateCharaInfo reads, it is a
  // single one.
  for (const Json& data : Reply::ItemsOf(reply, "room_char_info")) {
    const Info info(data);
    dict.Add(info.chara_id, info);
  }
}

const RoomCharaInfo::Info& RoomCharaInfo::GetInfo(CharaId chara_id) const {
  if (!dict.contains(chara_id)) Debug::LogErrorFormat("存在しないキャラIDです。chara_id:{}", int(chara_id));
  return dict.Get(chara_id);
}

void RoomCharaInfo::UpdateRoomCharaInfo(const Json& reply) {
  // The gauges have to be emptied first, since UpdateCharaInfo then stores the reply's character
  // with its new degree.
  for (auto& [id, info] : dict) info.understanding_degree = 0;
  UpdateCharaInfo(reply);
}

void RoomCharaInfo::UpdateCharaInfo(const Json& reply) {
  using enum RoomRewardType;
  if (!reply.Has("room_char_info")) return;
  const Info info(reply["room_char_info"]);
  // A character that isn't known yet gets an empty record here, so everything it has counts as
  // newly released.
  Info& stored = dict[info.chara_id];
  // The comparison needs the old record, so it must come before the assignment below. With costume
  // 1 stored and 1 and 4 in the reply, the difference is 4. A difference that still holds ids is
  // kept until ResetItemDifferenceDic clears it.
  if (item_difference_dic.Get(costume).empty() && item_difference_dic.Get(face).empty())
    item_difference_dic = {{costume, Added(stored.costume_ids, info.costume_ids)},
                           {face, Added(stored.facial_expression_ids, info.facial_expression_ids)}};
  stored = info;
}

void RoomCharaInfo::TakeOff(CardId card) {
  for (auto& [id, info] : dict)
    if (info.wearing_card_id == card) info.wearing_card_id = CardId::none;
}

// ---- RoomNewRewardInfo

RoomNewRewardInfo::RoomNewRewardInfo(const Json& reply) {
  const Json::ItemList& news = Reply::ItemsOf(reply, "new_room_reward_info");
  for (const Json& data : news)
    dict[CharaId(data.Int("char_id"))] = {Reply::IdsOf(data, "facial_expression_ids"),
                                          Reply::IdsOf(data, "costume_ids")};
  // The file has to be merged after the loop, which assigns whole records and would discard ids
  // loaded earlier. Loading only appends what is missing.
  LoadRewardData();
  // If the reply brought nothing, the file already holds all there is.
  if (!news.empty()) SaveRewardData();
}

void RoomNewRewardInfo::Add(const std::vector<RoomRewardTable::Info>& rewards) {
  for (const auto& reward : rewards) AddIfMissing(dict[reward.chara_id].Of(reward.reward_type), reward.reward_value);
  SaveRewardData();
}

void RoomNewRewardInfo::RemoveDictInfo(const RoomRewardTable::Info& reward) {
  // Find, unlike the index operator, doesn't create a record for a character without rewards. The
  // file is written only if an id was really removed.
  Info* const info = dict.Find(reward.chara_id);
  if (info && std::erase(info->Of(reward.reward_type), reward.reward_value)) SaveRewardData();
}

// Each line of the file is "CHARACTER#COSTUMES#FACES", such as "5#2,3,#7,". A damaged line is skipped.
void RoomNewRewardInfo::LoadRewardData() {
  const std::string text = Util::LoadText(RewardFile()).value_or("");
  for (const std::string_view line : Strings::Split(text, "\n")) {
    const std::vector<std::string_view> fields = Strings::Split(line, "#");
    // Read before the number of fields is checked, so this relies on Split returning at least one
    // field even for an empty line.
    const std::optional<int> chara = Strings::ToInt(fields[0]);
    if (!chara || fields.size() < 3) continue;
    Info& info = dict[CharaId(*chara)];
    // Costumes come before faces, and SaveRewardData must write them in the same order.
    AppendMissing(info.costume_ids, fields[1]);
    AppendMissing(info.facial_expression_ids, fields[2]);
  }
}

void RoomNewRewardInfo::SaveRewardData() const {
  std::string text;
  // Characters with nothing left to see get no line, so the file shrinks as rewards are removed.
  for (const auto& [chara, info] : dict)
    if (!info.costume_ids.empty() || !info.facial_expression_ids.empty())
      text += fmt::format("{}#{}#{}\n", int(chara), IdsText(info.costume_ids), IdsText(info.facial_expression_ids));
  Util::TrySaveText(RewardFile(), text);
}

}  // namespace Manager
