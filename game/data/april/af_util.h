// Which April game is open, and what the rest of the client needs to know about it. The server's title reply names the
// game.
#pragma once

#include "data/april/years.h"
#include "util/common_se.h"

namespace AfUtil {

AfYear GetAfYear();                 // the year of the open game; without one, of the latest
bool AprilFoolDay();                // whether it is the first of April
bool DuringAprilFoolEvent();        // whether it is one of the days after it on which the game is still open
bool DuringReplayAprilFoolEvent();  // whether a former game is open again
bool IsServiceTermUpdate();         // whether the player has yet to accept new terms of service
inline bool IsOnTitle() { return AprilFoolDay() || DuringAprilFoolEvent(); }

bool OncePlayedMiniGame();  // whether this year's game has been played on this device
void SetPlayed();
bool ForceAfMiniGame();  // whether the title leads straight to the game

// ---- what the client keeps of a season. Only the years from 2024 on have such data
bool HasAf2024Data();
bool HasAF2025Data();
bool HasAF2026Data();
bool HasAFDataForHome();  // whether the game can be opened from Home
// Called at each visit of the title: creates the data for the open game, and drops all other data.
void RenewSeasonData();
// Loads the season's tables if they are missing, because the master data was read before the season's data existed.
// Returns false if that fails; a dialog then leads to the title.
Task<bool> LoadSeasonTables();
void ResetTopOpenFlag();  // notes that no April game's top screen is open

// ---- the end
bool IsEventOver();

// These two return whether the current action has to stop. A dialog then leads to the title.
bool EventEndTimeCheck();
bool DateChangeCheck();  // the game's day has changed, or the event has ended
void ShowEndEventWindow();
std::string_view GetEndEventWindowMainText();
Manager::CommonSE GetEndEventWindowButtonSE();

}  // namespace AfUtil
