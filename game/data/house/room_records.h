// How well the characters and the player understand each other (see room_tables.h), and what that has released.
#pragma once

#include "data/house/room_tables.h"

class Json;

namespace Manager {

struct RoomCharaInfo {
  struct Info {
    Info() = default;
    explicit Info(const Json& data);

    CharaId chara_id{};
    CardId wearing_card_id{};
    int wearing_costume_id = 0;
    std::vector<int> costume_ids, facial_expression_ids;  // the costumes and faces that the player has released
    int understanding_degree = 0;                         // steps of the gauge
    int understanding_count = 0;                          // how often the gauge has been full
  };

  RoomCharaInfo() = default;
  explicit RoomCharaInfo(const Json& reply);

  const Info& GetInfo(CharaId chara_id) const;  // an empty record, and a logged error, for an unknown character

  void UpdateCharaInfo(const Json& reply);
  void UpdateRoomCharaInfo(const Json& reply);  // also empties the gauges of all characters but the reply's
  // For the reply to using a droplet, an item that raises the gauge of one character and leaves the others alone.
  void UpdateRoomCharaInfoByDroplet(const Json& reply) { UpdateCharaInfo(reply); }
  void TakeOff(CardId card);  // for a card that the player no longer has: nobody wears its costume any more
  void ResetItemDifferenceDic() { item_difference_dic.clear(); }

  OrderedMap<CharaId, Info> dict;
  DateTime understanding_next_reset_time;
  int understanding_count_per_period = 0;  // how often the player has raised a gauge in the current period
  OrderedMap<RoomRewardType, std::vector<int>> item_difference_dic;  // newly released, and not announced yet
};

// Newly released costumes and faces that the player hasn't seen yet. They are kept in a file until the player has
// closed their announcement, since the server takes them for seen once the client has them.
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
  void RemoveDictInfo(const RoomRewardTable::Info& reward);  // for a reward that the player has seen
  void LoadRewardData();                                     // adds the rewards in the file
  void SaveRewardData() const;

  OrderedMap<CharaId, Info> dict;
};

}  // namespace Manager
