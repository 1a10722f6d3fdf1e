/*
 * Checks that OrderedMap walks its entries in the order in which their keys were added, and that
 * lookup stays right through growth, removal, copies and moves. The expected sequences list
 * entries in order, so they test the position as well as the value.
 */
#include "core/ordered_map.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, IteratesInTheOrderOfFirstAddition) {
  OrderedMap<std::string, int> map{{"pear", 1}, {"apple", 2}};
  map["fig"] = 3;
  // Assigning to a known key keeps its place, and Add refuses one without touching its value. Only
  // erasing and adding again, as with "pear" below, sends a key to the end.
  map["pear"] = 4;
  EXPECT_FALSE(map.Add("apple", 9));
  EXPECT_THAT(map, ElementsAre(Pair("pear", 4), Pair("apple", 2), Pair("fig", 3)));

  map.erase("pear");
  map["pear"] = 5;
  EXPECT_THAT(map, ElementsAre(Pair("apple", 2), Pair("fig", 3), Pair("pear", 5)));
}

// Small maps are searched, large ones indexed: each size goes through the border in both directions.
TEST(OrderedMap, FindsEveryKeyAtEverySize) {
  OrderedMap<int, int> map;
  for (int i = 0; i < 100; ++i) {
    map[i * 7] = i;
    for (int k = 0; k <= i; ++k) ASSERT_EQ(map.at(k * 7), k);
    // i * 7 + 1 is no multiple of 7, so it is never a key.
    ASSERT_EQ(map.Find(i * 7 + 1), nullptr);
  }
  for (int i = 0; i < 100; ++i) {
    ASSERT_TRUE(map.erase(i * 7));
    ASSERT_FALSE(map.contains(i * 7));
    ASSERT_EQ(map.size(), size_t(99 - i));
  }
  map[1] = 2;
  EXPECT_THAT(map, ElementsAre(Pair(1, 2)));
}

TEST(OrderedMap, CopiesAndMovesKeepWorkingApart) {
  OrderedMap<std::string, std::string> map;
  for (int i = 0; i < 20; ++i) map[std::string(30, char('a' + i))] = std::to_string(i);
  // The pointer is compared after the move: the moved-to map must take over the entries
  // themselves, not copies of them.
  const std::string* value = map.Find(std::string(30, 'c'));

  OrderedMap copy = map;
  copy[std::string(30, 'c')] = "changed";
  copy.erase(std::string(30, 'a'));
  OrderedMap moved = std::move(map);
  EXPECT_EQ(moved.Find(std::string(30, 'c')), value) << "entries must not move";
  EXPECT_EQ(*value, "2");
  EXPECT_TRUE(moved.contains(std::string(30, 'a')));

  map = copy;
  EXPECT_EQ(map, copy);
  EXPECT_EQ(map.at(std::string(30, 'c')), "changed");
}

TEST(OrderedMap, ErasesWhileWalking) {
  OrderedMap<int, int> map;
  for (int i = 0; i < 12; ++i) map[i] = i;
  // Erasing returns the entry that follows, so the loop steps on by itself only when it keeps one.
  for (auto entry = map.begin(); entry != map.end();) entry = entry->first % 4 ? map.erase(entry) : std::next(entry);
  EXPECT_THAT(map, ElementsAre(Pair(0, 0), Pair(4, 4), Pair(8, 8)));
  EXPECT_TRUE(map.contains(8));
}

TEST(OrderedMap, NamesTheMissingKey) {
  enum class Id : int { Sword = 12 };
  const OrderedMap<Id, int> map;
  try {
    map.at(Id::Sword);
    FAIL();
  } catch (const std::out_of_range& error) {
    EXPECT_STREQ(error.what(), "no key 12");
  }
}

// Tree is still incomplete where it is named as the value type, so the map must compile without
// knowing its size.
struct Tree {
  OrderedMap<std::string, Tree> children;
};

TEST(OrderedMap, HoldsItsOwnKind) {
  Tree tree;
  tree.children["a"].children["b"];
  EXPECT_TRUE(tree.children.at("a").children.contains("b"));
}

}  // namespace
