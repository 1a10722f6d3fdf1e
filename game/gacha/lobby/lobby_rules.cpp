/*
 * Works out which draws the lobby lists, which one it opens with, and how it lays out offers,
 * prices and page dots. OfferedDraws merges two sources of ids, and ListedDraws filters them
 * through HasData and sorts them. IsLinkOpen asks ListedDraws too, so links and the list agree.
 * Nothing is cached: each call computes its answer afresh.
 */
#include "gacha/lobby/lobby_rules.h"

#include "core/contains.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"

using namespace Manager;

namespace GachaLobby {

static bool HasData(const DataManager& store, GachaId id) {
  const SelectiveGachaInfo::Info& selective = store.selective_gacha_info->GetInfo(id);
  switch (store.gacha_table->GetInfo(id).flag_type) {
    case GachaFlagType::selective_gacha:
    case GachaFlagType::unpossessive_gacha:
      return true;
    case GachaFlagType::limited_selective_gacha:
      // Listed once the player holds enough of the item that opens it.
      return store.my_item->GetitemCount(selective.open_item_id) >= selective.open_item_count;
    case GachaFlagType::limited_sage_birthday: {
      const DateTime birthday = store.main_info->GetPlayerBirthday(), now = store.GetAcutalServerTime();
      // The end itself is excluded, so the draw leaves the list at the very second that
      // GetSageBirthdayLimitTimeEnd returns.
      return birthday <= now && now < GetSageBirthdayLimitTimeEnd(birthday);
    }
    case GachaFlagType::selective_gacha_noitem:
      return selective.OpenedCount() < selective.selectable_count;
    default:
      // An ordinary draw needs buttons both in the master table and in the server's data; with one
      // of them missing, it isn't listed.
      return !store.gacha_button_table->GetList(id).empty() && !store.gacha_info->GetGachaButton(id).empty() &&
             !store.gacha_info->IsLimitedGacha(id);
  }
}

std::vector<GachaId> OfferedDraws(const DataManager& store) {
  std::vector<GachaId> ids = store.gacha_info->GetGachaIdList();
  for (const GachaId id : store.selective_gacha_info->GetSelectiveGachaIdList())
    if (std::ranges::count(ids, id) == 0) ids.push_back(id);
  return ids;
}

std::vector<GachaId> ListedDraws(const DataManager& store) {
  std::vector<GachaId> ids = OfferedDraws(store);
  std::erase_if(ids, [&](GachaId id) { return !HasData(store, id); });
  // Sorts downwards by `no`, then by id: (5, 12) comes before (5, 10), and both before (3, 99).
  // The id makes the order definite when two draws share a `no`.
  std::ranges::sort(ids, std::greater(), [&](GachaId id) { return std::pair(store.gacha_table->GetInfo(id).no, id); });
  return ids;
}

bool IsLinkOpen(const DataManager& store, std::string_view link) {
  const int id = Strings::ToInt(link).value_or(0);
  return id <= 0 || Contains(ListedDraws(store), GachaId(id));
}

GachaId DrawToShow(const GachaInfo& offers, std::span<const GachaId> listed, GachaId remembered) {
  if (Contains(listed, remembered)) return remembered;
  const auto free = std::ranges::find_if(listed, [&](GachaId id) { return offers.IsFree(id); });
  return free == listed.end() ? listed.front() : *free;
}

std::vector<std::string> BackgroundsOf(const GachaTable& table, std::span<const GachaId> draws) {
  std::vector<std::string> names;
  for (const GachaId id : draws)
    for (const std::string& name : table.GetInfo(id).banner_name)
      if (!name.empty() && std::ranges::count(names, name) == 0) names.push_back(name);
  return names;
}

// A birthday at 5/10 00:00:00 gives 5/11 23:59:59.
DateTime GetSageBirthdayLimitTimeEnd(DateTime birthday) { return birthday.AddDays(2).AddSeconds(-1); }

Period PeriodOf(const GachaTable::Info& gacha, DateTime birthday) {
  if (gacha.flag_type == GachaFlagType::limited_sage_birthday) return {birthday, GetSageBirthdayLimitTimeEnd(birthday)};
  return {gacha.start_date, gacha.end_date};
}

std::vector<Slot> SlotsOf(std::span<const ItemID> costItems) {
  const auto shown = costItems.first(std::min<size_t>(costItems.size(), 3));
  // Equals shown.size() if no offer costs paid stones; then no index matches it below, and each
  // offer keeps its own place.
  const auto paid = size_t(std::ranges::find(shown, ItemIds::paidManaIshi) - shown.begin());
  const bool hasPaid = paid < shown.size();
  std::vector<Slot> slots;
  if (hasPaid) slots.push_back({0, paid});
  // With a paid offer, the others move up by one to leave slot 0 free. If the second of three
  // offers is the paid one, the pairs of slot and offer are (0, 1), (1, 0) and (3, 2), and slot 2
  // stays empty.
  for (size_t offer = 0; offer < shown.size(); ++offer)
    if (offer != paid) slots.push_back({offer + hasPaid, offer});
  return slots;
}

std::string_view UnitOf(ItemType type) {
  using enum ItemType;
  if (type == normal || type == priorty_consumption_gacha_item) return "個";
  if (type == gacha_ticket || type == selectable_gacha_ticket) return "枚";
  return type == gacha_point ? "pt" : "";
}

Quote QuoteOf(const GachaInfo::Info& button) {
  const ItemID item = GachaInfo::GetCostItemId(button);
  // A priority item costs one piece, whatever cost_count says.
  return {.item = item, .cost = GachaInfo::IsPriorityCostItem(button) ? 1 : button.cost_count, .held = Spendable(item)};
}

int CurrentDot(int position, int count) {
  // With 60 draws, position 59 gives 59 * 30 / 60 = 29, the last dot. Multiplying first matters,
  // as position / count would be 0 in whole numbers.
  return count < maxPageControlCount ? position : position * maxPageControlCount / count;
}

}  // namespace GachaLobby
