// The book of the sage: which notes the player has earned, and which they have opened.
#include "data/characters/character_info_table.h"
#include "data/sage/sage_book_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/training/episode_tables.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/house/house.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

struct Book {
  static constexpr auto savedAs = "sage_book";
  std::set<BookTextId> opened;
  MemberList<&Book::opened> members;
};

int EpisodeCount(const Call& call, CharaId chara) {
  const auto& episodes = call.Master<IkuseiData::IkuEpiTable>();
  return int(std::ranges::count_if(ValueAt(call.State<Stories>().unlocked, StoryType::Ikusei), [&](int id) {
    return episodes.GetInfo(IkuseiData::IkuEpiId(id)).chara_id == chara;
  }));
}

bool HasReachedEndOf(const Call& call, int chapter) {
  const auto& stories =
      call.Master<StorySelectData::MainScenarioTable>().GetScenarioChapterList(MainScenarioChapterId(chapter));
  return !stories.empty() && ValueAt(call.State<Stories>().unlocked, StoryType::MainStory).contains(stories.back().id);
}

bool IsMet(const Call& call, const BookTextTable::Info& row) {
  switch (row.open_type) {
    case BookTextOpenType::SubEpiOpen:
      return EpisodeCount(call, row.chara_id) >= row.condition_value;
    case BookTextOpenType::Love:
      return AffectionLevelOf(call, row.type_id ? CharaId(row.type_id) : row.chara_id) >= row.condition_value;
    case BookTextOpenType::Understanding:
      return call.State<Rooms>().UnderstandingOf(row.type_id ? CharaId(row.type_id) : row.chara_id) >=
             row.condition_value;
    case BookTextOpenType::MainStory:
      return HasReachedEndOf(call, row.condition_value);
  }
  return false;
}

// A note is earned when all its rows are met.
std::set<BookTextId> OpenableNotes(const Call& call) {
  std::set<BookTextId> openable, barred = call.State<Book>().opened;
  for (const auto& row : call.Master<BookTextTable>().GetAllInfo())
    (IsMet(call, row) ? openable : barred).insert(row.id);
  std::erase_if(openable, [&](BookTextId id) { return barred.contains(id); });
  return openable;
}

void ReplyBook(Call& call) {
  call.Reply("can_open_text_ids", ToJson(OpenableNotes(call)));
  call.Reply("opened_text_ids", ToJson(call.State<Book>().opened));
  for (int id = 1; id <= mainCharaCount; ++id)
    call.ReplyAdd("char_progresses",
                  Json::Object({{"char_id", id},
                                {"opened_char_epi_count", EpisodeCount(call, CharaId(id))},
                                {"affection_level", AffectionLevelOf(call, CharaId(id))},
                                {"understanding_count", call.State<Rooms>().UnderstandingOf(CharaId(id))}}));
}

const Endpoint info("game/sageBookInfo", By::Player, ReplyBook);

const Endpoint open("game/openSageBookText", By::Player, [](Call& call) {
  const auto id = call.Body<BookTextId>("text_id");
  Require(call.State<Book>().opened.contains(id) || OpenableNotes(call).contains(id), "it isn't earned");
  call.State<Book>().opened.insert(id);
  ReplyBook(call);
});

// Last, for Home may have unlocked stories that earn a note.
const Hook home(
    When::Home, [](Call& call) { call.Reply("user/new_sage_book_flag", !OpenableNotes(call).empty()); }, Hook::Last);

}  // namespace

}  // namespace Server
