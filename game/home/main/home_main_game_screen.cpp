/*
 * Opens and closes Home's main tab and keeps the partner, their voice and the zoom in step with
 * the player's data. Opening refreshes everything under cover, waits for the partner to load, and
 * only then fades in and lets them speak. Windows register a closer through CloseOnReset, and
 * ResetScreen runs these closers when the tab closes. A change of partner goes through
 * SetHomeCharaInfo, which decides whether voice history and zoom carry over.
 */
#include "shell/home_main_game_screen.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/filters/library_shibori_info.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"
#include "events/campaigns/voice/voice_campaign_top.h"
#include "framework/controls/tap_block.h"
#include "home/banners/home_banners.h"
#include "home/main/home_zoom.h"
#include "home/main/opening_notices.h"
#include "home/main/prefab_content.h"
#include "home/partner/partner_voice.h"
#include "home/partner_select/home_partner_select_win.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "popup/popup_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "shell/preload.h"
#include "training/auto/home_control.h"

using namespace Manager;

static const HomeTab<HomeMainGameScreen> tab("Home");

constexpr float columnSlide = 60;

void HomeMainGameScreen::InitScreen() {
  // The zoom keeps a reference to the voice and listens to it, so the voice is set up first.
  voice->Init(*partner);
  zoom->Init(*partner, *voice);
  InitButtons();
}

Task<> HomeMainGameScreen::OpenScreen() {
  zoom->ResizeInit();
  object.SetActive(true);
  SetHomeCharaInfo();
  ShowBackground();
  SetHomeUiActive(true);
  RefreshButtons();
  if (Store().main_info->IsOldPlayer()) AddVoiceType(VoiceType::home_come_back);
  // Comes after RefreshButtons, as starting a tutorial updates the guide arrows once more.
  StartDueTutorial();
  co_await partner->UntilLoaded();

  // The columns start 60 outside their places, the right one at 60 and the left one at -60, and
  // slide to 0 during the fade. CloseScreen moves them back out the same way.
  right_ui->SetAnchoredPosition({columnSlide, 0});
  left_ui->SetAnchoredPosition({-columnSlide, 0});
  SlideColumns(0);
  // The running task is kept in PopupManager, so reopening the tab while notices are still being
  // shown doesn't start a second round.
  if (Work& notices = PopupManager::Instance()->openingNotices; !notices.IsRunning())
    notices = StartTask(Home::ShowOpeningNotices());
  {
    // Taps are blocked only within this scope; the block ends with the fade, before the partner
    // speaks.
    const TapBlock untilShown(screen_canvas_group());
    // The login bonus may have hidden this screen during the fade.
    co_await FadeTo(screen_canvas_group(), 1, fadeSeconds);
  }
  SceneManager::Instance()->FadeCurtainOut();
  // Reading last_screen also clears it, so the greeting is left out just once, for a return from
  // Home to itself.
  if (std::exchange(HomeSceneController::Instance()->last_screen, "") != "Home") TapCharaSerifu();
}

void HomeMainGameScreen::OnAppPause(bool paused) {
  // Time may have passed while the app was paused, so the background is chosen anew on resuming.
  if (!paused) ShowBackground();
}

// Updates the background, which depends on the time of day.
void HomeMainGameScreen::ShowBackground() {
  HomeSceneController::Instance()->SetBackGround(Home::BackgroundName(Store(), Store().main_info->background_id));
}

Task<> HomeMainGameScreen::CloseScreen() {
  // Must come before the reset and the fade: SaveIfShown saves nothing once the slider is
  // inactive.
  zoom->SaveIfShown();
  ResetScreen();
  voice->Stop();
  partner->FadeOut();
  SlideColumns(columnSlide);
  co_await FadeOut();
  voice->Stop();  // stops a line that a tap during the fade may have started
  partner->Clear();
}

void HomeMainGameScreen::SlideColumns(float outwards) {
  MoveAnchoredXTo(*right_ui, outwards, fadeSeconds);
  MoveAnchoredXTo(*left_ui, -outwards, fadeSeconds);
}

// ---- windows

void HomeMainGameScreen::CloseOnReset(Callback<> close) {
  // Closers of windows that are already gone test as false and are removed here, so the list
  // doesn't grow with each window opened.
  std::erase_if(windowClosers, [](const Callback<>& closer) { return !closer; });
  windowClosers.push_back(std::move(close));
}

