/*
 * Finds the key item and the opening date for event stories, and from these the stories that the
 * held keys open in one go.
 */
#include "storyselect/event/key_rules.h"

#include "data/items/item_tables.h"
#include "data/master/server_now.h"
#include "util/names.h"

namespace Home {

using namespace Manager;

ItemID KeyItemOf(EventId event) { return event == OnlyEventID ? Util::only_event_open_key : Util::event_open_key; }

DateTime KeyDateOf(const KeyPrice& story, EventId event, const ItemTable& items) {
  if (event != OnlyEventID) return story.key_open_date;
  const auto& key = items.GetInfo(KeyItemOf(event));
  return IsNowWithin(key.start, key.end) ? key.start : story.key_open_date;
}

KeyRun OpenableRun(const std::vector<KeyPrice>& locked, int keysHeld, EventId event, const ItemTable& items) {
  KeyRun run;
  for (const KeyPrice& story : locked) {
    // With 5 keys and prices of 2, 4 and 1, only the first story is taken: 2 + 4 exceeds 5, and
    // the run ends there though the third would fit.
    if (run.keys + story.keys > keysHeld || !HasPassed(KeyDateOf(story, event, items))) break;
    run.ids.push_back(story.id);
    run.keys += story.keys;
  }
  return run;
}

}  // namespace Home
