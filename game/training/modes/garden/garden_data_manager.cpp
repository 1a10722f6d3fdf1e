/*
 * Runs the garden as a cycle over a fixed set of slots. A successful interaction fills empty slots
 * and ripens what stands together; pruning trades plants for growth rate, and a harvest moves all
 * of them into the part's counts, which become parameters at the end of the part. The actions
 * change the state at once and return notices that carry the numbers, so the screen shows
 * afterwards what has already happened.
 */
#include "training/modes/garden/garden_data_manager.h"

#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Garden {

static bool HoldsHerb(const Herb& herb) { return herb.first != ParamType::None; }

void GardenDataManager::SetUpMode() {
  if (IsComeback) return;
  // Empty slots get an entry too, because GrowHerb and PullOut look slots up with at().
  for (int slot = 0; slot < herbSlots; ++slot) own->gardenInfoDic.Add(slot, {});
  for (const ParamType param : ParamTypeList)
    own->harvestNumCurrentPartDic.Add(param, {{HerbGrowthType::Small, 0}, {HerbGrowthType::Big, 0}});
}

// Either both halves are None, or a real parameter goes with Small or Big. A parameter with growth
// None is refused, for example.
static bool IsSoundHerb(const Herb& herb) {
  if (herb.first == ParamType::None) return herb.second == HerbGrowthType::None;
  return IkuseiUtil::IsParam(herb.first) &&
         (herb.second == HerbGrowthType::Small || herb.second == HerbGrowthType::Big);
}

void GardenDataManager::Fields(SaveArchive& a) {
  a(74, own->growthRateValue);
  a(75, own->gardenInfoDic);
  a(76, own->harvestNumCurrentPartDic);
  if (!a.IsReading()) return;
  // Checked only on reading. Later code looks up each slot without a test and uses the growth as
  // an array index.
  for (int slot = 0; slot < herbSlots; ++slot)
    if (!own->gardenInfoDic.contains(slot) || !IsSoundHerb(own->gardenInfoDic.Get(slot)))
      throw BadSave("the garden is damaged");
}

// ---- what the terminal shows

int GardenDataManager::GetShowGrowRatePercent(int growthRate) const {
  // The remainder is the filling of the current gauge: a rate of 130 shows 30. At the most buds
  // the remainder would be 0, so 100 is shown instead.
  return GetGrowNum(growthRate) >= GrowNumMax() ? 100 : growthRate % growthRateGaugeMaxValue;
}

int GardenDataManager::GetHerbNumInGarden() {
  return int(std::ranges::count_if(own->gardenInfoDic, [](const auto& slot) { return HoldsHerb(slot.second); }));
}

ParamValue GardenDataManager::GetAddParam() {
  ParamValue gains;
  // If a bud were worth 1 and a herb 3, then 3 buds and 2 herbs would give 9. The harvest window
  // and PlusHerbBonus both use this sum, so they agree.
  for (const auto& [param, counts] : own->harvestNumCurrentPartDic)
    gains.SetVal(param, counts.Get(HerbGrowthType::Small) * constant[plusParamAtSmall] +
                            counts.Get(HerbGrowthType::Big) * constant[plusParamAtBig]);
  return gains;
}

// ---- growing

Notices GardenDataManager::SuccessedCommu(ParamType type) {
  GrowHerb();
  return IkuseiDataManager::SuccessedCommu(type);
}

void GardenDataManager::GrowHerb() {
  // Holds each slot from 0 to 19 once, so that plants spread over the garden instead of filling it
  // row by row.
  constexpr std::array orderList{6, 13, 4, 17, 10, 2, 19, 0, 16, 8, 12, 9, 15, 1, 3, 11, 14, 7, 18, 5};
  int left = GetGrowNum(GrowthRate());
  for (const int slot : orderList) {
    Herb& herb = own->gardenInfoDic.at(slot);
    // Occupied slots are passed over before the count goes down. With two buds to plant and slot 6
    // taken, they go to 13 and 4, and the loop stops at the next empty slot. A full garden gets
    // none.
    if (HoldsHerb(herb)) continue;
    if (left-- <= 0) break;
    herb = {ParamTypeList[size_t(RandomManager::RollDice(int(ParamTypeList.size())))], HerbGrowthType::Small};
  }
  RipenHerbs();
}

