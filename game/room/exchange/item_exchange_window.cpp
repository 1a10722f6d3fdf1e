/*
 * Lets the player pick items and numbers of them, confirm the choice and trade it for En on the
 * server. The exchange window owns the selection; a tap on the shelf opens a count window, whose
 * result is written back to the selection and redrawn. The confirmation works on a copy of the
 * selection and, on OK, starts the request, after which the shelf is refilled and the selection
 * cleared. The same confirmation also serves cooking, with other texts and its own way of closing.
 */
#include "room/exchange/item_exchange_window.h"

#include "data/house/synthesis_info.h"
#include "data/items/my_item.h"
#include "framework/controls/usable.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/post_and_wait.h"
#include "net/shop_api.h"
#include "room/exchange/item_grid.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/indoor_training_place.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/text.h"

using namespace Manager;
using namespace House;
using Util::Get3DigitSring;

namespace Home {
namespace {

const ItemTable::Info& ItemOf(ItemID id) { return Store().item_table->GetInfo(id); }
int HeldEn() { return Held(ItemIds::en); }
// An item that isn't selected counts as 0, and asking for it doesn't add an entry to the map.
int CountIn(const ItemSelection& selection, ItemID id) { return selection.contains(id) ? selection.at(id) : 0; }

std::vector<ItemID> IdsOf(const ItemSelection& selection) {
  std::vector<ItemID> ids;
  for (const auto& [id, count] : selection) ids.push_back(id);
  return ids;
}

// The count window passes its own item as the exception, because it adds that item's En itself as
// the number changes. With 3 items at 100 En and 2 at 50 En selected, opening the first one gives
// 100, not 400.
int64_t GetTotalEn(const ItemSelection& selection, ItemID except = ItemID::none) {
  int64_t total = 0;
  for (const auto& [id, count] : selection)
    if (id != except) total += int64_t(count) * ItemOf(id).trade_en;
  return total;
}

std::string GainText(const ItemSelection& selection) { return "+" + Get3DigitSring(double(GetTotalEn(selection))); }

}  // namespace

// ---- the count of one item

using CountWindow = ItemExchangeCountSelectWindow;

void CountWindow::Init(ItemID itemID, int count, int64_t totalEn, Callback<int> callback) {
  const ItemTable::Info& item = ItemOf(itemID);
  decideCallback = std::move(callback);
  // An item that isn't selected yet starts at 1, so that OK selects it at once. Add(0) below then
  // limits the number to what the player holds and fills the remaining texts and buttons.
  choice = {.count = std::max(count, 1),
            .held = Held(itemID),
            .price = item.trade_en,
            .otherEn = totalEn + HeldEn(),
            .cap = ItemOf(ItemIds::en).max_num};
  ShowItemIcon(itemID, *iconParent);
  itemNameText->SetText(item.name);
  defaultEnText->SetText(std::to_string(item.trade_en));
  beforeEnText->SetText(Get3DigitSring(HeldEn()));
  beforeCountText->SetText(Get3DigitSring(choice.held));
  Add(0);
  z8Window->Open();
}

// All changes of the number pass through here, so it stays between 0 and the held amount, and the
// texts and buttons agree with it.
void CountWindow::Add(int pieces) {
  choice.count = std::clamp(choice.count + pieces, 0, choice.held);
  selectItemCountText->SetText(Get3DigitSring(choice.count));
  afterCountText->SetText(Get3DigitSring(choice.held - choice.count));
  afterEnText->SetText(choice.IsLimitEn() ? "MAX!" : Get3DigitSring(double(choice.AfterEn())));
  SetUsable(*resetButton, choice.count > 0);
  SetUsable(*minusButton, choice.count > 0);
  // The limit is tested for the present number, not for the one after the tap. With 990 En, a
  // price of 20 and a cap of 1000, plus is usable at 0; at 1 the sum is 1010, so "MAX!" appears
  // and both plus and OK are switched off.
  SetUsable(*plusButton, choice.CanAdd(1));
  // The full 100 must fit: of 120 held items, this is usable at 20 but not at 21.
  SetUsable(*plus100Button, choice.CanAdd(100));
  // OK stays usable at 0, which is how the player takes an item out of the selection.
  SetUsable(*okButton, !choice.IsLimitEn());
}

void CountWindow::OnOKButton() {
  decideCallback(choice.count);
  OnCancelButton();
}

// Closes without running decideCallback, so the selection keeps its former number.
void CountWindow::OnCancelButton() { CloseAndDestroy(*z8Window, z8Window->object); }

void CountWindow::Describe(Description& d) {
  using T = CountWindow;
  d.Members<&T::z8Window, &T::iconParent, &T::itemNameText, &T::defaultEnText, &T::selectItemCountText,
            &T::beforeEnText, &T::afterEnText, &T::beforeCountText, &T::afterCountText, &T::resetButton,
            &T::minusButton, &T::plusButton, &T::plus100Button, &T::okButton, &T::Add, &T::OnResetButton,
            &T::OnOKButton, &T::OnCancelButton>();
}

// ---- the confirmation

using Confirmation = ItemExchangeConfirmWindow;

void Confirmation::Init(const ItemSelection& dict, WinStatus status, Callback<> callback) {
  mode = status;
  confirmed = std::move(callback);
  std::vector<ItemID> ids = IdsOf(dict);
  if (status == WinStatus::partyCooking) {
    // The ids arrive in ascending order from the map; the stable sort puts the highest rarity
    // first and keeps that order among equals.
    std::ranges::stable_sort(ids, std::greater(), [](ItemID id) { return ItemOf(id).rarity; });
    descriptionText->SetText("以下の材料を消費して料理を開始しますか？");
    attentionText->SetText("使用した材料は手元からなくなります");
    downUiObj->SetActive(false);
    // The list takes over the room of the panel hidden above: its height plus 20, so a panel 100
    // high makes the list 120 higher.
    scrollRect->SetSize(scrollRect->Size() + Vec2{0, downUiObj->Size().y + 20});
  }
  getEnText->SetText(GainText(dict));
  // The selection is copied into the function because cells ask for their look after this method
  // has returned. It must be set before the list is filled, since calling an empty std::function
  // throws.
  contentLoop->lookOf = [dict](ItemID id) { return ExchangeItem::Look{.selected = CountIn(dict, id)}; };
  contentLoop->Init(ids);
  z8Window->Open();
}

void Confirmation::OnOKButton() {
  if (mode == WinStatus::partyCooking) OnCancelButton();
  confirmed();
}

void Confirmation::OnCancelButton() { CloseAndDestroy(*z8Window, z8Window->object); }

void Confirmation::Describe(Description& d) {
  using T = Confirmation;
  d.Members<&T::z8Window, &T::contentLoop, &T::getEnText, &T::attentionText, &T::descriptionText, &T::downUiObj,
            &T::scrollRect, &T::OnOKButton, &T::OnCancelButton>();
}

// ---- the exchange

void ItemExchangeWindow::Init(IndoorTrainingPlaceController& place, Callback<> callback) {
  closeCallback = std::move(callback);
  // The look is computed from the selection each time a cell is drawn, so a redraw is enough to
  // show a changed number.
  shelf->Init({
      .isOffered = [](ItemID id) { return IsTradable(ItemOf(id), Store().my_item->GetInfo(id).end_time); },
      .lookOf =
          [this](ItemID id) {
            const ItemInfo held = Store().my_item->GetInfo(id);
            const int selected = CountIn(dummyExchangeDict, id);
            return ExchangeItem::Look{held.count, selected, selected != 0, held.end_time};
          },
      .onTap = [this](ItemID id) { OpenItemExchangeWindow(id); },
  });
  UpdateWindow();
  // The place is held by reference until this callback runs, so it must live at least that long.
  z8Window->Open([this, &place] {
    if (HouseInfo().NeedIndoorTrainingTutorial() && MiniTutorialController::Instance()) OpenTutorial(place);
  });
}

void ItemExchangeWindow::OpenItemExchangeWindow(ItemID itemId) {
  // Ignores further taps while a count window is open, so two of them can't edit the selection at
  // once.
  if (object.GetInChildren<CountWindow>()) return;
  const auto decide = [=, this](int count) {
    dummyExchangeDict[itemId] = count;
    // Keeps the selection free of zeros. The exchange button tests only whether the map is empty,
    // and the tab badges count its ids, so a zero would show up in both.
    if (count == 0) dummyExchangeDict.erase(itemId);
    UpdateWindow();
  };
  Instantiate<CountWindow>(&object).Init(itemId, CountIn(dummyExchangeDict, itemId),
                                         GetTotalEn(dummyExchangeDict, itemId), {*this, decide});
}

// Has to run after each change of the selection, since the shelf, the button and the En text don't
// follow it by themselves.
void ItemExchangeWindow::UpdateWindow() {
  shelf->Redraw(IdsOf(dummyExchangeDict));
  SetUsable(*itemExchangeButton, !dummyExchangeDict.empty());
  exchangeEnText->SetText(GainText(dummyExchangeDict));
}

void ItemExchangeWindow::OnResetButton() {
  dummyExchangeDict.clear();
  UpdateWindow();
}

void ItemExchangeWindow::OnItemExchangeButton() {
  if (dummyExchangeDict.empty()) return;
  const Ref<Confirmation> window = Instantiate<Confirmation>(&object);
  window->Init(dummyExchangeDict, Confirmation::WinStatus::itemExchange,
               {*this, [=, this] { StartTask(Trade(window)); }});
}

Task<> ItemExchangeWindow::Trade(Ref<Confirmation> confirmation) {
  // Must be read before the request, because the result window shows the En from before and after
  // the trade.
  const int beforeEn = HeldEn();
  // If the request fails, the confirmation and the selection stay as they are, and the player can
  // press OK again.
  if (!co_await PostAndWait(ItemTradeAPI(dummyExchangeDict))) co_return;
  // The window may have been closed while the request was under way.
  if (confirmation) confirmation->OnCancelButton();
  // Refills the list first, so that used up items are gone when the reset below clears the
  // selection and redraws the cells and badges.
  shelf->Restock();
  OnResetButton();
  Instantiate<IndoorTrainingResultWindow>(&object).ExchangeInit(beforeEn, HeldEn(), {});
}

Task<> ItemExchangeWindow::Leave() {
  // While the tutorial is still due, its completion is reported first; if that fails, the window
  // stays open.
  if (HouseInfo().NeedIndoorTrainingTutorial() && !co_await IndoorTrainingPlaceController::ReportTutorial()) co_return;
  // The callback is taken out of the member before it runs, so leaving twice doesn't run it twice.
  std::exchange(closeCallback, {})();
  CloseAndDestroy(*z8Window, z8Window->object);
}

// Closing the last message acts like the back button, so the tutorial ends through Leave, which
// reports it and closes the window.
void ItemExchangeWindow::OpenTutorial(IndoorTrainingPlaceController& place) {
  place.ContinueTutorial(
      {{.serifu = "アイテムをポチッとすると\n交換するアイテムの個数の選択が\nできるからのう。",
        .show_curtain = false,
        .mini_pos = {-220, IfTall(-717.9, -583)},
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu =
            "室内修行場の説明は以上じゃ。\nでは、引き続きハッピー魔法舎ライフを\n存分に楽しむのじゃぞ～！　ばいばい！",
        .animation = MiniKyaraAnimation::win,
        .close_callback = {*this, [this] { OnBackButton(); }}}});
}

void ItemExchangeWindow::Describe(Description& d) {
  using T = ItemExchangeWindow;
  d.Members<&T::z8Window, &T::shelf, &T::itemExchangeButton, &T::exchangeEnText, &T::OnResetButton,
            &T::OnItemExchangeButton, &T::OnBackButton>();
}

}  // namespace Home
