/*
 * Moves a fish through its life, from appearing to being landed or lost. The start of action
 * selection finds a fish or drops one that has stayed too long; interactions and rests then age
 * it, move it and let it gather shares. ExecFishing draws against a chance that depends on the
 * fish's age, and a catch pays out the shares. Both endings go through LoseFish, which clears the
 * fish and keeps the next start without one.
 */
#include "training/modes/fishing/fishing_data_manager.h"

#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Fishing {

constexpr int longestStay = 10;  // in turns
constexpr int catchesForGold = 4;

// Adding the ring's size first keeps the remainder from being negative: one step back from 0 gives
// 5, and two on from 5 give 1. Steps below -6 would break this.
ParamType MoveOnRing(ParamType place, int steps) {
  constexpr int places = 6;
  return ParamType((int(place) + steps + places) % places);
}

static bool IsPlace(ParamType place) { return place == ParamType::None || IkuseiUtil::IsParam(place); }

void FishingDataManager::Fields(SaveArchive& a) {
  a(102, own->fishType);
  a(103, own->turnNum);
  a(104, own->visitParam);
  a(105, own->componentParamList);
  a(106, own->feedNum);
  a(107, own->isUsedFeed);
  a(108, own->isDisappearAgoTurn);
  a(109, own->isDarkening);
  a(110, own->fishingSuccessNum);
  if (own->fishType < FishingFishType::None || own->fishType > FishingFishType::Gold || !IsPlace(own->visitParam))
    throw BadSave("there is no such fish");
  // The fishing spot is a valid place for the fish but not for a share, since GatherShare skips
  // it.
  for (const auto& [place, share] : own->componentParamList)
    if (!IkuseiUtil::IsParam(place)) throw BadSave("a fish gathers only from interactions");
}

// ---- appearing and disappearing

Notices FishingDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  own->isUsedFeed = false;
  if (ExistFish()) {
    // A fish of age 10 may still be caught; at 11 it leaves.
    if (own->turnNum <= longestStay) return {};
    // Built before LoseFish, which resets the type that the notice carries.
    const NoticeInfo lost(NoticeType::SpecialCommand, FishingNoticeType::Lost, own->fishType);
    LoseFish();
    return {lost};
  }
  // Clears the mark left by LoseFish. A fish landed in turn 5 means none in turn 6 and a new one
  // in turn 7.
  if (std::exchange(own->isDisappearAgoTurn, false)) return {};
  return {FindFish()};
}

NoticeInfo FishingDataManager::FindFish() {
  own->visitParam = ParamTypeList[size_t(RandomManager::RollDice(int(ParamTypeList.size())))];
  own->turnNum = 1;
  GatherShare();
  // The count restarts when the gold fish appears, not when it is landed, so one that gets away
  // costs four more catches.
  const bool isGold = own->fishingSuccessNum >= catchesForGold;
  if (isGold) own->fishingSuccessNum = 0;
  own->fishType = isGold ? FishingFishType::Gold : FishingFishType::Normal;
  return {NoticeType::SpecialCommand, FishingNoticeType::Find, own->fishType};
}

void FishingDataManager::LoseFish() {
  own->fishType = FishingFishType::None;
  own->turnNum = 0;
  own->componentParamList.clear();
  own->isDarkening = false;
  own->isDisappearAgoTurn = true;
}

// ---- swimming

int FishingDataManager::GetCommuResultValue(ParamType param) {
  return FloorToInt(GetCommuLevelCoeff(param) * float(GetCommuEffectParam(param).GetVal(param)));
}

// The share is fixed at the value of this moment. Repeated visits add entries of their own, which
// GetFishingGetParam sums up.
void FishingDataManager::GatherShare() {
  if (const ParamType place = own->visitParam; place != ParamType::None)
    own->componentParamList.emplace_back(place, GetCommuResultValue(place));
}

// A startled fish skips one move, whatever the steps, but still grows older and gathers again
// where it is.
void FishingDataManager::Age(int steps) {
  ++own->turnNum;
  if (!std::exchange(own->isDarkening, false)) own->visitParam = MoveOnRing(own->visitParam, steps);
  GatherShare();
}

// The fish flees from an interaction next to it; from a distant one, it may go in either direction.
int FishingDataManager::StepsFrom(ParamType commu) {
  if (commu == MoveOnRing(own->visitParam, 1)) return -1;
  if (commu == MoveOnRing(own->visitParam, -1)) return 1;
  return RandomManager::RollDice(2) != 0 ? 1 : -1;
}

Notices FishingDataManager::ExecCommu(ParamType type) {
  Notices notices = IkuseiDataManager::ExecCommu(type);
  if (!ExistFish()) return notices;
  // An interaction at the fish's own place startles it: it ages without moving or gathering. The
  // next action goes through Age, even if it is the same interaction.
  if (!own->isDarkening && type == own->visitParam) {
    ++own->turnNum;
    own->isDarkening = true;
    return notices;
  }
  Age(own->isDarkening ? 0 : StepsFrom(type));
  return notices;
}

