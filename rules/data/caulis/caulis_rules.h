// Rules of the Caulis event that the client and the server share.
#pragma once

#include "data/caulis/caulis_info.h"
#include "data/caulis/dungeon_tables.h"

namespace Manager {

class CaulisGlobalTable;

// Why an ordeal room can't be entered.
struct RoomLock {
  bool isByDay = false;  // today's clears are used up
  bool isByKey = false;  // another room must be cleared more often first
  int remaining = 0;     // clears left today; 0 without a daily limit

  bool IsOpen() const { return !isByDay && !isByKey; }
};
RoomLock LockOf(const CaulisDungeonData::Info& room, int clearsToday, int clearsOfKeyRoom);

// The rates at which a room can be entered now, the lowest first.
std::vector<CaulisDungeonKeyRateTable::Info> OpenKeyRates(const CaulisDungeonData::Info& room,
                                                          const CaulisDungeonKeyRateTable& rates, DateTime timedOpening,
                                                          DateTime now);

// Brings contact points and satiety up to date, and starts or ends their countdowns.
void Recover(CaulisEvent::BeastInteractionData& beast, DateTime now, const CaulisGlobalTable& constants);

}  // namespace Manager
