/*
 * Works out a battle in one pass: both camps are copied into the result, and then stage,
 * characteristics, event bonus, items and skills change the fighters there in a fixed order. Each
 * step starts from the parameters that the steps before have left, so the order decides the
 * outcome. Changes are gathered in log entries, and an entry is kept if it reached somebody or
 * carries a value of its own. MissionOutcome's functions turn the final camps into totals, and
 * Score applies the rate that the skills have gathered.
 */
#include "server/mission/battle.h"

#include "data/items/item_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_skill_tables.h"
#include "server/awakened/characters.h"
#include "server/events/events.h"

namespace Server {

namespace {

using Awakened::Parameters;
using HomeData::EffectLog;
using SkillEffect = MissionSkillEffectTable::Info;

// The numbers that the log's entries have.
enum Source { StageEvaluation = 1, StageCharacteristic, Item, OwnPartySkill, RivalPartySkill, EventSpecialAttack };
enum Change { ParamUp = 1, SkillProb, ItemDropProb, ScoreUp, InvalidDebuff };

// The change that an effect_type of sheet 49 means.
Change ChangeOf(const SkillEffect& effect) {
  // The types run from 2 to 6 in this order, so 2 is ParamUp and 6 is SkillProb. Any other type
  // makes at() throw, even 1, as the cast turns -1 into a huge index.
  constexpr std::array changes{ParamUp, InvalidDebuff, ScoreUp, ItemDropProb, SkillProb};
  return changes.at(size_t(effect.effect_type - 2));
}

struct Place {
  int party = 0;  // 0: the player's
  int no = 0;     // 0: the leader

  // Gives 0 for the leader, 1 for numbers 1 to 3, 2 for 4 to 6 and 3 for 7 to 9, as the division
  // drops the rest.
  int Position() const { return (no + 2) / 3; }
};

class Battle {
 public:
  Battle(const Call& call, const MissionMatchup& matchup) : call_(call), matchup_(matchup) {
    // The battle changes these copies, and the matchup stays as it was. They must be filled before
    // the loop below, which counts them.
    result.own = matchup.own;
    result.rival = matchup.rival;
    for (int party = 0; party < 2; ++party)
      for (int no = 0; no < std::ssize(Camp(party)); ++no) everybody_.push_back({party, no});
  }

  void Fight() {
    EvaluateStage();
    EvaluateCharacteristics();
    AddEventBonus();
    UseItems();
    UseSkills();
  }

  MissionOutcome result;

 private:
  struct State {
    float skillChance = 0;  // what others have added, in per cent
    bool isProtected = false;
  };

  MissionCamp& Camp(int party) { return party == 0 ? result.own : result.rival; }
  MissionFighter& At(const Place& place) { return Camp(place.party).at(size_t(place.no)); }

  // Changes the target's parameters, unless nothing would change, and adds it to the entry.
  void Add(EffectLog& entry, const Place& target, const Parameters& gain) {
    if (std::ranges::all_of(gain, [](int value) { return value == 0; })) return;
    Awakened::Raise(At(target).parameters, gain);
    // These four lists run in parallel: the same index in each belongs to the same target.
    entry.target_party.push_back(target.party);
    entry.target_pos_ids.push_back(target.no);
    entry.target_debuff_blocked.push_back(0);
    entry.target_param_delta.push_back(gain);
  }
  void Log(EffectLog entry) {
    if (!entry.target_pos_ids.empty() || entry.target_value_delta != 0) result.log.push_back(std::move(entry));
  }

  void EvaluateStage() {
    EffectLog entry{.source_type = StageEvaluation, .target_value_type = ParamUp};
    for (const Place& place : everybody_)
      Add(entry, place, Awakened::StageGain(At(place).parameters, matchup_.stage.magnification));
    Log(std::move(entry));
  }

  void EvaluateCharacteristics() {
    // The set drops repeats, so a characteristic that the stage names twice counts once, with one
    // entry in the log.
    std::set<CharacteristicId> wanted;
    for (const auto& one : matchup_.stage.evaluationCharacteristics) wanted.insert(one.tokusei_id);
    for (const CharacteristicId id : wanted) {
      EffectLog entry{.source_type = StageCharacteristic, .target_value_type = ParamUp, .evaluated_trait = {int(id)}};
      for (const Place& place : everybody_)
        if (std::ranges::count(At(place).characteristics, id))
          Add(entry, place, Awakened::CharacteristicGain(id, matchup_.stage));
      Log(std::move(entry));
    }
  }

