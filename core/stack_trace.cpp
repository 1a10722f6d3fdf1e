#include "core/stack_trace.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/core.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>

namespace {

struct Calls {
  std::array<void*, 64> frames;
  int count = 0;
  void Take() { count = backtrace(frames.data(), int(frames.size())); }
};

struct Thrown {
  const void* exception = nullptr;
  Calls calls;
};

std::atomic<bool> keepsThrown = false;
thread_local Thrown newest;

// The addresses of those in this program, as its debug information counts them.
std::string AddressesOf(const Calls& calls) {
  Dl_info program, place;
  dladdr(reinterpret_cast<void*>(&AddressesOf), &program);
  std::string addresses;
  for (void* frame : std::span(calls.frames).first(size_t(calls.count)))
    if (dladdr(frame, &place) && place.dli_fbase == program.dli_fbase)
      addresses += fmt::format(" {:x}", static_cast<char*>(frame) - static_cast<char*>(program.dli_fbase) - 1);
  return addresses;
}

std::string LinesOf(const Calls& calls) {
  constexpr int most = 16;
  const std::string command = fmt::format("addr2line -i -e /proc/{}/exe{}", getpid(), AddressesOf(calls));
  FILE* const found = popen(command.c_str(), "r");
  if (!found) return "";
  std::string lines;
  char line[1000];
  for (int count = 0; count < most && std::fgets(line, sizeof line, found);) {
    const std::string_view text = line;
    if (text.contains("/include/") || text.contains("core/stack_trace.cpp") || text.starts_with("??")) continue;
    lines += fmt::format("\n  {}", text.substr(0, text.find('\n')));
    ++count;
  }
  pclose(found);
  return lines;
}

}  // namespace

// Stands before the runtime's own, which it calls.
extern "C" [[noreturn]] void __cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
  using Throw = void (*)(void*, std::type_info*, void (*)(void*));
  static const auto runtimes = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
  if (keepsThrown) {
    newest.exception = exception;
    newest.calls.Take();
  }
  runtimes(exception, type, destroy);
  std::unreachable();
}

std::string StackTrace::Here() {
  Calls calls;
  calls.Take();
  return LinesOf(calls);
}

void StackTrace::KeepThrown() { keepsThrown = true; }

std::string StackTrace::Of(const std::exception& error) {
  return dynamic_cast<const void*>(&error) == newest.exception ? LinesOf(newest.calls) : "";
}
