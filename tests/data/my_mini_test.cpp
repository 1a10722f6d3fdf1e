/*
 * Checks the trained characters, their event bonus and the album that counts their awakenings.
 * Rank and event bonus are worked out at each call from the record and the store, so a changed
 * flag, event list or date shows without reading a reply again.
 */
#include "data/mission/my_mini.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/mission/mini_zukan_data.h"
#include "tests/data/data_test.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class MyMiniTest : public DataTest {
 protected:
  // The extra members go in behind the last field, so they have to begin with a comma.
  // FillDefaults adds what the short text leaves out, since Info refuses a record with missing
  // fields.
  static Json Chara(int row, const char* more = "") {
    const Json least = Parse(fmt::format(
        R"({{"row_id":{},"mission_char_id":11,"basic_params":[500,500,500,500,500],"basic_params_max":[9,9,9,9,9],)"
        R"("acquired_characteristics":[3],"disaster_leader_skill_lv":1,"disaster_member_skill_lv":1,)"
        R"("forging_leader_skill_lv":1,"forging_member_skill_lv":1,"skill_lv_max":5,"get_time":"2024/3/20","score":7,)"
        R"("acquired_positions":[true,false,false],"acquired_medal_ids":[]{}}})",
        row, more));
    return MyMini::Info::FillDefaults(least);
  }
};

TEST_F(MyMiniTest, AreReadWithWhatTheyHaveLearned) {
  const Json chara = Chara(3, R"(,"lock":true,"characteristics_grow_status":{"12":1,"5":2},"special_bonus":"1.5")");
  store.my_mini->AddMiniSingle(chara);
  const MyMini::Info& info = *store.my_mini->GetCardInfo(3);
  EXPECT_EQ(info.rank(), MissionCharaRank::A);
  store.third_anniv_gacha_release_flag = true;  // a later step of the home reply stores it
  // The score of 7 stays the same; only the flag lifts the rank from A to SSS.
  EXPECT_EQ(info.rank(), MissionCharaRank::SSS);
  EXPECT_TRUE(info.lock_);
  EXPECT_EQ(info.special_bonus, 1.5f);
  // The pairs stay in this order, 12 before 5, and aren't sorted by number.
  EXPECT_THAT(info.to_unlock_tokusei,
              ElementsAre(std::pair(CharacteristicId(12), 1), std::pair(CharacteristicId(5), 2)));

  // Row 4 isn't held, so it isn't added, yet the flag of the update is set.
  store.my_mini->UpdateCardFull(Json::Object({{"mission_character", Chara(4)}}));
  EXPECT_EQ(store.my_mini->GetCardCount(), 1) << "only what is there changes";
  EXPECT_TRUE(store.my_mini->isUpdateCardFull);
  EXPECT_THROW(MyMini::Info(Parse(R"({"row_id":1})")), JsonError);
}

TEST_F(MyMiniTest, HaveABonusInTheirEvent) {
  Fill(store.eventTable,
       {{"7", "1", "", "2024/3/15", "2024/3/15", "2024/4/5"}, {"8", "1", "", "2024/3/15", "2024/3/15", "2024/5/5"}});
  Fill(store.eventEffectiveTable, {{"7", "1", "11", "2", "1", "", "", "5"}, {"8", "1", "11", "2", "1", "", "", "5"}});
  const auto event = [&](int id, int startsIn, int endsIn) {
    return EventMainInfo{.eventId = EventId(id),
                         .actualTopInfo = {.end_time = now.AddDays(endsIn), .prepare_end_time = now.AddDays(startsIn)}};
  };
  const auto chara = store.my_mini->AddMiniSingle(Chara(3, R"(,"special_bonus":2)"));
  EXPECT_FALSE(chara->IsMissionCharaEvent());
  // Both numbers are days from now: event 7 left its preparation yesterday and ends in 4 days,
  // event 8 prepares for 4 days more.
  store.event_info->list = {event(7, -1, 4), event(8, 4, 30)};
  EXPECT_TRUE(chara->IsMissionCharaEvent());
  EXPECT_TRUE(chara->IsMissionCharaEventPreparation());
  store.event_info->list.pop_back();
  EXPECT_FALSE(chara->IsMissionCharaEventPreparation());
  // The table starts event 7 on 2024/3/15: the sample's 2024/3/20 lies after that, 2024/3/1 before
  // it.
  chara->get_time = DateTime(2024, 3, 1);
  EXPECT_FALSE(chara->IsMissionCharaEvent()) << "it came before the event";
}

TEST_F(DataTest, AwakeningsAreCounted) {
  const char* result =
      R"([{"params":[1,2],"score":30,"characteristics":[4],"acquired_positions":[true,null],"updated_time":"2024/04/01"}])";
  store.mini_zukan_info = MiniZukanData(Parse(fmt::format(
      R"({{"mission_characters_highscores":{{"11":{}}},"mission_characters_album":{{"11":{{"kakusei_count":5,"created_time":"2023/1/1"}}}}}})",
      result)));
  MiniZukanData& album = *store.mini_zukan_info;
  EXPECT_EQ(album.GetKakuseiCount(MissionCharaId(11)), 5);
  // A known character gains one, 5 to 6, and keeps its first date; character 12 is new and starts
  // at 1.
  album.AddInfo(MissionCharaId(11), Parse(result));
  album.AddInfo(MissionCharaId(12), Parse(result));
  EXPECT_EQ(album.GetKakuseiCount(MissionCharaId(11)), 6);
  EXPECT_EQ(album.GetTime(MissionCharaId(11)), DateTime(2023, 1, 1));
  EXPECT_EQ(album.GetKakuseiCount(MissionCharaId(12)), 1);
  EXPECT_EQ(album.Getinfo(MissionCharaId(11)).best3_mini[0].date, "2024/4/1");
  // Empty lists may stand where objects are expected, and count as no entries.
  EXPECT_EQ(MiniZukanData(Parse(R"({"mission_characters_highscores":[],"mission_characters_album":[]})"))
                .GetKakuseiCount(MissionCharaId(11)),
            0);
}

}  // namespace
