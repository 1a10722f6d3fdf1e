/*
 * Checks the player's cards from the reply they are read from to the changes waiting to be sent.
 * Each MyCard goes into the shared store because it works on other records there too, such as the
 * home card and the list of removed cards.
 */
#include <fmt/format.h>

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/my_card_last_check_level.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/mission/my_mini.h"
#include "data/training/user_training_data.h"
#include "net/home/keep_changes.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"
#include "util/storage/user_data.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class MyCardTest : public DataTest {
 protected:
  // The flags are spliced in as bare JSON members behind a comma, so they need no braces or
  // leading comma.
  static std::string Card(int row, int card, int level = 1, const char* flags = R"("lock":false,"favorite":false)") {
    return fmt::format(R"({{"row_id":{},"card_id":{},"exp":0,"level":{},"max_level":50,"limit_break_count":2,)"
                       R"("commu_bonus_rates":[1,2,3],"get_time":"2024/1/1",{}}})",
                       row, card, level, flags);
  }
  static Json Cards(const std::vector<std::string>& cards) {
    return Parse(fmt::format(R"({{"cards":[{}]}})", fmt::join(cards, ",")));
  }
  static std::vector<int> Rows(const MyCard::Cards& cards) {
    std::vector<int> rows;
    for (const MyCard::Card& card : cards) rows.push_back(card->row_id);
    return rows;
  }
};

TEST_F(MyCardTest, AreListedByKind) {
  Fill(store.character_card_table, {CardRow(5)});
  store.my_card = MyCard(Cards({Card(7, 5, 60), Card(9, 6), Card(3, 5)}));
  // Rows 7 and 3 are both card 5, so they stand together in the reply's order, before row 9 that
  // was sent between them.
  EXPECT_THAT(Rows(store.my_card->GetAll()), ElementsAre(7, 3, 9));
  EXPECT_THAT(Rows(store.my_card->GetMyCardList()), ElementsAre(3, 9)) << "of each kind the first to come";
  EXPECT_THAT(Rows(store.my_card->GetCharaCardList(CharaId(2))), ElementsAre(7, 3));
  EXPECT_THAT(store.my_card->GetHasCard(CardId(5)), ElementsAre(7, 3));
  EXPECT_EQ(store.my_card->GetMaxLv(), 60);
  // Level 60 is above the max_level of 50 and still counts; an unknown row gives a card with
  // row_id -1.
  EXPECT_TRUE(store.my_card->GetCardInfo(7)->IsMaxLevel());
  EXPECT_EQ(store.my_card->GetCardInfo(99)->row_id, -1);
}

TEST_F(MyCardTest, AListMayBeKeptWhileCardsGo) {
  store.my_card = MyCard(Cards({Card(1, 1), Card(2, 2)}));
  // The copy shares its cards with the store: it sees row 1 reach level 40 and can still read row
  // 2 after the deletion.
  const MyCard::Cards shown = store.my_card->GetAll();
  store.my_card->DeleteCards(std::array{2, 2, 99});
  store.my_card->UpdateCardFull(Parse(Card(1, 1, 40)));
  EXPECT_THAT(Rows(store.my_card->GetAll()), ElementsAre(1));
  EXPECT_EQ(shown[0]->level, 40);
  EXPECT_EQ(shown[1]->row_id, 2);
}

TEST_F(MyCardTest, ChangesWaitToBeSent) {
  store.my_card = MyCard(Cards({Card(1, 1), Card(2, 2)}));
  store.user_training_data->home_card_id = 1;
  // Favorite comes before lock in the arguments. Row 2 is listed once for two changes, the unknown
  // 99 not at all, and SetHomeRowId adds row 1.
  store.my_card->UpdateFavoriteLock(2, true, true);
  store.my_card->UpdateFavoriteLock(2, true, false);
  store.my_card->UpdateFavoriteLock(99, true, true);
  store.user_training_data->home_card_status = HomeCardStatus::SpecialIllust;
  store.my_card->SetHomeRowId(1);
  EXPECT_EQ(store.user_training_data->home_card_status, HomeCardStatus::Layered2d) << "the card can be seen now";
  EXPECT_THAT(store.my_card->changed_card_rowids, ElementsAre(2, 1));
  EXPECT_EQ(store.my_card->GetFavoriteCard(), CardId(2));
  const Json older = Parse(R"({"card_flags":[{"row_id":2,"favorite":false,"lock":true}]})");
  store.my_card->UpdateCards(older);
  EXPECT_TRUE(store.my_card->GetCardInfo(2)->favorite) << "the server doesn't know the latest";
  // Only once row 2 is off the changed list does the same reply reach its flags.
  store.my_card->WakareChangedCard(2);
  store.my_card->UpdateCards(older);
  EXPECT_TRUE(store.my_card->GetCardInfo(2)->lock_);

  MyCard renewed(Cards({Card(1, 1), Card(3, 2)}));
  store.my_card->UpdateFavoriteLock(1, true, true);
  store.my_card->UpdateFavoriteLock(2, true, true);
  // Row 2 isn't among the renewed cards, so its pending change is dropped and only row 1 is
  // carried over.
  KeepChanges(renewed, *store.my_card);
  EXPECT_TRUE(renewed.GetCardInfo(1)->lock_) << "a new home reply doesn't know it either";
  EXPECT_THAT(renewed.changed_card_rowids, ElementsAre(1));
  EXPECT_EQ(MyCard().GetFavoriteCard(), CardId::none);
  EXPECT_EQ(MyMini().GetFavoriteCard(), MissionCharaId(1));
}

TEST_F(MyCardTest, ACardThatComesBackIsNoLongerMissed) {
  store.removeCardInfo = RemovedCardInfo(Parse(R"({"removed_character_card_ids":[4,5]})"));
  // Building MyCard takes card 5 off the removed list, so that list must be in the store first.
  store.my_card = MyCard(Cards({Card(1, 5)}));
  EXPECT_TRUE(store.removeCardInfo->HasId(CardId(4)));
  EXPECT_FALSE(store.removeCardInfo->HasId(CardId(5)));
  store.my_card->UpdateCardAlbum();
  EXPECT_EQ(store.user_card_album->GetTime(CardId(5)), now);
}

TEST_F(MyCardTest, LevelsThatWereSeenOutliveTheProgram) {
  store.my_card = MyCard(Cards({Card(1052, 1, 37), Card(8, 2, 4)}));
  MyCardLastCheckLevel& seen = *store.my_card_last_check_level;
  seen.Load();
  EXPECT_EQ(seen.GetLastCheckLevel(1052), 37) << "at first all count as seen";
  seen.Save(8, 9);
  EXPECT_EQ(Util::LoadText(Util::GetMyCardCheckLevelPath()), "1052#37\n8#9\n");

  // A line holds row#level. Row 8 has no number here and falls back to 1, not to the card's level
  // 4; the last line is passed over.
  Util::SaveText(Util::GetMyCardCheckLevelPath(), "1052#38\n8#\ntorn");
  seen = {};
  seen.Load();
  EXPECT_EQ(seen.GetLastCheckLevel(1052), 38);
  EXPECT_EQ(seen.GetLastCheckLevel(8), 1);
  Util::DeleteUser();
  EXPECT_FALSE(store.my_card_last_check_level->isLoaded);
}

}  // namespace
