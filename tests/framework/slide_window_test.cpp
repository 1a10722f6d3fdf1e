/*
 * Opens a window of picture pages and turns them by swipes, taps and the back key. Before each
 * test the fixture unpacks two pages from the content folder beside the program into the cache and
 * creates the managers. The reference to the window turns empty once the window is destroyed,
 * while a counter tells how often its closing callback ran, so the tests can check both.
 */
#include "framework/windows/slide_win_controller.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "engine/input/keyboard.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/controls/back_key_manager.h"
#include "framework/windows/window_slide_controller.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"
#include "util/servers/environment.h"
#include "util/storage/files.h"

namespace {

using Manager::CommonSE;

class SlideWindowTest : public TouchTest {
 protected:
  SlideWindowTest() {
    Util::SetDataPath(folder);
    for (const std::string page : {"help_phonograph_1", "help_phonograph_2"}) {
      const auto network = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network";
      const Bytes package = Files::Read(network / "Files/Android" / page).value_or("");
      EXPECT_TRUE(Files::Write(Util::CACHE_PATH() + page, Lzma::Unpack(package).value_or("")));
    }
    Object& managers = Object::Create("Managers");
    managers.Add<Manager::ResourceManager>();
    managers.Add<Manager::ErrorManager>();
    managers.Add<BackKeyManager>();
  }
  ~SlideWindowTest() override { (void)Files::Delete(folder); }

  void Open(std::vector<std::string> names, bool closeButtonActive = false) {
    window = Instantiate<SlideWinController>(&canvas);
    window->Init(std::move(names), Unowned{[this] { ++closed; }}, closeButtonActive, true, CommonSE::tap,
                 CommonSE::cancel);
    Step(0.1, 8);
  }
  // A negative way moves the finger to the left and asks for the next page. The half second
  // afterwards lets the turn, or the closing, come to its end.
  void Swipe(float way) {
    Press(*window->object.Find("Body/Pages/Page"));
    Drag({way, 0});
    Release();
    Step(0.1, 5);
  }
  std::string Count() const { return window->object.Find("Body/Pages/Plate/Count")->Get<Text>()->GetText(); }
  bool Shows(std::string_view part) const { return window->object.Find("Body/" + std::string(part))->IsActive(); }

  // The process id gives test processes that run at the same time a folder each, which matters
  // because the destructor deletes it.
  const std::string folder = testing::TempDir() + "pages" + std::to_string(getpid());
  Ref<SlideWinController> window;
  int closed = 0;
};

TEST_F(SlideWindowTest, TurnsPagesAndClosesAfterTheLast) {
  Open({"help_phonograph_1", "help_phonograph_2"});
  EXPECT_EQ(Count(), "1 / 2");
  EXPECT_FALSE(Shows("Left"));
  EXPECT_FALSE(Shows("Close"));
  Render(world);
  Swipe(200);
  EXPECT_EQ(Count(), "1 / 2") << "there is none before the first";
  // The first press turns to page 2. The second follows 0.2 s later and must not close the window,
  // although the last page is reached.
  for (int press = 0; press < 2; ++press) {
    Keyboard::PressBack();
    Step(0.1, 2);
  }
  Step(0.1, 2);
  ASSERT_TRUE(window) << "nobody has read its last page";
  EXPECT_EQ(Count(), "2 / 2") << "it can't be closed yet";
  EXPECT_FALSE(Shows("Right"));
  EXPECT_TRUE(Shows("Close"));
  Render(world, 720, 1559, "slide window, tall screen");
  Tap(*window->object.Find("Body/Left"));
  Step(0.1, 5);
  EXPECT_EQ(Count(), "1 / 2");
  Swipe(-200);
  EXPECT_EQ(closed, 0);
  // The swipe that turned page 1 closes the window when made on the last page, and the callback
  // runs once.
  Swipe(-200);
  EXPECT_FALSE(window);
  EXPECT_EQ(closed, 1);
}

TEST_F(SlideWindowTest, TheBackKeyClosesItWhereTheCloseButtonIsSeen) {
  // The only page is also the last one, so the back key may close the window although Open asked
  // for no active close button.
  Open({"help_phonograph_1"});
  Swipe(-200);
  EXPECT_TRUE(window) << "a single page does not slide";
  Keyboard::PressBack();
  Step(0.1, 4);
  EXPECT_EQ(closed, 1);
}

TEST_F(SlideWindowTest, WithoutPagesItClosesUnseen) {
  Open({});
  EXPECT_FALSE(window);
  EXPECT_EQ(closed, 1);
}

}  // namespace
