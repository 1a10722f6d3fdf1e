// The story rally: walks through five countries, each with a companion, and what they bring: rewards, dishes for the
// dining hall, and lines in the record book. Progress stays from turn to turn; only points begin anew.
#include "data/characters/character_info_table.h"
#include "data/events/story_rally/dining_hall_tables.h"
#include "data/master/rows.h"
#include "events/story_rally/walk/rally_map.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

using StoryRally::StoryRallyMiniGameRank;
using Constants = EventStoryRallyGlobalTable;
using Groups = EventStoryRallyGroupTable;
using Courses = EventStoryRallyCourseTable;

// The first amount is paid once for each course, at its first play, and the second for each later
// play of it.
constexpr int pointsForFirstWalk = 500, pointsForWalk = 50;
constexpr int shortestWalk = 5;  // in seconds, with all stories skipped

// Has no member `turn`, unlike the progress kept with RenewProgress, so a new turn doesn't reset
// it.
struct Rally {
  static constexpr auto savedAs = "story_rally";
  std::set<int> boughtCourses, foods;
  std::map<int, int> plays, companions;        // how often each course and companion was chosen
  std::map<int, std::map<int, int>> servings;  // of each dish, by the guest
  std::map<int, std::map<int, int>> comments;  // about each dish, by their place on the page
  DateTime lastWalk;                           // when it was reported
  MemberList<&Rally::boughtCourses, &Rally::foods, &Rally::plays, &Rally::companions, &Rally::servings,
             &Rally::comments, &Rally::lastWalk>
      members;
};

// Adds nothing to the event's object; the client gets the rally's details from the endpoints
// below.
const EventKind kind(EventType::StoryRallyEvent, [](Call&, Json&) {});

EventId RequireRally(const Call& call) { return RequireEvent(call, EventType::StoryRallyEvent).id; }

int SumOf(const std::map<int, int>& counts) {
  int sum = 0;
  for (const auto& [key, count] : counts) sum += count;
  return sum;
}

// Only what is unlocked is reported as read: the prologue from the start, the epilogue once all treasures are there.
const Hook beforeHome(When::BeforeHome, [](Call& call) {
  const auto turn = CurrentEvent(call);
  if (!turn || turn->type != EventType::StoryRallyEvent) return;
  const auto& constants = call.Master<Constants>();
  UnlockStory(call, StoryType::StoryRally, constants.GetCommonPrologueScenarioId(turn->id));
  const auto treasures = constants.GetInfos(turn->id, Constants::InfoType::CollectionItem);
  // Each row names an item in `value1` and how many of it are needed in `value2`. Without any rows
  // the condition holds, and the epilogue opens at once.
  if (std::ranges::all_of(treasures,
                          [&](const auto& row) { return call.State<Items>().Count(ItemID(row.value1)) >= row.value2; }))
    UnlockStory(call, StoryType::StoryRally, constants.GetAllTrueEpilogueScenarioId(turn->id));
});

// ---- progress

bool IsCourseOpen(const Call& call, const Courses::Info& course) {
  // A course that needs no items is open from the start and never gets into `boughtCourses`.
  return course.need_item_count == 0 || call.State<Rally>().boughtCourses.contains(course.course_id);
}

int PlaysOf(const Call& call, int course) { return ValueAt(call.State<Rally>().plays, course); }

// The group's courses that were finished at least once, and all of them.
std::pair<int, int> FinishedCourses(const Call& call, int group) {
  const auto courses = call.Master<Courses>().GetInfosByStoryGroupId(group);
  return {int(std::ranges::count_if(courses, [&](const auto& course) { return PlaysOf(call, course.course_id) > 0; })),
          int(courses.size())};
}

bool WasRead(const Call& call, int scenario) {
  return ValueAt(call.State<Stories>().read, StoryType::StoryRally).contains(scenario);
}

