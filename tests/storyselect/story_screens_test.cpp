// The pages and windows that the sample content doesn't reach, in the running game and on both screens.
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "engine/draw/image.h"
#include "events/reprint/event_story_sort_button.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "storyselect/event/event_story_pages.h"
#include "storyselect/story_select_screen.h"
#include "tests/data/sheets.h"
#include "tests/engine/picture.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"
#include "util/storage/settings.h"

namespace {

using namespace Manager;
using Home::StorySelectScreenController;

// Plays the game against its server as a player would, by names and texts on the screen. The
// parameter is the screen's height. The tests prepare the server's state before OpenLibrary and
// change the game's own tables after it, before the chapter is opened.
class StoryScreensTest : public PlayerTest, public StoryGame, public testing::WithParamInterface<int> {
 protected:
  StoryScreensTest() {
    world.renderer->ShowIn(std::make_shared<RenderTexture>(720, GetParam()));
    world.renderer->paintsNothing = true;
  }

  static DataManager& Store() { return *DataManager::Instance(); }
  void Arrange(const std::function<void(Server::Call&)>& rule) { servers.Game().Arrange(uid, rule); }
  // Replaces all that is unlocked of this type in the server's state.
  void Unlock(StoryType type, Server::Stories::Ids ids) {
    Arrange([&](Server::Call& call) { call.State<Server::Stories>().unlocked[type] = ids; });
  }
  void OpenLibrary() {
    GoHome();
    Tap("Tabs/Story");
    See("Pages/Main");
    player.Wait(1);
  }
  // Goes straight to the chapter, without the list of chapters. The library must be open, or at(0)
  // throws.
  void OpenChapter(int id) {
    Home::OpenEventScenarios(*world.Scene().GetAllInChildren<StorySelectScreenController>().at(0), id);
    player.Wait(1);
  }
  static void SetType(int event, EventType type) {
    Fill(Store().eventDataTable, {{std::to_string(event), "1", std::to_string(int(type)), "", "", "30"}});
  }
  // Event 900 runs from yesterday to tomorrow as the reprint of the given event. The times come
  // from the store's clock, so they hold whatever day the game believes it is.
  static void Reprint(int event, EventType type) {
    const DateTime now = Store().GetAcutalServerTime();
    Fill(Store().eventDataTable,
         {{"900", "1", std::to_string(int(type)), "", "", "30"}, {std::to_string(event), "1", "2", "", "", "30"}});
    Store().event_info->list = {{.eventId = EventId(900),
                                 .replay_event_id = EventId(event),
                                 .eventType = type,
                                 .actualTopInfo = {.end_time = now.AddDays(1), .prepare_end_time = now.AddDays(-1)}}};
  }

  // An object's name, or a Japanese text.
  static Walks::Target TargetOf(const std::string& word) { return {word, uint8_t(word[0]) > 127}; }
  // A failed search becomes a test failure that also shows the texts on the screen. It leaves just
  // this helper, so the test goes on with its next step.
  void Tap(const std::string& word) { ASSERT_NO_THROW(player.Tap(TargetOf(word))) << word << Walks::TextOnScreen(); }
  void See(const std::string& word) { ASSERT_NO_THROW(player.See(TargetOf(word))) << word << Walks::TextOnScreen(); }
  // The wait lets movements end first. The height is in the name, as in library_rally_1280, so
  // that the two screens don't overwrite each other's pictures.
  void Picture(const std::string& name, double after = 0.6) {
    player.Wait(after);
    Render(world, 720, GetParam(), fmt::format("library_{}_{}", name, GetParam()));
  }

