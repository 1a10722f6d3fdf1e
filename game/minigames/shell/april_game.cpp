/*
 * Keeps the April games in a registry keyed by AfYear: constructing an AprilGame adds its info,
 * and OfThisYear looks up the entry for the current year.
 */
#include "minigames/shell/april_game.h"

#include "core/registry.h"
#include "data/characters/character_info_table.h"

static Registry<AfYear, AprilGameInfo> aprilGames("April game");

AprilGame::AprilGame(const AprilGameInfo& info) { aprilGames.Add(info.year, info); }
const AprilGameInfo* AprilGame::OfThisYear() { return aprilGames.Find(AfUtil::GetAfYear()); }

std::vector<std::string> OfEachCharacter(std::string_view prefix) {
  std::vector<std::string> names;
  for (int chara = 1; chara <= Manager::mainCharaCount; ++chara) names.push_back(fmt::format("{}{}", prefix, chara));
  return names;
}
