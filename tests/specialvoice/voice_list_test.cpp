// Which special voices the list shows, and in which order.
#include <gmock/gmock.h>

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/special_voice_info.h"
#include "data/items/rewards.h"
#include "data/voices/special_voice_tables.h"
#include "specialvoice/list/voice_data.h"
#include "tests/data/data_test.h"
#include "tests/data/sheets.h"

using namespace Manager;
using namespace SpecialVoicePlayer::Models;
using testing::ElementsAre;

namespace {

// The limit is thirteen characters, not bytes: each of these takes three bytes in UTF-8. The first
// text has exactly thirteen and stays whole; the second has fourteen, so its last one gives way to
// three dots, which don't count towards the limit.
TEST(SpecialVoiceList, TextsAreShortenedByCharacters) {
  EXPECT_EQ(TruncateTextIfNecessary("十三文字の文はそのまま残る"), "十三文字の文はそのまま残る");
  EXPECT_EQ(TruncateTextIfNecessary("十四文字の文は、短くなります"), "十四文字の文は、短くなりま...");
}

// Fills the tables by which a voice gets into the list: a product names a reward group, and the
// group's reward names the voice. Voice 5 has no product, so only owning it can bring it in.
class SpecialVoiceListTest : public DataTest {
 protected:
  SpecialVoiceListTest() {
    // Only the id and the country matter to these tests; the other columns are filled so that a
    // row has its full length.
    const auto chara = [](std::string id, std::string country) {
      return std::vector<std::string>{id, "1", "", "", country, "", "", "", "", "", "", "0", "0", ""};
    };
    Fill(Store().chara_info_table,
         {chara("1", "1"), chara("5", "2"), chara("7", "2"), chara("10", "3"), chara("14", "4")});
    // The speakers are joined by "#", so "5#10" is a voice of two characters.
    const auto voice = [](std::string id, std::string priority, std::string characters) {
      return std::vector<std::string>{id, priority, "1", "voice " + id, characters, "0", "text",
                                      "", "",       "",  "1",           "1",        "",  ""};
    };
    Fill(Store().specialVoiceTable, {voice("1", "5", "1"), voice("2", "9", "5#10"), voice("3", "5", "7"),
                                     voice("4", "1", "14"), voice("5", "9", "1")});
    // An empty start or end leaves that side of the sale open.
    const auto product = [](std::string id, std::string group, std::string start, std::string end) {
      return std::vector<std::string>{id, "1", "1", "", group, "3", "30", "", start, end, "", "", ""};
    };
    // The third begins at this very moment.
    Fill(Store().specialVoiceShopTable,
         {product("1", "11", "", ""), product("2", "12", "2026/12/1 0:00:00", "2027/2/1 0:00:00"),
          product("3", "13", "2027/1/6 12:00:00", ""), product("4", "14", "", "2027/1/6 12:00:00")});
    // Groups 11 to 14 lead to voices 1 to 4, the voice's id standing in the last column.
    const auto reward = [](std::string group, std::string id) {
      return std::vector<std::string>{group, "1", group, "12", "", "", "", "", "", "1", "", "", "", id};
    };
    Fill(Store().reward_group_table, {reward("11", "1"), reward("12", "2"), reward("13", "3"), reward("14", "4")});
  }
  void Own(int id, bool isFavorite) { Store().special_voice_info->specialVoiceInfoList.push_back({id, isFavorite}); }
  static std::vector<int> Ids(const std::vector<VoiceData>& voices) {
    std::vector<int> ids;
    for (const VoiceData& voice : voices) ids.push_back(voice.VoiceId);
    return ids;
  }
  // The moment is fixed, so the sales above don't depend on the day the test runs. It is also
  // exactly when product 3 begins and product 4 ends.
  std::vector<VoiceData> List() { return GetVoiceDataList(Store(), DateTime(2027, 1, 6, 12)); }
};

TEST_F(SpecialVoiceListTest, ShowsWhatIsOwnedOrOnSaleByPriority) {
  // Products 1 and 2 are on sale. Neither 3 nor 4 is, so the very moment of the start and that of
  // the end both lie outside a sale.
  EXPECT_THAT(Ids(List()), ElementsAre(2, 1));
  Own(5, true);
  Own(3, false);
  // Owned voices join whether or not they are on sale. Priority 9 (voices 5 and 2) comes before
  // priority 5 (voices 3 and 1).
  EXPECT_THAT(Ids(List()), ElementsAre(5, 2, 3, 1));
  EXPECT_TRUE(List()[0].IsVoiceOwned && List()[0].IsFavorite);
  EXPECT_FALSE(List()[1].IsVoiceOwned || List()[2].IsFavorite);
}

TEST_F(SpecialVoiceListTest, FiltersByOwnershipMarksCountriesAndCharacters) {
  Own(5, true);
  Own(3, false);
  const auto shown = [this](const FilterData& filter, bool isReversed = false) {
    return Ids(ApplyFilter(List(), filter, *Store().chara_info_table, isReversed));
  };
  FilterData filter;
  EXPECT_FALSE(filter.IsFiltering());
  // The reversed list is the exact mirror of the usual one, ties included.
  EXPECT_THAT(shown(filter, true), ElementsAre(1, 3, 2, 5));
  // The first of the two marks lets in voices that are owned, the second those that are not.
  // IsFavorite works likewise, and a voice has to pass both pairs: 5 and 3 are owned, and of these
  // only 3 is no favourite.
  filter.IsOwned = {true, false};
  EXPECT_THAT(shown(filter), ElementsAre(5, 3));
  filter.IsFavorite = {false, true};
  EXPECT_THAT(shown(filter), ElementsAre(3));

  // A whole new filter, so the marks set above no longer count.
  filter = {.AllCharacters = false};
  filter.Countries[1] = true;  // the north: also of somebody who isn't the first speaker
  filter.Characters[0] = true;
  // Countries and characters add up instead of narrowing each other. Countries[1] is country 2,
  // home of characters 5 and 7, and gives voices 2 and 3; Characters[0] is character 1, who speaks
  // voices 5 and 1.
  EXPECT_THAT(shown(filter), ElementsAre(5, 2, 3, 1));
  filter.Characters[0] = false;
  EXPECT_THAT(shown(filter), ElementsAre(2, 3));
  EXPECT_TRUE(filter.IsFiltering());
}

}  // namespace
