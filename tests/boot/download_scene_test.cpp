/*
 * Runs the download scene against a scripted server and checks what is fetched, what is stored at
 * the end and how the pages shown meanwhile turn. Serve publishes a file list with its packages,
 * Prepare loads that list and counts what is still to be fetched, and GoTo enters the scene that
 * fetches it. Unpacking happens on other threads, so the tests wait with Reach and not for a fixed
 * number of frames.
 */
#include "boot/download/download_scene_controller.h"

#include "core/formats/package.h"
#include "data/account/title_info.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/input/pointer.h"
#include "engine/templates/template_file.h"
#include "framework/windows/error_window.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"
#include "util/platform/screen.h"
#include "util/storage/settings.h"

namespace {

class DownloadSceneTest : public BootTest {
 protected:
  DownloadSceneTest() {
    StartGlobalTask(GameInitializer::Begin("Start"));
    Step(0.1, 3);
    resources().SetDevS3Token(DateTime::Max);
    Manager::Store().title_info->master_version = 8;
    server.On("home_bgm", {.status = 404});
  }

  // Gives every page the same small package and the number 3, which Util::FileVer reports once the
  // download is complete. Answers for one name are used in the order they were given, so a test
  // can put a failure first by calling On before this.
  void Serve(int count, ScriptedTransport::Answer answer = {.delay = 1}) {
    std::vector<AssetInfo> files;
    for (int i = 0; i < count; ++i) files.push_back({fmt::format("page_{}", i), 3});
    answer.body = Lzma::Pack(WritePackage({{"text", "note", {"words"}}}));
    for (const AssetInfo& file : files) server.On(file.filename, answer);
    server.On("Z8FileAssetList.z8dedo", {.body = Deflate::Pack(WriteAssetList(files))});
    Prepare();  // takes the list from before
  }
  int Prepare() {  // as the dialog does that leads to the scene
    bool isReady = false;
    // The callback refers to a local variable, so this method must not return before it has been
    // called.
    resources().LoadFileList(Unowned{[&](float) { isReady = true; }});
    EXPECT_TRUE(Reach([&] { return isReady; }));
    return resources().GetDownloadFileCount();
  }
  void GoTo(std::string_view scene) {
    scenes().LoadScene(scene);
    EXPECT_TRUE(Reach([&] { return scenes().actualScene == scene; }));
  }
  // Allows up to 500 seconds of game time; the millisecond of real sleep per frame gives the
  // unpacking threads time to run.
  bool Reach(const std::function<bool()>& isTrue) {  // files are unpacked beside the frames
    for (int frame = 0; frame < 10'000 && !isTrue(); ++frame) {
      Step(0.05);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isTrue();
  }
  std::string Shown() { return TextOf("Profile/Name"); }

  static Manager::ResourceManager& resources() { return *Manager::ResourceManager::Instance(); }
  static Manager::SceneManager& scenes() { return *Manager::SceneManager::Instance(); }

  // As a member it exists before the constructor's body runs, which already starts the game in one
  // of these scenes.
  const TemplateFile others{"others.ui", "scene Start\nscene Home\nscene Title\n"};
};

TEST_F(DownloadSceneTest, GoesOnWhereItWasCutOff) {
  TutorialUtil::SetForceTutorialValue(1);
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1559));
  constexpr int count = 30;
  // The first request for this page breaks off halfway; the second gets the whole answer from
  // Serve.
  server.On("page_7", {.body = "half", .networkError = "cut"});
  Serve(count);
  ASSERT_EQ(Prepare(), count);
  GoTo("Download");
  ASSERT_TRUE(Reach([&] { return resources().GetDownloadFileCount() < count / 2; }));
  Render(world, 720, 1559, "download, tall screen");
  EXPECT_EQ(Util::ScreenSleepTimeout(), Util::NeverSleep);
  // Leaving in the middle must give the screen its usual sleep back and must not record a version,
  // or the rest would count as downloaded.
  GoTo("Title");
  EXPECT_EQ(Util::ScreenSleepTimeout(), Util::SleepAsSystem);
  EXPECT_EQ(Util::FileVer(), 0);

