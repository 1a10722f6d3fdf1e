/*
 * Checks the rules of the house by sending requests as the game does and comparing replies with
 * the stored state. A test arranges what would take long to earn, asks an endpoint and often moves
 * the clock with Pass, because marks and raises come back with a new period and a synthesis needs
 * its time. Ask is used for requests that should succeed, StatusOf where a refusal is expected.
 * Later steps build on what earlier ones have used up, so their order matters.
 */
#include "server/house/house.h"

#include "data/cards/character_card_table.h"
#include "data/house/synthesis_info.h"
#include "data/items/item_tables.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

using namespace Server;

class HouseServer : public ServerTest {
 protected:
  void Give(int item, int count) {
    Arrange([=](Call& call) { call.Grant(ItemID(item), count); });
  }
  int Held(int item) { return State<Items>().Count(ItemID(item)); }
};

TEST_F(HouseServer, AMarkPaysOnceAndIsRenewedWithThePeriod) {
  EXPECT_EQ(Ask("game/mahoShaInfo")["item_marks"].Items().size(), 3u);
  Ask("game/tapItemMark", R"({"mark_no":2})");
  EXPECT_EQ(Ask("game/mahoShaInfo")["item_marks"].Items().size(), 2u);
  EXPECT_NE(StatusOf("game/tapItemMark", R"({"mark_no":2})"), 0);
  Pass(TimeSpan::FromHours(4));
  EXPECT_EQ(Ask("game/mahoShaInfo")["item_marks"].Items().size(), 3u);
}

TEST_F(HouseServer, MarksRaiseTheResetsNoFurtherThanTheirLimit) {
  Arrange([](Call& call) { call.State<GaugeResets>().count = GaugeResets::most - 1; });
  for (int period = 0; period < 20; ++period, Pass(TimeSpan::FromHours(12))) {
    int expected = State<GaugeResets>().count;
    const Json marks = Ask("game/mahoShaInfo")["item_marks"];
    // Added up before the marks are tapped, since a tapped mark leaves the list. At the limit, a
    // mark that still promised a reset would have to push the count over it or fail the
    // comparison.
    for (const Json& mark : marks.Items())
      if (mark.Bool("understanding_reset_flag")) expected += mark.Int("item_count");
    for (const int no : {1, 2, 3}) Ask("game/tapItemMark", fmt::format(R"({{"mark_no":{}}})", no));
    EXPECT_EQ(State<GaugeResets>().count, expected) << "as the marks say";
  }
  EXPECT_EQ(State<GaugeResets>().count, GaugeResets::most);
}

TEST_F(HouseServer, ThreeRaisesAPeriodCountForAllCharactersTogether) {
  for (const char* body : {R"({"char_id":1})", R"({"char_id":2})", R"({"char_id":3})"})
    Ask("game/upUnderstanding", body);
  EXPECT_NE(StatusOf("game/upUnderstanding", R"({"char_id":4})"), 0);
  // Character 1 was raised first, yet its degree is 0 after the raises of 2 and 3. Character 3,
  // the last one raised, keeps its own: its next raise, a period later, gives 2.
  EXPECT_EQ(State<Rooms>().rooms[CharaId(1)].understanding_degree, 0);
  EXPECT_NE(StatusOf("game/resetUnderstanding", R"({"char_id":3,"reset_item_count":1})"), 0);
  Pass(TimeSpan::FromHours(4));
  Ask("game/changeCostume", R"({"char_id":4,"costume_id":0})");  // which leaves the gauges alone
  EXPECT_EQ(Ask("game/upUnderstanding", R"({"char_id":3})")["room_char_info"].Int("understanding_degree"), 2);
}

TEST_F(HouseServer, AResetIsTakenOnlyWhenNoRaiseIsLeft) {
  Arrange([](Call& call) { call.State<GaugeResets>().count = 2; });
  const std::string raise = R"({"char_id":1})", reset = R"({"reset_item_count":2})";
  // After 0, 1 and 2 raises one is still left, so the reset is refused; after the third it is
  // taken. The two resets then buy two raises, and one more is refused.
  for (int raises = 0; raises < 3; ++raises) {
    EXPECT_NE(StatusOf("game/resetUnderstanding", reset), 0);
    Ask("game/upUnderstanding", raise);
  }
  EXPECT_EQ(Ask("game/resetUnderstanding", reset).Int("understanding_reset_count"), 0);
  for (int raises = 0; raises < 2; ++raises) Ask("game/upUnderstanding", raise);
  EXPECT_NE(StatusOf("game/upUnderstanding", raise), 0);
}

