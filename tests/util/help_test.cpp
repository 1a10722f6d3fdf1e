/*
 * Checks which help pages belong to a screen, an event or a help window, and how web addresses and
 * the parameters of an inquiry are put together. Tests fill the master tables by hand and name the
 * running event with Run. The functions of Util read both through the DataManager, so a test can
 * change the situation between two calls. HelpPages returns image names in the order of display,
 * and OpenHelpWindow turns such a list into a window.
 */
#include "resources/help.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/home/help_tables.h"
#include "data/home/home_news_image_info.h"
#include "data/items/shouguo_table.h"
#include "data/player/player_main_info.h"
#include "framework/windows/slide_win_controller.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/core/scripted_transport.h"
#include "tests/data/sheets.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;
using Util::HelpPages;
using Util::HelpType;

class HelpTest : public PlayerTest {
 protected:
  // Replaces the whole list, so exactly one event is running afterwards.
  void Run(EventMainInfo event) { data.event_info->list = {event}; }

  DataManager& data = Object::Create("Data").Add<DataManager>();
};

TEST_F(HelpTest, EachScreenHasItsPages) {
  const auto training = HelpPages(HelpType::Ikusei);
  EXPECT_EQ(training.size(), 13u);
  EXPECT_EQ(training[10], "help_ikuseichu_11");
  // The numbers in the names have gaps: index 10 is page 11, but index 11 is page 14.
  EXPECT_EQ(training[11], "help_ikuseichu_14");
  EXPECT_THAT(HelpPages(HelpType::IkuseiSkill), ElementsAre("help_ikuseichu_8"));
  EXPECT_THAT(HelpPages(HelpType(3)), IsEmpty());
  Run({.eventId = EventId(123)});
  // The event's id becomes part of each name, and page 9 is left out.
  EXPECT_THAT(HelpPages(HelpType::BattleEvent),
              ElementsAre("help_ev_123_6", "help_ev_123_7", "help_ev_123_8", "help_ev_123_10"));
  data.home_news_image_info->unread_image_name = {"news_2", "news_1"};
  EXPECT_THAT(HelpPages(HelpType::HomeLogin), ElementsAre("news_2", "news_1"));
}

TEST_F(HelpTest, EventsBringTheirOwnPages) {
  // For event 7 the "2" gives the number of pages and "2#1" their order on the event's top screen,
  // so Event shows 1, 2 and EventTop 2, 1. Event 8 has neither and shows nothing there.
  Fill(data.eventTable, {{"7", "1", "霧の港", "2029/1/1", "2029/1/1", "2030/1/1", "", "2", "2#1"},
                         {"8", "1", "", "2029/1/1", "2029/1/1", "2030/1/1"}});
  Fill(data.multipleReplayHelpTable, {{"3", "1", "", "fog"}, {"3", "1", "", "bell"}, {"4", "1", "", "ice"}});
  // "2#9" picks from the help rows of replay 3 by position, counted from one: the second is
  // "bell", and the ninth does not exist and is dropped.
  Fill(data.multipleReplayDataTable, {{"3", "1", "5", "", "", "", "2#9"}});
  Run({.eventId = EventId(7)});
  EXPECT_THAT(HelpPages(HelpType::Event), ElementsAre("help_ev_7_1", "help_ev_7_2"));
  EXPECT_THAT(HelpPages(HelpType::EventTop), ElementsAre("help_ev_7_2", "help_ev_7_1"));
  Run({.eventId = EventId(8)});
  EXPECT_THAT(HelpPages(HelpType::EventTop), IsEmpty());
  // The event is still number 7, but its type makes the replay's pages take the place of the
  // event's own.
  Run({.eventId = EventId(7),
       .multiple_replay_id = MultipleReplayEventId(3),
       .eventType = EventType::multipleReplayEvent});
  EXPECT_THAT(HelpPages(HelpType::Event), ElementsAre("fog", "bell"));
  EXPECT_THAT(HelpPages(HelpType::EventTop), ElementsAre("bell")) << "there is no ninth";
}

TEST_F(HelpTest, WindowsShowThePagesOfTheMasterData) {
  // The third column sorts the pages, whatever the order of the rows. The last marks those that
  // remain when the second argument is true, which drops "third".
  Fill(data.help_window_table, {{"5", "1", "2", "second", "1"},
                                {"5", "1", "1", "first", "1"},
                                {"5", "1", "3", "third", "0"},
                                {"6", "1", "1", "other", "0"}});
  EXPECT_THAT(HelpPages(HelpWindowId(5)), ElementsAre("first", "second", "third"));
  EXPECT_THAT(HelpPages(HelpWindowId(5), true), ElementsAre("first", "second"));

  int closed = 0;
  // No row belongs to window 7, so nothing opens and the callback runs at once; whoever waits for
  // the closing is not left hanging.
  Util::OpenHelpWindow(HelpWindowId(7), Unowned{[&] { ++closed; }});
  EXPECT_EQ(closed, 1);
  const ScriptedTransport network;
  Object::Create("Scenes").Add<SceneManager>();
  Object::Create("Errors").Add<ErrorManager>();
  Object::Create("Resources").Add<ResourceManager>().SetDevS3Token(DateTime::Max);
  Util::OpenHelpWindow(HelpType::Mission, Unowned{[&] { ++closed; }});
  // Still 1: with pages to show, the callback waits until the player closes the window.
  EXPECT_EQ(closed, 1);
  Step();
  EXPECT_THAT(data.object.GetAllInChildren<SlideWinController>(), testing::SizeIs(1));
}

TEST_F(HelpTest, PagesOfTheWebMayBeReplaced) {
  // The second column switches a row on. Thus "c" becomes "d", while the row for "a" is off and
  // changes nothing. Only the last part of a path is exchanged.
  Fill(data.web_view_table, {{"", "1", "c", "d"}, {"", "0", "a", "b"}});
  EXPECT_EQ(Util::GetURLFromHTMLName("a/b/c"), "http://127.0.0.1:8700/content/HTML/a/b/d.html");
  EXPECT_EQ(Util::GetURLFromHTMLName("a"), "http://127.0.0.1:8700/content/HTML/a.html");
}

TEST_F(HelpTest, InquiriesTellWhoAsks) {
  Util::SetUid("u 1");
  // Before the player's data are there, the parameters begin with the system and leave out the
  // name.
  EXPECT_THAT(Util::GetInquryURLParam(1), StartsWith("os="));
  EXPECT_THAT(Util::GetInquryURLParam(1), HasSubstr("&uid=u%201"));

  // Members not named here take their defaults, which is where birth_month=0 comes from.
  data.main_info = {.LastName = "灯台", .NickName = "a&b", .friend_id = "f1", .title_id = ShougouId(2)};
  Fill(data.shougou_table, {{"2", "1", "", "船長", "", "1", "", "", "0"}});
  EXPECT_THAT(Util::GetInquryURLParam(1),
              StartsWith("name=a%26b&last_name=%E7%81%AF%E5%8F%B0&first_name=&birth_month=0"));
  EXPECT_THAT(Util::GetInquryURLParam(1), Not(HasSubstr("friend_id")));
  EXPECT_THAT(Util::GetInquryURLParam(2), HasSubstr("&gender=%E5%A5%B3&"));
  // The title is looked up by title_id 2 in the table filled above, giving 船長 in encoded form. The
  // friend id appears for kind 2 only, not for kind 1.
  EXPECT_THAT(Util::GetInquryURLParam(2), HasSubstr("&title=%E8%88%B9%E9%95%B7&friend_id=f1&transfer_id=&os="));
}

}  // namespace
