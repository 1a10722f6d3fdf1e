#include "engine/web/web_page.h"

#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <thread>

#include "core/log.h"
#include "engine/web/shared_picture.h"
#include "engine/web/web_channel.h"

namespace {

constexpr char missing[] = "この端末ではページを表示できません";
constexpr char notLoaded[] = "ページを読み込めませんでした\n通信環境を確認してください";
constexpr char stopped[] = "ページの表示が中断されました\nもう一度開いてください";

std::filesystem::path Program() { return std::filesystem::read_symlink("/proc/self/exe").replace_filename("web-page"); }

// Starts the program and passes it two open files by their numbers. Returns 0 if it can't be started.
pid_t Spawn(const std::string& program, int socket, int picture) {
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  // Keeps the file open in the new process.
  for (int file : {socket, picture}) posix_spawn_file_actions_adddup2(&actions, file, file);
  std::string arguments[] = {program, std::to_string(socket), std::to_string(picture)};
  char* pointers[] = {arguments[0].data(), arguments[1].data(), arguments[2].data(), nullptr};
  pid_t process = 0;
  const int error = posix_spawn(&process, program.c_str(), &actions, nullptr, pointers, environ);
  posix_spawn_file_actions_destroy(&actions);
  return error ? 0 : process;
}

// Waits in a thread for a process that was told to end, since that takes time.
void Bury(pid_t process) {
  std::thread([process] {
    for (int tries = 0; tries < 100; ++tries) {
      if (waitpid(process, nullptr, WNOHANG) != 0) return;
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
  }).detach();
}

template <class... Args>
void Call(const std::function<void(Args...)> function, const std::type_identity_t<Args>&... args) {
  if (function) function(args...);
}

}  // namespace

// The program that draws a page, and later the next one.
struct WebPage::Process {
  explicit Process(const Rules& rules);
  ~Process() {
    if (id) Bury(id);
  }
  void Send(const WebMessage& message) {
    unsent.push_back(message);
    Flush();
  }
  void Flush();
  std::optional<WebMessage> Receive();
  void Renew();
  bool CanTakePage();

  const Rules rules;
  WebChannel channel;
  std::unique_ptr<SharedPicture> picture;
  std::vector<WebMessage> unsent;
  pid_t id = 0;
  bool hasAnswered = false;
  int awaited = 1;  // the number of Ready messages that are still to come
};

// If anything is missing, the other end of the channel closes, and Poll reports that.
WebPage::Process::Process(const Rules& rules) : rules(rules) {
  int sockets[2] = {-1, -1};
  socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, sockets);
  channel = WebChannel(sockets[0]);
  const WebChannel theirs(sockets[1]);
  picture = SharedPicture::Create();
  if (picture) id = Spawn(Program(), theirs.Socket(), picture->File());
  for (const std::string& host : rules.hosts) Send({WebMessage::AllowHost, host});
  for (const Header& header : rules.headers)
    for (const std::string* text : {&header.host, &header.name, &header.value}) Send({WebMessage::AddHeader, *text});
}

// Sends as many messages as the socket takes. It holds a few hundred, which a dragging finger can fill while the
// process starts on a busy machine.
void WebPage::Process::Flush() {
  constexpr size_t mostUnsent = 20'000;  // with more unsent messages, the process counts as hanging
  const auto rest = std::ranges::find_if_not(unsent, [this](const auto& one) { return channel.Send(one, false); });
  const bool isBroken = rest != unsent.end() && errno != EAGAIN;
  unsent.erase(unsent.begin(), rest);
  if (isBroken || unsent.size() > mostUnsent) channel = WebChannel();
}

// Returns the next message, and skips those of an earlier page.
std::optional<WebMessage> WebPage::Process::Receive() {
  while (auto message = channel.Receive()) {
    if (message->kind == WebMessage::Ready) {
      hasAnswered = true;
      --awaited;
    } else if (awaited == 0) {
      return message;
    }
  }
  return {};
}

void WebPage::Process::Renew() {
  ++awaited;
  Send({WebMessage::Renew});
}

// Returns whether the process can show another page: it, or the browser that it started, may have ended.
bool WebPage::Process::CanTakePage() {
  while (const auto message = Receive())
    if (message->kind == WebMessage::Crashed) return false;
  return channel.IsOpen();
}

// ---- a page's life

struct WebPage::Spare {
  std::optional<Rules> rules;
  std::unique_ptr<Process> process;  // null while a page uses it
};
WebPage::Spare& WebPage::spare = *new Spare;  // never destroyed; the process ends by itself when ours ends

