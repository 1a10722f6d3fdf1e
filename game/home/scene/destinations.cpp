/*
 * Takes the player to a place in the game. To open a page, it first stores which one in
 * homeScreenDisplayInfo or in static fields of the shop window, and then switches the tab or loads
 * a scene, because the target reads these notes when it opens. IsOpen tells beforehand whether a
 * link to a place with limited opening times leads anywhere at the moment.
 */
#include "shell/destinations.h"

#include "core/text.h"
#include "data/april/af_util.h"
#include "data/campaigns/campaign_info.h"
#include "data/cooking/cooking_info.h"
#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "gacha/lobby/lobby_rules.h"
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

namespace {

// Lists one place under both of its names, as pages and banners have separate link types. isOpen
// gets the option text of the link and may ignore it.
struct TimedPlace {
  Campaign::LinkId page;
  HomeBannerLink banner;
  bool (*isOpen)(std::string_view option);
};

constexpr TimedPlace timedPlaces[] = {
    {Campaign::LinkId::Gacha, HomeBannerLink::Gacha, [](auto draw) { return GachaLobby::IsLinkOpen(Store(), draw); }},
    {Campaign::LinkId::ItemShop, HomeBannerLink::Item_shop, ShopListWindow::IsLinkOpen},
    {Campaign::LinkId::AFMiniGame, HomeBannerLink::AFMiniGame,
     [](auto) { return AfUtil::HasAFDataForHome() && !AfUtil::IsEventOver(); }},
    {Campaign::LinkId::VoiceCampaign, HomeBannerLink::VoiceCampaign,
     [](auto id) {
       // The link must name the running campaign. While campaign 12 is open, the option "12"
       // passes and "11" doesn't.
       const auto [isOpen, campaign] = Store().campaign_info->GetCampaign(CampaignType::VoiceCampaign);
       return isOpen && campaign.id == Strings::ToInt(id);
     }},
    {Campaign::LinkId::CollectItem, HomeBannerLink::CollectitemCp,
     [](auto) { return Store().campaign_info->GetCampaign(CampaignType::CollectItem).first; }},
};

bool IsOpenPlace(auto TimedPlace::* kind, auto link, std::string_view option) {
  // kind is the field to compare, so one search serves both link types. A link without a row in
  // the table counts as open.
  const auto place = std::ranges::find(timedPlaces, link, kind);
  return place == std::end(timedPlaces) || place->isOpen(option);
}

}  // namespace

bool IsOpen(Campaign::LinkId link, std::string_view option) { return IsOpenPlace(&TimedPlace::page, link, option); }
bool IsOpen(HomeBannerLink link, std::string_view option) { return IsOpenPlace(&TimedPlace::banner, link, option); }

void Tab(std::string name) { HomeSceneController::Instance()->ChangeScreen(std::move(name)); }

void Draw(GachaId id) {
  Next().SetScreenGacha(id);
  Tab("Gacha");
}

void Party(Display::PartyShowStatus screen) {
  // The -1 stands for no chosen row.
  Next().SetPartyScreen(screen, -1);
  Tab("Party");
}

void Friends() {
  // The window belongs to the Menu screen, so here the tab is opened first.
  Tab("Menu");
  HomeSceneController::Instance()->Screen<MenuGameScreen>("Menu").OpenFriendSelectWindow();
}

void NoteItemShop(int bannerId) { ShopListWindow::DirectBannerId = bannerId; }
void NoteWayBackFromShop(std::function<void()> wayBack) { ShopListWindow::WayBack = std::move(wayBack); }
void NoteWayBackFromShopList(std::function<void()> wayBack) { ShopListWindow::ListWayBack = std::move(wayBack); }
void NoteArchiveShop(ArchiveShopId shop) { ShopListWindow::RequestArchiveShop(shop); }

void ItemShop(int bannerId) {
  NoteItemShop(bannerId);
  // Drops the way back of an earlier visit. One that was noted just before this call is lost too.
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
  // A stageId below 1 means any stage, so a disaster anywhere is enough. Otherwise that very stage
  // needs one, or the player lands on the ordinary training ground.
  const bool exists = stageId < 1 ? stages.HaveYakusai() : stages.GetAppearYakusai(stageId) != "none";
  if (!exists) return TrainingGround();
  // A stageId of -1 is stored as 0, while 3 stays 3. During a disaster event, the second tab is
  // chosen.
  Next().SetMissionScreenName(Display::MissionScreenName::VisitationStageSelect,
                              stages.HaveYakusaiEvent() ? eventStages : ordinaryStages, std::max(stageId, 0));
  Tab("Mission");
}

void House(Display::MagicalHouseScreenStatus screen) {
  Next().SetMagicalHouseStatus(screen);
  Tab("MagicalHouse");
}

void Kitchen() {
  // Must be set before House, which already opens the tab.
  Store().cookingScreenDisplayInfo->MagicalHouseOpen = true;
  House(Display::MagicalHouseScreenStatus::Cooking);
}

void SageReport() {
  static Ref<CreateProfileTexture> report;  // one at a time
  // The static reference outlives the call, so a second request does nothing while the first
  // report exists.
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
  // The map is a scene of its own, not a tab of Home.
  SceneManager::Instance()->LoadScene("WizardRoomMap");
}

void Stories(Display::StoryScreenName screen, int storyId, bool leadsToEventTop) {
  Next().SetStoryScreenName(screen, storyId, leadsToEventTop);
  // Unlike Chapter, this loads the Home scene, so the tab has to be noted along with the page.
  Next().SetScreenStory();
  AfterSendingFavorites(ToScene("Home"));
}

}  // namespace Home::GoTo
