/*
 * Holds the player's progress through the event's boxes: which box is current, what has been drawn
 * from each, and what the last draw brought. The constructor reads the event's data, after which
 * the replies to draws and to box changes update it. Rewards are filed by gacha id, so those of
 * earlier boxes can still be looked up.
 */
#include "data/events/box_gacha.h"

#include "data/master/rows.h"
#include "data/reply.h"
#include "util/debug.h"

namespace Manager {

static BoxGachaReward ReadDrawn(const Json& data) {
  return {data.Int("gacha_group_id", 0), RewardGroupId(data.Int("reward_group_id", 0)), data.Int("count", 0)};
}

static OrderedMap<int, std::vector<BoxGachaReward>> ReadAcquired(const Json& data, std::string_view key) {
  OrderedMap<int, std::vector<BoxGachaReward>> byDraw;
  if (!data.Has(key)) return byDraw;
  // Throws if two member names convert to the same id, rather than dropping one of the lists.
  for (const auto& [draw, rewards] : data[key].Members())
    if (!byDraw.Add(Reply::ToId<int>(draw), Reply::ToList(rewards.Items(), ReadDrawn)))
      throw JsonError(fmt::format("member \"{}\" lists draw {} twice", key, draw));
  return byDraw;
}

EventBoxGachaInfo::EventBoxGachaInfo(const Json& event_data)
    : box_count(event_data.Int("box_count")),
      piece_id(ItemID(event_data.Int("box_piece_id"))),
      required_piece_count(event_data.Int("box_required_piece_count")),
      box_close_date(Reply::ToDate(event_data["box_close_date"])),
      current_box_id(event_data.Int("box_current_id")),
      current_box_gacha_id(event_data.Int("box_gacha_id")),
      acquired_reward(ReadAcquired(event_data, "box_acquired_rewards")) {
  Debug::LogFormat("box_count : {0}", box_count);
}

void EventBoxGachaInfo::UpdateEventBoxGahcaRollAPI(const Json& api_data) {
  current_box_id = api_data.Int("box_id", current_box_id);
  current_box_gacha_id = api_data.Int("gacha_id", current_box_gacha_id);
  reset_flag = api_data.Bool("reset_flag", reset_flag);
  current_rewards = Reply::ToList(Reply::ItemsOf(api_data, "current_rewards"), [](const Json& reward) {
    return std::pair(RewardGroupId(reward.Int("reward_group_id")), reward.Bool("special_flag"));
  });
  // Replaces the whole map, unlike the ids above, which keep their values when absent: a reply
  // without acquired_rewards empties it.
  acquired_reward = ReadAcquired(api_data, "acquired_rewards");
}

// Number and gacha id must move together, because GachaIdByBoxId relies on their distance. With
// box 3 at id 103, box 1 is 1 + 103 - 3 = 101, and still 101 after moving to 4 and 104.
void EventBoxGachaInfo::UpdateEventBoxResetAPI(const Json& api_data) {
  current_box_id = api_data.Int("next_box_id", current_box_id);
  current_box_gacha_id = api_data.Int("next_gacha_id", current_box_gacha_id);
}

BoxGachaReward EventBoxGachaInfo::GetAcquiredReward(int gacha_id, RewardGroupId rewardGroupId) const {
  return OrEmpty(FindRow(acquired_reward.Get(gacha_id), &BoxGachaReward::reward_group_id, rewardGroupId));
}

}  // namespace Manager
