/*
 * Holds what is picked for growing or selling and works out the outcome. Changes to the growth
 * selection end in CalcCurrentGrownCardInfo, and the limits for the next pick read the preview
 * that it leaves, so the two must not drift apart. Set growTargetCardRowId before calling Begin.
 * The selling selection keeps row ids alone and adds up its sugar on request.
 */
#include "cards/training/model/selections.h"

#include "cards/training/model/ikusei_card_info.h"
#include "cards/training/model/party_draft.h"
#include "data/cards/card_abilities.h"
#include "data/cards/my_card_last_check_level.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "framework/windows/dialog.h"

namespace party {

using namespace Manager;

static GrowthTables Tables() {
  return {*Store().character_card_table, *Store().card_level_table, *Store().item_effect_table, *Store().global_info};
}

// ---- GrowthSelection

static CardState StateOf(int rowId) {
  const MyCardInfo& card = OwnedCard(rowId);
  return {card.card_id, card.exp, card.level, card.max_level, card.limit_break_count};
}

void GrowthSelection::Begin() {
  growCardRowIds.clear();
  growItems.clear();
  // A copy, so it still shows the former level and experience once the owned card has grown.
  beforeGrow = OwnedCard(growTargetCardRowId);
  CalcCurrentGrownCardInfo();
}

void GrowthSelection::CalcCurrentGrownCardInfo() {
  // Without a target the former preview stays as it is.
  if (growTargetCardRowId == noCard) return;
  std::vector<CardState> materials;
  for (const int rowId : growCardRowIds) materials.push_back(StateOf(rowId));
  const CardState target = StateOf(growTargetCardRowId);
  grownCardInfo = PreviewGrowth(Tables(), target, GainOf(Tables(), target.card_id, materials, growItems));
}

bool GrowthSelection::HasEnoughEn() const { return Held(ItemIds::en) >= grownCardInfo.growCostEn; }

std::vector<ItemID> GrowthSelection::GetGrowItemList() const {
  std::vector<ItemID> ids;
  for (const ItemInfo& item : Store().my_item->GetItemByType(ItemType::power_up))
    if (item.count > 0 && GrowItemFits(Tables(), item.id, OwnedCard(growTargetCardRowId).card_id))
      ids.push_back(item.id);
  constexpr int firstBook = 308, lastBook = 310;  // these are listed in reverse order
  // The key mirrors the range: 308 sorts as 618 - 308 = 310, 310 as 308, and 309 stays, so the
  // range keeps its place among the other ids.
  std::ranges::stable_sort(ids, {}, [](ItemID id) {
    return int(id) >= firstBook && int(id) <= lastBook ? firstBook + lastBook - int(id) : int(id);
  });
  return ids;
}

int GrowthSelection::GetGrowItemsNumber(ItemID id) const {
  const auto found = std::ranges::find(growItems, id, &GrowItems::value_type::first);
  return found == growItems.end() ? 0 : int(std::distance(growItems.begin(), found)) + 1;
}

// The limit counts kinds of items, not pieces: more of an item that is already selected can be
// added even when the selection is full. One effect that can still raise the previewed card is
// enough.
bool GrowthSelection::CanAddItem(ItemID id) const {
  if (!growItems.contains(id) && itemSelectCount() >= grow_item_select_limit) return false;
  return growItems.Get(id) < Held(id) &&
         std::ranges::any_of(
             Store().item_effect_table->GetInfo(id),
             [this](const ItemEffectTable::Info& effect) {
               return (effect.effect_type == power_up_item_type && !grownCardInfo.isMaxLevel) ||
                      (effect.effect_type == limit_up_item_type && !grownCardInfo.isMaxLimitBreak);
             });
}

void GrowthSelection::UpdateSelectKyaraRowId(int rowId) {
  if (rowId == noCard) return;
  const bool breaksLimit =
      !grownCardInfo.isMaxLimitBreak && MasterOf(rowId).chara_id == MasterOf(growTargetCardRowId).chara_id;
  // At the highest level, experience is worthless, so a card must then be of the target's
  // character and still able to break the limit.
  const bool isUseful = !grownCardInfo.isMaxLevel || breaksLimit;
  // The erase comes first, so a selected card can be taken out even when the selection is full or
  // the card has become useless.
  if (!std::erase(growCardRowIds, rowId) && isUseful && itemSelectCount() < grow_item_select_limit)
    growCardRowIds.push_back(rowId);
  CalcCurrentGrownCardInfo();
}

void GrowthSelection::CheckSelectCard(int rowId) {
  if (IsGuarded(rowId) && std::erase(growCardRowIds, rowId)) CalcCurrentGrownCardInfo();
}

void GrowthSelection::UpdateSelectGrowItem(ItemID id, int deltaCount) {
  if (deltaCount > 0 && !CanAddItem(id)) return;
  // CanAddItem has checked one piece, so a larger step is cut here: 2 selected, 5 more and 4 held
  // give 4. A count of 0 or less removes the entry, because itemSelectCount counts entries.
  const int count = std::min(growItems.Get(id) + deltaCount, Held(id));
  if (count > 0)
    growItems[id] = count;
  else
    growItems.erase(id);
  CalcCurrentGrownCardInfo();
}

// Goes piece by piece because each step renews the preview that CanAddItem reads; it stops once
// another piece would be wasted.
void GrowthSelection::UpdateSelectGrowItemMax(ItemID id) {
  while (CanAddItem(id)) UpdateSelectGrowItem(id, 1);
}

void GrowthSelection::ResetSelectGrowAllCard() {
  growCardRowIds.clear();
  CalcCurrentGrownCardInfo();
}

void GrowthSelection::ResetSelectGrowAllItem() {
  growItems.clear();
  CalcCurrentGrownCardInfo();
}

bool GrowthSelection::CalcCurrentGrowInfoWithResetCheck(const std::function<void()>& calcFunc) {
  const int breaksBefore = grownCardInfo.limitBreakCount;
  calcFunc();
  // Having fewer limit breaks isn't enough: from 3 to 2 with experience to spare below the new
  // highest level returns false.
  return grownCardInfo.limitBreakCount < breaksBefore && grownCardInfo.isMaxLevel && grownCardInfo.amountGetExp > 0;
}

void GrowthSelection::OpenCancellWinByLimitBreakDegrease(Callback<> closeCallback) {
  const auto clear = [this, closeCallback] {
    // closeCallback comes last, so it finds an empty selection and a fresh preview.
    ResetSelectGrowAllCard();
    ResetSelectGrowAllItem();
    closeCallback();
  };
  Dialog::Notice("確認", "上限解放素材の選択個数が変更されたため、\nカードとアイテムの選択をクリアしました",
                 {scope, clear})
      .Show();
}

// ---- unlocks

int GetLastCheckLevel(int rowId) { return Store().my_card_last_check_level->GetLastCheckLevel(rowId); }
void SaveLastCheckLevel(int rowId) { Store().my_card_last_check_level->Save(rowId, OwnedCard(rowId).level); }

bool IsNewGrowStatus(int rowId) {
  const MyCardInfo& card = OwnedCard(rowId);
  return card.row_id != noCard && UnlocksBetween(card.card_id, GetLastCheckLevel(rowId), card.level);
}

// ---- FarewellSelection

Sugar FarewellSelection::SugarFor(std::span<const int> rowIds) {
  Sugar total{};
  for (const int rowId : rowIds) {
    const MyCardInfo& card = OwnedCard(rowId);
    AddSugarOf(MasterOf(rowId), card.level, card.limit_break_count, total);
  }
  return total;
}

void FarewellSelection::UpdateSelectWakareCard(int rowId) {
  // Erasing nothing means that the card wasn't selected, so it is added.
  if (rowId != noCard && !std::erase(wakareCardRowIds, rowId)) wakareCardRowIds.push_back(rowId);
}

void FarewellSelection::CheckSelectWakareCard(int rowId) {
  if (IsGuarded(rowId)) std::erase(wakareCardRowIds, rowId);
}

}  // namespace party
