#include <gtest/gtest.h>

#include "home/menu/profile/title_window.h"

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
  for (const auto& c : cases) EXPECT_EQ(WearTitle(c.before, c.slot, ShougouId(c.tapped)), c.after);
}

TEST(ProfileEdits, SevenNumbersOfAnyScriptLookLikeATelephoneNumber) {
  EXPECT_FALSE(EditProfileWindow::LooksLikeTelNumber("123-456です"));
  EXPECT_FALSE(EditProfileWindow::LooksLikeTelNumber("一二三四五六七"));
  EXPECT_TRUE(EditProfileWindow::LooksLikeTelNumber("090 1234"));
  EXPECT_TRUE(EditProfileWindow::LooksLikeTelNumber("１２３４５Ⅵ⑦"));
}
