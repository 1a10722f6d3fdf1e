// Which April game is on, and what the rest of the client asks about it. The server names one with the title's reply.
#pragma once

#include "data/april/years.h"
#include "util/common_se.h"

namespace AfUtil {

AfYear GetAfYear();                 // the latest while none is named
bool AprilFoolDay();                // it is the day itself
bool DuringAprilFoolEvent();        // the days after it
bool DuringReplayAprilFoolEvent();  // a game is played again
bool IsServiceTermUpdate();         // the player has yet to accept new terms
inline bool IsOnTitle() { return AprilFoolDay() || DuringAprilFoolEvent(); }

bool OncePlayedMiniGame();  // this year's, on this device
void SetPlayed();
bool ForceAfMiniGame();  // it comes before everything else

// ---- what the client keeps of a season. Only the years from 2024 on have such data
bool HasAf2024Data();
bool HasAF2025Data();
bool HasAF2026Data();
bool HasAFDataForHome();  // the game can be opened from Home
void RenewSeasonData();   // at each visit of the title: for the game that is on, and for no other
// Unless they are there: the season's data was made after the master data had been read. False: they can't be, and a
// dialog leads to the title.
Task<bool> LoadSeasonTables();
void ResetTopOpenFlag();  // no top screen of them is open any more

// ---- the end
bool IsEventOver();

// These two say whether an action must not go on; then a dialog leads to the title
bool EventEndTimeCheck();
bool DateChangeCheck();  // the game's day has changed, or the event has ended
void ShowEndEventWindow();
std::string_view GetEndEventWindowMainText();
Manager::CommonSE GetEndEventWindowButtonSE();

}  // namespace AfUtil