  void AddEventBonus() {
    EffectLog entry{.source_type = EventSpecialAttack, .target_value_type = ParamUp};
    for (const Place& place : everybody_)
      if (place.party == 0) Add(entry, place, Awakened::EventGain(At(place).parameters, At(place).eventBonus));
    Log(std::move(entry));
  }

  static Parameters Percent(const Parameters& parameters, int which, float percent) {  // 0: all
    Parameters gain(parameters.size());
    // Parameters are numbered from 1, so 2 picks index 1. The cast cuts towards zero: 15 per cent
    // of 250 gives 37, and -15 per cent gives -37. A number past the last parameter leaves only
    // zeros, which Add ignores.
    for (size_t i = 0; i < gain.size(); ++i)
      if (which == 0 || size_t(which) == i + 1) gain[i] = int(float(parameters[i]) * percent / 100);
    return gain;
  }

  void UseItems() {
    constexpr int raisesParameters = 301;
    // An item that is listed twice works twice, the second time on parameters that the first has
    // already changed.
    for (const ItemID item : matchup_.items)
      for (const auto& effect : call_.Master<ItemEffectTable>().GetInfo(item)) {
        if (effect.effect_type != raisesParameters) continue;
        EffectLog entry{.source_type = Item, .source_id = int(item), .target_value_type = ParamUp};
        for (const Place& place : everybody_)
          if (place.party == 0)
            Add(entry, place, Percent(At(place).parameters, effect.effect_code, effect.effect_value));
        Log(std::move(entry));
      }
  }

  // ---- skills

  static bool Reaches(const SkillEffect& effect, const Place& owner, const Place& place) {
    // A leader's position is 0, and leaders are never near, so targets 6 and 7 reach nobody when
    // the owner leads. For an owner with number 5 they reach numbers 4 to 6: its own party's with
    // 6, itself included, and the other party's with 7.
    const bool isOwn = place.party == owner.party, isNear = place.no > 0 && place.Position() == owner.Position();
    switch (effect.target) {
      case 1:
        return true;
      case 2:
        return isOwn;
      case 3:
        return !isOwn;
      case 6:
        return isOwn && isNear;
      case 7:
        return !isOwn && isNear;
      default:
        return false;
    }
  }
  const std::vector<SkillEffect>& SkillOf(const Place& place) {
    const MissionFighter& fighter = At(place);
    return call_.Master<MissionSkillEffectTable>().GetSkillinfoByLevelt(fighter.skill, fighter.skillLevel);
  }
  // The target decides the direction of a change of parameters: Change negates the sheet's value
  // for these two.
  static bool Weakens(const SkillEffect& effect) { return effect.target == 3 || effect.target == 7; }

  // The leaders begin. Then come those who make the others' skills more likely, as these would gain nothing afterwards.
  void UseSkills() {
    const auto turn = [this](const Place& place) {
      const bool helpsSkills =
          std::ranges::any_of(SkillOf(place), [](const auto& effect) { return ChangeOf(effect) == SkillProb; });
      return place.no == 0 ? 0 : helpsSkills ? 1 : 2;
    };
    std::vector<Place> order = everybody_;
    // The sort is stable, so within each of the three turns the order of everybody_ remains, and
    // the player's side goes before the rival's.
    std::ranges::stable_sort(order, {}, turn);
    for (const Place& place : order) UseSkill(place);
  }

  void UseSkill(const Place& owner) {
    for (const SkillEffect& effect : SkillOf(owner)) {
      // Read anew for each effect, as an earlier one may have raised the owner's own chance. A
      // probability of 30 with 15 added by others makes 45.
      const float chance = float(effect.probability) + StateOf(owner).skillChance;
      if (call_.chance.Float(0, 100) < chance) Apply(effect, owner);
    }
  }

