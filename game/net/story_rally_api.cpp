/*
 * Carries the story rally's requests: loading its progress, opening a course, reporting a finished
 * walk, cooking, and the comments in the book. Item counts and the book go into the store, but
 * progress and walk results stay in the request's record or in the shared progress object that the
 * caller passed. A saved walk is deleted in two places: when a finished walk has been reported,
 * and by a home step once its event is over.
 */
#include "net/story_rally_api.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/story_rally/rally_save.h"
#include "data/items/my_item.h"
#include "data/reply.h"
#include "net/home/steps.h"
#include "net/received_rewards.h"
#include "util/json_extension.h"

namespace Manager {

// Deletes a saved walk whose event has ended.
static void DropEndedWalk(const HomeReply& home) {
  const auto saved = StoryRallySaveController::GetSaveData();
  if (saved && home.store.event_info->IsEndEvent(EventId(saved->EventId))) StoryRallySaveController::DeleteSaveData();
}

// Nothing here calls DropEndedWalk by name; this table binds it to the home step StoryRallySave.
static const HomeSteps steps{{HomeStep::StoryRallySave, DropEndedWalk}};

void EventStoryRallyInfoAPI::SetResponse(const Json& api_data) {
  Info = std::make_shared<EventStoryRallyInfo>(api_data);
}

EventStoryRallyCourseOpenAPI::EventStoryRallyCourseOpenAPI(int courseId, std::shared_ptr<EventStoryRallyInfo> progress)
    : IAPI("game/eventStoryRallyCourseOpen", Json::Object({{"course_id", courseId}})), progress(std::move(progress)) {}

void EventStoryRallyCourseOpenAPI::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  // progress must not be null. Sharing it keeps the object alive until the reply, even if the
  // scene that passed it has gone.
  progress->UpdateUnlockedCourseInfo(api_data);
}

// ---- a finished walk

using TurnClear = EventStoryRallyTurnClearAPI;

static Json BodyOf(const TurnClear::Report& report) {
  Json body = Json::Object({{"course_id", report.course_id},
                            {"play_count", report.play_count},
                            {"effective_select_id", report.effective_select_id},
                            {"read_epilogue_id", report.read_epilogue_id}});
  // What didn't happen is left out, not sent as -1 or an empty list: a walk with no extra story,
  // fork or minigame sends the four members above alone.
  if (report.read_peek_id != -1) body.Set("read_peek_id", report.read_peek_id);
  if (!report.read_select_scenario_ids.empty()) body.Set("read_select_scenario_ids", report.read_select_scenario_ids);
  if (!report.minigame_result_ids.empty()) body.Set("minigame_result_ids", report.minigame_result_ids);
  return body;
}

TurnClear::EventStoryRallyTurnClearAPI(const Report& report)
    : IAPI("game/eventStoryRallyTurnClear", BodyOf(report), dont_show_popup) {}

void TurnClear::SetResponse(const Json& api_data) {
  // Deleted before the rest is read: if a later line throws, no save is left from which the same
  // walk could be reported again.
  StoryRallySaveController::DeleteSaveData();
  Store().my_item->UpdateItemInfo(api_data);
  Info = ResultInfo(api_data);
}

// Members that the reply lacks get the value for "nothing": 0 points, dish -1, flag false. Has is
// asked first, so GetInt and GetBool are called on present members only.
TurnClear::ResultInfo::ResultInfo(const Json& reply)
    : CourseRewardInfos(ReceivedRewards::Parse(reply, "course_reward")),
      FirstStoryGroupRewardInfos(ReceivedRewards::Parse(reply, "first_story_group_reward")),
      FirstCourseRewardInfos(ReceivedRewards::Parse(reply, "first_course_reward")),
      FirstEffectiveSelectRewardInfos(ReceivedRewards::Parse(reply, "first_effective_select_reward")),
      GetEventPoint(reply.Has("get_event_pt") ? JsonExtension::GetInt(reply, "get_event_pt") : 0),
      FoodId(reply.Has("food_id") ? JsonExtension::GetInt(reply, "food_id") : -1),
      FirstAllCourseClearFlag(reply.Has("first_all_course_clear_flag") &&
                              JsonExtension::GetBool(reply, "first_all_course_clear_flag")) {}

// ---- the dining hall and the book

EventStoryRallyCookingAPI::EventStoryRallyCookingAPI(int characterId, int foodId)
    : IAPI("game/eventStoryRallyCooking", Json::Object({{"character_id", characterId}, {"food_id", foodId}})) {}

void EventStoryRallyCookingAPI::SetResponse(const Json& api_data) { Store().my_item->UpdateItemInfo(api_data); }

EventStoryRallySageBookInfoAPI::EventStoryRallySageBookInfoAPI(EventId eventId)
    : IAPI("game/eventStoryRallySageBookInfo", Json::Object({{"event_id", eventId}})) {}

void EventStoryRallySageBookInfoAPI::SetResponse(const Json& api_data) {
  Store().storyRallySageBookInfo = StoryRallySageBookInfo(api_data);
}

static Json BodyOf(const std::vector<EventStoryRallySageBookSelectAPI::CommentSelection>& selections) {
  Json::ItemList comments;
  // The names bind by position, in the order of CommentSelection's fields. All three are ints, so
  // reordering those fields would swap the sent ids without an error. {5, 2, 9} gives food_id 5,
  // select_area_no 2 and comment_id 9.
  for (const auto& [food, area, comment] : selections)
    comments.push_back(Json::Object({{"food_id", food}, {"select_area_no", area}, {"comment_id", comment}}));
  return Json::Object({{"comments", comments}});
}

EventStoryRallySageBookSelectAPI::EventStoryRallySageBookSelectAPI(const std::vector<CommentSelection>& selections)
    : IAPI("game/eventStoryRallySageBookSelect", BodyOf(selections)) {}

}  // namespace Manager
