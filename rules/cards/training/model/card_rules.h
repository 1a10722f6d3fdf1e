// The arithmetic of training cards: growth, sale, buying slots to hold more of them, and event bonuses. The server uses
// it too, so its charges match the previews. Everything is in single precision on purpose: doubles would change prices.
#pragma once

#include "core/ordered_map.h"
#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"

namespace Manager {
class GlobalInfo;
class ItemEffectTable;
}  // namespace Manager

namespace party {

// ---- growth
constexpr int grow_item_select_limit = 20;  // cards and kinds of items together
constexpr int max_limitbreak_count = 5;
constexpr float max_limit_break_prob = 100;  // in per cent: a certain limit break
// The effect_type of items that give experience, or a limit break.
constexpr int power_up_item_type = 201, limit_up_item_type = 202;
constexpr Manager::ItemID guidedGrowthItem{305};  // crystal powder, which the tutorial has the player use
constexpr int guidedGrowthCount = 5;

struct CardState {
  Manager::CardId card_id{};
  int exp = 0, level = 0, max_level = 0;
  int limit_break_count = 0;
};

struct GrowthTables {
  const Manager::CharacterCardTable& cards;
  const Manager::CardLevelTable& levels;
  const Manager::ItemEffectTable& effects;
  const Manager::GlobalInfo& global;
};
using GrowItems = OrderedMap<Manager::ItemID, int>;  // counts, in the order of their selection

struct GrowthGain {
  float exp = 0, costEn = 0;   // costEn: the price in en, the game's money
  float limitBreakChance = 0;  // per cent; each full hundred is a certain limit break
};
GrowthGain GainOf(const GrowthTables& tables, Manager::CardId target, std::span<const CardState> materials,
                  const GrowItems& items);

struct GrownCardInfo {  // a card after growth
  int lv = 0;
  int amountGetExp = 0;  // the experience gained, with the part beyond the level cap
  int maxLv = 0;
  bool isMaxLevel = false;
  int limitBreakCount = 0;
  bool isMaxLimitBreak = false;
  int limitBreakSuccessPer = 0;  // the chance of a limit break in per cent
  int notEnoughExp = 0;          // the experience that is missing for the next level
  int growCostEn = 0;
  float lvBarFillAmount = 0;  // the progress within the level, 0 to 1
};
GrownCardInfo PreviewGrowth(const GrowthTables& tables, const CardState& target, const GrowthGain& gain);

// Whether the item has its effect on the card: some are only for one country, others only up to a rarity.
bool GrowItemFits(const GrowthTables& tables, Manager::ItemID item, Manager::CardId target);

// ---- sale
constexpr int wakare_select_limit = 100;
using Sugar = std::array<int, 5>;  // amounts by country, from KuniType::central on
// Adds the sugar for selling the card: that of its country, or a fifth of each for a card without a country.
void AddSugarOf(const Manager::CharacterCardTable::Info& card, int level, int limitBreakCount, Sugar& total);

// ---- buying slots to hold more cards, several in one step
constexpr int slotsPerStep = 5, stonesPerStep = 1;
constexpr int SlotStepsLeft(int slots, int maximum) { return std::max(0, (maximum - slots) / slotsPerStep); }

// ---- event bonuses, in per cent
struct EventBonus {
  int rowId = -1;
  float value = 0;
  bool isPreparation = false;  // the event is still being prepared. Its bonuses have a cap of their own
};
constexpr float OrdinaryCap(bool hasEventPass) { return hasEventPass ? 90 : 60; }
float CappedTotal(std::span<const EventBonus> bonuses, float cap);  // of the events that have begun
// Whether the bonus of this card still has an effect: the highest fill the cap first.
bool CountsUnderCap(std::vector<EventBonus> bonuses, int rowId, float cap);

}  // namespace party
