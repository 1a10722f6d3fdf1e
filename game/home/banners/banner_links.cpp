/*
 * Maps a tapped banner's type and link text to a place in the game and goes there at once. The
 * text is read as a number up front, and each type then uses the number, uses the raw text or
 * ignores both. Some types also leave a setting in the display info, which has to be written
 * before the change of tab that follows it.
 */
#include "home/banners/banner_links.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/home/news.h"
#include "data/player/tutorial_util.h"
#include "events/campaigns/voice/voice_campaign_top.h"
#include "shell/destinations.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

void Home::FollowBannerLink(HomeBannerLink type, const std::string& linkID) {
  using GoTo::Display;
  HomeSceneController& home = *HomeSceneController::Instance();
  // Stands before the check for an empty link, because this type opens without one.
  if (type == HomeBannerLink::AFMiniGame) return home.OpenAfMiniGame();
  if (linkID.empty()) return;
  Display& display = *Store().homeScreenDisplayInfo;
  const std::optional<int> number = Strings::ToInt(linkID);
  // Text that is not a number becomes 0. Where that matters, as for the item shop, test number
  // instead of n.
  const int n = number.value_or(0);
  switch (type) {
    case HomeBannerLink::Gacha:
      return GoTo::Draw(GachaId(n));
    case HomeBannerLink::Event:
      return GoTo::Tab("Event");
    case HomeBannerLink::Item_shop:
      if (number) GoTo::ItemShop(n);
      return;
    case HomeBannerLink::EventResin:
      // While this tutorial is still to be done, a tap on the banner does nothing.
      if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) return;
      return ChangeScreenUtil::GoIkuseiWithSetScreen(KuniType::none, ResinId(n), true);
    case HomeBannerLink::EventMission:
      display.SetMissionTopVoice(true);
      return GoTo::Tab("Mission");
    case HomeBannerLink::Url:
      return GoTo::WebAddress(linkID);
    case HomeBannerLink::Oshirase:
      return home.home_screen->OpenNews(false, false, NewsId(n));
    case HomeBannerLink::Cooking:
      return GoTo::Kitchen();
    case HomeBannerLink::Party:
      // Link "1" opens Party and "2" opens MiniChara; other links, such as "3" or "abc", open just
      // the tab.
      if (n != 1 && n != 2) return GoTo::Tab("Party");
      return GoTo::Party(n == 1 ? Display::PartyShowStatus::Party : Display::PartyShowStatus::MiniChara);
    case HomeBannerLink::MagicalHouse:
      return GoTo::Tab("MagicalHouse");
    case HomeBannerLink::IndoorTraining:
      if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission)) return GoTo::Tab("MagicalHouse");
      return GoTo::House(Display::MagicalHouseScreenStatus::IndoorTraining);
    case HomeBannerLink::StampRally:
      return home.OpenStampRallyWindow("Home", StampRallyPage{}, -1, false);
    case HomeBannerLink::EventStory:
      display.SetStoryScreenName(Display::StoryScreenName::EventStory, 0, false);
      return GoTo::Tab("Story");
    case HomeBannerLink::VoiceCampaign:
      return VoiceCampaign::VoiceCampaignHomeButton::FollowLink(n);
    case HomeBannerLink::SpecialVoice:
      return GoTo::SpecialVoiceShop(n);
    case HomeBannerLink::CollectitemCp:
      return GoTo::Tab("CollectItemCp");
    case HomeBannerLink::None:
    case HomeBannerLink::AFMiniGame:
      return;
  }
}
