/*
 * Keeps the player's record of unlocked, read and favourite stories and reports it to clients. The
 * kinds table ties each type to its group in the reply and to a function that refuses unknown ids
 * and gives the reward; RewardOf looks it up before a story is read or added to the favourites. A
 * reading then goes through IsReadable, which first unlocks what is earned, and on to UnlockStory
 * and NoteReading. ScenarioStatus builds the full lists from the same Stories state, after
 * unlocking what is earned.
 */
#include "server/stories/stories.h"

#include "core/contains.h"
#include "data/caulis/event_tables.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/master/rows.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/tasks/irai_table.h"
#include "data/training/episode_tables.h"
#include "server/daily/stamps.h"
#include "server/endpoint.h"
#include "server/home/notices.h"
#include "server/items/rewards.h"

namespace Server {

// The header declares this instantiation extern, so it has to be defined once, here.
template const SavedState savedState<Stories>;

namespace {

using namespace StorySelectData;

constexpr int storiesOfTutorial = 3;
// A size_t, so that std::min and the comparisons with size() work on one type.
constexpr size_t maxFavorites = mostFavoriteStories;

int IdOf(const auto& story) { return int(story.id); }
// Manga rows are known by mission_chara_id; this overload lets RewardIn treat them like the other
// tables.
int IdOf(const MissionCharacterMangaTable::Info& manga) { return int(manga.mission_chara_id); }

// Refuses an unknown id.
template <class Table, auto reward>
RewardGroupId RewardIn(const Call& call, int id) {
  // The lookup gives a row rather than a pointer, so a wrong id shows only in the comparison of
  // the row's id with the one asked for.
  const auto& story = call.Master<Table>().GetSingleScenario(id);
  Require(IdOf(story) == id, "no such story", WrongInput);
  return story.*reward;
}

// For kinds without a reward. The check is a template argument, so the result has the same
// signature as RewardIn and fits into Kind. The empty group returned is what the reading below
// takes for no reward.
template <bool (*exists)(const Call&, int id)>
RewardGroupId Unpaid(const Call& call, int id) {
  Require(exists(call, id), "no such story", WrongInput);
  return RewardGroupId{};
}

bool IsEpisode(const Call& call, int id) {
  return int(call.Master<IkuseiData::IkuEpiTable>().GetInfo(IkuseiData::IkuEpiId(id)).id) == id;
}
bool IsLoginStory(const Call& call, int id) {
  return call.Master<LoginStoryTable>().GetSingleLoginStoryInfo(id).id == id;
}
bool IsCaulisStory(const Call& call, int id) {
  return call.Master<CaulisScenarioTable>().GetSingleCaulisScenario(id).id == id;
}
bool IsMiniTalk(const Call& call, int id) { return call.Master<CaulisMiniTalkTable>().Has(id); }
bool IsDuoDialogue(const Call& call, int id) { return call.Master<DevereruDuoDialogueTitleTable>().GetInfo(id); }
bool IsRallyStory(const Call& call, int id) {
  return call.Master<EventStoryRallyScenarioTable>().GetStoryRallyScenarioInfoById(id);
}

// A type without a row here is refused by RewardOf and is absent from ScenarioStatus, so a new
// kind of story needs one.
const struct Kind {
  StoryType type;
  std::string_view group;                        // in "scenario_status"
  RewardGroupId (*reward)(const Call&, int id);  // for the first reading; refuses an unknown id
} kinds[] = {{StoryType::MainStory, "main", RewardIn<MainScenarioTable, &MainScenarioTable::Info::rewardGroupid>},
             {StoryType::Kyara, "card", RewardIn<CharaScenarioTable, &CharaScenarioTable::Info::rewardGroupid>},
             {StoryType::Manga, "mission_character_manga",
              RewardIn<MissionCharacterMangaTable, &MissionCharacterMangaTable::Info::rewardGroupid>},
             {StoryType::Event, "event", RewardIn<EventScenarioTable, &EventScenarioTable::Info::rewardGroupId>},
             {StoryType::Ikusei, "resin", Unpaid<IsEpisode>},
             {StoryType::Love, "affection", RewardIn<LoveScenarioTable, &LoveScenarioTable::Info::reward_group_id>},
             {StoryType::LoginStory, "login", Unpaid<IsLoginStory>},
             {StoryType::Caulis, "caulis", Unpaid<IsCaulisStory>},
             {StoryType::MiniConversation, "mini_talk", Unpaid<IsMiniTalk>},
             {StoryType::DevereruDuoDialogue, "duo_dialogue", Unpaid<IsDuoDialogue>},
             {StoryType::StoryRally, "event_story_rally_scenario", Unpaid<IsRallyStory>}};

RewardGroupId RewardOf(const Call& call, StoryType type, int id) {
  const auto kind = std::ranges::find(kinds, type, &Kind::type);
  Require(kind != std::end(kinds), "no such kind of story", WrongInput);
  return kind->reward(call, id);
}

// The story rally chooses by itself which of its stories it plays.
bool NeedsNoUnlock(StoryType type) { return type == StoryType::StoryRally; }

bool IsRecommended(const Call& call, StoryType type, int id) {
  return type == StoryType::Event && call.State<Stories>().recommended.contains(id);
}

// Earned stories are unlocked first, so that one whose condition was met since the last check
// counts as owned. This is why the call isn't const.
bool IsReadable(Call& call, StoryType type, int id) {
  UnlockEarnedStories(call);
  return call.State<Stories>().unlocked[type].contains(id) || LentStories(call, type).contains(id) ||
         IsRecommended(call, type, id);
}

const Endpoint check("game/checkScenarioRead", By::Player, [](Call& call) {
  call.Reply("ok", IsReadable(call, call.Body<StoryType>("type"), call.Body<int>("id")));
});

// Clients report tutorial and campaign stories at each reading. This unlocks a lent main story, unless its campaign has
// ended meanwhile.
const Endpoint read("game/scenarioRead", By::Player, [](Call& call) {
  const auto type = call.Body<StoryType>("type");
  const int id = call.Body<int>("id");
  // Comes first because it refuses an unknown type or id before anything is unlocked or noted.
  const RewardGroupId reward = RewardOf(call, type, id);
  Stories& stories = call.State<Stories>();
  const bool isReadable = NeedsNoUnlock(type) || IsReadable(call, type, id);
  Require(isReadable || WasLent(call, type, id), "the story is locked");
  // A lent main story becomes the player's own only while it is readable. If just WasLent holds,
  // it stays locked, isOwned is false below, and the reading is accepted without being noted or
  // rewarded. The same goes for lent stories of other kinds.
  if (NeedsNoUnlock(type) || (isReadable && type == StoryType::MainStory)) UnlockStory(call, type, id);
  const bool isOwned = stories.unlocked[type].contains(id);
  // The order matters: NoteReading must not run for a story that isn't owned, but must run before
  // the reward is looked at, so that stories without a reward count for tasks too.
  if (isOwned && NoteReading(call, type, id) && reward != RewardGroupId{})
    SendPresents(call, reward, "ストーリーをはじめて読んだ記念です");
  call.Tell("user/new_stamp_ids", GrantStamps(call));
  MoveNotices(call, "user/new_stamp_ids", "new_stamp_ids");
  // Stands outside the test for a first reading, so repeated readings of a recommended story count
  // as well.
  if (IsRecommended(call, type, id)) call.Progress(IraiType::read_recommend_story);
  call.Reply("scenario_status", ScenarioStatus(call));
  call.Reply("share_reward_received_part_ids", ToJson(stories.sharedParts));
});

const Endpoint mark("game/scenarioFavorites", By::Player, [](Call& call) {
  using Favorites = std::vector<Stories::Favorite>;
  const auto listed = [&](std::string_view name) {
    return call.body.Has(name) ? call.Body<Favorites>(name) : Favorites();
  };
  Favorites& favorites = call.State<Stories>().favorites;
  // Deleting comes before adding, so a player at the limit can exchange one favourite for another
  // in a single request.
  for (const Stories::Favorite& story : listed("scenarios_to_delete")) std::erase(favorites, story);
  for (const Stories::Favorite& story : listed("scenarios_to_add")) {
    // Called only to refuse an unknown type or id; the reward isn't used.
    RewardOf(call, story.type, story.id);
    if (!Contains(favorites, story)) favorites.push_back(story);
    Require(favorites.size() <= maxFavorites, "too many favourites");
  }
  call.Reply("scenario_favorites", ToJson(favorites));
});

// For developers: marks more of the unlocked stories.
const Endpoint markMany("debug/addScenarioFavorites", By::Player, [](Call& call) {
  Stories& stories = call.State<Stories>();
  // The total to reach, not the number to add: with 10 favourites and a count of 5 it is 15, or
  // the limit if that is lower.
  const size_t wanted = std::min(stories.favorites.size() + size_t(call.Count("count", INT32_MAX)), maxFavorites);
  for (const auto& [type, ids] : stories.unlocked)
    for (const int id : ids)
      if (type != StoryType::Manga && stories.favorites.size() < wanted) AddIfMissing(stories.favorites, {type, id});
  call.Reply("scenario_favorites", ToJson(stories.favorites));
});

const Endpoint markNone("debug/resetScenarioFavorites", By::Player, [](Call& call) {
  call.State<Stories>().favorites.clear();
  call.Reply("scenario_favorites", ToJson(call.State<Stories>().favorites));
});

const Hook prepare(When::Prepare, [](Call& call) {
  // Inserted directly instead of through NoteReading, so the tutorial's stories 1 to 3 make no
  // progress in tasks.
  for (int id = 1; id <= storiesOfTutorial; ++id) call.State<Stories>().read[StoryType::MainStory].insert(id);
});

const Hook home(When::Home, [](Call& call) {
  call.Reply("user/scenario_status", ScenarioStatus(call));
  call.Reply("user/scenario_favorites", ToJson(call.State<Stories>().favorites));
  call.Reply("user/share_reward_received_part_ids", ToJson(call.State<Stories>().sharedParts));
});

}  // namespace

// Callers rely on the result to tell new stories from old ones: the key endpoint to see whether it
// opened anything, the announcements to list only news. Unlocking again changes nothing.
bool UnlockStory(Call& call, StoryType type, int id) { return call.State<Stories>().unlocked[type].insert(id).second; }

bool NoteReading(Call& call, StoryType type, int id) {
  const bool isFirst = call.State<Stories>().read[type].insert(id).second;
  if (isFirst) call.Progress(IraiType::story);
  return isFirst;
}

// Replaces the former copy by the whole unlocked set. Nothing is lost, as unlocked stories are
// permanent. It has to run before stories of the new event are unlocked, or those would count as
// former ones.
void NoteFormerStories(Call& call) {
  Stories& stories = call.State<Stories>();
  for (const StoryType type : {StoryType::DevereruDuoDialogue, StoryType::StoryRally})
    stories.ofFormerTurns[type] = stories.unlocked[type];
}

Json ScenarioStatus(Call& call) {
  UnlockEarnedStories(call);
  Stories& stories = call.State<Stories>();
  Json status = Json::Object();
  for (const Kind& kind : kinds) {
    const Stories::Ids lent = LentStories(call, kind.type);
    // A copy, so that the lent stories added below for clients don't become owned.
    Stories::Ids unlocked = stories.unlocked[kind.type];
    if (kind.type == StoryType::MainStory) unlocked.insert(lent.begin(), lent.end());  // clients expect them there
    std::vector<int> unread;
    // Both sets are sorted, as set_difference demands. With 1, 2 and 5 unlocked and 1, 2 and 3
    // read, only 5 is unread.
    std::ranges::set_difference(unlocked, stories.read[kind.type], std::back_inserter(unread));
    status.Set(kind.group, Json::Object({{"unlocked_ids", ToJson(unlocked)},
                                         {"unread_ids", ToJson(unread)},
                                         {"campaign_unlocked_ids", ToJson(lent)}}));
  }
  // These entries go into groups that the loop has set, so they must follow it.
  SetAt(status, "event/welcome_recommended_ids", ToJson(stories.recommended));
  SetAt(status, "duo_dialogue/unlocked_ids_former_turns",
        ToJson(stories.ofFormerTurns[StoryType::DevereruDuoDialogue]));
  SetAt(status, "event_story_rally_scenario/unlocked_ids_former_turns",
        ToJson(stories.ofFormerTurns[StoryType::StoryRally]));
  return status;
}

}  // namespace Server
