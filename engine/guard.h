#pragma once

class Object;

void LogCaught(const Object* where);  // inside a catch block: logs what was thrown, with the object's path

// LogCaught passes every exception to this function as well: product builds have no log, but send crash reports.
void SetCaughtReporter(void (*report)(const std::exception& error));

// Runs a hook, listener or callback; what it throws is logged and does not reach the frame. True when it threw nothing.
template <class Run>
bool Guard(const Object* where, Run&& run) {
  try {
    run();
    return true;
  } catch (...) {
    LogCaught(where);
    return false;
  }
}
