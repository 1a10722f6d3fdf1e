#include "training/modes/ship/ship_data_manager.h"

#include "data/cards/character_card_table.h"
#include "data/training/part_result_info.h"
#include "training/rules/rules.h"
#include "training/saves/ikusei_save_data.h"

namespace Ikusei::Ship {

void ShipDataManager::Fields(SaveArchive& a) {
  a(188, own->gauge);
  a(189, own->isPickWait);
  a(190, own->pickItemId);
  a(191, own->pickItemCount);
  a(192, own->pickGreatSuccessRate);
  a(193, own->pickRandomTargetParam);
  a(194, own->pickedParttern);
  a(195, own->pickedRank);
  a(196, own->isSuccessPreviousTurn);
  a(197, own->inUseItemInfos);
  a(198, own->shipDropItemList);
  a(199, own->shipDropNumN);
  a(200, own->shipDropNumR);
  own->gauge = std::clamp(own->gauge, 0, maxGauge);
  if (own->pickedRank < ShipCommandRank::Rank0 || own->pickedRank > ShipCommandRank::Rank4)
    throw BadSave("there is no such direction");
  if (a.IsReading())
    for (auto& [id, item] : own->inUseItemInfos) item.LookUp();
}

// ---- the gauge

Notices ShipDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  if (IsWaiting()) return notices;
  const bool isStreak = std::exchange(own->isSuccessPreviousTurn, true);
  GaugeValueChange(notices, constant[gaugeAtSuccess] + (isStreak ? constant[gaugeAtStreak] : 0));
  return notices;
}

Notices ShipDataManager::FailedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::FailedCommu(type);
  own->isSuccessPreviousTurn = false;
  if (!IsWaiting()) GaugeValueChange(notices, constant[gaugeAtFailure]);
  return notices;
}

Notices ShipDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  own->isSuccessPreviousTurn = false;
  if (!IsWaiting()) GaugeValueChange(notices, constant[gaugeAtRest]);
  return notices;
}

void ShipDataManager::GaugeValueChange(Notices& notices, int value) {
  const ShipCommandRank before = GetCurrentCommandRank();
  const int gauge = std::clamp(own->gauge + value, 0, maxGauge), change = gauge - own->gauge;
  if (change == 0) return;
  own->gauge = gauge;
  notices.emplace_back(fmt::format("方向 {}{}°", change < 0 ? '-' : '+', std::abs(change)));
  if (!IsInUseItem() && GetCurrentCommandRank() != before) RandomPickUpItem();
}

// ---- the pick

ParamType ShipDataManager::LotteryTargetParam() {
  std::vector<int> weights(ParamTypeList.size(), constant[paramRateBase]);
  for (const auto& [partner, card] : State().partnerCharacterCardIDDic)
    weights.at(size_t(Store().character_card_table->GetInfo(card).attribute) - 1) += constant[paramRatePartner];
  return ParamTypeList[RandomManager::Lottery(weights).value_or(0)];
}

int ShipDataManager::RandomRequireParam() {
  const ShipCommandRank rank = GetCurrentCommandRank();
  if (rank == ShipCommandRank::Rank0) return 0;
  const int place = rank1ParamMin + 2 * int(rank), min = constant[place], max = constant[place + 1];
  return max - RandomManager::RollDice(max - min + 1);
}

static Pick DrawFrom(const std::vector<Pick>& picks) {
  std::vector<int> weights;
  for (const Pick& pick : picks) weights.push_back(pick.rate);
  const auto drawn = RandomManager::Lottery(weights);
  return drawn ? picks[*drawn] : Pick();
}

void ShipDataManager::RandomPickUpItem() {
  own->pickRandomTargetParam = LotteryTargetParam();
  own->pickGreatSuccessRate = GreatSuccessRate(GetCurrentParam(own->pickRandomTargetParam), RandomRequireParam());
  const Pick pick = DrawFrom(PicksOf(GetCurrentCommandRank(), constant));
  own->pickItemId = pick.id;
  own->pickItemCount = pick.count;
}

