/*
 * Leads the player from a list of held items and stones through a confirmation to the result.
 * TPInit or MPInit sets the kind and the maximum, then ItemCreate builds the list. Choosing a row
 * stores actual_item and the held count, and ShowConfirmation completes the plan from which the
 * texts, limits and requests are calculated. Each window opens from the closing callback of the
 * one before it. The Features functions and the plus buttons of the home screen are the ways in.
 */
#include "home/shop/stamina/stamina_recovery.h"

#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "data/shops/mana_shop.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "home/shop/item_reward_table.h"
#include "home/shop/mana/mana_shop_controller.h"
#include "home/shop/shop_widgets.h"
#include "net/api_manager.h"
#include "net/api_request.h"
#include "net/shop_api.h"
#include "resources/mana_stones.h"
#include "shell/home_scene_controller.h"
#include "shell/stamina.h"
#include "util/features.h"
#include "util/text.h"

using namespace Manager;
using namespace Shop;

// Both ends are included. ItemCreate uses this as a sort key to move these items behind the
// others.
static bool IsStandingItem(ItemID id) { return int(id) >= 4 && int(id) <= 9; }
static void OpenStoneShop() { Store().OpenManaIshiShop(Home::ManaShopTabType::Normal, false); }

// DateTime::Min stands for no time limit. The label is then hidden, so the text set below doesn't
// matter.
static void SetLimitTime(Text& label, ItemID id) {
  const DateTime end = Store().my_item->GetInfo(id).end_time;
  label.object.SetActive(end != DateTime::Min);
  label.SetText("使用期限：" + end.ToText("M/d HH:mm") + " まで");
}

// ---- the list

void RecoveryItem::Init(ItemID id, std::string name, std::string effect, int itemCount, Callback<> use) {
  this->use = std::move(use);
  icon->ShowItem(id);
  itemName->SetText(std::move(name));
  description->SetText(std::move(effect));
  itemCountText->SetText(fmt::format("{}個所持", itemCount));
  SetLimitTime(*limit_date, id);
}

void RecoveryItem::Describe(Description& d) {
  using T = RecoveryItem;
  d.Members<&T::icon, &T::itemName, &T::itemCountText, &T::description, &T::limit_date, &T::UseButton>();
}

void StaminaRecovery::TPInit(Callback<> callback) {
  this->callback = std::move(callback);
  win_type = Type::TP;
  plan.maximum = Store().main_info->tp_max_val;
  ItemCreate(ItemType::tp_recover);
}

void StaminaRecovery::MPInit(Callback<> callback) {
  this->callback = std::move(callback);
  win_type = Type::MP;
  plan.maximum = Store().global_info->Default_MP;
  ItemCreate(ItemType::mp_recover);
}

// If there is nothing to recover with, TPInit already destroys the new component, so it must not
// be used after this call.
void Features::OpenTpRecovery(Object& parent, Callback<> onRecovered) {
  Instantiate<StaminaRecovery>(&parent).TPInit(std::move(onRecovered));
}

void Features::OpenMpRecovery(Object& parent, Callback<> onRecovered) {
  Instantiate<StaminaRecovery>(&parent).MPInit(std::move(onRecovered));
}

// Returns null after a short message if the points are full, so whoever uses the result of
// TPPlusButton or MPPlusButton has to check it.
static StaminaRecovery* OpenInHome(StaminaKind kind) {
  if (RecoverStored(kind).IsFull()) {
    HomeSceneController::WindowDisPlay(kind == StaminaKind::TP ? "TPがいっぱいです" : "MPがいっぱいです");
    return nullptr;
  }
  StaminaRecovery& recovery = Instantiate<StaminaRecovery>(HomeSceneController::Instance()->ScreenRect.Get());
  // In front of popups such as the start of automatic training, which stays open when TP are short.
  constexpr int abovePopups = 20;
  recovery.object.Add<Canvas>().SetOrder(abovePopups);
  kind == StaminaKind::TP ? recovery.TPInit() : recovery.MPInit();
  return &recovery;
}

StaminaRecovery* HomeSceneController::TPPlusButton() { return OpenInHome(StaminaKind::TP); }
StaminaRecovery* HomeSceneController::MPPlusButton() { return OpenInHome(StaminaKind::MP); }

