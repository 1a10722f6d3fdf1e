/*
 * Checks how item counts follow the replies, the server time and the master data through the
 * store's MyItem, and how a price is split between paid and free stones.
 */
#include "data/items/my_item.h"
#include "data/items/item_tables.h"
#include "resources/mana_stones.h"
#include "tests/data/data_test.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class MyItemTest : public DataTest {
 protected:
  static std::vector<int> Ids(const std::vector<ItemInfo>& items) {
    std::vector<int> ids;
    for (const ItemInfo& item : items) ids.push_back(int(item.id));
    return ids;
  }
};

TEST_F(MyItemTest, AReplyChangesWhatItNames) {
  store.my_item = MyItem(Parse(R"({"items":{"3":10,"2":5,"1":1000}})"));
  store.my_item->UpdateItemInfo(Parse(R"({"items":{"1":1234567,"3":0,"101":2}})"));
  // A reply sets counts instead of adding to them, and item 3 stays listed at 0. The order is by
  // number, so 101 comes after 3.
  EXPECT_THAT(Ids(store.my_item->GetAllItems()), ElementsAre(1, 2, 3, 101));
  EXPECT_EQ(Held(ItemIds::en), 1234567);
  EXPECT_EQ(Spendable(ItemIds::freeManaIshi), 5);
}

TEST_F(MyItemTest, WhatHasEndedIsNotTakenUp) {
  store.my_item =
      MyItem(Parse(R"({"items":{"5":1,"6":1},"items_end_time":{"5":"2024/4/1 11:00:00","6":"2024/4/1 13:00:00"}})"));
  EXPECT_THAT(Ids(store.my_item->GetAllItems()), ElementsAre(6));
  store.SetServerTime(now + TimeSpan::FromHours(2));
  store.my_item->UpdateItemInfo(Parse(R"({"items":{"5":4,"6":4}})"));
  EXPECT_THAT(Ids(store.my_item->GetAllItems()), ElementsAre(6)) << "it is in use, but no new one comes";
  // The later reply names no end time, so the old one stays; its count of 4 less 1 gives the 3
  // below.
  EXPECT_EQ(store.my_item->GetInfo(ItemID(6)).end_time, DateTime(2024, 4, 1, 13));
  store.my_item->AddItemCount(ItemID(6), -1);
  store.my_item->SetItemCount(ItemID(7), 2);
  EXPECT_EQ(store.my_item->GetitemCount(ItemID(6)), 3);
  EXPECT_THROW(store.my_item->UpdateItemInfo(Parse(R"({"items":{"shell":1}})")), JsonError);
}

TEST_F(MyItemTest, KindsComeFromTheMasterData) {
  Fill(store.item_table, {{"5", "1", "", "", "", "11", "1", ""}, {"6", "1", "", "", "", "0", "1", ""}});
  store.my_item = MyItem(Parse(R"({"items":{"6":1,"5":1,"9":1}})"));
  EXPECT_THAT(Ids(store.my_item->GetItemByType(ItemType::cook)), ElementsAre(5));
}

TEST(StonesTest, FreeStonesAreSpentFirst) {
  // The first number is paid, the second free: a price of 5 takes 3 free and 2 paid from {10, 3}.
  // Too high a price ends at zero, not below.
  EXPECT_EQ((Stones{10, 3}.SpendFreeFirst(5)), (Stones{8, 0}));
  EXPECT_EQ((Stones{10, 7}.SpendFreeFirst(5)), (Stones{10, 2}));
  EXPECT_EQ((Stones{1, 1}.SpendFreeFirst(5)), (Stones{0, 0}));
  EXPECT_EQ(Util::StoneSplit("red", {1030, 2}), "(有償分：<color=red>1,030</color> 無償分：<color=red>2</color>)");
}

}  // namespace