  void Apply(const SkillEffect& effect, const Place& owner) {
    EffectLog entry{.source_type = owner.party == 0 ? OwnPartySkill : RivalPartySkill,
                    .source_id = owner.no,
                    .target_value_type = ChangeOf(effect)};
    if (entry.target_value_type == ScoreUp || entry.target_value_type == ItemDropProb) {
      if (owner.party != 0) return;  // score and drops are the player's
      // Counts once, however many places the effect reaches. A value other than 0 also keeps the
      // entry in the log when it reaches nobody.
      entry.target_value_delta = effect.effect_value;
      (entry.target_value_type == ScoreUp ? result.scoreRate : result.dropRate) += effect.effect_value;
    }
    for (const Place& place : everybody_)
      if (Reaches(effect, owner, place)) Change(entry, effect, place);
    Log(std::move(entry));
  }

  // Either hands a change of parameters to Add, or records the target itself. A debuff on a
  // protected target goes the second way: it is logged as blocked, with zeros for the parameters,
  // which stay as they are.
  void Change(EffectLog& entry, const SkillEffect& effect, const Place& target) {
    if (entry.target_value_type == ParamUp) {
      const float percent = Weakens(effect) ? -effect.effect_value : effect.effect_value;
      if (percent >= 0 || !StateOf(target).isProtected)
        return Add(entry, target, Percent(At(target).parameters, effect.effect_code, percent));
    }
    entry.target_party.push_back(target.party);
    entry.target_pos_ids.push_back(target.no);
    entry.target_debuff_blocked.push_back(entry.target_value_type == ParamUp);
    entry.target_param_delta.push_back(Parameters(5));
    if (entry.target_value_type == SkillProb) {
      StateOf(target).skillChance += effect.effect_value;
      entry.target_skill_prob_delta.push_back(effect.effect_value);
    }
    // Lasts until the battle ends, but helps only against debuffs that come later, so the order in
    // UseSkills matters here too.
    if (entry.target_value_type == InvalidDebuff) StateOf(target).isProtected = true;
  }

  // The map makes a default state at the first look, so nobody has to be entered beforehand.
  State& StateOf(const Place& place) { return states_[std::pair(place.party, place.no)]; }

  const Call& call_;
  const MissionMatchup& matchup_;
  std::vector<Place> everybody_;
  std::map<std::pair<int, int>, State> states_;
};

}  // namespace

int MissionOutcome::Total(const MissionCamp& camp) {
  int total = 0;
  for (const MissionFighter& fighter : camp) total += Awakened::Sum(fighter.parameters);
  return total;
}

std::array<int, 3> MissionOutcome::ByPosition(const MissionCamp& camp) {
  // The leader's own position is 0, hence the extra test in the loop. With ten fighters of 100
  // each, every position gets 400, so the three together exceed Total.
  std::array<int, 3> totals{};
  for (int no = 0; no < std::ssize(camp); ++no)
    for (int position = 1; position <= 3; ++position)
      if (no == 0 || Place{.no = no}.Position() == position)
        totals[size_t(position) - 1] += Awakened::Sum(camp[size_t(no)].parameters);
  return totals;
}

// The details of a battle take the skills' shares off the final score.
int MissionOutcome::Score(int base) const { return int(float(base) * 100 / (100 - std::min(scoreRate, 50.0f))); }

MissionFighter FighterOf(const Call& call, const Character& character, bool isLeader) {
  // Skill and level must both be the leader's or both the member's, as the level is used to look
  // up that very skill.
  const auto& form = call.Master<MissionCharacterTable>(character.mission_char_id);
  return {.parameters = character.basic_params,
          .characteristics = character.acquired_characteristics,
          .skill = isLeader ? form.disaster_leader_skill_id : form.disaster_member_skill_id,
          .skillLevel = isLeader ? character.disaster_leader_skill_lv : character.disaster_member_skill_lv,
          .eventBonus = BonusOf(call, character)};
}

MissionOutcome Decide(const Call& call, const MissionMatchup& matchup) {
  Battle battle(call, matchup);
  battle.Fight();
  // A member of a local object isn't moved on return by itself; without the move, the log and both
  // camps would be copied.
  return std::move(battle.result);
}

}  // namespace Server