void ShipDataManager::ForgetPick() {
  own->isPickWait = false;
  own->pickItemId = ItemID(-1);
  own->pickItemCount = own->pickGreatSuccessRate = 0;
  own->pickRandomTargetParam = ParamType::None;
  own->pickedParttern = ShipCommandParttern::None;
  own->pickedRank = ShipCommandRank::Rank0;
}

ShipDataManager::MainItem ShipDataManager::GetMainItemInfo() {
  if (IsInUseItem()) return {own->inUseItemInfos.front().first, 1, own->isPickWait};
  return {own->pickItemId, own->pickItemCount, own->isPickWait};
}

std::vector<Pick> ShipDataManager::GetSubItemInfo() {
  std::vector<Pick> picks = PicksOf(GetCurrentCommandRank(), constant);
  if (!IsInUseItem()) std::erase_if(picks, [this](const Pick& pick) { return pick.id == own->pickItemId; });
  return picks;
}

// ---- the three ways

int ShipDataManager::ConsumeStamina(ShipCommandParttern way) {
  if (way == ShipCommandParttern::PickWait) return constant[costOfWait];
  const ShipCommandRank rank = IsInUseItem() ? own->pickedRank : GetCurrentCommandRank();
  const bool isSure = way == ShipCommandParttern::CostStamina && rank != ShipCommandRank::Rank0;
  return constant[costOfPickUp] + (isSure ? constant[costOfRank1 + int(rank)] : 0);
}

bool ShipDataManager::CanChoose(ShipCommandParttern way) {
  const bool isOffered = !IsInUseItem() && !(way == ShipCommandParttern::PickWait && own->isPickWait);
  return isOffered && Stamina() >= ConsumeStamina(way);
}

void ShipDataManager::AppendCost(Notices& notices, int cost) {
  const NoticeInfo loss = AddStamina(-cost);
  notices.emplace_back(fmt::format("スタミナ -{}", loss.value1 - loss.value2));
  notices.push_back(loss);
}

Notices ShipDataManager::ExecPickUp(ShipCommandParttern way) {
  AddActionNum(KeyActionType::Special);
  SetCurrentTiming(IkuSkillTriggerTime::before_action_report);
  const int cost = ConsumeStamina(way);
  own->pickedRank = GetCurrentCommandRank();
  own->pickedParttern = way;

  using enum PickUpResult;
  const PickUpResult result = way == ShipCommandParttern::CostStamina           ? Sure
                              : RandomManager::Judge(own->pickGreatSuccessRate) ? Hit
                                                                                : Missed;
  Notices notices{{NoticeType::SpecialCommand, way, result}};
  if (result != Missed) notices.push_back(Receive({own->pickItemId, own->pickItemCount, 0, DropTypeOfPick()}));
  if (result == Hit) notices.push_back(Receive(DrawFrom(GetBonusItems(own->pickedRank))));
  notices.emplace_back(result == Missed ? "何も拾えなかった……" : "目当てのものを拾った！");
  if (result == Hit) notices.emplace_back("意外なものも拾った！");
  AppendCost(notices, cost);

  own->isSuccessPreviousTurn = false;
  own->gauge = 0;
  if (!IsInUseItem()) ForgetPick();
  return notices;
}

Notices ShipDataManager::ExecPickUpWait() {
  AddActionNum(KeyActionType::Special);
  SetCurrentTiming(IkuSkillTriggerTime::before_action_report);
  own->isPickWait = true;
  Notices notices{{NoticeType::SpecialCommand, ShipCommandParttern::PickWait},
                  NoticeInfo("次にもっと良いものが拾えそうだ！")};
  AppendCost(notices, constant[costOfWait]);
  return notices;
}

DropItemType ShipDataManager::DropTypeOfPick() {
  const std::vector<Pick> picks = PicksOf(own->pickedRank, constant);
  const auto pick = std::ranges::find(picks, own->pickItemId, &Pick::id);
  return pick == picks.end() ? DropItemType::None : pick->type;
}

