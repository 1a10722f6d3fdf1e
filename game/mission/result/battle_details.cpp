/*
 * Plays a battle's log forward on a copy of the fighters' parameters and sorts what each entry did
 * by its source. Replay feeds the entries one by one to a Player, which raises the fighters and
 * records the values before and after. Since each entry starts from what the earlier ones left,
 * the order of the log matters. At the end, the fighters as they then stand become the final ones.
 */
#include "mission/result/battle_details.h"

namespace MissionDetails {

namespace {

class Player {
 public:
  Player(Fighters fighters, int finalScore) : fighters(std::move(fighters)), score(finalScore) {}

  // An entry of an unlisted source leaves both the details and the fighters as they are.
  void Play(const EffectLog& entry) {
    switch (Source(entry.source_type)) {
      case Source::StageEvaluation:
        return Evaluate(entry, details.stage);
      case Source::EventSpecialAttack:
        return Evaluate(entry, details.event);
      case Source::StageCharacteristic:
        return EvaluateCharacteristic(entry);
      case Source::Item:
        return (void)details.items.emplace_back(Manager::ItemID(entry.source_id), Apply(entry));
      case Source::OwnPartySkill:
        // For skills source_id is used as the place of the fighter who owns the skill, and the
        // party follows from the source. A skill with several entries collects them in log order.
        return details.skills[{0, entry.source_id}].push_back(Apply(entry));
      case Source::RivalPartySkill:
        return details.skills[{1, entry.source_id}].push_back(Apply(entry));
    }
  }

  // Call it once, as the last step: it moves the contents out of the player.
  Details Finish() {
    details.final = std::move(fighters);
    return std::move(details);
  }

 private:
  static Place TargetOf(const EffectLog& entry, size_t i) {
    // An entry without a party for this target means the player's own side.
    const bool isOwn = i >= entry.target_party.size() || entry.target_party[i] == 0;
    return {isOwn ? 0 : 1, entry.target_pos_ids[i]};
  }
  static Parameters GainOf(const EffectLog& entry, size_t i) {
    // A target without a delta gains nothing but is still recorded.
    return i < entry.target_param_delta.size() ? entry.target_param_delta[i] : Parameters();
  }

  Change Raise(const Place& place, const Parameters& gain) {
    Parameters& parameters = fighters[place];
    // Copied before the raise, which changes the parameters in place. A place not yet in the map
    // is added by the lookup.
    const Parameters before = parameters;
    Awakened::Raise(parameters, gain);
    return {before, parameters};
  }

  // A second entry for the same place replaces the recorded change, while the fighter keeps both
  // raises.
  void Evaluate(const EffectLog& entry, std::map<Place, Change>& changes) {
    for (size_t i = 0; i < entry.target_pos_ids.size(); ++i)
      changes[TargetOf(entry, i)] = Raise(TargetOf(entry, i), GainOf(entry, i));
  }

  void EvaluateCharacteristic(const EffectLog& entry) {
    const Manager::CharacteristicId id{entry.evaluated_trait.empty() ? 0 : entry.evaluated_trait[0]};
    for (size_t i = 0; i < entry.target_pos_ids.size(); ++i) {
      Parameters gain = GainOf(entry, i);
      // Losses are cut to 0, so a characteristic can't lower a parameter here. With gains of 30,
      // -10 and 0, only the first is recorded.
      for (int& value : gain) value = std::max(value, 0);
      const Change change = Raise(TargetOf(entry, i), gain);
      for (size_t k = 0; k < std::min(gain.size(), change.after.size()); ++k)
        if (gain[k] > 0)
          details.characteristics[TargetOf(entry, i)].push_back({id, int(k), change.before[k], change.after[k]});
    }
  }

  // Only the final score is known, so each rise is subtracted from it.
  EffectChange Apply(const EffectLog& entry) {
    EffectChange effect{.type = Effect(entry.target_value_type)};
    if (effect.type == Effect::ScoreUp) {
      effect.afterScore = score;
      score -= int(entry.target_value_delta / 100 * float(score));
      effect.beforeScore = score;
    }
    const bool changesParameters = effect.type == Effect::ParamUp;
    // All fighters are copied, not only the targets, so that totals of whole positions can be
    // compared later. Other effects skip these copies.
    if (changesParameters) effect.before = fighters;
    for (size_t i = 0; i < entry.target_pos_ids.size(); ++i) {
      effect.targets.push_back(TargetOf(entry, i));
      if (changesParameters) Raise(effect.targets.back(), GainOf(entry, i));
    }
    // Taken after all targets are raised. It has each place that before has, because raising never
    // removes one.
    if (changesParameters) effect.after = fighters;
    return effect;
  }

  Details details;
  Fighters fighters;
  int score;
};

}  // namespace

Details Replay(const std::vector<EffectLog>& log, Fighters fighters, int finalScore) {
  Player player(std::move(fighters), finalScore);
  for (const EffectLog& entry : log) player.Play(entry);
  return player.Finish();
}

}  // namespace MissionDetails
