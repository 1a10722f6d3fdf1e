/*
 * Keeps the present box in step with the server's replies. UpdatePresent does the merging for the
 * constructor and for UpdateFromReply: it deletes, adds or replaces, sorts, and then refreshes the
 * badge. The records are shared with the screens. UpdatePresentInfo changes them in place, so
 * holders of a pointer see it, while UpdatePresent puts a new record in the list and leaves the
 * old one to its holders.
 */
#include "data/home/present_info.h"

#include <set>
#include <unordered_map>

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/reply.h"
#include "util/storage/settings.h"

namespace Manager::HomeData {

static PresentInfo::Info ReadPresent(const Json& data) {
  PresentInfo::Info present{.id = PresentId(data.Int("id")),
                            .post_time = Reply::ToDate(data["post_time"]),
                            .title = data.String("title"),
                            .body = Strings::Replace(data.String("body"), "<br>", "\n"),
                            .received = data.Bool("received"),
                            .end_day_count = Reply::ToDate(data["end_time"]),
                            .received_time = Reply::DateOf(data, "received_time", DateTime::Now())};
  // Without an item, rewardGroup stays empty, which marks a present that is only a message.
  if (const Json& item = data["item"]; !item.IsNull()) present.rewardGroup.info = {DataManager::ParseRewardInfo(item)};
  return present;
}

PresentInfo::PresentInfo(const Json& presents) { UpdatePresent(presents, nullptr); }

PresentInfo::Present PresentInfo::GetInfoById(PresentId id) const {
  const auto present = std::ranges::find(info_list, id, &Info::id);
  return present == info_list.end() ? std::make_shared<Info>() : *present;
}

bool PresentInfo::UpdatePresent(const Json& data, const Json& delete_present) {
  if (data.IsNull()) return false;
  if (!delete_present.IsNull())
    for (const PresentId id : Reply::ToList<PresentId>(delete_present))
      std::erase_if(info_list, [id](const auto& present) { return present->id == id; });

  // Taken after the deletion, so that removed presents can't hide added ones: 5 presents, less 2
  // deleted, plus 1 new gives 4 > 3. The indexes below also hold only once erase_if has moved the
  // elements.
  const size_t formerCount = info_list.size();
  std::unordered_map<PresentId, size_t> places;  // an index by id, because a box may hold thousands of presents
  for (size_t i = 0; i < formerCount; ++i) places.emplace(info_list[i]->id, i);
  for (const Json& entry : data.Items()) {
    auto present = std::make_shared<Info>(ReadPresent(entry));
    // For a new id, the size is the very index that emplace_back fills next. For a known id,
    // emplace keeps the former index, and the record there is replaced. An id that occurs twice in
    // the reply thus yields one present, the later one.
    const auto [place, isNew] = places.emplace(present->id, info_list.size());
    (isNew ? info_list.emplace_back() : info_list[place->second]) = std::move(present);
  }
  const bool hasAdded = info_list.size() > formerCount;

  // Must follow the loop, because sorting makes the indexes in places invalid. The id decides
  // between presents with the same time.
  std::ranges::sort(info_list, std::ranges::greater(),
                    [](const auto& one) { return std::pair(one->post_time, one->id); });
  UpdateIsNew();
  return hasAdded;
}

bool PresentInfo::UpdateFromReply(const Json& reply, std::string_view member) {
  constexpr std::string_view deleted = "deleted_present_ids";
  return reply.Has(member) && UpdatePresent(reply[member], reply.Has(deleted) ? reply[deleted] : Json(nullptr));
}

void PresentInfo::UpdatePresentInfo(const std::vector<int>& ids) {
  const std::set<int> opened(ids.begin(), ids.end());
  for (const auto& present : info_list) {
    // Ids that aren't in the box are ignored.
    if (!opened.contains(int(present->id))) continue;
    present->received = true;
    present->received_time = ServerNow();
  }
  UpdateIsNew();
}

// An empty box counts as all received, so this clears the badge.
void PresentInfo::UpdateIsNew() { isNew = !std::ranges::all_of(info_list, &Info::received); }

void PresentInfo::SetPresentExpireFlag(const Json& user) {
  // A false or missing flag leaves the note on the device as it is; this method never takes it
  // back.
  if (!user.Bool("present_expire_flag", false)) return;
  Util::SaveInt(Util::PPKeys::PRESENT_EXPIRE, 1);
  Util::Save();
}

}  // namespace Manager::HomeData
