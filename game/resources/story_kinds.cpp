/*
 * Answers the same questions about stories of different kinds: title, script, whether a story is
 * unlocked or read, and which comes next. A table holds one row of functions for each kind, and
 * KindOf finds the row by type. The functions look up their rows in the data store and the
 * player's progress at each call, so nothing is cached here. JudgeEnd combines the answers when a
 * story ends. Throughout, 0 as the next id means that there is none.
 */
#include "resources/story_kinds.h"

#include "core/text.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/master/rows.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/scenario_select_info.h"
#include "data/training/episode_tables.h"
#include "data/training/resin_tables.h"

using namespace Manager;

namespace story {

namespace {

using IkuseiData::IkuEpiId;
using Screen = StoryKind::Screen;

const HomeData::ScenarioSelectInfo& Status() { return *Store().scenario_select_info; }
const HomeScreenDisplayInfo& HomeScreens() { return *Store().homeScreenDisplayInfo; }

// Returns the story's position, counted from 1, or 0 if it isn't in the list.
int PositionIn(const auto& rows, int id) {
  const auto row = std::ranges::find_if(rows, [id](const auto& one) { return one.id == id; });
  return row == rows.end() ? 0 : int(row - rows.begin()) + 1;
}

// A position counted from 1 is also the index of the following row. In a list with the ids 10, 20,
// 30, id 20 has position 2 and rows[2] is 30. Id 30 has position 3, which equals the size, and
// gives 0, as does an id that isn't in the list.
int IdAfter(const auto& rows, int id) {
  const int position = PositionIn(rows, id);
  return position > 0 && position < std::ssize(rows) ? rows[size_t(position)].id : 0;
}

// ---- the main story

const auto& Main(int id) { return Store().main_scenario_table->GetSingleScenario(id); }
int NextMain(int id) {
  const int next = Store().main_scenario_table->GetNextChapterId(id);
  // The lookup must return the very row that was asked for, which rules out an id without a story.
  // The next story must also be unlocked and belong to the same part, so reading on stops at the
  // end of a part.
  return Main(next).id == next && Status().MainIsUnlock(next) && PartOf(next) == PartOf(id) ? next : 0;
}

// ---- characters

const auto& Card(int id) { return Store().chara_scenario_table->GetSingleScenario(id); }

// Finds the following number and the last unlocked row in one pass, then compares their ids, so it
// relies on ids that rise along the list. With 101 and 102 unlocked out of 101 to 103, 101 leads
// to 102, but 102 gives 0 because 103 is above 102.
int NextOfCard(int id) {
  int next = 0, lastUnlocked = 0;
  for (const auto& row : Store().chara_scenario_table->GetScenarioListByCardId(Card(id).chara_id, Card(id).cardId)) {
    if (row.num == Card(id).num + 1) next = row.id;
    if (Status().CharaStoryIsUnlocked(row.id)) lastUnlocked = row.id;
  }
  // After the last story `next` is still 0, and 0 is returned.
  return next <= lastUnlocked ? next : 0;
}

const auto& Manga(int id) { return Store().mission_character_manga_table->GetSingleScenario(id); }

const auto& Love(int id) { return Store().love_scenario_table->GetSingleScenario(id); }
const auto& LoveSeries(int id) { return Store().love_scenario_table->GetScenarioChapterList(Love(id).key_chara_id); }

// Unlike NextOfCard, this asks about the following story itself; if that one is locked or missing,
// the result is 0.
int NextOfLove(int id) {
  for (const auto& row : LoveSeries(id))
    if (row.no == Love(id).no + 1 && Status().AffectionStoryIsUnlocked(row.id)) return row.id;
  return 0;
}

// ---- training episodes

const auto& Episode(int id) { return Store().iku_epi_table->GetInfo(IkuEpiId(id)); }

// An event's episodes form one series. Other episodes belong to the series of the spot that lists
// them, which has to be searched for, as the episode isn't asked for its spot. An episode that no
// spot lists gets an empty series.
std::vector<IkuEpiId> EpisodeSeries(int id) {
  std::vector<IkuEpiId> series;
  if (Episode(id).event_id != EventId{}) {
    for (const auto& row : Store().iku_epi_table->GetInfoListByEventId(Episode(id).event_id)) series.push_back(row.id);
    return series;
  }
  // `series` is overwritten for each spot and returned as soon as it contains the episode.
  for (const auto& [spotId, spot] : Store().resin_table->GetAllResinData())
    if (series = spot.resin_main_epi(); std::ranges::find(series, IkuEpiId(id)) != series.end()) return series;
  return {};
}

// The next episode of the series that a training run has shown before; only those can be replayed.
int NextEpisode(int id) {
  const std::vector<IkuEpiId> series = EpisodeSeries(id);
  auto next = std::ranges::find(series, IkuEpiId(id));
  // In a series 7, 8, 9, episode 7 leads to 8, and 9 to the end. An episode that its series lacks
  // is followed by the first one; with an empty series that is the end too.
  next = next == series.end() ? series.begin() : next + 1;
  // The end has to be ruled out before `next` is read.
  return next != series.end() && Status().CheckResinEpiRead(int(*next)) ? int(*next) : 0;
}

StoryName EpisodeName(int id) {
  const auto& episode = Episode(id);
  // Titles of this type carry their number in the text, so it is parsed out; the others are taken
  // whole.
  return episode.type == Ikusei::EpisodeType::SpotMain ? ParseSpotTitle(episode.title) : StoryName{episode.title};
}

// ---- events

const auto& EventStory(int id) { return Store().event_scenario_table->GetSingleScenario(id); }
const auto& EventSeries(int id) {
  return Store().event_scenario_table->GetScenarioChapterList(EventStory(id).event_id);
}
// Lent stories can be read during a campaign without being unlocked for good.
bool IsLentEventStory(int id) {
  return Status().EventCampaignIsUnlocked(id) || Status().WelcomeCampaignIsUnlocked(id, false);
}

// Offers the next story if the player has it for good, or if both this one and the next are lent.
// A story that isn't lent therefore doesn't lead into one that is merely lent. After the last
// story `next` is 0, and both outcomes give 0.
int NextOfEvent(int id) {
  const int next = IdAfter(EventSeries(id), id);
  const bool isOwned = Status().EventStoryIsUnlocked(next) && !Status().EventStoryIsTimedOpen(next);
  return isOwned || (IsLentEventStory(id) && IsLentEventStory(next)) ? next : 0;
}

int NextOfLogin(int id) {
  const int next = Store().login_story_table->GetNextId(id);
  const bool areLent = Status().LoginStoryCampaignIsUnlocked(id) && Status().LoginStoryCampaignIsUnlocked(next);
  // Reads as (unlocked || areLent) ? next : 0. As with events, a loan counts only if it covers
  // both stories.
  return Status().LoginStoryIsUnlocked(next) || areLent ? next : 0;
}

const auto& Caulis(int id) { return Store().caulis_scenario_table->GetSingleCaulisScenario(id); }

int NextOfCaulis(int id) {
  const int next = IdAfter(Store().caulis_scenario_table->GetCaulisScenarioChapterList(Caulis(id).event_id), id);
  // A next story is offered just when the player came from the list of these stories, not when one
  // is played from another screen.
  return Status().CaulisStoryIsUnlocked(next) && HomeScreens().GetStoryScreenName() == Screen::CaulisStory ? next : 0;
}

const auto& RallyStory(int id) {
  // An id without a row gives an empty one, so the functions in the table can read its fields
  // without a check.
  return OrEmpty(Store().eventStoryRallyScenarioTable->GetStoryRallyScenarioInfoById(id));
}

// Turns a member function of ScenarioSelectInfo into a function for the table.
template <auto question, class Id = int>
bool Ask(int id) {
  // The question is a template argument, so each use is a plain function of an int, without
  // captures. Id converts the int for questions that take a type of their own, such as
  // MissionCharaId.
  return (Status().*question)(Id(id));
}
using Info = HomeData::ScenarioSelectInfo;

// The order of the rows is free, since KindOf searches by type, but a type should appear once
// because the first match wins. Members left out keep the defaults of StoryKind. JudgeEnd calls
// Next without a check, also for StoryRally, which sets none here, so it relies on a default that
// can be called.
const StoryKind kinds[] = {
    {.type = StoryType::MainStory,
     .Name = [](int id) { return StoryName{Main(id).title, Main(id).num}; },
     .ScriptName = [](int id) { return Store().main_scenario_table->GetSingleScenarioScriptName(id); },
     .IsUnlocked = Ask<&Info::MainIsUnlock>,
     .IsRead = Ask<&Info::MainIsRead>,
     .Next = NextMain,
     .FirstReadReward = [](int id) { return Main(id).rewardGroupid; },
     .screen = Screen::MainStory,
     .campaign = CampaignType::OpenMainStory},
    {.type = StoryType::Kyara,
     .Name = [](int id) { return StoryName{Card(id).sub_title, Card(id).num}; },
     .ScriptName = [](int id) { return fmt::format("scenario_card_{}-{}", int(Card(id).cardId), Card(id).num); },
     .IsUnlocked = Ask<&Info::CharaStoryIsUnlocked>,
     .IsRead = Ask<&Info::CharaStoryIsRead>,
     .Next = NextOfCard,
     .FirstReadReward = [](int id) { return Card(id).rewardGroupid; },
     .screen = Screen::CardStory},
    {.type = StoryType::Manga,
     .Name = [](int id) { return StoryName{Manga(id).title}; },
     .IsUnlocked = Ask<&Info::MangaStoryIsUnlocked, MissionCharaId>,
     .IsRead = Ask<&Info::MangaStoryIsRead, MissionCharaId>,
     .FirstReadReward = [](int id) { return Manga(id).rewardGroupid; }},
    {.type = StoryType::Event,
     .Name = [](int id) { return StoryName{EventStory(id).sub_title, PositionIn(EventSeries(id), id)}; },
     .ScriptName =
         [](int id) {
           // The script is named after the story's place in its event, not its id: the third story
           // of event 12 is "scenario_event_12-3". A row put in between would shift the names of
           // those behind it.
           return fmt::format("scenario_event_{}-{}", int(EventStory(id).event_id), PositionIn(EventSeries(id), id));
         },
     .IsUnlocked = Ask<&Info::EventStoryIsUnlocked>,
     .IsRead = Ask<&Info::EventStoryIsRead>,
     .Next = NextOfEvent,
     .FirstReadReward = [](int id) { return EventStory(id).rewardGroupId; },
     .screen = Screen::EventStory,
     .campaign = CampaignType::OpeenEventStory},
    {.type = StoryType::Ikusei,
     .Name = EpisodeName,
     .ScriptName = [](int id) { return fmt::format("iku_epi_{}", id); },
     .IsUnlocked = Ask<&Info::CheckResinEpiRead>,
     .IsRead = Ask<&Info::CheckResinEpiRead>,
     .Next = NextEpisode,
     .screen = Screen::IkuseiStory},
    {.type = StoryType::Love,
     .Name = [](int id) { return StoryName{Love(id).sub_title, PositionIn(LoveSeries(id), id)}; },
     .ScriptName = [](int id) { return fmt::format("scenario_love_{}-{}", int(Love(id).key_chara_id), Love(id).no); },
     .IsUnlocked = Ask<&Info::AffectionStoryIsUnlocked>,
     .IsRead = Ask<&Info::AffectionStoryIsRead>,
     .Next = NextOfLove,
     .FirstReadReward = [](int id) { return Love(id).reward_group_id; },
     .screen = Screen::LoveStory},
    {.type = StoryType::LoginStory,
     .Name = [](int id) { return StoryName{Store().login_story_table->GetSingleLoginStoryInfo(id).title}; },
     .ScriptName = [](int id) { return fmt::format("scenario_login_{}", id); },
     .IsUnlocked = Ask<&Info::LoginStoryIsUnlocked>,
     .IsRead = Ask<&Info::LoginStoryIsRead>,
     .Next = NextOfLogin,
     .screen = Screen::LoginStory,
     .campaign = CampaignType::OpeenEventStory},
    {.type = StoryType::Caulis,
     .Name = [](int id) { return StoryName{Caulis(id).sub_title}; },
     .ScriptName = [](int id) { return Store().caulis_scenario_table->GetCaulisScriptName(id); },
     .IsUnlocked = Ask<&Info::CaulisStoryIsUnlocked>,
     .IsRead = Ask<&Info::CaulisStoryIsRead>,
     .Next = NextOfCaulis,
     .screen = Screen::CaulisStory,
     .campaign = CampaignType::OpeenEventStory},
    {.type = StoryType::MiniConversation,
     .Name = [](int id) { return StoryName{Store().caulisMiniTalkTable->GetInfo(id).sub_title}; },
     .IsUnlocked = Ask<&Info::MiniTalkIsUnlocked>,
     .IsRead = Ask<&Info::MiniTalkIsRead>},
    {.type = StoryType::DevereruDuoDialogue,
     .Name = [](int id) { return StoryName{OrEmpty(Store().devereruDuoDialogueTitleTable->GetInfo(id)).title_text}; },
     .IsUnlocked = Ask<&Info::DevereruDuoDialogueIsUnlocked>,
     .IsRead = Ask<&Info::DevereruDuoDialogueIsRead>,
     .screen = Screen::DevereruDuoDialogue},
    {.type = StoryType::StoryRally,
     .Name = [](int id) { return StoryName{RallyStory(id).Title}; },
     .ScriptName = [](int id) { return RallyStory(id).ScriptName; },
     .IsUnlocked = Ask<&Info::StoryRallyScnarioIsUnlocked>,
     .IsRead = Ask<&Info::StoryRallyScnarioIsRead>,
     .screen = Screen::StoryRallyStory}};

}  // namespace

const StoryKind& KindOf(StoryType type) {
  // Static, because a reference to it is returned for a type without a row.
  static const StoryKind unlisted;
  const auto kind = std::ranges::find(kinds, type, &StoryKind::type);
  return kind == std::end(kinds) ? unlisted : *kind;
}

// Training episodes of an event have lists of their own, split into main and other episodes; all
// else uses the screen in the table.
Screen ListOf(StoryType type, int id) {
  if (type != StoryType::Ikusei || Episode(id).event_id == EventId{}) return KindOf(type).screen;
  return Episode(id).type == Ikusei::EpisodeType::SpotMain ? Screen::SpecialIkuseiMainStory
                                                           : Screen::SpecialIkuseiSubStory;
}

// Kinds that don't belong to one character give an empty id.
CharaId CharacterOf(StoryType type, int id) {
  if (type == StoryType::Kyara) return Card(id).chara_id;
  if (type == StoryType::Love) return Love(id).key_chara_id;
  return type == StoryType::Ikusei ? Episode(id).chara_id : CharaId{};
}

const StorySelectData::MainScenarioChapterTable::MainScenarioChapter& ChapterOf(int mainStoryId) {
  return Store().main_scenario_chapter_table->GetSingleScenarioChapter(Main(mainStoryId).chapterId);
}

// Works out what is to be known at the end of a story: whether it had been read, what comes next
// and whether it was lent. The steps depend on their order: the table's answers come first and are
// then narrowed for events, Caulis and favourites.
StoryEnd JudgeEnd(StoryType type, int id) {
  // For these an empty result is returned at once. A login story belongs here unless it was opened
  // from the story selection.
  const bool isReportedElsewhere = type == StoryType::Manga || type == StoryType::MiniConversation ||
                                   type == StoryType::DevereruDuoDialogue ||
                                   (type == StoryType::LoginStory && !HomeScreens().IsMoveStorySelect());
  if (isReportedElsewhere) return {};
  StoryEnd end{.is_read = KindOf(type).IsRead(id), .next = KindOf(type).Next(id)};
  if (type == StoryType::Event) {
    end.isWelcomeReading = Status().WelcomeCampaignIsUnlocked(id, true);
    // A story read through the welcome campaign counts as unread here even if the player's
    // progress says otherwise.
    end.is_read &= !end.isWelcomeReading;
    end.is_campaign = IsLentEventStory(id);
  }
  // The event itself plays its prologue before the story is unlocked, which doesn't count as read.
  if (type == StoryType::Caulis) end.is_read &= KindOf(type).IsUnlocked(id);
  // `next` follows the story's own series, which isn't the order of the favourites, so none is
  // offered there.
  if (HomeScreens().GetStoryScreenName() == Screen::Favorite) end.next = 0;
  return end;
}

static std::string WithPlainDigits(std::string_view text) {
  std::string plain(text);
  // `digit` counts along with the list, so the wide digits must stay in the order from 0 to 9.
  // "１２" becomes "12".
  for (int digit = 0; const std::string_view wide : {"０", "１", "２", "３", "４", "５", "６", "７", "８", "９"})
    plain = Strings::Replace(plain, wide, std::to_string(digit++));
  return plain;
}

StoryName ParseSpotTitle(std::string_view title) {
  // Kept in a variable because the pieces are views into it; the name is copied out of them at the
  // end.
  const std::string spaced = Strings::Replace(title, "　", " ");
  std::vector<std::string_view> pieces = Strings::Split(spaced, " ");
  // Two spaces in a row leave an empty piece, which would otherwise be taken for the number.
  std::erase(pieces, "");
  const std::string last = pieces.size() > 1 ? WithPlainDigits(pieces[1]) : "";
  // Without "話", find gives npos and substr keeps the whole piece, so "森 3" yields 3 as well.
  const std::optional<int> number = Strings::ToInt(last.substr(0, last.find("話")));
  return number ? StoryName{std::string(pieces[0]), *number} : StoryName{std::string(title)};
}

}  // namespace story
