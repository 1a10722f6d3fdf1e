// Unlocking the stories of past events with keys: one, or a chapter's as far as the keys last.
#include "data/caulis/event_tables.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/items/item_tables.h"
#include "data/stories/event_story_tables.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "storyselect/event/key_rules.h"

namespace Server {

namespace {

using namespace StorySelectData;
using Home::KeyPrice;

// Collects what can be opened in one chapter for one kind of story, each with its price in keys
// and the date from which keys open it. A kind without a branch here gives an empty list, so keys
// never open it.
std::vector<KeyPrice> LockedIn(const Call& call, const EventScenarioChapter& chapter, StoryType type) {
  std::vector<KeyPrice> prices;
  // The member pointer is a parameter because the tables name their price differently,
  // need_key_count or unlock_key_count.
  const auto add = [&](const auto& rows, auto keys) {
    for (const auto& row : rows)
      if (!ValueAt(call.State<Stories>().unlocked, type).contains(row.id))
        prices.push_back({row.id, row.*keys, row.key_open_date});
  };
  if (type == StoryType::Event)
    add(call.Master<EventScenarioTable>().GetScenarioChapterList(chapter.id),
        &EventScenarioTable::Info::need_key_count);
  // Login stories are found by event_scenario_chapter_id, the other kinds by the chapter's id.
  if (type == StoryType::LoginStory)
    add(call.Master<LoginStoryTable>().GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id),
        &LoginStoryTable::Info::unlock_key_count);
  if (type == StoryType::Caulis)
    add(call.Master<CaulisScenarioTable>().GetCaulisScenarioChapterList(chapter.id),
        &CaulisScenarioTable::Info::need_key_count);
  // These rows spell their key Id, which add can't read, so the same test is written out.
  if (type == StoryType::MiniConversation)
    for (const auto& talk : call.Master<CaulisMiniTalkTable>().GetInfoList(chapter.id))
      if (!ValueAt(call.State<Stories>().unlocked, type).contains(talk.Id))
        prices.push_back({talk.Id, talk.unlock_key_count, talk.key_open_date});
  if (type == StoryType::DevereruDuoDialogue)
    add(call.Master<DevereruDuoDialogueTitleTable>().GetInfoList(chapter.id),
        &DevereruDuoDialogueTitleTable::Info::unlock_key_count);
  return prices;
}

// The locked stories that the request asks for, if they are in this chapter.
std::vector<KeyPrice> AskedIn(const Call& call, const EventScenarioChapter& chapter, StoryType type) {
  std::vector<KeyPrice> stories = LockedIn(call, chapter, type);
  if (call.body.Has("scenario_id")) {
    // At most the one story stays. In a chapter that doesn't hold it the list becomes empty, so
    // the caller can try all chapters.
    std::erase_if(stories, [id = call.Body<int>("scenario_id")](const KeyPrice& story) { return story.id != id; });
    return stories;
  }
  const int name = type == StoryType::DevereruDuoDialogue ? int(chapter.id) : chapter.event_scenario_chapter_id;
  return name == call.Body<int>("chapter_id") ? stories : std::vector<KeyPrice>();
}

const Endpoint unlock("game/scenarioUnlock", By::Player, [](Call& call) {
  const auto type = call.Body<StoryType>("type");
  bool hasOpened = false;
  for (const auto& chapter : call.Master<EventScenarioChapterTable>().GetScenarioChapterList()) {
    const ItemID key = Home::KeyItemOf(chapter.id);
    // The keys are counted anew for each chapter, after the payments for earlier ones.
    const Home::KeyRun run = Home::OpenableRun(AskedIn(call, chapter, type), call.State<Items>().Count(key), chapter.id,
                                               call.Master<ItemTable>());
    if (run.keys > 0) call.Pay(key, run.keys);
    for (const int id : run.ids) hasOpened |= UnlockStory(call, type, id);
  }
  // Checked after the loop, since most chapters usually contribute nothing; only a request that
  // opened no story in any chapter is refused.
  Require(hasOpened, "the keys open no story");
  call.ReplyDefault("items", ToJson(std::vector<int>()));
});

}  // namespace

}  // namespace Server
