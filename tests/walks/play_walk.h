// Plays the walks of this folder, each in a process of its own.
#pragma once

#include <fmt/core.h>

#include <cstdio>
#include <filesystem>

namespace WalkFiles {

inline std::vector<std::string> Names() {  // in alphabetical order
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator("tests/walks"))
    if (file.path().extension() == ".walk") names.push_back(file.path().stem());
  std::ranges::sort(names);
  return names;
}

inline std::string ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }
inline std::string Results() { return ProgramFolder() + "/pictures/walks"; }

struct Outcome {
  bool isDone;
  std::string told;  // what the walk has printed
};

// Options such as --tall go to the walk.
inline Outcome Play(std::string_view name, std::string_view options) {
  const std::string command =
      fmt::format("'{}/walk' {} tests/walks/{}.walk '{}' 2>&1", ProgramFolder(), options, name, Results());
  FILE* const output = popen(command.c_str(), "r");
  std::string told;
  for (int letter; (letter = std::getc(output)) != EOF;) told += char(letter);
  return {pclose(output) == 0, told};
}

}  // namespace WalkFiles
