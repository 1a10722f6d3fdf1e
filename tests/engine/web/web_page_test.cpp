#include "engine/web/web_page.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <httplib.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>
#include <thread>

#include "core/log.h"
#include "engine/input/keyboard.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

// The game's own server at 127.0.0.1 and a foreign one at 127.0.0.2, where /moved leads.
class Server {
 public:
  Server() {
    port_ = server_.bind_to_any_port("0.0.0.0");
    server_.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response&) {
      Note(request);
      return httplib::Server::HandlerResponse::Unhandled;
    });
    server_.Get("/moved", [this](auto&, auto& response) { response.set_redirect(Foreign("/target")); });
    server_.Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
      response.set_content("<!doctype html><meta charset=utf-8><body style='margin:0'>" + pages[request.path],
                           "text/html");
    });
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();  // it can't be stopped before
  }
  ~Server() { Stop(); }
  void Stop() {
    server_.stop();
    if (thread_.joinable()) thread_.join();
  }

  std::string Own(const std::string& path) const { return fmt::format("http://127.0.0.1:{}{}", port_, path); }
  std::string Foreign(const std::string& path) const { return fmt::format("http://127.0.0.2:{}{}", port_, path); }

  // What was asked for, each with the access key that came along.
  std::set<std::string> Requests() {
    std::lock_guard lock(mutex_);
    return requests_;
  }

  std::map<std::string, std::string> pages;  // set before they are loaded

 private:
  void Note(const httplib::Request& request) {
    const bool isOwn = request.get_header_value("Host").starts_with("127.0.0.1");
    std::lock_guard lock(mutex_);
    requests_.insert((isOwn ? "own " : "foreign ") + request.path + " " + request.get_header_value("x-auth-key"));
  }

  httplib::Server server_;
  int port_ = 0;
  std::thread thread_;
  std::mutex mutex_;
  std::set<std::string> requests_;
};

class WebPageTest : public testing::Test {
 protected:
  void SetUp() override {
    if (!WebPage::IsInstalled()) GTEST_SKIP() << "The packages of tools/packages-web.txt are missing.";
    page->onLoaded = [this] { ++loads; };
    page->onMessage = [this](const std::string& text) { messages.push_back(text); };
    page->onOutsideAddress = [this](const std::string& address) { outside.push_back(address); };
    page->onFailed = [this](const std::string& text) { failures.push_back(text); };
    page->SetSize(360, 400);
  }

