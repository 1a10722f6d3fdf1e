// A web page, drawn by a process of its own that may crash or be missing without harm to the game.
#pragma once

#include "core/geometry.h"

enum class Key;
struct WebMessage;

class WebPage {
 public:
  struct Header {
    std::string host, name, value;
    bool operator==(const Header&) const = default;
  };
  struct Rules {
    std::vector<std::string> hosts;  // only their pages are shown here
    std::vector<Header> headers;     // sent with every request to their host, and to no other
    bool operator==(const Rules&) const = default;
  };
  struct Picture {
    int width = 0, height = 0;
    const uint32_t* pixels = nullptr;  // rows from the top without gaps, BGRA in memory
    uint64_t number = 0;               // rises with each new frame; 0: none yet
  };

  explicit WebPage(Rules rules);
  ~WebPage();

  static bool IsInstalled();

  // Keeps a process ready for pages with these rules, since starting one takes seconds: a page then opens at once, and
  // leaves the process to the next page when it closes. Without rules the process ends. Call this again after a page
  // has closed: the process may have crashed.
  static void KeepReady(std::optional<Rules> rules);

  // Called from Poll. Page scripts send a message with webkit.messageHandlers.game.postMessage(text).
  std::function<void()> onLoaded;
  std::function<void(const std::string& message)> onMessage;
  std::function<void(const std::string& address)> onOutsideAddress;  // http, https or mailto: for the system to open
  // An address of any other kind; without this function, such addresses are refused.
  std::function<void(const std::string& address)> onDeepLink;
  std::function<void(const std::string& text)> onFailed;  // the text is for the player

  void Poll();  // once a frame; never waits

  void Load(const std::string& address);
  void SetSize(int width, int height, float zoom = 1);
  void RunScript(const std::string& script);
  void ClearCache();  // also deletes everything else that pages have stored

  // Points lie in pixels from the upper left corner, downwards.
  void Tap(Vec2 point);
  void Scroll(Vec2 point, Vec2 distance);  // a positive distance shows what lies further down or right
  void TypeText(const std::string& text);
  void ComposeText(const std::string& text);  // what an input method shows before it becomes text
  void PressKey(Key key);

  bool HasLoaded() const { return hasLoaded_; }  // whether a first page has loaded; until then there is nothing to see
  bool TakesText() const { return takesText_; }  // whether a text field of the page is selected
  Picture Pixels();                              // the newest frame, which stays valid until the next call
  const std::string& Failure() const { return failure_; }  // why no page can be seen; empty: all is well
  bool CanRetry() const;                                   // whether loading it again may help

 private:
  struct Process;
  struct Spare;
  static Spare& spare;

  void Start();
  void Ask(const std::string& address);
  void Send(const WebMessage& message);
  void Hear(const WebMessage& message);
  void Lose();
  void Stop();
  void Fail(const char* text);

  Rules rules_;
  Vec2 size_;
  float zoom_ = 1;
  std::string failure_;
  std::string secondTry_;             // the address to ask for once more if the process ends before it shows the page
  std::unique_ptr<Process> process_;  // null if it isn't running
  uint64_t frames_ = 0;
  bool hasLoaded_ = false, takesText_ = false;
  std::shared_ptr<bool> alive_ = std::make_shared<bool>();  // expires when a callback destroys the page
};
