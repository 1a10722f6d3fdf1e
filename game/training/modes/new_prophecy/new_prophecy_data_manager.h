// NewProphecyDataManager: the rules of the new prophecy mode. Once the parameters add up to the stage's threshold, the
// player may wish: each wish rules out more of the lower rarities when the character awakens.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::NewProphecy {

// value1 of the mode's own notices. A wish's value2 is the new level, its value3 the rarity up to which forms are out.
enum class NewProphecyNoticeType : int32_t { ExecNewProphecy, AnnounceNextBorder };

class NewProphecyDataManager : public IkuseiDataManager {
 public:
  static constexpr int stages = 3;
  enum Constant {
    consumeTurn,  // not read: a wish always takes the turn
    consumeStamina,
    activeBorder,              // how many wishes a run has, up to 3
    paramBorder1,              // the thresholds
    excludeRarity1 = 6,        // and up to which rarity forms are out
    missionCharaCutInId1 = 9,  // who is shown, as forms of character 1
  };
  static int GetExcludeRarity(const ModeConstants& constant, int level) {
    return level >= 1 && level <= stages ? constant[excludeRarity1 + level - 1] : 0;
  }

  int StrongWishLevel() { return own->StrongWishLevel; }  // the wishes of this run
  bool IsActiveBorderFinish() { return StrongWishLevel() >= constant[activeBorder]; }
  int GetCurrentParamBorder();
  int GetConsumeStamina() const { return constant[consumeStamina]; }
  bool HasReachedBorder() { return !IsActiveBorderFinish() && GetCurrentParamSum() >= GetCurrentParamBorder(); }
  bool CanWish() { return HasReachedBorder() && Stamina() >= GetConsumeStamina(); }
  MissionCharaId GetCutInMissionCharaId(int level) const;

  Notices ExecNewProphecy();

  int GetExcludeRarity() override { return GetExcludeRarity(constant, StrongWishLevel()); }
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
