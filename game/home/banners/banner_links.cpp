#include "home/banners/banner_links.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/news.h"
#include "data/tutorial_util.h"
#include "framework/not_yet.h"
#include "home/main/home_main_game_screen.h"
#include "home/shell/home_scene_controller.h"
#include "util/device.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

// Notes what the link's tab is to show, and returns that tab's name; nothing when the link leads to none.
static std::optional<std::string> PrepareTab(HomeBannerLink type, std::optional<int> number) {
  using Display = HomeScreenDisplayInfo;
  Display& display = *DataManager::Instance()->homeScreenDisplayInfo;
  const int n = number.value_or(0);
  switch (type) {
    case HomeBannerLink::Gacha:
      display.SetScreenGacha(GachaId(n));
      return "Gacha";
    case HomeBannerLink::Event:
      return "Event";
    case HomeBannerLink::Item_shop:
      if (!number) return std::nullopt;
      NotYet("the item shop");  // n is its DirectBannerId
      display.SetMenuScreen(Home::MenuScreenStatus::item_shop);
      return "Menu";
    case HomeBannerLink::EventMission:
      display.SetMissionTopVoice(true);
      return "Mission";
    case HomeBannerLink::Cooking:
      NotYet("the kitchen");  // sets its MagicalHouseOpen
      display.SetMagicalHouseStatus(Display::MagicalHouseScreenStatus::Cooking);
      return "MagicalHouse";
    case HomeBannerLink::Party:
      if (n == 1) display.SetPartyScreen(Display::PartyShowStatus::Party, -1);
      if (n == 2) display.SetPartyScreen(Display::PartyShowStatus::MiniChara, -1);
      return "Party";
    case HomeBannerLink::MagicalHouse:
      return "MagicalHouse";
    case HomeBannerLink::IndoorTraining:
      if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission))
        display.SetMagicalHouseStatus(Display::MagicalHouseScreenStatus::IndoorTraining);
      return "MagicalHouse";
    case HomeBannerLink::EventStory:
      display.SetStoryScreenName(Display::StoryScreenName::EventStory, 0, false);
      return "Story";
    case HomeBannerLink::SpecialVoice:
      if (n == 0) return std::nullopt;
      display.SetSpecialVoiceSeriesId(SpecialVoiceSeriesId(n));
      display.SetMenuScreen(Home::MenuScreenStatus::item_shop);
      return "Menu";
    case HomeBannerLink::CollectitemCp:
      return "CollectItemCp";
    default:
      return std::nullopt;
  }
}

void Home::FollowBannerLink(HomeBannerLink type, const std::string& linkID) {
  HomeSceneController& home = *HomeSceneController::Instance();
  if (type == HomeBannerLink::AFMiniGame) return home.OpenAfMiniGame();
  if (linkID.empty()) return;
  const std::optional<int> number = Strings::ToInt(linkID);
  switch (type) {
    case HomeBannerLink::EventResin:
      if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) return;
      return ChangeScreenUtil::GoIkuseiWithSetScreen(KuniType::none, ResinId(number.value_or(0)), true);
    case HomeBannerLink::Url:
      return OpenWebAddress(linkID);
    case HomeBannerLink::Oshirase:
      return home.home_screen->OpenNews(false, false, NewsId(number.value_or(0)));
    case HomeBannerLink::StampRally:
      return home.OpenStampRallyWindow("Home", StampRallyPage{}, -1, false);
    case HomeBannerLink::VoiceCampaign:
      return NotYet("the voice campaign", Asked::ByPlayer);
    default:
      if (const auto tab = PrepareTab(type, number)) home.ChangeScreen(*tab);
  }
}

void Home::OpenWebAddress(const std::string& address) {
  if (address.starts_with("https://") || address.starts_with("http://")) return Device().OpenUrl(address);
  Debug::LogWarningFormat("a link is no web address: {}", address);
}
