#include "net/task_api.h"

#include "core/text.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/player_main_info.h"
#include "data/reply.h"
#include "data/social/welcome_info.h"
#include "data/tasks/irai_info.h"
#include "data/tasks/task_history_info.h"
#include "framework/not_yet.h"

namespace Manager {

static Json BodyFor(std::string_view unique_id) {
  if (unique_id.empty()) return Json::Object();
  const auto parts = Strings::Split(unique_id, "#");
  return Json::Object({{"task_id", Strings::ToInt(parts[0]).value_or(0)},
                       {"no", parts.size() > 1 ? Strings::ToInt(parts[1]).value_or(0) : 0}});
}

TaskPresentReceive::TaskPresentReceive(std::string_view unique_id, GetCallback get_callback)
    : IAPI("game/taskPresentReceive", BodyFor(unique_id)), get_callback(std::move(get_callback)) {}

void TaskPresentReceive::SetResponse(const Json& api_data) {
  const auto& store = DataManager::Instance();
  std::vector<RewardInfo> rewards;
  for (const Json& reward : api_data["received_items"].Items()) rewards.push_back(DataManager::ParseRewardInfo(reward));

  store->my_item->UpdateItemInfo(api_data);
  if (api_data["character_cards"].Has("cards")) store->my_card->AddCard(api_data["character_cards"]);
  if (api_data.Has("user_params")) store->main_info->UpdateParamData(api_data["user_params"]);

  const auto &ids = api_data["opened_task_ids"].Items(), &numbers = api_data["opened_task_nos"].Items();
  std::vector<std::string> opened;
  for (size_t i = 0; i < ids.size(); ++i) opened.push_back(fmt::format("{}#{}", ids[i].Int(), numbers.at(i).Int()));
  store->irai_info->SetCompletedIrai(opened);

  if (auto& beginner = store->welcome_info->beginnerWelcomeInfo)
    beginner->UpdateNextWelcomeTaskStatus(api_data, "next_welcome_task");
  const bool hasOverflow =
      !Reply::ItemsOf(api_data, "item_max_presents").empty() && store->present_info->UpdateFromReply(api_data);
  store->task_history_info->AddTaskReceiveHistories(TaskHistoryInfo(api_data).GetTaskReceiveHistories());

  NotYet("adding received backgrounds, titles, music and illustrations to what the player owns");
  if (get_callback) get_callback(std::move(rewards), hasOverflow);
}

}  // namespace Manager
