// The rules of the draws' lobby, without its screens.
#pragma once

#include "data/gacha/gacha_info.h"

namespace Manager {
class DataManager;
enum class ItemType : int32_t;
}  // namespace Manager

namespace GachaLobby {

using namespace GachaData;

// All draws that the server offers, including selective ones.
std::vector<GachaId> OfferedDraws(const Manager::DataManager& store);
std::vector<GachaId> ListedDraws(const Manager::DataManager& store);  // the draws that the lobby shows, in that order
// Whether the lobby shows the draw that a banner's link names. A link without a number leads to the lobby itself.
bool IsLinkOpen(const Manager::DataManager& store, std::string_view link);

// Returns the remembered draw if it is still listed. Otherwise returns a free one, because the tab's badge has
// announced it, or else the first one.
GachaId DrawToShow(const GachaInfo& offers, std::span<const GachaId> listed, GachaId remembered);

std::vector<std::string> BackgroundsOf(const GachaTable& table, std::span<const GachaId> draws);  // without duplicates

struct Period {
  DateTime start, end;  // DateTime::Min: no limit
};
Period PeriodOf(const GachaTable::Info& gacha, DateTime birthday);
DateTime GetSageBirthdayLimitTimeEnd(DateTime birthday);  // the end of the draw for the player's birthday

// Decides which of the lobby's four button slots shows which of the draw's first three offers. An offer for paid stones
// comes first.
struct Slot {
  size_t slot, offer;
  bool operator==(const Slot&) const = default;
};
std::vector<Slot> SlotsOf(std::span<const ItemID> costItems);

std::string_view UnitOf(Manager::ItemType type);  // the counting word for items of this type, such as "個"

// The price of a draw, and how much the player holds.
struct Quote {
  ItemID item{};
  int cost = 0, held = 0;

  bool IsEnough() const { return held >= cost; }
};
Quote QuoteOf(const GachaInfo::Info& button);

constexpr int maxPageControlCount = 30;
// The index of the page dot to highlight; a long list has more draws than dots.
int CurrentDot(int position, int count);

}  // namespace GachaLobby