  EXPECT_LT(Prepare(), count / 2);
  GoTo("Download");
  ASSERT_TRUE(Reach([&] { return TutorialUtil::TutorialValue() == 2; }));
  const auto isPage = [](const HttpCall& call) { return call.address.contains("page_"); };
  constexpr int underWay = 5;  // the chains of downloads
  // At most 36 requests: 30 pages, one repeat for the broken page_7 and the five that were under
  // way when the scene was left.
  EXPECT_LE(std::ranges::count_if(server.calls, isPage), count + 1 + underWay) << "nothing else twice";
  for (int i = 0; i < count; ++i) EXPECT_TRUE(resources().CheckFile(fmt::format("page_{}", i))) << i;
  EXPECT_EQ(Util::FileVer(), 3);
  EXPECT_EQ(Util::MasterDataVer(), 8);
  EXPECT_FALSE(resources().CheckFile("notend_download.sasa"));
  EXPECT_TRUE(Reach([] { return scenes().actualScene == "Title"; })) << "nobody has logged in";
}

TEST_F(DownloadSceneTest, DoesNotCountAsDoneWhenThePlayerGivesUp) {
  // The answer would take a million seconds, far more than Reach waits, so the error window has to
  // come from the stall.
  Serve(1, {.delay = 1e6, .stalls = true});
  Prepare();
  GoTo("Download");
  ASSERT_TRUE(Reach([&] { return world.Overlay().GetInChildren<ErrorWindow>(); }));
  world.Overlay().GetInChildren<ErrorWindow>()->Button1();
  ASSERT_TRUE(Reach([&] { return scenes().actualScene == "Title"; }));
  Step(0.1, 30);
  EXPECT_EQ(Util::FileVer(), 0);
}

TEST_F(DownloadSceneTest, TurnsToTheNextByASwipe) {
  // With five chains and a second for each file this lasts about 20 seconds; the touches below
  // need less than nine.
  Serve(100);
  Prepare();
  GoTo("Download");
  Step(0.1, 8);
  // A swipe to the left shows the next page, one to the right the page before. 34 units suffice
  // and 33 don't; a way that is more vertical than level, one that takes 0.4 seconds, and one
  // begun at x 678 turn nothing.
  const struct {
    Vec2 from, way;
    double seconds;
    const char* shown;
  } touches[] = {
      {{360, 700}, {-34, 0}, 0.1, "ネンネ"},  {{360, 700}, {34, 13}, 0.1, "ミオリ"},
      {{360, 700}, {60, 0}, 0.1, "オーリ"},   {{360, 700}, {-80, 0}, 0.1, "ミオリ"},
      {{360, 700}, {-33, 0}, 0.1, "ミオリ"},  {{360, 700}, {-80, 90}, 0.1, "ミオリ"},
      {{360, 700}, {-300, 0}, 0.4, "ミオリ"}, {{678, 683}, {-100, 0}, 0.1, "ミオリ"},
  };
  for (const auto& [from, way, seconds, shown] : touches) {
    Pointer::Press(from);
    Step(0.01);
    Pointer::Move(from + way);
    Step(seconds);
    Pointer::Release();
    Step(0.01);
    EXPECT_EQ(Shown(), shown) << way.x << " " << way.y;
    // Lets the page come to rest before the next touch.
    Step(0.1, 8);
  }
  Render(world, 720, 1280, "download");
  world.Find<DownloadSceneController>()->OnTapLeft();  // the arrow sways: no finger waits until it stands still
  EXPECT_EQ(Shown(), "オーリ");
  EXPECT_TRUE(Reach([] { return resources().GetDownloadFileCount() == 0; }))
      << "it would go on while its folder is deleted";
}

}  // namespace
