// ProphecyDataManager: the rules of the prophecy mode. Each reading of the book discloses something of what a form asks
// for. In the best condition a form that is known well enough may become certain: the run's characteristics then count
// at least half for it.
#pragma once

#include "training/modes/prophecy/prophecy_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Prophecy {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand. The comments name the further values.
enum class ProphecyNoticeType : int32_t {
  DisclosureParam = 1,       // Value2: the parameter, value3: the form
  DisclosureCharacteristic,  // Value2: 1 if the form wants it, value3: the characteristic, value4: the form
  Failed,
  Success,  // Value2, also for BigSuccess: how much was disclosed
  BigSuccess,
  BigSuccessAndCheat,  // value2: the form
  Hide,
};

class ProphecyDataManager : public IkuseiDataManager {
 public:
  bool CanRead() { return Stamina() >= GetConsumeStamina(); }
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  int GetConsumeStamina() const { return constant[consumeStamina]; }
  Notices ExecRead(MissionCharaId id);

  // The form that is certain; `none` if there isn't one.
  MissionCharaId CharacteristicCheatId() { return own->characteristicCheatId; }
  int GetCheatPercent();  // how close the certain form is, as the player is told; 0 if there isn't one

  std::vector<MissionCharaId> GetMissionIdList();  // the character's forms, the best known first
  std::vector<ParamType> GetDisclosureParamList(MissionCharaId id) { return own->disclosureParamDic.Get(id); }
  std::vector<CharacteristicId> GetDisclosureRequestCharacteristic(MissionCharaId id) {
    return own->disclosureRequestCharacteristicDic.Get(id);
  }
  std::vector<CharacteristicId> GetDisclosureRefusalCharacteristic(MissionCharaId id) {
    return own->disclosureRefusalCharacteristicDic.Get(id);
  }
  int GetDisclosureNum(MissionCharaId id);

  float CalcKakuseiScore(MissionCharaId id) override;
  CharacteristicId GetKakuseiHintCharacteristicId(MissionCharaId id) override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  using CharacteristicDic = OrderedMap<MissionCharaId, std::vector<CharacteristicId>>;

  Notices ReadDeeply(MissionCharaId id);
  NoticeInfo AddDisclosure(MissionCharaId id);
  NoticeInfo DiscloseCharacteristic(MissionCharaId id);
  bool MayBecomeCertain(MissionCharaId id);
  int GetCharacteristicScore(CharacteristicId id) const;

  const ModeConstants constant{SpecialCommandId::Prophecy};

  struct ProphecyDataStorage {
    OrderedMap<MissionCharaId, std::vector<ParamType>> disclosureParamDic;
    CharacteristicDic disclosureRequestCharacteristicDic, disclosureRefusalCharacteristicDic;
    MissionCharaId characteristicCheatId{};
  };
  ModeState<ProphecyDataStorage> own{*this};
};

}  // namespace Ikusei::Prophecy
