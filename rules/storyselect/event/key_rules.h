// The rules for unlocking event stories with keys, which client and server share.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

namespace Manager {
class ItemTable;
}

namespace Home {

// A collaboration event, whose stories need a key of its own, which is valid for a limited time.
constexpr Manager::EventId OnlyEventID{27};

struct KeyPrice {
  int id = 0;              // the story's id
  int keys = 0;            // the number of keys that it costs
  DateTime key_open_date;  // when keys can begin to open it; Min: never
};

Manager::ItemID KeyItemOf(Manager::EventId event);
// When keys can begin to open the story: key_open_date; for OnlyEventID, the start of its key while that is valid.
DateTime KeyDateOf(const KeyPrice& story, Manager::EventId event, const Manager::ItemTable& items);

struct KeyRun {
  std::vector<int> ids;  // the stories' ids
  int keys = 0;          // what they cost together
};
// The stories that the button "open all" unlocks: the locked ones in their order, up to the first for which the keys
// don't suffice, or which keys can't open yet.
KeyRun OpenableRun(const std::vector<KeyPrice>& locked, int keysHeld, Manager::EventId event,
                   const Manager::ItemTable& items);

}  // namespace Home
