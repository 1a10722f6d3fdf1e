// Unlocking the stories of events with keys. The server shares these rules.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

namespace Manager {
class ItemTable;
}

namespace Home {

constexpr Manager::EventId OnlyEventID{27};  // has a key of its own, which is good for a limited time

struct KeyPrice {
  int id = 0;
  int keys = 0;
  DateTime key_open_date;  // Min: keys never open it
};

Manager::ItemID KeyItemOf(Manager::EventId event);
DateTime KeyDateOf(const KeyPrice& story, Manager::EventId event, const Manager::ItemTable& items);

struct KeyRun {
  std::vector<int> ids;
  int keys = 0;
};
// The stories that "open all" opens: the locked stories in their order, up to the first that the keys or its date don't
// allow.
KeyRun OpenableRun(const std::vector<KeyPrice>& locked, int keysHeld, Manager::EventId event,
                   const Manager::ItemTable& items);

}  // namespace Home
