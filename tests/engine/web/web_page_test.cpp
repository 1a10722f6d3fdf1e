/*
 * Drives a WebPage against a local PageServer and watches what comes out of it: callbacks, pixels,
 * the server's requests and the child processes. The fixture makes a page with an access header
 * for the server's own host and records its callbacks in lists and a counter. Tests load pages,
 * tap, type or run scripts, and then wait, polling the page until the expected result arrives.
 * Some look into /proc to see which processes exist, so each test must leave no child behind for
 * the next one.
 */
#include "engine/web/web_page.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "core/log.h"
#include "engine/input/keyboard.h"
#include "tests/engine/web/page_server.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

// Processes whose parent this is, dead ones included.
std::vector<pid_t> ChildrenOf(pid_t parent) {
  std::vector<pid_t> children;
  for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
    std::string text;
    // Entries of /proc that aren't processes, and processes that have just ended, leave the text
    // empty and are skipped below.
    std::getline(std::ifstream(entry.path() / "stat"), text);
    pid_t process, of;
    // The program's name stands in parentheses and may itself contain spaces or parentheses, so
    // the search is for the last one. In "42 (a) b) S 7" the scan starts at ") S 7" and finds the
    // parent 7.
    const size_t name = text.rfind(')');
    if (name == std::string::npos) continue;
    if (std::sscanf(text.c_str(), "%d", &process) == 1 && std::sscanf(text.c_str() + name, ") %*c %d", &of) == 1 &&
        of == parent)
      children.push_back(process);
  }
  return children;
}

class WebPageTest : public testing::Test {
 protected:
  void SetUp() override {
    if (!WebPage::IsInstalled()) GTEST_SKIP() << "The packages of tools/packages-web.txt are missing.";
    Listen();
  }
  // Gives up the process kept ready as well as the page, and waits until both are gone, since
  // tests count the children of this process.
  void TearDown() override {
    WebPage::KeepReady({});
    page.reset();
    EXPECT_TRUE(Wait([] { return ChildrenOf(getpid()).empty(); }));
  }

  // The callbacks belong to one page object, so each new page needs them set again.
  void Listen() {
    page->onLoaded = [this] { ++loads; };
    page->onMessage = [this](const std::string& text) { messages.push_back(text); };
    page->onOutsideAddress = [this](const std::string& address) { outside.push_back(address); };
    page->onFailed = [this](const std::string& text) { failures.push_back(text); };
    page->SetSize(360, 400);
  }

  void Renew(const WebPage::Rules& rules) {
    // The old page must go first so that its process is free for the new one; a plain assignment
    // would build the new page while the old one still exists.
    page.reset();
    page = std::make_unique<WebPage>(rules);
    Listen();
  }

  testing::AssertionResult Wait(const std::function<bool()>& isDone) {
    return WaitFor([&] {
      // TearDown and others wait after the page is gone, so it may be null here.
      if (page) page->Poll();
      return isDone();
    });
  }

  void Open(const std::string& address) {
    // Counting from the present number keeps an earlier load from being taken for this one. A
    // failed assertion here leaves only this helper, not the test that called it.
    const int before = loads;
    page->Load(address);
    ASSERT_TRUE(Wait([&] { return loads > before; }));
  }

  // The colour without its alpha. A point outside the picture, or one asked for before there is a
  // picture, gives 0, which is black.
  uint32_t PixelAt(int x, int y) {
    const auto picture = page->Pixels();
    return x < picture.width && y < picture.height ? picture.pixels[y * picture.width + x] & 0xffffff : 0;
  }

  PageServer server;
  std::unique_ptr<WebPage> page = std::make_unique<WebPage>(
      WebPage::Rules{.hosts = {"127.0.0.1"}, .headers = {{"127.0.0.1", "x-auth-key", "secret"}}});
  int loads = 0;
  std::vector<std::string> messages, outside, failures;
};

