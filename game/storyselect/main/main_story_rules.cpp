/*
 * Decides which parts, chapters and stories of the main story are shown, and which of them are
 * locked, from the tables, the player's progress and the running campaigns. StateOfPart judges a
 * part as a whole, ShownChapters picks the chapters of a part, and ShownStories takes one of those
 * results and picks its stories. Results are worked out again on each call, so callers see changes
 * in the store only when they ask again. Parts open by the player's rank or, where IsExpEvent says
 * so, by experience, and several functions branch on that.
 */
#include "storyselect/main/main_story_rules.h"

#include "core/text.h"
#include "data/player/player_main_info.h"
#include "data/stories/main_story_progress.h"
#include "storyselect/store.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

constexpr float season2Scenario = 2;  // the part after the end of the first season

const MainScenarioTable& Table() { return *Store().main_scenario_table; }
const MainScenarioKeyExpTable& KeyExp() { return *Store().main_scenario_key_exp_Table; }
const auto& ChaptersOf(float part) { return Store().main_scenario_chapter_table->GetScenarioPartChapterList(part); }
bool IsUnlocked(const MainStory& story) { return Status().MainIsUnlock(story.id); }

std::vector<MainStory> StoriesOf(float part) {
  std::vector<MainStory> stories;
  Table().GetScenarioPartList(part, stories);
  return stories;
}

// Being unlocked is enough: a chapter counts as finished once its last story is unlocked, read or
// not. A chapter with no stories never counts.
bool IsFinished(MainScenarioChapterId chapter) {
  const auto& stories = Table().GetScenarioChapterList(chapter);
  return !stories.empty() && IsUnlocked(stories.back());
}

bool IsLent(MainScenarioChapterId chapter) { return Campaigns().IsCampaignMainStoryChapterId(int(chapter)); }

// Needs one story that is lent, is above the player's rank and hasn't been read. For a player of
// rank 10, a lent story for rank 15 makes this true; once all such stories are read, it turns
// false although the campaign still runs.
bool GetIsCampaign(float part) {
  return std::ranges::any_of(StoriesOf(part), [](const MainStory& story) {
    return IsLent(story.chapterId) && story.key_rank() > Store().main_info->rank && !Status().MainIsRead(story.id);
  });
}

bool HasFinishedFirstPart() {
  const std::vector<MainStory> stories = StoriesOf(1);
  // Rank alone is enough: if the last story needs rank 30, a player of rank 30 passes without
  // having read it. A part without stories passes too.
  if (stories.empty() || Store().main_info->rank >= stories.back().key_rank()) return true;
  return GetIsCampaign(1) && Status().MainIsRead(stories.back().id);
}

std::string FinishFirstPartText() {
  const std::vector<MainStory> stories = StoriesOf(1);
  return Format("第1部を「第{0}章 第{1}話」まで読もう", ChaptersOf(1).size(), stories.empty() ? 0 : stories.back().num);
}

int LastUnlockedChapter(float part) {
  if (!KeyExp().IsExpEvent(part)) return Status().lastUnlockMainChapter_id;
  // The getter takes no part, so the update for this part has to come right before it.
  Store().main_scenario_exp->UpdateLastUnlockMainChapterId(part);
  return Store().main_scenario_exp->GetExpLastUnlockMainChapterId();
}

// Turns a copy of the last chapter into a placeholder for the next one: "12章" becomes "13章". A
// title without a number counts as 0 and gives "1章". The other fields, such as the subtitle, still
// belong to the last chapter.
MainChapter Announcement(MainChapter last, int id) {
  last.id = MainScenarioChapterId(id);
  last.title = fmt::format("{}章", Strings::ToInt(last.title.substr(0, last.title.find("章"))).value_or(0) + 1);
  return last;
}

}  // namespace

MainPartState StateOfPart(float part) {
  const std::vector<MainStory> stories = StoriesOf(part);
  MainPartState state{.isReached = std::ranges::any_of(stories, IsUnlocked), .isCampaign = GetIsCampaign(part)};
  const bool followsFirstPart = part == season2Scenario && KeyExp().IsExpEvent(part);
  // One unlocked story or a campaign opens a part. The second season, while it opens by
  // experience, also opens through the first part, and its condition text then names that part's
  // last story instead of a rank.
  state.isOpen = state.isReached || state.isCampaign || (followsFirstPart && HasFinishedFirstPart());
  state.isUnRead = std::ranges::any_of(
      stories, [](const MainStory& story) { return Contains(Status().GetMainUnreadIds(), story.id); });
  state.condition = followsFirstPart ? FinishFirstPartText()
                                     : Format("ランク{0}で解放！", stories.empty() ? 0 : stories.front().key_rank());
  return state;
}

