// Crash reports on a computer: one paragraph each in crash.log, beside the player's files.
#include <deque>

#include "core/files.h"
#include "util/debug.h"
#include "util/platform/device.h"
#include "util/storage/files.h"

static OrderedMap<std::string, std::string> keys;
static std::deque<std::string> lines;

void DeviceServices::SetCrashKey(std::string_view key, std::string_view value) { keys[std::string(key)] = value; }

void DeviceServices::AddCrashLine(std::string_view line) {
  constexpr size_t mostLines = 20;
  lines.emplace_back(line);
  if (lines.size() > mostLines) lines.pop_front();
}

void DeviceServices::ReportException(const std::exception& exception) {
  std::string report = fmt::format("{} {}\n", DateTime::Now().ToText("yyyy-MM-dd HH:mm:ss"), exception.what());
  for (const auto& [key, value] : keys) report += fmt::format("  {}: {}\n", key, value);
  for (const std::string& line : lines) report += fmt::format("  {}\n", line);
  if (const auto written = Files::Append(Util::DataPath() + "/crash.log", report); !written)
    Debug::LogError(written.error());
}

void DeviceServices::ReportUncaughtExceptions() {
  std::set_terminate([] {
    try {
      if (const std::exception_ptr error = std::current_exception()) std::rethrow_exception(error);
    } catch (const std::exception& error) {
      Device().ReportException(error);
    } catch (...) {
    }
    std::abort();
  });
}
