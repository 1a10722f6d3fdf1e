// The skills and characteristics that a training card has at a level: those it starts with, and those that its growth
// has unlocked by then.
#pragma once

#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"

namespace Manager {

struct MyCardInfo;

struct CardSkill {
  IkuseiData::IkuSkillId id{};
  int level = 1;
};
struct CardCharacteristic {
  CharacteristicId id{};
  float probability = 0;  // per cent
};

std::vector<CardSkill> SkillsAt(CardId id, int level);
std::vector<CardCharacteristic> CharacteristicsAt(CardId id, int level);  // an id may occur more than once
// Returns whether the card gains anything above seenLevel, up to `level`.
bool UnlocksBetween(CardId id, int seenLevel, int level);
std::string SkillDescription(CardSkill skill);  // the skill's text with the values for its level, without colours

// Returns the card's bonus on a parameter in training, in per cent. SortBonus::all: the sum of all bonuses.
int BonusRateOf(const MyCardInfo& card, SortBonus bonus);

// Creates a record for a card that the player doesn't own, of which only these values are known. rowId: -2 for a
// friend's card, otherwise -1.
MyCardInfo ForeignCard(int rowId, CardId id, int exp, int limitBreakCount);

}  // namespace Manager