TEST_F(HouseServer, ACostumeIsWornOnlyAfterItsReleaseWhichIsToldOnce) {
  const std::string wear = R"({"char_id":2,"costume_id":201})";
  EXPECT_NE(StatusOf("game/changeCostume", wear), 0);
  Ask("debug/changeUnderstandingCount", R"({"char_id":2,"count":2})");
  EXPECT_EQ(Ask("game/wizardRoomInfo")["new_room_reward_info"].Items()[0]["costume_ids"].Write(), "[201]");
  EXPECT_FALSE(Ask("game/wizardRoomInfo").Has("new_room_reward_info"));
  EXPECT_EQ(Ask("game/changeCostume", wear)["room_char_info"].Int("wearing_costume_id"), 201);
}

TEST_F(HouseServer, ACardIsWornOnlyWhileItIsOwned) {
  const auto worn = [this] { return Ask("game/wizardRoomInfo")["room_char_info"].Items()[0].Int("wearing_card_id"); };
  const auto isOfHost = [](const Call& call, const Card& card) {
    return call.Master<CharacterCardTable>(card.card_id).chara_id == CharaId(1);
  };
  int card = 0;
  Arrange([&](Call& call) {
    for (const Card& one : call.State<Cards>().owned)
      if (isOfHost(call, one)) card = int(one.card_id);
  });
  Ask("game/changeCostume", fmt::format(R"({{"char_id":1,"card_id":{}}})", card));
  EXPECT_EQ(worn(), card);
  Arrange([&](Call& call) {
    // Takes each card of the character, not just the worn one. No request changes the costume, so
    // the 0 comes from the missing card alone.
    std::erase_if(call.State<Cards>().owned, [&](const Card& one) { return isOfHost(call, one); });
  });
  EXPECT_EQ(worn(), 0);
}

TEST_F(HouseServer, ASynthesisIsPaidOnceAndYieldsOnceWhenItIsDue) {
  Give(101, 10);
  const int bread = Held(101), money = Held(1);
  const std::string slot = R"({"synthesis_slot_id":2})";
  Ask("game/itemSynthesisStart", R"({"synthesis_items":[101,101,101,101,101],"synthesis_slot_id":2})");
  EXPECT_NE(StatusOf("game/itemSynthesisEnd", slot), 0);
  // The slot is taken. A refused start must cost nothing, so the next lines expect 5 of item 101
  // and 500 of item 1 to be gone, not 10 and 1000.
  EXPECT_NE(StatusOf("game/itemSynthesisStart", R"({"synthesis_slot_id":2,"synthesis_items":[101,101,101,101,101]})"),
            0);
  EXPECT_EQ(Held(101), bread - 5);
  EXPECT_EQ(Held(1), money - 500);
  Pass(TimeSpan::FromHours(1));
  EXPECT_EQ(User()["synthesis_data"].Items()[1].Int("status"), 20);
  EXPECT_TRUE(Ask("game/itemSynthesisEnd", slot).Has("synthesis_result"));
  EXPECT_EQ(User()["synthesis_data"].Items()[1].Int("status"), 0);
  EXPECT_NE(StatusOf("game/itemSynthesisEnd", slot), 0);

  const std::string shorten = R"({"synthesis_slot_id":2,"time_short_item":2})";
  const int stones = Held(2);
  // The first round shortens a running synthesis for one stone, the second a finished one for
  // none. Hence both expect stones - 1, with stones read before the loop.
  for (const bool isFinished : {false, true}) {
    Give(101, 5);
    Ask("game/itemSynthesisStart", R"({"synthesis_items":[101,101,101,101,101],"synthesis_slot_id":2})");
    if (isFinished) Pass(TimeSpan::FromHours(1));
    Ask("game/itemSynthesisTimeShort", shorten);
    EXPECT_EQ(Held(2), stones - 1) << "what is finished costs nothing";
  }
}

TEST_F(HouseServer, OnlyLastingTrainingAndDisasterItemsAreTraded) {
  for (const int item : {22, 27}) {
    Give(item, 1);
    EXPECT_NE(StatusOf("game/itemTrade", fmt::format(R"({{"trade_items":{{"{}":1}}}})", item)), 0) << item;
  }
  Arrange([](Call& call) {
    // The price in the sheet and the rule in the code have to agree item by item; otherwise an
    // item would show a price but be refused, or be taken for nothing.
    for (const ItemType type : {ItemType::ikusei, ItemType::mission, ItemType::super_class_yakusai_appear_up})
      for (const ItemTable::Info& item : call.Master<ItemTable>().GetItemsbyType(type))
        EXPECT_EQ(item.trade_en > 0, Manager::IsTradable(item, item.end)) << item.name;
  });
}