// The stories at which the player can peek in the next play: the unread ones, or all when there are none.
std::vector<int> ReadablePeeks(const Call& call, int course) {
  std::vector<int> all, unread;
  for (const auto& peek : call.Master<EventStoryRallyPeekTable>().GetInfoByCourseId(course)) {
    // `count` is the play from which a peek is offered. After two plays the next is the third, so
    // peeks with a count of up to 3 are listed.
    if (peek.count > PlaysOf(call, course) + 1) continue;
    all.push_back(peek.peek_story_id);
    if (!WasRead(call, peek.peek_story_id)) unread.push_back(peek.peek_story_id);
  }
  return unread.empty() ? all : unread;
}

Json OpenCourses(const Call& call, EventId event) {
  Json::ItemList list;
  for (const auto& group : call.Master<Groups>().GetInfosByEventId(int(event)))
    for (const auto& course : call.Master<Courses>().GetInfosByStoryGroupId(group.groupId))
      if (IsCourseOpen(call, course))
        list.push_back(Json::Object({{"course_id", course.course_id},
                                     {"play_count", PlaysOf(call, course.course_id)},
                                     {"readable_peek_ids", ReadablePeeks(call, course.course_id)}}));
  return list;
}

// Without `idName` the object carries no ID, as for a country's reward, whose ID is in the object
// around it.
Json FirstReward(int group, bool isReceived, std::string_view idName = {}, int id = 0) {
  Json reward = Json::Object({{"reward_group_id", group}, {"get_flag", isReceived}});
  if (!idName.empty()) reward.Set(idName, id);
  return reward;
}

Json FirstRewards(const Call& call, EventId event) {
  Json::ItemList list;
  for (const auto& group : call.Master<Groups>().GetInfosByEventId(int(event))) {
    Json::ItemList courses, companions;
    for (const auto& course : call.Master<Courses>().GetInfosByStoryGroupId(group.groupId))
      courses.push_back(FirstReward(course.first_reward_group_id, PlaysOf(call, course.course_id) > 0, "course_id",
                                    course.course_id));
    for (const int id : group.effectiveSelectIds)
      if (const auto* companion = call.Master<EventStoryRallyEffectiveSelectTable>().GetInfo(event, id))
        companions.push_back(FirstReward(companion->first_reward_group_id,
                                         ValueAt(call.State<Rally>().companions, id) > 0, "effective_select_id", id));
    // One finished course is enough for the country's first reward, which matches the walk's
    // endpoint, where it is paid when none was finished before.
    const bool isFinished = FinishedCourses(call, group.groupId).first > 0;
    list.push_back(Json::Object({{"story_group_id", group.groupId},
                                 {"first_story_group_reward", FirstReward(group.firstRewardGroupId, isFinished)},
                                 {"first_course_reward", courses},
                                 {"first_effective_select_reward", companions}}));
  }
  return list;
}

// Joins the recipes that the player found with those that are open by default. The latter are read
// from the table each time and not saved, so a change of the table takes effect at once.
std::set<int> OpenFoods(const Call& call, EventId event) {
  std::set<int> foods = call.State<Rally>().foods;
  for (const auto& row : call.Master<Constants>().GetInfos(event, Constants::InfoType::DefaultUnlockedFood))
    foods.insert(row.value1);
  return foods;
}

const Endpoint info("game/eventStoryRallyInfo", By::Player, [](Call& call) {
  const EventId event = RequireRally(call);
  call.Reply("unlocked_course_info", OpenCourses(call, event));
  call.Reply("reward_info", FirstRewards(call, event));
  call.Reply("open_food_ids", ToJson(OpenFoods(call, event)));
  call.Reply("prologue_get_flag", WasRead(call, call.Master<Constants>().GetCommonPrologueScenarioId(event)));
});

// ---- courses

const Groups::Info& RequireBegunGroup(const Call& call, EventId event, int id) {
  const auto* group = call.Master<Groups>().GetInfo(int(event), id);
  Require(group && group->startTime <= call.now, "this country isn't open yet");
  return *group;
}

