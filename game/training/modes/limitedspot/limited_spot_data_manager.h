// LimitedSpotDataManager: the rules of the limited spot. Successful interactions may find baskets. Partners carry them
// to the places of the five parameters, or to a rainbow shell that is washed up now and then: a turn away for each
// basket, and the more they carry the more they bring back.
#pragma once

#include "training/modes/limitedspot/departure_plan.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::LimitedSpot {

enum class RandomParamPlaceState : int32_t { DisAppear, Appear, Used };  // the state of the special place

// Value1 of the mode's own notice. The first two name their partners in the notice's text: see PartnersOf.
enum class LimitedSpotNoticeType : int32_t {
  ExecSpecialCommand,
  ReturnCharacter,
  AppearRandomSpot,
  DisAppearRandomSpot
};

enum Constant {
  BascketGet_probability,
  RandomArea_probability,
  Nomal_EffectValue,
  Random_EffectValue,
  TypeMutch_BonusRate,
  BascketBonus1,  // for one basket; up to five follow
  BascketBonus_CharacteristicRate = 10,
  ExtraBonus,
  ExtraBonusRate1,  // for one basket; up to five follow
  RandomKeepAppearing_Turn = 17,
};

struct ParamSpotInfo {
  PartnerType partnerType{};  // None: the place is free
  ParamType cardParamType{};  // the attribute of the partner's card
  int remainTurn = 0, takeItemCount = 0;
  void Fields(SaveArchive& a);
};

std::string PartnerText(const std::vector<PartnerType>& partners);  // "1#3"
std::vector<PartnerType> PartnersOf(std::string_view partnerText);

class LimitedSpotDataManager : public IkuseiDataManager {
 public:
  int LimitedSpotItemCount() { return own->limitedSpotItemCount; }
  RandomParamPlaceState AppearRandomAreaState() { return own->appearRandomAreaState; }
  // For how many more turns the special place stays.
  int ProgressRandomAreaTurn() { return own->progressRandomAreaTurn; }
  OrderedMap<LimitedSpotParamPlace, ParamSpotInfo> ParamPlaceDic() { return own->paramPlaceDic; }
  std::vector<PartnerType> GetDepartureCharacters();  // all partners who are away
  ParamType GetPartnerParamType(PartnerType partner);

  DeparturePlan NewPlan();
  NoticeInfo DeparturePartner(const DeparturePlan& plan);  // returns an empty notice if the plan is no longer possible

  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices SuccessedCommu(ParamType type) override;
  bool IsForceOutCommuSpecialCommandData(PartnerType partner) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  bool RandomGetItem();
  bool CheckAppearRandomArea();
  NoticeInfo UpdateProgressRandomAreaTurn();
  Notices UpdateDeparturePartnerTurn();
  int CalcParamBonusValue(LimitedSpotParamPlace place, const ParamSpotInfo& info) const;
  NoticeInfo RandomGetCharacteristic(const ParamSpotInfo& info);
  bool CheckDeparture(const DeparturePlan& plan);

  const ModeConstants constant{SpecialCommandId::LimitedSpot};

  struct LimitedSpotStorage {
    OrderedMap<LimitedSpotParamPlace, ParamSpotInfo> paramPlaceDic;  // contains all six places, in order
    int limitedSpotItemCount = 0;
    RandomParamPlaceState appearRandomAreaState{};
    int progressRandomAreaTurn = 0;
  };
  ModeState<LimitedSpotStorage> own{*this};
};

}  // namespace Ikusei::LimitedSpot
