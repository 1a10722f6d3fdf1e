// Debug: the developer log, in which all game code writes. The product build switches its output off at start-up.
#pragma once

#include "core/geometry.h"
#include "core/log.h"

namespace Debug {

void Log(std::string_view message);
void LogWarning(std::string_view message);
void LogError(std::string_view message);
void LogException(const std::exception& exception);
void LogWarningOnce(const std::string& message);  // for messages that would otherwise fill the log

template <class... Args>
void LogFormat(fmt::format_string<Args...> format, Args&&... args) {
  Log(fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarningFormat(fmt::format_string<Args...> format, Args&&... args) {
  LogWarning(fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogErrorFormat(fmt::format_string<Args...> format, Args&&... args) {
  LogError(fmt::format(format, std::forward<Args>(args)...));
}

}  // namespace Debug