  testing::AssertionResult Wait(const std::function<bool()>& done) {
    for (int i = 0; i < 3000; ++i) {
      if (page) page->Poll();
      if (done()) return testing::AssertionSuccess();
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return testing::AssertionFailure() << "it took too long";
  }

  void Open(const std::string& address) {
    const int before = loads;
    page->Load(address);
    ASSERT_TRUE(Wait([&] { return loads > before; }));
  }

  uint32_t PixelAt(int x, int y) {
    const auto picture = page->Pixels();
    return x < picture.width && y < picture.height ? picture.pixels[y * picture.width + x] & 0xffffff : 0;
  }

  Server server;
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
  page->RunScript("for (const link of document.links) link.click()");
  ASSERT_TRUE(Wait([&] { return loads == 2; }));
  EXPECT_THAT(outside, ElementsAre(server.Foreign("/link"), "mailto:a@b.c"));
  EXPECT_THAT(log, ElementsAre(HasSubstr("market:game")));

  page->Load(server.Own("/moved"));
  ASSERT_TRUE(Wait([&] { return outside.size() == 3; }));
  page->Load(server.Foreign("/page"));
  ASSERT_TRUE(Wait([&] { return outside.size() == 4; }));
  EXPECT_THAT(outside, Contains(server.Foreign("/target")));
  EXPECT_THAT(server.Requests(), UnorderedElementsAre("own / secret", "own /new secret", "own /moved secret"));
  EXPECT_THAT(failures, ElementsAre());
}

const char kSend[] = "<script>const send = text => webkit.messageHandlers.game.postMessage(text)</script>";

TEST_F(WebPageTest, FollowsTheFinger) {
  server.pages["/"] =
      kSend +
      std::string(
          "<button style='display:block;height:100px;width:100px' onclick='send(`押した`)'></button>"
          "<div style='background:#ff0000;height:900px'></div><div style='background:#0000ff;height:900px'></div>");
  Open(server.Own("/"));
  page->Tap({50, 50});
  ASSERT_TRUE(Wait([&] { return !messages.empty(); }));
  EXPECT_THAT(messages, ElementsAre("押した"));

  ASSERT_TRUE(Wait([&] { return PixelAt(10, 200) == 0xff0000; }));
  page->Scroll({50, 50}, {0, 850});
  ASSERT_TRUE(Wait([&] { return PixelAt(10, 200) == 0x0000ff; }));
  EXPECT_EQ(PixelAt(10, 140), 0xff0000u);
}

TEST_F(WebPageTest, FillsForms) {
  server.pages["/"] =
      kSend + std::string(
                  "<style>select, input, button { display: block; width: 300px; height: 40px }</style>"
                  "<select onchange='send(value)'><option>赤<option>青<option>黄</select>"
                  "<input onchange='send(value)'><button onclick='send(`${confirm(`送信しますか`)}`)'></button>");
  Open(server.Own("/"));
  const auto isDimmed = [&] { return PixelAt(350, 390) != 0xffffff; };
  ASSERT_TRUE(Wait([&] { return !isDimmed(); }));

  page->Tap({150, 20});
  ASSERT_TRUE(Wait(isDimmed));
  page->Tap({180, 200});
  ASSERT_TRUE(Wait([&] { return messages.size() == 1; }));

  page->Tap({150, 60});
  ASSERT_TRUE(Wait([&] { return page->TakesText(); }));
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

// Processes whose parent this is, dead ones included.
std::vector<pid_t> ChildrenOf(pid_t parent) {
  std::vector<pid_t> children;
  for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
    std::string text;
    std::getline(std::ifstream(entry.path() / "stat"), text);
    pid_t process, of;
    const size_t name = text.rfind(')');
    if (name == std::string::npos) continue;
    if (std::sscanf(text.c_str(), "%d", &process) == 1 && std::sscanf(text.c_str() + name, ") %*c %d", &of) == 1 &&
        of == parent)
      children.push_back(process);
  }
  return children;
}

bool IsRunning(pid_t process) { return kill(process, 0) == 0; }

TEST_F(WebPageTest, RecoversFromFailures) {
  Open(server.Own("/"));
  ASSERT_EQ(ChildrenOf(getpid()).size(), 1u);
  kill(ChildrenOf(getpid())[0], SIGKILL);
  ASSERT_TRUE(Wait([&] { return !failures.empty(); }));
  EXPECT_EQ(page->Failure(), failures[0]);

  Open(server.Own("/"));
  EXPECT_EQ(page->Failure(), "");
  ASSERT_TRUE(Wait([&] { return PixelAt(10, 10) == 0xffffff; }));

  server.Stop();
  page->Load(server.Own("/other"));
  ASSERT_TRUE(Wait([&] { return failures.size() == 2; }));
  EXPECT_THAT(page->Failure(), HasSubstr("通信環境"));
}

TEST_F(WebPageTest, LeavesNoProcessBehind) {
  page->onLoaded = [this] { page.reset(); };
  page->Load(server.Own("/"));
  ASSERT_TRUE(
      Wait([&] { return ChildrenOf(getpid()).size() == 1 && ChildrenOf(ChildrenOf(getpid())[0]).size() >= 3; }));
  const std::vector<pid_t> helpers = ChildrenOf(ChildrenOf(getpid())[0]);
  EXPECT_TRUE(Wait([&] { return !page && ChildrenOf(getpid()).empty(); }));
  EXPECT_TRUE(Wait([&] { return std::ranges::none_of(helpers, IsRunning); }));
}

// Without a display it is as if the packages were missing.
TEST(WebPageWithoutPackages, SaysSo) {
  const std::string path = getenv("PATH");
  setenv("PATH", "", 1);
  std::string failure;
  WebPage page({.hosts = {"127.0.0.1"}});
  page.onFailed = [&](const std::string& text) { failure = text; };
  page.Load("http://127.0.0.1/");
  setenv("PATH", path.c_str(), 1);
  for (int i = 0; i < 3000 && failure.empty(); ++i) {
    page.Poll();
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  EXPECT_THAT(failure, HasSubstr("この端末"));
}

}  // namespace
