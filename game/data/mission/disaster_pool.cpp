/*
 * Copies the disasters of a reply into a list, finds a token by part and turn, and drops entries
 * by token. A reply without the pool gives an empty list.
 */
#include "data/mission/disaster_pool.h"

#include "core/json.h"

namespace Manager {

DisasterPool::DisasterPool(const Json& reply) {
  if (!reply.Has("disaster_pool")) return;
  for (const Json& disaster : reply["disaster_pool"].Items())
    list.push_back({disaster.String("token"), disaster.Int("part_id"), disaster.Int("turn_no")});
}

std::string DisasterPool::GetDisasterToken(int partId, int turnNo) const {
  for (const Info& disaster : list)
    if (disaster.part_id == partId && disaster.turn_no == turnNo) return disaster.token;
  return "";
}

// Erases the first match; an unknown token changes nothing.
void DisasterPool::RemoveDisasterToken(std::string_view token) {
  const auto found = std::ranges::find(list, token, &Info::token);
  if (found != list.end()) list.erase(found);
}

}  // namespace Manager
