/*
 * Shows web pages in the game's views and checks the addresses they ask for, the messages they
 * send and the links they hand to the device. Messages of a page gather in one list, addresses
 * opened outside in another, and a counter follows the callback that comes before such an opening.
 * Loading takes a time that no test can know, so the tests poll with Wait, which runs a frame on
 * each try. Tests that load a page first name their server through UseServer.
 */
#include "framework/web/web_pages.h"

#include "data/data_manager.h"
#include "engine/input/pointer.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/web/web_view.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/z8_button.h"
#include "framework/web/common_web_view_button.h"
#include "resources/help.h"
#include "server/stand_in.h"
#include "tests/engine/picture.h"
#include "tests/engine/web/page_server.h"
#include "tests/util/player_test.h"
#include "util/platform/device.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

// Stands in for the device: an address that would leave the game is only written down.
struct Browser : DeviceServices {
  void OpenUrl(const std::string& address) override { opened.push_back(address); }
  std::vector<std::string> opened;
};

class WebPagesTest : public PlayerTest {
 protected:
  WebPagesTest() {
    Object::Create("Data").Add<Manager::DataManager>();
    Util::SetUid("star7");
    UseDevice(&browser);
    setenv("CDN_AUTH_TEST", "secret", 1);
    ShowIn(1280);
  }
  ~WebPagesTest() override {
    // The browser is a member and dies after this body, so the device has to let go of it here.
    // The variables belong to the whole process and would reach the next test.
    UseDevice(nullptr);
    for (const char* name : {"CDN_AUTH_TEST", "WEBVIEW_CDN_URL_TEST"}) unsetenv(name);
  }

  void SetUp() override {
    // A skip in SetUp keeps the test's body from running, which one in the constructor would not
    // do.
    if (!WebPage::IsInstalled()) GTEST_SKIP() << "The packages of tools/packages-web.txt are missing.";
  }
  void UseServer(const std::string& address) { setenv("WEBVIEW_CDN_URL_TEST", address.c_str(), 1); }

  testing::AssertionResult Wait(const std::function<bool()>& isDone) {
    return WaitFor([&] {
      Step(0.01);
      return isDone();
    });
  }
  // Gives the renderer a new target 720 wide. Called in the middle of a test, it acts as a change
  // of the screen's size.
  void ShowIn(int height) {
    screen = std::make_shared<RenderTexture>(720, height);
    world.renderer->ShowIn(screen);
  }
  WebPageSettings Hearing() {
    return {.onJS = Unowned{[this](std::string message) { messages.push_back(message); }},
            .beforeOpenExternalLink = Unowned{[this] { ++leaving; }}};
  }

  Asset<RenderTexture> screen;
  Browser browser;
  std::vector<std::string> messages;
  int leaving = 0;
};

TEST_F(WebPagesTest, AddressesTellWhoThePlayerIs) {
  // The address that already has a uid is logged as an error, which would otherwise be unexpected
  // here.
  AllowError("すでにuidが含まれています");
  // The uid is joined with ? or, after an existing query, with &. An inquiry leaves the address as
  // it is, and a gacha page is also told the environment.
  const std::tuple<const char*, bool, const char*> cases[] = {
      {"http://a/page.html", false, "http://a/page.html?uid=star7"},
      {"http://a/page.html?id=3", false, "http://a/page.html?id=3&uid=star7"},
      {"http://a/page.html?id=3", true, "http://a/page.html?id=3"},
      {"http://a/gacha/4.html", false, "http://a/gacha/4.html?uid=star7&env=Test1"},
  };
  for (const auto& [url, inquiry, address] : cases) EXPECT_EQ(Z8WebView::AddQueryURL(url, inquiry), address);
  EXPECT_EQ(Z8WebView::AddQueryURL("http://a/?uid=moon", false), "http://a/?uid=moon");
  EXPECT_THAT(log, ElementsAre("すでにuidが含まれています"));
  // Switched last, because the cases above expect the environment Test1; in Product the gacha
  // address has no env.
  Util::InitializeUtilFlag(Util::ServerEnvironment::Product);
  EXPECT_EQ(Z8WebView::AddQueryURL("http://a/gacha/4.html", false), "http://a/gacha/4.html?uid=star7");
}

