#include "tools/walk/crashes.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <unistd.h>

#include <csignal>
#include <cstring>

#include "core/files.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"

namespace Walks {

namespace {

std::function<void()> afterCrash;

// The files and lines of the frames in this program, innermost first.
void PrintStack() {
  Dl_info program, place;
  dladdr(reinterpret_cast<void*>(&PrintStack), &program);
  std::string command = fmt::format("addr2line -e /proc/{}/exe", getpid());
  void* frames[64];
  for (void* frame : std::span(frames, size_t(backtrace(frames, std::size(frames)))))
    if (dladdr(frame, &place) && place.dli_fbase == program.dli_fbase)
      command += fmt::format(" {:x}", static_cast<char*>(frame) - static_cast<char*>(program.dli_fbase) - 1);
  std::fflush(stdout);
  std::system((command + " | grep -v -e /include/ -e crashes.cpp | head -n 16").c_str());
}

// Nothing here is safe in a signal handler, but the process is lost anyway; the alarm ends it if this hangs.
void OnCrash(int signal) {
  alarm(30);
  fmt::print("the game crashed: {}\n", strsignal(signal));
  PrintStack();
  afterCrash();
  std::fflush(stdout);
  _exit(1);
}

}  // namespace

void CatchCrashes(std::function<void()> lastWords) {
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
