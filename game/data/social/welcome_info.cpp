/*
 * Holds the player's side of the welcome campaign, as a veteran or as a beginner, and updates it
 * from later replies. The constructor picks the side by welcome_type and fills just that one. A
 * veteran's rewards are kept as steps by the number of beginners needed, and a beginner's tasks as
 * a list whose order is the order of the chain. Later updates match tasks by the id that
 * ParseIraiInfo builds, so all task data has to go through it.
 */
#include "data/social/welcome_info.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "util/debug.h"

namespace Manager {

using Veteran = WelcomeInfo::VeteranWelcomeInfo;
using Beginner = WelcomeInfo::BeginnerWelcomeInfo;
using enum VeteranRewardType;

WelcomeInfo::WelcomeInfo(const Json& data)
    : welcome_type(data.Int("welcome_type", -1)), judge_condition(data.Int("judge_condition", -1)) {
  Debug::LogFormat("welcome_type: {}", welcome_type);
  // Other types, including the -1 for a missing one, make a beginner. One side is thus filled in
  // either case, and only a default-constructed object is empty.
  if (welcome_type == 0)
    veteranWelcomeInfo.emplace(data);
  else
    beginnerWelcomeInfo.emplace(data);
}

// ---- a veteran

static OrderedMap<int, RewardGroupId> ReadSteps(const Json& list) {
  OrderedMap<int, RewardGroupId> steps;
  for (const Json& step : list.Items())
    if (!steps.Add(step.Int("need_num", 0), RewardGroupId(step.Int("reward_group_id", 0))))
      throw JsonError("two welcome rewards have the same \"need_num\"");
  return steps;
}

Veteran::VeteranWelcomeInfo(const Json& data)
    : beginner_user_num(data.Int("beginner_user_num", 0)),
      completed_user_num(data.Int("completed_user_num", 0)),
      recommend_chapter_id(data.Int("recommend_chapter_id", -1)) {
  UpdateWelcomeCode(data);
  const Json::MemberMap& rewards = data["welcome_rewards"].Members();
  for (const VeteranRewardType type : {InviteReward, CompleteReward})
    if (const Json* steps = rewards.Find(std::to_string(int(type))); steps && !steps->IsNull())
      welcome_rewards[type] = ReadSteps(*steps);
  Debug::LogFormat("inviteReward.Count  {}", welcome_rewards.Get(InviteReward).size());
}

void Veteran::UpdateWelcomeCode(const Json& welcomeCodePublishData) {
  welcome_code = welcomeCodePublishData.String("welcome_code", "");
}

const RewardGroup& Veteran::GetNextCompleteRewardGroup() const {
  for (const auto& [needed, group] : welcome_rewards.Get(CompleteReward))
    if (needed > completed_user_num) return Store().reward_group_table->GetInfo(group);
  return OrEmpty<RewardGroup>(nullptr);
}

// ---- a beginner

static std::vector<IraiInfo::Info> ReadTasks(const Json& data, std::string_view key) {
  return Reply::ToList(Reply::ItemsOf(data, key), Beginner::ParseIraiInfo);
}

Beginner::BeginnerWelcomeInfo(const Json& data)
    : welcome_status(data.Int("welcome_status", 0)), welcome_tasks(ReadTasks(data, "welcome_tasks")) {
  // Until a code is accepted, only the reward for accepting is read, and the veteran and the
  // chapter keep their defaults. Afterwards it is the other way round.
  if (welcome_status < 1) {
    welcome_reward_group_id = data.Int("welcome_reward_group_id", 0);
    return;
  }
  if (data.Has("veteran_user")) veteran_user = Store().FriendInfo->CreateFriendInfo(data["veteran_user"], false);
  recommended_chapter_id = data.Int("recommended_chapter_id", 0);
}

IraiInfo::Info Beginner::ParseIraiInfo(const Json& data) {
  // The id joins both numbers: task_id 12 with no 3 becomes "12#3".
  return {fmt::format("{}#{}", data.Int("task_id"), data.Int("no")), IraiStatus(data.Int("status")),
          data.Int("progress"), Reply::DateOf(data, "achieved_end_time", DateTime::Min),
          Reply::DateOf(data, "end_time", DateTime::Min)};
}

void Beginner::UpdateAcceptCode(const Json& welcomeAcceptData) {
  constexpr int acceptedHere = 10;
  recommended_chapter_id = welcomeAcceptData.Int("recommended_chapter_id", 0);
  welcome_reward_group_id = welcomeAcceptData.Int("reward_group_id", 0);
  welcome_tasks = ReadTasks(welcomeAcceptData, "welcome_tasks");
  // The status is set here, not read from the reply; what matters is that it is above 0. The
  // veteran isn't set here but through UpdateVeteranUser.
  welcome_status = acceptedHere;
}

void Beginner::UpdateInviteRewardStatus(std::vector<RewardInfo> rewards, bool isMax) {
  inviteRewards = std::move(rewards);
  isInviteRewardItemMax = isMax;
}

void Beginner::UpdateNextWelcomeTaskStatus(const Json& data, std::string_view key) {
  for (const IraiInfo::Info& task : ReadTasks(data, key)) {
    const auto listed = std::ranges::find(welcome_tasks, task.unique_id, &IraiInfo::Info::unique_id);
    // Replaces the whole record in its place, so the order of the chain and the positions counted
    // from it stay the same.
    if (listed != welcome_tasks.end()) *listed = task;
  }
}

bool Beginner::UpdateWelcomeTaskReceived(std::string_view unique_id) {
  const auto listed = std::ranges::find(welcome_tasks, unique_id, &IraiInfo::Info::unique_id);
  if (listed == welcome_tasks.end()) return false;
  // From now on GetNextUnReceivedTask passes over this task, without waiting for a new list from
  // the server.
  listed->status = IraiStatus::received;
  return true;
}

// The result points into welcome_tasks, so don't keep it across a call that replaces the list,
// such as UpdateAcceptCode.
const IraiInfo::Info* Beginner::GetNextUnReceivedTask() const {
  for (const IraiInfo::Info& task : welcome_tasks)
    if (task.status != IraiStatus::received) return &task;
  return nullptr;
}

std::pair<int, int> Beginner::GetNextUnReceivedTaskNum() const {
  if (welcome_tasks.empty()) return {0, 0};
  const IraiInfo::Info* next = GetNextUnReceivedTask();
  // The distance from the start of the list gives the position: with 5 tasks of which the first 2
  // are received, the result is {3, 5}; with all received, {-1, 5}.
  return {next ? int(next - welcome_tasks.data()) + 1 : -1, int(welcome_tasks.size())};
}

// ---- a veteran's new rewards

WelcomeRewardInfo::WelcomeRewardInfo(const Json& data) {
  if (data.IsNull()) return;
  for (const Json& reward : data.Items()) {
    const auto type = VeteranRewardType(reward.Int("type", 0));
    // Rewards of other types are left out of the list.
    if (type == InviteReward || type == CompleteReward)
      welcomeRewardList.push_back(
          {type, reward.Int("achieve_num", 0), reward.Int("reward_group_id", 0), reward.String("notice", "")});
  }
  std::ranges::stable_sort(welcomeRewardList, {}, [](const Info& one) { return std::pair(one.type, one.achieve_num); });
}

}  // namespace Manager
