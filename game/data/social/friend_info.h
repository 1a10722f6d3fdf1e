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
    std::string uniqueId;  // their public id
    int rank = 0;
    std::string description;  // their comment
    CardId card_id{};         // the card that they lend
    int exp = 0, limit_break_count = 0;
    std::string date;  // when they last logged in: one of loginDates
    ShougouId shougo_id{}, shougo_id2{};
    bool is_follow = false;  // when this copy was made; CheckIsMyFollow always knows
  };
  using Players = std::vector<Info>;
  using Receiver = Callback<const Players&>;

  FriendInfo() = default;
  explicit FriendInfo(const Json& friends);
  Info CreateFriendInfo(const Json& data, bool is_follow) const;  // false: as CheckIsMyFollow says

  // ---- follows. Changes are collected, and sent together by UpdateFriendApi
  const Players& GetFollow() const { return follow; }             // as of the last sending
  const Info& GetSingleFollow(std::string_view unique_id) const;  // followed or suggested; else an empty one
  int GetCurrentFollowNum() const;
  bool CheckIsMyFollow(std::string_view unique_id) const;
  bool AddFollow(Info inf);  // false at the limit, which a dialog explains
  void RemoveFollow(std::string unique_id);
  void SetRefreshCountChange(Callback<> action) { follow_count_change = std::move(action); }
  static void ShowFollowErrorWin();

  // Sends what has changed, and applies it until the server refuses; forced, also when nothing has.
  void UpdateFriendApi(Callback<> callback, bool forcePost);
  void ReflectionFriendFollow();
  void RemoveDeletedUser(const Json& reply);  // those whom the server could not follow

  // ---- finding players. Only the latest receiver gets results
  void GetSearchById(std::string_view unique_id, Receiver callback);
  void GetSearchByName(std::string_view player_name, Receiver callback);
  void GetSuggetUser(Receiver callback);
  void GetSuggestUserCache(Receiver callback);  // asks the server only if there are no suggestions yet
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
  void GetAllInfo(FriendInfo::Receiver callback);  // asks the server only if the list is empty or stale
  void RefreshList(FriendInfo::Receiver callback);
  void SetInfo(const Json& reply);
  void ResetList() { list.clear(); }
  const FriendInfo::Info& GetSingleInfo(std::string_view friend_id) const;  // or an empty one

 private:
  FriendInfo::Players list;
  DateTime last_time;  // when it was filled
  FriendInfo::Receiver inner_callback;
};

}  // namespace Manager::HomeData
