// The player's standing in the magical house.
#pragma once

#include "server/base/call.h"

namespace Server {

struct Room {  // ToJson gives what clients read
  CharaId char_id{};
  CardId wearing_card_id{};
  int wearing_costume_id = 0;
  std::vector<int> costume_ids, facial_expression_ids;
  int understanding_degree = 0, understanding_count = 0;
  MemberList<&Room::char_id, &Room::wearing_card_id, &Room::wearing_costume_id, &Room::costume_ids,
             &Room::facial_expression_ids, &Room::understanding_degree, &Room::understanding_count>
      members;
};

struct Rooms {
  static constexpr auto savedAs = "house_rooms";
  std::map<CharaId, Room> rooms;
  int raises = 0;  // in this period, of all characters together
  DateTime periodEnd;
  MemberList<&Rooms::rooms, &Rooms::raises, &Rooms::periodEnd> members;

  int UnderstandingOf(CharaId chara) const { return rooms.contains(chara) ? rooms.at(chara).understanding_count : 0; }
};

struct GaugeResets {  // a counter of its own, not an item
  static constexpr auto savedAs = "gauge_resets";
  static constexpr int most = 99;
  int count = 0;
  MemberList<&GaugeResets::count> members;
};

// When the house's current period ends: at 04:00 and at 16:00. Marks and chances to raise a gauge are renewed then.
DateTime HousePeriodEnd(DateTime now);

}  // namespace Server
