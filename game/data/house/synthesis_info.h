// Item synthesis, in which the player turns items into others over some time: the state of the slots, and the result of
// the last synthesis.
#pragma once

#include <map>

#include "data/house/synthesis_rules.h"

class Json;

namespace Manager {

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
