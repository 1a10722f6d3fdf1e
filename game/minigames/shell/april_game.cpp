#include "minigames/shell/april_game.h"

#include "core/format.h"
#include "data/characters/character_info_table.h"

static std::map<AfYear, AprilGameInfo>& Games() {
  // Outlives accounts: a registry.
  static std::map<AfYear, AprilGameInfo> games;
  return games;
}

AprilGame::AprilGame(const AprilGameInfo& info) { Games().emplace(info.year, info); }

const AprilGameInfo* AprilGame::OfThisYear() {
  const auto found = Games().find(AfUtil::GetAfYear());
  return found == Games().end() ? nullptr : &found->second;
}

std::vector<std::string> OfEachCharacter(std::string_view prefix) {
  std::vector<std::string> names;
  for (int chara = 1; chara <= Manager::mainCharaCount; ++chara) names.push_back(fmt::format("{}{}", prefix, chara));
  return names;
}
