/*
 * Checks which lines, seasons and default voices the voice tables find, and which voices the
 * phonograph's filter lets through. The fixture puts owned voices and their rows into the store,
 * and Shown runs the store's filter over the four ids. That filter is one shared object, so
 * settings add up within a test until it is reset or loaded from its file.
 */
#include "data/voices/voice_tables.h"

#include "data/filters/phonograph_shibori.h"
#include "data/voices/phonograph.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"
#include "util/storage/user_data.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class VoiceTablesTest : public DataTest {
 protected:
  // Voices 1 and 2 are owned and 1 is a favourite; odd ones are of the first year.
  VoiceTablesTest() {
    store.phonographVoiceInfo =
        PhonographVoiceInfo(Parse(R"({"mine":[{"id":1,"favorite":true},{"id":2,"favorite":false}]})"), "mine");
    Fill(store.phonographVoiceTable, {{"1", "1", "1", "1", "1", "", "", "", "2024/4/1 12:00:00"},
                                      {"2", "1", "2", "1", "2", "", "", "", "2020/1/1"},
                                      {"3", "1", "1", "1", "1", "", "", "", "2024/4/2"},
                                      {"4", "1", "1", "1", "2", "", "", "", "2020/1/1"}});
  }

  std::vector<int> Shown() const { return Numbers(filter.Shibori(all, store.phonographVoiceInfo->Getdic())); }

  const std::vector<PhonographId> all{PhonographId(4), PhonographId(3), PhonographId(2), PhonographId(1)};
  PhonographShibori& filter = *store.phonographShibori;
};

// Finds out what a random draw can give. With two equally likely outcomes, the chance that 200
// draws miss one is 2 to the power of -199.
template <class Draw>
auto AllOutcomes(Draw draw) {
  std::set<decltype(draw())> outcomes;
  for (int i = 0; i < 200; ++i) outcomes.insert(draw());
  return outcomes;
}

TEST_F(VoiceTablesTest, LinesAreFoundByOccasionAndAge) {
  const auto lines = TableOf<CharacterVoiceTable>({{"5", "1", "1", "1", "a", "0", "2"},
                                                   {"5", "1", "1", "1", "b"},
                                                   {"5", "1", "1", "2", "adult", "1", "3"},
                                                   {"6", "1", "1", "1", "other", "0", "4"},
                                                   {"5", "1", "2", "1", "morning"}});
  const CharaId chara{5};
  EXPECT_THAT(AllOutcomes([&] { return lines.GetInfo(chara, VoiceType::Home, false).text; }), ElementsAre("a", "b"));
  EXPECT_EQ(lines.GetInfo(chara, VoiceType::Home, 1, false).text, "a");
  EXPECT_FALSE(lines.IsInfo(chara, VoiceType::Home, 2, false));
  EXPECT_EQ(lines.GetInfo(chara, VoiceType::morning, true).text, "");
  EXPECT_EQ(lines.GetInfo(PhonographId(4)).text, "other");
  // The flag has another sense here: false lists the adult line's 3 too, and true leaves it out.
  // Line "b" has no id to list.
  EXPECT_THAT(Numbers(lines.GetPhonographIdList(chara, false)), ElementsAre(2, 3));
  EXPECT_THAT(Numbers(lines.GetPhonographIdList(chara, true)), ElementsAre(2));
}

TEST_F(VoiceTablesTest, BothEndsOfASeasonCount) {
  // The clock stands at 12:00:00. Row 1 begins in that very second and row 2 ends in it, and both
  // count; row 3 ended a second before. A missing last cell means priority 0.
  const auto seasons = TableOf<VoicePlayListDate>({{"2024/4/1 12:00:00", "", "32", "5", "3"},
                                                   {"2024/1/1", "2024/4/1 12:00:00", "12", "6"},
                                                   {"2024/1/1", "2024/4/1 11:59:59", "11", "1", "9"}});
  EXPECT_THAT(seasons.GetActualVoiceList(),
              ElementsAre(std::pair(VoiceType::day_xmas, 3), std::pair(VoiceType::month_4, 0)));
  // Asked for day_xmas, the draw may also fall on 6, the number in the month_4 row.
  EXPECT_THAT(AllOutcomes([&] { return seasons.GetVoiceNum(VoiceType::day_xmas); }), ElementsAre(5, 6));
  EXPECT_THAT(AllOutcomes([&] { return seasons.GetVoiceNum(VoiceType::month_4); }), ElementsAre(6));
  EXPECT_EQ(seasons.GetVoiceNum(VoiceType::month_3), -1);
  EXPECT_EQ(seasons.GetVoicePriority(VoiceType::month_3), -1);
}