WebPage::WebPage(Rules rules) : rules_(std::move(rules)) {}

// Leaves the process to the next page. But one that never showed this page may hang, so it is ended.
WebPage::~WebPage() {
  if (!hasLoaded_ || !process_ || spare.process || spare.rules != rules_ || !process_->CanTakePage()) return;
  spare.process = std::move(process_);
  spare.process->Renew();
}

bool WebPage::IsInstalled() { return std::filesystem::exists(Program()); }

void WebPage::KeepReady(std::optional<Rules> rules) {
  if (spare.rules != rules) spare = {std::move(rules), nullptr};
  if (!spare.rules || spare.process || !IsInstalled()) return;
  spare.process = std::make_unique<Process>(*spare.rules);
  spare.process->Renew();
}

void WebPage::Load(const std::string& address) {
  secondTry_ = address;
  Ask(address);
}

void WebPage::Ask(const std::string& address) {
  failure_.clear();
  if (!process_) Start();
  Send({WebMessage::Load, address});
}

void WebPage::Start() {
  if (spare.rules == rules_) process_ = std::move(spare.process);
  if (!process_ || !process_->CanTakePage()) process_ = std::make_unique<Process>(rules_);
  hasLoaded_ = takesText_ = false;
  Send({.kind = WebMessage::Resize, .at = size_, .by = {zoom_, 0}});
}

void WebPage::Send(const WebMessage& message) {
  if (process_) process_->Send(message);
}

void WebPage::Poll() {
  if (process_) process_->Flush();
  const std::weak_ptr<bool> alive = alive_;
  while (!alive.expired() && process_) {
    if (const auto message = process_->Receive())
      Hear(*message);
    else if (process_->channel.IsOpen())
      return;
    else
      Lose();
  }
}

void WebPage::Lose() {
  if (std::exchange(process_, nullptr)->hasAnswered) return Stop();
  Log::Error("Web pages can't be shown without the packages of tools/packages-web.txt.");
  Fail(missing);
}

// The process has ended. If that happened while it waited for this page, the page is requested once more.
void WebPage::Stop() {
  if (!secondTry_.empty()) return Ask(std::exchange(secondTry_, ""));
  Log::Error("The process that draws web pages ended.");
  Fail(stopped);
}

void WebPage::Fail(const char* text) {
  secondTry_.clear();
  failure_ = text;
  Call(onFailed, text);
}

bool WebPage::CanRetry() const { return failure_ != missing; }

void WebPage::Hear(const WebMessage& message) {
  switch (message.kind) {
    case WebMessage::Loaded:
      hasLoaded_ = true;
      secondTry_.clear();
      return Call(onLoaded);
    case WebMessage::FromPage:
      return Call(onMessage, message.text);
    case WebMessage::Outside:
      return Call(onOutsideAddress, message.text);
    case WebMessage::TextFocus:
      takesText_ = message.at.x != 0;
      return;
    case WebMessage::Refused:
      if (onDeepLink) return Call(onDeepLink, message.text);
      return Log::Warning("A web page may not lead to {}", message.text);
    case WebMessage::Crashed:
      return Stop();
    case WebMessage::Failed:
      Log::Error("A web page isn't loaded: {}", message.text);
      return Fail(notLoaded);
    default:
      Log::Error("A web page's process sent an unknown message ({}).", int(message.kind));
  }
}

void WebPage::SetSize(int width, int height, float zoom) {
  size_ = {float(width), float(height)};
  zoom_ = zoom;
  Send({.kind = WebMessage::Resize, .at = size_, .by = {zoom_, 0}});
}

void WebPage::RunScript(const std::string& script) { Send({WebMessage::RunScript, script}); }
void WebPage::ClearCache() { Send({WebMessage::ClearCache}); }
void WebPage::Tap(Vec2 point) { Send({.kind = WebMessage::Tap, .at = point}); }
void WebPage::Scroll(Vec2 point, Vec2 distance) { Send({.kind = WebMessage::Scroll, .at = point, .by = distance}); }
void WebPage::TypeText(const std::string& text) { Send({WebMessage::TypeText, text}); }
void WebPage::ComposeText(const std::string& text) { Send({WebMessage::ComposeText, text}); }
void WebPage::PressKey(Key key) { Send({.kind = WebMessage::PressKey, .at = {float(key), 0}}); }

WebPage::Picture WebPage::Pixels() {
  if (!process_ || !process_->picture) return {};
  if (process_->picture->Take()) ++frames_;
  const SharedPicture::Frame frame = process_->picture->Taken();
  return {frame.width, frame.height, frame.pixels, frames_};
}
