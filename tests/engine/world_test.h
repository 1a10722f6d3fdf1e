// The fixture of everything that needs a world: it is stepped by hand, and its log is recorded.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/log.h"
#include "core/random.h"
#include "engine/world.h"

inline void PrintTo(Colour c, std::ostream* out) { *out << fmt::format("({}, {}, {}, {})", c.r, c.g, c.b, c.a); }

// Fails the test, when it ends, for each logged error that was not allowed.
struct LoggedErrors {
  ~LoggedErrors() {
    for (const std::string& error : logged)
      if (std::ranges::none_of(allowed, [&](const std::string& part) { return error.contains(part); }))
        ADD_FAILURE() << "An error was logged; if the test provokes it, call AllowError(\"part of it\"):\n  " << error;
  }
  std::vector<std::string> logged, allowed;
};

class WorldTest : public testing::Test {
 protected:
  WorldTest() { Random::Shared() = Random(1); }  // so that a failure can be repeated

  void Step(double seconds = 0.1, int frames = 1) {
    for (int i = 0; i < frames; ++i) world.Step(seconds);
  }

  // The engine logs what hooks, listeners and tasks throw, and goes on. So any logged error fails the test, unless it
  // contains a text that is allowed here.
  void AllowError(std::string part) { loggedErrors.allowed.push_back(std::move(part)); }

  std::vector<std::string> log;

 private:
  void Record(Log::Level level, std::string_view line) {
    log.emplace_back(line);
    if (level == Log::Level::Error) loggedErrors.logged.emplace_back(line);
  }

  LoggedErrors loggedErrors;
  Log::Listener listener{std::bind_front(&WorldTest::Record, this), true};

 protected:
  World world;  // the last member: errors of its destruction count, too
};