const Courses::Info& RequireCourse(const Call& call, EventId event) {
  const auto* course = call.Master<Courses>().GetInfo(call.Body<int>("course_id"));
  Require(course != nullptr, "no such course", WrongInput);
  // Looks for the course's country among those of the running event, so this also refuses a course
  // that belongs to another rally.
  RequireBegunGroup(call, event, course->story_group_id);
  return *course;
}

const Endpoint open("game/eventStoryRallyCourseOpen", By::Player, [](Call& call) {
  const EventId event = RequireRally(call);
  const auto& course = RequireCourse(call, event);
  // Keeps the player from paying twice, and from paying for a course that needs no items.
  Require(!IsCourseOpen(call, course), "the course is open");
  // Payment comes before the course is noted, so that a refused payment leaves it locked.
  call.Pay(ItemID(course.need_item_id), course.need_item_count);
  call.State<Rally>().boughtCourses.insert(course.course_id);
  call.Reply("unlocked_course_info", OpenCourses(call, event));
});

// ---- a finished walk

constexpr int noStory = -1;

// What ReadWalk has checked of the client's report. Stories that it doesn't accept are replaced by
// `noStory` or left out, so the steps after it use these values without checking them again. The
// group and the course are references to the tables' own rows.
struct Walk {
  EventId event{};
  const Groups::Info& group;
  const Courses::Info& course;
  int companion = 0;
  StoryRally::Map map;  // without its last set, the epilogue
  int epilogue = noStory, peek = noStory;
  std::vector<int> forks;
  std::vector<StoryRallyMiniGameRank> teas;
};

// A member that the client left out counts as an empty list.
std::vector<int> ListIn(const Call& call, std::string_view name) {
  return call.body.Has(name) ? call.Body<std::vector<int>>(name) : std::vector<int>();
}

bool Offers(const StoryRally::MapOrderInfo& set, int scenario) {
  return FindRow(set.infos, &StoryRally::MapInfo::scenarioId, scenario) != nullptr;
}

// The first of the player's choices that each fork offers.
std::vector<int> Forks(const StoryRally::Map& map, std::vector<int> chosen) {
  std::vector<int> forks;
  for (const auto& set : map)
    if (const auto choice = std::ranges::find_if(chosen, [&](int id) { return set.IsFork() && Offers(set, id); });
        choice != chosen.end()) {
      forks.push_back(*choice);
      // A choice is used up by its fork, so that one report of a story can't serve for two forks.
      chosen.erase(choice);
    }
  return forks;
}

std::vector<StoryRallyMiniGameRank> Teas(const StoryRally::Map& map, std::vector<int> ranks) {
  // A set that offers `noStory` in place of a story is a cup of tea. Their number limits how many
  // ranks the client may report.
  const auto cups = std::ranges::count_if(map, [](const auto& set) { return Offers(set, noStory); });
  ranks.resize(size_t(AtMost(int(cups), int(ranks.size()), "cups of tea")));
  std::vector<StoryRallyMiniGameRank> teas;
  for (const int rank : ranks) {
    teas.push_back(StoryRallyMiniGameRank(rank));
    Require(teas.back() >= StoryRallyMiniGameRank::None && teas.back() <= StoryRallyMiniGameRank::TooMuch,
            "no such rank", WrongInput);
  }
  return teas;
}

