#include "data/account/title_info.h"
#include "data/game_data.h"
#include "net/api_manager.h"
#include "tests/resources/game_test.h"

using namespace Manager;

namespace {

class DayChangeTest : public GameTest {
 protected:
  DayChangeTest() { GameData::ResetLastCheckTime(); }
  void SetTime(int day, int hour, int minute = 0) { store.SetServerTime(DateTime(2024, 5, day, hour, minute)); }
};

TEST_F(DayChangeTest, TheDayBeginsAtFour) {
  struct Check {
    int day, hour, minute;
    bool isNewDay;
  };
  const std::vector<Check> days[] = {
      {{5, 2, 0, false}, {5, 3, 59, false}, {5, 4, 0, true}, {5, 4, 1, false}, {6, 3, 59, false}, {6, 9, 0, true}},
      {{5, 23, 0, false}, {6, 3, 0, false}, {6, 5, 0, true}, {6, 23, 0, false}, {7, 0, 0, false}, {9, 4, 0, true}},
      {{5, 10, 0, false}, {5, 9, 0, false}, {5, 23, 0, false}},
  };
  for (const auto& checks : days) {
    GameData::ResetLastCheckTime();
    for (const auto& [day, hour, minute, isNewDay] : checks) {
      SetTime(day, hour, minute);
      EXPECT_EQ(scenes.CheckDate(), isNewDay) << day << ", " << hour << ":" << minute;
    }
  }
}

TEST_F(DayChangeTest, ANewDayLeadsToTheTitle) {
  world.Pause(false);
  EXPECT_EQ(GameData::lastCheckTimeHour, GameData::noSetLastCheckTimeHour) << "only the server knows the time";
  store.title_info->master_name = "master";
  SetTime(5, 12);
  world.Pause(false);
  SetTime(6, 12);
  GoTo("Mission");
  world.Pause(false);
  EXPECT_FALSE(OpenDialog()) << "a mission is played to its end";
  GoTo("Home");
  world.Pause(false);
  ASSERT_TRUE(OpenDialog());
  EXPECT_FALSE(scenes.DateChangeCheck()) << "the player has been told";
  scenes.FadeCurtainOut();
  Step(0.1, 5);
  scenes.LoadScene("Story");
  Press(0);
  Step(0.1, 6);
  EXPECT_EQ(scenes.actualScene, "Title") << "whatever was on its way";
  EXPECT_EQ(scenes.lastScene, "Home");
}

TEST_F(DayChangeTest, DevelopersMayStay) {
  ApiManager::Instance()->dev_ignore_date_change_window = true;
  SetTime(5, 12);
  EXPECT_FALSE(scenes.DateChangeCheck());
  SetTime(6, 12);
  EXPECT_FALSE(scenes.DateChangeCheck());
  EXPECT_EQ(GameData::lastCheckTimeDay, "06");
}

}  // namespace
