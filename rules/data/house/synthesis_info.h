// Item synthesis, in which the player turns items into others over some time: the state of the slots, and the result of
// the last synthesis.
#pragma once

#include <map>

#include "core/date_time.h"
#include "data/items/item_tables.h"

class Json;

namespace Manager {

// NotComplete: the slot is free.
enum class SynthesisStatus : int32_t { None = -1, NotComplete, Synthesizing = 10, Complete = 20 };

constexpr int synthesisSlotCount = 3, synthesisMaterialCount = 5;

// Returns the tab that lists items of this type in synthesis and exchange: 0 for training, 1 for disasters. Returns
// nothing for types that can't be used there.
std::optional<int> WorkshopTabOf(ItemType type);
bool IsSynthesisMaterial(const ItemTable::Info& item);
bool IsTradable(const ItemTable::Info& item, DateTime end_time);  // end_time: when the item expires; Min: never

struct SynthesisInfo {
  struct Info {
    int slot_id = 0;
    SynthesisStatus status{};  // the status at the time of the reply; see StatusNow
    DateTime start_time, end_time;

    SynthesisStatus StatusNow() const;
  };

  SynthesisInfo() = default;
  explicit SynthesisInfo(const Json& user);

  void UpdateInfo(const Json& reply);
  std::vector<Info> GetInfoList() const;  // sorted by id
  Info GetInfo(int slot_id) const;
  bool IsFinishSynthesis() const;  // whether any slot has finished

  std::map<int, Info> dict;
};

struct SynthesisResultItemInfo {
  struct Info {
    ItemID item_id{};
    int count = 0;
    bool bonus_flag = false;      // an extra item, besides the one that each synthesis makes
    bool valid_term_flag = true;  // false: the item had expired, and was deleted
  };

  SynthesisResultItemInfo() = default;
  explicit SynthesisResultItemInfo(const Json& reply);

  const std::vector<Info>& GetInfoList() const { return list; }
  std::vector<ItemID> GetItemIDList() const;
  void ClearResultList() { *this = {}; }
  bool IsItemMax() const { return is_item_max; }
  bool HasExpiredItem() const;

  std::vector<Info> list;
  bool is_item_max = false;  // the player couldn't hold all; the rest went to the present box
};

}  // namespace Manager
