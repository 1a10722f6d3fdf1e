/*
 * Posts the home request when the scene starts and, once it is answered, fills in the name, the
 * rank and the background from the data that DataManager holds. The curtain lifts as the last link
 * of that chain, so the scene stays covered until its background is shown.
 */
#include "home/home_scene_controller.h"

#include "data/data_manager.h"
#include "data/player_main_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/not_yet.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

static const KnownComponent<HomeSceneController> known;

void HomeSceneController::OnStart() {
  ApiManager::Instance()->Post(HomeApi(), {*this, [this] { ShowPlayer(); }});
}

void HomeSceneController::ShowPlayer() {
  PlayerMainInfo& player = *DataManager::Instance()->main_info;
  nick_name->SetText(player.NickName);
  player.SetRankText(rank_text, rank_exp_bar, rank_perc_text);
  AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  const std::string picture = fmt::format("home_bg_{}", int(player.background_id));
  // The picture's name ends in the player's background id, so id 3 gives home_bg_3. FadeCurtainOut
  // belongs in the callback: called after ShowSprite, it could uncover the scene before the
  // picture is there.
  ShowSprite(*background, picture, [] { SceneManager::Instance()->FadeCurtainOut(); });
}

void HomeSceneController::ChangeScreen(std::string_view name) {
  actual_screen_name = name;
  NotYet("the screens of home", Asked::ByPlayer);
}
void HomeSceneController::TPMPGageControl() { NotYet("the stamina gauges"); }
void HomeSceneController::TPPlusButton() { NotYet("the stamina recovery", Asked::ByPlayer); }

void HomeSceneController::Describe(Description& d) {
  using T = HomeSceneController;
  d.Members<&T::background, &T::nick_name, &T::rank_text, &T::rank_perc_text, &T::rank_exp_bar>();
}
