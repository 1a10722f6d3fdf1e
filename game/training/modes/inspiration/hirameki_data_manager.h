// HiramekiDataManager: the rules of the inspiration mode. Every action and some episodes gather points; from 100 on the
// player may spend them all on a characteristic of the partners', at 120 on two.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei {

enum class HiramekiResult : int32_t { GreatSuccess, Success, Failed };
// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class HiramekiNoticeType : int32_t { Success = 1, GreatSuccess, Failed };

class HiramekiDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxHiramekiPoint = 120, SuccessBorder = 100, GreatSuccessBorder = 120;

  int HiramekiPoint() { return own->hiramekiPoint; }
  bool CanHirameki() { return HiramekiPoint() >= SuccessBorder; }
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  HiramekiResult GetHiramekiResult();  // the result that an inspiration would have now
  Notices ExecHirameki();

  virtual NoticeInfo PlusHiramekiPoint(int plusValue);
  NoticeInfo GetHiramekiPointAtEpisode();  // may add points, drawn by lot
  std::optional<NoticeInfo> ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) override;

  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  Notices ExecCommuForceRest() override;
  Notices ExecRest() override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  struct HiramekiDataStorage {
    int hiramekiPoint = 0;
    ParamType lastExecCommuType{};  // None unless the last action was a successful commu
  };

  Notices WithPointsOfOtherAction(Notices notices);
  Notices DrawCharacteristics(HiramekiResult result);

  enum Constant {
    consumeTurn,
    consumeStamina,
    getPointAtCommu,
    getPointAtContinuityCommu,  // for the same interaction as in the turn before
    getPointAtOtherThanCommu,
    lowestPointFromEpisode,
    highestPointFormEpisode,
    pointGetProbFromEpisode,
  };
  const ModeConstants constant{SpecialCommandId::Hirameki};
  ModeState<HiramekiDataStorage> own{*this};
};

}  // namespace Ikusei
