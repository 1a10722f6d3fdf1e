// GardenDataManager: the rules of the garden mode. Successful interactions plant buds, which grow into herbs when
// enough of a kind stand together. Pruning makes more of them sprout at once; what is harvested raises the parameters
// at the end of the part.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Garden {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand. The comments name the further values.
enum class GardenNoticeType : int32_t {
  PruningFinish = 1,     // herbs and buds that were pulled out, growth rate before and after
  HarvestFinish,         // harvested herbs and buds
  SetDefaultBottomArea,  // the terminal returns to its buttons
  Hide,                  // the terminal closes
};
enum class HerbGrowthType : int32_t { None, Small, Big };

using Herb = std::pair<ParamType, HerbGrowthType>;  // both are None in an empty slot
constexpr int herbSlots = 20;

// How many buds and herbs of each parameter.
using HerbNumDic = OrderedMap<ParamType, OrderedMap<HerbGrowthType, int>>;

class GardenDataManager : public IkuseiDataManager {
 public:
  static constexpr int growthRateGaugeMaxValue = 100;  // each full gauge makes one more bud sprout at once

  // How many buds sprout at once: at first, at most, and at this growth rate.
  int GrowNumInitial() const { return constant[growNumInitial]; }
  int GrowNumMax() const { return constant[growNumMax]; }
  int GetGrowNum(int growthRate) const { return GrowNumInitial() + growthRate / growthRateGaugeMaxValue; }
  int GetShowGrowRatePercent(int growthRate) const;  // how full the gauge is
  int GrowthRate() { return own->growthRateValue; }

  OrderedMap<int, Herb> GetGardenInfoDic() { return own->gardenInfoDic; }
  int GetHerbNumInGarden();
  HerbNumDic GetHarvestNumCurrentPartDic() { return own->harvestNumCurrentPartDic; }
  ParamValue GetAddParam();  // what the parameters will gain at the end of the part

  int HarvestCost() const { return constant[consumeStaminaAtHarvest]; }
  int PruningCost() const { return constant[consumeStaminaAtPruning]; }
  bool CanHarvest() { return Stamina() >= HarvestCost() && GetHerbNumInGarden() >= 1; }
  bool CanPruning() { return Stamina() >= PruningCost() && GetHerbNumInGarden() >= 2; }
  bool IsConsumeTurnAtHarest() const { return constant[consumeTurnAtHarest] == 1; }
  bool IsConsumeTurnAtPruning() const { return constant[consumeTurnAtPruning] == 1; }
  Notices ExecPruning(const std::vector<int>& slots);  // the slots whose plants are pulled out
  Notices ExecHarvest();

  Notices SuccessedCommu(ParamType type) override;
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  enum Constant {
    consumeTurnAtHarest,
    consumeStaminaAtHarvest,
    consumeTurnAtPruning,
    consumeStaminaAtPruning,
    growNumInitial,
    growNumMax,
    maxHerbNumInGarden,          // always 20
    changeNum,                   // as soon as there are this many plants of a kind, its buds become herbs
    plusGrowthRateGaugeAtSmall,  // for each bud that is pulled out; then for each herb
    plusGrowthRateGaugeAtBig,
    plusParamAtSmall,  // for each harvested bud; then for each herb
    plusParamAtBig,
  };

  void GrowHerb();
  void RipenHerbs();
  void PlusHerbBonus();
  Herb PullOut(int slot) { return std::exchange(own->gardenInfoDic.at(slot), {}); }

  const ModeConstants constant{SpecialCommandId::Garden};

  struct GardenDataStorage {
    int growthRateValue = 0;
    OrderedMap<int, Herb> gardenInfoDic;  // all slots
    HerbNumDic harvestNumCurrentPartDic;  // contains all parameters with both kinds
  };
  ModeState<GardenDataStorage> own{*this};
};

}  // namespace Ikusei::Garden
