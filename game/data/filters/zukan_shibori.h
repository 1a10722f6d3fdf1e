// ZukanShibori: how the albums of training cards and of awakened characters are filtered and sorted. It isn't saved.
#pragma once

#include "data/filters/flags.h"
#include "util/ids.h"

namespace Manager {

enum class ZukanSortType : int32_t { rearity, kyara, zukan_num, get_time };

struct ZukanShibori {
  using Flags = Filter::Flags;

  bool jun_direction = true;  // true: type_sort sorts in descending order
  ZukanSortType type_sort = ZukanSortType::zukan_num;
  bool rarity_subete = true;
  Flags rarity_shibori = Flags(4);
  bool kuni_subete = true;
  Flags kuni_shibori = Flags(6);
  Flags kyara_shibori = Flags(22);
  bool get_kyara = false;  // true: show only what the player has obtained

  void ResetShibori() { *this = {.jun_direction = jun_direction, .type_sort = type_sort}; }
  void ResetSort();
  bool shibori_check() const;  // whether any filter is set

  // These return the album's entries that pass the filters, sorted.
  std::vector<CardId> SortInfoIkusei() const;
  std::vector<MissionCharaId> SortInfoMission() const;
};

}  // namespace Manager
