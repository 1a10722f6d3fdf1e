// The players whom this one follows, and those whose cards can be borrowed for a training run.
#pragma once

#include "core/date_time.h"
#include "engine/callback.h"
#include "util/ids.h"

class Json;

namespace Manager::HomeData {

class FriendInfo {
 public:
  static constexpr std::string_view loginDates[] = {"1日以内", "2日以内", "3日以内", "3日以上前"};
  // Another player.
  struct Info {
    std::string name;
    std::string uniqueId;  // the player's public id
    int rank = 0;
    std::string description;  // the comment in the player's profile
    CardId card_id{};         // the card that the player lends
    int exp = 0, limit_break_count = 0;
    std::string date;  // when they last logged in: one of loginDates
    ShougouId shougo_id{}, shougo_id2{};
    // Whether this player was followed when the copy was made; CheckIsMyFollow returns the current state.
    bool is_follow = false;
  };
  using Players = std::vector<Info>;
  using Receiver = Callback<const Players&>;

  FriendInfo() = default;
  explicit FriendInfo(const Json& friends);
  Info CreateFriendInfo(const Json& data, bool is_follow) const;  // is_follow false: uses CheckIsMyFollow

  // ---- follows. Changes are collected, and sent together by UpdateFriendApi
  const Players& GetFollow() const { return follow; }  // the followed players as last sent to the server
  // Finds a followed or suggested player; returns an empty one if there is none.
  const Info& GetSingleFollow(std::string_view unique_id) const;
  int GetCurrentFollowNum() const;
  bool CheckIsMyFollow(std::string_view unique_id) const;
  bool AddFollow(Info inf);  // returns false if the player follows too many already; a dialog tells so
  void RemoveFollow(std::string unique_id);
  // The action runs whenever the number of followed players changes.
  void SetRefreshCountChange(Callback<> action) { follow_count_change = std::move(action); }
  static void ShowFollowErrorWin();

  // Sends the changes. They count as applied unless the server refuses them. forcePost: sends even if nothing has
  // changed.
  void UpdateFriendApi(Callback<> callback, bool forcePost);
  void ReflectionFriendFollow();  // applies the collected changes to `follow`
  // Removes players whom the server couldn't follow, because their accounts are gone.
  void RemoveDeletedUser(const Json& reply);

  // ---- finding players. Only the latest receiver gets results
  void GetSearchById(std::string_view unique_id, Receiver callback);
  void GetSearchByName(std::string_view player_name, Receiver callback);
  void GetSuggetUser(Receiver callback);
  void GetSuggestUserCache(Receiver callback);  // asks the server only if there are no suggestions yet
  // Passes the players in the reply to the receiver. is_suggest: also keeps them for GetSuggestUserCache.
  void UpdateSearch(const Json& result, bool is_suggest);

 private:
  Players follow, need_to_add_follow;
  std::vector<std::string> need_to_remove_follow;
  Callback<> follow_count_change;
  Players suggest_user_cache;
  Receiver search_callback;
};

class TrainingFriendInfo {
 public:
  void GetAllInfo(FriendInfo::Receiver callback);   // asks the server only if the list is empty or stale
  void RefreshList(FriendInfo::Receiver callback);  // always asks the server
  void SetInfo(const Json& reply);
  void ResetList() { list.clear(); }
  const FriendInfo::Info& GetSingleInfo(std::string_view friend_id) const;  // returns an empty one if there is none

 private:
  FriendInfo::Players list;
  DateTime last_time;  // when the list was filled
  FriendInfo::Receiver inner_callback;
};

}  // namespace Manager::HomeData
