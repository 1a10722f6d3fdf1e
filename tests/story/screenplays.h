// Stories for tests, written as screenplays.
#pragma once

#include <gtest/gtest.h>

#include "tools/content/screenplay/compiler.h"

inline Content::Screenplay::Compiled CompileScreenplay(std::string_view text) {
  const Content::Screenplay::Stock stock{
      {{1, "miori", "ミオリ"}, {2, "teo", "テオ", {{"hello", "よう"}}}, {5, "ketra", "ケトラ"}},
      [](const std::string& file, story::ParamResourceType) {
        // Adult files exist for ketra alone: ketra_adult_main is found, miori_adult_main is not. A
        // name containing "missing" is never found, which lets a test ask for an absent file.
        const bool isAdult = file.contains("adult") && !file.starts_with("ketra");
        return !file.contains("missing") && !isAdult;
      },
      [](int, int id) { return id < 100; }};
  Content::Screenplay::Compiled compiled;
  Content::Screenplay::Compile("test.story", text, stock, compiled);
  return compiled;
}

inline story::StoryInfo StoryOf(std::string_view lines, std::string_view heading = "test") {
  Content::Screenplay::Compiled compiled = CompileScreenplay(fmt::format("== {}\n{}", heading, lines));
  // Expects rather than asserts, because gtest's ASSERT macros can't be used in a function that
  // returns a value. After a fault the test fails but goes on, if need be with an empty story.
  EXPECT_EQ(compiled.faults, std::vector<std::string>());
  return compiled.scripts.empty() ? story::StoryInfo() : std::move(compiled.scripts.begin()->second);
}
