// The player's standing with each character in the wizards' rooms.
#pragma once

#include "data/house/room_tables.h"

class Json;

namespace Manager {

struct RoomCharaInfo {
  static constexpr int raisesPerPeriod = 3, degreesPerCount = 5;

  struct Info {
    Info() = default;
    explicit Info(const Json& data);

    CharaId chara_id{};
    CardId wearing_card_id{};
    int wearing_costume_id = 0;
    std::vector<int> costume_ids, facial_expression_ids;  // released
    int understanding_degree = 0;                         // steps of the gauge
    int understanding_count = 0;                          // how often it has been full
  };

  RoomCharaInfo() = default;
  explicit RoomCharaInfo(const Json& reply);

  const Info& GetInfo(CharaId chara_id) const;  // a miss is logged

  void UpdateCharaInfo(const Json& reply);
  void UpdateRoomCharaInfo(const Json& reply);  // empties the other characters' gauges, too
  void UpdateRoomCharaInfoByDroplet(const Json& reply) { UpdateCharaInfo(reply); }
  void TakeOff(CardId card);  // the player has none of it any more
  void ResetItemDifferenceDic() { item_difference_dic.clear(); }

  OrderedMap<CharaId, Info> dict;
  DateTime understanding_next_reset_time;
  int understanding_count_per_period = 0;                            // raises, of all characters together
  OrderedMap<RoomRewardType, std::vector<int>> item_difference_dic;  // released, and not announced yet
};

// Releases that the player hasn't seen yet. The server reports them once, so a file keeps them until they are seen.
struct RoomNewRewardInfo {
  struct Info {
    std::vector<int> facial_expression_ids, costume_ids;
    std::vector<int>& Of(RoomRewardType type) {
      return type == RoomRewardType::face ? facial_expression_ids : costume_ids;
    }
  };

  RoomNewRewardInfo() = default;
  explicit RoomNewRewardInfo(const Json& reply);

  const Info& GetInfo(CharaId chara_id) const { return dict.Get(chara_id); }
  void Add(const std::vector<RoomRewardTable::Info>& rewards);
  void RemoveDictInfo(const RoomRewardTable::Info& reward);  // it has been seen
  void LoadRewardData();                                     // adds the file's records to the present ones
  void SaveRewardData() const;

  OrderedMap<CharaId, Info> dict;
};

}  // namespace Manager
