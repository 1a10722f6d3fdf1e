// What several screens of the story rally share. The rally is an event with journeys through five countries; see
// scene/rally_scene.h.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/task.h"
#include "events/story_rally/walk/rally_map.h"
#include "resources/scene_manager.h"

namespace StoryRally {

// Passes the player's progress to the scene "StoryRally"; null counts as no progress.
struct StoryRallyInfoTransferData : Manager::ISceneTransferData {
  explicit StoryRallyInfoTransferData(std::shared_ptr<Manager::EventStoryRallyInfo> info)
      : StoryRallyInfo(std::move(info)) {}
  const std::shared_ptr<Manager::EventStoryRallyInfo> StoryRallyInfo;
};

MapTables ClientTables();  // the master data from which maps are made
Manager::EventId CurrentEvent();
Manager::EventId ResourceEvent();  // the event whose data, pictures and music the current event uses

// These don't restart music that is already playing. A course without its own music uses its group's, and a group
// without music uses the event's. A group is a country.
namespace StoryRallyBgm {
void Play(std::string_view name);
void PlayEventBgm();
void PlayGroupBgm(int groupId);
void PlayCourseBgm(int courseId);
inline void PlayMiniGameBgm() { Play("minigame_tea_bgm"); }
inline void PlaySageBookBgm() { Play("record_bgm"); }
}  // namespace StoryRallyBgm

namespace StoryRallyEventEndWindow {
// If the event is over, deletes the save of the walk, shows a dialog that leads Home, and returns true.
bool OpenCheck(Manager::EventId event);
}  // namespace StoryRallyEventEndWindow

void OpenRallyHelp(Manager::EventStoryRallyGlobalTable::HelpTarget target);
void GoToEventTop();

// These close and open the loading curtain. They end when it covers everything, or has gone.
Task<> ShowCurtain();
Task<> HideCurtain();

std::string DishName(int food);  // without line breaks

}  // namespace StoryRally
