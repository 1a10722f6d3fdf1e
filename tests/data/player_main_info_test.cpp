/*
 * Checks what the player's record works out for itself: the rank before a rise, the next recovery
 * times, the return after a week and the date of the birthday. Server time and master data come
 * from the store, so they are set first.
 */
#include "data/player/player_main_info.h"
#include "data/master/global_info.h"
#include "data/player/rank_table.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "tests/data/data_test.h"

using namespace Manager;

namespace {

class PlayerMainInfoTest : public DataTest {
 protected:
  static Json Params(int rank, const char* more = "") {
    return Parse(fmt::format(R"({{"rank":{},"rank_exp":15,"stamina_tp":5,"stamina_tp_recover_max":50,"stamina_mp":1,
        "max_character_cards":100,"max_mission_characters":50,"followers":0,"resin_clear_count":1{}}})",
                             rank, more));
  }
};

TEST_F(PlayerMainInfoTest, ARankRises) {
  Fill(store.rank_table, {{"", "1", "10", "0"}, {"", "2", "20", "10"}, {"", "3", "40", "30"}});
  Z8MasterData::Sheet constants(61, {"", "", "0"});
  constants[4][2] = "3";   // minutes for a point of TP
  constants[5][2] = "20";  // and of MP
  Fill(store.global_info, constants);
  PlayerMainInfo& player = *store.main_info;
  player.UpdateParamData(Params(12));
  EXPECT_EQ(player.last_rank, 12);
  // last_rank comes from the rank of the update before, 12, and not from the previous_rank of 13
  // sent along. A recovery time that is null or absent is reckoned from the minutes above: 3 for
  // TP, 20 for MP.
  player.UpdateParamData(Params(13, R"(,"previous_rank":13,"tp_next_recover_time":null)"));
  EXPECT_EQ(player.last_rank, 12);
  EXPECT_EQ(player.limited_before_rank, 0);
  EXPECT_EQ(player.tp_next_recover_time, now + TimeSpan::FromMinutes(3));
  EXPECT_EQ(player.mp_next_recover_time, now + TimeSpan::FromMinutes(20));
}

TEST_F(PlayerMainInfoTest, TheReturnAfterAWeekCountsOnce) {
  PlayerMainInfo& player = *store.main_info;
  // A date of Min counts for nothing and 6.99 days are too few; 7 days are enough. Asking clears
  // the answer, so the second IsOldPlayer is false.
  player.CheckOldPlayer(DateTime::Min);
  player.CheckOldPlayer(now.AddDays(-6.99));
  EXPECT_FALSE(player.IsOldPlayer());
  player.CheckOldPlayer(now.AddDays(-7));
  EXPECT_TRUE(player.IsOldPlayer());
  EXPECT_FALSE(player.IsOldPlayer());
}

TEST_F(PlayerMainInfoTest, BirthdaysComeEveryYear) {
  const auto birthday = [&](int month, int day, DateTime today) {
    store.SetServerTime(today);
    store.main_info = {.birth_day = day, .birth_month = month};
    return store.main_info->GetPlayerBirthday();
  };
  // 2/29 moves to 3/1 in a year without that day, such as 2027. In January the 12/31 just past is
  // given, not the one still to come.
  EXPECT_EQ(birthday(2, 29, DateTime(2027, 5, 1)), DateTime(2027, 3, 1));
  EXPECT_EQ(birthday(2, 29, DateTime(2028, 5, 1)), DateTime(2028, 2, 29));
  EXPECT_EQ(birthday(12, 31, DateTime(2027, 1, 10)), DateTime(2026, 12, 31));
  EXPECT_EQ(birthday(0, 0, DateTime(2027, 1, 10)), DateTime::Min);
}

}  // namespace
