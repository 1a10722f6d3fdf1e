// What unlocks stories: rank and experience, cards, awakenings, affection, logging in; and campaigns, which only lend
// them. An event's points open its stories in server/events/points.cpp.
#include "core/contains.h"
#include "data/campaigns/campaign_types.h"
#include "data/master/server_now.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "server/awakened/characters.h"
#include "server/base/sheet_rows.h"
#include "server/cards/cards.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/player/params.h"
#include "server/stories/stories.h"

namespace Server {

using namespace StorySelectData;

namespace {

using Ids = std::vector<int>;

struct StoryCampaign {  // ToJson gives what clients read
  static constexpr int sheet = 330;
  // The values must stand in the order of the members below, as they fill them by position. Column
  // 1 is skipped.
  static StoryCampaign Read(const Row& row) { return {row[0], row[2], row[3], row[4], row[5], row[6]}; }

  int id = 0;
  CampaignType campaign_type{};
  DateTime start_time, end_time;
  int value1 = 0, value2 = 0;
  MemberList<&StoryCampaign::id, &StoryCampaign::campaign_type, &StoryCampaign::start_time, &StoryCampaign::end_time,
             &StoryCampaign::value1, &StoryCampaign::value2>
      members;
};

// Leaves out campaigns that have ended. WasLent needs those too and therefore goes through the
// rows itself.
auto RunningCampaigns(const Call& call) {
  return RowsOf<StoryCampaign>(call) |
         std::views::filter([](const StoryCampaign& one) { return IsNowWithin(one.start_time, one.end_time); });
}

// ---- the main story

// Experience counts from when the story before its group was unlocked, even if this one comes out later.
bool IsReached(Call& call, const MainScenarioTable::Info& story) {
  const bool isOut = story.start_time <= call.now;
  const auto& key = call.Master<MainScenarioKeyExpTable>().GetInfo(story.key_exp_id);
  const Params& params = call.State<Params>();
  // Outside the key's period the rank alone decides: a story with key_rank 10 opens at rank 10 or
  // above, once it is out.
  if (!IsNowWithin(key.start_time, key.end_time)) return isOut && story.key_rank() <= params.rank;
  Stories& stories = call.State<Stories>();
  if (!stories.unlocked[StoryType::MainStory].contains(key.key_scenario_id)) return false;
  // try_emplace keeps the value of the first visit, so later calls don't restart the count. With a
  // start of 500 and a key_exp of 200 the story opens at 700. The start is noted even if the story
  // isn't out yet, so this check changes state.
  const int start = stories.keyExpStart.try_emplace(story.key_exp_id, params.rankExp).first->second;
  return isOut && params.rankExp - start >= key.key_exp;
}

// ---- characters

const auto& Characters(const Call& call) { return call.Master<CharaScenarioChapterTable>().GetScenarioChapterList(); }

// Returns only the stories that this call unlocked. Those with an unlock_val below fromLevel are
// skipped, not unlocked. The required level is at least 1, because a card that isn't owned counts
// as level 0 and would otherwise open stories with an unlock_val of 0.
Ids UnlockCardStories(Call& call, int fromLevel) {
  std::map<CardId, int> levels;
  // Of several copies of a card the highest level counts.
  for (const Card& card : call.State<Cards>().owned) levels[card.card_id] = std::max(levels[card.card_id], card.level);
  Ids ids;
  for (const auto& chapter : Characters(call))
    for (const auto& story : call.Master<CharaScenarioTable>().GetScenarioChapterList(chapter.chara_id))
      if (story.unlock_val >= fromLevel && levels[story.cardId] >= std::max(story.unlock_val, 1) &&
          UnlockStory(call, StoryType::Kyara, story.id))
        ids.push_back(story.id);
  return ids;
}

Ids UnlockManga(Call& call) {
  Ids ids;
  for (const auto& chapter : Characters(call))
    for (const auto& manga : call.Master<MissionCharacterMangaTable>().GetScenarioChapterList(chapter.chara_id))
      if (AwakeningsOf(call, manga.mission_chara_id) >= manga.key_value &&
          UnlockStory(call, StoryType::Manga, int(manga.mission_chara_id)))
        ids.push_back(int(manga.mission_chara_id));
  return ids;
}

void UnlockLoveStories(Call& call) {
  for (const auto& chapter : Characters(call))
    for (const auto& story : call.Master<LoveScenarioTable>().GetScenarioChapterList(chapter.chara_id))
      if (story.love <= AffectionLevelOf(call, chapter.chara_id)) UnlockStory(call, StoryType::Love, story.id);
}

// ---- events

void UnlockLoginStories(Call& call, const EventScenarioChapter& chapter) {
  // The dates limit only the unlocking; a story unlocked within them stays unlocked afterwards.
  for (const auto& story :
       call.Master<LoginStoryTable>().GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id))
    if (IsNowWithin(story.start_date, story.end_date)) UnlockStory(call, StoryType::LoginStory, story.id);
}

// Gives the stories of one type that a campaign lends, or none if it is for another type. It
// doesn't look at the campaign's dates; that is up to the callers.
Ids StoriesOf(const Call& call, const StoryCampaign& campaign, StoryType type) {
  Ids ids;
  const auto add = [&](const auto& stories) {
    for (const auto& story : stories) ids.push_back(story.id);
  };
  const bool isPickUp = campaign.campaign_type == CampaignType::OpeenEventStory;
  // The range includes both ends: values 3 and 5 give chapters 3, 4 and 5. With a value2 of 0 the
  // maximum keeps just chapter 3.
  if (type == StoryType::MainStory && campaign.campaign_type == CampaignType::OpenMainStory)
    for (int chapter = campaign.value1; chapter <= std::max(campaign.value1, campaign.value2); ++chapter)
      add(call.Master<MainScenarioTable>().GetScenarioChapterList(MainScenarioChapterId(chapter)));
  // For event stories value2 must first be turned into the chapter's id; the login table takes it
  // directly.
  if (type == StoryType::Event && isPickUp && campaign.value1 == 1)
    add(call.Master<EventScenarioTable>().GetScenarioChapterList(
        call.Master<EventScenarioChapterTable>().GetSingleChapterInfoByChapterId(campaign.value2).id));
  if (type == StoryType::LoginStory && isPickUp && campaign.value1 == 2)
    add(call.Master<LoginStoryTable>().GetLoginStoryListByChapterId(campaign.value2));
  return ids;
}

// The tests run from left to right: IsReached, which may note a start of experience, sees only
// stories that are due, and UnlockStory comes last so that only new ones are told.
void AnnounceMainStories(Call& call, auto isDue) {
  for (const auto& [id, story] : call.Master<MainScenarioTable>().GetAllInfo())
    if (isDue(story) && IsReached(call, story) && UnlockStory(call, StoryType::MainStory, id))
      call.Tell("story/main", std::vector{id});
}

const Hook rankUp(When::RankUp, [](Call& call) {
  AnnounceMainStories(call, [&](const auto& story) { return story.key_rank() == call.State<Params>().rank; });
});

// A story that comes with its card, at level 1, is no news.
void AnnounceStories(Call& call) {
  // Only stories tied to an experience group; those that depend on rank alone are announced at the
  // rank up.
  AnnounceMainStories(call, [](const auto& story) { return story.key_exp_id != 0; });
  call.Tell("story/card", UnlockCardStories(call, 2));
  call.Tell("story/mission_character_manga", UnlockManga(call));
}

// Sends the experience gained since each group's start: 650 now with a start of 500 gives 150.
Json KeyExperience(const Call& call) {
  Json groups = Json::ItemList();
  for (const auto& [id, start] : call.State<Stories>().keyExpStart)
    groups.Add(Json::Object({{"key_exp_id", id}, {"user_exp", call.State<Params>().rankExp - start}}));
  return groups;
}

// One total for all kinds is enough to notice news, because unlocked stories are never taken away.
Stories::Known KnownNow(const Call& call) {
  Stories::Known known{.rankExp = call.State<Params>().rankExp};
  for (const auto& [type, ids] : call.State<Stories>().unlocked) known.unlocked += int(ids.size());
  return known;
}

// Whatever a call unlocks can be read at once. A repeated result has old lists, which are replaced.
const Hook tell(When::Summary, [](Call& call) {
  // Must come before UnlockEarnedStories, which unlocks the same stories silently and would leave
  // nothing new to announce.
  AnnounceStories(call);
  UnlockEarnedStories(call);
  const Stories::Known now = KnownNow(call);
  // The exchange stores the new values and hands back the old ones for the comparison.
  const bool isNews = std::exchange(call.State<Stories>().known, now) != now;
  if (!isNews && !call.reply.Has("scenario_status")) return;
  call.Reply("scenario_status", ScenarioStatus(call));
  call.Reply("main_scenario_exp", KeyExperience(call));
});

const Hook home(
    When::Home,
    [](Call& call) {
      for (const auto& campaign : RunningCampaigns(call)) call.ReplyAdd("campaigns", ToJson(campaign));
      // This hook runs last, so it includes groups whose start was noted while another Home hook
      // built the scenario status.
      call.Reply("user/main_scenario_exp", KeyExperience(call));
    },
    Hook::Last);

}  // namespace

