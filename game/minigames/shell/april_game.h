// AprilGame: one year's game, as title and Home see it. Each game registers its own in one line:
//
//   static const AprilGame game({.year = AfYear::Y20, .create = Create});
//
// A year without one shows no button.
#pragma once

#include "data/april/af_util.h"

class AfMiniGameControllerBase;
namespace Manager {
class ILoadingAnimation;
}

struct AprilGameInfo {
  AfYear year{};
  // Makes the game's controller from its template; a game that is a scene of its own names that instead.
  AfMiniGameControllerBase& (*create)() = nullptr;
  std::string_view scene = {};
  // Before it loads the scene, which returns to where it was opened.
  void (*beforeScene)(bool isFromTitle) = nullptr;

  std::string_view doorSound = {};                     // when it is opened from the title
  std::string_view titleVoice = {};                    // followed by a character's id, on the day itself
  std::vector<std::string> (*titleFiles)() = nullptr;  // loaded before the title shows itself
  Manager::ILoadingAnimation* (*cover)() = nullptr;    // instead of the usual curtain
};

class AprilGame {
 public:
  explicit AprilGame(const AprilGameInfo& info);
  static const AprilGameInfo* OfThisYear();  // or null
};

// The names PREFIX1 to PREFIX21: a line that each of the cast has.
std::vector<std::string> OfEachCharacter(std::string_view prefix);
