/*
 * Adds up what materials and items give a card, previews the card that results, and works out
 * sugar and capped bonuses. For growth, GainOf sums experience, price and chance as floats, and
 * PreviewGrowth turns the sums into whole numbers within the target's limits. GainOf counts items
 * without asking GrowItemFits, so that question is the caller's. The functions keep no state
 * between calls.
 */
#include "cards/training/model/card_rules.h"

#include "data/items/item_tables.h"
#include "data/master/global_info.h"

namespace party {

using namespace Manager;

// ---- growth

static GrowthGain GainOfMaterial(const GrowthTables& tables, const CharacterCardTable::Info& target,
                                 const CardState& material) {
  const auto& kind = tables.cards.GetInfo(material.card_id);
  const auto base = float(tables.global.GetBaseExp(kind.rarity));
  const auto breaks = float(material.limit_break_count);
  const float country = kind.kuni == target.kuni ? 1 + tables.global.GrowthCountryBonus : 1;
  // Runs from 1 at level 1 to 4 at the highest level: level 41 of 81 gives 1 + 3 * 40 / 80 = 2.5.
  // The max avoids a division by zero if the highest level is 1.
  const float levels = 1 + 3 * float(material.level - 1) / float(std::max(material.max_level - 1, 1));
  const float exp = country * (breaks + 1) * base * levels;
  // A material of another character gives no chance. A copy of the same card gives 100, and with
  // two limit breaks of its own 100 + 100 * 2 * 0.2 = 140.
  float rate = 0;
  if (kind.chara_id == target.chara_id)
    rate = kind.id == target.id ? max_limit_break_prob : tables.global.GetReleaseRate(target.rarity, kind.rarity);
  return {.exp = exp,
          .costEn = float(tables.global.GetBaseMoney(kind.rarity)) + tables.global.GrowthMoneyMag * (exp - base),
          .limitBreakChance = rate + rate * breaks * 0.2f};
}

GrowthGain GainOf(const GrowthTables& tables, CardId target, std::span<const CardState> materials,
                  const GrowItems& items) {
  GrowthGain sum;
  for (const CardState& material : materials) {
    const GrowthGain gain = GainOfMaterial(tables, tables.cards.GetInfo(target), material);
    sum.exp += gain.exp;
    sum.costEn += gain.costEn;
    sum.limitBreakChance += gain.limitBreakChance;
  }
  for (const auto& [item, count] : items)
    for (const auto& effect : tables.effects.GetInfo(item)) {
      if (effect.effect_type == power_up_item_type) sum.exp += effect.effect_value * float(count);
      if (effect.effect_type == limit_up_item_type) sum.limitBreakChance += max_limit_break_prob * float(count);
      sum.costEn += float(int64_t(effect.key_value) * count);
    }
  return sum;
}

// Far above any real amount, and low enough for sums to stay within an int.
static int Truncated(float amount) { return int(std::min(amount, 1e9f)); }

GrownCardInfo PreviewGrowth(const GrowthTables& tables, const CardState& target, const GrowthGain& gain) {
  const auto& kind = tables.cards.GetInfo(target.card_id);
  // Only full hundreds count as breaks here: a chance of 250 gives 2, and the 50 left over adds
  // none.
  const int breaks =
      std::min(kind.release, target.limit_break_count + Truncated(gain.limitBreakChance / max_limit_break_prob));
  // The cap follows the new breaks, so experience from the same growth can fill the levels that
  // they open.
  const int cap = kind.LevelCap(breaks);
  const int exp = target.exp + Truncated(gain.exp);
  const auto reached = tables.levels.GetInfoByExp(exp, int(kind.rarity));
  const bool isAtCap = reached.level >= cap;
  return {.lv = std::min(reached.level, cap),
          .amountGetExp = Truncated(gain.exp),
          .maxLv = cap,
          .isMaxLevel = isAtCap,
          .limitBreakCount = breaks,
          .isMaxLimitBreak = breaks == kind.release,
          .limitBreakSuccessPer = int(std::min(gain.limitBreakChance, max_limit_break_prob)),
          .notEnoughExp = isAtCap ? 0 : reached.next_lv_exp_sum - exp,
          .growCostEn = Truncated(gain.costEn),
          .lvBarFillAmount = isAtCap ? 1 : tables.levels.GetExpPercentual(exp, int(kind.rarity))};
}

// One unsuitable effect rules the item out. effect_code is the highest rarity for a limit break,
// but the country for experience, where 0 suits all.
bool GrowItemFits(const GrowthTables& tables, ItemID item, CardId target) {
  const auto& kind = tables.cards.GetInfo(target);
  return std::ranges::none_of(tables.effects.GetInfo(item), [&](const ItemEffectTable::Info& effect) {
    if (effect.effect_type == limit_up_item_type) return effect.effect_code < int(kind.rarity);
    return effect.effect_type == power_up_item_type && effect.effect_code != 0 && effect.effect_code != int(kind.kuni);
  });
}

// ---- sale

void AddSugarOf(const CharacterCardTable::Info& card, int level, int limitBreakCount, Sugar& total) {
  const auto levels = float(std::max(card.LevelCap(limitBreakCount) - 1, 1));
  const int amount =
      int((1 + 0.2f * float(limitBreakCount)) * ((1 + 0.2f * float(level - 1) / levels) * float(card.base_sugar)));
  // Without a country, an amount of 12 is shared as 12/5, 13/5, 14/5, 15/5 and 16/5, which gives
  // 2, 2, 2, 3 and 3.
  if (card.kuni >= KuniType::central && card.kuni <= KuniType::south)
    total[size_t(card.kuni) - 1] += amount;
  else
    // Rounded so that all add up to it.
    for (int i = 0; int& sugar : total) sugar += (amount + i++) / int(total.size());
}

// ---- event bonuses

float CappedTotal(std::span<const EventBonus> bonuses, float cap) {
  constexpr double scale = 1e5;  // whole numbers add exactly: three times 10.1 is 30.3
  int64_t sum = 0;
  for (const EventBonus& bonus : bonuses)
    if (!bonus.isPreparation) sum += std::llround(bonus.value * scale);
  return std::min(float(double(sum) / scale), cap);
}

// A bonus counts if those before it leave the cap unfilled, even if it fits only in part. With a
// cap of 60 and bonuses of 40, 30 and 20, the 30 starts at 40 and counts, while the 20 starts at
// 70 and doesn't. Equal bonuses keep the caller's order. A bonus of 0 or less, or a row that isn't
// listed, gives true.
bool CountsUnderCap(std::vector<EventBonus> bonuses, int rowId, float cap) {
  std::ranges::stable_sort(bonuses, std::greater(), &EventBonus::value);
  float filled[2] = {};
  for (const EventBonus& bonus : bonuses) {
    if (bonus.rowId == rowId) return bonus.value <= 0 || filled[bonus.isPreparation] < cap;
    filled[bonus.isPreparation] += bonus.value;
  }
  return true;
}

}  // namespace party
