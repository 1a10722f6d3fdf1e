// HiramekiDataManager: the rules of the inspiration mode. Every action and some episodes gather points; from 100 on the
// player may spend them all on a characteristic of the partners', at 120 on two.
#pragma once

#include "training/rules/ikusei_data_manager.h"

namespace Ikusei {

enum class HiramekiResult : int32_t { GreatSuccess, Success, Failed };
enum class HiramekiNoticeType : int32_t { Success = 1, GreatSuccess, Failed };  // value1 of the mode's own notice

class HiramekiDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxHiramekiPoint = 120, SuccessBorder = 100, GreatSuccessBorder = 120;

  int HiramekiPoint() { return own().hiramekiPoint; }
  bool CanHirameki() { return HiramekiPoint() >= SuccessBorder; }
  bool IsConsumeTurn() const { return consumeTurn == 1; }
  HiramekiResult GetHiramekiResult();  // if it were used now
  Notices ExecHirameki();

  virtual NoticeInfo PlusHiramekiPoint(int plusValue);
  NoticeInfo GetHiramekiPointAtEpisode();  // rolls

  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  Notices ExecCommuForceRest() override;
  Notices ExecRest() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  struct HiramekiDataStorage {
    int hiramekiPoint = 0;
    ParamType lastExecCommuType{};  // None unless the last action was a successful commu
  };
  HiramekiDataStorage& own() {
    LoadSafetyFile();
    return saved;
  }

  Notices WithPointsOfOtherAction(Notices notices);
  Notices DrawCharacteristics(HiramekiResult result);

  HiramekiDataStorage saved;
  int consumeTurn = 0, consumeStamina = 0;
  int getPointAtCommu = 0, getPointAtContinuityCommu = 0, getPointAtOtherThanCommu = 0;
  int lowestPointFromEpisode = 0, highestPointFormEpisode = 0, pointGetProbFromEpisode = 0;
};

}  // namespace Ikusei
