// AprilGame: how the title and Home open the April game of a certain year. Each game registers itself with one
// variable:
//
//   static const AprilGame game({.year = AfYear::Y20, .create = Create});
//
// In a year without a game, there is no button.
#pragma once

#include "data/april/af_util.h"

class AfMiniGameControllerBase;
namespace Manager {
class ILoadingAnimation;
}

struct AprilGameInfo {
  AfYear year{};
  // Creates the game's controller from its template. Null for a game with a scene of its own; `scene` is then its name.
  AfMiniGameControllerBase& (*create)() = nullptr;
  std::string_view scene = {};
  // Called before `scene` is loaded, to remember where the game must return.
  void (*beforeScene)(bool isFromTitle) = nullptr;

  std::string_view doorSound = {};  // played when the game is opened from the title
  // The start of the names of voices, which end with a character's id; played on 1 April.
  std::string_view titleVoice = {};
  std::vector<std::string> (*titleFiles)() = nullptr;  // the files that must be loaded before the title is shown
  Manager::ILoadingAnimation* (*cover)() = nullptr;    // replaces the usual loading curtain
};

class AprilGame {
 public:
  explicit AprilGame(const AprilGameInfo& info);
  static const AprilGameInfo* OfThisYear();  // null if there is none
};

// Returns the names PREFIX1 to PREFIX21, one for each character.
std::vector<std::string> OfEachCharacter(std::string_view prefix);
