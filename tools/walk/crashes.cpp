#include "tools/walk/crashes.h"

#include <unistd.h>

#include <csignal>
#include <cstring>

#include "core/files.h"
#include "core/stack_trace.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"

namespace Walks {

namespace {

std::function<void()> afterCrash;

// Nothing here is safe in a signal handler, but the process is lost anyway; the alarm ends it if this hangs.
void OnCrash(int signal) {
  alarm(30);
  fmt::print("the game crashed: {}{}\n", strsignal(signal), StackTrace::Here());
  afterCrash();
  std::fflush(stdout);
  _exit(1);
}

}  // namespace

void CatchCrashes(std::function<void()> lastWords) {
  StackTrace::KeepThrown();
  afterCrash = std::move(lastWords);
  static std::vector<char> room(1 << 20);  // for when the stack has overflowed
  const stack_t stack{.ss_sp = room.data(), .ss_size = room.size()};
  sigaltstack(&stack, nullptr);
  struct sigaction action = {};
  action.sa_handler = OnCrash;
  action.sa_flags = SA_ONSTACK | SA_RESETHAND;
  for (const int signal : {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL, SIGTRAP}) sigaction(signal, &action, nullptr);
}

void KeepLastFrame(const std::string& path) {
  if (gettid() != getpid()) return;  // only the main thread can draw
  Renderer& renderer = *World::Current().renderer;
  renderer.paintsNothing = false;
  renderer.DrawFrame();
  (void)Files::Write(path, WritePng(renderer.ReadScreen()));
}

}  // namespace Walks
