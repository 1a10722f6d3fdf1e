// Short functions with which the story tab reads the store.
#pragma once

#include "core/format.h"
#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "resources/story_kinds.h"

namespace Home {

using story::KindOf;
using StoryScreenName = Manager::HomeScreenDisplayInfo::StoryScreenName;

inline Manager::HomeData::ScenarioSelectInfo& Status() { return *Manager::Store().scenario_select_info; }
inline const Manager::CampaignInfo& Campaigns() { return *Manager::Store().campaign_info; }
inline const Manager::EventInfo& Events() { return *Manager::Store().event_info; }
inline bool IsMultipleReplay() { return Events().GetEventType() == Manager::EventType::multipleReplayEvent; }
inline Manager::HomeScreenDisplayInfo& Remembered() { return *Manager::Store().homeScreenDisplayInfo; }

// The story from which the player returns, if they had started it on this screen; otherwise 0.
inline int RememberedStory(StoryScreenName screen) {
  return Remembered().story_screen_name == screen ? Remembered().actual_story_id : 0;
}

}  // namespace Home
