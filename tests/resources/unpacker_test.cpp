/*
 * Checks how many packages are unpacked side by side, which ones have to wait, and that a damaged
 * one leaves no file. Unpack() starts a task that counts itself in "ended". Begun() looks at the
 * cache folder without running a frame, so it must come before Reach(), whose frames let waiting
 * packages have their turn.
 */
#include "resources/assets/unpacker.h"

#include "core/random.h"
#include "tests/resources/resources_test.h"

namespace {

using Manager::Unpacker;
using testing::ElementsAre;

class UnpackerTest : public ResourcesTest {
 protected:
  static Bytes PackedNoise(size_t size) {  // it can't be made smaller
    Bytes noise;
    for (Random random(1); noise.size() < size;) noise += char(random.Int(0, 256));
    return Lzma::Pack(noise);
  }

  void Unpack(Unpacker& unpacker, std::string name, const Bytes& packed) {
    // The lambda is gone before its task ends, so it captures nothing: packed and path are copied
    // into the coroutine, while unpacker and ended are references and must outlive it.
    StartGlobalTask([](auto& unpacker, Bytes packed, std::string path, int& ended) -> Task<> {
      co_await unpacker.Unpack(std::make_shared<const Bytes>(std::move(packed)), path);
      ++ended;
    }(unpacker, packed, Util::CACHE_PATH() + name, ended));
  }

  // What gets there without another frame, that is, what was begun.
  static std::vector<std::string> Begun(size_t count) {
    const auto files = [] { return Files::List(Util::CACHE_PATH()); };
    for (int i = 0; i < 10'000 && files().size() < count; ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // A little longer, so that a file too many would have time to show up.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    return files();
  }

  const Bytes small = PackedNoise(100), large = PackedNoise(1 << 20);
  int ended = 0;
};

TEST_F(UnpackerTest, WorksOnTwoPackagesAtATime) {
  Unpacker unpacker(8000);
  for (const char* name : {"a", "b", "c"}) Unpack(unpacker, name, large);
  EXPECT_THAT(Begun(2), ElementsAre("a", "b"));
  ASSERT_TRUE(Reach([&] { return ended == 3; }));
  EXPECT_THAT(Begun(3), ElementsAre("a", "b", "c"));
}

TEST_F(UnpackerTest, LeavesASmallDeviceToALargePackage) {
  Unpacker unpacker(4096);
  Unpack(unpacker, "large", large);
  Unpack(unpacker, "small", small);
  EXPECT_THAT(Begun(1), ElementsAre("large"));
  ASSERT_TRUE(Reach([&] { return ended == 2; }));

  Unpack(unpacker, "small 2", small);
  Unpack(unpacker, "large 2", large);
  // Here a small package is at work, and the large one still has to wait.
  EXPECT_THAT(Begun(3), ElementsAre("large", "small", "small 2"));
  ASSERT_TRUE(Reach([&] { return ended == 4; }));
}

TEST_F(UnpackerTest, WritesNothingOfADamagedPackage) {
  Unpacker unpacker(4096);
  const Bytes cut = large.substr(0, large.size() / 2);
  Unpack(unpacker, "cut", cut);
  // The task ends in spite of the damage, so its caller isn't left waiting.
  ASSERT_TRUE(Reach([&] { return ended == 1; }));
  EXPECT_THAT(Begun(0), ElementsAre());
}

}  // namespace
