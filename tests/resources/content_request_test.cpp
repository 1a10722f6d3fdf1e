#include "resources/audio_manager.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/sound/sounds.h"
#include "tests/resources/resources_test.h"
#include "util/platform/device.h"

namespace {

// What the player goes through when the content network doesn't answer, on the stepped clock.
class ContentRequestTest : public ResourcesTest {
 protected:
  // Takes the device's place for as long as the test lasts. The destructor has to take it back, or
  // the next test would call an object that is gone.
  struct Phone : DeviceServices {
    Phone() { UseDevice(this); }
    ~Phone() override { UseDevice(nullptr); }
    bool HasNetwork() override { return hasNetwork; }
    bool hasNetwork = true;
  };

  // An empty answer means that none has come yet, "none" that the request ended without data.
  void Ask() {
    resources.GetBytes("page", Unowned{[this](std::optional<Bytes> data) { answer = data.value_or("none"); }}, true,
                       false, true);
  }
  void Enter(std::string scene) { scenes.actualScene = std::move(scene); }
  size_t Requests() const { return network.calls.size(); }

  ScriptedTransport network;
  Phone phone;
  std::string answer;
};

// Each try is given 21 steps of 0.5 s, or 10.5 s. After 63 s six requests are out and no dialog is
// open; 10.5 s later the question is there.
TEST_F(ContentRequestTest, GivesUpWhatStandsStillAfterSixTries) {
  network.On("page", {.delay = 1000, .stalls = true});
  Enter("Download");
  Ask();
  Step(0.5, 6 * 21);
  EXPECT_EQ(Requests(), 6);
  EXPECT_EQ(Dialog(), "");
  Step(0.5, 21);
  EXPECT_EQ(Dialog(), "02318");
  Press(1);
  Step();
  EXPECT_EQ(Requests(), 7) << "the player tries again";
}

// The same stall as above, but with the phone offline one request is enough: the question comes
// within 11 s and no further try is made.
TEST_F(ContentRequestTest, AsksAtOnceWhenThereIsNoNetworkAtAll) {
  network.On("page", {.delay = 1000, .stalls = true});
  phone.hasNetwork = false;
  Enter("Home");
  Ask();
  Step(0.5, 22);
  EXPECT_EQ(Requests(), 1);
  EXPECT_EQ(Dialog(), "02318");
}

// The answer takes 100 s and 202 steps make 101 s. It isn't marked as stalling, so this long wait
// must cause neither a second request nor a failure.
TEST_F(ContentRequestTest, WaitsForSlowFilesAsLongAsTheyMove) {
  network.On("page", {.body = "slow", .delay = 100});
  Ask();
  Step(0.5, 202);
  EXPECT_EQ(answer, "slow");
  EXPECT_EQ(Requests(), 1);
}

// A server with much to do answers late. The time for which a file may stand still begins with its own turn.
TEST_F(ContentRequestTest, ManyFilesComeAFewAtATime) {
  // Seven at a time and 4 s each, 50 files need eight rounds, or 32 s of the 40 s stepped. The
  // last ones wait 28 s for their turn. If that counted as standing still, they would be asked for
  // twice and the final count would exceed 50.
  network.On("_page", {.delay = 4, .stalls = true});
  constexpr int count = 50;
  int loaded = 0;
  for (int i = 0; i < count; ++i)
    resources.GetBytes(fmt::format("{}_page", i), Unowned{[&](const auto&) { ++loaded; }}, false, false, false);
  EXPECT_EQ(Requests(), 7);
  Step(0.5, 80);
  EXPECT_EQ(loaded, count);
  EXPECT_EQ(Requests(), count);
}

// Those of a closed screen come last, and nobody is asked about them.
TEST_F(ContentRequestTest, FirstComesWhatThePlayerWaitsFor) {
  const auto name = [](const HttpCall& call) { return call.address.substr(call.address.rfind('/') + 1); };
  network.On("", {.status = 500, .delay = 1});
  Enter("Home");
  const auto get = [&](const std::string& file, const Watched& screen) {
    resources.GetSprite(file, {screen, [](const auto&) {}});
  };
  Object& closed = Object::Create("closed");
  // Seven requests take up every line, so the three that follow have to queue.
  for (int i = 0; i < 7; ++i) get(fmt::format("first_{}", i), closed);
  get("closed", closed);
  get("late", world.Overlay());
  {
    // What is asked for while this object lives counts as awaited by the player. So "awaited"
    // passes "late", which was asked for before it.
    const Manager::LoadingScreen wait;
    get("awaited", world.Overlay());
  }
  Destroy(closed);
  // After 1.5 s the first seven have failed, but their screen is closed and no dialog opens. The
  // question comes when the two requests of the open screens have failed as well.
  Step(0.5, 3);
  ASSERT_EQ(Requests(), 9) << "the closed screen's waits until nobody needs the line";
  EXPECT_EQ(name(network.calls[7]), "awaited");
  EXPECT_EQ(name(network.calls[8]), "late");
  EXPECT_EQ(Dialog(), "");
  Step(0.5, 3);
  EXPECT_EQ(Dialog(), "01007");
}

// A help's next pages don't wait for the pictures of a screen that the player has left.
TEST_F(ContentRequestTest, TheListThatWasPrefetchedLastComesFirst) {
  network.On("", {.status = 404, .delay = 1});
  Enter("Home");
  // One prefetched file is on its way at a time. "draw_1" has started and is finished, then the
  // newer list goes first, and the rest of the older one follows. A 404 doesn't stop a list.
  resources.Prefetch({"draw_1", "draw_2", "draw_3"});
  Step();
  resources.Prefetch({"page_1", "page_2"});
  Step(0.5, 20);
  std::vector<std::string> names;
  for (const HttpCall& call : network.calls) names.push_back(call.address.substr(call.address.rfind('/') + 1));
  EXPECT_EQ(names, (std::vector<std::string>{"draw_1", "page_1", "page_2", "draw_2", "draw_3"}));
}

TEST_F(ContentRequestTest, LetsThePlayerDecideAfterAFailure) {
  // Answers for one name are given in the order in which they were set, and the last one stays.
  // Here a server error and a cut connection both lead to the same question.
  network.On("page", {.status = 500});
  network.On("page", {.status = 0, .networkError = "cut"});
  Enter("Home");
  Ask();
  Step();
  const double now = Time::Now();
  EXPECT_EQ(Dialog(), "01007");
  Press(1);
  EXPECT_EQ(Dialog(), "01007");
  EXPECT_EQ(Time::Now(), now) << "nothing goes on behind the question";
  EXPECT_EQ(Requests(), 2);
  EXPECT_EQ(answer, "");
  Press(0);
  EXPECT_EQ(answer, "none");
  EXPECT_FALSE(resources.CheckFile("page"));
}

// Giving up one file of the list leads to the title. The other file fails too, and its failure
// must not open a dialog there.
TEST_F(ContentRequestTest, AsksNobodyAtTheTitleAboutAListThatWasGivenUp) {
  using enum Manager::ResourceManager::FileType;
  network.On("", {.status = 0, .networkError = "cut", .delay = 0.1});
  GoTo("Home");
  resources.LoadMultipleByList({{"talk", Script}, {"film", Script}}, {});
  Step(0.1, 4);
  EXPECT_EQ(Dialog(), "01007");
  Press(0);
  Step(0.1, 50);
  EXPECT_EQ(scenes.actualScene, "Title");
  EXPECT_EQ(Dialog(), "");
}

// A dialog closed by others counts as giving up. Without this answer, whoever asked would wait for
// ever.
TEST_F(ContentRequestTest, IsAnsweredWhenTheDialogIsTakenAway) {
  network.On("page", {.status = 500});
  Enter("Home");
  Ask();
  Step();
  errors.CloseAllErrorWin();
  Step(0.1, 5);
  EXPECT_EQ(answer, "none");
}

// Offline there are ever fewer requests; once the network is back the download goes on.
TEST_F(ContentRequestTest, TheDownloadRetriesByItself) {
  // Five failures and a success make six requests. Two are out after 0.3 s and four after 10.3 s,
  // as the pauses grow; the sixth comes before 30.3 s.
  for (int i = 0; i < 5; ++i) network.On("page", {.status = 0, .networkError = "no route"});
  network.On("page", {.body = "at last"});
  Enter("Download");
  Ask();
  Step(0.1, 3);
  EXPECT_EQ(Requests(), 2) << "the first retry comes at once";
  Step(0.1, 100);
  EXPECT_EQ(Requests(), 4);
  Step(0.1, 200);
  EXPECT_EQ(answer, "at last");
  EXPECT_EQ(Dialog(), "");
}

// There no game time passes.
TEST_F(ContentRequestTest, TheDownloadRetriesInTheBackground) {
  for (int i = 0; i < 3; ++i) network.On("page", {.status = 0, .networkError = "no route"});
  network.On("page", {.delay = 1000, .stalls = true});
  network.On("page", {.body = "at last"});
  Enter("Download");
  Ask();
  for (int second = 0; second < 60; ++second) {
    // The clock moves on by 1 s while the step itself lasts 0 s. Retries and the limit for stalls
    // must go by that clock: three failures, one stall that is given up and one success make five
    // requests within the minute.
    world.clock.PassUnseen(1);
    Step(0);
  }
  EXPECT_EQ(Requests(), 5);
  EXPECT_EQ(answer, "at last");
}

// A release while the player still waits for pictures.
TEST_F(ContentRequestTest, WhatWasAskedForBeforeTheListIsAskedForAgain) {
  // The first answer is still on its way when the list names version 2. It has to be dropped, or
  // the old picture would be shown and kept as the new version.
  network.On("picture", {.body = Lzma::Pack(Note("old")), .delay = 2});
  network.On("picture", {.body = Lzma::Pack(Note("new"))});
  network.On("Z8FileAssetList.z8dedo", {.body = List({{"picture", 2}})});
  network.On("master", {});
  std::string shown;
  resources.GetObject("picture", Unowned{[&](Asset<TextAsset> note) { shown = note->text; }});
  Step();
  PrepareDownload();
  ASSERT_TRUE(Download());
  EXPECT_EQ(shown, "new");
  EXPECT_EQ(resources.GetBytesDirect("picture", false), Note("new"));
}

TEST_F(ContentRequestTest, WhatIsUnpackedWhenTheListComesIsAskedForAgain) {
  // 20 MiB take a while to unpack, and the list comes 0.01 s after the package, so that it arrives
  // in the middle of that work.
  const std::string large(20 << 20, 'a');
  network.On("picture", {.body = Lzma::Pack(Note(large)), .delay = 1});
  network.On("picture", {.body = Lzma::Pack(Note("new"))});
  network.On("Z8FileAssetList.z8dedo", {.body = List({{"picture", 2}}), .delay = 1.01});
  network.On("master", {});
  resources.GetObject("picture", {});
  PrepareDownload();
  ASSERT_TRUE(Download());
  // Compared inside EXPECT_TRUE, since EXPECT_EQ would print the whole text on a failure.
  EXPECT_TRUE(resources.GetBytesDirect("picture", false) == Note("new"));
}

TEST_F(ContentRequestTest, MusicThatArrivesLateIsHeardOnlyIfItIsStillWanted) {
  const Bytes sound = Encode({.seconds = 20, .rate = 8000});
  for (const char* name : {"far_bgm", "farther_bgm"})
    network.On(name, {.body = Lzma::Pack(Package({{"sound", name, {sound}}})), .delay = 1});
  Manager::AudioManager& audio = *Manager::AudioManager::Instance();
  // Gives a condition for Reach() that holds once the file is on the device. The five steps after
  // it leave time for the music to start wrongly.
  const auto arrive = [](const std::string& name) {
    return [path = Util::CACHE_PATH() + name] { return Files::Exists(path); };
  };
  audio.PlayBgm("far_bgm");
  audio.StopBgm(0.1f);
  ASSERT_TRUE(Reach(arrive("far_bgm")));
  Step(0.1, 5);
  EXPECT_EQ(audio.CurrentBgmName(), "");
  // "far_bgm" is on the device by now and plays, while "farther_bgm" is still being fetched. Its
  // arrival must not replace the later wish.
  audio.PlayBgm("farther_bgm");
  audio.PlayBgm("far_bgm");
  ASSERT_TRUE(Reach(arrive("farther_bgm")));
  Step(0.1, 5);
  EXPECT_EQ(audio.CurrentBgmName(), "far_bgm");
}

}  // namespace
