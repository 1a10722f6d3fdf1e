// The player's awakened characters as their screens read them from the store.
#pragma once

#include "data/mission/character_rules.h"

namespace Awakened {

Manager::MyMini::Card Owned(int rowId);  // the store's own record; an empty one for a row that isn't the player's
const Manager::MyMini::Cards& AllOwned();
const Form& FormOf(const MyMiniInfo& character);
inline bool MayTake(const MyMiniInfo& character, MissionCharaPosition position) {
  return MayTake(character.acquired_positions, FormOf(character), position);
}

// ---- ranks. All count from 0, as MissionCharaRank and its pictures do

using Rank = Manager::MissionCharaRank;
int PowerOf(const MyMiniInfo& character);
Rank PowerRankOf(const MyMiniInfo& character);
Rank RankOfPower(int power);
Rank ScoreRankOf(int score);
Rank ParameterRankOf(int value);

std::vector<Manager::CharacteristicId> GetOrderTokusei(std::vector<Manager::CharacteristicId> ids);  // the best first

// ---- skills

struct SkillLook {
  std::string name, description;  // the two skills of a role share the name
  std::string icon, frame;        // pictures
};
SkillLook LookOfSkill(const Form& form, SkillType type, int level);

// ---- what holds a character

struct Engagements {
  bool practiceParty = false, disasterParty = false;
  bool stageParty = false;  // of a trial or a limited stage, which lets its members go
  bool eventParty = false;  // of an event that hasn't ended
  bool dungeon = false;     // that party is on its way

  bool IsInOwnParty() const { return practiceParty || disasterParty; }
};
Engagements EngagementsOf(int rowId);

// ---- event bonuses

bool GetIsShowTokkou();  // an event is on or coming in which parties count them
bool IsMissionCharaEventStarted(int rowId);
bool HasEventPass();

// ---- names of resources

std::string IconNameOf(Manager::MissionCharaId id);
std::string FigureNameOf(Manager::MissionCharaId id);
std::string IconNameOf(Manager::MedalId id);
std::string EffectNameOf(Manager::MedalId id);
std::string IconNameOf(Manager::CharacteristicId id);

}  // namespace Awakened
