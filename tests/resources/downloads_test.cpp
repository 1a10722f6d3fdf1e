/*
 * Downloads from a content network that is served out of a folder over real connections. A test
 * puts packages, tables and scripts there, writes the file list last, and then lets the client
 * count what is left and fetch it. The cases are a client killed half way, damaged and missing
 * files, lists that are refused, versions that become due at a date, and a device that can't take
 * a file. For the kill, the test program starts itself again as a second process that shares the
 * data folder.
 */
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include "resources/assets/file_asset_list.h"
#include "tests/resources/resources_test.h"
#include "tests/server/stand_in_transport.h"
#include "util/storage/identity.h"

namespace {

// A content network over real connections.
class DownloadsTest : public ResourcesTest {
 protected:
  DownloadsTest() {
    for (const char* part : {"Files/Android", "Tables", "Scripts"}) EXPECT_TRUE(Files::MakeFolder(network + part));
  }

  void Serve(const std::string& path, std::string_view data) { EXPECT_TRUE(Files::Write(network + path, data)); }
  // Also enters the file in the list that ServeList() writes, so ServeList() must come after the
  // last package.
  void ServePackage(const std::string& name, int ver) {
    Serve("Files/Android/" + name, Lzma::Pack(Note(name)));
    files.push_back({name, ver});
  }
  void ServeList() { Serve("Tables/Z8FileAssetList.z8dedo", List(files)); }

