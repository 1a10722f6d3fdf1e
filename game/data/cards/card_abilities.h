// What a training card can do at a level: what it begins with, and what its growth rows have unlocked by then.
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
bool UnlocksBetween(CardId id, int seenLevel, int level);
std::string SkillDescription(CardSkill skill);  // with the values of its level, without colours

int BonusRateOf(const MyCardInfo& card, SortBonus bonus);  // for `all` the sum

// A record for a card that isn't the player's, of which only these values are known.
MyCardInfo ForeignCard(int rowId, CardId id, int exp, int limitBreakCount);

}  // namespace Manager
