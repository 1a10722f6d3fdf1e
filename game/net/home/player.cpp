/*
 * Stores the player, the items, the login bonus and the tasks. The player and task records are
 * updated in place, the other two replaced.
 */
#include "data/home/login_bonus_info.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/tasks/irai_info.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps playerSteps{
    {HomeStep::Player, [](const HomeReply& home) { home.store.main_info->PlayerMainInfoSet(home.user); }},
    {HomeStep::Items, [](const HomeReply& home) { home.store.my_item = MyItem(home.user); }},
    {HomeStep::LoginBonus,
     [](const HomeReply& home) {
       // Without the member the record is still replaced, so the bonus of an earlier reply doesn't
       // stay.
       home.store.login_bonus_info =
           LoginBonusInfo(home.reply.Has("login_bonus") ? home.reply["login_bonus"] : Json(nullptr));
     }},
    {HomeStep::Tasks, [](const HomeReply& home) { home.store.irai_info->Initialize(home.user); }},
};

}  // namespace Manager
