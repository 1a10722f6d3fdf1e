// The buttons on Home's main screen, and their badges.
#include "daily/tasks/task_window.h"
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/campaign_page_info.h"
#include "data/data_manager.h"
#include "data/forging/parties.h"
#include "data/gacha/gacha_info.h"
#include "data/game_data.h"
#include "data/home/present_info.h"
#include "data/mission/mission_select_info.h"
#include "data/player/tutorial_util.h"
#include "data/shops/item_shop.h"
#include "data/tasks/irai_info.h"
#include "data/training/user_training_data.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas_group.h"
#include "events/campaigns/pages/campaign_window.h"
#include "events/campaigns/voice/voice_campaign_top.h"
#include "events/campaigns/welcome/welcome_campaign_window.h"
#include "framework/controls/z8_drag_button.h"
#include "framework/windows/dialog.h"
#include "home/banners/home_banners.h"
#include "home/daily/news/news_controller.h"
#include "home/daily/presents/present_controller.h"
#include "home/partner/partner_voice.h"
#include "home/shop/items/shop_window.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"
#include "training/auto/home_control.h"
#include "util/features.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;

static bool IsTrainingAuto() { return GameData::trainingAutoHomeInfo->IsTrainingAuto(); }

// Without a sprite, keeps the button's current picture.
static void SetPicture(Image& button, const Asset<Sprite>& sprite) {
  // SetNativeSize also runs without a sprite, and then fits the button to the picture it already
  // has.
  if (sprite) button.SetSprite(sprite);
  button.SetNativeSize();
}

// Does the setup that InitScreen needs once; what can change between visits belongs in
// RefreshButtons, which OpenScreen calls each time. The two campaign buttons are set up by tasks,
// because their pictures may have to load first.
void HomeMainGameScreen::InitButtons() {
  RefreshGachaBikkuri();

  homeEventStart->Init();
  // Only a drag with a negative vertical delta opens the news; a purely sideways one, with a delta
  // of 0, does nothing.
  news_open_button->Get<Z8DragButton>()->SetOnDrag([this](const PointerEvent& event) {
    if (event.delta.y < 0) OpenNewsTop();
  });
  StartTask(SetWelcomeCPButton());
  StartTask(SetItemCollectionCPButton());
  trainingAuto->Init();
  // These two events can come while the screen stays open, when no RefreshButtons would follow to
  // update the button and the banners.
  HomeSceneController::Instance()->onDisasterOver.Add(*this, [this] { RefreshDisasterButton(); });
  HomeSceneController::Instance()->onStockChanged.Add(*this, [this] { RankPackBanner(); });
}

void HomeMainGameScreen::RefreshButtons() {
  const DataManager& store = Store();
  RankPackBanner();
  RefreshIkuseiChuuIcon();
  PointAtNextGuide();
  special_event_button->SetActive(store.item_shop_info->HasSpecialShop());
  homeEventStart->Refresh();
  voiceCampaignButton->Refresh();
  RefreshDisasterButton();

  const auto& campaign = store.CampaignPageInfo->GetActiveCampaignList();
  // This also runs when no campaign is active. The next line then hides the button, so the picture
  // it is left with doesn't show.
  SetPicture(*campaignButton, ResourceManager::Instance()->GetSpriteDirect(campaign.HomeButtonFileName));
  // Campaign id 0 means that no campaign is active. OnCampaignButton makes the same test, so keep
  // the two alike.
  campaignButton->object.SetActive(int(campaign.CampaignId) != 0);
  limitedStageNewNoticeObj->SetActive(store.forgingLimitedPartyData->IsShowHomeNewFlag());
}

void HomeMainGameScreen::RefreshDisasterButton() {
  yakusai_button->SetActive(Store().mission_select_info->HaveYakusaiEvent() && !IsTrainingAuto());
}

void HomeMainGameScreen::RankPackBanner() {
  // The rank pack button takes precedence over the banners: when its Refresh returns true, they
  // are hidden; otherwise they are set up again, which is why each change of stock comes through
  // here.
  if (rankPackButton->Refresh()) return banner_controller->object.SetActive(false);
  banner_controller->Init();
}

// ---- badges

void HomeMainGameScreen::RefreshHomeBikkuri() {
  const DataManager& store = Store();
  // Each badge is paired with its condition, so that the same list can set the badges and then the
  // one on the Home tab. A badge added here counts towards the tab without further code. The
  // welcome badge also needs its button to be active, which SetWelcomeCPButton decides.
  const std::pair<Object*, bool> badges[] = {
      {irai_bikkuri.Get(), store.irai_info->is_new()},
      {present_bikkuri.Get(), store.present_info->is_new()},
      {news_bikkuri.Get(), store.news_info->is_new()},
      {welcomeCP_bikkuri.Get(), welcomeCP_button->object.IsActiveSelf() && store.welcomeTaskPresentFlag}};
  for (const auto& [badge, isOn] : badges) badge->SetActive(isOn);
  // One lit badge is enough to light the tab's; with none lit, it goes out.
  HomeSceneController::Instance()->tabBar->home_bikkuri->SetActive(
      std::ranges::any_of(badges, [](const auto& badge) { return badge.second; }));
}