Notices FishingDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  // A rest moves the fish two places either way. For a startled one the sign doesn't matter, as
  // Age ignores the steps.
  if (ExistFish()) Age(own->isDarkening || RandomManager::RollDice(2) != 0 ? 2 : -2);
  return notices;
}

ArrowType FishingDataManager::GetArrow() {
  const ParamType place = VisitParam();
  if (IsDarkening() || !ExistFish() || place == ParamType::None || place == SelectedCommu) return ArrowType::None;
  // Agrees with StepsFrom: with 2 selected and the fish at 3, it would flee to 4. Plain numbers
  // are enough, because the spot lies between the ring's two ends.
  if (int(place) == int(SelectedCommu) + 1) return ArrowType::Right;
  if (int(SelectedCommu) == int(place) + 1) return ArrowType::Left;
  return ArrowType::Both;
}

// ---- the catch

std::vector<ParamType> FishingDataManager::GetFishComponentList() {
  std::vector<ParamType> places;
  for (const auto& [place, share] : own->componentParamList) places.push_back(place);
  return places;
}

int FishingDataManager::GetFishingSuccessProb() {
  if (own->isUsedFeed) return 100;
  const int age = own->turnNum;
  // Age 3 reads the third entry. Outside 1 to 10 the base chance is 0, which also keeps the index
  // within the table.
  const int prob = age >= 1 && age <= longestStay ? constant[Success_Probability1 + age - 1] : 0;
  return prob + (VisitParam() == ParamType::None ? constant[Success_Probability11] : 0);
}

ParamValue FishingDataManager::GetFishingGetParam() {
  ParamValue sum;
  for (const auto& [place, share] : own->componentParamList) sum.AddVal(place, share);
  const int age = own->turnNum;
  return sum * (age >= 1 && age <= longestStay ? constant.Float(Success_Bonus1 + age - 1) : 0);
}

FishingFishSizeType FishingDataManager::GetFishSize() {
  const int total = GetFishingGetParam().GetTotalVal();
  int size = int(FishingFishSizeType::Small);
  // Each limit exceeded adds one to the size: a total above the first two only gives 3, a big
  // fish. A total equal to a limit stays in the smaller class.
  for (const Constant most : {Param_Count2, Param_Count6, Param_Count8}) size += total > constant[most];
  return FishingFishSizeType(size);
}

// Expects FeedNum() above zero, as it is not checked here. Must come before ExecFishing in the
// same turn, since the next start clears the mark.
void FishingDataManager::UseFeed() {
  own->isUsedFeed = true;
  --own->feedNum;
}

Notices FishingDataManager::ExecFishing() {
  AddActionNum(KeyActionType::Special);
  const bool isLanded = RandomManager::Judge(GetFishingSuccessProb());
  const NoticeInfo cost = AddStamina(-FishingCost());
  if (!isLanded) {
    // A failed attempt takes a turn too: the fish stays where it is, grows older and gathers once
    // more.
    ++own->turnNum;
    GatherShare();
    return {{NoticeType::SpecialCommand, FishingNoticeType::Failed}, NoticeInfo("糸が切れてしまった……！"), cost};
  }
  Notices notices = LandFish();
  // Puts the cost right after the parameter notice. LandFish must therefore return one of that
  // type, or the search gives the end and the step goes past it.
  notices.insert(std::ranges::find(notices, NoticeType::ParamAtCommu, &NoticeInfo::type) + 1, cost);
  return notices;
}

Notices FishingDataManager::LandFish() {
  constexpr int lastTurnForFeed = 4, leastRank = 3;
  const bool isGold = own->fishType == FishingFishType::Gold;
  if (!isGold) ++own->fishingSuccessNum;
  const ParamValue gain = GetFishingGetParam() * (isGold ? constant.Float(GoldFish_Bonus) : 1);
  const NoticeInfo characteristic = isGold ? AddPartnerCharacteristic(leastRank) : NoticeInfo();
  const ParamValue before = GetCurrentParam();
  AddCurrentParams(gain, ParamUpType::Special, true, false);

  Notices notices{{NoticeType::SpecialCommand, FishingNoticeType::Success},
                  NoticeInfo(isGold ? "金の魚が釣れた！" : "魚が釣れた！"),
                  NoticeType::WaitTouch,
                  NoticeType::ClearBottomArea,
                  IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(gain)),
                  characteristic};
  // A catch made with feed brings no new feed, so feed can't renew itself.
  if (own->turnNum <= lastTurnForFeed && !own->isUsedFeed) {
    ++own->feedNum;
    notices.emplace_back("ベビーシュリンプを手に入れた");
  }
  // Comes last because it wipes the type, age and shares that the lines above read.
  LoseFish();
  return notices;
}

}  // namespace Ikusei::Fishing
