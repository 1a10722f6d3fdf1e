/*
 * Takes the rewards of tasks and brings the store up to date with the reply. BodyFor takes a
 * unique_id apart for the request, and OpenedTasks puts such ids together from the reply.
 * SetResponse parses the opened tasks and the rewards first, then updates items, cards, tasks,
 * campaign and history, and calls back last, when the store is complete.
 */
#include "net/task_api.h"

#include "core/contains.h"
#include "core/text.h"
#include "data/campaigns/voice_campaign_info.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "data/social/welcome_info.h"
#include "data/tasks/irai_info.h"
#include "data/tasks/irai_table.h"
#include "data/tasks/task_history_info.h"
#include "net/received_rewards.h"

namespace Manager {

static Json BodyFor(std::string_view unique_id) {
  if (unique_id.empty()) return Json::Object();
  const auto parts = Strings::Split(unique_id, "#");
  // "3#1" gives task_id 3 and no 1; "3" alone gives no 0. Text that isn't a number counts as 0.
  return Json::Object({{"task_id", Strings::ToInt(parts[0]).value_or(0)},
                       {"no", parts.size() > 1 ? Strings::ToInt(parts[1]).value_or(0) : 0}});
}

TaskPresentReceive::TaskPresentReceive(std::string_view unique_id, GetCallback get_callback)
    : IAPI("game/taskPresentReceive", BodyFor(unique_id)), task(unique_id), get_callback(std::move(get_callback)) {}

static std::vector<std::string> OpenedTasks(const Json& reply) {
  const auto &ids = reply["opened_task_ids"].Items(), &numbers = reply["opened_task_nos"].Items();
  // Ids and numbers come as parallel lists: [3, 5] and [1, 2] give "3#1" and "5#2". A mismatch
  // throws before SetResponse has changed the store.
  if (ids.size() != numbers.size()) throw JsonError("the opened tasks and their numbers don't match");
  std::vector<std::string> opened;
  for (size_t i = 0; i < ids.size(); ++i) opened.push_back(fmt::format("{}#{}", ids[i].Int(), numbers[i].Int()));
  return opened;
}

void TaskPresentReceive::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  const std::vector<std::string> opened = OpenedTasks(api_data);
  std::vector<RewardInfo> rewards = ReceivedRewards::Parse(api_data["received_items"].Items());

  store.my_item->UpdateItemInfo(api_data);
  ReceivedRewards::AddCardsAndAlbum(api_data["character_cards"]);
  ReceivedRewards::UpdateParams(api_data);
  // New tasks go in before completed ones are marked, so the marking and the tab below work on the
  // full list.
  for (const Json& next : Reply::ItemsOf(api_data, "next_welcome_task")) store.irai_info->ParseAndAddInfo(next);
  store.irai_info->SetCompletedIrai(opened);
  const IraiInfo::Tasks ofVoices = store.irai_info->GetTabIrai(IraiTab::voiceCP);
  // Contains gives false for an empty list, so without this check the flag would be cleared while
  // rewards may be left.
  if (!ofVoices.empty())  // in the campaign's last weeks its tasks aren't listed any more, only their rewards are left
    store.voice_campaign_info->SetTaskPresentFlag(
        Contains(ColumnOf(ofVoices, &IraiInfo::Info::status), IraiStatus::complete));
  auto& beginner = store.welcome_info->beginnerWelcomeInfo;
  if (beginner && beginner->UpdateWelcomeTaskReceived(task)) store.welcomeTaskPresentFlag = false;
  if (beginner && !Reply::ItemsOf(api_data, "next_welcome_task").empty())
    beginner->UpdateNextWelcomeTaskStatus(api_data, "next_welcome_task");
  // The present box is updated only on overflow, and hasOverflow needs both calls to return true.
  const bool hasOverflow = ReceivedRewards::HasOverflow(api_data) && store.present_info->UpdateFromReply(api_data);
  store.task_history_info->AddTaskReceiveHistories(
      Reply::ToList(Reply::ItemsOf(api_data, "task_present_received_history"), TaskHistoryInfo::ParseTaskHistoryInfo));
  if (get_callback) get_callback(std::move(rewards), hasOverflow);
}

// Replaces the whole history, whereas taking a reward adds to it.
void TaskPresentReceiveHistory::SetResponse(const Json& api_data) {
  Store().task_history_info = TaskHistoryInfo(api_data);
}

}  // namespace Manager
