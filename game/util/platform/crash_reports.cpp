// Crash reports on a computer: one paragraph each in crash.log, beside the player's files.
#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <deque>

#include "core/files.h"
#include "util/debug.h"
#include "util/platform/device.h"
#include "util/storage/files.h"

namespace {

// Outlives accounts: what a report tells of the program.
OrderedMap<std::string, std::string> keys;
// Outlives accounts: what a report tells of the program.
std::deque<std::string> lines;

std::string WhatWentOn() {
  std::string report;
  for (const auto& [key, value] : keys) report += fmt::format("  {}: {}\n", key, value);
  for (const std::string& line : lines) report += fmt::format("  {}\n", line);
  return report;
}

std::string LogPath() { return Util::DataPath() + "/crash.log"; }

// ---- signals. Nothing may be allocated while one is handled, so what the report will say is kept ready.

struct Prepared {
  char path[1024] = "", context[8192] = "";
};
// Outlives accounts: what a report tells of the program.
Prepared prepared;

void Copy(std::span<char> to, std::string_view text) {
  const size_t length = text.copy(to.data(), to.size() - 1);
  to[length] = 0;
}

void Prepare() {
  if (prepared.path[0]) Copy(prepared.context, WhatWentOn());
}

void WriteTo(int file, std::string_view text) { (void)!write(file, text.data(), text.size()); }

const char* NameOf(int signal) {
  switch (signal) {
    case SIGSEGV:
      return "segmentation fault";
    case SIGBUS:
      return "bus error";
    case SIGFPE:
      return "arithmetic error";
    case SIGILL:
      return "illegal instruction";
    default:
      return "abort";
  }
}

// SA_RESETHAND has removed the handler by now, so raising the signal again ends the program as usual.
void ReportSignal(int signal) {
  const int file = open(prepared.path, O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
  if (file >= 0) {
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    char digits[24];
    const auto end = std::to_chars(digits, std::end(digits), int64_t(now.tv_sec)).ptr;
    for (const std::string_view text :
         {std::string_view("@"), std::string_view(digits, end), std::string_view(" "), std::string_view(NameOf(signal)),
          std::string_view("\n"), std::string_view(prepared.context)})
      WriteTo(file, text);
    void* calls[40];
    backtrace_symbols_fd(calls, backtrace(calls, std::size(calls)), file);
    close(file);
  }
  raise(signal);
}

void ReportSignals() {
  // Outlives accounts: the program's.
  static std::array<char, 1 << 16> stack;  // a stack for the handler alone, since the usual one may have overflowed
  const stack_t place{.ss_sp = stack.data(), .ss_flags = 0, .ss_size = stack.size()};
  sigaltstack(&place, nullptr);
  void* first[1];
  backtrace(first, 1);  // loads its library now, since the handler may allocate nothing
  (void)Files::MakeFolder(Util::DataPath());
  Copy(prepared.path, LogPath());
  Prepare();
  for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) {
    struct sigaction before{}, action{};
    sigaction(signal, nullptr, &before);
    if (before.sa_handler != SIG_DFL) continue;  // a sanitizer handles this signal
    action.sa_handler = ReportSignal;
    action.sa_flags = int(SA_ONSTACK | SA_RESETHAND | SA_NODEFER);
    sigaction(signal, &action, nullptr);
  }
}

}  // namespace

void DeviceServices::SetCrashKey(std::string_view key, std::string_view value) {
  keys[std::string(key)] = value;
  Prepare();
}

void DeviceServices::AddCrashLine(std::string_view line) {
  constexpr size_t mostLines = 20;
  lines.emplace_back(line);
  if (lines.size() > mostLines) lines.pop_front();
  Prepare();
}

void DeviceServices::ReportException(const std::exception& exception) {
  const std::string time = DateTime::Now().ToText("yyyy-MM-dd HH:mm:ss");
  const auto written = Files::Append(LogPath(), fmt::format("{} {}\n{}", time, exception.what(), WhatWentOn()));
  if (!written) Debug::LogError(written.error());
}

void DeviceServices::ReportUncaughtExceptions() {
  ReportSignals();
  std::set_terminate([] {
    try {
      if (const std::exception_ptr error = std::current_exception()) std::rethrow_exception(error);
    } catch (const std::exception& error) {
      Device().ReportException(error);
      std::signal(SIGABRT, SIG_DFL);  // the exception is reported already
    } catch (...) {
    }
    std::abort();
  });
}
