/*
 * Works out which lines of a card are full, whether cleared cards open a stage, and how many draws
 * to offer. The functions keep no state: callers pass in the open squares, counts and currency.
 */
#include "events/bingo/bingo_rules.h"

namespace Bingo {

using namespace Manager;

Panels PanelsOf(int line, int size) {
  Panels panels;
  for (int i = 0; i < size; ++i) {
    int row = i, column = i;  // the diagonal from the top left
    if (line <= size)
      row = line - 1;
    else if (line <= 2 * size)
      column = line - size - 1;
    else if (line == LineCount(size))
      row = size - 1 - i;
    panels.push_back(row * size + column + 1);
  }
  return panels;
}

std::vector<int> FullLines(int size, const std::set<int>& openPanels) {
  std::vector<int> lines;
  for (int line = 1; line <= LineCount(size); ++line)
    if (std::ranges::all_of(PanelsOf(line, size), [&](int panel) { return openPanels.contains(panel); }))
      lines.push_back(line);
  return lines;
}

Opening OpensByCards(const EventBingoTable& stages, EventId event, int stage, int clearedBefore) {
  if (stage <= 1) return {.isOpen = true};
  if (stage > lastStage) return {};
  // The requirement stands in the row of the stage before. If 3 are needed and 1 is cleared, the
  // stage stays closed with 2 missing.
  const int needed = stages.GetBingoInfo(event, stage - 1).next_stage_card_count;
  if (needed == 0) return {};
  return {clearedBefore >= needed, std::max(0, needed - clearedBefore)};
}

int MultiPlayCount(int numbersLeft, int cost, int held) {
  // The offer is never below 2, even with one number left or money for one draw. At cost 10 with
  // 35 held and 8 left, it is 3.
  const int most = numbersLeft >= 1 && numbersLeft < mostDrawsAtOnce ? std::max(numbersLeft, 2) : mostDrawsAtOnce;
  if (cost <= 0 || most * cost < held) return most;
  return std::max(held / cost, 2);
}

int NextPlayCount(int playsBefore, int numbersLeft, int cost, int held) {
  if (held < cost) return 0;
  // After 3 draws at cost 10, 25 held pays for 2; numbersLeft can lower that further. A cost of 0
  // must not reach the division.
  const int affordable = cost <= 0 || held > playsBefore * cost ? playsBefore : held / cost;
  return std::min(numbersLeft, affordable);
}

}  // namespace Bingo
