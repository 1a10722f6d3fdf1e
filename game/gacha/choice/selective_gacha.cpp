/*
 * Lets the player choose which titles to unlock, then sends the request that unlocks them. The
 * lobby's button opens the list window, whose content loop holds the selection in choice; taps
 * change it, and ShowChoice then redraws the rows, the counter and the OK button from it. OKClick
 * passes the selected titles to the confirmation window, which shows the price or the count and
 * posts the request. After the reply, ShowOpened makes one of the new draws the lobby's current
 * one and reopens the lobby. IsUseOpenItem decides at each stage whether an item or a fixed number
 * limits the player.
 */
#include "gacha/choice/selective_gacha.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "gacha/gacha_screen_controller.h"
#include "gacha/lobby/lobby_rules.h"
#include "net/api_manager.h"
#include "net/gacha_api.h"
#include "resources/icons.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;
using namespace GachaData;

static const KnownComponent<SelectiveGachaButton> knownButton;
static const KnownComponent<SelectiveGachaListContentLoop> knownList;

static const ItemTable::Info& RowOf(ItemID item) { return Store().item_table->GetInfo(item); }

// Counts the titles that are already unlocked as well as the new selection: with 1 opened, 2
// chosen and a selectable_count of 5 the text is "3/5".
static std::string OpenLimitText(const SelectiveGachaInfo::Info& gacha, int chosenCount) {
  return fmt::format("{}/{}", chosenCount + gacha.OpenedCount(), gacha.selectable_count);
}

// The callback keeps a reference to the window's object and asks for its parent only at the tap,
// so it must not be called after that object is gone. The web view becomes a sibling of the
// window, not its child.
static auto DetailsOpener(Object& window) {
  return
      [&window](const TargetGachaTitle& title) { GachaWebView::OpenDetails(title.gacha_title_id, *window.Parent()); };
}

// ---- the lobby's button

void SelectiveGachaButton::Init(const SelectiveGachaInfo::Info& info, Object& parent) {
  gacha = info.selection_gacha_id;
  windows = parent;
  buttonImage->SetSprite(buttonSprites[info.IsUseOpenItem ? 0 : 1]);
  iconImage->object.SetActive(info.IsUseOpenItem);
  costCountText->object.SetActive(info.IsUseOpenItem);
  textImageObj->SetActive(!info.IsUseOpenItem);
  // Everything below reads the item's row and price, which matter only if an item is used.
  if (!info.IsUseOpenItem) return;
  ShowSprite(*iconImage, Icons::OfItem(info.open_item_id));
  const bool isTicket = RowOf(info.open_item_id).type == ItemType::selectable_gacha_ticket;
  costCountText->SetText(fmt::format("{}{}", info.open_item_count, isTicket ? "枚" : "個"));
}

void SelectiveGachaButton::OpenList() { Instantiate<SelectiveGachaListWindowController>(windows.Get()).Init(gacha); }

void SelectiveGachaButton::Describe(Description& d) {
  using T = SelectiveGachaButton;
  d.Members<&T::buttonImage, &T::iconImage, &T::costCountText, &T::textImageObj, &T::buttonSprites, &T::OpenList>();
}

// ---- the list

void SelectiveGachaListContent::Init(const FuncList& funcList) {
  // The positions in funcList are fixed: 0 is the row, 1 is its details. Both windows must pass
  // their callbacks in this order.
  button->OnClick.Add(Calls(funcList, 0));
  detailButton->OnClick.Add(Calls(funcList, 1));
}

void SelectiveGachaListContent::Show(const TargetGachaTitle& title, bool isTouchable, bool isMasked, int number) {
  banner->ShowShort(title.gacha_title_id);
  typeImage->SetSprite(typeSprite[title.tag == 1 ? 0 : 1]);
  gachaNameText->SetText(Store().gacha_table->GetInfo(title.gacha_title_id).gacha_name);
  button->SetOn(isTouchable);
  InactiveObj->SetActive(isMasked);
  openText->SetActive(title.opened_flag);
  multiSelectFrame->SetActive(number > 0);
  selectNo->SetText(std::to_string(number));
}

void SelectiveGachaListContent::Describe(Description& d) {
  using T = SelectiveGachaListContent;
  LoopContent::Describe(d);
  d.Members<&T::button, &T::detailButton, &T::banner, &T::typeImage, &T::typeSprite, &T::InactiveObj,
            &T::multiSelectFrame, &T::openText, &T::selectNo, &T::gachaNameText>();
}

// If the player can't unlock any title, the rows stay active: a tap then tells them what they lack.
void SelectiveGachaListContentLoop::ContentSetInfo(SelectiveGachaListContent& row, const TargetGachaTitle& title) {
  // Without a choice, as in the confirmation window, the row can't be tapped but isn't darkened
  // either, and it has no number. That window therefore can pass nullptr as the row's callback.
  if (!choice) return row.Show(title, false, false, 0);
  // An opened title is masked in every case. Others are masked only if the limit isn't 0 and the
  // choice shuts them out.
  const bool isMasked = title.opened_flag || (choice->Limit() != 0 && choice->IsShutOut(title.gacha_title_id));
  row.Show(title, !isMasked, isMasked, choice->NumberOf(title.gacha_title_id));
}