  const std::string network = folder + "/network/";
  std::vector<AssetInfo> files;
  // The members' order counts. The folder is made within the server's initializer, before the
  // server gets its path, and the transport needs a finished server. The constructor's body comes
  // after them and adds the subfolders.
  Server::StandIn server{":memory:", (Files::MakeFolder(network).value(), network)};
  StandInTransport transport{server};
};

// A client that runs as a program of its own, and is killed in the middle of its download.
class ClientToKillTest : public ResourcesTest {
 public:
  // Runs this same program with a filter that picks the one disabled test. The new process gets
  // just these two variables as its environment. Both pointer arrays have to end with nullptr, and
  // the strings behind them must live until posix_spawn returns.
  static pid_t Start(const std::string& dataPath, const std::string& contentAddress) {
    std::string settings[] = {"KILLED_CLIENT_PATH=" + dataPath, "FILE_SEVER_URL_TEST=" + contentAddress};
    std::string words[] = {"tests", "--gtest_filter=ClientToKillTest.*", "--gtest_also_run_disabled_tests"};
    char* const environment[] = {settings[0].data(), settings[1].data(), nullptr};
    char* const arguments[] = {words[0].data(), words[1].data(), words[2].data(), nullptr};
    pid_t client = 0;
    EXPECT_EQ(posix_spawn(&client, "/proc/self/exe", nullptr, nullptr, arguments, environment), 0);
    return client;
  }
};

// Disabled so that a normal run leaves it out: it ends by killing its own process. The condition
// never holds, so Reach() goes on until 20 files lie in the cache. SIGKILL can't be caught, hence
// nothing is tidied up or saved on the way out.
TEST_F(ClientToKillTest, DISABLED_Downloads) {
  Util::SetDataPath(std::getenv("KILLED_CLIENT_PATH"));
  PrepareDownload();
  StartChains();
  Reach([] {
    if (Files::List(Util::CACHE_PATH()).size() >= 20) raise(SIGKILL);
    return false;
  });
}

TEST_F(DownloadsTest, GoesOnWhereItWasKilled) {
  constexpr int count = 100;
  for (int i = 0; i < count; ++i) ServePackage(fmt::format("page_{}", i), 3);
  Serve("Tables/master", "");
  ServeList();

  const pid_t client = ClientToKillTest::Start(folder, server.ContentAddress());
  int end = 0;
  waitpid(client, &end, 0);
  // Tells the kill from a client that ended by itself, for instance because it never reached 20
  // files.
  ASSERT_TRUE(WIFSIGNALED(end)) << "it was to be killed";

  // 100 pages and the master make 101 files. The killed client had at least 20 files in its cache,
  // so fewer than 90 must be left. The second download then asks for exactly these, which shows
  // that finished files are recognised after a kill.
  const int left = PrepareDownload();
  EXPECT_GT(left, 0);
  EXPECT_LT(left, count - 10);
  transport.asked.clear();
  ASSERT_TRUE(Download());
  EXPECT_EQ(transport.asked.size(), left) << "nothing twice";
  for (const AssetInfo& file : files)
    EXPECT_EQ(resources.GetBytesDirect(file.filename, false), Note(file.filename)) << file.filename;
  EXPECT_EQ(PrepareDownload(), 0);
}

TEST_F(DownloadsTest, LeavesOutWhatCannotBeHad) {
  AllowError("[LZMA_Error]");
  ServePackage("good", 2);
  ServePackage("damaged", 2);
  Serve("Files/Android/damaged", "<html>Service Unavailable</html>");
  files.push_back({"missing", 2});
  files.push_back({"talk.z8script", 2, AssetType::Script});
  files.push_back({"old", 2, AssetType::AssetBundle, ActionType::Delete});
  Serve("Scripts/talk.z8script", "lines");
  Serve("Tables/master", "sheets");
  Keep("old", "");
  Keep("damaged", Note("former"));
  ServeList();
  // The five entries of the list and the master, which isn't in it, make six. The file to be
  // deleted counts too.
  EXPECT_EQ(PrepareDownload(), 6);
  ASSERT_TRUE(Download());
  EXPECT_EQ(resources.GetBytesDirect("good", false), Note("good"));
  EXPECT_EQ(resources.GetBytesDirect("talk.z8script", false), "lines");
  EXPECT_EQ(resources.GetBytesDirect("master", false), "sheets");
  // The former "damaged" is gone as well: a version that the list has replaced isn't kept when the
  // new one can't be unpacked.
  for (const char* gone : {"damaged", "missing", "old"}) EXPECT_FALSE(resources.CheckFile(gone)) << gone;

  // The damaged one is fetched again when it is needed.
  Serve("Files/Android/damaged", Lzma::Pack(Note("repaired")));
  std::string found;
  resources.GetObject("damaged", Unowned{[&](Asset<TextAsset> note) { found = note ? note->text : "none"; }});
  EXPECT_TRUE(Reach([&] { return !found.empty(); }));
  EXPECT_EQ(found, "repaired");
}

// Such as the music of the download scene itself.
TEST_F(DownloadsTest, LeavesOutWhatHasComeMeanwhile) {
  ServePackage("music", 1);
  Serve("Tables/master", "");
  ServeList();
  PrepareDownload();
  // The music is fetched after the download was prepared, so it is still among the files counted
  // then. Download() has to notice this and ask for the master alone.
  bool isThere = false;
  resources.GetObject("music", Unowned{[&](const auto&) { isThere = true; }});
  ASSERT_TRUE(Reach([&] { return isThere; }));
  transport.asked.clear();
  ASSERT_TRUE(Download());
  EXPECT_THAT(transport.asked, testing::ElementsAre("master"));
}

TEST_F(DownloadsTest, RefusesAListThatCannotBeRight) {
  for (const char* error : {"not a Deflate stream", "AssetList Not Present", "Z8FileAssetList.z8dedo:", "Fatal Error"})
    AllowError(error);
  // In turn: no Deflate stream, a stream that holds no list, a name that leads out of the folder,
  // a name given twice, and a good list. The last one shows that the refusals before it leave
  // nothing behind that blocks a new try.
  const std::pair<Bytes, std::string> lists[] = {{"<html>", "00023"},
                                                 {Deflate::Pack("nothing"), "00023"},
                                                 {List({{"../evil", 1}}), "00198"},
                                                 {List({{"twice", 1}, {"twice", 1}}), "00198"},
                                                 {List({{"fine", 1}}), ""}};
  ServeList();
  for (const auto& [list, dialog] : lists) {
    server.Game().AnswerBadly({.path = "content/Tables/Z8FileAssetList.z8dedo", .body = list});
    std::optional<bool> hasList;
    // The coroutine takes its references as parameters and not as captures. The lambda is a
    // temporary that is gone after this statement, while parameters live on in the coroutine's
    // frame.
    StartGlobalTask([](auto& resources, auto& hasList) -> Task<> { hasList = co_await resources.InitFileList(); }(
                                                           resources, hasList));
    ASSERT_TRUE(Reach([&] { return hasList.has_value(); }));
    EXPECT_EQ(Dialog(), dialog);
    EXPECT_EQ(hasList, dialog.empty());
    // A refused list must not stay on the device, where the next start would find it.
    EXPECT_EQ(resources.CheckFile("Z8FileAssetList.z8dedo"), dialog.empty());
    errors.CloseAllErrorWin();
    Step(0.1, 4);
    EXPECT_FALSE(resources.object.Find("LoadWindow")->IsActive());
  }
}

TEST_F(DownloadsTest, FetchesAVersionOnceItsDateHasCome) {
  const DateTime now = store.GetAcutalServerTime();
  const auto face = [&](int ver, double hours) {
    return AssetInfo{"face", ver, {}, {}, 1, now + TimeSpan::FromHours(hours)};
  };
  // The list has three entries for one name: version 4 without a date, 5 due for an hour, 6 due in
  // two hours. The dated version lies under a name made from its date, so the contents show which
  // one was fetched.
  const AssetInfo due = face(5, -1), later = face(6, 2);
  ServePackage("face", 4);
  files.insert(files.end(), {due, later});
  Serve("Files/Android/" + Dedo::Z8::FileAssetList::MakeReservationName("face", due.reservationDate),
        Lzma::Pack(Note("new face")));
  Serve("Tables/master", "");
  ServeList();
  EXPECT_TRUE(resources.CheckNextReservationDate()) << "nothing is known yet";

  PrepareDownload();
  ASSERT_TRUE(Download());
  EXPECT_EQ(resources.GetBytesDirect("face", false), Note("new face"));
  EXPECT_EQ(PrepareDownload(), 0) << "it isn't fetched again";
  resources.SaveNextReservationDate();
  EXPECT_FALSE(resources.CheckNextReservationDate());
  // Two hours on, version 6 is due, and the count goes from 0 to 1.
  store.SetServerTime(now + TimeSpan::FromHours(2));
  EXPECT_TRUE(resources.CheckNextReservationDate());
  EXPECT_EQ(PrepareDownload(), 1) << "also where the former version was fetched by a download that was cut off";
}

TEST_F(DownloadsTest, AsksAgainForWhatWasAskedForBeforeTheListWasRead) {
  const AssetInfo due{"face", 5, {}, {}, 1, store.GetAcutalServerTime() - TimeSpan::FromHours(1)};
  ServePackage("face", 4);
  files.push_back(due);
  Serve("Files/Android/" + Dedo::Z8::FileAssetList::MakeReservationName("face", due.reservationDate),
        Lzma::Pack(Note("new face")));
  ServeList();
  resources.LoadFileList({});
  ASSERT_TRUE(Reach([&] { return resources.CheckFile("Z8FileAssetList.z8dedo"); }));
  // The list's file is there but hasn't been read yet. The delay of 0.5 s keeps the request below
  // on its way until it has been, so that the plain "face" is asked for first and must give way to
  // the version that is due.
  ASSERT_FALSE(resources.IsFileListInitialized());
  server.Game().AnswerBadly({.path = "content/Files/", .delay = 0.5});
  bool isThere = false;
  resources.GetObject("face", Unowned{[&](const auto&) { isThere = true; }});
  ASSERT_TRUE(Reach([&] { return isThere; }));
  EXPECT_EQ(resources.GetBytesDirect("face", false), Note("new face"));
}

TEST_F(DownloadsTest, WaitsUntilThereIsRoom) {
  ServePackage("large", 1);
  Serve("Tables/master", "");
  ServeList();
  PrepareDownload();
  // The name makes "large" a folder, so writing a file of that name fails as it would on a full
  // device. Button 1 tries again once the folder is gone.
  Keep("large/in the way", "");  // no file can take this place
  StartChains();
  ASSERT_TRUE(Reach([&] { return Dialog() == "9873"; }));
  EXPECT_TRUE(Reach([&] { return resources.GetDownloadFileCount() == 1; })) << "the other file arrives";
  (void)Files::Delete(Util::CACHE_PATH() + "large");
  Press(1);
  EXPECT_TRUE(Reach([&] { return resources.GetDownloadFileCount() == 0; }));
  EXPECT_EQ(resources.GetBytesDirect("large", false), Note("large"));
}

}  // namespace