TEST_F(VoiceTablesTest, ADefaultVoiceIsReadFromItsName) {
  // A name holds character, type and number: voice_5_3_2 is number 2 of noon for character 5. Of
  // two rows for one character the later counts, and the 0 in front keeps "x" from being read as a
  // name.
  const auto voices = TableOf<PhonographDefaultVoiceTable>({{"1", "voice_5_1_1"}, {"1", "voice_5_3_2"}, {"0", "x"}});
  EXPECT_EQ(voices.GetInfo(CharaId(5)).type, VoiceType::noon);
  EXPECT_EQ(voices.GetInfo(CharaId(5)).num, 2);
  for (const char* name : {"voice_5_1", "voice_5_a_1"})
    EXPECT_THROW(TableOf<PhonographDefaultVoiceTable>({{"1", name}}), BadCell) << name;
}

TEST_F(VoiceTablesTest, ATabListsItsVoicesThatHaveStarted) {
  std::vector<PhonographId> ids = all;
  ids.push_back(PhonographId(99));
  // Voice 2 is in another tab, 3 starts tomorrow and 99 has no row; 1 starts this very second and
  // counts.
  EXPECT_THAT(Numbers(store.phonographVoiceTable->GetIdList(ids, 1, now)), ElementsAre(4, 1));
}

TEST_F(VoiceTablesTest, FiltersNarrowEachOther) {
  filter.Reset();
  EXPECT_THAT(Shown(), ElementsAre(4, 3, 2, 1));
  // The first of the pair lets in favourites and the second the rest, so this drops voice 1. The
  // pair in get works alike for owned voices.
  filter.favorite = {false, true};
  EXPECT_THAT(Shown(), ElementsAre(4, 3, 2));
  filter.get = {true, true};
  EXPECT_THAT(Shown(), ElementsAre(4, 3, 2));
  filter.get = {false, true};
  EXPECT_THAT(Shown(), ElementsAre(4, 3));
  filter.year_subete = false;
  EXPECT_THAT(Shown(), ElementsAre());
  filter.year_shibori[2] = true;
  filter.SetYearDic(2);
  // The earlier settings still hold: voice 2 is of year 2 as well, but it is owned, and get asks
  // for what isn't.
  EXPECT_THAT(Shown(), ElementsAre(4));
}

TEST_F(VoiceTablesTest, TheFilterOutlivesTheProgramButNotTheAccount) {
  PhonographShibori::SeveShibori({.get = {true, false}, .year_shibori = {{2, true}}});
  const std::string file = FilterFile::PathOf("phonograph_path");
  // The whole file is compared, so a change in the order or form of the saved fields shows up
  // here.
  EXPECT_EQ(Util::LoadByte(file).value(), "\x96\x92\xc3\xc2\xc0\x92\xc2\xc2\xc0\x81\x02\xc3\xc2");
  filter.LoadView();
  EXPECT_TRUE(filter.shibori_check);
  EXPECT_THAT(Shown(), ElementsAre(2));

  Util::DeleteUserData();
  EXPECT_FALSE(Util::LoadByte(file));
  EXPECT_FALSE(store.phonographShibori->shibori_check);
}

TEST_F(VoiceTablesTest, ADamagedFilterShowsEverything) {
  // No value at all; a nil; pairs that are too short.
  for (const char* file : {"\x96\x92", "\xc0", "\x96\x90\xc0\x91\xc2\xc0\x80\xc3"}) {
    // This setting alone would show two voices, so four in the end prove that loading has reset
    // it.
    filter.get = {true, false};
    Util::SaveBytes(FilterFile::PathOf("phonograph_path"), file);
    filter.LoadView();
    EXPECT_FALSE(filter.shibori_check);
    EXPECT_EQ(Shown().size(), 4u);
  }
}

}  // namespace