// The course may have changed since the walk began. What it lacks by now is left out.
Walk ReadWalk(const Call& call) {
  const EventId event = RequireRally(call);
  const Courses::Info& course = RequireCourse(call, event);
  Walk walk{.event = event, .group = RequireBegunGroup(call, event, course.story_group_id), .course = course};
  Require(IsCourseOpen(call, course), "the course is locked");
  // The report has to name the very next play: after two plays, only 3 is accepted. A walk that
  // was already counted, or one begun before another was counted, is refused by this.
  Require(call.Body<int>("play_count") == PlaysOf(call, course.course_id) + 1, "another walk was reported meanwhile");
  walk.companion = call.Body<int>("effective_select_id");
  Require(Contains(walk.group.effectiveSelectIds, walk.companion), "this companion lives elsewhere", WrongInput);

  const StoryRally::MapTables tables{call.Master<EventStoryRallyGroupDetailTable>(),
                                     call.Master<EventStoryRallyCourseDetailTable>(),
                                     call.Master<EventStoryRallyScenarioTable>()};
  walk.map = StoryRally::CommonSetsOf(tables, walk.group.groupId, walk.companion);
  std::ranges::copy(StoryRally::BranchOf(tables, walk.group.groupId), std::back_inserter(walk.map));
  // The course's own sets have to be added last, as the code below takes the last set of the map
  // for the epilogue.
  std::ranges::copy(StoryRally::SetsOf(tables, course.course_id, walk.companion), std::back_inserter(walk.map));

  walk.epilogue = call.Body<int>("read_epilogue_id");
  const auto [finished, all] = FinishedCourses(call, walk.group.groupId);
  // The true epilogue needs all courses finished before this walk, which isn't counted yet. With
  // four of five done, the walk that finishes the fifth doesn't bring it by this rule, but the
  // next one does.
  const bool isTrueOne = walk.epilogue == walk.group.courseTrueEpilogueId && finished == all;
  if (!isTrueOne && !Offers(walk.map.back(), walk.epilogue)) walk.epilogue = noStory;
  // Comes after the check of the epilogue, which needs this set, and before forks and teas are
  // read. If it stayed, MarkAsRead could mark its first story as read, whichever one the player
  // saw.
  walk.map.pop_back();

  walk.forks = Forks(walk.map, ListIn(call, "read_select_scenario_ids"));
  walk.teas = Teas(walk.map, ListIn(call, "minigame_result_ids"));
  if (call.body.Has("read_peek_id")) walk.peek = call.Body<int>("read_peek_id");
  // ReadablePeeks counts from the plays saved so far, so this has to run before the walk is added
  // to them. A missing or unknown peek becomes `noStory`.
  if (!Contains(ReadablePeeks(call, course.course_id), walk.peek)) walk.peek = noStory;
  return walk;
}

// Marks the stories of the walk's squares as read: the client doesn't report them one by one.
void MarkAsRead(Call& call, const Walk& walk) {
  // At a fork, only the story that was chosen counts as read; any other set contributes its first
  // one. `noStory` can get in here through a missing epilogue or peek, or a cup of tea, and is
  // skipped below.
  std::vector<int> scenarios = walk.forks;
  scenarios.push_back(walk.epilogue);
  scenarios.push_back(walk.peek);
  for (const auto& set : walk.map)
    if (!set.IsFork()) scenarios.push_back(set.infos.front().scenarioId);
  for (const int id : scenarios) {
    if (id == noStory) continue;
    UnlockStory(call, StoryType::StoryRally, id);
    NoteReading(call, StoryType::StoryRally, id);
  }
}

// Pays a group and lists what was granted under `member`. Without a group the reply doesn't get
// that member at all. The bonus changes the count of each reward, and one that comes to nothing is
// neither granted nor listed.
void Pay(Call& call, std::string_view member, int group, int bonus = 0) {
  if (group <= 0) return;
  Json::ItemList list;
  for (RewardInfo reward : RewardsOf(call, RewardGroupId(group))) {
    reward.count = StoryRally::WithBonus(reward.count, bonus);
    if (reward.count <= 0) continue;
    call.Grant(reward);
    list.push_back(Json::Object({{"type", reward.type}, {"id", reward.id}, {"count", reward.count}}));
  }
  call.Reply(member, list);
}

void OpenFoodOf(Call& call, const Walk& walk) {
  const auto* peek = call.Master<EventStoryRallyPeekTable>().GetInfoByPeekStoryId(walk.peek);
  // A recipe that is known already, be it found earlier or open by default, is neither saved nor
  // replied again.
  if (!peek || peek->food_id <= 0 || OpenFoods(call, walk.event).contains(peek->food_id)) return;
  call.State<Rally>().foods.insert(peek->food_id);
  call.Reply("food_id", peek->food_id);
}

