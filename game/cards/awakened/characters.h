// Access to the player's awakened characters in the store, for the screens that show them.
#pragma once

#include "data/mission/character_rules.h"
#include "data/mission/my_mini.h"

namespace Awakened {

using Manager::MyMiniInfo;

Manager::MyMini::Card Owned(int rowId);  // the store's own record; an empty one if the player has no such row
const Manager::MyMini::Cards& AllOwned();
const Form& FormOf(const CharacterInfoBase& character);
inline bool MayTake(const CharacterInfoBase& character, MissionCharaPosition position) {
  return MayTake(character.acquired_positions, FormOf(character), position);
}

// ---- ranks. All count from 0, as MissionCharaRank and its pictures do

using Rank = Manager::MissionCharaRank;
int PowerOf(const MyMiniInfo& character);  // its strength, from parameters, score, rarity and skill levels
Rank PowerRankOf(const MyMiniInfo& character);
Rank RankOfPower(int power);
Rank ScoreRankOf(int score);
Rank ParameterRankOf(int value);

// Sorted, the best first.
std::vector<Manager::CharacteristicId> GetOrderTokusei(std::vector<Manager::CharacteristicId> ids);

// ---- skills

struct SkillLook {
  std::string name, description;  // the skills for disasters and for the training ground share a name
  std::string icon, frame;        // the names of pictures
};
SkillLook LookOfSkill(const Form& form, SkillType type, int level);

// ---- the parties that a character belongs to

struct Engagements {
  bool practiceParty = false, disasterParty = false;
  bool stageParty = false;  // in a party for a trial or a limited stage. Such members may still be given away
  bool eventParty = false;  // in a party for an event that hasn't ended
  bool dungeon = false;     // in a Caulis party that is on its way through the dungeon

  bool IsInOwnParty() const { return practiceParty || disasterParty; }
};
Engagements EngagementsOf(int rowId);

// ---- event bonuses

bool GetIsShowTokkou();                      // whether an event that counts bonuses of party members is on or coming
bool IsMissionCharaEventStarted(int rowId);  // whether the event has begun in which the character has a bonus
bool HasEventPass();                         // whether the player has a pass that raises event bonuses

// ---- names of resources

std::string IconNameOf(Manager::MissionCharaId id);
std::string FigureNameOf(Manager::MissionCharaId id);
std::string IconNameOf(Manager::MedalId id);
std::string EffectNameOf(Manager::MedalId id);
std::string IconNameOf(Manager::CharacteristicId id);

}  // namespace Awakened
