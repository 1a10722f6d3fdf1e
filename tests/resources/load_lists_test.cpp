/*
 * Checks what loading files does to the screen: when a list reports its end, when the loading
 * window takes taps, when its message is seen and how its bar moves. The scripted network gives
 * the files known delays, so a test can stop in the middle of a load and read the window and its
 * percentage. The window belongs to the resource manager and is shared by the loads that run at
 * the same time, and several tests are about how these overlap.
 */
#include "engine/draw/image.h"
#include "framework/controls/tap_block.h"
#include "framework/windows/slide_win_controller.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/picture.h"
#include "tests/resources/resources_test.h"

namespace {

using Type = Manager::ResourceManager::FileType;

class LoadListsTest : public ResourcesTest {
 protected:
  LoadListsTest() {
    // The small files take 0.2 s, long enough for some frames to pass before they come.
    for (const char* name : {"a", "b", "c", "d"}) network.On(name, {.body = Lzma::Pack(Note(name)), .delay = 0.2});
    network.On("talk", {.body = "lines", .delay = 0.2});
  }
  Object& Window() { return *resources.object.Find("LoadWindow"); }
  std::string Percent() { return Window().Find("Message/Frame/Bar/Percent")->Get<Text>()->GetText(); }

  ScriptedTransport network;
  int ended = 0;
  const std::function<void()> end = [this] { ++ended; };
};

TEST_F(LoadListsTest, AListThatIsThereEndsAtOnce) {
  resources.LoadObjectbyList({}, Unowned{end});
  EXPECT_EQ(ended, 1);
  Keep("here", Note("hello"));
  // This brings the kept file into memory, so the lists below find it there and call back before
  // they return. A name that occurs twice still gives one callback.
  resources.GetObject("here", {});
  resources.LoadObjectbyList({"here", "here"}, Unowned{end});
  EXPECT_EQ(ended, 2);
  EXPECT_FALSE(Window().IsActive());
  // Long ones don't pile up calls.
  resources.LoadObjectbyList(Manager::ResourceManager::Names(200'000, "here"), Unowned{end});
  EXPECT_EQ(ended, 3);
}

TEST_F(LoadListsTest, ShowsItsWindowUntilAllIsLoaded) {
  resources.LoadMultipleByList(
      {{"a", Type::Object}, {"talk", Type::Script}, {"b", Type::Object}, {"c", Type::Object}, {"d", Type::Sprite}},
      Unowned{end});
  Step(0.01);
  EXPECT_TRUE(Window().IsActive());
  ASSERT_TRUE(Reach([&] { return std::stoi(Percent()) >= 80; }));
  EXPECT_EQ(ended, 0);
  Step(0.1, 8);
  Render(world, 720, 1280, "loading window");
  Render(world, 720, 1559, "loading window, tall screen");
  // The callback and the hiding are awaited together, because the window stays up for some frames
  // after its load.
  ASSERT_TRUE(Reach([&] { return ended == 1 && !Window().IsActive(); }));
  EXPECT_TRUE(resources.CheckObjectIsLoad("c"));
  EXPECT_EQ(resources.GetTextDirect("talk", false, false), "lines");
  EXPECT_TRUE(resources.CheckSpriteIsLoad("d")) << "it was looked for, though there is none";
}

TEST_F(LoadListsTest, TellsOnlyOfAWaitThatThePlayerNotices) {
  std::optional<Manager::LoadingScreen> load;
  // So many frames of 0.1 s with a load, and then without: how many of them it took taps and was seen.
  struct Case {
    int with, without, taken, seen;
  };
  // In the last two rows taken minus seen is 4: the window takes taps for four frames before its
  // message appears. A load of 4 frames thus shows none. After 6 frames the window stays 3 more,
  // after 20 only 2, because a message that has just come up must not vanish at once.
  for (const Case& one : {Case{4, 10, 6, 0}, Case{6, 10, 9, 5}, Case{20, 10, 22, 18}}) {
    int taken = 0, seen = 0;
    load.emplace();
    for (int frame = 0; frame < one.with + one.without; ++frame) {
      // The load ends before this frame is stepped, so exactly the first one.with frames run with
      // it.
      if (frame == one.with) load.reset();
      Step(0.1);
      taken += Window().IsActive();
      seen += Window().Find("Message")->IsActive();
    }
    EXPECT_EQ(taken, one.taken) << one.with;
    EXPECT_EQ(seen, one.seen) << one.with;
  }
}

TEST_F(LoadListsTest, TellsBehindTheCurtainOnlyHowFarALongWaitIs) {
  const auto isSeen = [this] { return Window().Find("Message")->IsActive(); };
  network.On("large", {.body = Lzma::Pack(Note("large")), .delay = 4});
  GoTo("Home");
  resources.LoadObjectbyList({"large"}, Unowned{end});
  // Without the curtain the message would be there after about 0.4 s. On the curtain it is still
  // missing after 1.5 s and there after 3 s, while the file takes 4 s.
  Step(0.1, 15);
  EXPECT_TRUE(Window().IsActive());
  EXPECT_FALSE(isSeen()) << "the curtain says it already";
  Step(0.1, 15);
  EXPECT_TRUE(isSeen());
  Render(world, 720, 1280, "loading window on the curtain");
  ASSERT_TRUE(Reach([&] { return ended == 1; }));
  // Half a second is longer than the window outlives a load elsewhere, so it is the lowered
  // curtain that holds the message here.
  Step(0.1, 5);
  EXPECT_TRUE(isSeen()) << "the scene does something else before its next load";
  scenes.FadeCurtainOut();
  Step(0.1, 8);
  EXPECT_FALSE(Window().IsActive());
}

TEST_F(LoadListsTest, AwaitedListsLoadAllAtOnce) {
  // What the task needs comes as parameters, because a coroutine keeps those in its own frame,
  // while captures would stay in the lambda object. The references point into the fixture.
  const auto load = [](auto& resources, auto& ended) -> Task<> {
    co_await resources.LoadMultipleByListAsync(
        {{"a", Type::Object}, {"b", Type::Object}, {"c", Type::Object}, {"d", Type::Object}, {"talk", Type::Script}});
    ++ended;
  };
  StartGlobalTask(load(resources, ended));
  // No frame has run since the start, so the four requests went out together and none waited for
  // the answer of another.
  EXPECT_EQ(network.calls.size(), 4) << "scripts are not fetched";
  ASSERT_TRUE(Reach([&] { return ended == 1; }));
}

TEST_F(LoadListsTest, TheLastLoadToEndHidesTheWindow) {
  resources.LoadObjectbyList({"a"}, Unowned{end});
  resources.LoadObjectbyList({"a", "b", "c", "d"}, Unowned{end});
  ASSERT_TRUE(Reach([&] { return ended == 1; }));
  // The shorter list has ended, but the longer one still needs the window. Hiding it at the first
  // end would uncover the screen too early.
  EXPECT_TRUE(Window().IsActive());
  ASSERT_TRUE(Reach([&] { return ended == 2 && !Window().IsActive(); }));
}

// Two files in a row are one wait. What loads in the background shows nothing, and holds no screen up.
TEST_F(LoadListsTest, ShowsItsWindowWhileAScreenWaitsForAFile) {
  // With a cover the task loads a and b and blocks taps from before the first file until after the
  // second. Without one it loads c and d and blocks nothing, as a load in the background does.
  const auto load = [](auto& resources, Ref<Object> cover, auto& ended) -> Task<> {
    std::optional<TapBlock> untilThere;
    if (cover) untilThere.emplace(cover);
    co_await resources.GetObjectAsync(cover ? "a" : "c");
    co_await resources.GetObjectAsync(cover ? "b" : "d");
    // The block is let go of before the end is counted. Kept any longer, it would hold the window
    // up.
    untilThere.reset();
    ++ended;
  };
  int hidden = 0, endedInBackground = 0;
  StartGlobalTask(load(resources, nullptr, endedInBackground));
  Step(0.01, 5);
  EXPECT_FALSE(Window().IsActive());
  StartGlobalTask(load(resources, Object::Create("cover"), ended));
  Step(0.01, 2);
  // The left side of the comma counts the frames without the window, so even a single one between
  // the two files would fail the test.
  EXPECT_TRUE(Reach([&] { return hidden += !Window().IsActive(), ended == 1; }));
  EXPECT_EQ(hidden, 0);
  Step(0.1, 6);
  EXPECT_FALSE(Window().IsActive());
  EXPECT_TRUE(Reach([&] { return endedInBackground == 1; }));
}

TEST_F(LoadListsTest, AWindowOfPagesOpensWithTheFirstOne) {
  // Only the second page is slow. The window has to open with the first, long before the 2 s are
  // over.
  for (const auto& [page, delay] : {std::pair("1", 0.1), std::pair("2", 2.0), std::pair("3", 0.1)})
    network.On(page, {.body = Lzma::Pack(Sprites({page})), .delay = delay});
  auto& window = Instantiate<SlideWinController>();
  window.Init({"1", "2", "3"}, {}, false, true, Manager::CommonSE::tap, Manager::CommonSE::cancel);
  const auto shows = [&](std::string_view count) {
    return window.object.IsActive() && window.object.Find("Body/Pages/Plate/Count")->Get<Text>()->GetText() == count;
  };
  EXPECT_TRUE(Reach([&] { return shows("1 / 3"); }));
  EXPECT_FALSE(resources.CheckSpriteIsLoad("2"));
  window.SwipeIndex(1);
  // Half a second is well within the delay of page 2, so its place is still empty.
  Step(0.1, 5);
  const Object& emptyPage = *window.object.Find("Body/Pages/Wait");
  EXPECT_TRUE(emptyPage.IsActive());
  EXPECT_FALSE(Window().IsActive()) << "it can be closed meanwhile";
  EXPECT_TRUE(Reach([&] { return !emptyPage.IsActive(); }));
  EXPECT_TRUE(shows("2 / 3"));
  // Nobody has swiped to page 3, it is loaded ahead.
  EXPECT_TRUE(Reach([&] { return resources.CheckSpriteIsLoad("3"); }));
}

TEST_F(LoadListsTest, AWindowOfPagesTellsOfABrokenLineOnceThePageIsWanted) {
  GoTo("Home");
  network.On("1", {.body = Lzma::Pack(Sprites({"1"}))});
  network.On("2", {.status = 500, .delay = 0.1});
  auto& window = Instantiate<SlideWinController>();
  window.Init({"1", "2"}, {}, false, true, Manager::CommonSE::tap, Manager::CommonSE::cancel);
  // A sprite whose load has failed counts as loaded as well, so this waits for the 500. The second
  // after it shows that a page loaded ahead fails silently until someone swipes to it.
  ASSERT_TRUE(Reach([&] { return resources.CheckSpriteIsLoad("2"); }));
  Step(0.1, 10);
  EXPECT_EQ(Dialog(), "");
  window.SwipeIndex(1);
  Step(0.1, 10);
  EXPECT_EQ(Dialog(), "01007");
}

TEST_F(LoadListsTest, ItsBarMovesWithWhatArrives) {
  for (const char* name : {"large", "larger"}) network.On(name, {.body = Lzma::Pack(Note(name)), .delay = 10});
  const auto half = [&] {
    // Five seconds, half of the delay of a large file.
    Step(0.1, 50);
    return std::stoi(Percent());
  };
  resources.LoadObjectbyList({"large", "a"}, Unowned{end});
  // Two files of unknown size have half of the bar each, and half of the first makes 25. A list
  // with a callback loads one after the other, otherwise the quick file would have added its share
  // by now.
  EXPECT_NEAR(half(), 25, 1) << "the other one is still to come";
  ASSERT_TRUE(Reach([&] { return ended == 1; }));
  StartGlobalTask(resources.LoadObjectbyListAsync({"larger", "b", "c", "d"}));
  // Three whole files and half of the large one would be 3.5 of 4, or 87. The expected 80 is less,
  // because a file that has come but isn't opened yet doesn't count in full.
  EXPECT_NEAR(half(), 80, 1) << "the small ones have come, and are still to be opened";
}

TEST_F(LoadListsTest, ALargeFileHasMoreOfItsBar) {
  using enum ActionType;
  network.On("Z8FileAssetList.z8dedo", {.body = List({{.filename = "large", .actionType = Replace, .size = 0.36f},
                                                      {.filename = "a", .actionType = Replace, .size = 0.01f}})});
  PrepareDownload();
  network.On("large", {.body = Lzma::Pack(Note("large")), .delay = 10});
  resources.LoadObjectbyList({"large", "a"}, Unowned{end});
  Step(0.1, 50);
  // By size alone the large file would have 0.36 of 0.37, about 97 percent of the bar, and half of
  // it would read 48. Its share is 0.9 instead, so that the small file's part stays visible: 0.5 *
  // 0.9 = 0.45.
  EXPECT_NEAR(std::stoi(Percent()), 45, 1) << "half of nine tenths";
}

TEST_F(LoadListsTest, ItsBarRisesUntilAllHasComeAndThenBeginsAnew) {
  const Manager::ResourceManager::Names names{"1", "2", "3", "4", "5"}, others{"6", "7", "8", "9", "10"};
  // The delays rise from 0.2 to 0.6 s, so the last name is the last to come, whether a list loads
  // in turn or at once.
  for (const auto& list : {names, others})
    for (size_t i = 0; i < list.size(); ++i)
      network.On(list[i], {.body = Lzma::Pack(Note(list[i])), .delay = 0.2 + 0.1 * double(i)});
  std::vector<int> percents;
  const auto watch = [&](const std::string& last) {
    // One frame lets the new load reach the bar. Otherwise the first reading could still be the
    // full bar of the load before.
    Step(0.01);
    percents.clear();
    EXPECT_TRUE(Reach([&] {
      percents.push_back(std::stoi(Percent()));
      return resources.CheckObjectIsLoad(last);
    }));
    EXPECT_TRUE(std::ranges::is_sorted(percents)) << testing::PrintToString(percents);
    // A bar that went on from the former list would begin near 100.
    EXPECT_LT(percents.front(), 50);
  };
  resources.LoadObjectbyList(names, Unowned{end});
  watch("5");
  ASSERT_TRUE(Reach([&] { return ended == 1; }));
  StartGlobalTask(resources.LoadObjectbyListAsync(others));
  watch("10");

  // The window has to be gone first, so that the third load is a wait of its own.
  ASSERT_TRUE(Reach([&] { return !Window().IsActive(); }));
  const Manager::LoadingScreen wait;  // for a file, and for more than that
  resources.GetObject("a", Unowned{[](const auto&) {}});
  watch("a");
  Step(0.1, 2);
  EXPECT_EQ(Percent(), "100%");
}

TEST_F(LoadListsTest, ShowsWholePercents) {
  // Fractions are cut off, not rounded, so 100% doesn't appear before the end, and values above 1
  // stop at 100%.
  const std::pair<float, const char*> cases[] = {{0.999f, "99%"}, {1.5f, "100%"}, {0, "0%"}};
  for (const auto& [progress, text] : cases) {
    resources.SetLoadBarValue(progress);
    EXPECT_EQ(Percent(), text);
  }
}

TEST_F(LoadListsTest, MovesTheBarsThatTheDownloadSceneLendsIt) {
  const auto lend = [](Ref<Image>& bar, Ref<Text>& text) {
    Object& gauge = Instantiate(TemplateNamed("ProgressGauge"));
    bar = gauge.Find("Gauge/Area/Fill")->Get<Image>();
    text = gauge.Find("Percent")->Get<Text>();
  };
  lend(resources.download_single_bar, resources.download_single_bar_text);
  lend(resources.download_total_bar, resources.download_total_bar_text);
  // Two different values, so that mixed-up bars would be noticed.
  resources.SetDownloadSingleBarValue(0.4f);
  resources.SetDownloadTotalBarValue(0.75f);
  EXPECT_EQ(resources.download_single_bar->FillAmount(), 0.4f);
  EXPECT_EQ(resources.download_total_bar->FillAmount(), 0.75f);
}

}  // namespace
