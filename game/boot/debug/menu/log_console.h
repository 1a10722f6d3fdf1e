// DebugLogConsole: shows the latest log lines in a window on the screen. It also collects lines while it is hidden.
#pragma once

#include <deque>
#include <mutex>

#include "core/log.h"
#include "engine/component.h"

class DebugLogConsole : public Component {
 public:
  void OnCreate() override;

 private:
  struct Line {
    Log::Level level;
    std::string text;
  };
  void Hear(Log::Level level, std::string_view text);  // called on any thread
  void Draw();
  void DrawLines();

  std::mutex mutex;
  std::deque<Line> lines;
  bool showsInfo = true;
  const Log::Listener listener{[this](Log::Level level, std::string_view text) { Hear(level, text); }};
};