TEST_F(WebPagesTest, TheTermsAreReadInAWindow) {
  Server::StandIn server(":memory:", std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network");
  UseServer(server.ContentAddress());
  const Ref<TransactionWebViewController> terms = Instantiate<TransactionWebViewController>();
  terms->Init(Util::GetURLFromHTMLName("oshirase/terms_of_service"), BackKeyManager::PosType::Normal, Hearing());
  Step(0.1, 4);
  KeepPicture(screen->Read(), "web page, loading");

  const Object& page = terms->object.GetInChildren<WebView>()->object;
  // A message may come before the first picture, so the test waits for both before it keeps one.
  const auto isDrawn = [&] { return page.Get<WebView>()->Page()->Pixels().number > 0; };
  ASSERT_TRUE(Wait([&] { return !messages.empty() && isDrawn(); }));
  EXPECT_THAT(messages[0], StartsWith("ua="));
  Step(0.01);
  KeepPicture(screen->Read(), "web page, terms");

  for (int i = 0; i < 100; ++i) {
    Pointer::Scroll(Pointer::ScreenPoint(page), {0, -1});
    Step(0.01);
  }
  // Measured from the middle of the page, whose lower edge is half its height below: a page 800
  // high gives -270, which is 130 above that edge.
  const Vec2 buttonAbovePagesEnd{0, 130 - page.Size().y / 2};
  // Presses again on each try until the page sends its second message, since a single press may
  // come before the page is ready for it.
  ASSERT_TRUE(Wait([&] {
    Pointer::Press(Pointer::ScreenPoint(page) + buttonAbovePagesEnd);
    Step(0.02);
    Pointer::Release();
    return messages.size() > 1;
  }));
  EXPECT_THAT(messages[1], StartsWith("browser:http"));
  // What follows the prefix in the message is the address that the device was asked to open.
  EXPECT_EQ("browser:" + browser.opened.at(0), messages[1]);
  ShowIn(1559);
  const auto fillsTheFrame = [&] { return screen->Read().Get(360, 200) != Colour{0, 0, 0}; };
  // The page is drawn anew for the taller screen some time later; until then its picture is still
  // of the old height.
  ASSERT_TRUE(Wait([&] { return page.Get<WebView>()->Page()->Pixels().height > 1200 && fillsTheFrame(); }));
  KeepPicture(screen->Read(), "web page, tall screen");

  terms->object.Find("Body/Close")->Get<Z8Button>()->OnClick.Raise();
  Step(0.1, 4);
  EXPECT_FALSE(terms);
}

TEST_F(WebPagesTest, OnlyOwnPagesAreShownAndToldSecrets) {
  PageServer server;
  UseServer(server.Own("/"));
  // Doubled braces are single ones in the page, as the text goes through fmt; the two plain pairs
  // take the foreign picture and the foreign link. On loading, the page asks for a file, for an
  // outside address and for the link, in this order.
  server.pages["/page"] = fmt::format(R"html(<img src='{}'><a href='{}'></a><script>
    const send = text => webkit.messageHandlers.game.postMessage(text)
    onload = () => {{
      send('browser:file:///etc/passwd')
      send('browser:https://harbour.example/')
      document.links[0].click()
    }}</script>)html",
                                      server.Foreign("/lamp"), server.Foreign("/shop"));
  auto& view = Object::Create("View", &Object::Create("Canvas").Add<Canvas>().object).Add<Z8WebView>();
  view.object.SetSize({600, 800});
  view.Open(server.Own("/page"), Hearing());
  ASSERT_TRUE(Wait([&] { return browser.opened.size() == 2; }));
  // The file is not opened, though its message is still heard. The link goes to the device instead
  // of replacing the page, and the callback comes before each of the two openings.
  EXPECT_THAT(browser.opened, ElementsAre("https://harbour.example/", server.Foreign("/shop")));
  EXPECT_EQ(leaving, 2);
  EXPECT_THAT(messages, Contains("browser:file:///etc/passwd"));
  // The secret goes along with the request to the own server, and the foreign one gets none. The
  // foreign shop isn't requested by the view at all.
  EXPECT_THAT(server.Requests(), ElementsAre("foreign /lamp ", "own /page secret"));
  view.Close();
  EXPECT_FALSE(view.object.IsActive());
}

TEST_F(WebPagesTest, APageThatWasLostCanBeLoadedAgain) {
  AllowError("A web page isn't loaded");
  PageServer server;
  UseServer(server.Own("/"));
  server.isBusy = true;
  const Ref<TransactionWebViewController> terms = Instantiate<TransactionWebViewController>();
  terms->Init(server.Own("/page"), BackKeyManager::PosType::Normal, Hearing());
  // Looks the button up on each call, because it appears only after the failure and is gone once
  // the page has loaded.
  const auto retry = [&] { return terms->object.GetInChildren<WebView>()->object.Find("Page/page_retry(Clone)"); };
  ASSERT_TRUE(Wait(retry));
  Step(0.1, 4);
  KeepPicture(screen->Read(), "web page, lost");
  server.isBusy = false;
  retry()->Get<Z8Button>()->OnClick.Raise();
  EXPECT_TRUE(Wait([&] { return !messages.empty(); }));
  EXPECT_FALSE(retry());
}

TEST_F(WebPagesTest, AButtonOpensHelp) {
  // The {0} in the format is replaced by the name given to Init, so lantern becomes
  // help_common/lantern and is asked for below /HTML with .html at its end.
  const TemplateFile file("harbour.ui", R"(
template Harbour
  + Canvas
  Help btn.help @tr -16,-16 fileNameFormat=help_common/{0}
)");
  PageServer server;
  UseServer(server.Own("/"));
  Object& help = *Instantiate(TemplateNamed("Harbour")).Find("Help");
  bool isBusy = true;
  // While this function answers true, a click opens nothing.
  help.Get<CommonWebViewButton>()->Init([&](int) { return isBusy; }, {"lantern"});
  help.Get<Z8Button>()->OnClick.Raise();
  EXPECT_FALSE(world.Find<CommonHelpWebView>());
  isBusy = false;
  help.Get<Z8Button>()->OnClick.Raise();
  EXPECT_TRUE(Wait([&] { return server.Requests().contains("own /HTML/help_common/lantern.html secret"); }));
}

TEST_F(WebPagesTest, SaysWhereThereIsNoBrowser) {
  AllowError("Web pages can't be shown");
  // Copied into a string, because the pointer from getenv may not outlast the setenv that follows.
  const std::string path = getenv("PATH");
  setenv("PATH", "", 1);  // as if the packages were missing
  const Ref<HelpWebView> help = Instantiate<HelpWebView>();
  help->Open();
  ASSERT_TRUE(Wait([&] { return !help->object.GetInChildren<WebView>()->Page()->Failure().empty(); }));
  setenv("PATH", path.c_str(), 1);
  Step(0.1, 4);
  KeepPicture(screen->Read(), "web page, without a browser");
}

}  // namespace
