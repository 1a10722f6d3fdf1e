/*
 * Builds the sorted lists of the two albums, training cards and mission characters. Both start
 * from the ids of their table, drop those that fail the filters and sort the rest through OrderOf,
 * which shares the keys between them. Only the order by time differs, so each caller passes in its
 * own. The lists are built anew at each call, and neither the filter nor the album is changed.
 */
#include "data/filters/zukan_shibori.h"

#include "data/cards/character_card_table.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/filters/card_keys.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_character_table.h"

namespace Manager {

using namespace Filter;

// Both albums sort by the same keys, except by time.
template <class Id, class Table>
static Sorter::Order<Id> OrderOf(const ZukanShibori& filter, const Table& table, Sorter::Order<Id> byTime) {
  const auto number = [](Id id) { return int(id); };
  const auto rarity = [&table](Id id) { return int(table.GetInfo(id).rarity); };
  const auto character = [&table](Id id) { return int(table.GetInfo(id).chara_id); };
  switch (filter.type_sort) {
    case ZukanSortType::rearity:
      // The number breaks ties and ascends whatever the direction. Descending, card 12 of rarity
      // 3, card 7 of rarity 3 and card 9 of rarity 4 come out as 9, 7, 12.
      return {{rarity, filter.jun_direction}, {number}};
    case ZukanSortType::kyara:
      return {{character, filter.jun_direction}, {number}};
    case ZukanSortType::zukan_num:
      return {{number, filter.jun_direction}};
    case ZukanSortType::get_time:
      return byTime;
  }
  // Reached only by a value outside the enum; the empty order then leaves the list as the table
  // gave it.
  return {};
}

void ZukanShibori::ResetSort() {
  jun_direction = true;
  type_sort = ZukanSortType::zukan_num;
}

bool ZukanShibori::shibori_check() const {
  return AnyChosen(rarity_shibori) || AnyChosen(kuni_shibori) || AnyChosen(kyara_shibori) || get_kyara;
}

std::vector<CardId> ZukanShibori::SortInfoIkusei() const {
  const CharacterCardTable& table = *Store().character_card_table;
  const UserCharacterCardAlbum& album = *Store().user_card_album;
  // With get_kyara set, a training card must be in the album and must not be listed as removed.
  const auto passes = [&](CardId id) {
    return Passes(rarity_subete, rarity_shibori, table.GetInfo(id).rarity) &&
           PassesCast(kuni_subete, kuni_shibori, kyara_shibori, id) &&
           (!get_kyara || (album.HasKyara(id) && !Store().removeCardInfo->HasId(id)));
  };
  const auto obtained = [&](CardId id) { return album.GetTime(id).Ticks(); };
  // Second key for cards obtained at the same time. If the player holds a card in rows 5 and 9, it
  // counts as 9 in descending order and as 5 in ascending order. A card without rows gets -1,
  // which puts it behind rows from 0 up when descending and before them when ascending.
  const auto outermostRow = [&](CardId id) {
    const std::vector<int> rows = Store().my_card->GetHasCard(id);
    if (rows.empty()) return -1;
    return jun_direction ? std::ranges::max(rows) : std::ranges::min(rows);
  };
  std::vector<CardId> ids = table.GetInfoList();
  if (shibori_check()) std::erase_if(ids, std::not_fn(passes));
  Sorter::SortBy(ids, OrderOf<CardId>(*this, table, {{obtained, jun_direction}, {outermostRow, jun_direction}}));
  return ids;
}

std::vector<MissionCharaId> ZukanShibori::SortInfoMission() const {
  const MissionCharacterTable& table = *Store().mission_character_table;
  const MiniZukanData& album = *Store().mini_zukan_info;
  const auto passes = [&](MissionCharaId id) {
    const auto& form = table.GetInfo(id);
    // Country and character are alternatives, so matching one is enough. The characters have no
    // "_subete" field, hence the constant false.
    return Passes(rarity_subete, rarity_shibori, form.rarity) &&
           (Passes(kuni_subete, kuni_shibori, form.kuni) || Passes(false, kyara_shibori, form.chara_id)) &&
           (!get_kyara || album.HasKyara(id));
  };
  const auto obtained = [&](MissionCharaId id) { return album.GetTime(id).Ticks(); };
  std::vector<MissionCharaId> ids = table.GetInfoList();
  if (shibori_check()) std::erase_if(ids, std::not_fn(passes));
  // Time is the single key here; entries with equal times keep the table's order, because the sort
  // is stable.
  Sorter::SortBy(ids, OrderOf<MissionCharaId>(*this, table, {{obtained, jun_direction}}));
  return ids;
}

}  // namespace Manager
