// The fixture of everything that needs a world: stepped by hand, its log kept.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/log.h"
#include "engine/world.h"

inline void PrintTo(Colour c, std::ostream* out) { *out << fmt::format("({}, {}, {}, {})", c.r, c.g, c.b, c.a); }

class WorldTest : public testing::Test {
 protected:
  void Step(double seconds = 0.1, int frames = 1) {
    for (int i = 0; i < frames; ++i) world.Step(seconds);
  }

  std::vector<std::string> log;
  Log::Listener listener{[this](Log::Level, std::string_view line) { log.emplace_back(line); }, true};
  World world;
};