TEST_F(WebPageTest, SendsHeadersToTheirHostOnly) {
  server.pages["/"] =
      fmt::format("<img src=/picture><img src=/moved><img src='{}'><a href=/next>", server.Foreign("/picture"));
  Open(server.Own("/"));
  page->RunScript("document.links[0].click()");
  ASSERT_TRUE(Wait([&] { return loads == 2; }));
  // The key goes with the request for /moved but not with the one it is redirected to. Requests
  // without a key end in a space.
  EXPECT_THAT(server.Requests(), UnorderedElementsAre("own / secret", "own /picture secret", "own /moved secret",
                                                      "own /next secret", "foreign /picture ", "foreign /target "));
}

TEST_F(WebPageTest, LeavesForeignAddressesToTheGame) {
  std::vector<std::string> log;
  Log::Listener listener([&](Log::Level, std::string_view line) { log.emplace_back(line); }, true);
  server.pages["/"] = fmt::format(
      "<iframe src='{0}'></iframe><a href='{1}'></a><a href='mailto:a@b.c'></a><a href='market:game'></a>"
      "<a href='/new' target=_blank></a>",
      server.Foreign("/frame"), server.Foreign("/link"));
  Open(server.Own("/"));
  // The scripted clicks take the links in order: the foreign one and the mail address go to the
  // game, the unknown scheme only to the log, and the page's own link opens in place although it
  // asks for a new window.
  page->RunScript("for (const link of document.links) link.click()");
  ASSERT_TRUE(Wait([&] { return loads == 2; }));
  EXPECT_THAT(outside, ElementsAre(server.Foreign("/link"), "mailto:a@b.c"));
  EXPECT_THAT(log, ElementsAre(HasSubstr("market:game")));

  page->Load(server.Own("/moved"));
  ASSERT_TRUE(Wait([&] { return outside.size() == 3; }));
  page->Load(server.Foreign("/page"));
  ASSERT_TRUE(Wait([&] { return outside.size() == 4; }));
  EXPECT_THAT(outside, Contains(server.Foreign("/target")));
  // Neither the foreign frame nor any foreign link or redirection target was asked for.
  EXPECT_THAT(server.Requests(), UnorderedElementsAre("own / secret", "own /new secret", "own /moved secret"));
  EXPECT_THAT(failures, ElementsAre());
}

// Lets a page send text to onMessage. It is a plain array, so what is added to it must be a
// std::string.
const char sendScript[] = "<script>const send = text => webkit.messageHandlers.game.postMessage(text)</script>";

