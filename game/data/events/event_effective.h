// Which cards and mission characters have a bonus in which event.
#pragma once

#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

enum class EventEffectiveType : int32_t { card = 1, mini };
enum class MissionViewMode : int32_t;

struct EventEffectiveInfo {
  int key_id = 0;  // of the card or mission character
  EventEffectiveType type{};
};

class EventEffectiveTable {
 public:
  EventEffectiveTable() = default;
  explicit EventEffectiveTable(const Sheet& sheet);
  const std::vector<EventEffectiveInfo>& GetInfo(EventId id) const { return dict.Get(id); }
  std::vector<EventId> GetEventIds(int key_id, EventEffectiveType type) const;  // of the events that give it a bonus

 private:
  OrderedMap<EventId, std::vector<EventEffectiveInfo>> dict;
};

// The same for former events that are played again.
class MultipleReplayEffectiveTable {
 public:
  MultipleReplayEffectiveTable() = default;
  explicit MultipleReplayEffectiveTable(const Sheet& sheet);
  const std::vector<EventEffectiveInfo>& GetInfo(MultipleReplayEventId id) const { return dict.Get(id); }

 private:
  OrderedMap<MultipleReplayEventId, std::vector<EventEffectiveInfo>> dict;
};

// Answers from these tables and the player's events.
struct EventEffective {
  bool CheckEventBonus(int key_id, EventEffectiveType type) const;         // in one of the events that aren't over
  bool CheckEventStartedBonus(int key_id, EventEffectiveType type) const;  // in the first of them
  bool IsMissionCharaEventStarted(int row_id, MissionViewMode viewMode) const;
};

}  // namespace Manager
