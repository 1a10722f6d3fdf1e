/*
 * Shows the player's data beside an animated model of their home card and opens the dialogs that
 * change it. Init fills the panel, picks the brief view and starts Appear, and while that task
 * runs the back and switch buttons do nothing. After a saved change a dialog calls ShowPlayer,
 * which refills the whole panel from the store. InnerClose stops the opening and starts Disappear,
 * which fades everything out, runs the window's callback and destroys the object.
 */
#include "home/menu/profile/profile_window.h"

#include "data/battle/leagues.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/forging/stage_progress.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"
#include "engine/widgets/canvas_group.h"
#include "framework/pictures.h"
#include "home/menu/profile/title_window.h"
#include "home/tabs/menu_game_screen.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/resource_manager.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

static const MenuWindow<ProfileWindow> entry(MenuEntry::profile);
static const BuiltInPictures pictures("menu");

// ---- opening and closing

void ProfileWindow::Init() {
  // Takes the inherited callback away and leaves it empty, so that it runs at the end of
  // Disappear, after the fade.
  onGone = std::exchange(callback, {});
  backgroundImage->SetSprite(HomeSceneController::Instance()->HomeBGSprite());
  backgroundImage->SetNativeSize();
  ShowPlayer();
  ShowView(View::brief);
  opening = StartTask(Appear());
}

// The steps run one after another: the partner, then the controls, then the panel's slide. A
// partner that can't be shown only shortens the sequence, because ShowPartner then returns early.
Task<> ProfileWindow::Appear() {
  constexpr float panelX = -175;
  co_await ShowPartner();
  co_await FadeTo(*controls, 1, 0.8);
  co_await MoveAnchoredXTo(*statusPanel, panelX, 0.8);
  HomeSceneController::Instance()->SetBGActive(false);
}

// home_card_id names one of the player's own cards; my_card turns it into the card_id under which
// the card table keeps the model's name.
Task<> ProfileWindow::ShowPartner() {
  const DataManager& store = Store();
  const CardId card = store.my_card->GetCardInfo(store.user_training_data->home_card_id)->card_id;
  const std::string name = store.character_card_table->GetInfo(card).model_name;
  if (name.empty()) co_return;
  co_await ResourceManager::Instance()->GetObjectAsync(name);
  model =
      CharaModelManager::Instance()->GenerateCharaModel(name, *modelParent, {168, -76}, CharaModelScene::profile, true);
  if (!model) co_return;
  model->PlayAnimation("idle_basic", 0.75);
  model->PlayExpression("exp_normal01", 0.35);
  co_await model->Fade(1, 0.6, Ease::Linear);
}

void ProfileWindow::OnBackButton() {
  if (!opening.IsRunning()) Close();
}

// Stops Appear first, or it could go on fading the controls in and switch the home background off
// again while Disappear runs.
void ProfileWindow::InnerClose() {
  opening.Stop();
  HomeSceneController::Instance()->SetBGActive(true);
  // Closing the profile counts as OK in the title window: a changed choice is sent to the server,
  // an unchanged one just closes it.
  if (titleWindow) titleWindow->OKButton();
  whole->SetInteractable(false);
  StartTask(Disappear());
}

Task<> ProfileWindow::Disappear() {
  constexpr double seconds = 0.5;
  // Not awaited, so the model fades during the same half second as the rest of the window.
  if (model) model->Fade(0, seconds, Ease::Linear);
  co_await FadeTo(*whole, 0, seconds);
  // Must come before Destroy, since onGone is a member of the object that is destroyed.
  onGone();
  Destroy(object);
}

// ---- the panel

void ProfileWindow::ShowPlayer() {
  const DataManager& store = Store();
  const PlayerMainInfo& player = *store.main_info;
  // The order must match player_info, which is filled by index: texts[4], for example, is the full
  // name.
  const std::string texts[] = {player.NickName,
                               player.friend_id,
                               std::to_string(player.resin_clear_count),
                               player.comment,
                               player.LastName + "　" + player.FirstName,
                               fmt::format("{}月{}日", player.birth_month, player.birth_day),
                               player.gender_id == GenderId::man ? "男性" : "女性",
                               player.play_start_day.ToText("yyyy/MM/dd")};
  for (size_t i = 0; i < player_info.size(); ++i) player_info[i]->SetText(texts[i]);
  ShowTitleIcon(*shougouImages[0], player.title_id);
  ShowTitleIcon(*shougouImages[1], player.title_id2);

  const ForgingData& battles = *store.forging_data;
  infoLeagueCount->SetText(std::to_string(player.mission_training_count + battles.trial_play_count +
                                          battles.practice_play_count + battles.limited_play_count));
  // The sage rank is the higher of two records, one in the main info and one in the league data.
  infoLeagueBestRcord->SetText(
      fmt::format("賢者リーグランク  {}\n訓練ウィナーランク  {}",
                  std::max(player.highest_sage_class_ever, store.sage_league->highest_rank_ever),
                  store.practice_winner->highest_rank_ever));
}

// Sets every row and label from the new view alone, so the previous view doesn't matter. The
// detail rows come after the user info rows, so they decide for a row that is in both lists.
void ProfileWindow::ShowView(View next) {
  view = next;
  const bool isUserInfo = view != View::playSituation;
  for (const auto& row : user_info_objs) row->SetActive(isUserInfo);
  for (const auto& row : detail_objs) row->SetActive(view == View::detailed);
  for (const auto& row : play_situation_objs) row->SetActive(!isUserInfo);
  tabButton->SetActive(isUserInfo);
  tabLabel->SetText(view == View::detailed ? "閉じる ▲" : "詳しく ▼");
  switchLabel->SetText(isUserInfo ? "プレイ状況" : "ユーザー情報");
}

// Returning from the play situation leads to the brief view, even if the player left from the
// detailed one.
void ProfileWindow::OnProfileSwitchButton() {
  if (!opening.IsRunning()) ShowView(view == View::playSituation ? View::brief : View::playSituation);
}

// ---- editing

void ProfileWindow::OnEditButton(int kind) {
  // kind must be 0, 1 or 2, for name, nickname or hitokoto.
  Instantiate<EditProfileWindow>(&object).Init(EditProfileWindow::Kind(kind), {*this, [this] { ShowPlayer(); }});
}

void ProfileWindow::OpenTitleWindow(int num) {
  // Kept in a member, unlike the other dialogs, because InnerClose has to confirm it.
  titleWindow = Instantiate<TitleWindow>(&object);
  titleWindow->Init(num, {*this, [this] { ShowPlayer(); }});
}

void ProfileWindow::OpenChangeGenderWindow() {
  Instantiate<GenderChangeWindow>(&object).Init({*this, [this] { ShowPlayer(); }});
}

void ProfileWindow::Describe(Description& d) {
  using T = ProfileWindow;
  d.Members<&T::whole, &T::controls, &T::backgroundImage, &T::statusPanel, &T::modelParent, &T::tabButton,
            &T::shougouImages, &T::player_info, &T::infoLeagueCount, &T::infoLeagueBestRcord, &T::tabLabel,
            &T::switchLabel, &T::user_info_objs, &T::detail_objs, &T::play_situation_objs>();
  d.Members<&T::OnBackButton, &T::OnTabButton, &T::OnProfileSwitchButton, &T::OnEditButton, &T::OpenTitleWindow,
            &T::OpenChangeGenderWindow>();
}
