// The places that banners, campaign links and tasks lead to, from within the Home scene. Each notes what its tab is to
// show, and then changes to it. Whether the player may go there is the caller's question. Defined in home/, which has
// their windows.
#pragma once

#include "data/campaigns/campaign_types.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/news_types.h"

namespace Home::GoTo {

using Display = Manager::HomeScreenDisplayInfo;

// Whether a campaign page or a banner leads to something now: its draw, shop or campaign may be over.
bool IsOpen(Manager::Campaign::LinkId link, std::string_view option);
bool IsOpen(Manager::HomeBannerLink link, std::string_view option);

void Tab(std::string name);  // name: as in HomeSceneController::ChangeScreen
void Draw(Manager::GachaId id);
void Party(Display::PartyShowStatus screen);
void Friends();
void ItemShop(int bannerId);
void NoteItemShop(int bannerId);  // goes nowhere: the list of shops opens this one the next time
void NoteWayBackFromShop(std::function<void()> wayBack);  // where leaving that shop leads, instead of to the list
// Where leaving the list of shops leads, when no shop is asked for.
void NoteWayBackFromShopList(std::function<void()> wayBack);
void NoteArchiveShop(Manager::ArchiveShopId shop);
void SpecialVoiceShop(int seriesId);                         // 0: does nothing
void Chapter(Display::StoryScreenName screen, int storyId);  // the chapter of this story, in the lists of stories
void TrainingGround();
void Disasters(int stageId = 0);  // 0: the disaster that is there. If there is none, the training ground
void House(Display::MagicalHouseScreenStatus screen);
void Kitchen();
void SageReport();                            // a picture to share
void WebAddress(const std::string& address);  // in the browser; only http and https

// These load a scene.
void HouseMap();
// leadsToEventTop: the way back from an event's stories leads to the event's top screen.
void Stories(Display::StoryScreenName screen, int storyId, bool leadsToEventTop = false);

}  // namespace Home::GoTo
