/*
 * Checks how named assets are looked up, shared and dropped, with sources that know one tune each.
 */
#include "engine/assets.h"

#include "tests/engine/world_test.h"

namespace {

struct Tune {
  std::string from;
};

AssetSource<Tune> TunesOf(const std::string& source, const std::string& has, int* loads = nullptr) {
  return AssetSource<Tune>([=](std::string_view name) {
    if (loads) ++*loads;
    return name == has ? std::make_shared<Tune>(source) : nullptr;
  });
}

using AssetsTest = WorldTest;

TEST_F(AssetsTest, SharesAnAssetWhileItIsHeld) {
  int loads = 0;
  const auto source = TunesOf("disk", "march", &loads);
  Asset<Tune> march = FindAsset<Tune>("march");
  EXPECT_EQ(FindAsset<Tune>("march"), march);
  EXPECT_EQ(loads, 1);
  // Nobody holds the tune now, so the next search has to ask the source again.
  march = nullptr;
  EXPECT_TRUE(FindAsset<Tune>("march"));
  EXPECT_EQ(loads, 2);
}

TEST_F(AssetsTest, AsksTheNewestSourceFirstAndLogsWhatNoneHas) {
  AllowError("is called waltz");
  const auto builtIn = TunesOf("disk", "march");
  // Held on purpose: a tune that is still shared must not hide a newer source of the same name.
  // That source counts until its scope ends.
  const Asset<Tune> old = FindAsset<Tune>("march");
  {
    const auto downloaded = TunesOf("net", "march");
    EXPECT_EQ(FindAsset<Tune>("march")->from, "net");
  }
  EXPECT_EQ(FindAsset<Tune>("march")->from, "disk");
  EXPECT_FALSE(FindAsset<Tune>("waltz"));
  EXPECT_THAT(log, testing::ElementsAre(testing::EndsWith("Tune is called waltz")));
}

}  // namespace
