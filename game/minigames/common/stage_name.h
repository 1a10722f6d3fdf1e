// The displayed names of the three stages in the April games of 2022 and 2023.
#pragma once

std::string StageName(auto stage) {
  constexpr std::string_view names[] = {"初級", "中級", "上級"};
  return std::string(names[int(stage) - 1]);
}
