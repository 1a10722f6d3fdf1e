/*
 * Runs the room's two confirmation windows, one for resetting the gauge and one for drinking the
 * droplet, with a few lookups shared by the room's code. The gauge window sends no request itself:
 * its owner sets an action for each button, and a tap passes on the chosen number of items. The
 * droplet window sends its own request and runs its callback when that has succeeded. The gauge
 * window is closed and opened again, while the droplet window is destroyed on closing.
 */
#include "room/wizard_room/room_windows.h"

#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/shops/item_shop.h"
#include "framework/controls/usable.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "room/magicalhouse/house.h"
#include "room/map/wizard_map_manager.h"
#include "shell/destinations.h"

using namespace Manager;
using namespace House;

static const KnownComponent<RikaidoWindow2> knownRikaidoWindow2;

const RoomCharaInfo::Info& House::RoomOf(CharaId chara) { return Store().room_chara_info->GetInfo(chara); }

// Names exist for icons 1 and 2; any other icon gives an empty text.
std::string_view House::CostumeName(int iconId) { return iconId == 1 ? "練習着" : iconId == 2 ? "寝間着" : ""; }

void House::ShowReleaseCondition(CharaId chara, int needed) {
  Dialog::Notice("開放条件", fmt::format("{}を\n{}回理解する", NameOf(chara), needed)).BlueTitle().Show();
}

// ---- gauge resets

void RikaidoWindowBase::SetButtonAction(int no, Callback<int> action) {
  // The check keeps the number within the arrays; an unknown one is ignored.
  if (IsButton(no)) actions[no] = std::move(action);
}

// Taps and look are set separately: the tutorial needs buttons that look usable but don't react.
void RikaidoWindowBase::SetButtonEnable(int no, bool isEnabled, bool isPlain) {
  if (!IsButton(no)) return;
  SetUsable(*buttons[no], isPlain);
  buttons[no]->SetTakesTaps(isEnabled);
}

void RikaidoWindowBase::OnTapButton(int no) {
  if (!IsButton(no)) return;
  const Callback<int> action = actions[no];  // a copy, because the action may replace itself
  // The confirm button passes the number of items, any other button -1.
  action(no == confirmBtnNo ? useItemCount : -1);
}

void RikaidoWindowBase::Close() { window->Close(); }

void RikaidoWindowBase::Describe(Description& d) {
  using T = RikaidoWindowBase;
  d.Members<&T::window, &T::buttons, &T::OnTapButton>();
}

void RikaidoWindow2::Open(bool isTutorial) {
  isRikaidoTutorial = isTutorial;
  frame->SetAnchoredPosition({0, isTutorial ? -170.f : 0});
  // Begins with one item at each opening, so a number chosen earlier isn't carried over.
  SetData(1);
  window->Open();
}

// Works out every figure and button state from the count, so a change of the count has to go
// through here. Holding 2 and using 1 leaves 1: plus and confirm are usable, minus isn't.
void RikaidoWindow2::SetData(int count) {
  useItemCount = count;
  const int held = HouseInfo().understanding_reset_count, left = held - count;
  detailText->SetText(fmt::format(
      "ゲージ更新アイテムを<color=#F85F97>{}</color>個使用して\n理解度ゲージを更新してもよろしいですか？", count));
  useItemCountText->SetText(std::to_string(count));
  const int raisesLeft = raisesPerPeriod - Store().room_chara_info->understanding_count_per_period;
  remainCount_now->SetText(std::to_string(raisesLeft));  // always 0, except in the tutorial
  remainCount_next->SetText(std::to_string(raisesLeft + count));
  useItemCount_now->SetText(std::to_string(held));
  // With none held, a count of 1 leaves -1; the text then shows a coloured 0, and the confirm
  // button is switched off below.
  useItemCount_next->SetText(left < 0 ? "<color=#ff1568>0</color>" : std::to_string(left));
  SetUsable(*minusImage, count > 1);
  // One more item must be left for a further step: holding 3 and using 3 leaves 0, so plus is off.
  SetUsable(*plusImage, count < raisesPerPeriod && left > 0);
  SetButtonEnable(confirmBtnNo, left >= 0, left >= 0);
}

void RikaidoWindow2::OnTapCurtain() {
  if (isRikaidoTutorial) return;
  AudioManager::Instance()->PlaySe(CommonSE::cancel);
  // Takes the same path as the cancel button, so whatever action is set there applies here too.
  OnTapButton(cancelBtnNo);
}

void RikaidoWindow2::Describe(Description& d) {
  using T = RikaidoWindow2;
  RikaidoWindowBase::Describe(d);
  d.Members<&T::frame, &T::detailText, &T::useItemCountText, &T::remainCount_now, &T::remainCount_next,
            &T::useItemCount_now, &T::useItemCount_next, &T::minusImage, &T::plusImage, &T::OnTapPlusMinusButton,
            &T::OnTapCurtain>();
}

// ---- the droplet

void DropletConfirmWindow::Init(CharaId chara, Callback<> onUsed) {
  charaId = chara;
  callback = std::move(onUsed);
  const int count = Held(ItemIds::droplet);
  ShowItemIcon(ItemIds::droplet, *iconParent);
  // Without a droplet, the panel about the lack replaces the confirmation.
  lackPanel->SetActive(count == 0);
  confirmPanel->SetActive(count > 0);
  detailText->SetText(
      fmt::format("長夜の雫を使用すると、\n{0}を<color=#ff1568>10回</color>理解できます。\n{0}に長夜の雫を使いますか？",
                  NameOf(chara)));
  currentItemCount->SetText(std::to_string(count));
  nextItemCount->SetText(std::to_string(count - 1));
  window->Open();
}

Task<> DropletConfirmWindow::Use() {
  // If the request fails, the window stays open and the callback doesn't run.
  if (co_await PostAndWait(UpUnderstandingWithItemAPI(charaId, ItemIds::droplet)))
    CloseAndDestroy(*window, window->object, callback);
}

void DropletConfirmWindow::OnShop() {
  Home::GoTo::NoteItemShop(int(Manager::ItemShopId::manaishi));
  // Captures a copy of the id and not the window, which may no longer exist when the player
  // returns from the shop.
  Home::GoTo::NoteWayBackFromShop([room = charaId] { WizardMapManager::Visit(room); });
  Store().homeScreenDisplayInfo->SetMenuScreen(Home::MenuScreenStatus::item_shop);
  SceneManager::Instance()->LoadScene("Home");
}

// Passes no callback, so closing this way doesn't start the tea.
void DropletConfirmWindow::Close() { CloseAndDestroy(*window, window->object); }

void DropletConfirmWindow::Describe(Description& d) {
  using T = DropletConfirmWindow;
  d.Members<&T::window, &T::detailText, &T::currentItemCount, &T::nextItemCount, &T::iconParent, &T::lackPanel,
            &T::confirmPanel, &T::OnOkButton, &T::OnShop, &T::Close>();
}