// ---- choosing

void SelectiveGachaListWindowController::Init(GachaId selectGachaId) {
  gachaInfo = Store().selective_gacha_info->GetInfo(selectGachaId);
  std::vector<TargetGachaTitle> titles = gachaInfo.target_gacha_titles;
  // Since false sorts before true, titles that can still be unlocked come first, and each group is
  // ordered by id: opened 10, unopened 30 and unopened 20 become 20, 30, 10.
  std::ranges::stable_sort(titles, {},
                           [](const auto& title) { return std::pair(title.opened_flag, title.gacha_title_id); });

  noItemObj->SetActive(!gachaInfo.IsUseOpenItem && !gachaInfo.IsUnlimitedSelectable);
  needItemObj->SetActive(gachaInfo.IsUseOpenItem);
  if (gachaInfo.IsUseOpenItem) SetGachaOpenCost();
  const int limit = SelectableCount();
  // If nothing can be unlocked, a single close button takes the place of the buttons for choosing.
  closeButton->SetActive(limit < 1);
  choiceButtons->SetActive(limit >= 1);
  // Must precede ShowChoice, which dereferences choice, and the filling of the rows, which would
  // otherwise treat this as a list that only shows titles.
  contentLoop->choice.emplace(limit);
  // The row's callback takes the title by value, so GachaClick works on a copy that doesn't depend
  // on the row being redrawn.
  contentLoop->Init(std::move(titles), {[this](TargetGachaTitle title) { GachaClick(title); }, DetailsOpener(object)});
  ShowChoice();
  window->Open();
}

// The upper limit for one visit to the window. Without an item it is what remains of the fixed
// number.
int SelectiveGachaListWindowController::SelectableCount() const {
  if (!gachaInfo.IsUseOpenItem) return gachaInfo.selectable_count - gachaInfo.OpenedCount();
  // Integer division drops a remainder that can't pay for a title: 7 items at 2 each give 3, and
  // with 5 titles the limit is min(3, 5) = 3. The cast is needed because std::min takes two values
  // of one type.
  return std::min(Held(gachaInfo.open_item_id) / gachaInfo.open_item_count, int(gachaInfo.target_gacha_titles.size()));
}

void SelectiveGachaListWindowController::SetGachaOpenCost() {
  const ItemTable::Info& item = RowOf(gachaInfo.open_item_id);
  ShowSprite(*costItemImg, Icons::OfItem(item.id));
  costItemName->SetText(item.name + "：");
  costItemCountText->SetText(Util::Get3DigitSring(Held(item.id)).append(GachaLobby::UnitOf(item.type)));
}

// Brings everything that depends on the selection up to date, so it has to follow each change to
// choice. It needs a choice that has been set.
void SelectiveGachaListWindowController::ShowChoice() {
  const int count = contentLoop->choice->Count();
  contentLoop->RedrawNoRefreshLoop();
  openLimitText->SetText(OpenLimitText(gachaInfo, count));
  // This keeps an empty selection from reaching the confirmation window, on which ShowOpened
  // relies when it takes the smallest id.
  okButton->SetOn(count > 0);
  okButtonMask->SetActive(count == 0);
}

// The stock is checked at each tap. If it can't pay for even one title, the shortage window opens
// and the selection stays as it was.
void SelectiveGachaListWindowController::GachaClick(const TargetGachaTitle& title) {
  if (gachaInfo.IsUseOpenItem && Held(gachaInfo.open_item_id) < gachaInfo.open_item_count)
    return Instantiate<SelectiveGachaConfirmWindow>(object.Parent()).SetShortage(gachaInfo.open_item_id);
  contentLoop->choice->Toggle(title.gacha_title_id);
  ShowChoice();
}

void SelectiveGachaListWindowController::ChosenCancelClick() {
  contentLoop->choice->Clear();
  ShowChoice();
}

void SelectiveGachaListWindowController::OKClick() {
  std::vector<TargetGachaTitle> titles = contentLoop->InfoList();
  // Removing the unselected titles from the displayed list keeps that list's order, not the order
  // of the taps: with 20, 30, 40 on show and 40 tapped before 20, the result is 20, 40.
  std::erase_if(titles, [this](const auto& title) { return contentLoop->choice->NumberOf(title.gacha_title_id) == 0; });
  Instantiate<SelectiveGachaMultiConfirmWindow>(object.Parent()).Init(gachaInfo.selection_gacha_id, std::move(titles));
}

