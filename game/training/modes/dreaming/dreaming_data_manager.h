// DreamingDataManager: the rules of the dreaming mode. Successful interactions fill a gauge, which is the chance that a
// dream succeeds. A dream raises the parameter of the last interaction, and more so each time. Every attempt makes
// later interactions cost more stamina.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Dreaming {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class DreamingNoticeType : int32_t { Success = 1, Failed };

class DreamingDataManager : public IkuseiDataManager {
 public:
  static constexpr int maxPoint = 100;

  int DreamingPoint() { return own->dreamingPoint; }
  int GetGivenParam();  // what the current dream adds to the parameter
  bool CanDreaming() { return DreamingPoint() >= constant[necessaryPoint]; }
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  Notices ExecDreaming();

  Notices ExecCommu(ParamType type) override;
  Notices SuccessedCommu(ParamType type) override;
  int GetConsumeStaminaAtCommuBaseValue(ParamType type) override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  enum Constant {
    consumeTurn,
    consumeStamina,
    necessaryPoint,
    givenPointAtCommu,
    givenParam1,             // the gain from the first dream; those up to the tenth follow
    addConsumeStamina = 14,  // for each attempt, added to the change of stamina by an interaction: below zero
  };
  const ModeConstants constant{SpecialCommandId::Dreaming};

  struct DreamingDataStorage {
    int dreamingPoint = 0, dreamingExecNum = 0;
    ParamType lastCommuType{};  // none before the first interaction
  };
  ModeState<DreamingDataStorage> own{*this};
};

}  // namespace Ikusei::Dreaming