const Endpoint clear(
    "game/eventStoryRallyTurnClear", By::Player,
    [](Call& call) {
      // Everything in the report is checked against the state from before this walk, so this has
      // to come before the counters below go up.
      const Walk walk = ReadWalk(call);
      Rally& rally = call.State<Rally>();
      // Stores the time of this report and compares the previous one: after a walk reported at
      // 12:00:00, the next is accepted from 12:00:05 on.
      Require(std::exchange(rally.lastWalk, call.now).AddSeconds(shortestWalk) <= call.now, "nobody walks so fast");
      // Read before the play is counted: the country's first reward and the flag for finishing all
      // courses both depend on how many were finished without this walk.
      const auto [finishedBefore, all] = FinishedCourses(call, walk.group.groupId);
      // A course without an entry starts at 0, and the old value is compared, so this is true only
      // for the first play. The companion's count below works in the same way.
      const bool isFirst = rally.plays[walk.course.course_id]++ == 0;
      MarkAsRead(call, walk);

      if (finishedBefore == 0) Pay(call, "first_story_group_reward", walk.group.firstRewardGroupId);
      if (isFirst) Pay(call, "first_course_reward", walk.course.first_reward_group_id);
      if (rally.companions[walk.companion]++ == 0)
        Pay(call, "first_effective_select_reward",
            call.Master<EventStoryRallyEffectiveSelectTable>()
                .GetInfo(walk.event, walk.companion)
                ->first_reward_group_id);
      // This reward comes with every walk, and it alone is changed by the results of the tea
      // games; the first-time rewards are paid as they stand.
      Pay(call, "course_reward", walk.course.clear_reward_group_id,
          StoryRally::MiniGameBonus(call.Master<Constants>(), walk.event, walk.teas));
      OpenFoodOf(call, walk);

      const int points = isFirst ? pointsForFirstWalk : pointsForWalk;
      AddEventPoints(call, points);
      call.Reply("get_event_pt", points);
      // True only for the walk that finishes the last missing course, such as the fifth when four
      // were finished before. Repeating a course doesn't bring it again, since `isFirst` is false
      // then. A country without a true epilogue has -1 here.
      if (isFirst && finishedBefore + 1 == all && walk.group.courseTrueEpilogueId != -1)
        call.Reply("first_all_course_clear_flag", true);
    },
    Repeat::SameReply);

// ---- the dining hall

const Endpoint cook("game/eventStoryRallyCooking", By::Player, [](Call& call) {
  const EventId event = RequireRally(call);
  const int food = call.Body<int>("food_id"), guest = call.Body<int>("character_id");
  Require(OpenFoods(call, event).contains(food), "nobody knows the recipe");
  // Checked before anything is paid, as the guest's number becomes a key in the saved servings.
  Require(CharacterInfoTable::IsMainChara(CharaId(guest)), "no such guest", WrongInput);
  const auto* dish = call.Master<EventStoryRallyFoodTable>().GetInfo(food);
  Require(dish != nullptr, "no such dish", WrongInput);
  const auto points = call.Master<Constants>().GetInfos(event, Constants::InfoType::HungerPointItem);
  call.Pay(ItemID(points.at(0).value1), dish->cost_count);
  // Both levels of the map are created on first use. The record book adds these counts up, and a
  // dish needs an entry here before the player can comment on it.
  ++call.State<Rally>().servings[food][guest];
});

// ---- the record book, which can be read for good

// The highest count and whose it is.
std::optional<std::pair<int, int>> TopOf(const std::map<int, int>& counts) {
  // The map is sorted by key and the first of equal counts is taken, so a tie goes to the lowest
  // ID: with 3 and 5 chosen twice each, the result is 3. An empty map, or one with nothing but
  // zeros, has no top.
  const auto top = std::ranges::max_element(counts, {}, &std::pair<const int, int>::second);
  if (top == counts.end() || top->second == 0) return {};
  return std::pair(top->first, top->second);
}