void HomeMainGameScreen::RefreshGachaBikkuri() {
  // Until the tutorial has ended, both badges stay off, whatever draws there are.
  if (!TutorialUtil::TutorialEnd()) return ShowGachaBadges(false, false);
  const GachaData::GachaInfo& draws = *Store().gacha_info;
  const auto isFree = [&](GachaId id) { return draws.IsFree(id); };
  const std::vector<int> seen = Util::LoadList<int>(Util::PPKeys::gachaIds);
  // A draw is new if its id isn't in the stored list. With 3 and 5 stored and 3, 5 and 8 on offer,
  // 8 lights the badge; with nothing stored, each id on offer counts as new.
  const auto isNew = [&](GachaId id) { return std::ranges::count(seen, int(id)) == 0; };
  ShowGachaBadges(std::ranges::any_of(draws.GetGachaIdList(), isFree),
                  std::ranges::any_of(draws.GetSaveGachaIdList(), isNew));
}

void HomeMainGameScreen::ShowGachaBadges(bool hasFreeDraw, bool hasNewDraw) {
  const HomeTabBar& bar = *HomeSceneController::Instance()->tabBar;
  CanvasGroup& free = *bar.free_gacha_bikkuri;
  // The free badge wins: with both a free and a new draw, only the free one is shown.
  bar.gacha_bikkuri->SetActive(hasNewDraw && !hasFreeDraw);
  free.object.SetActive(hasFreeDraw);
  // The former animation must end before another starts, or two would fade the same badge. Killing
  // it ahead of the return also keeps it from running on a hidden badge.
  gachaSeq.Kill();
  if (!hasFreeDraw) return;
  // A killed animation may have left the badge half faded, so each new one starts from full
  // opacity.
  free.SetAlpha(1);
  // One round fades out in 0.7, waits 1, fades in in 0.7 and waits 1 again, 3.4 in all.
  gachaSeq = Sequence(free).Append(FadeTo(free, 0, 0.7)).Wait(1).Append(FadeTo(free, 1, 0.7)).Wait(1);
  gachaSeq.SetLoops(-1);
}

void HomeMainGameScreen::RefreshIkuseiChuuIcon() {
  // Automatic training suppresses this icon even if a run is in progress, just as it hides the
  // disaster button.
  ikusei_chuu_obj->SetActive(Store().user_training_data->IsIkusei() && !IsTrainingAuto());
}

// ---- training and battles

void HomeMainGameScreen::OnTouchIkuseiButton() {
  // The cases are tried in order: the forced tutorial, then automatic training, then the ordinary
  // change of screen. In the tutorial, the new value must be set before LoadNextTutorial, and the
  // tap doesn't reach the other two cases.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_home1) {
    TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei_spot);
    return TutorialUtil::LoadNextTutorial();
  }
  // With information on automatic training at hand, the tap belongs to that control and the screen
  // isn't changed here.
  if (trainingAuto->HasTrainingAutoInfo()) return trainingAuto->OnButtonClick();
  AudioManager::Instance()->PlaySe(CommonSE::enter);
  HomeSceneController::Instance()->ChangeScreen("Ikusei");
  HomeSceneController::SetMissionTopVoice();
}

void HomeMainGameScreen::OpenMissionScreen() {
  HomeSceneController::Instance()->ChangeScreen("Mission");
  HomeSceneController::SetMissionTopVoice();
}
void HomeMainGameScreen::OnYakusaiButton() { Store().GoToYakusaiEvent(); }

// ---- the buttons' windows; each is created in winParent and closes when the screen is reset

template <class Window>
static Window& AddWindow(HomeMainGameScreen& screen) {
  // The window is given as the callback's owner along with the reference that the lambda captures.
  // CloseOnReset can thus drop the entries of windows that are gone instead of calling into them.
  // Callers check for an open window of the same type first, as this function would create a
  // second one.
  Window& window = Instantiate<Window>(screen.winParent.Get());
  screen.CloseOnReset({window, [&window] { window.Close(); }});
  return window;
}

