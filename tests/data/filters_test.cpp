/*
 * Checks how the filters and orders of the card, character and library lists are kept between
 * visits. A record's actual_view decides which file SaveShibori writes and LoadShibori reads, so
 * the tests set the view before each of these calls. Files are MessagePack arrays in which a value
 * is known by its place alone; some tests write such bytes themselves to see what a short, damaged
 * or outdated file leaves behind. The last test covers the choices offered for characteristics.
 */
#include "data/filters/library_shibori_info.h"
#include "data/filters/mission_shibori.h"
#include "data/mission/characteristic_table.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"
#include "util/storage/user_data.h"

using namespace Manager;
using testing::Each;
using testing::SizeIs;
using namespace std::literals;

namespace {

class FiltersTest : public DataTest {
 protected:
  static std::string Path(const char* name) { return fmt::format("{}/{}.sh", Util::DataPath(), name); }
  static bool Has(const char* name) { return Util::LoadByte(Path(name)).has_value(); }

  ShiboriInfo& cards = *store.shibori_info;
  MissionShibori& characters = *store.mission_shibori_info;
};

TEST_F(FiltersTest, EachViewKeepsItsOwn) {
  cards.actual_view = KyaraViewMode::party;
  cards.rarity_shibori[3] = true;
  cards.free_word_shibori = "灯り";
  cards.SaveShibori(cards);
  cards.actual_view = KyaraViewMode::wakare;
  // Nothing was saved for this view, so loading has to reset the record; otherwise the choices
  // made for party would show up here.
  cards.LoadShibori();
  EXPECT_FALSE(cards.rarity_shibori[3]);
  EXPECT_EQ(cards.type_sort, SortType::rearity) << "the view's own order";
  EXPECT_FALSE(cards.jun_direction);
  cards.actual_view = KyaraViewMode::party;
  cards.LoadShibori();
  EXPECT_TRUE(cards.rarity_shibori[3]);
  EXPECT_EQ(cards.free_word_shibori, "灯り");
  EXPECT_TRUE(Has("ik_party"));
  // Deleting the user removes the files and also clears the choices in memory.
  Util::DeleteUser();
  EXPECT_FALSE(Has("ik_party"));
  EXPECT_EQ(store.shibori_info->free_word_shibori, "");
}

// Other programs read these files, too.
TEST_F(FiltersTest, TheFormOfAFile) {
  const Bytes file = MessagePack::Pack(ShiboriInfo());
  // DC 00 12 announces an array of 18, since the one-byte form ends at 15. The sv suffix keeps the
  // 00 from ending the text.
  EXPECT_TRUE(file.starts_with("\xDC\x00\x12\xC3\xCC\xFF\xCC\xFF\xC3\x94\xC2"sv)) << "18 elements, 255 as one byte";
  const Bytes shorter = MessagePack::Pack(LibraryShiboriInfo());
  // Seven elements still fit the one-byte form, 0x90 + 7.
  EXPECT_EQ(shorter[0], '\x97');
}

TEST_F(FiltersTest, FilesOfOtherTimesAreForgiven) {
  MessagePack::Writer writer;
  // Five elements, where today's record writes seven.
  writer.PutArray(5);
  writer.PutBool(false);
  writer.PutInteger(4);
  writer.PutInteger(255);
  writer.PutBool(true);
  writer.PutArray(1);
  writer.PutBool(true);
  Util::SaveBytes(Path("lib_home"), writer.bytes);
  LibraryShiboriInfo& library = *store.library_shibori_info;
  library.LoadShibori();
  EXPECT_EQ(library.type_sort, SortType::zukan_num) << "a flag isn't a number";

  ShiboriInfo stored;
  // A single choice is stored, and loading fills the list up to the six that exist now.
  stored.kuni_shibori = {true};
  Util::SaveBytes(Path("ik_ichiran"), MessagePack::Pack(stored));
  cards.LoadShibori();
  EXPECT_THAT(cards.kuni_shibori, SizeIs(6)) << "so that every choice can be looked up";
  // A file that can't be read resets the record, so the choice loaded just before is gone.
  Util::SaveBytes(Path("ik_ichiran"), "torn");
  cards.LoadShibori();
  EXPECT_FALSE(cards.kuni_shibori[0]);
}

TEST_F(FiltersTest, AChoiceThatIsNoLongerOfferedEndsAll) {
  // Skill 8 can be stored but is no longer offered. Loading it clears the skills and also deletes
  // the file of party, whose own choices were in order.
  cards.skill_shibori[8] = true;
  cards.SaveShibori(cards);
  cards.actual_view = KyaraViewMode::party;
  cards.SaveShibori(ShiboriInfo());
  cards.actual_view = KyaraViewMode::ichiran;
  cards.LoadShibori();
  EXPECT_THAT(cards.skill_shibori, Each(false));
  EXPECT_FALSE(Has("ik_party"));
}

TEST_F(FiltersTest, TheOrderOutlivesAChangeOfSkills) {
  characters.actual_view = MissionViewMode::wakare;
  MissionShibori stored;
  stored.type_sort = MissionSortType::score;
  stored.rarity_shibori[0] = true;
  // Three leader skills are stored where there are four now, so the filters can't be trusted and
  // are dropped; only the order is kept.
  stored.leader_skill_hensei_shibori.resize(3);
  characters.SaveShibori(stored);
  characters.LoadShibori();
  EXPECT_EQ(characters.type_sort, MissionSortType::score);
  EXPECT_FALSE(characters.rarity_shibori[0]);
  // An empty list doesn't count as a changed one: the filters survive, and the list is filled up
  // to four.
  stored.leader_skill_hensei_shibori.clear();
  characters.SaveShibori(stored);
  characters.LoadShibori();
  EXPECT_TRUE(characters.rarity_shibori[0]);
  EXPECT_THAT(characters.leader_skill_hensei_shibori, SizeIs(4));
  EXPECT_TRUE(MissionShibori::GetPath(MissionViewMode::TrainingHensei).ends_with("/mt.sh"));
}

TEST_F(FiltersTest, WhatCellsShowStaysInItsList) {
  characters.LoadView(MissionViewMode::ikkatsu_select);
  characters.display_type = IconDisplayType::Rank;
  characters.SaveShibori(characters);
  // The other list has nothing stored and must not inherit Rank.
  characters.LoadView(MissionViewMode::kyoka_select);
  EXPECT_EQ(characters.display_type, IconDisplayType::None);
  characters.LoadView(MissionViewMode::ikkatsu_select);
  EXPECT_EQ(characters.display_type, IconDisplayType::Rank);
}

TEST_F(FiltersTest, CharacteristicsCanBeChosenFromTheirStartOn) {
  // Row 5 has a date a month after now. Of the three rows, the cards offer one and the characters
  // two.
  Fill(store.characteristic_table,
       {CharacteristicRow(3), CharacteristicRow(4, {{10, "1"}}), CharacteristicRow(5, {{11, "2024/5/1"}})});
  cards.ShiboriKomiReset();
  characters.ShiborikomiReset();
  EXPECT_THAT(cards.tokusei_shibori, SizeIs(1));
  EXPECT_THAT(characters.tokusei_shibori, SizeIs(2));
}

}  // namespace
