// NewProphecyDataManager: the rules of the new prophecy mode. Once the parameters add up to the stage's threshold, the
// player may wish: each wish rules out more of the lower rarities when the character awakens.
#pragma once

#include "training/modes/new_prophecy/new_prophecy_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::NewProphecy {

// value1 of the mode's own notices. A wish's value2 is the new level, its value3 the rarity up to which forms are out.
enum class NewProphecyNoticeType : int32_t { ExecNewProphecy, AnnounceNextBorder };

class NewProphecyDataManager : public IkuseiDataManager {
 public:
  int StrongWishLevel() { return own->StrongWishLevel; }  // the wishes of this run
  bool IsActiveBorderFinish() { return StrongWishLevel() >= constant[activeBorder]; }
  int GetCurrentParamBorder();
  int GetConsumeStamina() const { return constant[consumeStamina]; }
  bool HasReachedBorder() { return !IsActiveBorderFinish() && GetCurrentParamSum() >= GetCurrentParamBorder(); }
  bool CanWish() { return HasReachedBorder() && Stamina() >= GetConsumeStamina(); }
  MissionCharaId GetCutInMissionCharaId(int level) const;

  Notices ExecNewProphecy();

  int GetExcludeRarity() override { return NewProphecy::GetExcludeRarity(constant, StrongWishLevel()); }
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  const ModeConstants constant{SpecialCommandId::NewProphecy};

  struct NewProphecyStorage {
    int StrongWishLevel = 0;
  };
  ModeState<NewProphecyStorage> own{*this};
};

}  // namespace Ikusei::NewProphecy
