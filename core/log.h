// The log. Lines go to the console and to all listeners (tests, an on-screen log); any thread may write.
#pragma once

#include <fmt/core.h>

namespace Log {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view text);
void SetOn(bool on);  // off: nothing is printed or passed to listeners

template <class... Args>
void Info(fmt::format_string<Args...> format, Args&&... args) {
  Write(Level::Info, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> format, Args&&... args) {
  Write(Level::Warning, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void Error(fmt::format_string<Args...> format, Args&&... args) {
  Write(Level::Error, fmt::format(format, std::forward<Args>(args)...));
}

// Receives every line while it lives. The console stays silent as long as any listener asks for that.
class Listener {
 public:
  using Hear = std::function<void(Level, std::string_view)>;
  explicit Listener(Hear hear, bool silenceConsole = false);
  ~Listener();
  Listener(const Listener&) = delete;

 private:
  friend void Write(Level, std::string_view);
  Hear hear_;
  bool silenceConsole_;
};

}  // namespace Log
