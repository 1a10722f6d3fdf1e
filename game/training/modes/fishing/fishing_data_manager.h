// FishingDataManager: the rules of the fishing mode. As the player acts, a fish swims from one interaction to
// another, and each time gathers a share of that interaction's gain. Landing the fish adds these shares to the
// parameters. After four landed fish comes a gold one, which brings more. Landing a fish within its first four turns
// also brings feed, with which a later attempt is certain to succeed.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Fishing {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class FishingNoticeType : int32_t { Find = 1, Lost, Success, Failed };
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
  int TurnNum() { return own->turnNum; }              // the fish's age in turns, from 1
  ParamType VisitParam() { return own->visitParam; }  // the fish's place; None: the fishing spot
  void ResetVisitParam() { own->visitParam = ParamType::None; }
  bool IsDarkening() { return own->isDarkening; }  // the fish is startled, and stays where it is for one action
  int FeedNum() { return own->feedNum; }
  std::vector<ParamType> GetFishComponentList();  // the parameters that the fish has gathered, the oldest first
  ArrowType GetArrow();                           // for the interaction that is selected on the screen (SelectedCommu)

  int FishingCost() const { return constant[Cost_Stamina]; }
  bool CanFishing() { return Stamina() >= FishingCost(); }
  int GetFishingSuccessProb();      // in per cent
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
    Param_Count2,  // the largest total gain of a small fish; the next two are for middle and big ones
    Param_Count6,
    Param_Count8,
    Success_Probability1,        // the chance to land a fish of age 1; the next nine are for ages 2 to 10
    Success_Probability11 = 14,  // added to this chance while the fish is at the fishing spot
    Success_Bonus1,              // the factor of the gain from a fish of age 1; the next nine are for ages 2 to 10
    GoldFish_Bonus = 25,         // the factor for the gains from a gold fish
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
    int turnNum = 0;
    ParamType visitParam{};
    // The stored gains, each with its interaction, which may occur several times.
    std::vector<std::pair<ParamType, int>> componentParamList;
    int feedNum = 0;
    bool isUsedFeed = false;          // in this turn
    bool isDisappearAgoTurn = false;  // no fish appears in the next turn
    bool isDarkening = false;
    int fishingSuccessNum = 0;  // the fish landed since the last gold one
  };
  ModeState<FishingDataStorage> own{*this};
};

}  // namespace Ikusei::Fishing
