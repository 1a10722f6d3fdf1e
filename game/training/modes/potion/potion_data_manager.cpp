/*
 * Brews potions and keeps the stamina rule that a great one needs. Each potion raises a gauge;
 * below its maximum the potion restores some stamina, and at the maximum MakeGreatPotion() lifts
 * stamina, adds items, may add a characteristic and empties the gauge. SetStamina() has a small
 * state of its own, which lets a single value pass the maximum. The items from potions count as
 * rare drops on screen but are kept out of the drops reported to the server.
 */
#include "training/modes/potion/potion_data_manager.h"

#include "data/training/part_result_info.h"
#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Potion {

void PotionDataManager::Fields(SaveArchive& a) {
  a(90, own->potionMakeGaugeNum);
  a(91, own->potionBigSuccessNum);
  a(92, own->potionGrowthItemNum);
  // Keeps room for one more potion at least, so the next brewing reaches the maximum at the
  // latest.
  own->potionMakeGaugeNum = std::clamp(own->potionMakeGaugeNum, 0, makeGaugeMaximum - 1);
}

// ---- stamina

void PotionDataManager::SetStamina(int value) {
  if (isInitializingData && value > MaxStamina) staminaSetType = StaminaSetType::SetLimit;
  if (staminaSetType == StaminaSetType::Normal) return IkuseiDataManager::SetStamina(value);

  // SetLimit holds for one value only, as the exchange turns it into Lifting. If the maximum were
  // 100, a set 120 would be stored, a later 130 ignored, 110 stored, and 90 stored with a return
  // to Normal.
  const bool isSet = std::exchange(staminaSetType, StaminaSetType::Lifting) == StaminaSetType::SetLimit;
  if (isSet || value < Stamina()) storage().stamina = std::max(value, 0);
  if (Stamina() <= MaxStamina) staminaSetType = StaminaSetType::Normal;
}

// ---- brewing

Notices PotionDataManager::ExecMakePotion() {
  AddActionNum(KeyActionType::Special);
  if (++own->potionMakeGaugeNum >= makeGaugeMaximum) return MakeGreatPotion();
  return {{NoticeType::SpecialCommand, PotionNoticeType::Success}, AddStamina(constant[recoverStaminaAtNormal])};
}

Notices PotionDataManager::MakeGreatPotion() {
  const bool isInjured = Condition() == ConditionType::Injury;
  const int before = Stamina();
  // Must directly precede SetStamina(), which uses the permission up.
  staminaSetType = StaminaSetType::SetLimit;
  SetStamina(constant[isInjured ? setStaminaAtSpecialSuccess : setStaminaAtBigSuccess]);
  Notices notices{{NoticeType::SpecialCommand, PotionNoticeType::GreatSuccess},
                  {NoticeType::Stamina, before, Stamina()}};
  for (int items = constant[isInjured ? getItemNumAtSpecialSuccess : getItemNumAtBigSuccess]; items > 0; --items) {
    ++own->potionGrowthItemNum;
    // The count is raised first, so each notice carries the running total: from 2 drops, two items
    // report 3 and 4.
    notices.emplace_back(NoticeType::ItemDrop, DropItemType::Rare, DropNumR());
  }
  if (const CharacteristicRankDic ranks = GetPartnerCharacterCharacteristicRankDic(); !ranks.empty())
    notices.push_back(AddCharacteristic(LotteryCharacteristicRankDic(ranks), false));
  own->potionMakeGaugeNum = 0;
  ++own->potionBigSuccessNum;
  return notices;
}

// ---- the report, and the final result. The server grants the potions' rewards apart from the drops

int PotionDataManager::GetAPISendDropNum(DropItemType type) {
  // The qualified call passes by this class's DropNumR(), which adds the potions' items.
  return type == DropItemType::Rare ? IkuseiDataManager::DropNumR() : IkuseiDataManager::GetAPISendDropNum(type);
}

std::vector<DropItemType> PotionDataManager::GetDropItemShownScenarioResult() {
  std::vector<DropItemType> drops = IkuseiDataManager::GetDropItemShownScenarioResult();
  drops.insert(drops.end(), size_t(own->potionGrowthItemNum), DropItemType::Rare);
  return drops;
}

Manager::IkuseiData::SpecialCommandInfo PotionDataManager::GetSpecialCommandInfo() {
  return {.magic_potion_great_success_count = own->potionBigSuccessNum,
          .magic_potion_item_count = own->potionGrowthItemNum};
}

}  // namespace Ikusei::Potion
