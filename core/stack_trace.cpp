#include "core/stack_trace.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/core.h>
#include <unistd.h>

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

thread_local Thrown newest;

// The addresses of the calls within this program, relative to its start, as addr2line expects them.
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
  constexpr std::string_view leftOut[] = {"/include/", "core/stack_trace.cpp", "core/keep_thrown.h"};
  constexpr std::string_view tool = "$(command -v llvm-addr2line-19 || echo addr2line)";
  const std::string command = fmt::format("{} -i -e /proc/{}/exe{}", tool, getpid(), AddressesOf(calls));
  FILE* const found = popen(command.c_str(), "r");
  if (!found) return "";
  std::string lines;
  char line[1000];
  for (int count = 0; count < most && std::fgets(line, sizeof line, found);) {
    const std::string_view text = line;
    if (text.starts_with("??") || std::ranges::any_of(leftOut, [&](auto part) { return text.contains(part); }))
      continue;
    lines += fmt::format("\n  {}", text.substr(0, text.find('\n')));
    ++count;
  }
  pclose(found);
  return lines;
}

}  // namespace

std::string StackTrace::Here() {
  Calls calls;
  calls.Take();
  return LinesOf(calls);
}

void StackTrace::NoteThrown(const void* exception) {
  newest.exception = exception;
  newest.calls.Take();
}

std::string StackTrace::Of(const std::exception& error) {
  return dynamic_cast<const void*>(&error) == newest.exception ? LinesOf(newest.calls) : "";
}