void StaminaRecovery::ItemCreate(ItemType type) {
  windowTitleText->SetText(TypeName() + "回復");
  std::vector<ItemInfo> held = Store().my_item->GetItemByType(type);
  // False sorts before true, and the stable sort keeps the order within both groups: ids 12, 5,
  // 20, 4 become 12, 20, 5, 4.
  std::ranges::stable_sort(held, {}, [](const ItemInfo& item) { return IsStandingItem(item.id); });
  for (const ItemInfo& item : held)
    if (item.count >= 1) AddItemRow(item.id);
  // A single stone is enough for the row, even if a recovery costs more. ChooseStones checks the
  // price and offers the shop.
  if (HeldStones().Total() > 0) AddStoneRow();

  // Without any row the list never opens. The dialog uses nothing of this component, so it can
  // outlive the Destroy that follows.
  if (!recoveryItemParent->Children().empty()) return listWindow->Open();
  CreateGoToShopWin();
  Destroy(object);
}

void StaminaRecovery::AddItemRow(ItemID id) {
  // A copy, because the row's callback keeps it until the player taps. The count is likewise the
  // one from when the list was built.
  const ItemTable::Info item = Store().item_table->GetInfo(id);
  const int count = Held(id);
  Instantiate<RecoveryItem>(recoveryItemParent.Get())
      .Init(id, item.name, item.effect_description, count,
            {*this, [=, this] { ExceptManaTPConfirmInit(item, count); }});
}

void StaminaRecovery::AddStoneRow() {
  const std::string effect =
      IsTP() ? "TPを全回復する"
             : fmt::format("MPを回復する\n<size=16>（マナ石{}個につき1MPを回復）</size>", StoneCost());
  RecoveryItem& row = Instantiate<RecoveryItem>(recoveryItemParent.Get());
  row.object.SetName("Stones");
  row.Init(ItemIds::freeManaIshi, fmt::format("マナ石{}個", StoneCost()), effect, HeldStones().Total(),
           {*this, [this] { ChooseStones(); }});
}

int StaminaRecovery::StoneCost() const {
  return IsTP() ? Store().global_info->NeedMana_Recovery_TP : Store().global_info->NeedMana_Recovery_MP;
}

void StaminaRecovery::ChooseStones() {
  const int held = HeldStones().Total();
  if (held < StoneCost()) return ShortageWindowOpen();
  // The id of the free stones represents all stones here: UsesStones recognizes it, while the
  // count covers the total held.
  actual_item = Store().item_table->GetInfo(ItemIds::freeManaIshi);
  actual_item_posses_count = held;
  // TP are refilled completely in one step, so only MP needs the choice of an amount.
  listWindow->Close([this] { IsTP() ? ManaTPConfirmInit() : SetSelectCountWindowInfo(); });
}

void StaminaRecovery::CreateGoToShopWin() {
  Dialog("確認", TypeName() + "回復に必要なアイテムが不足しています")
      .Button("閉じる", Dialog::white)
      .Button("ショップへ", Dialog::pink, OpenStoneShop)
      .ClosesWith(1)
      .Show();
}

void StaminaRecovery::ShortageWindowOpen() {
  // The list stays open behind the dialog, so cancelling returns to it. Going to the shop closes
  // the list first, then destroys this component and opens the shop.
  const auto goToShop = [this] {
    listWindow->Close([this] {
      Destroy(object);
      OpenStoneShop();
    });
  };
  Dialog("", "マナ石が不足しています。\nマナ石を購入しますか？")
      .Button("キャンセル", Dialog::blue)
      .Sound(CommonSE::cancel)
      .Button("ショップへ", Dialog::pink, {*this, goToShop})
      .Sound(CommonSE::enter)
      .ClosesWith(1)
      .Show();
}

// ---- the confirmation

bool StaminaRecovery::UsesStones() const { return Util::IsManaStone(actual_item.id); }

// Sets neither the kind nor the maximum, so TPInit or MPInit must have run before, also when this
// is called from outside.
void StaminaRecovery::ExceptManaTPConfirmInit(const ItemTable::Info& item_info, int maxUseItemCount) {
  actual_item = item_info;
  actual_item_posses_count = maxUseItemCount;
  listWindow->Close([this] { SetSelectCountWindowInfo(); });
}

