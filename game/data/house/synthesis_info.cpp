/*
 * Keeps the synthesis slots by id and reads the result of a finished synthesis. The stored status
 * is the one from the last reply; whether a slot is done is worked out from the server's time on
 * each query, so a slot can finish without a new reply.
 */
#include "data/house/synthesis_info.h"

#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/reply.h"

namespace Manager {

static void Store(std::map<int, SynthesisInfo::Info>& slots, const Json& data) {
  const int id = data.Int("slot_id");
  // Replaces the whole slot, so a time that the reply lacks becomes Min instead of keeping its old
  // value.
  slots[id] = {id, SynthesisStatus(data.Int("status")), Reply::DateOf(data, "start_time", DateTime::Min),
               Reply::DateOf(data, "finish_time", DateTime::Min)};
}

SynthesisInfo::SynthesisInfo(const Json& user) {
  for (const Json& data : Reply::ItemsOf(user, "synthesis_data")) Store(dict, data);
}

void SynthesisInfo::UpdateInfo(const Json& reply) {
  // An update brings a single slot, and the others stay as they are.
  if (reply.Has("synthesis_slot_data")) Store(dict, reply["synthesis_slot_data"]);
}

std::vector<SynthesisInfo::Info> SynthesisInfo::GetInfoList() const {
  std::vector<Info> slots;
  for (const auto& [id, slot] : dict) slots.push_back(slot);
  return slots;
}

SynthesisInfo::Info SynthesisInfo::GetInfo(int slot_id) const {
  return dict.contains(slot_id) ? dict.at(slot_id) : Info();
}

SynthesisStatus SynthesisInfo::Info::StatusNow() const {
  // A slot that ends at 12:00 is still Synthesizing at 11:59 and Complete from 12:00 on. The
  // stored status isn't changed.
  return status == SynthesisStatus::Synthesizing && end_time <= ServerNow() ? SynthesisStatus::Complete : status;
}

bool SynthesisInfo::IsFinishSynthesis() const {
  return std::ranges::any_of(std::views::values(dict),
                             [](const Info& slot) { return slot.StatusNow() == SynthesisStatus::Complete; });
}

SynthesisResultItemInfo::SynthesisResultItemInfo(const Json& reply)
    : is_item_max(!Reply::ItemsOf(reply, "item_max_presents").empty()) {
  for (const Json& data : Reply::ItemsOf(reply, "synthesis_result"))
    list.push_back({ItemID(data.Int("item_id")), data.Int("item_count"), data.Bool("bonus_flag"),
                    data.Bool("valid_term_flag", true)});
}

std::vector<ItemID> SynthesisResultItemInfo::GetItemIDList() const { return ColumnOf(list, &Info::item_id); }

// The pointer to the first expired item becomes true, and null becomes false. An item without the
// flag was read as valid.
bool SynthesisResultItemInfo::HasExpiredItem() const { return FindRow(list, &Info::valid_term_flag, false); }

}  // namespace Manager
