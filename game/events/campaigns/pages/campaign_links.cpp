/*
 * Takes the player from a campaign's link to the place it names. LoadScene sends web addresses off
 * directly and looks up other links in a table. An entry can have a condition and an explanation
 * for players who haven't unlocked the place yet. If the condition holds, the entry's function
 * opens the place, with the link's option as a number.
 */
#include "events/campaigns/pages/campaign_links.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "events/campaigns/voice/voice_campaign_top.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "resources/dialogs.h"
#include "shell/destinations.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using Manager::Campaign::LinkId;
using TutorialUtil::CanMahousha;
using TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

namespace Home::Campaign::NextSceneLoadManger {

namespace {

using GoTo::Display;
using HouseScreen = Display::MagicalHouseScreenStatus;

HomeSceneController& Scene() { return *HomeSceneController::Instance(); }

void ToManaShop(int tab) { Store().OpenManaIshiShop(ManaShopTabType(tab), true); }

void ToHouseMap(int) {
  // Until the house tutorial is finished, the link leads to the house's tab and not to the map.
  if (Store().mahousha_info->tutorial_status != MagicalHouseTutorial::Finish) return GoTo::Tab("MagicalHouse");
  // The two requests run one after the other, and the map opens in the callback of the second,
  // when both have been answered.
  ApiManager::Instance()->Post(MahoShaInfoAPI(),
                               [] { ApiManager::Instance()->Post(WizardRoomInfoAPI(), [] { GoTo::HouseMap(); }); });
}

void ToEventStories(int) {
  // Opens the tab that contains the stories, then selects the event stories within it.
  GoTo::Tab("Story");
  Store().homeScreenDisplayInfo->SetStoryScreenName(Display::StoryScreenName::EventStory, 0, false);
}

struct Link {
  LinkId id;
  // Receives the link's option. Many entries ignore it, while Gacha and News use it as an id.
  void (*go)(int option);
  // An entry without a condition of its own is open to everyone.
  bool (*isOpen)() = [] { return true; };
  // An entry that sets isOpen must set this too, because LoadScene calls it without a check for
  // null.
  void (*explain)() = nullptr;  // tells the player how to unlock the place
};

// The conditions are stored as functions and run when a link is followed, so they reflect the
// player's progress at that time. To add a destination, add a row. The order of rows doesn't
// matter as long as each id occurs once, since the search stops at the first match.
const Link links[] = {
    {LinkId::Home, [](int) { GoTo::Tab("Home"); }},
    {LinkId::ScenarioCardSelect, [](int) { ChangeScreenUtil::GoIkusei(true); }},
    {LinkId::MissionStage, [](int) { GoTo::TrainingGround(); }},
    {LinkId::Disaster, [](int) { GoTo::Disasters(); }},
    {LinkId::MissionTop, [](int) { GoTo::TrainingGround(); }},
    {LinkId::StorySelect, [](int) { GoTo::Tab("Story"); }},
    {LinkId::Party, [](int) { GoTo::Tab("Party"); }},
    {LinkId::CardGrow, [](int) { GoTo::Party(Display::PartyShowStatus::CardGrow); },
     [] { return !NeedKobetsuTutorial(KobetsuType::CardSeichou); }, ReleaseConditionWin::OpenCardGrowConfirmWin},
    {LinkId::MiniCharacterGrow, [](int) { GoTo::Party(Display::PartyShowStatus::MiniCharaSeichou); },
     [] { return !NeedKobetsuTutorial(KobetsuType::PreMission); }, ReleaseConditionWin::OpenMiniConfirmWin},
    {LinkId::FriendTop, [](int) { GoTo::Friends(); }},
    {LinkId::HomeMenu, [](int) { GoTo::Tab("Menu"); }},
    {LinkId::Gacha, [](int id) { GoTo::Draw(GachaId(id)); }},
    {LinkId::News, [](int id) { Scene().home_screen->OpenNews(false, false, NewsId(id)); }},
    {LinkId::EventTop, [](int) { GoTo::Tab("Event"); }},
    {LinkId::Task, [](int) { Scene().home_screen->OpenTaskWin(); }},
    {LinkId::NormalManaStoneShop, [](int) { ToManaShop(0); }},
    {LinkId::PassManaStoneShop, [](int) { ToManaShop(1); }},
    {LinkId::PackManaStoneShop, [](int) { ToManaShop(2); }},
    {LinkId::ItemShop, GoTo::ItemShop},
    {LinkId::MagicalHouseTop, [](int) { GoTo::House(HouseScreen::MagicalHouseTop); }, CanMahousha,
     ReleaseConditionWin::OpenMagicalHouseConfirmWin},
    {LinkId::Cooking, [](int) { GoTo::Kitchen(); }, CanMahousha, ReleaseConditionWin::OpenCookConfirmWin},
    {LinkId::IndoorTraining, [](int) { GoTo::House(HouseScreen::IndoorTraining); }, CanMahousha,
     ReleaseConditionWin::OpenMagicalHouseConfirmWin},
    {LinkId::MagicalHouseMap, ToHouseMap, CanMahousha, ReleaseConditionWin::OpenMagicalHouseConfirmWin},
    {LinkId::StampRally, [](int) { Scene().OpenStampRallyWindow("Home", StampRallyPage{}, -1, false); }},
    {LinkId::EventStory, ToEventStories},
    {LinkId::SageReport, [](int) { GoTo::SageReport(); }},
    {LinkId::AFMiniGame, [](int) { Scene().OpenAfMiniGame(); }},
    {LinkId::VoiceCampaign, VoiceCampaign::VoiceCampaignHomeButton::FollowLink},
    {LinkId::SpecialVoice, GoTo::SpecialVoiceShop},
};

}  // namespace

void LoadScene(LinkId linkId, const std::string& linkOption) {
  // This comes before the search because the option is an address here, not a number, and the
  // table has no row for Url.
  if (linkId == LinkId::Url) return GoTo::WebAddress(linkOption);
  const auto link = std::ranges::find(links, linkId, &Link::id);
  // An id without a row only writes to the log, and the player stays where they are.
  if (link == std::end(links)) return Debug::Log("遷移なし");
  // A locked place isn't opened. The player is told how to unlock it instead.
  if (!link->isOpen()) return link->explain();
  // An option of "12" is passed as 12. One that yields no number becomes 0, which suits the
  // entries that ignore it.
  link->go(Strings::ToInt(linkOption).value_or(0));
}

}  // namespace Home::Campaign::NextSceneLoadManger
