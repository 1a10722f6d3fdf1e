/*
 * Keeps the followed players, together with the changes that haven't been sent yet. Follows and
 * unfollows gather in two pending lists; UpdateFriendApi sends both, applies them to `follow` at
 * once and puts the former list back if the server refuses. Searches and suggestions share one
 * receiver, which is stored before the request and called by UpdateSearch with the reply. Training
 * partners work the same way through SetInfo, but their list is reused while it is fresh.
 */
#include "data/social/friend_info.h"

#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/friend_api.h"

namespace Manager::HomeData {

using Player = FriendInfo::Info;

static const Player* FindPlayer(const FriendInfo::Players& players, std::string_view id) {
  return FindRow(players, &Player::uniqueId, std::string(id));
}

static bool EraseFirst(FriendInfo::Players& players, std::string_view id) {
  const auto player = std::ranges::find(players, id, &Player::uniqueId);
  if (player == players.end()) return false;
  players.erase(player);
  return true;
}

// Takes the callback by value, because it may replace itself, or the record that holds it.
static void Call(auto callback, const auto&... arguments) { callback(arguments...); }

// ---- players

static std::string LastLoginText(int day) {
  // 2 picks index 1 and 4 picks index 3, the last text. Other values fall back to index 0, which
  // also keeps the index in range.
  return std::string(FriendInfo::loginDates[day >= 2 && day <= 4 ? day - 1 : 0]);
}

FriendInfo::FriendInfo(const Json& friends) {
  for (const Json& player : friends.Items()) follow.push_back(CreateFriendInfo(player, true));
}

Player FriendInfo::CreateFriendInfo(const Json& data, bool is_follow) const {
  const std::string id = data.String("friend_id");
  return {.name = data.String("player_name"),
          .uniqueId = id,
          .rank = data.Int("rank"),
          .description = data.String("comment"),
          .card_id = CardId(data.Int("lend_card_id")),
          .exp = data.Int("lend_card_exp"),
          .limit_break_count = data.Int("lend_card_limit_break"),
          .date = LastLoginText(data.Int("last_login_day")),
          .shougo_id = ShougouId(data.Int("title_id")),
          .shougo_id2 = ShougouId(data.Int("title_id2", 0)),
          .is_follow = is_follow || CheckIsMyFollow(id)};
}

// ---- follows

const Player& FriendInfo::GetSingleFollow(std::string_view unique_id) const {
  const Player* followed = FindPlayer(follow, unique_id);
  return OrEmpty(followed ? followed : FindPlayer(suggest_user_cache, unique_id));
}

int FriendInfo::GetCurrentFollowNum() const {
  // Counts as if the changes were sent already: 48 in `follow`, 3 to add and 1 to remove give 50.
  return int(follow.size() + need_to_add_follow.size()) - int(need_to_remove_follow.size());
}

bool FriendInfo::CheckIsMyFollow(std::string_view unique_id) const {
  // The pending removal is tested first, because the player stays in `follow` until the changes
  // are applied.
  return !Contains(need_to_remove_follow, std::string(unique_id)) &&
         (FindPlayer(follow, unique_id) || FindPlayer(need_to_add_follow, unique_id));
}

bool FriendInfo::AddFollow(Info inf) {
  // Pending changes count here, so an unfollow makes room for another player before anything is
  // sent.
  if (GetCurrentFollowNum() >= Store().global_info->MAX_followee) {
    ShowFollowErrorWin();
    return false;
  }
  // Withdraws a pending removal, so that a player is never in both lists. A player who is still in
  // `follow` then only needs the flag set again, and there is nothing to send.
  std::erase(need_to_remove_follow, inf.uniqueId);
  if (FindPlayer(need_to_add_follow, inf.uniqueId)) return true;
  if (const auto known = std::ranges::find(follow, inf.uniqueId, &Info::uniqueId); known != follow.end()) {
    // The exchange returns the former flag. If it was true, the number of players hasn't changed
    // and the count callback must not run.
    if (std::exchange(known->is_follow, true)) return true;
  } else {
    inf.is_follow = true;
    need_to_add_follow.push_back(std::move(inf));
  }
  Call(follow_count_change);
  return true;
}

void FriendInfo::RemoveFollow(std::string unique_id) {
  // A follow that hasn't been sent yet is simply dropped, without a removal to send.
  if (EraseFirst(need_to_add_follow, unique_id)) return Call(follow_count_change);
  if (const auto known = std::ranges::find(follow, unique_id, &Info::uniqueId); known != follow.end())
    known->is_follow = false;
  if (Contains(need_to_remove_follow, unique_id)) return;
  need_to_remove_follow.push_back(std::move(unique_id));
  Call(follow_count_change);
}

void FriendInfo::ShowFollowErrorWin() {
  Dialog::Notice("確認", "フォロー数が上限に達しているため\nフォローすることができません").Show();
}

void FriendInfo::UpdateFriendApi(Callback<> callback, bool forcePost) {
  if (need_to_add_follow.empty() && need_to_remove_follow.empty() && !forcePost) return Call(callback);
  const PlayerMainInfo& player = *Store().main_info;
  FollowUpdateApi api(ColumnOf(need_to_add_follow, &Info::uniqueId), need_to_remove_follow, player.is_searchable_id,
                      player.is_searchable_nickname);
  Players before = follow;
  // RemoveFollow may have cleared this flag on players who wait for removal. The list to restore
  // holds players who are all still followed.
  for (Info& followed : before) followed.is_follow = true;
  // Holds its own copy of the list and looks up the store's object when it runs, rather than
  // keeping `this`.
  const auto takeBack = [before] {
    FriendInfo& friends = *Store().FriendInfo;
    friends.follow = before;
    Call(friends.follow_count_change);
  };
  // This must come after the request is built and the list is copied, because it empties both
  // pending lists and changes `follow`. Refused changes are therefore dropped, not collected
  // again.
  ReflectionFriendFollow();
  ApiManager::Instance()->Post(std::move(api), std::move(callback), Unowned{takeBack});
}

void FriendInfo::ReflectionFriendFollow() {
  for (const std::string& id : std::exchange(need_to_remove_follow, {})) EraseFirst(follow, id);
  for (Info& player : std::exchange(need_to_add_follow, {})) follow.push_back(std::move(player));
}

void FriendInfo::RemoveDeletedUser(const Json& reply) {
  for (const std::string_view list : {"failed_users", "account_deleted_users"})
    for (const Json& id : Reply::ItemsOf(reply, list))
      if (EraseFirst(follow, id.String())) Call(follow_count_change);
}

// ---- finding players

void FriendInfo::GetSearchById(std::string_view unique_id, Receiver callback) {
  search_callback = std::move(callback);
  ApiManager::Instance()->Post(UserSearchApi(unique_id, ""));
}

void FriendInfo::GetSearchByName(std::string_view player_name, Receiver callback) {
  search_callback = std::move(callback);
  ApiManager::Instance()->Post(UserSearchApi("", player_name));
}

void FriendInfo::GetSuggetUser(Receiver callback) {
  search_callback = std::move(callback);
  ApiManager::Instance()->Post(UserSuggestApi());
}

void FriendInfo::GetSuggestUserCache(Receiver callback) {
  if (suggest_user_cache.empty()) return GetSuggetUser(std::move(callback));
  // The cached copies still have the flag from when they were made, and the player may have
  // followed or unfollowed someone since.
  for (Info& player : suggest_user_cache) player.is_follow = CheckIsMyFollow(player.uniqueId);
  Call(callback, suggest_user_cache);
}

void FriendInfo::UpdateSearch(const Json& result, bool is_suggest) {
  const Players found =
      Reply::ToList(result.Items(), [this](const Json& player) { return CreateFriendInfo(player, false); });
  // Empty suggestions leave the cache empty, so the next GetSuggestUserCache asks the server
  // again.
  if (is_suggest) suggest_user_cache = found;
  Call(search_callback, found);
}

// ---- partners for training

void TrainingFriendInfo::GetAllInfo(FriendInfo::Receiver callback) {
  constexpr double freshMinutes = 5;
  // A list that is 4.9 minutes old is still passed on; at 5.0 it is requested again.
  if (list.empty() || (ServerNow() - last_time).TotalMinutes() >= freshMinutes) return RefreshList(std::move(callback));
  Call(callback, list);
}

void TrainingFriendInfo::RefreshList(FriendInfo::Receiver callback) {
  inner_callback = std::move(callback);
  ApiManager::Instance()->Post(TrainingFriendListApi());
}

void TrainingFriendInfo::SetInfo(const Json& reply) {
  // Used to look up whether each partner is followed, so the store's FriendInfo must be there
  // before this reply is read.
  const FriendInfo& friends = *Store().FriendInfo;
  list = Reply::ToList(Reply::ItemsOf(reply, "result"),
                       [&](const Json& player) { return friends.CreateFriendInfo(player, false); });
  last_time = ServerNow();
  Call(inner_callback, list);
}

const Player& TrainingFriendInfo::GetSingleInfo(std::string_view friend_id) const {
  return OrEmpty(FindPlayer(list, friend_id));
}

}  // namespace Manager::HomeData
