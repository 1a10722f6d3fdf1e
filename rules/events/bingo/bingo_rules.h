// The rules of bingo: which squares make a line, and when a stage opens.
//
// Squares are numbered from 1, row by row. A card with n squares a side has the lines 1 to n (rows), n + 1 to 2n
// (columns), 2n + 1 (from the top left) and 2n + 2 (from the bottom left).
#pragma once

#include "data/events/bingo_tables.h"

namespace Bingo {

using Panels = std::vector<int>;

constexpr int lastStage = Manager::EventBingoTable::lastStage;
constexpr int mostDrawsAtOnce = 5;

constexpr int LineCount(int size) { return 2 * size + 2; }
Panels PanelsOf(int line, int size);
std::vector<int> FullLines(int size, const std::set<int>& openPanels);

// ---- a stage opens at its date, or when enough cards of the stage before are cleared

struct Opening {
  bool isOpen = false;
  int cardsMissing = 0;  // the cards that still have to be cleared; 0 also for a stage that opens only at its date
};
// clearedBefore: how many cards of the stage before the player has cleared, by winning their special reward.
Opening OpensByCards(const Manager::EventBingoTable& stages, Manager::EventId event, int stage, int clearedBefore);
inline bool OpensByTime(const Manager::EventBingoTable& stages, Manager::EventId event, int stage, DateTime time) {
  const auto& info = stages.GetBingoInfo(event, stage);
  return info.bingo_stage == stage && time >= info.bingo_open_date;
}

// ---- draws. numbersLeft: how many can still be drawn for the card; cost: the price of one draw; held: how much of the
// currency the player has

// The number of draws that the button for several draws offers. A stage without a price is free.
int MultiPlayCount(int numbersLeft, int cost, int held);
// After the player has made `playsBefore` draws at once, the game offers to go on. Returns the number of draws that it
// offers: as many again, or what the player can pay and the card has left; 0: it offers none.
int NextPlayCount(int playsBefore, int numbersLeft, int cost, int held);

}  // namespace Bingo