void HomeMainGameScreen::OpenNews(bool playVoiceOnOpen, bool playVoiceOnClose, NewsId newsId) {
  // A second request while the news are open is ignored, along with its newsId and its voice
  // settings.
  if (winParent->GetInChildren<Home::NewsController>()) return;
  if (playVoiceOnOpen) voice->PlayLoginGreeting();
  AudioManager::Instance()->PlaySe(CommonSE::news_popup);
  news_open_button->SetActive(false);
  Home::NewsController& news = Instantiate<Home::NewsController>(winParent.Get());
  // Unlike the other windows, the news are closed by a task, which can wait if a reset comes while
  // they are still opening.
  CloseOnReset({news, [&news] { news.StartTask(news.CloseOnceOpen()); }});
  // The button was hidden above and comes back only through this callback, so it is added before
  // the window opens.
  news.closed.Add(*this, [this, playVoiceOnClose] {
    news_open_button->SetActive(true);
    // The player may be on another tab by the time the news close; the partner must not speak
    // there.
    if (playVoiceOnClose && HomeSceneController::Instance()->actual_screen_name == "Home") TapCharaSerifu();
  });
  news.OpenWin();
  // A default NewsId asks for no particular article and leaves the window as OpenWin shows it.
  if (newsId != NewsId{}) news.ShowNews(newsId);
}

void HomeMainGameScreen::OpenTaskWin() {
  if (winParent->GetInChildren<Home::TaskWindow>()) return;
  Home::TaskWindow& tasks = AddWindow<Home::TaskWindow>(*this);
  tasks.OpenWindow();
  // The tutorial's next steps point at this window's back button, so they can be added only once
  // the window exists.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_home2) AddTutorialPass(tasks.GetBackButtonRectTransform());
}

void HomeMainGameScreen::OpenPresent() {
  if (!winParent->GetInChildren<Home::PresentController>()) AddWindow<Home::PresentController>(*this).Init();
}

void HomeMainGameScreen::OpenSpecialShop() {
  if (winParent->GetInChildren<Shop::SpecialShopWindow>()) return;
  // Follows the same steps as AddWindow, except that SetUp runs before the window is registered
  // for closing.
  Shop::SpecialShopWindow& shop = Instantiate<Shop::SpecialShopWindow>(winParent.Get());
  shop.SetUp({});
  CloseOnReset({shop, [&shop] { shop.Close(); }});
}

// ---- campaigns

static void OpenCampaignEndWindow() {
  Dialog::Alert("確認", "キャンペーン期間は終了しました\nホームへ戻ります", ToScene("Home")).BlueTitle().Show();
}

void HomeMainGameScreen::OnCampaignButton() {
  // The campaign can end while its button is still on the screen, so the tap checks again. The
  // player then gets a dialog that leads back to Home.
  if (int(Store().CampaignPageInfo->GetActiveCampaignList().CampaignId) == 0) return OpenCampaignEndWindow();
  if (!winParent->GetAllInChildren<Home::Campaign::CampaignWindow>().empty()) return;
  auto& window = AddWindow<Home::Campaign::CampaignWindow>(*this);
  window.StartTask(window.Open());
}

// The button is switched on before its picture has loaded and keeps its present one until then. An
// open campaign stays hidden as long as the tutorial lasts.
Task<> HomeMainGameScreen::SetWelcomeCPButton() {
  const auto [isOpen, campaign] = Store().campaign_info->GetOpenWelcomeCp();
  const bool isActive = isOpen && TutorialUtil::TutorialEnd();
  welcomeCP_button->object.SetActive(isActive);
  if (!isActive) co_return;
  const auto sprite = co_await ResourceManager::Instance()->GetSpriteAsync(
      fmt::format(WelcomeCp::WelcomeCpUtil::WELCOME_BUTTON_FILE_NAME, campaign.id));
  SetPicture(*welcomeCP_button, sprite);
}

void HomeMainGameScreen::OnWelcomeCampaignButton() {
  if (!WelcomeCp::WelcomeCpUtil::IsWelcomeCpOpen()) return WelcomeCp::WelcomeCpUtil::OpenCpEndErrorWindow();
  if (!winParent->GetAllInChildren<WelcomeCp::WelcomeCampaignWindow>().empty()) return;
  auto& window = AddWindow<WelcomeCp::WelcomeCampaignWindow>(*this);
  window.StartTask(window.Open());
}

Task<> HomeMainGameScreen::SetItemCollectionCPButton() {
  const auto [isOpen, campaign] = Store().campaign_info->GetCampaign(CampaignType::CollectItem);
  itemCollectionCP_button->object.SetActive(isOpen);
  if (!isOpen) co_return;
  ResourceManager& resources = *ResourceManager::Instance();
  // GetSpriteDirect doesn't wait, so the atlas that holds the picture has to be loaded before it.
  // For campaign id 2, the sprite is raise_cp_homebutton_2.
  co_await resources.LoadSpritesFromSpriteAtlasAsync("raise_cp");
  SetPicture(*itemCollectionCP_button, resources.GetSpriteDirect(fmt::format("raise_cp_homebutton_{0}", campaign.id)));
}

void HomeMainGameScreen::OnItemCollectionCPButton() {
  // The campaign may have ended since the button was set up; the player is then told so instead of
  // being taken to its screen.
  if (Store().campaign_info->GetCampaign(CampaignType::CollectItem).first)
    return HomeSceneController::Instance()->ChangeScreen("CollectItemCp");
  Features::OpenCollectItemFinishAlert();
}
