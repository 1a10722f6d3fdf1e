// Lot: the cards that a button can give a player, and their chances. The information pages print the same figures.
#pragma once

#include "server/base/call.h"
#include "server/gacha/sheets.h"

namespace Server {

// Draws the rarity first; then whether the card is one of the rarity's pick-ups, by their share; then one of these
// cards.
class Lot {
 public:
  Lot(const Call& call, const GachaButtonTable::Info& button);

  // Draws from which the player keeps one card, and draws of cards that the player lacks, never repeat a card, so they
  // may run out of cards.
  bool CanGive(int count, GachaButtonTypeId guarantee) const;
  // A guarantee for one card applies to the last one drawn. The rates of the rarities that it excludes are added to the
  // lowest one allowed.
  std::vector<CardId> Draw(int count, GachaButtonTypeId guarantee, Random& chance) const;
  std::map<CardId, double> Chances(Rarity least) const;  // of one card that has at least this rarity; together 1

 private:
  struct Tier {
    int rate = 0;
    std::vector<CardId> pickUps, others;
    bool IsEmpty() const { return pickUps.empty() && others.empty(); }
  };

  std::array<int, 4> RatesFrom(Rarity least) const;  // of the tiers that have cards; all 0 without any
  std::optional<CardId> DrawOne(Rarity least, Random& chance) const;
  void Remove(CardId card);

  std::array<Tier, 4> tiers_;  // N to SSR
  int pickUpShare_ = 0;
  bool areAllDifferent_ = false;
};

void ReplyAllDraws(Call& call);  // replies all draws on offer, as the home reply has them

}  // namespace Server
