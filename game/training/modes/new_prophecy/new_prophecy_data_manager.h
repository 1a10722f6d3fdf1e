// NewProphecyDataManager: the rules of the new prophecy mode. Once the parameters add up to the next threshold, the
// player may wish: each wish rules out more of the lower rarities when the character awakens.
#pragma once

#include "training/modes/new_prophecy/new_prophecy_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::NewProphecy {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand. For a wish, value2 is the new
// level, and value3 the highest rarity that is ruled out.
enum class NewProphecyNoticeType : int32_t { ExecNewProphecy, AnnounceNextBorder };

class NewProphecyDataManager : public IkuseiDataManager {
 public:
  int StrongWishLevel() { return own->StrongWishLevel; }  // the number of wishes in this run
  bool IsActiveBorderFinish() { return StrongWishLevel() >= constant[activeBorder]; }  // no further wish is possible
  int GetCurrentParamBorder();
  int GetConsumeStamina() const { return constant[consumeStamina]; }
  bool HasReachedBorder() { return !IsActiveBorderFinish() && GetCurrentParamSum() >= GetCurrentParamBorder(); }
  bool CanWish() { return HasReachedBorder() && Stamina() >= GetConsumeStamina(); }
  MissionCharaId GetCutInMissionCharaId(int level) const;  // the character's form that the cut-in of this wish shows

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
