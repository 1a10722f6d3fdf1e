// LoginBonusInfo: the presents for today's log-in, and in which order the home screen shows them.
#pragma once

#include "core/json.h"
#include "core/ordered_map.h"
#include "data/items/rewards.h"

namespace Manager {

enum class LoginBonusType : int32_t {  // in the order in which they are shown
  None,
  Comeback,      // for players who were away for long
  ComebackMore,  // follows when Comeback has ended
  Dairy,         // the daily one
  Voice,
  Event,
  Select,     // the player picks a box
  Welcome,    // once, for a new player
  StartDash,  // on a new player's first days
  Birthday,
  Special,
};

// A bonus that gives presents on several days.
struct EventLoginBonusInfo {
  int login_bonus_type = 0;  // the server's number for its kind; 5 for bonuses that aren't from an event
  int login_bonus_id = 0;
  int max_day = 0;
  std::vector<std::string> day_name;
  std::vector<std::vector<RewardInfo>> event_login_reward_info;  // the rewards of each day
  OrderedMap<int, Rarity> event_present_box_rarity;              // the look of each day's box, by the day from 1
  // Today's number, from 1: by the player's log-ins since the bonus began, and by the calendar.
  int event_login_day = 0, current_event_day = 0;
  std::vector<int> get_reward_flags;  // for each day: 1 if the reward has been taken
  bool is_start_dash = false;         // whether it is a start dash or a comeback bonus, whose labels are orange
  // 0: one background for all days; 1, 2: one a day. If today's is missing: 1: the latest one before it, 2: the first.
  int image_type = 0;
};

struct PassDailyLoginBonusInfo {
  std::string product_name;
  std::vector<RewardInfo> reward_info;
  std::string notice;  // the name of the text that announces it
};

// A bonus whose look is described by the reply itself.
struct LoginBonusAssetsInfo {
  LoginBonusType Type{};
  Json Data;
};

class LoginBonusInfo {
 public:
  LoginBonusInfo() = default;
  explicit LoginBonusInfo(const Json& json);  // json: null if there is no bonus

  // ---- the presentation: from the first to the last
  bool HasBonus();  // returns true only once, if there is a bonus to show
  bool IsShowLoginBonus() const { return !show_login_type_list.empty(); }
  bool IsShowLoginBonusType(LoginBonusType type) const { return std::ranges::count(show_login_type_list, type) > 0; }
  LoginBonusType GetShowLoginBonusType(int index) const;
  LoginBonusType GetNextLoginBonusType(LoginBonusType type) const;
  void ResetShowLoginBonusType() { show_login_type_list.clear(); }

  // ---- what it shows
  // Returns how many days the player has logged in, and the daily rewards of yesterday, today and tomorrow.
  std::pair<int, const std::vector<RewardInfo>&> GetNormalLoginBonus() const {
    return {actual_day, normal_login_reward_info};
  }
  std::pair<int, RewardInfo> GetSpecialLoginBonus() const { return {actual_day, special_login_reward_info}; }
  int GetEventlLoginBonusCount() const { return int(event_login_bonus_info.size()); }
  const std::vector<EventLoginBonusInfo>& GetEventlLoginBonus() const { return event_login_bonus_info; }
  const EventLoginBonusInfo& GetComeBackLoginBonus() const { return comeback_login_bonus_info; }
  const EventLoginBonusInfo& GetComebackMoreLoginBonus() const { return comeback_more_login_bonus_info; }
  const EventLoginBonusInfo& GetStartDashLoginBonus() const { return start_dash_login_bonus_info; }
  const EventLoginBonusInfo& GetSelectLoginBonus() const { return select_login_bonus_info; }
  const RewardGroup& GetBirthdayLoginBonusRewardGroup() const;
  RewardInfo GetBirthdayLoginBonusRewardInfo() const;
  const std::vector<RewardInfo>& GetWelcomeLoginBonusRewardInfo() const { return welcome_login_reward_info; }
  const std::vector<PassDailyLoginBonusInfo>& GetPassDailyLoginBonusInfo() const { return pass_daily_login_bonus_info; }
  const std::vector<RewardInfo>* GetPassDailyLoginBonusRewardInfo(int index) const;
  LoginBonusAssetsInfo GetLoginBonusAssetsInfo(LoginBonusType type) const;
  void DeleteLoginBonusAssetsInfo() { loginBonusAssetsInfo.clear(); }

  // ---- stories that are offered today
  bool HasLoginStories() const { return !login_story_ids.empty(); }
  std::vector<int> HasUnreadLoginStories() const;
  static void SetLoginStoryReadS(int id);

 private:
  void Show(LoginBonusType type);
  void ReadDaily(const Json& daily);
  void ReadEvents(const Json& events);
  void ReadComebackMore(const Json& comeback);
  void ReadPasses(const Json& passes);

  std::vector<LoginBonusType> show_login_type_list;
  int actual_day = 0;  // how many days the player has logged in
  std::vector<RewardInfo> normal_login_reward_info;
  RewardInfo special_login_reward_info;
  std::vector<EventLoginBonusInfo> event_login_bonus_info;
  EventLoginBonusInfo comeback_login_bonus_info, comeback_more_login_bonus_info, start_dash_login_bonus_info,
      select_login_bonus_info;
  RewardGroupId birthday_login_reward_group_id{};
  std::vector<RewardInfo> welcome_login_reward_info;
  std::vector<PassDailyLoginBonusInfo> pass_daily_login_bonus_info;
  std::vector<LoginBonusAssetsInfo> loginBonusAssetsInfo;
  std::vector<int> login_story_ids;
  bool already_check = false;
};

}  // namespace Manager
