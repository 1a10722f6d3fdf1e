/*
 * Checks small rules behind the home menus with plain values, each test on its own, without a
 * scene or a server.
 */
#include <gtest/gtest.h>

#include "home/menu/book/book_notes.h"
#include "home/menu/profile/title_window.h"
#include "home/menu/report/create_profile_texture.h"
#include "room/phonograph/phonograph_rules.h"

using Manager::ShougouId;

TEST(Titles, OneThatIsWornChangesPlacesButNeverEmptiesTheFirstSlot) {
  const auto worn = [](int first, int second) { return WornTitles{ShougouId(first), ShougouId(second)}; };
  const struct {
    WornTitles before;
    size_t slot;
    int tapped;
    WornTitles after;
  } cases[] = {{worn(4, 7), 0, 7, worn(7, 4)}, {worn(4, 7), 1, 4, worn(7, 4)}, {worn(4, 0), 1, 4, worn(4, 0)},
               {worn(0, 7), 0, 7, worn(7, 0)}, {worn(4, 0), 0, 8, worn(8, 0)}, {worn(4, 7), 1, 7, worn(4, 7)}};
  // Tapping 7 for the first slot of (4, 7) swaps the two. Tapping 4 for the second slot of (4, 0)
  // would leave 0 in the first, so nothing changes, whereas (0, 7) may swap because the 0 ends up
  // second.
  for (const auto& c : cases) EXPECT_EQ(WearTitle(c.before, c.slot, ShougouId(c.tapped)), c.after);
}

TEST(ProfileEdits, SevenNumbersOfAnyScriptLookLikeATelephoneNumber) {
  // Six digits are too few and kanji numerals don't count, but full-width digits, Ⅵ and ⑦ do, and
  // a space may stand between.
  EXPECT_FALSE(EditProfileWindow::LooksLikeTelNumber("123-456です"));
  EXPECT_FALSE(EditProfileWindow::LooksLikeTelNumber("一二三四五六七"));
  EXPECT_TRUE(EditProfileWindow::LooksLikeTelNumber("090 1234"));
  EXPECT_TRUE(EditProfileWindow::LooksLikeTelNumber("１２３４５Ⅵ⑦"));
}

TEST(SageBook, ASixthSharedNoteMovesTheThirdToTheFirstPage) {
  const auto pages = [](int count) {
    std::string found;
    for (int order = 1; order <= count; ++order) {
      const SageBook::Row row{.open_type = Manager::BookTextOpenType::Understanding, .order = order, .open_text = "a"};
      // Adds one digit for each note, its page counted from 1: five notes split into two and
      // three, six into three and three.
      found += std::to_string(SageBook::SlotOf(row, true, count).value().page + 1);
    }
    return found;
  };
  EXPECT_EQ(pages(5), "11222");
  EXPECT_EQ(pages(6), "111222");
}

TEST(SageBook, PagesTurnIntoTheNextCharacterButNotBeyondTheEnds) {
  using SageBook::Place, Manager::CharaId;
  // Page 1 is a character's last, so turning on from it leads to page 0 of the next one. Before
  // character 1 and after 21 there is no place to give.
  EXPECT_EQ(Turned(Place{CharaId(4), 1}, 1), (Place{CharaId(5), 0}));
  EXPECT_EQ(Turned(Place{CharaId(5), 0}, -1), (Place{CharaId(4), 1}));
  EXPECT_FALSE(Turned(Place{CharaId(1), 0}, -1));
  EXPECT_FALSE(Turned(Place{CharaId(21), 1}, 1));
}

TEST(SageReport, ChartsAndNamesFitThePage) {
  using namespace SageReportProfile;
  // Running sums over the total of 20: 10, 15 and 20 give 0.5, 0.75 and 1. A total of 0 has no
  // shares.
  EXPECT_EQ(PieFills(std::array{10, 5, 5}), (std::vector{0.5f, 0.75f, 1.f}));
  EXPECT_TRUE(PieFills(std::array{0, 0, 0}).empty());
  EXPECT_EQ(GetEventNameIn13Words("春の大厄災～第二幕～"), "春の大厄災");
  EXPECT_EQ(GetMissionCharaNameIn2Line("【星】ミオリ"), "【星】\nミオリ");
  EXPECT_EQ(GetMissionCharaNameIn2Line("ミオリ"), "\nミオリ");
}

TEST(PhonographFilter, ChoosingEveryYearMeansAll) {
  Manager::PhonographShibori filter;
  for (const int year : {1, 2}) filter.SetYearDic(year);
  Phonograph::ToggleYear(filter, 1);
  EXPECT_FALSE(filter.year_subete);
  Phonograph::ToggleYear(filter, 2);
  // With both years chosen the filter falls back to "all", and the single choices are cleared.
  EXPECT_TRUE(filter.year_subete);
  EXPECT_FALSE(filter.year_shibori.Get(1));
}
