/*
 * Lets the player choose titles for the two profile slots and shows details of a single title.
 * TitleWindow::Init gives the list the saved pair and the newly earned titles, and taps change
 * only the list's copy, `worn`. OKButton compares that copy with the store and sends it to the
 * server if it differs. Both ways of leaving also record the new titles as seen, so that their
 * marks are gone next time.
 */
#include "home/menu/profile/title_window.h"

#include <fmt/ranges.h>

#include "data/data_manager.h"
#include "data/items/owned_ids.h"
#include "data/items/rewards.h"
#include "data/items/shouguo_table.h"
#include "data/master/divided.h"
#include "data/player/player_main_info.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "util/storage/settings.h"

using namespace Manager;
using Util::PPKeys::SHOUGOU_GETTING;

static const KnownComponent<TitleContentLoopVertical> knownList;

static bool Owns(ShougouId id) { return Store().shougou_info->HasTitle(id); }
static WornTitles SavedTitles() { return {Store().main_info->title_id, Store().main_info->title_id2}; }

static std::vector<ShougouId> ListedTitles(bool ownedOnly) {
  constexpr int hiddenType = 9;
  std::vector<ShougouId> ids;
  // An owned title is listed whatever its type. A title that the player lacks is listed only if
  // ownedOnly is false and its type isn't 9, so hidden titles appear once they are earned.
  for (const ShouguoTable::Info& title : Store().shougou_table->GetAll())
    if (Owns(title.id) || (!ownedOnly && title.type != hiddenType)) ids.push_back(title.id);
  return ids;
}

// 1 - slot is the other slot, so slot must be 0 or 1. With {5, 8}, putting 8 into slot 0 gives {8,
// 5}. With {5, 0}, putting 5 into slot 1 changes nothing, as a swap would give {0, 5}.
WornTitles WearTitle(WornTitles worn, size_t slot, ShougouId id) {
  if (id != worn[1 - slot])
    worn[slot] = id;
  else if (worn[1] != ShougouId{})
    std::swap(worn[0], worn[1]);
  return worn;
}

void ShowTitleIcon(Image& image, ShougouId id) { ShowSprite(image, fmt::format("syougou_icon_{}", int(id))); }

// ---- the list

void TitleContent::Init(const FuncList& funcList) {
  // The indexes follow the order in which TitleWindow::Init passes its functions: tap first, long
  // press second.
  shougouButton->OnClick.Add(Calls(funcList, 0));
  shougouButton->OnLongClick.Add(Calls(funcList, 1));
}

void TitleContent::ShowTitle(bool isOwned, bool isNew) {
  ShowTitleIcon(*shougouImage, isOwned ? Info() : ShougouId{});
  newImage->SetActive(isNew);
}

void TitleContent::SetSelect(const WornTitles& worn) {
  for (size_t slot = 0; slot < worn.size(); ++slot) slotMarks[slot]->SetActive(worn[slot] == Info());
}

void TitleContent::Describe(Description& d) {
  using T = TitleContent;
  LoopContent::Describe(d);
  d.Members<&T::shougouButton, &T::shougouImage, &T::newImage, &T::slotMarks>();
}

void TitleContentLoopVertical::ContentSetInfo(TitleContent& cell, const ShougouId& id) {
  // Both calls set their parts on or off, so a cell that showed another title before keeps nothing
  // of it.
  cell.ShowTitle(Owns(id), std::ranges::count(newGetShouguList, id) > 0);
  cell.SetSelect(worn);
}

// A tap changes neither ownership nor the new marks, so redrawing the slot marks is enough.
void TitleContentLoopVertical::RedrawShougou() {
  for (const auto& cell : contentClones) cell->SetSelect(worn);
}

// ---- TitleWindow

void TitleWindow::Init(int selectShougou, Callback<> callback) {
  // Turns slot 1 or 2 into the index 0 or 1 that WearTitle needs.
  slot = size_t(selectShougou - 1);
  slotText->SetText(fmt::format("称号{}を選んでください（長押しで詳細）", selectShougou));
  // Reads back the ids that SaveGetShougou stored. 0 stands for no title and is skipped.
  for (const int id : DivideCSVDataSafe(Util::LoadString(SHOUGOU_GETTING)))
    if (id != 0) alreadyGetShouguList.push_back(ShougouId(id));
  // Titles that are owned but not yet stored as seen are new. With 3 and 5 stored and 3, 5 and 9
  // owned, only 9 gets the mark.
  for (const ShougouId id : ListedTitles(true))
    if (std::ranges::count(alreadyGetShouguList, id) == 0) contentLoop->newGetShouguList.push_back(id);
  // worn and newGetShouguList are set before the list's Init, because ContentSetInfo reads both
  // when it fills a cell.
  contentLoop->worn = SavedTitles();
  contentLoop->Init(ListedTitles(false),
                    {[this](ShougouId id) { TapShougou(id); }, [this](ShougouId id) { LongTapShougou(id); }});
  Open(std::move(callback));
}

