/*
 * Checks that a Registry is walked in the order of its keys, not of the additions, and that a
 * second entry under one key is refused with a message that names the key.
 */
#include "core/registry.h"

#include <gtest/gtest.h>

namespace {

enum class Mode { Potion = 3, Ship };
// The message shows Potion for a Mode, which has this function, and the bare number 1 for a Kind,
// which has none.
std::string NameOf(Mode mode) { return mode == Mode::Potion ? "Potion" : "Ship"; }
enum class Kind { ordinary, tutorial };

TEST(RegistryTest, IsReadByKeyWhateverTheOrderOfTheFiles) {
  Registry<Kind, const char*> kinds("kind");
  EXPECT_EQ(kinds.begin(), kinds.end());
  EXPECT_FALSE(kinds.Get(Kind::ordinary));
  kinds.Add(Kind::tutorial, "second");
  // Find reports a missing key by an empty result, at by an exception.
  EXPECT_FALSE(kinds.Find(Kind::ordinary));
  EXPECT_THROW(kinds.at(Kind::ordinary), std::out_of_range);
  kinds.Add(Kind::ordinary, "first");
  std::string all;
  for (const auto& [kind, name] : kinds) all += name;
  EXPECT_EQ(all, "firstsecond");
}

template <class Key>
std::string RefusalOfSecond(Registry<Key, int> registry, const Key& key) {
  registry.Add(key, 1);
  try {
    registry.Add(key, 2);
  } catch (const std::logic_error& error) {
    return error.what();
  }
  return "";
}

TEST(RegistryTest, NamesTheKeyThatTwoFilesTake) {
  using ModeKey = std::pair<Mode, Kind>;
  EXPECT_EQ(RefusalOfSecond(Registry<ModeKey, int>("training mode"), ModeKey(Mode::Potion, Kind::tutorial)),
            "two files register the training mode Potion, 1");
  EXPECT_EQ(RefusalOfSecond(Registry<std::string_view, int>("endpoint"), std::string_view("game/home")),
            "two files register the endpoint game/home");
}

}  // namespace
