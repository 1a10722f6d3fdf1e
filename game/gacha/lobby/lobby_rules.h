// The rules of the draw lobby, apart from its screens.
#pragma once

#include "data/gacha/gacha_info.h"

namespace Manager {
class DataManager;
enum class ItemType : int32_t;
}  // namespace Manager

namespace GachaLobby {

using namespace GachaData;

std::vector<GachaId> OfferedDraws(const Manager::DataManager& store);  // by the server, the selective ones included
std::vector<GachaId> ListedDraws(const Manager::DataManager& store);   // those that the lobby shows, in its order

// The remembered one while it is listed, else the free one, which the tab has promised. Otherwise the first.
GachaId DrawToShow(const GachaInfo& offers, std::span<const GachaId> listed, GachaId remembered);

std::vector<std::string> BackgroundsOf(const GachaTable& table, std::span<const GachaId> draws);  // each once

struct Period {
  DateTime start, end;  // Min: none
};
Period PeriodOf(const GachaTable::Info& gacha, DateTime birthday);
DateTime GetSageBirthdayLimitTimeEnd(DateTime birthday);

// Which of a draw's first three offers goes into which of the four slots. One for paid stones comes first.
struct Slot {
  size_t slot, offer;
  bool operator==(const Slot&) const = default;
};
std::vector<Slot> SlotsOf(std::span<const ItemID> costItems);

std::string_view UnitOf(Manager::ItemType type);  // by which such items are counted

// What a draw would cost.
struct Quote {
  ItemID item{};
  int cost = 0, held = 0;

  bool IsEnough() const { return held >= cost; }
};
Quote QuoteOf(const GachaInfo::Info& button);

constexpr int maxPageControlCount = 30;
int CurrentDot(int position, int count);  // among the page dots, of which there are fewer than draws in a long list

}  // namespace GachaLobby
