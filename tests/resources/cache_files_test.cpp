/*
 * Checks how the cache folder is emptied and repaired: by a list of temporary files, in small
 * steps over several frames, and by a new fetch when a kept package can't be unpacked. The tests
 * fill the folder themselves and compare what is left in it.
 */
#include "core/pending.h"
#include "engine/draw/image.h"
#include "tests/core/scripted_transport.h"
#include "tests/resources/resources_test.h"
#include "util/storage/identity.h"

namespace {

class CacheFilesTest : public ResourcesTest {
 protected:
  static std::vector<std::string> Kept() { return Files::List(Util::CACHE_PATH()); }
};

TEST_F(CacheFilesTest, DeletesTemporaryFilesAndNothingElse) {
  AllowError("\"../settings\" is no file name");
  for (const char* name : {"a", "b", "c"}) Keep(name, "");
  EXPECT_TRUE(Files::Write(folder + "/settings", ""));
  // Names in the list end with "#". "gone" has no file and "../settings" is refused as a name, and
  // neither keeps "a" and the appended "b" from being deleted.
  Keep("temporary_files.txt", "a#gone#../settings#");
  resources.AppendFileNeedToBEDeleted("b");
  resources.DeleteTemporaryFiles();
  EXPECT_THAT(Kept(), testing::ElementsAre("c"));
  EXPECT_TRUE(Files::Exists(folder + "/settings"));
}

TEST_F(CacheFilesTest, ClearsTheCacheALittleInEachFrame) {
  for (int i = 0; i < 45; ++i) Keep(fmt::format("{:02}", i), "");
  Util::SetFileVer(7);
  auto& bar = Object::Create("Bar").Add<Image>();
  const Work clearing = resources.StartTask(resources.ClearCache(bar));
  while (Pending::Any()) Step();  // another thread lists the files
  // Of 45 files one is gone once they are listed, then up to 20 go in each step: 44, 24, 4, 0.
  for (const size_t left : {44, 24, 4, 0}) {
    EXPECT_EQ(Kept().size(), left);
    Step();
  }
  EXPECT_FALSE(clearing.IsRunning());
  EXPECT_FLOAT_EQ(bar.FillAmount(), 44 / 45.f);
  EXPECT_EQ(Util::FileVer(), -1);
}

TEST_F(CacheFilesTest, FetchesWhatIsDamagedOnTheDevice) {
  AllowError("LZMA bytes Decompress Fail");
  ScriptedTransport network;
  network.On("guide", {.body = Lzma::Pack("north")});
  Keep("guide", "no package");
  std::string text;
  // The second round finds the repaired file on the device, hence one request for two answers.
  for (int i = 0; i < 2; ++i) {
    resources.GetBytes("guide", Unowned{[&](std::optional<Bytes> data) { text += data.value_or("none "); }}, true, true,
                       false);
    Step(0.1, 2);
  }
  EXPECT_EQ(text, "northnorth");
  EXPECT_EQ(network.calls.size(), 1);
}

}  // namespace