  const std::string past = "2025/8/10 21:00:00";
};

TEST_P(StoryScreensTest, ARallyListsItsCategoriesAndLeadsToItsShop) {
  // 11 and 12 lie in the first category and 31 in the second tab; 13 and 21 stay locked.
  Unlock(StoryType::StoryRally, {11, 12, 31});
  OpenLibrary();
  SetType(101, EventType::StoryRallyEvent);
  Fill(Store().eventStoryRallyScenarioCategoryTable,
       {{"1", "101", "1", "港の道", ""}, {"2", "101", "2", "森の道", ""}});
  const auto story = [](std::string id, std::string tab, std::string category, std::string title) {
    return std::vector<std::string>{id, "1", "101", tab, category, title, "scenario_event_101-1", "", ""};
  };
  // Story 31 has no category, so the second tab shows it without a choice.
  Fill(Store().eventStoryRallyScenarioTable,
       {story("11", "1", "1", "船出の朝"), story("12", "1", "1", "かもめの案内"), story("13", "1", "1", "灯台まで"),
        story("21", "1", "2", "木もれ日"), story("31", "2", "", "夜ふかしの厨房")});
  OpenChapter(1);
  See("Slot11/New");
  Picture("rally");
  Tap("Categories/Choice2");
  // A locked rally story can't be opened with event keys, and its window says so.
  Tap("Slot21/Story");
  See("イベスト開放キーは使用できません");
  player.GoBack();
  Tap("Tab2");
  See("Slot31");
  Picture("rally_peek");
  Tap("Side/Shop");
  See("交換可能なストーリーです");
  Picture("rally_shop");
  // The shop's button must lead to where the event's story is on offer.
  Tap("ショップへ");
  See("星まつりの夜に 第1話");
}

TEST_P(StoryScreensTest, DuoDialoguesAndReprintsExplainThemselves) {
  Unlock(StoryType::DevereruDuoDialogue, {1});
  // Three keys, with dialogue 1 already open, pay the two for dialogue 2. The one left is too
  // little for dialogue 3, so the offer below ends at 幕あいに.
  Arrange([](Server::Call& call) { call.Grant(ItemID(16), 3); });
  OpenLibrary();
  SetType(105, EventType::DevereruEvent);
  Fill(Store().devereruDuoDialogueTitleTable, {{"1", "1", "105", "1", "1", "開演まえ", "1", past},
                                               {"2", "1", "105", "2", "1", "幕あいに", "2", past},
                                               {"3", "1", "105", "3", "1", "終演のあと", "2", past}});
  OpenChapter(6);
  Tap("Tab4");
  See("Slot1/New");
  Picture("duo");
  Tap("OpenAll");
  See("幕あいにまで開放しますか");
  player.GoBack();

  // From here chapter 1 belongs to an event that is being reprinted.
  Reprint(101, EventType::replayEvent);
  OpenChapter(1);
  Tap("Slot1011/Story");
  See("復刻開催中");
  Picture("reprint");
  // Ticking this keeps the notice from coming back. Behind it waits the question about the key,
  // which is cancelled; the next story's tap must then reach that question.
  Tap("Never");
  Tap("閉じる");
  Tap("キャンセル");
  Tap("Slot1012/Story");
  See("この話を開放しますか");
}

TEST_P(StoryScreensTest, TheFirstAnniversaryLeadsToTheMainStory) {
  OpenLibrary();
  // Chapter 1 is turned into one of event 24, whose background, music and logo may be missing
  // here.
  for (const char* file : {"event_main_bg_24", "event_bgm_24", "scenario_event_logo_24"}) AllowError(file);
  // The notice must count as not yet shown, whatever was saved before.
  Util::SaveInt(Util::PPKeys::ShowMainStoryMovePopup, 0);
  Fill(Store().event_scenario_chapter_table, {{"1", "1", "", "24", past, "1", "1"}});
  Fill(Store().event_scenario_table, {{"241", "1", "あて先は空", "24", "30", "0", "1", "12", "1", past}});
  OpenChapter(1);
  Tap("閉じる");
  OpenChapter(1);  // without the notice, which would take the tap
  Tap("Slot241/Story");
  // The locked story of this event offers a way to the main story instead of an unlock.
  See("第1.5部へ移動しますか");
  Picture("anniversary");
  Tap("移動する");
  See("Part2");
}

TEST_P(StoryScreensTest, FiveHundredFavouritesLeaveNoRoomUntilOneGoes) {
  Arrange([](Server::Call& call) {
    auto& favorites = call.State<Server::Stories>().favorites;
    // Two main stories and 498 character stories make 500. The character ids run through 11, 21
    // and so on to 91 and repeat, since just the number matters; with two in the list the next is
    // 2 * 10 + 11 = 31.
    for (int id : {1, 2}) favorites.push_back({StoryType::MainStory, id});
    while (favorites.size() < 500) favorites.push_back({StoryType::Kyara, int(favorites.size()) % 9 * 10 + 11});
  });
  OpenLibrary();
  Tap("Pages/Favorites");
  // Going back from the first page comes round to the last, and the step forward returns to the
  // first.
  Tap("Pager/Previous");
  player.See({"Pager/Page"}, "5 / 5");
  Tap("Pager/Next");
  Picture("pager");
  Tap("Area/Back");
  Tap("Pages/Main");
  Tap("Part1");
  Tap("Slot3/Star");
  See("お気に入り数が上限に達している");
  Picture("limit");
  player.GoBack();
  // Story 1 is a favourite, so its star takes it out and leaves 499. Then story 3 fits and must
  // stand last, which the server's list confirms after the chapter is left.
  Tap("Slot1/Star");
  Tap("Slot3/Star");
  Tap("Area/Back");
  See("Part1");
  Arrange([](Server::Call& call) {
    const auto& favorites = call.State<Server::Stories>().favorites;
    EXPECT_EQ(favorites.size(), 500);
    EXPECT_EQ(favorites.back().id, 3);
  });
}

TEST_P(StoryScreensTest, ALockedLoveStoryAndTheButtonForLockedStoriesTellWhatHolds) {
  Arrange([](Server::Call& call) { AddCard(call, CardId(69)); });
  OpenLibrary();
  // The love story of character 1 asks for level 6, which a newly added card doesn't bring.
  Fill(Store().love_scenario_table, {{"19", "1", "夕食のあとで", "1", "6", "12", "1"}});
  Tap("Pages/Chara");
  Tap("Chara1");
  Tap("Tabs/Love");
  Tap("Slot19/Story");
  See("親愛度を\n6まで上げる");
  Picture("love_locked");
  player.GoBack();

  // The button is put among the windows directly, as its text is all that is looked at.
  Instantiate<Home::EventStorySortButton>(&StorySelectScreenController::Windows()).SetSortText(false, true);
  See("イベスト・掛け合い\n未開放OFF");
}

// Both screens are 720 wide, and the height becomes part of the test's name.
INSTANTIATE_TEST_SUITE_P(, StoryScreensTest, testing::Values(1280, 1559), testing::PrintToStringParamName());

}  // namespace