// Can be repeated at will, since stories already unlocked are left as they are. Level 0 below
// includes the stories that come with a card.
void UnlockEarnedStories(Call& call) {
  for (const auto& [id, story] : call.Master<MainScenarioTable>().GetAllInfo())
    if (IsReached(call, story)) UnlockStory(call, StoryType::MainStory, id);
  UnlockCardStories(call, 0);
  UnlockManga(call);
  UnlockLoveStories(call);
  for (const auto& chapter : call.Master<EventScenarioChapterTable>().GetScenarioChapterList())
    UnlockLoginStories(call, chapter);
}

Stories::Ids LentStories(const Call& call, StoryType type) {
  const Stories::Ids& owned = ValueAt(call.State<Stories>().unlocked, type);
  Stories::Ids lent;
  for (const auto& campaign : RunningCampaigns(call))
    for (const int id : StoriesOf(call, campaign, type)) lent.insert(id);
  // A story that the player comes to own during a campaign thus leaves the lent ones: with 4 and 5
  // lent and 4 owned, only 5 remains.
  std::erase_if(lent, [&](int id) { return owned.contains(id); });
  return lent;
}

bool WasLent(const Call& call, StoryType type, int id) {
  // The end isn't tested, so a story opened during a campaign can still be reported as read after
  // it. Owned stories aren't left out here.
  return std::ranges::any_of(RowsOf<StoryCampaign>(call), [&](const StoryCampaign& campaign) {
    return campaign.start_time <= call.now && Contains(StoriesOf(call, campaign, type), id);
  });
}

}  // namespace Server
