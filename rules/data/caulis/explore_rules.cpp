/*
 * Works out an exploration's gains, how many rewarded explorations are left today, and who may go,
 * from the arguments alone.
 */
#include "data/caulis/explore_rules.h"

namespace Manager {

ExploreGains GainsOf(const CaulisExploreSlotTimeTable::SlotTimeDateInfo& time, bool withBeast, bool isBoosted) {
  // With mp_reward_prob 50 the rate is 1.5, and 5 keys become 7.5, rounded to 8.
  const float rate = isBoosted ? 1 + time.mp_reward_prob * 0.01f : 1;
  const auto boosted = [rate](int amount) { return int(std::round(double(float(amount) * rate))); };
  return {.keys = boosted(time.caulis_key_count),
          .rankExp = boosted(time.user_exp),
          .sympathy = withBeast ? boosted(time.sympathy_exp) : 0};
}

std::optional<int> RewardsLeft(int limit, int taken) {
  constexpr int unlimited = -1;
  // Never negative: limit 3 with 5 taken gives 0.
  return limit == unlimited ? std::nullopt : std::optional(std::max(0, limit - taken));
}

bool MayExplore(const MissionCharacterTable::Info& form, bool withBeast, CharaId eventCharacter) {
  return form.rarity >= Rarity::ssr && (!withBeast || form.chara_id == eventCharacter);
}

}  // namespace Manager
