// Rules of the Caulis event that the client and the server share.
#pragma once

#include "core/date_time.h"
#include "core/member_list.h"
#include "data/caulis/dungeon_tables.h"

namespace CaulisEvent {

struct BeastInteractionData {
  int interaction_point = 0;  // the player's contact points, which touching the beast costs
  // When the next contact point comes; none while they are full.
  std::optional<DateTime> interaction_point_next_recover_time;
  int satiety_degree = 0;
  std::optional<DateTime> common_command_next_recover_time;  // when the beast's satiety falls next; none at 0
  MemberList<&BeastInteractionData::interaction_point, &BeastInteractionData::interaction_point_next_recover_time,
             &BeastInteractionData::satiety_degree, &BeastInteractionData::common_command_next_recover_time>
      members;
};

}  // namespace CaulisEvent

namespace Manager {

class CaulisGlobalTable;
struct CharacterInfoBase;

// Why an ordeal room can't be entered.
struct RoomLock {
  bool isByDay = false;  // today's clears are used up
  bool isByKey = false;  // another ordeal room must be cleared (more often) first
  int remaining = 0;     // clears left today; 0 without a daily limit

  bool IsOpen() const { return !isByDay && !isByKey; }
};
// clearsOfKeyRoom: how often the player has ever cleared the room's key_dungeon.
RoomLock LockOf(const CaulisDungeonData::Info& room, int clearsToday, int clearsOfKeyRoom);

// The key rates with which the player can enter the room now, the lowest first. A key rate multiplies the keys that a
// run costs, and its gains. timedOpening: the time from which on the event's timed key rates can be used.
std::vector<CaulisDungeonKeyRateTable::Info> OpenKeyRates(const CaulisDungeonData::Info& room,
                                                          const CaulisDungeonKeyRateTable& rates, DateTime timedOpening,
                                                          DateTime now);

// A character's attack power and HP in the ordeal rooms.
int CaulisPowerOf(const CharacterInfoBase& chara, const CaulisGlobalTable& constants);
int CaulisHpOf(const CharacterInfoBase& chara);

// Updates contact points and satiety, which change with time, and the times of their next changes.
void Recover(CaulisEvent::BeastInteractionData& beast, DateTime now, const CaulisGlobalTable& constants);

}  // namespace Manager
