// What developers set in their overlay for requests of the training ground. It is kept until the program ends, and only
// used while Util::IsDebug().
#pragma once

class Json;

namespace Z8 {

// Replaces what the server computes for a battle.
struct DamageOverrides {
  static constexpr int notSet = -1;  // any negative value means the same
  static constexpr std::array<std::string_view, 6> names{
      "rival_total_damage", "sky", "land", "marine", "highest_damage", "highest_damage_per_action"};
  std::array<int, names.size()> values{notSet, notSet, notSet, notSet, notSet, notSet};

  void AddTo(Json& body) const;  // adds them as "debug_attack_values", if any is set
};

// Replaces what the server draws for a limited stage.
struct StageOverrides {
  static constexpr std::array<std::string_view, 4> names{"country_id", "weather_id", "place_id", "forging_param_id"};
  std::array<int, names.size()> values{};

  void AddTo(Json& body) const;  // adds them as "debug_stage_info"
};

// Outlives accounts: the developers'.
inline std::array<DamageOverrides, 3> damageOverrides;  // of practice, of trials, and of limited stages
// Outlives accounts: the developers'.
inline std::optional<StageOverrides> stageOverrides;

// Outlives accounts: the developers'.
inline bool isFilming = false;  // true: battles show all their cut-ins, for filming
bool IsShootin();               // returns isFilming, but always false without developers' tools

}  // namespace Z8
