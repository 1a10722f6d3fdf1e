// The places that banners, campaign links and tasks lead to, from within the Home scene. Each notes what its tab is to
// show, and then changes to it. Whether the player may go there is the caller's question.
#pragma once

#include "data/home/home_screen_display_info.h"

namespace Home::GoTo {

using Display = Manager::HomeScreenDisplayInfo;

void Tab(std::string name);
void Draw(Manager::GachaId id);
void Party(Display::PartyShowStatus screen);
void Friends();
void ItemShop(int bannerId);
void NoteItemShop(int bannerId);                          // without going there: the next list of shops opens this one
void NoteWayBackFromShop(std::function<void()> wayBack);  // where leaving that shop leads, instead of to the list
void NoteWayBackFromShopList(std::function<void()> wayBack);  // the same, when no shop is asked for
void NoteArchiveShop(Manager::ArchiveShopId shop);
void SpecialVoiceShop(int seriesId);                         // nowhere for 0
void Chapter(Display::StoryScreenName screen, int storyId);  // of this story, in the lists of stories
void TrainingGround();
void Disasters(int stageId = 0);  // 0: whichever there is. Without one, the training ground
void House(Display::MagicalHouseScreenStatus screen);
void Kitchen();
void WebAddress(const std::string& address);  // in the browser; only http and https

// These load a scene.
void HouseMap();
void Stories(Display::StoryScreenName screen, int storyId, bool leadsToEventTop = false);

}  // namespace Home::GoTo