bool IsMainStoryCampaign() {
  return std::ranges::any_of(Store().main_scenario_chapter_table->GetScenarioAllChapterDictionary(),
                             [](const auto& part) { return GetIsCampaign(part.first); });
}

std::vector<ShownChapter> ShownChapters(float part) {
  // A copy, because an announcement may be appended and the table must stay as it is.
  std::vector<MainChapter> chapters = ChaptersOf(part);
  const int lastUnlocked = LastUnlockedChapter(part);
  const bool isPublished = Store().main_scenario_chapter_table->IsChapter(MainScenarioChapterId(lastUnlocked));
  // The player's progress may point past the last chapter in the table. If the part ends with id
  // 205 and the last unlocked id is 206, which the table doesn't know, a placeholder with id 206
  // is added.
  if (part >= season2Scenario && !chapters.empty() && int(chapters.back().id) < lastUnlocked && !isPublished)
    chapters.push_back(Announcement(chapters.back(), lastUnlocked));

  const int firstLent = Campaigns().GetOpenMainStoryFirstChapterId();
  const int lastLent = Campaigns().GetOpenMainStoryLastChapterId();
  // Besides what is unlocked or lent, this lets one locked chapter through as a preview. If
  // chapter 5 is the last unlocked one, 6 is shown because the one before it is within reach, but
  // 7 isn't. The lent range includes both ends.
  const auto isShown = [&](MainScenarioChapterId id, MainScenarioChapterId previous) {
    const bool isBetweenLent = firstLent <= int(id) && int(id) <= lastLent;
    return int(previous) <= lastUnlocked || isBetweenLent || Table().GetScenarioIsUnlockByChapterId(id) ||
           IsFinished(previous);
  };
  std::vector<ShownChapter> shown;
  for (size_t i = 0; i < chapters.size(); ++i) {
    const MainScenarioChapterId id = chapters[i].id;
    // The first chapter is shown whatever the progress. Skipped chapters don't shift the others:
    // index stays the position in the whole part, from which the chapter's number is worked out.
    if (i > 0 && !isShown(id, chapters[i - 1].id)) continue;
    const auto& stories = Table().GetScenarioChapterList(id);
    const bool isUnlock = Table().GetScenarioIsUnlockByChapterId(id);
    shown.push_back({.chapter = chapters[i],
                     .index = int(i),
                     .isUnlock = isUnlock,
                     .isRead = Table().GetScenarioIsUnlockAndIsReadByChapterId(id),
                     .isUnreleased = i > 0 && !isUnlock && !Table().IsOpenChapter(id),
                     .keyRank = stories.empty() ? 0 : stories.front().key_rank()});
  }
  return shown;
}

std::vector<MainStory> ShownStories(const ShownChapter& chapter) {
  const auto& stories = Table().GetScenarioChapterList(chapter.chapter.id);
  // Relies on the chapters of a part having consecutive ids.
  const auto previous = MainScenarioChapterId(int(chapter.chapter.id) - 1);
  if (stories.empty()) return {};
  if (KeyExp().IsExpEvent(previous) && KeyExp().GetInfo(stories.front().key_exp_id).start_time >= ServerNow())
    return {};

  std::vector<MainStory> shown;
  // Shows the unlocked stories and the locked one that follows each of them. If only stories 1 and
  // 4 of five are unlocked, 1, 2, 4 and 5 are shown. The first story appears once the previous
  // chapter is finished, or at once in a part's first chapter.
  bool isNext = chapter.index == 0 || IsFinished(previous);
  for (const MainStory& story : stories) {
    if (isNext || IsUnlocked(story)) shown.push_back(story);
    isNext = IsUnlocked(story);
  }
  return shown;
}

std::string KeyExpTitle(int chapterNumber, int startIndex, const std::vector<MainStory>& stories) {
  const auto opensWithIt = [&](int i) {
    return stories[size_t(i)].key_exp_id == stories[size_t(startIndex)].key_exp_id;
  };
  const std::string chapter = Format("第{0}章", chapterNumber);
  const int end = int(stories.size()) - 1;
  // Names a single story if it is the last one or the next has another key. Indexes count from 0
  // but the text from 1, so startIndex 3 gives "4話".
  if (startIndex == end || !opensWithIt(startIndex + 1)) return chapter + Format(" {0}話", startIndex + 1);
  // Searches backwards for the last story with the same key and stops at startIndex at the latest.
  // Stories with one key must stand next to each other, because those in between aren't checked.
  // If the range covers the whole chapter, only the chapter is named.
  int last = end;
  while (!opensWithIt(last)) --last;
  return startIndex == 0 && last == end ? chapter : chapter + Format(" {0}話から{1}話", startIndex + 1, last + 1);
}

}  // namespace Home
