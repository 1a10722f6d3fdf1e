// Explains a mission by replaying its log: what each entry made of the fighters' parameters, and of the score. It
// doesn't use the data store.
#pragma once

#include "data/mission/battle_results.h"
#include "data/mission/stage_gains.h"

namespace MissionDetails {

using Awakened::Parameters;
using EffectLog = Manager::HomeData::MissionResultInfo::EffectLog;

enum class Source : int32_t {
  StageEvaluation = 1,
  StageCharacteristic,
  Item,
  OwnPartySkill,
  RivalPartySkill,
  EventSpecialAttack
};
enum class Effect : int32_t { None, ParamUp, SkillProb, ItemDropProb, ScoreUp, InvalidDebuff };

struct Place {
  int party = 0;  // 0: the player's
  int no = 0;     // 0: the leader, then three each for sky, land and sea
  auto operator<=>(const Place&) const = default;
};

struct Change {
  Parameters before, after;
};

struct CharacteristicChange {
  Manager::CharacteristicId id{};
  int parameter = 0;  // from 0
  int before = 0, after = 0;
};

using Fighters = std::map<Place, Parameters>;

struct EffectChange {
  Effect type{};
  std::vector<Place> targets;
  Fighters before, after;               // the parameters of all fighters, if the effect changes any
  int beforeScore = 0, afterScore = 0;  // only for ScoreUp
};

struct Details {
  std::map<Place, Change> stage, event;
  std::map<Place, std::vector<CharacteristicChange>> characteristics;
  std::vector<std::pair<Manager::ItemID, EffectChange>> items;
  std::map<Place, std::vector<EffectChange>> skills;
  Fighters final;
};

// fighters: as they entered the battle. Earlier scores are calculated back from finalScore.
Details Replay(const std::vector<EffectLog>& log, Fighters fighters, int finalScore);

}  // namespace MissionDetails
