/*
 * Turns a character's record and the game's tables into a list of possible purchases, lets the
 * caller choose among them, and converts the choice to an order or to the grown record. The
 * constructor copies the prices and limits, so later calls work without the terms. Step and Toggle
 * check against FreePoints, which is derived anew from the choices on each call. Order and Adopt
 * are counterparts: one writes the plan as points spent, the other rebuilds a plan from such
 * points and checks that it comes out the same.
 */
#include "cards/awakened/growth/growth_plan.h"

#include <numeric>

#include "data/items/item_tables.h"
#include "data/master/global_info.h"
#include "data/mission/awakening_tables.h"

namespace Awakened {

using namespace Manager;

// ---- what there is to plan

static std::array<GrowthPlan::Parameter, parameterCount> ParametersOf(const CharacterInfoBase& character,
                                                                      const GrowthTerms& terms) {
  std::array<GrowthPlan::Parameter, parameterCount> parameters;
  const int border = terms.constants.MAX_MIssionCharacter_Growing_Item_Border;
  // A price is at least 1, since Step and Adopt divide by it and IsEmpty takes a cost of 0 for no
  // steps.
  for (int i = 0; i < parameterCount; ++i)
    parameters[i] = {character.commu_bonus.at(i), character.commu_limit.at(i),
                     std::max(1, terms.prices.GetParamNeedPoint(terms.form.rarity, i + 1)), border};

  for (const auto& [id, item] : terms.items.GetAllItem()) {
    if (item.type != ItemType::growth_limit_release_item || terms.effects.GetInfo(id).empty()) continue;
    const ItemEffectTable::Info& effect = terms.effects.GetInfo(id).front();
    // Effect codes number the parameters from 1.
    const int i = effect.effect_code - 1, gain = int(effect.effect_value), held = terms.countOf(id);
    if (i < 0 || i >= parameterCount || gain < 1) continue;
    // If two items raise the same parameter, takes the one that the player has.
    if (held == 0 && parameters[i].item.held > 0) continue;
    // Rounded up, as the last item may overshoot the border, where WorkingLimit cuts it off: a
    // border of 1000, a limit of 950 and a gain of 20 give (50 + 19) / 20 = 3 uses. The
    // character's own allowance, less the uses so far, can lower that.
    const int useful = (border - parameters[i].limit + gain - 1) / gain;
    parameters[i].item = {id, gain, held,
                          std::max(0, std::min(useful, effect.key_value - character.commu_limit_up.at(i)))};
  }
  return parameters;
}

static GrowthPlan::Skill SkillToGrow(const CharacterInfoBase& character, SkillType type, const GrowthTerms& terms) {
  using Prices = MissionCharacterNeedPointTable;
  // Indexed by the value of SkillType, so the order here must follow the enum's.
  constexpr std::array priceOf{&Prices::GetForgingLeaderSkillNeedPoint, &Prices::GetDisasterLeaderSkillNeedPoint,
                               &Prices::GetForgingMemberSkillNeedPoint, &Prices::GetDisasterMemberSkillNeedPoint};
  GrowthPlan::Skill skill{LevelOf(character, type)};
  // prices[0] is for the level after the current one. At the highest level the list stays empty,
  // which IsFullyGrown relies on.
  for (int level = skill.level + 1; level <= character.skill_lv_max; ++level)
    skill.prices.push_back(std::max(1, (terms.prices.*priceOf[size_t(type)])(terms.form.rarity, level)));
  return skill;
}

// The characteristics and positions that growth points can unlock. A record keeps the points that were spent on each,
// so one that the character has without any points is innate, and isn't listed. What it has stays paid when prices
// rise.
static std::vector<GrowthPlan::Unlock> UnlocksOf(const CharacterInfoBase& character, const GrowthTerms& terms) {
  std::vector<GrowthPlan::Unlock> unlocks;
  for (const auto& [id, put] : character.to_unlock_tokusei) {
    const bool isOwned = std::ranges::count(character.tokusei, id) > 0;
    // An owned one needs just what was put in, so Missing is 0 and Toggle can't choose it.
    const int need = isOwned ? put : terms.learning.GetTokuseiNeedPoint(character.card_id, id);
    if (put > 0 || !isOwned) unlocks.push_back({.characteristic = id, .put = put, .need = need});
  }
  // Slot 0 stands for the second aptitude: its flag is acquired_positions[1] and its price has
  // number 2.
  for (int slot = 0; const MissionCharaPosition position : {terms.form.position2, terms.form.position3}) {
    const int put = character.position_grow_status.at(slot);
    const bool isOwned = character.acquired_positions.at(slot + 1);
    const int need = isOwned ? put : terms.prices.GetPositionNeedPoint(terms.form.rarity, slot + 2);
    if (position != MissionCharaPosition::none && (put > 0 || !isOwned))
      unlocks.push_back({{}, position, slot, put, need});
    ++slot;
  }
  return unlocks;
}

GrowthPlan::GrowthPlan(const CharacterInfoBase& character, const GrowthTerms& terms)
    : character(character),
      points(terms.countOf(ItemIds::growthPoint)),
      parameters(ParametersOf(character, terms)),
      unlocks(UnlocksOf(character, terms)) {
  for (const SkillType type : skillTypes) skills[size_t(type)] = SkillToGrow(character, type, terms);
}

// ---- sums

int GrowthPlan::Skill::Cost() const { return std::reduce(prices.begin(), prices.begin() + steps); }

std::optional<int> GrowthPlan::Skill::NextPrice() const {
  return steps < std::ssize(prices) ? std::optional(prices[steps]) : std::nullopt;
}

int GrowthPlan::Cost() const {
  int cost = 0;
  for (const Parameter& parameter : parameters) cost += parameter.steps * parameter.price;
  for (const Skill& skill : skills) cost += skill.Cost();
  for (const Unlock& unlock : unlocks) cost += unlock.Cost();
  return cost;
}

// Item uses cost no points, so they are asked for separately. Steps and chosen unlocks cost at
// least 1 each, so a cost of 0 rules them out.
bool GrowthPlan::IsEmpty() const { return Cost() == 0 && std::ranges::none_of(parameters, &Parameter::itemUses); }

bool GrowthPlan::IsFullyGrown() const {
  return std::ranges::all_of(parameters, [](const auto& one) { return one.value >= one.limit && !one.item.allowed; }) &&
         std::ranges::all_of(skills, [](const Skill& skill) { return skill.prices.empty(); }) &&
         std::ranges::none_of(unlocks, &Unlock::Missing);
}

// ---- planning

void GrowthPlan::Step(int index, int steps) {
  Parameter& parameter = parameters.at(index);
  // Room and free points already allow for the planned steps, so only the addition is limited.
  // With 25 free points, a price of 4 and room for 10, asking for 8 gives 25 / 4 = 6.
  const int room = std::max(0, parameter.WorkingLimit() - parameter.Planned());
  parameter.steps += std::clamp(steps, -parameter.steps, std::min(room, FreePoints() / parameter.price));
}

void GrowthPlan::Step(SkillType type, int steps) {
  Skill& skill = skills.at(size_t(type));
  if (steps < 0) skill.steps = std::max(0, skill.steps + steps);
  // Goes level by level, because each has its own price and leaves fewer free points for the next.
  for (; steps > 0 && skill.NextPrice() && *skill.NextPrice() <= FreePoints(); --steps) ++skill.steps;
}

void GrowthPlan::UseItems(int index, int count) {
  Parameter& parameter = parameters.at(index);
  parameter.itemUses += std::clamp(count, -parameter.itemUses, parameter.MostItemUses() - parameter.itemUses);
  parameter.steps = std::min(parameter.steps, std::max(0, parameter.WorkingLimit() - parameter.value));
}

void GrowthPlan::Toggle(size_t index) {
  Unlock& unlock = unlocks.at(index);
  unlock.isChosen = !unlock.isChosen && unlock.Missing() > 0 && unlock.Missing() <= FreePoints();
}

void GrowthPlan::Clear() {
  for (Parameter& parameter : parameters) parameter.steps = parameter.itemUses = 0;
  for (Skill& skill : skills) skill.steps = 0;
  for (Unlock& unlock : unlocks) unlock.isChosen = false;
}

// ---- carrying it out

GrowthOrder GrowthPlan::Order() const {
  GrowthOrder order{.row_id = character.row_id};
  for (int i = 0; i < parameterCount; ++i) {
    order.params_mp[i] = parameters[i].steps * parameters[i].price;
    order.params_max_up_item[i] = parameters[i].itemUses;
  }
  std::ranges::transform(skills, order.skill_mp.begin(), &Skill::Cost);
  for (const Unlock& unlock : unlocks) {
    // An unchosen characteristic gets no entry, since Adopt takes the mere presence of one for a
    // choice.
    if (!unlock.isChosen) continue;
    const bool isPosition = unlock.position != MissionCharaPosition::none;
    (isPosition ? order.position_mp.at(unlock.slot) : order.characteristics_mp[unlock.characteristic]) = unlock.Cost();
  }
  return order;
}

bool GrowthPlan::Adopt(const GrowthOrder& order) {
  // Starts from nothing, so that Toggle can only choose. Items come before steps, because they
  // raise the limit that the steps may need.
  Clear();
  for (int i = 0; i < parameterCount; ++i) {
    UseItems(i, order.params_max_up_item.at(i));
    // The division drops a remainder: 10 points at a price of 4 become 2 steps, which Order writes
    // as 8, so the comparison at the end fails.
    Step(i, order.params_mp.at(i) / parameters[i].price);
  }
  for (const SkillType type : skillTypes)
    for (size_t left = SkillOf(type).prices.size(); left > 0; --left)
      if (SkillOf(type).Cost() < order.skill_mp[size_t(type)]) Step(type, 1);
  for (size_t i = 0; i < unlocks.size(); ++i) {
    const bool isPosition = unlocks[i].position != MissionCharaPosition::none;
    if (isPosition ? order.position_mp.at(unlocks[i].slot) : order.characteristics_mp.count(unlocks[i].characteristic))
      Toggle(i);
  }
  // Whatever limits or free points cut short shows up as a difference here. The plan then keeps
  // the part that fitted.
  return Order() == order;
}

CharacterInfoBase GrowthPlan::After() const {
  CharacterInfoBase grown = character;
  for (int i = 0; i < parameterCount; ++i) {
    grown.commu_bonus[i] = parameters[i].Planned();
    grown.commu_limit[i] = parameters[i].WorkingLimit();
    grown.commu_limit_up[i] += parameters[i].itemUses;
  }
  for (const SkillType type : skillTypes) LevelOf(grown, type) = SkillOf(type).Planned();
  for (const Unlock& unlock : unlocks) {
    if (!unlock.isChosen) continue;
    if (unlock.position != MissionCharaPosition::none) {
      grown.position_grow_status[unlock.slot] = unlock.need;
      grown.acquired_positions[unlock.slot + 1] = true;
      continue;
    }
    // Records the full need as spent. With 0 points, UnlocksOf would take the owned characteristic
    // for an innate one.
    for (auto& [id, put] : grown.to_unlock_tokusei)
      if (id == unlock.characteristic) put = unlock.need;
    if (!std::ranges::count(grown.tokusei, unlock.characteristic)) grown.tokusei.push_back(unlock.characteristic);
  }
  return grown;
}

}  // namespace Awakened