void HomeMainGameScreen::ResetScreen() {
  // The list is emptied before the closers run, so one that changes windowClosers doesn't disturb
  // this loop.
  for (const Callback<>& close : std::exchange(windowClosers, {})) close();
  if (const Ref<PrefabContent> content = std::exchange(OpenWindow, nullptr)) content->Close();
  SetHomeUiActive(true);
}

void HomeMainGameScreen::SetHomeUiActive(bool active) {
  for (const Ref<Object>& part : {up_ui, down_ui, NewsRect, zoomRoot}) part->SetActive(active);
  voice->object.SetActive(active);
  partner->SetUiActive(active);
  HomeSceneController::Instance()->SetBGActive(active);
}

void HomeMainGameScreen::StopPartnerVoice() { voice->Stop(); }

void HomeMainGameScreen::SetUpUICurtain(bool active) { up_ui_curtain->SetActive(active); }

// ---- the partner

void HomeMainGameScreen::SetHomeCharaInfo() {
  // Read before the partner is updated below, since Shown then describes the new one.
  const int formerRow = partner->Shown().rowId;
  voice->Stop();
  if (formerRow != Store().user_training_data->home_card_id) {
    voice->ForgetPlayed();
    // A row of -1 means that no partner was shown before. The saved zoom then still applies; only
    // a real change, such as from row 12 to row 15, resets it.
    if (formerRow != -1) zoom->Forget();
  }
  partner->SetHomeCharaInfo();
}

void HomeMainGameScreen::TapCharaSerifu() { voice->Answer(HomePartner::Touch::body); }
void HomeMainGameScreen::AddVoiceType(VoiceType type) { voice->AddVoiceType(type); }
void HomeMainGameScreen::ResizeSlider() { zoom->ResizeSlider(); }

void HomeMainGameScreen::OpenChangeHomeKyara() {
  if (homePartnerSelectWin) return;
  HomePartnerSelectWin& window = Instantiate<HomePartnerSelectWin>(winParent.Get());
  homePartnerSelectWin = window;
  // This switches the background off too, so the line that turns it on again has to follow.
  SetHomeUiActive(false);
  HomeSceneController::Instance()->SetBGActive(true);  // the background must show the player's new choice
  Store().library_shibori_info->SetView(LibraryViewMode::home);
  window.Init({*this, [this](Callback<> endClose) { StartTask(CloseChangeHomeKyaraUpdate(std::move(endClose))); }});
  CloseOnReset({window, [&window] { window.Close(); }});
}

// Brings back the controls and the new partner, and calls callback only when that partner has
// loaded, so the selection window can finish closing then.
Task<> HomeMainGameScreen::CloseChangeHomeKyaraUpdate(Callback<> callback) {
  SetHomeUiActive(true);
  SetHomeCharaInfo();
  // The party is sent only if the choice changed any card rows.
  if (!Store().my_card->changed_card_rowids.empty()) ApiManager::Instance()->Post(TrainingPartyUpdateApi());
  co_await partner->UntilLoaded();
  callback();
  // Loading may have taken long enough for the player to switch tabs, so the screen is checked
  // before the partner speaks.
  if (HomeSceneController::Instance()->actual_screen_name == "Home") TapCharaSerifu();
}

void HomeMainGameScreen::Describe(Description& d) {
  using T = HomeMainGameScreen;
  d.Members<&T::winParent, &T::NewsRect, &T::partner, &T::voice, &T::zoom, &T::zoomRoot, &T::up_ui, &T::down_ui,
            &T::right_ui, &T::left_ui, &T::up_ui_curtain, &T::homeEventStart, &T::banner_controller,
            &T::rankPackButton>();
  d.Members<&T::ikusei_button, &T::iraiButton, &T::yakusai_button, &T::special_event_button, &T::news_open_button,
            &T::campaignButton, &T::welcomeCP_button, &T::voiceCampaignButton, &T::itemCollectionCP_button>();
  d.Members<&T::irai_bikkuri, &T::present_bikkuri, &T::news_bikkuri, &T::welcomeCP_bikkuri, &T::ikusei_chuu_obj,
            &T::trainingAuto, &T::limitedStageNewNoticeObj, &T::toTraining, &T::toGround, &T::toStory, &T::toHouse>();
  d.Members<&T::OnTouchIkuseiButton, &T::OpenMissionScreen, &T::OnYakusaiButton, &T::OpenTaskWin, &T::OpenPresent,
            &T::OpenSpecialShop, &T::OpenNewsTop, &T::OnCampaignButton, &T::OnWelcomeCampaignButton,
            &T::OnItemCollectionCPButton, &T::OpenChangeHomeKyara>();
}
