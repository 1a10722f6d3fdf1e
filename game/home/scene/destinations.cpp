#include "shell/destinations.h"

#include "data/cooking/cooking_info.h"
#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "home/menu/report/create_profile_texture.h"
#include "home/shop/items/shop_list_window.h"
#include "home/tabs/menu_game_screen.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "storyselect/story_launch.h"
#include "util/platform/device.h"

using namespace Manager;

namespace Home::GoTo {

constexpr int ordinaryStages = 1, eventStages = 2;  // the tabs of the training ground

static Display& Next() { return *Store().homeScreenDisplayInfo; }

void Tab(std::string name) { HomeSceneController::Instance()->ChangeScreen(std::move(name)); }

void Draw(GachaId id) {
  Next().SetScreenGacha(id);
  Tab("Gacha");
}

void Party(Display::PartyShowStatus screen) {
  Next().SetPartyScreen(screen, -1);
  Tab("Party");
}

void Friends() {
  Tab("Menu");
  HomeSceneController::Instance()->Screen<MenuGameScreen>("Menu").OpenFriendSelectWindow();
}

void NoteItemShop(int bannerId) { ShopListWindow::DirectBannerId = bannerId; }
void NoteWayBackFromShop(std::function<void()> wayBack) { ShopListWindow::WayBack = std::move(wayBack); }
void NoteWayBackFromShopList(std::function<void()> wayBack) { ShopListWindow::ListWayBack = std::move(wayBack); }
void NoteArchiveShop(ArchiveShopId shop) { ShopListWindow::RequestArchiveShop(shop); }

void ItemShop(int bannerId) {
  NoteItemShop(bannerId);
  NoteWayBackFromShop({});
  Next().SetMenuScreen(MenuScreenStatus::item_shop);
  Tab("Menu");
}

void SpecialVoiceShop(int seriesId) {
  if (seriesId == 0) return;
  NoteWayBackFromShop({});
  Next().SetSpecialVoiceSeriesId(SpecialVoiceSeriesId(seriesId));
  Next().SetMenuScreen(MenuScreenStatus::item_shop);
  Tab("Menu");
}

void Chapter(Display::StoryScreenName screen, int storyId) {
  Next().SetStoryScreenName(screen, storyId, false);
  Tab("Story");
}

void TrainingGround() {
  Next().SetMissionScreenName(Display::MissionScreenName::MissionTop, ordinaryStages, 0);
  Tab("Mission");
}

void Disasters(int stageId) {
  const auto& stages = *Store().mission_select_info;
  const bool exists = stageId < 1 ? stages.HaveYakusai() : stages.GetAppearYakusai(stageId) != "none";
  if (!exists) return TrainingGround();
  Next().SetMissionScreenName(Display::MissionScreenName::VisitationStageSelect,
                              stages.HaveYakusaiEvent() ? eventStages : ordinaryStages, std::max(stageId, 0));
  Tab("Mission");
}

void House(Display::MagicalHouseScreenStatus screen) {
  Next().SetMagicalHouseStatus(screen);
  Tab("MagicalHouse");
}

void Kitchen() {
  Store().cookingScreenDisplayInfo->MagicalHouseOpen = true;
  House(Display::MagicalHouseScreenStatus::Cooking);
}

void SageReport() {
  static Ref<CreateProfileTexture> report;  // one at a time
  if (report) return;
  report = Instantiate<CreateProfileTexture>();
  report->Init();
}

void WebAddress(const std::string& address) {
  if (address.starts_with("https://") || address.starts_with("http://")) return Device().OpenUrl(address);
  Debug::LogWarningFormat("a link is no web address: {}", address);
}

void HouseMap() {
  Next().SetMagicalHouseScreen();
  Next().SetMagicalHouseStatus(Display::MagicalHouseScreenStatus::MagicalHouseMap);
  SceneManager::Instance()->LoadScene("WizardRoomMap");
}

void Stories(Display::StoryScreenName screen, int storyId, bool leadsToEventTop) {
  Next().SetStoryScreenName(screen, storyId, leadsToEventTop);
  Next().SetScreenStory();
  AfterSendingFavorites(ToScene("Home"));
}

}  // namespace Home::GoTo
