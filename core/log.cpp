/*
 * Hands each line to the listeners, in the writer's thread and in the order they were made, then
 * to stderr unless one of them wants silence. One mutex is held throughout, so lines from several
 * threads don't mix.
 */
#include "core/log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace Log {
namespace {

std::atomic<bool> on = true;
std::recursive_mutex mutex;  // a listener may log
std::vector<Listener*> listeners;

void Print(Level level, std::string_view text) {
  // Indexed by Level, so the order must match the enum.
  constexpr const char* marks[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%.*s\n", marks[int(level)], int(text.size()), text.data());
}

}  // namespace

void SetOn(bool value) { on = value; }

void Write(Level level, std::string_view text) {
  if (!on) return;
  std::lock_guard lock(mutex);
  bool silent = false;
  // By index, since a listener may create another one while it hears a line, and push_back can
  // invalidate iterators.
  for (size_t i = 0; i < listeners.size(); ++i) {
    silent |= listeners[i]->silenceConsole_;
    listeners[i]->hear_(level, text);
  }
  if (!silent) Print(level, text);
}

Listener::Listener(Hear hear, bool silenceConsole) : hear_(std::move(hear)), silenceConsole_(silenceConsole) {
  std::lock_guard lock(mutex);
  listeners.push_back(this);
}

Listener::~Listener() {
  // Waits for a Write in another thread, which may be calling this listener.
  std::lock_guard lock(mutex);
  std::erase(listeners, this);
}

}  // namespace Log
