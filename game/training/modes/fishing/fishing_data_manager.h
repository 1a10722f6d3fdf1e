// FishingDataManager: the rules of the fishing mode. A fish swims along the interactions, moves with what the player
// does, and gathers a share of the gains below which it stands. Landing it adds all that it has gathered; once four
// have been landed, a gold one comes. An early catch brings feed, which makes an attempt certain.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Fishing {

enum class FishingNoticeType : int32_t { Find = 1, Lost, Success, Failed };  // Value1 of the mode's own notice
enum class FishingFishType : int32_t { None, Normal, Gold };
enum class FishingFishSizeType : int32_t { Small = 1, Middle, Big, Oversize };
// The direction in which an interaction would drive the fish.
enum class ArrowType : int32_t { None = 1, Right, Left, Both };

// The fish swims in a ring: the fishing spot (None), then the interactions from Passion to Pride.
ParamType MoveOnRing(ParamType place, int steps);

class FishingDataManager : public IkuseiDataManager {
 public:
  FishingFishType FishType() { return own->fishType; }
  bool ExistFish() { return own->fishType != FishingFishType::None; }
  int TurnNum() { return own->turnNum; }
  ParamType VisitParam() { return own->visitParam; }
  void ResetVisitParam() { own->visitParam = ParamType::None; }
  bool IsDarkening() { return own->isDarkening; }
  int FeedNum() { return own->feedNum; }
  std::vector<ParamType> GetFishComponentList();  // the parameters that the fish has gathered, the oldest first
  ArrowType GetArrow();                           // for the chosen interaction

  int FishingCost() const { return constant[Cost_Stamina]; }
  bool CanFishing() { return Stamina() >= FishingCost(); }
  int GetFishingSuccessProb();
  ParamValue GetFishingGetParam();  // doesn't include the gold fish's bonus
  FishingFishSizeType GetFishSize();
  void UseFeed();
  Notices ExecFishing();

  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices ExecCommu(ParamType type) override;
  Notices ExecRest() override;

 protected:
  void Fields(SaveArchive& a) override;

 private:
  enum Constant {
    Cost_Stamina,
    Param_Count2,  // the largest catch that counts as small; those for middle and big follow
    Param_Count6,
    Param_Count8,
    Success_Probability1,        // for the first turn; the other turns follow
    Success_Probability11 = 14,  // what is added at the fishing spot
    Success_Bonus1,              // for the first turn; the other turns follow
    GoldFish_Bonus = 25,
  };

  NoticeInfo FindFish();
  void Age(int steps);
  void GatherShare();
  int GetCommuResultValue(ParamType param);
  int StepsFrom(ParamType commu);
  Notices LandFish();
  void LoseFish();

  const ModeConstants constant{SpecialCommandId::Fishing};

  struct FishingDataStorage {
    FishingFishType fishType{};
    int turnNum = 0;  // the fish's age, from 1
    ParamType visitParam{};
    // The gathered shares; a parameter may occur several times.
    std::vector<std::pair<ParamType, int>> componentParamList;
    int feedNum = 0;
    bool isUsedFeed = false;          // in this turn
    bool isDisappearAgoTurn = false;  // no fish appears in the next turn
    bool isDarkening = false;         // the fish is startled, and stays where it is for one action
    int fishingSuccessNum = 0;        // since the last gold fish
  };
  ModeState<FishingDataStorage> own{*this};
};

}  // namespace Ikusei::Fishing
