/*
 * Records which stamps a player has earned by reading the main story, and sends each stamp's
 * reward once. GrantStamps, which also runs before Home, walks the active cards and adds each
 * newly earned id to both saved sets. The endpoint lists the earned stamps and the unseen ones,
 * and takes stamps out of the unseen set when the client names their pages.
 */
#include "server/daily/stamps.h"

#include "data/stories/main_story_tables.h"
#include "data/stories/stamp_rally_tables.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

using HomeData::StampRallyCardTable;
using HomeData::StampRallyRewardTable;

struct Stamps {
  static constexpr auto savedAs = "stamps";
  std::set<int> earned, unseen;
  MemberList<&Stamps::earned, &Stamps::unseen> members;
};

bool HasRead(const Call& call, int chapter) {
  const auto& stories =
      call.Master<StorySelectData::MainScenarioTable>().GetScenarioChapterList(MainScenarioChapterId(chapter));
  const Stories::Ids& read = ValueAt(call.State<Stories>().read, StoryType::MainStory);
  // A chapter without stories counts as unread: all_of is true for an empty list and would give
  // the stamp away.
  return !stories.empty() && std::ranges::all_of(stories, [&](const auto& story) { return read.contains(story.id); });
}

bool IsEarned(const Call& call, const StampRallyRewardTable::Info& stamp) {
  std::vector<int> chapters = stamp.chapter_ids;
  // A stamp without chapters of its own stands for its whole part, so it needs each chapter of
  // part_id.
  if (chapters.empty())
    for (const auto& chapter :
         call.Master<StorySelectData::MainScenarioChapterTable>().GetScenarioPartChapterList(stamp.part_id))
      chapters.push_back(int(chapter.id));
  return !chapters.empty() && std::ranges::all_of(chapters, [&](int chapter) { return HasRead(call, chapter); });
}

// A part's own stamp waits again while the part has a new chapter.
std::set<int> ShownStamps(const Call& call) {
  // A copy: the saved set keeps a hidden stamp, so GrantStamps doesn't pay it again once the new
  // chapter is read.
  std::set<int> shown = call.State<Stamps>().earned;
  std::erase_if(shown, [&](int id) {
    const auto& stamp = call.Master<StampRallyRewardTable>().GetInfo(id);
    return stamp.chapter_ids.empty() && !IsEarned(call, stamp);
  });
  return shown;
}

const Endpoint rally("game/stampRally", By::Player, [](Call& call) {
  Stamps& stamps = call.State<Stamps>();
  if (!call.body.Has("page_ids")) {
    call.Reply("info", ToJson(ShownStamps(call)));
    return call.Reply("new", ToJson(stamps.unseen));
  }
  for (const int page : call.Body<std::vector<int>>("page_ids"))
    for (const int id : call.Master<StampRallyCardTable>().GetInfo(page).stamp_ids) stamps.unseen.erase(id);
});

// A card may open after its chapters were read.
const Hook catchUp(When::BeforeHome, [](Call& call) {
  if (!GrantStamps(call).empty()) call.Notify("user/stamp_rally_present_flag", true);
});

}  // namespace

std::vector<int> GrantStamps(Call& call) {
  Stamps& stamps = call.State<Stamps>();
  std::vector<int> granted;
  for (const auto& page : call.Master<StampRallyCardTable>().GetActivePageList())
    for (const int id : page.stamp_ids) {
      const auto& stamp = call.Master<StampRallyRewardTable>().GetInfo(id);
      // earned is looked up first, so a stamp that is on two cards is paid once.
      if (stamps.earned.contains(id) || !IsEarned(call, stamp)) continue;
      stamps.earned.insert(id);
      stamps.unseen.insert(id);
      granted.push_back(id);
      SendPresents(call, stamp.reward_group_id, "スタンプラリーの報酬です",
                   fmt::format("第{}部のスタンプを集めました。", stamp.part_id));
    }
  return granted;
}

}  // namespace Server
