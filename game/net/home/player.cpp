#include "core/json.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/login_bonus_info.h"
#include "data/player_main_info.h"
#include "data/tasks/irai_info.h"
#include "net/home/steps.h"

namespace Manager::HomeSteps {

void StorePlayer(const Json&, const Json& user) { DataManager::Instance()->main_info->PlayerMainInfoSet(user); }
void StoreItems(const Json&, const Json& user) { DataManager::Instance()->my_item = MyItem(user); }

void StoreLoginBonus(const Json& reply, const Json&) {
  const Json bonus = reply.Has("login_bonus") ? reply["login_bonus"] : Json(nullptr);
  DataManager::Instance()->login_bonus_info = LoginBonusInfo(bonus);
}

void StoreTasks(const Json&, const Json& user) { DataManager::Instance()->irai_info->Initialize(user); }

}  // namespace Manager::HomeSteps
