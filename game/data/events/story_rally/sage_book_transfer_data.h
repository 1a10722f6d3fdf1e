// The data for the scene "StoryRallySageBook": which event's record book it shows, and from where it was opened.
#pragma once

#include "resources/scene_manager.h"
#include "util/ids.h"

namespace StoryRally {

struct StoryRallySageBookTransferData : Manager::ISceneTransferData {
  StoryRallySageBookTransferData(Manager::EventId event, bool isFromEventStory)
      : EventId(event), IsFromEventStory(isFromEventStory) {}
  const Manager::EventId EventId;
  const bool IsFromEventStory;  // true: the way back leads to the event's stories; false: to the event's top
};

}  // namespace StoryRally