// The entire maximum counts as one unit, since a full recovery is bought once and has no count.
void StaminaRecovery::ManaTPConfirmInit() { ShowConfirmation(float(plan.maximum)); }

void StaminaRecovery::SetSelectCountWindowInfo() {
  // Spent counts one stone per unit, which fits only a price of 1. For any other price this passes
  // 0, which ShowConfirmation refuses.
  if (UsesStones()) return ShowConfirmation(StoneCost() == 1 ? 1 : 0);
  const auto& effects = Store().item_effect_table->GetInfo(actual_item.id);
  // An item without effects gets 0 and is refused as well. For MP the fraction is dropped: 2.7
  // gives 2 per item, and 0.6 gives 0, so that item can't be used.
  const float value = effects.empty() ? 0 : effects[0].effect_value;
  ShowConfirmation(IsTP() ? TpPerItem(value, plan.maximum) : std::trunc(value));
}

void StaminaRecovery::ShowConfirmation(float recoverPoint) {
  // The list has already closed at this point. It must be reopened, or the component destroyed if
  // checkFlg is set, or else nothing would remain on the screen.
  if (recoverPoint < 1) {
    Dialog::Notice("確認", "このアイテムでは" + TypeName() + "を回復できません").Show();
    return checkFlg ? Destroy(object) : listWindow->Open();
  }
  plan.perUnit = recoverPoint;
  confirmWindowTitleText->SetText(TypeName() + "回復");
  itemIcon->ShowItem(actual_item.id);
  SetLimitTime(*limit_date, actual_item.id);
  // A full recovery has no count to choose. Items for TP have only plus and minus, while MP also
  // has reset and maximum.
  ItemCountParent->SetActive(!IsFullRecovery());
  reset_button->object.SetActive(!IsTP());
  max_button->object.SetActive(!IsTP());
  ManastoneChange->SetActive(UsesStones());
  transactionButton->SetActive(UsesStones());
  // Needs perUnit from above, and runs before the window opens so that it appears with its texts
  // and buttons up to date.
  ChangeItemCount(1);
  confirmWindow->Open();
}

// Updates the confirmation when the app resumes. While a request is running, leaves it unchanged until the reply.
void StaminaRecovery::OnAppPause(bool paused) {
  if (!paused && confirmWindow->object.IsActive() && !ApiRequest::IsAnyOpen()) ChangeItemCount(acutal_use_item_count);
}

// Every change of the count passes through here, so the stored count, the texts and the buttons
// agree. The requested count may be out of range: if the limit is 3, asking for 4 gives 3, with
// plus and maximum disabled and minus and reset enabled.
void StaminaRecovery::ChangeItemCount(int count) {
  // Points may have risen since the last call, which can lower the limit and with it the chosen
  // count.
  plan.current = PointsNow();
  // The limit is at least 1 even if no unit fits, because std::clamp needs an upper bound that is
  // not below the lower one.
  usable_max_item_count = IsFullRecovery() ? 1 : std::max(1, plan.MostUnits(actual_item_posses_count));
  acutal_use_item_count = count = std::clamp(count, 1, usable_max_item_count);
  useItemCountText->SetText(std::to_string(count));
  descriptionText->SetText(
      IsFullRecovery()
          ? fmt::format("マナ石を{}個使用してTPを全回復しますか？", StoneCost())
          : fmt::format("{}を<color=#ff1568>{}</color>個使用して\n{}を<color=#ff1568>{}</color>回復しますか？",
                        UsesStones() ? "マナ石" : actual_item.name, count, TypeName(), plan.Gain(count)));
  ShowForecast(*pointChange, *itemChange);
  correntManaStoneText->SetText(Util::StoneSplit("#21abfb", HeldStones()));
  nextManaStoneText->SetText(Util::StoneSplit("#ff1568", HeldStones().SpendFreeFirst(Spent())));
  for (const auto& button : {plus_button, max_button}) SetUsable(*button, count < usable_max_item_count);
  for (const auto& button : {minus_button, reset_button}) SetUsable(*button, count > 1);
}

