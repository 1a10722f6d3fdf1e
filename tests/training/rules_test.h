// The fixture of single rules: a run in the old magical house with three partners, no skills, and scripted dice.
#pragma once

#include <deque>

#include "tests/training/training_test.h"

namespace Ikusei {

// GoogleTest finds PrintTo through the namespace of its argument, so it has to stay in Ikusei. A
// failed comparison then shows readable values instead of raw bytes.
inline void PrintTo(const NoticeInfo& n, std::ostream* out) {
  *out << fmt::format("{}({}, {}, {}, {}, {}) {}", int(n.type), n.value1, n.value2, n.value3, n.value4, n.value5,
                      n.text1);
}
inline void PrintTo(ParamValue value, std::ostream* out) { *out << value.ToText(); }

// The using declarations make inherited members public so that tests can set them directly. No
// state or behaviour is added.
struct OpenRun : IkuseiDataManager {
  using IkuseiDataManager::storage, IkuseiDataManager::constants, IkuseiDataManager::commuTableInfoDic,
      IkuseiDataManager::partnerCharacterCommuBonusDic, IkuseiDataManager::givenCharacteristics,
      IkuseiDataManager::InjuryRecoverCoeff, IkuseiDataManager::scenarioMainEpi, IkuseiDataManager::resinMainEpi,
      IkuseiDataManager::scenarioSubEpi, IkuseiDataManager::resinSubEpi;
};

class RulesTest : public TrainingTest {
 protected:
  using enum ParamType;
  using PartnerType::Partner1, PartnerType::Partner2, PartnerType::Partner3;
  using Timing = IkuSkillTriggerTime;

  // Skills and gifts are cleared only after the run has been set up, since the cards bring their
  // own. The partners' entries stay, with empty lists.
  RulesTest() {
    data.StartRun(setup);
    data.RebuildTurnData();
    run.skillInfoDic.clear();
    for (auto& [partner, gifts] : data.givenCharacteristics) gifts.clear();
  }

  void Join(ParamType commu, PartnerType partner) {
    run.partnerCharacterCommuJoinInfoDic[commu][partner] = {100, true};
  }

  // Jumps without PlusTurn, so nothing that goes with a passing turn happens on the way.
  void GoTo(int part, int turn) {
    run.currentPartNo = part;
    data.SetTurnNo(turn);
  }

  // Adds an active skill of Partner1 that always wins its lottery.
  SkillInfo& AddSkill(IkuEffectType type, int value1, int value2 = 0, Timing timing = Timing::turn_start) {
    return run.skillInfoDic[int(run.skillInfoDic.size())] = {
               .possessionPartnerCharacter = Partner1,
               .data = {.activate_type = Manager::IkuseiData::IkuSkillActivateType::active_skill,
                        .trigger_time = timing,
                        .probability = 100},
               .effectList = {{.effect_type = type, .value1 = value1, .value2 = value2}}};
  }

  ItemEffectInfo& AddItem(ItemEffectType type, float value, Manager::ItemUseType use = Manager::ItemUseType::ever) {
    // Keys start at 1, which is why tests call UseItem(1) for the first item added.
    ItemInfo& item = run.itemInfoDic[int(run.itemInfoDic.size()) + 1];
    item.data.type = Manager::ItemType::ikusei;
    ItemEffectInfo& effect = item.effects.emplace_back();
    effect.data.effect_type = int(type);
    effect.data.effect_value = value;
    effect.data.use_type = use;
    effect.data.key_prob = 100;
    // Lasting effects work at once, while the others wait for UseItem.
    effect.state = use == Manager::ItemUseType::ever ? ItemStateType::InUse : ItemStateType::UnUsed;
    return effect;
  }

  // Rules return an empty notice when there is nothing to report, and these are dropped here.
  static std::vector<NoticeType> TypesOf(Notices notices) {
    std::vector<NoticeType> types;
    for (const NoticeInfo& notice : notices)
      if (notice.type != NoticeType::None) types.push_back(notice.type);
    return types;
  }

  std::deque<int> rolls;  // when they have run out every die shows its highest side: only what is certain happens
  std::vector<int> dice;  // the sides of each that was rolled
  // The sides are noted before the result is chosen, so dice also records draws made with an empty
  // queue. A queued roll is passed on unchecked and should be below the number of sides.
  const RandomManager::Source source{[this](int sides) {
    dice.push_back(sides);
    if (rolls.empty()) return sides - 1;
    const int roll = rolls.front();
    rolls.pop_front();
    return roll;
  }};

  const std::vector<int> zeros = std::vector<int>(5);
  // Members are initialised in the order of their declaration: zeros has to come before setup,
  // which copies it.
  RunSetup setup{.resin_id = ResinId(23),
                 .scenario_card = {CardId(1), 1},
                 .partners = {{CardId(2), 1, zeros}, {CardId(3), 1, zeros}, {CardId(48), 1, zeros}},
                 .part_id = {IkuPartId(2301)},
                 .scenario_card_params = {100, 100, 100, 100, 100},
                 .commu_level = {1, 1, 1, 1, 1}};
  OpenRun data;
  // Refers to the storage inside data and so must be declared after it. Changes made through run
  // are seen by the rules at once.
  IkuseiDataStorage& run = data.storage();
};

}  // namespace Ikusei
