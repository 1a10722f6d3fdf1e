// GrowthPlan: the growth that the player plans for one awakened character, and its cost. The screens only draw it, and
// the server replays it, so both agree on what it costs and gives.
#pragma once

#include "data/mission/character_rules.h"
#include "data/mission/growth_order.h"

namespace Manager {
class GlobalInfo;
class ItemEffectTable;
class ItemTable;
class MissionCharacterCharacteristicTable;
class MissionCharacterNeedPointTable;
}  // namespace Manager

namespace Awakened {

struct GrowthTerms {
  const Form& form;
  const Manager::MissionCharacterNeedPointTable& prices;
  const Manager::MissionCharacterCharacteristicTable& learning;
  const Manager::ItemTable& items;
  const Manager::ItemEffectTable& effects;
  const Manager::GlobalInfo& constants;
  std::function<int(Manager::ItemID)> countOf;  // how many of an item the player has
};

class GrowthPlan {
 public:
  static constexpr int all = 1'000'000;  // for `steps`: as many as possible

  // The item that raises a parameter's limit.
  struct LimitItem {
    Manager::ItemID id{};
    int gain = 0, held = 0;  // the raise by one item, and how many the player has
    int allowed = 0;         // how many more this character can make use of
  };
  // `price` is in growth points for each step, which raises the value by one.
  struct Parameter {
    int value = 0, limit = 0, price = 1;
    int highestLimit = 0;  // the highest limit that items can reach
    LimitItem item;
    int steps = 0, itemUses = 0;

    int Planned() const { return value + steps; }
    int WorkingLimit() const { return std::max(limit, std::min(highestLimit, limit + item.gain * itemUses)); }
    int MostItemUses() const { return std::min(item.held, item.allowed); }
  };
  struct Skill {
    int level = 0;
    std::vector<int> prices;  // the growth points that each further level costs
    int steps = 0;

    int Planned() const { return level + steps; }
    int Cost() const;
    std::optional<int> NextPrice() const;
  };
  struct Unlock {  // a characteristic, or else a position
    Manager::CharacteristicId characteristic{};
    MissionCharaPosition position{};
    int slot = 0;           // the position's index in position_grow_status
    int put = 0, need = 0;  // growth points: already spent on it, and needed in all
    bool isChosen = false;

    int Missing() const { return std::max(0, need - put); }
    int Cost() const { return isChosen ? Missing() : 0; }
  };

  GrowthPlan() = default;
  GrowthPlan(const CharacterInfoBase& character, const GrowthTerms& terms);

  // A copy from before the growth, which the server's reply doesn't change.
  const CharacterInfoBase& Before() const { return character; }
  const std::array<Parameter, parameterCount>& Parameters() const { return parameters; }
  const Skill& SkillOf(SkillType type) const { return skills.at(size_t(type)); }
  const std::vector<Unlock>& Unlocks() const { return unlocks; }  // without the ones that it has had from the start

  int Cost() const;
  int FreePoints() const { return points - Cost(); }
  bool IsEmpty() const;
  bool IsFullyGrown() const;  // nothing is left to plan, whatever items the player holds

  // These change the plan as far as limits and growth points allow. Negative steps take planned ones back.
  void Step(int parameter, int steps);
  void Step(SkillType type, int steps);
  void UseItems(int parameter, int count);  // taking items back lowers the limit, and takes back the steps beyond it
  void Toggle(size_t unlock);
  void Clear();

  Manager::GrowthOrder Order() const;
  bool Adopt(const Manager::GrowthOrder& order);  // plans what the order buys; false if that isn't possible
  CharacterInfoBase After() const;

 private:
  CharacterInfoBase character;
  int points = 0;
  std::array<Parameter, parameterCount> parameters;
  std::array<Skill, skillTypes.size()> skills;
  std::vector<Unlock> unlocks;
};

}  // namespace Awakened