// Serves both the confirmation and the result. The held count stays as it was before the request,
// so with 7 held and 2 spent both windows show 7 and 5. A full recovery subtracts the price in
// stones instead of the count.
void StaminaRecovery::ShowForecast(ItemRewardTable& points, ItemRewardTable& items) const {
  points.SetLabel(IsTP() ? "<size=24><color=#0cbb4e>TP</color></size>" : "<size=24><color=#d55999>MP</color></size>");
  points.Show(plan.current, plan.current + plan.Gain(acutal_use_item_count));
  items.SetLabel("所持数");
  items.ShowIcon(actual_item.id);
  items.Show(actual_item_posses_count, actual_item_posses_count - Spent());
}

int StaminaRecovery::PointsNow() const { return RecoverStored(IsTP() ? StaminaKind::TP : StaminaKind::MP).points; }

void StaminaRecovery::ConfirmOKButton() {
  // Read again, since points may have risen while the window was open and made the recovery
  // pointless.
  const int now = plan.current = PointsNow();
  const int maximum = IsTP() ? Store().main_info->tp_max_val : plan.maximum;
  // TP above the maximum get their own message. With a maximum of 100, 101 stops here, 100 stops
  // at the next check, and 99 sends the request. MP have only the next check.
  if (IsTP() && now > maximum)
    return Dialog::Notice("確認", "TP最大値が上限に達しているため\n最大値を上げることができませんでした").Show();
  if (now >= maximum) return Dialog::Notice("確認", IsTP() ? "TPがいっぱいです" : "MPがいっぱいです").Show();

  // The request takes one of three forms: a flag for a full recovery, the points to gain for MP
  // from stones, or an item with its count.
  const StaminaRecoverApi request = IsFullRecovery() ? StaminaRecoverApi(true)
                                    : UsesStones()   ? StaminaRecoverApi(plan.Gain(acutal_use_item_count))
                                                     : StaminaRecoverApi(actual_item.id, acutal_use_item_count);
  // The confirmation stays open while the request runs, and ShowResult closes it.
  ApiManager::Instance()->Post(request, {*this, [this] { ShowResult(); }});
}

// Runs after a successful request, when the store has the new points. If these are 50 and the gain
// is 30, the result shows a rise from 20 to 50.
void StaminaRecovery::ShowResult() {
  Features::RefreshStaminaGauges();
  Home::RefreshHome();
  // Calculated from the new points, since the reply to a retry may contain a recovery that the server made earlier.
  plan.current = PointsNow() - plan.Gain(acutal_use_item_count);
  afterDescriptionText->SetText(
      fmt::format("{}を<color=#ff1568>{}</color>回復しました！", TypeName(), plan.Gain(acutal_use_item_count)));
  ShowForecast(*afterPointChange, *afterItemChange);
  confirmWindow->Close([this] { resultWindow->Open(); });
}

void StaminaRecovery::OnTransactionButton() { Util::OpenLegalNotice(); }

// ---- leaving

void StaminaRecovery::RecoveryCloseButton() { CloseAndDestroy(*listWindow, object); }

void StaminaRecovery::ConfirmCancelButton() {
  // With checkFlg the player didn't come from the list, so cancelling ends everything.
  confirmWindow->Close([this] { checkFlg ? Destroy(object) : listWindow->Open(); });
}

void StaminaRecovery::FinishOKButton() {
  // Emptying the member first means that a second tap while the window closes can't run the
  // callback again. The home screen passes no callback, so this relies on an empty one doing
  // nothing. It runs before the component is destroyed.
  std::exchange(callback, {})();
  CloseAndDestroy(*resultWindow, object);
}

void StaminaRecovery::Describe(Description& d) {
  using T = StaminaRecovery;
  d.Members<&T::listWindow, &T::confirmWindow, &T::resultWindow, &T::windowTitleText, &T::confirmWindowTitleText,
            &T::descriptionText, &T::limit_date, &T::useItemCountText, &T::correntManaStoneText, &T::nextManaStoneText,
            &T::afterDescriptionText, &T::recoveryItemParent, &T::ItemCountParent, &T::ManastoneChange,
            &T::transactionButton, &T::itemIcon, &T::plus_button, &T::minus_button, &T::reset_button, &T::max_button,
            &T::pointChange, &T::itemChange, &T::afterPointChange, &T::afterItemChange>();
  d.Members<&T::PlusButton, &T::MinusButton, &T::ResetButton, &T::MaxButton, &T::ConfirmOKButton,
            &T::OnTransactionButton, &T::RecoveryCloseButton, &T::ConfirmCancelButton, &T::FinishOKButton>();
}
