// Rules of the Caulis event that the client and the server share.
#pragma once

#include "data/caulis/caulis_info.h"
#include "data/caulis/dungeon_tables.h"

namespace Manager {

class CaulisGlobalTable;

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

// Updates contact points and satiety, which change with time, and the times of their next changes.
void Recover(CaulisEvent::BeastInteractionData& beast, DateTime now, const CaulisGlobalTable& constants);

}  // namespace Manager
