/*
 * Feeds the home reply built for a new player into the store's records and checks one value each
 * of the player, the items and the cards.
 */
#include "server/new_player.h"

#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/items/my_item.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/my_mini.h"
#include "data/player_main_info.h"
#include "data/tasks/irai_info.h"
#include "tests/data/data_test.h"

using namespace Manager;

// What the stand-in server tells of a new player is what the records read.
TEST_F(DataTest, TheHomeOfANewPlayerFillsTheStore) {
  const Json home = Server::NewPlayer();
  const Json& user = home["user"];
  store.main_info->PlayerMainInfoSet(user);
  store.my_item = MyItem(user);
  store.my_card = MyCard(user["character_cards"]);
  store.my_card_parties = MyCardParties(user);
  store.my_mini = MyMini(user);
  store.mini_zukan_info = MiniZukanData(user);
  store.irai_info->Initialize(user);
  EXPECT_EQ(store.main_info->tp, 50);
  EXPECT_EQ(store.my_item->GetitemCount(ItemID(1)), 1000);
  // The first party names a row, and looking that row up among the cards must give card 1, so both
  // parts of the reply have to agree.
  EXPECT_EQ(store.my_card->GetCardInfo(store.my_card_parties->GetAll()[0].cards_row_ids[0])->card_id, CardId(1));
}
