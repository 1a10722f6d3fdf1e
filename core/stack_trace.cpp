#include "core/stack_trace.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/ranges.h>

#include <ranges>

// libbacktrace is a part of GCC, whose own headers Clang doesn't find.
extern "C" {
struct backtrace_state;
using backtrace_error_callback = void(void* data, const char* message, int number);
using backtrace_full_callback = int(void* data, uintptr_t address, const char* file, int line, const char* function);
backtrace_state* backtrace_create_state(const char* program, int isThreaded, backtrace_error_callback*, void* data);
int backtrace_pcinfo(backtrace_state*, uintptr_t address, backtrace_full_callback*, backtrace_error_callback*,
                     void* data);
}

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

// Whether the address lies in this program, and not in a library.
bool IsOurs(const void* address) {
  Dl_info program, place;
  dladdr(reinterpret_cast<void*>(&IsOurs), &program);
  return dladdr(address, &place) && place.dli_fbase == program.dli_fbase;
}

void Ignore(void*, const char*, int) {}

// A call has several lines if functions are inlined there. Only our own sources have relative paths, which newer
// versions of ccache begin with "..".
int AddLine(void* lines, uintptr_t, const char* file, int line, const char*) {
  const std::string_view source = file ? file : "";
  if (source.starts_with('.') && !source.ends_with("/core/stack_trace.cpp") && !source.ends_with("/core/keep_thrown.h"))
    static_cast<std::vector<std::string>*>(lines)->push_back(fmt::format("\n  {}:{}", source, line));
  return 0;
}

std::string LinesOf(const Calls& calls) {
  constexpr size_t most = 16;
  static backtrace_state* const program = backtrace_create_state(nullptr, true, Ignore, nullptr);
  std::vector<std::string> lines;
  for (void* frame : std::span(calls.frames).first(size_t(calls.count)) | std::views::filter(IsOurs))
    backtrace_pcinfo(program, reinterpret_cast<uintptr_t>(frame) - 1, AddLine, Ignore, &lines);
  return fmt::format("{}", fmt::join(lines | std::views::take(most), ""));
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
