/*
 * Gives the screens of the rally their shared services: tables, event ids, music, help pages, the
 * way back to the event's top, the curtain and the names of dishes. Music is looked up from the
 * narrowest setting to the widest, from course to group to event.
 */
#include "events/story_rally/common/rally_services.h"

#include <regex>

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/story_rally/dining_hall_tables.h"
#include "data/events/story_rally/rally_save.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/rows.h"
#include "engine/answer.h"
#include "events/campaigns/voice/voice_play.h"
#include "resources/audio_manager.h"
#include "resources/event_end_window.h"
#include "util/text.h"

using namespace Manager;

namespace StoryRally {

MapTables ClientTables() {
  return {*Store().eventStoryRallyGroupDetailTable, *Store().eventStoryRallyCourseDetailTable,
          *Store().eventStoryRallyScenarioTable};
}

EventId CurrentEvent() { return Store().event_info->GetEventId(); }
// Help pages are looked up by this id, while AskOnce stores its ticks under CurrentEvent, so the
// two can't be swapped.
EventId ResourceEvent() { return Store().event_info->GetReplayEventId(); }

// Calls PlayBgm even if this music is playing, because another one may be about to replace it.
void StoryRallyBgm::Play(std::string_view name) { AudioManager::Instance()->PlayBgm(name); }

void StoryRallyBgm::PlayEventBgm() { Play(Store().event_info->GetReplayEventBgmName()); }

void StoryRallyBgm::PlayGroupBgm(int groupId) {
  const std::string& name = OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(groupId)).bgmName;
  name.empty() ? PlayEventBgm() : Play(name);
}

void StoryRallyBgm::PlayCourseBgm(int courseId) {
  const auto& course = OrEmpty(Store().eventStoryRallyCourseTable->GetInfo(courseId));
  // A course without music of its own falls back to its group, and PlayGroupBgm falls back to the
  // event if the group names none either.
  course.bgm_name.empty() ? PlayGroupBgm(course.story_group_id) : Play(course.bgm_name);
}

bool StoryRallyEventEndWindow::OpenCheck(EventId event) {
  // The save is deleted only after the base check returns true; on false it is kept.
  if (!EventEndWindow::OpenCheck(event)) return false;
  StoryRallySaveController::DeleteSaveData();
  return true;
}

void OpenRallyHelp(EventStoryRallyGlobalTable::HelpTarget target) {
  const auto& constants = *Store().eventStoryRallyGlobalTable;
  std::vector<std::string> pages;
  // Pages count from 1, and the number is appended to the file name: the name "help" with 3 pages
  // gives help1, help2 and help3.
  for (int page = 1; page <= constants.GetRallyHelpNum(ResourceEvent(), target); ++page)
    pages.push_back(constants.GetRallyHelpFileName(ResourceEvent(), target) + std::to_string(page));
  if (!pages.empty()) Store().InitSlideController(pages, {}, true, true, CommonSE::tap, CommonSE::cancel);
}

void GoToEventTop() {
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

Task<> ShowCurtain() { return VoiceCampaign::ShowCurtain(); }

Task<> HideCurtain() {
  // Turns the callback of the fade into something that can be awaited. The callback holds its own
  // copy of the signal.
  const Signal hidden;
  SceneManager::Instance()->FadeCurtainOut(Unowned{[hidden] { hidden.Give(); }});
  co_await hidden;
}

std::string DishName(int food) {
  // Matches br tags in upper or lower case, with or without a slash, and bare line ends. No space
  // takes their place, so "A" and "B" on two lines become "AB". The pattern is static because
  // building a regex is costly.
  static const std::regex lineBreak(R"(<br\s*/?>|\r|\n)", std::regex::icase);
  return std::regex_replace(OrEmpty(Store().eventStoryRallyFoodTable->GetInfo(food)).food_name, lineBreak, "");
}

}  // namespace StoryRally
