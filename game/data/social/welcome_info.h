// The welcome campaign: a veteran publishes a code, a beginner enters it and works through a chain of tasks, and both
// earn rewards.
#pragma once

#include "data/campaigns/campaign_types.h"
#include "data/items/rewards.h"
#include "data/social/friend_info.h"
#include "data/tasks/irai_info.h"

namespace Manager {

struct WelcomeInfo {
  struct VeteranWelcomeInfo {
    explicit VeteranWelcomeInfo(const Json& data);
    void UpdateWelcomeCode(const Json& welcomeCodePublishData);
    void UpdateRecommendChapterId(int id) { recommend_chapter_id = id; }
    const RewardGroup& GetNextCompleteRewardGroup() const;  // returns an empty group when all rewards are earned

    std::string welcome_code;
    // Each reward by the number of beginners that it needs.
    OrderedMap<VeteranRewardType, OrderedMap<int, RewardGroupId>> welcome_rewards;
    // How many beginners have accepted the code, and how many have completed the tasks.
    int beginner_user_num = 0, completed_user_num = 0;
    int recommend_chapter_id = -1;  // id of the event whose story the veteran recommends to beginners
  };

  struct BeginnerWelcomeInfo {
    explicit BeginnerWelcomeInfo(const Json& data);
    static IraiInfo::Info ParseIraiInfo(const Json& data);

    void UpdateAcceptCode(const Json& welcomeAcceptData);
    void UpdateInviteRewardStatus(std::vector<RewardInfo> rewards, bool isMax);
    void UpdateVeteranUser(HomeData::FriendInfo::Info veteranUser) { veteran_user = std::move(veteranUser); }

    // Updates the chain from the tasks that a reply lists under `key`. Tasks that aren't in the chain change nothing.
    void UpdateNextWelcomeTaskStatus(const Json& data, std::string_view key);
    bool UpdateWelcomeTaskReceived(std::string_view unique_id);  // returns false if the task isn't in the chain
    const IraiInfo::Info* GetNextUnReceivedTask() const;         // returns null if all are received
    // Returns the position of that task, from 1, and the number of tasks. The position is -1 if all are received, and 0
    // if there are no tasks.
    std::pair<int, int> GetNextUnReceivedTaskNum() const;

    int welcome_status = 0;  // above 0 if the player has accepted a code
    std::vector<IraiInfo::Info> welcome_tasks;
    int welcome_reward_group_id = -1;  // the reward for accepting a code
    std::optional<HomeData::FriendInfo::Info> veteran_user;
    int recommended_chapter_id = -1;        // id of the event whose story the veteran recommends
    std::vector<RewardInfo> inviteRewards;  // the items that the player has just received for accepting a code
    bool isInviteRewardItemMax = false;     // some of them went to the present box
  };

  WelcomeInfo() = default;  // for players who take no part
  explicit WelcomeInfo(const Json& data);
  bool IsEmpty() const { return !veteranWelcomeInfo && !beginnerWelcomeInfo; }

  int welcome_type = -1;  // 0: the player is a veteran
  // Why the player has this type: 0: because of their rank; 1: because of how they took part so far; -1: the game
  // doesn't explain it.
  int judge_condition = -1;
  std::optional<VeteranWelcomeInfo> veteranWelcomeInfo;
  std::optional<BeginnerWelcomeInfo> beginnerWelcomeInfo;
};

// The rewards that a veteran has newly earned, for the popups of the home screen.
struct WelcomeRewardInfo {
  struct Info {
    VeteranRewardType type{};
    int achieve_num = 0;  // the number of beginners for which the reward is given
    int reward_group_id = 0;
    std::string notice;  // the name of the text that announces it
  };

  WelcomeRewardInfo() = default;
  explicit WelcomeRewardInfo(const Json& data);

  std::vector<Info> welcomeRewardList;  // sorted by type, then by achieve_num
};

}  // namespace Manager