// If enough buds of a kind are in the garden, they grow into herbs.
void GardenDataManager::RipenHerbs() {
  OrderedMap<ParamType, int> counts;
  // Buds and herbs count together: with a threshold of 5, three herbs and two buds are enough.
  // Empty slots are counted under None, which the second loop skips. Herbs never turn back into
  // buds, even if their number falls.
  for (const auto& [slot, herb] : own->gardenInfoDic) ++counts[herb.first];
  for (auto& [slot, herb] : own->gardenInfoDic)
    if (HoldsHerb(herb) && counts.Get(herb.first) >= constant[changeNum]) herb.second = HerbGrowthType::Big;
}

// ---- pruning and harvest

Notices GardenDataManager::ExecPruning(const std::vector<int>& slots) {
  std::array<int, 3> pulled{};  // indexed by growth
  // A slot that is listed twice is already empty the second time and counts under None, which is
  // not read.
  for (const int slot : slots) ++pulled[size_t(PullOut(slot).second)];
  const int buds = pulled[size_t(HerbGrowthType::Small)], herbs = pulled[size_t(HerbGrowthType::Big)];

  // The highest rate is the one that just reaches the most buds: from 1 to 4 buds it is 300. A
  // gain of 30 at 290 then ends at 300, and the notice carries this limited value.
  const int before = GrowthRate(), most = (GrowNumMax() - GrowNumInitial()) * growthRateGaugeMaxValue;
  const int gain = buds * constant[plusGrowthRateGaugeAtSmall] + herbs * constant[plusGrowthRateGaugeAtBig];
  own->growthRateValue = std::min(before + gain, most);

  Notices notices{
      {NoticeType::SpecialCommand, GardenNoticeType::PruningFinish, herbs, buds, before, own->growthRateValue},
      AddStamina(-PruningCost()),
      NoticeType::WaitTouch};
  if (IsConsumeTurnAtPruning())
    Append(notices, {{NoticeType::SpecialCommand, GardenNoticeType::Hide}, NoticeType::ShowMainCharacter});
  else
    notices.emplace_back(NoticeType::SpecialCommand, GardenNoticeType::SetDefaultBottomArea);
  return notices;
}

Notices GardenDataManager::ExecHarvest() {
  AddActionNum(KeyActionType::Special);
  std::array<int, 3> picked{};
  for (int slot = 0; slot < herbSlots; ++slot) {
    const auto [param, growth] = PullOut(slot);
    if (param == ParamType::None) continue;
    ++picked[size_t(growth)];
    // These counts add up over all harvests of the part, while picked covers this harvest alone
    // for the notice.
    ++own->harvestNumCurrentPartDic[param][growth];
  }
  return {{NoticeType::SpecialCommand, GardenNoticeType::HarvestFinish, picked[size_t(HerbGrowthType::Big)],
           picked[size_t(HerbGrowthType::Small)]},
          {NoticeType::SpecialCommand, GardenNoticeType::Hide},
          NoticeType::ShowMainCharacter,
          AddStamina(-HarvestCost())};
}

// ---- the end of a part

StageResult GardenDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  // The bonus comes first, so that the common end of the part already works with the raised
  // parameters.
  if (stage == ComebackTimingType::OnEndPart) PlusHerbBonus();
  return common();
}

void GardenDataManager::PlusHerbBonus() {
  const ParamValue gains = GetAddParam();
  for (const ParamType param : ParamTypeList)
    AddCurrentParam(param, gains.GetVal(param), ParamUpType::Special, false, false);
  // Only the numbers are cleared. Both kinds keep their entries for the next part, which would
  // otherwise add this harvest again.
  for (auto& [param, counts] : own->harvestNumCurrentPartDic)
    for (auto& [growth, count] : counts) count = 0;
}

}  // namespace Ikusei::Garden
