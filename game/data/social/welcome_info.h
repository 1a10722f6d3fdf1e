// The welcome campaign: a veteran publishes a code, a beginner enters it and works through a chain of tasks, and both
// earn rewards.
#pragma once

#include "data/items/rewards.h"
#include "data/social/friend_info.h"
#include "data/social/veteran_rewards.h"
#include "data/tasks/irai_info.h"

namespace Manager {

struct WelcomeInfo {
  struct VeteranWelcomeInfo {
    explicit VeteranWelcomeInfo(const Json& data);
    void UpdateWelcomeCode(const Json& welcomeCodePublishData);
    void UpdateRecommendChapterId(int id) { recommend_chapter_id = id; }
    const RewardGroup& GetNextCompleteRewardGroup() const;  // empty when all are earned

    std::string welcome_code;
    OrderedMap<VeteranRewardType, OrderedMap<int, RewardGroupId>> welcome_rewards;  // by the number of beginners needed
    int beginner_user_num = 0, completed_user_num = 0;  // who have accepted the code, and completed the tasks
    int recommend_chapter_id = -1;
  };

  struct BeginnerWelcomeInfo {
    explicit BeginnerWelcomeInfo(const Json& data);
    static IraiInfo::Info ParseIraiInfo(const Json& data);

    void UpdateAcceptCode(const Json& welcomeAcceptData);
    void UpdateInviteRewardStatus(std::vector<RewardInfo> rewards, bool isMax);
    void UpdateVeteranUser(HomeData::FriendInfo::Info veteranUser) { veteran_user = std::move(veteranUser); }

    // Tasks that aren't in the chain change nothing.
    void UpdateNextWelcomeTaskStatus(const Json& data, std::string_view key);
    bool UpdateWelcomeTaskReceived(std::string_view unique_id);  // false: it isn't in the chain
    const IraiInfo::Info* GetNextUnReceivedTask() const;         // or null
    // Its place from 1, and the number of tasks. The place is -1 when all are received, and 0 without tasks.
    std::pair<int, int> GetNextUnReceivedTaskNum() const;

    int welcome_status = 0;  // above 0: a code is accepted
    std::vector<IraiInfo::Info> welcome_tasks;
    int welcome_reward_group_id = -1;  // for accepting a code
    std::optional<HomeData::FriendInfo::Info> veteran_user;
    int recommended_chapter_id = -1;
    std::vector<RewardInfo> inviteRewards;  // just received for accepting
    bool isInviteRewardItemMax = false;     // some of them went to the present box
  };

  WelcomeInfo() = default;  // the player takes no part
  explicit WelcomeInfo(const Json& data);
  bool IsEmpty() const { return !veteranWelcomeInfo && !beginnerWelcomeInfo; }

  int welcome_type = -1;     // 0: a veteran
  int judge_condition = -1;  // why: 0 by their rank, 1 as the campaign's panel explains; -1: no explanation
  std::optional<VeteranWelcomeInfo> veteranWelcomeInfo;
  std::optional<BeginnerWelcomeInfo> beginnerWelcomeInfo;
};

// What a veteran has newly earned, for the popups of Home.
struct WelcomeRewardInfo {
  struct Info {
    VeteranRewardType type{};
    int achieve_num = 0;
    int reward_group_id = 0;
    std::string notice;  // its name
  };

  WelcomeRewardInfo() = default;
  explicit WelcomeRewardInfo(const Json& data);

  std::vector<Info> welcomeRewardList;  // by type, then by number
};

}  // namespace Manager