// The candidates for the second find: anything besides a drop, but only drops besides an item that works at once.
std::vector<Pick> ShipDataManager::GetBonusItems(ShipCommandRank rank) {
  using enum ShipCommandRank;
  std::vector<Pick> picks;
  for (const ShipCommandRank other : {Rank1, Rank2, Rank3, Rank4})
    if (HasDrops(rank) || HasDrops(other))
      for (const Pick& pick : PicksOf(other, constant)) picks.push_back(pick);
  return picks;
}

NoticeInfo ShipDataManager::Receive(const Pick& pick) {
  if (pick.type == DropItemType::None) {
    ItemInfo item = ItemInfo::New(pick.id);
    item.progressTurn = -1;
    own->inUseItemInfos.emplace_back(pick.id, std::move(item));
    SetCannotUseItemState(pick.id);
    return {};
  }
  const bool isRare = pick.type == DropItemType::Rare;
  own->shipDropItemList.emplace_back(int(pick.id), own->isPickWait ? 2 * pick.count : pick.count);
  ++(isRare ? own->shipDropNumR : own->shipDropNumN);
  return {NoticeType::ItemDrop, pick.type, isRare ? DropNumR() : DropNumN()};
}

// ---- items in use

void ShipDataManager::PlusSpecialCommandItemProgressTurn() {
  if (!IsInUseItem()) return;
  bool hasEnded = true;
  for (auto& [id, item] : own->inUseItemInfos) {
    const int progress = item.progressTurn++;
    for (const ItemEffectInfo& effect : item.effects)
      hasEnded = hasEnded && progress >= 0 && InUseTurnNum(effect) - 1 <= progress;
  }
  if (hasEnded) EndUseItemEffect();
}

int ShipDataManager::InUseTurnNum() {
  int turns = 0;
  for (const auto& [id, item] : own->inUseItemInfos)
    for (const ItemEffectInfo& effect : item.effects)
      turns = std::max(turns, InUseTurnNum(effect) - std::max(item.progressTurn, 0));
  return turns;
}

void ShipDataManager::EndUseItemEffect() {
  for (const auto& [id, item] : own->inUseItemInfos) SetUnUseItemState(id);
  own->inUseItemInfos.clear();
  ForgetPick();
  RandomPickUpItem();
}

Notices ShipDataManager::SpecialCommandActivateItem() {
  Notices notices;
  for (const auto& [id, item] : own->inUseItemInfos)
    for (const ItemEffectInfo& effect : item.effects)
      if (IsTriggered(effect, CurrentTiming()) && RandomManager::Judge(effect.data.key_prob))
        Append(notices, ActivateItem(effect.data, int(id), false));
  return notices;
}

void ShipDataManager::CheckAndFireSpecialCommandItemEffect(ItemEffectType effectType,
                                                           const ItemEffectAction& effectAction,
                                                           std::optional<float>& sum) {
  for (const auto& [id, item] : own->inUseItemInfos)
    for (const ItemEffectInfo& effect : item.effects)
      if (TypeOf(effect) == effectType && RandomManager::Judge(effect.data.key_prob))
        ApplyItemEffect(effect, effectAction, sum);
}

// ---- drops. The report lists those of the ship separately

int ShipDataManager::GetAPISendDropNum(DropItemType type) {
  return IkuseiDataManager::GetAPISendDropNum(type) - ShipDropNum(type);
}

std::vector<DropItemType> ShipDataManager::GetDropItemShownScenarioResult() {
  std::vector<DropItemType> drops = IkuseiDataManager::GetDropItemShownScenarioResult();
  drops.insert(drops.end(), size_t(own->shipDropNumN), DropItemType::Normal);
  drops.insert(drops.end(), size_t(own->shipDropNumR), DropItemType::Rare);
  return drops;
}

Manager::IkuseiData::SpecialCommandInfo ShipDataManager::GetSpecialCommandInfo() {
  return {.death_lake_items = own->shipDropItemList};
}

}  // namespace Ikusei::Ship
