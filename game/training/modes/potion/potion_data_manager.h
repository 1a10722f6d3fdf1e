// PotionDataManager: the rules of the potion mode. A tired character brews a potion, which restores stamina; every
// fourth is a great one, which lifts stamina above its maximum and brings a characteristic and items.
#pragma once

#include "training/modes/potion/potion_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Potion {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class PotionNoticeType : int32_t { Success = 1, GreatSuccess };

class PotionDataManager : public IkuseiDataManager {
 public:
  int PotionMakeGaugeNum() { return own->potionMakeGaugeNum; }
  bool CanExec() { return Stamina() <= constant[termsStamina]; }
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  Notices ExecMakePotion();

  // A stamina above the maximum can fall but not rise. As soon as it is within the maximum, the common rule applies
  // again.
  void SetStamina(int value) override;
  int DropNumR() override { return IkuseiDataManager::DropNumR() + own->potionGrowthItemNum; }
  int GetAPISendDropNum(DropItemType type) override;
  std::vector<DropItemType> GetDropItemShownScenarioResult() override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override { isInitializingData = false; }
  void Fields(SaveArchive& a) override;

 private:
  // SetLimit: the next value may exceed the maximum. Lifting: stamina is above the maximum.
  enum class StaminaSetType : int32_t { Normal, SetLimit, Lifting };

  Notices MakeGreatPotion();

  const ModeConstants constant{SpecialCommandId::Potion};

  struct PotionDataStorage {
    int potionMakeGaugeNum = 0;  // the potions since the last great one
    int potionBigSuccessNum = 0, potionGrowthItemNum = 0;
  };
  ModeState<PotionDataStorage> own{*this};

  // Not saved: while the run is being set up, a stamina above the maximum is taken for a lifted one.
  StaminaSetType staminaSetType{};
  bool isInitializingData = true;
};

}  // namespace Ikusei::Potion