TEST_F(WebPageTest, LosesNothingOfWhatComesFasterThanItsProcessReads) {
  constexpr int last = 333;
  server.pages["/"] = server.pages["/first"] = "<p>";
  page->Load(server.Own("/first"));
  // The height alternates between 400 and 401, so each call is a real change. The last height
  // occurs nowhere else and thus proves that the final size arrived.
  for (int i = 0; i < 2'000; ++i) page->SetSize(360, 400 + i % 2);
  page->SetSize(360, last);
  page->Load(server.Own("/"));
  EXPECT_TRUE(Wait([&] { return page->Pixels().height == last; }));
  EXPECT_TRUE(Wait([&] { return std::ranges::count(server.Requests(), "own / secret") > 0; }));
  EXPECT_THAT(failures, testing::IsEmpty());
}

TEST_F(WebPageTest, LoadsAnotherPageAfterAPlaceOnTheSame) {
  server.pages["/"] = server.pages["/next"] = "<p id=place>";
  Open(server.Own("/"));
  // A move to a place on the same page needs no request, yet it mustn't swallow the load that
  // follows.
  page->Load(server.Own("/#place"));
  page->Load(server.Own("/next"));
  EXPECT_TRUE(Wait([&] { return std::ranges::count(server.Requests(), "own /next secret") > 0; }));
}

TEST_F(WebPageTest, FillsForms) {
  server.pages["/"] =
      sendScript + std::string(
                       "<style>select, input, button { display: block; width: 300px; height: 40px }</style>"
                       "<select onchange='send(value)'><option>赤<option>青<option>黄</select>"
                       "<input onchange='send(value)'><button onclick='send(`${confirm(`送信しますか`)}`)'></button>");
  Open(server.Own("/"));
  // The point lies beside the fields near the lower corner: white on the bare page, darker while a
  // list or question lies over it. It also counts as dimmed before the first picture, hence the
  // wait that follows.
  const auto isDimmed = [&] { return PixelAt(350, 390) != 0xffffff; };
  ASSERT_TRUE(Wait([&] { return !isDimmed(); }));

  page->Tap({150, 20});
  ASSERT_TRUE(Wait(isDimmed));
  // Hits the middle one of the three choices.
  page->Tap({180, 200});
  ASSERT_TRUE(Wait([&] { return messages.size() == 1; }));

  page->Tap({150, 60});
  ASSERT_TRUE(Wait([&] { return page->TakesText(); }));
  page->TypeText("太郎");
  // The selected 太郎 gives way to the text being composed, the typed 花子さ replaces that, and
  // Backspace takes off さ. Enter then fires the change event with 花子.
  page->PressKey(Key::SelectAll);
  page->ComposeText("はなこ");
  page->TypeText("花子さ");
  page->PressKey(Key::Backspace);
  page->PressKey(Key::Enter);
  ASSERT_TRUE(Wait([&] { return messages.size() == 2; }));

  page->Tap({150, 100});
  ASSERT_TRUE(Wait(isDimmed));
  page->Tap({240, 257});
  ASSERT_TRUE(Wait([&] { return messages.size() == 3; }));
  EXPECT_THAT(messages, ElementsAre("青", "花子", "true"));
}

TEST_F(WebPageTest, TheTabKeyGoesFromFieldToField) {
  server.pages["/"] = sendScript + std::string(
                                       "<input id=mail onchange='send(id + value)' autofocus>"
                                       "<input id=password onchange='send(id + value)'>");
  Open(server.Own("/"));
  page->Tap({20, 10});
  ASSERT_TRUE(Wait([&] { return page->TakesText(); }));
  page->TypeText("a");
  page->PressKey(Key::Tab);
  page->TypeText("b");
  page->PressKey(Key::BackTab);
  // Going back selects the field's content, so c replaces a and the last message is "mailc", not
  // "mailac".
  page->TypeText("c");
  page->PressKey(Key::Enter);
  ASSERT_TRUE(Wait([&] { return messages.size() == 3; }));
  EXPECT_THAT(messages, ElementsAre("maila", "passwordb", "mailc"));
}

// A process that is gone altogether has no such file, and peek on a stream that didn't open gives
// the end of file too.
bool IsRunning(pid_t process) {  // the dead have no command line
  return std::ifstream(fmt::format("/proc/{}/cmdline", process)).peek() != std::ifstream::traits_type::eof();
}

TEST_F(WebPageTest, OneProcessDrawsPageAfterPage) {
  const WebPage::Rules rules{.hosts = {"127.0.0.1"}, .headers = {{"127.0.0.1", "x-auth-key", "secret"}}};
  server.pages["/first"] = sendScript + std::string("<select><option>赤</select>");
  server.pages["/next"] = "<style>body { background: blue }</style>";
  WebPage::KeepReady(rules);
  const std::vector<pid_t> first = ChildrenOf(getpid());
  ASSERT_EQ(first.size(), 1u);
  Open(server.Own("/first"));
  page->Tap({10, 10});  // its list of choices lies over the page
  // Sends a message every millisecond, so that some are likely under way when the page is
  // replaced; none may reach the next page's callbacks.
  page->RunScript("setInterval(() => send('late'), 1)");
  ASSERT_TRUE(Wait([&] { return !messages.empty(); }));

  Renew(rules);
  messages.clear();
  Open(server.Own("/next"));
  EXPECT_EQ(PixelAt(10, 10), 0x0000ffu) << "a page that has loaded isn't painted";
  EXPECT_EQ(ChildrenOf(getpid()), first);
  EXPECT_THAT(server.Requests(), ElementsAre("own /first secret", "own /next secret"));
  EXPECT_THAT(messages, ElementsAre());

  Renew(rules);
  kill(first[0], SIGKILL);
  siginfo_t end;
  // Waits for the death but leaves the exit status uncollected, so the page finds its process just
  // as it would after a crash.
  waitid(P_PID, first[0], &end, WEXITED | WNOWAIT);
  Open(server.Own("/first"));
  EXPECT_THAT(failures, ElementsAre());
}

// The display that a page's browser was given, from the environment of its processes.
std::string DisplayOf(pid_t page) {
  for (const pid_t helper : ChildrenOf(page)) {
    std::string program, variable;
    // The entries of cmdline and environ are separated by zero bytes; the first of cmdline is the
    // program.
    std::getline(std::ifstream(fmt::format("/proc/{}/cmdline", helper)), program, '\0');
    if (!program.contains("WebKit")) continue;
    std::ifstream environment(fmt::format("/proc/{}/environ", helper));
    while (std::getline(environment, variable, '\0'))
      if (variable.starts_with("DISPLAY=")) return variable;
  }
  return "";
}

// A display that ends removes its socket's file, even if the next one with its number has replaced that.
TEST_F(WebPageTest, NeverUsesADisplaysNumberAgain) {
  server.pages["/"] = "<p>";
  std::set<std::string> displays;
  for (int i = 0; i < 2; ++i) {
    page = std::make_unique<WebPage>(WebPage::Rules{.hosts = {"127.0.0.1"}});
    page->onLoaded = [this] { ++loads; };
    // The page before has ended by now and the new one has no process until it loads, so the only
    // child after Open is the new page's.
    ASSERT_TRUE(Wait([] { return ChildrenOf(getpid()).empty(); }));
    Open(server.Own("/"));
    displays.insert(DisplayOf(ChildrenOf(getpid())[0]));
  }
  EXPECT_EQ(displays.size(), 2u);
  EXPECT_FALSE(displays.contains(""));
}

TEST_F(WebPageTest, RecoversFromFailures) {
  Open(server.Own("/"));
  ASSERT_EQ(ChildrenOf(getpid()).size(), 1u);
  // The page must report the death of its process, and the next load must start another and clear
  // the failure.
  kill(ChildrenOf(getpid())[0], SIGKILL);
  ASSERT_TRUE(Wait([&] { return !failures.empty(); }));
  EXPECT_EQ(page->Failure(), failures[0]);

  Open(server.Own("/"));
  EXPECT_EQ(page->Failure(), "");
  ASSERT_TRUE(Wait([&] { return PixelAt(10, 10) == 0xffffff; }));

  // An error status from the server is a failure, and so is a server that can't be reached at all.
  server.isBusy = true;
  page->Load(server.Own("/"));
  ASSERT_TRUE(Wait([&] { return failures.size() == 2; }));
  server.Stop();
  page->Load(server.Own("/other"));
  ASSERT_TRUE(Wait([&] { return failures.size() == 3; }));
  EXPECT_THAT(page->Failure(), HasSubstr("通信環境"));

  // The list is taken while their parent lives; afterwards they would have another parent and
  // ChildrenOf couldn't find them.
  const std::vector<pid_t> helpers = ChildrenOf(ChildrenOf(getpid())[0]);  // the display and the engine's own
  EXPECT_GE(helpers.size(), 3u);
  page.reset();
  EXPECT_TRUE(Wait([&] { return ChildrenOf(getpid()).empty() && std::ranges::none_of(helpers, IsRunning); }));
}

}  // namespace