void TitleWindow::TapShougou(ShougouId id) {
  if (!Owns(id)) return Instantiate<ShougouDetailWindow>(&object).NoSyougouInit(id);
  contentLoop->worn = WearTitle(contentLoop->worn, slot, id);
  contentLoop->RedrawShougou();
}

// Does nothing for a title that the player lacks, since a plain tap already shows its details.
void TitleWindow::LongTapShougou(ShougouId id) {
  if (Owns(id)) Instantiate<ShougouDetailWindow>(&object).SettingInit(id);
}

void TitleWindow::OnGetOnlyAppearButton() {
  isGetOnly = !isGetOnly;
  // Index 0 is the sprite for the full list, 1 the one for owned titles only. The text names what
  // the next tap will do.
  getButtonImage->SetSprite(getButtonSprites[isGetOnly]);
  getButtonText->SetText(isGetOnly ? "<color=#FFFFFF>全称号を表示</color>" : "<color=#2273E0>獲得のみ表示</color>");
  const std::vector<ShougouId> listed = ListedTitles(isGetOnly);
  contentLoop->RefreshInfoList(listed);
  noneObject->SetActive(listed.empty());
}

void TitleWindow::OKButton() {
  const WornTitles worn = contentLoop->worn;
  if (worn == SavedTitles()) return CancelButton();
  // Captures the pair by value, so the change doesn't depend on the list.
  Save([worn](PlayerMainInfo& player) {
    player.title_id = worn[0];
    player.title_id2 = worn[1];
  });
  // Doesn't wait for the server's reply: the new titles count as seen even if the change is
  // refused.
  SaveGetShougou();
}

void TitleWindow::CancelButton() {
  // SaveGetShougou still reads this window's members after Close, so the object has to outlive
  // that call.
  Close();
  SaveGetShougou();
}

// Writes the old ids followed by the new ones, for example "3#5#9". The lists have no id in
// common, and neither is changed here, so a second call writes the same text.
void TitleWindow::SaveGetShougou() {
  if (contentLoop->newGetShouguList.empty()) return;
  std::vector<int> seen;
  for (const auto* list : {&alreadyGetShouguList, &contentLoop->newGetShouguList})
    for (const ShougouId id : *list) seen.push_back(int(id));
  Util::SaveString(SHOUGOU_GETTING, fmt::format("{}", fmt::join(seen, "#")));
  Util::Save();
}

void TitleWindow::Describe(Description& d) {
  using T = TitleWindow;
  d.Members<&T::z8Window, &T::contentLoop, &T::getButtonImage, &T::getButtonText, &T::slotText, &T::noneObject,
            &T::getButtonSprites, &T::OKButton, &T::CancelButton, &T::OnGetOnlyAppearButton>();
}

// ---- ShougouDetailWindow

void ShougouDetailWindow::SettingInit(ShougouId id) { Show(id, true, "獲得済み"); }

void ShougouDetailWindow::NoSyougouInit(ShougouId id) {
  // Comes before Show, so that the window has its final height when it opens.
  ShowReward(id, true);
  Show(id, false, "<color=#2f3549>未獲得</color>");
}

void ShougouDetailWindow::GetSyougouInit(ShougouId id) {
  ShowReward(id, false);
  Show(id, true, "<color=#ff1568>称号を獲得しました!</color>");
}

void ShougouDetailWindow::Show(ShougouId id, bool showsIcon, std::string state) {
  ShowTitleIcon(*shougouImage, showsIcon ? id : ShougouId{});
  getText->SetText(std::move(state));
  getConditionText->SetText(Store().shougou_table->GetInfo(id).description);
  Open();
}

void ShougouDetailWindow::ShowReward(ShougouId id, bool showsCount) {
  const RewardGroup& group = Store().reward_group_table->GetInfo(Store().shougou_table->GetInfo(id).reward_group_id);
  // Without a reward, the reward area and the window's height stay as they are.
  if (group.info.empty()) return;
  // Shows just the first reward, even if the group has more.
  const RewardInfo& reward = group.info.front();
  getRewardObject->SetActive(true);
  // Adds the height of the reward area: a window of 400 with an area of 120 becomes 520. A second
  // call on the same window would add it again.
  thisWindowRect->SetSizeDelta(thisWindowRect->SizeDelta() + Vec2{0, getRewardObject->SizeDelta().y});
  Store().GetSingleRewardItem(reward, itemParent.Get(), {});
  itemNameText->SetText(showsCount ? fmt::format("{}×{}", reward.GetName(), reward.count) : reward.GetName());
}

void ShougouDetailWindow::Describe(Description& d) {
  using T = ShougouDetailWindow;
  ProfileDialog::Describe(d);
  d.Members<&T::shougouImage, &T::getText, &T::getConditionText, &T::itemNameText, &T::thisWindowRect,
            &T::getRewardObject, &T::itemParent>();
}
