// One device by turns at servers whose files were built in different folders.
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <map>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/counted_files.h"
#include "core/json.h"
#include "core/log.h"
#include "server/base/refusal.h"
#include "server/game_server.h"
#include "tests/server/status.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

namespace fs = std::filesystem;
using Contents = std::map<std::string, std::string>;

// Plays one device: files_ and version_ live through each Start, while the server and its players
// are replaced. ComeHome is a whole visit; Start, Fetch and IsRefused are its parts, for tests
// that stop halfway.
class GivenFilesTest : public testing::Test {
 protected:
  ~GivenFilesTest() { fs::remove_all(folder_); }

  // The names of what the device fetches before it comes Home. Then it has these files and no others.
  std::vector<std::string> ComeHome(const Contents& today, const char* given = "given") {
    Start(today, given);
    std::vector<std::string> fetched;
    if (IsRefused()) fetched = Fetch(today);
    EXPECT_FALSE(IsRefused());
    EXPECT_EQ(files_, today);
    return fetched;
  }

  void Start(const Contents& today, const char* given = "given") {
    CountedFiles list;
    // Each file is listed with version 1, so a change shows in the fingerprint alone. The versions
    // that the device compares are read from FileList instead.
    for (const auto& [name, content] : today) list.push_back({{.filename = name, .ver = 1}, Fingerprint(content)});
    const fs::path network = folder_ / "network";  // any folder's builder counts from anywhere
    ASSERT_TRUE(Files::Write(network / "Tables/Z8FileAssetList.z8dedo", WriteCountedFiles(list)));
    server_.emplace(":memory:", network);
    // The players are in memory and gone with the former server, but this folder is the same from
    // one Start to the next.
    server_->KeepFileVersions(folder_ / given);
    // Ask sends uid_ with each request, and the former one belongs to a player whom the new server
    // doesn't know.
    uid_.clear();
    uid_ = Ask("game/signup", R"({"birth_month":4,"birth_day":1,"gender_id":2,"first_name":"光","last_name":"星",
      "player_name":"ひかり"})")
               .String("uid");
  }

  std::vector<std::string> Fetch(const Contents& today) {
    std::vector<std::string> fetched;
    // Kept apart because version_ rises within the loop; compared with that, a file listed after
    // one with a higher version would be skipped.
    const int known = version_;
    for (const AssetInfo& info : ReadAssetList(Deflate::Unpack(server_->FileList()).value()).value()) {
      version_ = std::max(version_, info.ver);
      if (info.ver <= known) continue;
      // Comes before the check for a deletion, so that a deleted file goes too; today has no such
      // name and at would throw.
      files_.erase(info.filename);
      if (info.actionType == ActionType::Delete) continue;
      files_[info.filename] = today.at(info.filename);
      fetched.push_back(info.filename);
    }
    return fetched;
  }

  bool IsRefused() { return Ask("game/home").Int("status") == Server::NewFiles; }
  Json Ask(const std::string& path, const std::string& body = "{}") {
    const OrderedMap<std::string, std::string> headers{
        {"x-did", "phone"}, {"x-uid", uid_}, {"x-filever", std::to_string(version_)}};
    return Json::Parse(server_->Answer({path, headers, body}).body).value();
  }

  Contents files_;  // on the device
  int version_ = 0;
  const fs::path folder_ = fs::path(testing::TempDir()) / ("given" + std::to_string(getpid()));

 private:
  std::optional<Server::GameServer> server_;
  std::string uid_;
  const Log::Listener quiet_{[](Log::Level, std::string_view) {}, true};
};

const Contents former = {{"icon", "red"}, {"old", "a"}, {"song", "la"}}, current = {{"icon", "blue"}, {"song", "la"}};

TEST_F(GivenFilesTest, ADeviceFetchesWhatDiffersWhereverItWasBuilt) {
  EXPECT_THAT(ComeHome(former), ElementsAre("icon", "old", "song"));
  EXPECT_THAT(ComeHome(current), ElementsAre("icon"));
  EXPECT_THAT(ComeHome(current), IsEmpty()) << "a moved project, or a new clone";
  // Going back is a change like any other: the red icon and old are fetched again, and song, equal
  // in both, isn't.
  EXPECT_THAT(ComeHome(former), ElementsAre("icon", "old"));
}

TEST_F(GivenFilesTest, AnUpdateThatWasCutOffLeavesNoOldFile) {
  ComeHome(former);
  const int version = version_;
  Start(current);
  Fetch(current);
  // files_ is already that of current, but the version is the one from former. ComeHome gets icon
  // and old only if their versions now lie above it, although former was served before.
  version_ = version;  // the device notes it at the end
  EXPECT_THAT(ComeHome(former), ElementsAre("icon", "old"));
}

TEST_F(GivenFilesTest, ADeviceOfAnotherServerFetchesAll) {
  // Fetching both files in the second round means that their versions lie above 1'000'000'000.
  for (const int version : {37, 1'000'000'000}) {  // a folder's count of builds; one from a later year
    files_ = {{"icon", "of that server"}};
    version_ = version;
    EXPECT_THAT(ComeHome(current), ElementsAre("icon", "song")) << version;
  }
  // files_ still equals current from the loop, so the comparison in ComeHome holds with nothing
  // fetched.
  version_ = std::numeric_limits<int>::max();
  EXPECT_THAT(ComeHome(current), IsEmpty()) << "no version is higher";
}

TEST_F(GivenFilesTest, NewFilesInterruptOnlyWhatLosesNothing) {
  Start(current);
  EXPECT_EQ(Ask("game/checkAppVersion").Int("status"), 0) << "the terms come first";
  EXPECT_EQ(Ask("game/login").Int("status"), 0) << "the day counts";
  EXPECT_EQ(Ask("game/trainingPartyUpdate").Int("status"), 0) << "no edit is lost";
  // The device has fetched nothing since Start, so this refusal shows that it was behind during
  // the three requests above, too.
  EXPECT_TRUE(IsRefused());
}

}  // namespace