Json CookingOf(const Call& call, EventId event) {
  const Rally& rally = call.State<Rally>();
  std::map<int, int> guests;
  Json::ItemList foods;
  // Only recipes that are open now are gone through, and both the guests' counts and the total are
  // made up of these.
  for (const int food : OpenFoods(call, event)) {
    const auto served = rally.servings.find(food);
    const auto comments = rally.comments.find(food);
    const std::map<int, int> none;
    // A dish that was never served is listed as well, with a count of 0 and an empty map in place
    // of its servings.
    const auto& counts = served == rally.servings.end() ? none : served->second;
    for (const auto& [guest, count] : counts) guests[guest] += count;
    foods.push_back(
        Json::Object({{"food_id", food},
                      {"count", SumOf(counts)},
                      {"selected_comments", ToJson(comments == rally.comments.end() ? none : comments->second)}}));
  }
  Json cooking = Json::Object({{"sum_count", SumOf(guests)}, {"food_info", foods}});
  if (const auto top = TopOf(guests)) {
    cooking.Set("top_cooking_character_id", top->first);
    cooking.Set("top_cooking_character_count", top->second);
  }
  return cooking;
}

const Endpoint book("game/eventStoryRallySageBookInfo", By::Player, [](Call& call) {
  // The client names the event, and it needn't be running, so the book of a past rally can still
  // be opened.
  const auto event = call.Body<EventId>("event_id");
  const auto groups = call.Master<Groups>().GetInfosByEventId(int(event));
  Require(!groups.empty(), "no such rally", WrongInput);
  Json plays = Json::Object();
  std::map<int, int> companions;
  for (const auto& group : groups) {
    Json::ItemList courses;
    for (const auto& course : call.Master<Courses>().GetInfosByStoryGroupId(group.groupId))
      courses.push_back(Json::Object({{"course_id", course.course_id}, {"count", PlaysOf(call, course.course_id)}}));
    plays.Set(std::to_string(group.groupId), courses);
    // Assigned and not added, so a companion that appears in several countries isn't counted more
    // than once. Those never chosen get 0, which TopOf passes over.
    for (const int id : group.effectiveSelectIds) companions[id] = ValueAt(call.State<Rally>().companions, id);
  }
  call.Reply("play_info", plays);
  if (const auto top = TopOf(companions)) {
    call.Reply("top_effective_select_id", top->first);
    call.Reply("top_effective_select_count", top->second);
  }
  Json::ItemList items;
  // Uses the same condition as the hook that unlocks the epilogue: a treasure counts as found once
  // the player holds the number in `value2`.
  for (const auto& row : call.Master<Constants>().GetInfos(event, Constants::InfoType::CollectionItem))
    items.push_back(Json::Object(
        {{"item_id", row.value1}, {"get_flag", call.State<Items>().Count(ItemID(row.value1)) >= row.value2}}));
  call.Reply("item_info", items);
  call.Reply("cooking_info", CookingOf(call, event));
});

struct Comment {
  int food_id = 0, select_area_no = 0, comment_id = 0;
  MemberList<&Comment::food_id, &Comment::select_area_no, &Comment::comment_id> members;
};

const Endpoint write("game/eventStoryRallySageBookSelect", By::Player, [](Call& call) {
  for (const Comment& comment : call.Body<std::vector<Comment>>("comments")) {
    const auto [food, area, id] = std::tuple(comment.food_id, comment.select_area_no, comment.comment_id);
    // The phrases on offer depend on both the dish and the place on its page, so a phrase meant
    // for another place is refused.
    const auto options = call.Master<EventStoryRallyFoodCommentTable>().GetOptions(food, area);
    Require(FindRow(options, &EventStoryRallyFoodCommentTable::Info::comment_id, id) != nullptr, "no such phrase",
            WrongInput);
    // Entries in `servings` come only from cooking, which counts them up at once, so an entry
    // means at least one serving.
    Require(call.State<Rally>().servings.contains(food), "nobody has eaten this yet");
    // Each place on a dish's page holds one phrase, and a new one replaces the old.
    call.State<Rally>().comments[food][area] = id;
  }
});

}  // namespace

}  // namespace Server