void SelectiveGachaListWindowController::Describe(Description& d) {
  using T = SelectiveGachaListWindowController;
  PassingWindow::Describe(d);
  d.Members<&T::contentLoop, &T::closeButton, &T::choiceButtons, &T::okButtonMask, &T::noItemObj, &T::needItemObj,
            &T::okButton, &T::openLimitText, &T::costItemName, &T::costItemCountText, &T::costItemImg, &T::OKClick,
            &T::ChosenCancelClick>();
}

// ---- too few items

void SelectiveGachaConfirmWindow::SetShortage(ItemID item) {
  // Only names the item and shows how many the player holds; the missing amount isn't calculated.
  descriptionShortage->SetText(fmt::format("{}が不足しています", RowOf(item).name));
  itemValueText->SetText(std::to_string(Held(item)));
  ShowSprite(*itemFrame, Icons::Frame(RowOf(item).rarity));
  ShowSprite(*itemIcon, Icons::OfItem(item));
  window->Open();
}

void SelectiveGachaConfirmWindow::Describe(Description& d) {
  using T = SelectiveGachaConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::descriptionShortage, &T::itemValueText, &T::itemFrame, &T::itemIcon>();
}

// ---- opening

void SelectiveGachaMultiConfirmWindow::Init(GachaId selectGachaId, std::vector<TargetGachaTitle> titles) {
  selectGachaData = Store().selective_gacha_info->GetInfo(selectGachaId);
  // The count must be read before the next line moves the titles away.
  SetCostObject(int(titles.size()));
  contentLoop->Init(std::move(titles), {nullptr, DetailsOpener(object)});
  window->Open();
}

// Fills one of two views: the stock before and after for an item, or the count of unlocked titles
// for a fixed number. The latter is hidden if the number is unlimited.
void SelectiveGachaMultiConfirmWindow::SetCostObject(int count) {
  const SelectiveGachaInfo::Info& gacha = selectGachaData;
  itemValueObj->SetActive(gacha.IsUseOpenItem);
  openCountObj->SetActive(!gacha.IsUseOpenItem && !gacha.IsUnlimitedSelectable);
  if (!gacha.IsUseOpenItem) {
    descriptionConfirm->SetText("以下のガチャを開催しますか？");
    return openCountText->SetText(OpenLimitText(gacha, count));
  }
  const int held = Held(gacha.open_item_id);
  descriptionConfirm->SetText(
      fmt::format("{}を使用して\n以下のガチャを開催しますか？", RowOf(gacha.open_item_id).name));
  beforeValueText->SetText(std::to_string(held));
  // The price applies to each title: 10 held, 3 for each and 2 titles leave 4. The list window's
  // limit is meant to keep this from going below zero.
  aferValueText->SetText(std::to_string(held - gacha.open_item_count * count));
  ShowSprite(*itemMiniIcon, Icons::OfItem(gacha.open_item_id));
}

void SelectiveGachaMultiConfirmWindow::PostGachaOpen() {
  std::vector<GachaId> titles;
  // The list in this window holds just the selected titles, so all of them go into the request.
  for (const TargetGachaTitle& title : contentLoop->InfoList()) titles.push_back(title.gacha_title_id);
  const GachaId gacha = selectGachaData.selection_gacha_id;
  const ApiRecord open = selectGachaData.IsUseOpenItem ? ApiRecord(GachaOpenAPI(gacha, titles))
                                                       : ApiRecord(GachaOpenWithoutItemAPI(gacha, titles));
  // The callback keeps its own copy of the ids, because the local vector is gone by the time the
  // reply arrives.
  ApiManager::Instance()->Post(open, {*this, [this, titles] { StartTask(ShowOpened(titles)); }});
}

// Rebuilds the lobby, which also destroys this window.
Task<> SelectiveGachaMultiConfirmWindow::ShowOpened(std::vector<GachaId> titles) {
  // The ids are passed by value so that they live in the coroutine across the wait below. The
  // vector must not be empty, as std::ranges::min needs an element.
  const GachaId first = std::ranges::min(titles);
  // Has to come before GachaViewOpen, which asks this store which draw to show.
  Store().homeScreenDisplayInfo->SetScreenGacha(first);
  ResourceManager& resources = *ResourceManager::Instance();
  // Only the draw that appears first is waited for; the backgrounds of all the new draws are
  // requested afterwards without holding up the lobby.
  co_await resources.LoadSpritesbyListAsync(GachaLobby::BackgroundsOf(*Store().gacha_table, {&first, 1}));
  resources.Prefetch(GachaLobby::BackgroundsOf(*Store().gacha_table, titles));
  // Stays last, since nothing here may use the window once the lobby has been rebuilt.
  GachaScreenController::Instance()->GachaViewOpen();
}

void SelectiveGachaMultiConfirmWindow::Describe(Description& d) {
  using T = SelectiveGachaMultiConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::contentLoop, &T::itemValueObj, &T::openCountObj, &T::itemMiniIcon, &T::descriptionConfirm,
            &T::beforeValueText, &T::aferValueText, &T::openCountText, &T::PostGachaOpen>();
}
