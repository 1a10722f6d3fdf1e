// The player's progress in the magical house, where each character has a room. Strokes there fill a character's gauge,
// and each full gauge raises how well the player understands the character.
#pragma once

#include "server/base/call.h"

namespace Server {

struct Room {  // ToJson gives what clients read
  CharaId char_id{};
  CardId wearing_card_id{};
  int wearing_costume_id = 0;
  std::vector<int> costume_ids, facial_expression_ids;
  int understanding_degree = 0, understanding_count = 0;  // the gauge, and how often it was full
  MemberList<&Room::char_id, &Room::wearing_card_id, &Room::wearing_costume_id, &Room::costume_ids,
             &Room::facial_expression_ids, &Room::understanding_degree, &Room::understanding_count>
      members;
};

struct Rooms {
  static constexpr auto savedAs = "house_rooms";
  std::map<CharaId, Room> rooms;
  int raises = 0;  // strokes in this period, for all characters together
  DateTime periodEnd;
  MemberList<&Rooms::rooms, &Rooms::raises, &Rooms::periodEnd> members;

  int UnderstandingOf(CharaId chara) const { return ValueAt(rooms, chara).understanding_count; }
};
extern template const SavedState savedState<Rooms>;

struct GaugeResets {  // each gives back one of the period's strokes. They are no items
  static constexpr auto savedAs = "gauge_resets";
  static constexpr int most = 99;
  int count = 0;
  MemberList<&GaugeResets::count> members;
};

// When the house's current period ends: at 04:00 and at 16:00. Then the hall has new glowing marks with pocket money,
// and the player can stroke the characters again.
DateTime HousePeriodEnd(DateTime now);

}  // namespace Server
