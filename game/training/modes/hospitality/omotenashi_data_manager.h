// OmotenashiDataManager: the rules of the hospitality mode. Interactions liven the shop up or calm it down, rests calm
// it. While its mood is the one that the shop aims at, the player entertains a guest who likes it so; each guest brings
// something of their own. With every level guests cost less and bring more, and the mood must be met more closely.
#pragma once

#include "training/modes/hospitality/hospitality_guests.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Hospitality {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand; value2 is the guest.
enum class OmotenashiNoticeType : int32_t { CutIn = 1 };
enum class RestType : int32_t { None, Small, Middle, Big };  // by how much a rest calms the shop; changes each turn

enum Constant {
  costParam,          // the stamina for a guest with the first treat; the others follow
  costOfChange = 13,  // the stamina for ExecChange
  paramBonus1,        // three for each treat, in the same order: up to hospitality level 2, at 3, and above
  correctionCommuBigSuccess = 53,  // replaces IkuConstant::Correction_CommuBigSuccess during Treat::GreatSuccess
  partnerJoinCoeff,                // replaces the factor that love gives the chance to join, during Treat::PartnerJoin
  commuMoodMin1,        // the range of a small change of mood: least and most; then those of three larger changes
  restMoodMin1 = 63,    // the same for the three sizes of a rest
  limitCondition = 69,  // how often a guest with Treat::Condition can come in a run; the next two treats follow
  limitGreatSuccess,
  limitPartnerJoin,
  levelCount2,           // the number of guests for level 2; the next three are for levels 3 to 5
  levelDiscount2 = 76,   // per cent off a guest's cost at level 2; the levels up to 5 follow
  partnerDiscount = 80,  // per cent off for a guest who is also a partner
};

class OmotenashiDataManager : public IkuseiDataManager {
 public:
  static constexpr int maxMood = 100, maxCommandLevel = 5;
  struct MoodRange {
    int upper = 0, lower = 0;  // the range includes both
  };
  struct ActivatedEffect {
    CharaId id{};
    std::string text;
    int remainingTurn = 0;  // 0: until the run ends
  };
  // Decides how a guest's face is shown.
  struct Face {
    bool isPartner = false, hasCold = false, isAdult = false;
  };

  // ---- the shop
  int CurrentMood() { return own->currentMood; }
  // By how much the interaction would change the mood in this turn.
  int CommuMood(ParamType commu) { return own->commuMood.Get(commu); }
  int RestMood() { return own->restMood; }
  int GetAfterMoodNum(ParamType commu) { return Limited(CurrentMood() + CommuMood(commu)); }
  MoodRange GetTargetMood();
  bool IsInsideTargetRange();
  int CommandLevel() { return own->commandLevel; }
  int GetExecNum();  // the number of guests so far

  // ---- the guests
  // The guests among whom the player can choose now.
  std::vector<CharaId> GetTargetCharacter() { return own->targetCharacterList; }
  Face FaceOf(CharaId id);
  int GetBonusNum(CharaId guest);
  int GetConsumeStamina(CharaId guest);
  bool CanExec(CharaId guest);
  int CostOfChange() { return constant[costOfChange]; }
  bool CanChange() { return Stamina() >= CostOfChange(); }
  std::string GetEffectText(CharaId guest);
  int GetRaisedCommuLevel(CharaId guest, ParamType commu);
  std::vector<ActivatedEffect> GetActivatedEffectList();

  // ---- the turn's action. `choice` is the partner or the interaction that the player has chosen for the treat
  Notices ExecOmotenashi(CharaId guest, int choice = 0);
  Notices ExecChange();  // chooses another mood to aim at

  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  Notices ExecCommu(ParamType type) override;
  Notices ExecRest() override;

  // ---- hooks through which the effects of guests work
  void SetCondition(ConditionType value) override;
  int GetChangeConditionProbTurnStart() override;
  bool CanChangeIkuGetCondition() override;
  int GetCorrectionCommuBigSuccess() override;
  float ChangePartnerLoveCoeffAtCommuJoin(float coeff) override;
  ParamValue GetCommuEffectParam(ParamType param) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  static int Limited(int mood) { return std::clamp(mood, -maxMood, maxMood); }
  int DrawMood(int place) const;
  void ChangeButtonMood();
  void SetCommuMood();
  void UpdataEffectRemainingTurn();

  int LimitNum(CharaId guest) const;
  bool IsTargetOmotenashi(CharaId id);
  std::vector<CharaId> RandomSelectTargetCharacter(MoodType mood);
  void ChangeTarget();

  Notices Entertain(const Guest& guest, int bonus, int choice);
  Notices AddParams(std::span<const ParamType> params, int bonus);
  void NoteEffect(const Guest& guest, int bonus);
  int* TurnsOf(Treat treat);  // the counter of the turns for which the effect lasts; null if it isn't counted
  int Prolong(const Guest& guest, int bonus);  // returns for how many turns the effect lasts after this one
  Notices LevelUp();
  void ShrinkTargetRangeAtCommandLevelUp();
  NoticeInfo AddCharacteristicAtCommand(int level);

  const ModeConstants constant{SpecialCommandId::Omotenashi};

  struct OmotenashiDataStorage {
    int currentMood = 0;
    OrderedMap<ParamType, int> commuMood;
    int restMood = 0;
    RestType restType{};
    MoodType targetMoodType{};
    // With the upper and lower end, in the order of the moods.
    std::vector<std::tuple<MoodType, int, int>> targetMoodRanges;
    int commandLevel = 1;
    OrderedMap<CharaId, int> execNumDic;
    int remainingTurnConditionVeryGood = 0, remainingTurnCommuGreatSuccessUp = 0, remainingTurnJoinPartnerUp = 0;
    OrderedMap<ParamType, int> paramUpDic;
    std::vector<std::pair<CharaId, std::string>> activatedEffectList;
    std::vector<CharaId> targetCharacterList;
  };
  ModeState<OmotenashiDataStorage> own{*this};
};

}  // namespace Ikusei::Hospitality
