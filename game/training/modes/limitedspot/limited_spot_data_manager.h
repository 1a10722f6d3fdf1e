// LimitedSpotDataManager: the rules of the limited spot. Successful interactions may find baskets. The player sends
// partners with baskets to places that each raise one of the five parameters, or to the special place, a rainbow shell,
// which appears now and then and raises all five. A partner is away for one turn for each basket, and brings back more
// with more baskets.
#pragma once

#include "training/modes/limitedspot/departure_plan.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::LimitedSpot {

// The state of the special place. Used: a partner is there.
enum class RandomParamPlaceState : int32_t { DisAppear, Appear, Used };

// What this mode's notices announce: value1 of NoticeType::SpecialCommand. The text of the first two
// contains the partners, see PartnersOf.
enum class LimitedSpotNoticeType : int32_t {
  ExecSpecialCommand,
  ReturnCharacter,
  AppearRandomSpot,
  DisAppearRandomSpot
};

enum Constant {
  BascketGet_probability,
  RandomArea_probability,                // the chance that the special place appears
  Nomal_EffectValue,                     // the gain from a parameter's place
  Random_EffectValue,                    // the gain from the special place
  TypeMutch_BonusRate,                   // the factor if the card's attribute is the place's parameter
  BascketBonus1,                         // added to the gain for one basket; the next four are for two to five baskets
  BascketBonus_CharacteristicRate = 10,  // the chance of a characteristic with five baskets
  ExtraBonus,                            // the gain in another parameter, which sometimes comes on top
  ExtraBonusRate1,                       // its chance with one basket; the next four are for two to five baskets
  RandomKeepAppearing_Turn = 17,         // how many turns the special place stays
};

struct ParamSpotInfo {
  PartnerType partnerType{};              // None: the place is free
  ParamType cardParamType{};              // the attribute of the partner's card
  int remainTurn = 0, takeItemCount = 0;  // takeItemCount: the partner's baskets
  void Fields(SaveArchive& a);
};

std::string PartnerText(const std::vector<PartnerType>& partners);  // the partners' numbers, such as "1#3"
std::vector<PartnerType> PartnersOf(std::string_view partnerText);

class LimitedSpotDataManager : public IkuseiDataManager {
 public:
  int LimitedSpotItemCount() { return own->limitedSpotItemCount; }  // the baskets that the player has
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
