/*
 * Compares the client's store with the server's state for one player and lists the differences as
 * text. Both sides are turned into Facts under the same keys, so that a plain comparison of two
 * maps finds what differs or is lacking. AddCard and AddItem serve both sides, which keeps the
 * keys alike.
 */
#include "tools/walk/store_check.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Walks {

using namespace Manager;
using Facts = std::map<std::string, int>;  // 0 where one side lacks it

static void AddCard(Facts& facts, const auto& card) {
  facts[fmt::format("level of card {} in row {}", int(card.card_id), card.row_id)] = card.level;
}

static void AddItem(Facts& facts, const Server::Call& call, ItemID id, int count) {
  const DateTime end = call.Master<ItemTable>().GetInfo(id).end;
  // Items past their end are left out on both sides, so it doesn't matter which side still lists
  // them. DateTime::Min stands for no end.
  if (end == DateTime::Min || end > call.now) facts[fmt::format("count of item {}", int(id))] = count;
}

// The store keeps what the last reply said, so the clock is added here.
static int StoredTp(const Server::Call& call, const PlayerMainInfo& info) {
  const int minutes = call.Master<GlobalInfo>().recovery_time_tp;
  // The store holds the time of the next point, Stamina is given the time one interval before:
  // with 5 minutes, 12:03 becomes 11:58.
  Server::Stamina tp{info.tp, info.tp_max_val, info.tp_next_recover_time - TimeSpan::FromMinutes(minutes)};
  tp.Recover(call.now, minutes);
  return tp.points;
}

std::string CompareStore(Server::Call& call) {
  const DataManager& store = *DataManager::Instance();
  const Server::Params& params = RenewParams(call);
  Facts stored{{"rank", store.main_info->rank}}, real{{"rank", params.rank}};
  // TP of 7 against 8 passes, 7 against 9 is entered on both sides.
  if (const int tp = StoredTp(call, *store.main_info); std::abs(tp - params.tp.points) > 1) {  // one may be on its way
    stored["TP"] = tp;
    real["TP"] = params.tp.points;
  }
  for (const ItemInfo& item : store.my_item->GetAllItems()) AddItem(stored, call, item.id, item.count);
  for (const auto& [id, count] : call.State<Server::Items>().counts) AddItem(real, call, id, count);
  for (const auto& card : store.my_card->GetAll()) AddCard(stored, *card);
  for (const Server::Card& card : call.State<Server::Cards>().owned) AddCard(real, card);

  // Adds what only the server has, and leaves existing entries as they are. The loop below then
  // meets all names, and real[name] gives 0 for those the server lacks, so a count of 0 equals a
  // missing entry.
  for (const auto& [name, value] : real) stored.emplace(name, 0);
  std::string differences;
  for (const auto& [name, value] : stored)
    if (value != real[name])
      differences += fmt::format("\n  {}: {} in the store, {} on the server", name, value, real[name]);
  return differences;
}

}  // namespace Walks
