/*
 * Checks what happens when the server's date changes during play. A test logs in at one server
 * time, sets a later one and brings the game back to the foreground, which makes the scene manager
 * compare the days. A new day opens a dialog that holds the game until the title has come; a
 * mission, a player who hasn't logged in and a developer's switch are the exceptions.
 */
#include "data/game_data.h"
#include "engine/time.h"
#include "framework/controls/back_key_manager.h"
#include "net/api_manager.h"
#include "resources/audio_manager.h"
#include "tests/resources/game_test.h"

using namespace Manager;

namespace {

class DayChangeTest : public GameTest {
 protected:
  // The last check is static and would otherwise be carried over from the test before.
  DayChangeTest() { GameData::ResetLastCheckTime(); }
  // The server time has to be set first, because BeginDay() is given no time of its own.
  void LogInOn(DateTime time) {
    store.SetServerTime(time);
    GameData::BeginDay();
  }
};

TEST_F(DayChangeTest, TheDayBeginsAtFour) {
  // A login at 23:30 on the 5th belongs to the day that ends at 4:00 on the 6th: 3:00 is still the
  // same day, 5:00 is a new one. The same day of another month counts as new, and a clock that
  // goes back doesn't.
  const std::tuple<DateTime, DateTime, bool> cases[] = {
      {{2024, 5, 5, 2}, {2024, 5, 5, 3, 59}, false},     {{2024, 5, 5, 2}, {2024, 5, 5, 4}, true},
      {{2024, 5, 5, 23, 30}, {2024, 5, 6, 3}, false},    {{2024, 5, 5, 23, 30}, {2024, 5, 6, 5}, true},
      {{2024, 5, 5, 23, 30}, {2024, 5, 7, 0, 30}, true}, {{2024, 5, 5, 10}, {2024, 6, 5, 10}, true},
      {{2024, 5, 5, 10}, {2024, 5, 5, 9}, false},
  };
  for (const auto& [logIn, now, isNewDay] : cases) {
    LogInOn(logIn);
    store.SetServerTime(now);
    EXPECT_EQ(scenes.CheckDate(), isNewDay) << logIn.ToText("M/d H:mm") << " to " << now.ToText("M/d H:mm");
    EXPECT_FALSE(scenes.CheckDate()) << "the player has been told";
  }
}

TEST_F(DayChangeTest, ANewDayLeadsToTheTitle) {
  store.SetServerTime(DateTime(2024, 5, 5, 12));
  world.Pause(false);
  store.SetServerTime(DateTime(2024, 5, 6, 12));
  world.Pause(false);
  EXPECT_FALSE(OpenDialog()) << "nobody has logged in";
  LogInOn(DateTime(2024, 5, 6, 12));
  store.SetServerTime(DateTime(2024, 5, 7, 12));
  GoTo("Mission");
  world.Pause(false);
  EXPECT_FALSE(OpenDialog()) << "a mission is played to its end";
  GoTo("Home");
  world.Pause(false);
  ASSERT_TRUE(OpenDialog());
  scenes.FadeCurtainOut();
  Step(0.1, 5);
  // This change is under way when the button is pressed. The title must win, and since "Story"
  // never came, "Home" stays the last scene.
  scenes.LoadScene("Story");
  Press(0);
  Step(0.1, 6);
  EXPECT_EQ(scenes.actualScene, "Title") << "whatever was on its way";
  EXPECT_EQ(scenes.lastScene, "Home");
}

TEST_F(DayChangeTest, NothingGoesOnUntilTheTitleHasCome) {
  // Each way runs after the dialog has opened, so the dialog is looked up then and not here.
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"its button", [this] { OpenDialog()->CloseWindow(0); }},
      {"a tap beside it", [this] { OpenDialog()->OnClickCurtin(); }},
      {"another dialog", [this] { errors.GoToTitle(); }},
      {"it is closed by others", [this] { errors.CloseAllErrorWin(); }},
  };
  Time::SetScale(1.5f);  // a battle's
  for (const auto& [way, answer] : ways) {
    GoTo("Story");
    scenes.FadeCurtainOut();
    Step(0.1, 5);
    AudioManager::Instance()->SwitchVolume(VolumeType::Story);  // which ends first
    LogInOn(DateTime(2024, 5, 5, 12));
    scenes.LoadScene("Home");  // is cut short
    Step(0.1, 2);
    store.SetServerTime(DateTime(2024, 5, 6, 12));
    world.Pause(false);

    // Twenty steps and another scene change must move neither the game time nor the scene while
    // the question is open.
    const double now = Time::Now();
    Step(0.1, 10);
    scenes.LoadScene("Home");
    Step(0.1, 10);
    EXPECT_EQ(Time::Now(), now) << way;
    EXPECT_EQ(scenes.actualScene, "Story") << way;
    EXPECT_TRUE(scenes.DateChangeCheck()) << "no request is sent any more";

    answer();
    Step(0.1, 10);
    EXPECT_EQ(scenes.actualScene, "Title") << way;
    EXPECT_FALSE(OpenDialog()) << way;
    // At a scale of 1.5 a step of 0.1 s gives 0.15 s. A value of 0 would mean that time still
    // stands, 0.1 that the battle's speed was lost.
    EXPECT_GT(Time::Delta(), 0.1f) << way;
  }
}

TEST_F(DayChangeTest, WhileTheGameAsksWhetherToQuitOnlyItsTimeStandsStill) {
  GoTo("Story");
  LogInOn(DateTime(2024, 5, 5, 12));
  // The quit window stops the game time but not a scene change. The day's dialog then comes in its
  // place, and its button must leave neither a window nor a halted clock.
  BackKeyManager::ShowQuitWindow();
  const double now = Time::Now();
  GoTo("Home");
  EXPECT_EQ(scenes.actualScene, "Home") << "a change on its way isn't lost";
  store.SetServerTime(DateTime(2024, 5, 6, 12));
  world.Pause(false);
  Step(0.1, 4);
  EXPECT_EQ(TextOf("Text"), "日付が変わりました\nタイトルへ戻ります");
  EXPECT_EQ(Time::Now(), now);
  Press(0);
  Step(0.1, 6);
  EXPECT_EQ(scenes.actualScene, "Title");
  EXPECT_FALSE(OpenDialog()) << "nobody is asked any more";
  EXPECT_GT(Time::Now(), now);
}

TEST_F(DayChangeTest, DevelopersMayStay) {
  ApiManager::Instance()->dev_ignore_date_change_window = true;
  LogInOn(DateTime(2024, 5, 5, 12));
  store.SetServerTime(DateTime(2024, 5, 6, 12));
  EXPECT_FALSE(scenes.DateChangeCheck());
  // The new day is noted even though nobody is told, with 4:00 as its beginning.
  EXPECT_EQ(GameData::lastCheckTimeDay, DateTime(2024, 5, 6, 4));
}

}  // namespace
