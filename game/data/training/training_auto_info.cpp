/*
 * Builds the request that orders an automatic training and takes in the reply with its result.
 * SetPartner has to run before CreateRequest, which sends the partner's members as they stand.
 */
#include "data/training/training_auto_info.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "util/names.h"

namespace Manager {

void TrainingAutoStartInfo::SetPartner(bool isFriend, int ownRowId, std::string_view friendId) {
  const bool isOwn = !isFriend && ownRowId != Util::party_null_card;
  friendSlotFriendId = isFriend ? friendId : "";
  friendSlotId = isOwn ? std::optional(ownRowId) : std::nullopt;
  // This reads the id stored above, so a friend with an empty id becomes None. With isFriend false
  // and row id -1, a given friendId is dropped and the type is None too.
  friendSlotType = isOwn                        ? IkuseiCardSlotType::MyCard
                   : friendSlotFriendId.empty() ? IkuseiCardSlotType::None
                                                : IkuseiCardSlotType::FriendCard;
}

Json TrainingAutoStartInfo::CreateRequest() const {
  Json body = Json::Object({{"resin_id", resinId}, {"party_no", partyNo}, {"friend_slot_type", friendSlotType}});
  if (friendSlotId) body.Set("friend_slot_id", *friendSlotId);
  if (!friendSlotFriendId.empty()) body.Set("friend_slot_friend_id", friendSlotFriendId);
  body.Set("auto_count", count);
  if (loginPassTimePerTp) body.Set("login_pass_time_per_tp", *loginPassTimePerTp);
  // With both flags set the list is [2, 3]; with neither, it is sent empty.
  std::vector<int> ranks;
  if (isRejectionIntermediate) ranks.push_back(2);
  if (isRejectionAdvanced) ranks.push_back(3);
  return body.Set("skip_disaster_ranks", ranks);
}

void TrainingAutoResultInfo::SetInfo(const Json& reply) {
  hasDisaster = reply.Bool("has_disaster");
  info = {reply, true};
  lastPartId = IkuseiData::IkuPartId(reply.Int("last_part_id"));
  // Those drops came with an earlier reply, so the store's parameters and items stay untouched.
  if (info.skipDropView) return;
  Store().main_info->UpdateParamData(reply["user"]["params"]);
  Store().my_item->UpdateItemInfo(reply["user"]);
}

}  // namespace Manager
