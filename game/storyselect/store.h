// What the story tab's sources read of the store. Not for headers.
#pragma once

#include "core/format.h"
#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "resources/story_kinds.h"

namespace Home {

using namespace Manager;
using namespace Manager::StorySelectData;
using story::KindOf;
using StoryScreenName = HomeScreenDisplayInfo::StoryScreenName;

inline HomeData::ScenarioSelectInfo& Status() { return *Store().scenario_select_info; }
inline const CampaignInfo& Campaigns() { return *Store().campaign_info; }
inline HomeScreenDisplayInfo& Remembered() { return *Store().homeScreenDisplayInfo; }

// The story that the player comes back from if it was started on this screen, or 0.
inline int RememberedStory(StoryScreenName screen) {
  return Remembered().story_screen_name == screen ? Remembered().actual_story_id : 0;
}

}  // namespace Home
