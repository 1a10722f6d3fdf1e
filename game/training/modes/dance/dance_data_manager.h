// DanceDataManager: the rules of the dance mode. Successful interactions raise the tension (PassionPoint). When it is
// full, the player may dance, or hold back: that restores stamina, draws another dance and makes it stronger. A dance
// goes on by itself for some turns, the last of which takes the stamina.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Dance {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class DanceNoticeType : int32_t { KeepBack = 1, Dancing };
enum class DanceSize : int32_t { Big = 1, Middle, Small };  // depends on the stamina when the dance starts

std::string_view GetDanceName(ParamType dance);

class DanceDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxPassionPoint = 100, mostKeepBacks = 3, dancers = 5;

  // Somebody who dances along. Cold and age decide which face is shown.
  struct Dancer {
    CharaId charaId{};
    bool hasCold = false, isAdult = false;
  };

  int PassionPoint() { return own->passionPoint; }
  ParamType GetSelectedDance();  // draws a dance if there is none yet
  bool IsDancing() { return own->dancingTurn > 0 && own->dancingTurn <= constant[consumeTurnDancing]; }
  bool CanDancing() { return Stamina() >= constant[consumeStaminaBetween20And40]; }
  bool CanKeepBack() { return own->keepBackNum < mostKeepBacks; }
  bool IsConsumeTurnKeepBack() const { return constant[consumeTurnKeepBack] == 1; }
  std::vector<Dancer> GetFaceIconInfoList();  // always five: the partners, and random others

  Notices ExecDanceStart();
  Notices ExecKeepBack();

  Notices ExecCommu(ParamType type) override { return WithDanceInMind(IkuseiDataManager::ExecCommu(type)); }
  Notices ExecCommuForceRest() override { return WithDanceInMind(IkuseiDataManager::ExecCommuForceRest()); }
  Notices ExecRest() override { return WithDanceInMind(IkuseiDataManager::ExecRest()); }
  Notices SuccessedCommu(ParamType type) override;

  bool IsThereSubTurn() override { return !IsDancing() && IkuseiDataManager::IsThereSubTurn(); }
  void ExecSpecialCommandProcessOnStartTurn() override;
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  enum Constant {
    consumeTurnDancing,    // the turns that a dance takes
    consumeStaminaOver60,  // the least stamina for a big dance, which is also its cost; the other sizes follow
    consumeStaminaBetween40And60,
    consumeStaminaBetween20And40,
    consumeTurnKeepBack,
    recoveryStaminaKeepBack,
    getPassionValueLowest,     // the least tension that an interaction brings
    getPassionValueHighest,    // one more than the most
    lotteryRateInitial,        // each dance's weight in a draw
    lotteryRatePlusValue,      // what an interaction adds to the weight of its dance
    getParamConsume60Stamina,  // what each turn of a big dance adds to the parameter; the other sizes follow
    getParamConsume40Stamina,
    getParamConsume20Stamina,
    rateOfIncreaseKeepBack,  // by how much holding back strengthens the dance each time, in per cent
    injuryProbAfterDancing,  // after a middle dance; a small one always ends with an injury
  };

  Notices WithDanceInMind(Notices notices);  // adds a line about the dance if the tension is full
  NoticeInfo PlusPassionPoint();
  void LotteryDance(ParamType exceptDance);
  DanceSize Size();
  int ChangeDanceEffectValue(int getParam);
  Notices ExecDancing();
  Notices ExecDancingFinish();
  bool IsInjured(DanceSize size);
  StageResult DanceThroughTheTurn();

  const ModeConstants constant{SpecialCommandId::Dance};

  struct DanceDataStorage {
    int passionPoint = 0;
    ParamType selectedDance{};  // None until one is drawn
    int dancingTurn = 0;        // 0: no dance; 1 in the turn in which it starts
    int keepBackNum = 0;        // since the last dance
    int danceStartStamina = 0;
    OrderedMap<ParamType, int> danceLotteryRateDic;
  };
  ModeState<DanceDataStorage> own{*this};
};

}  // namespace Ikusei::Dance
