/*
 * Shows the windows around a synthesis: confirming a shortening, the lack of mana stones, the
 * reveal of the results and their list. The confirmation only picks an item and reports it;
 * spending it is up to the caller. The reveal gets its items as an argument, while the list after
 * it reads the results from the store, which must stay filled until its callback runs. The windows
 * destroy their own objects, so callers don't keep them.
 */
#include "room/synthesis/synthesis_windows.h"

#include "data/items/my_item.h"
#include "data/shops/mana_shop.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/received_rewards.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/mana_stones.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/indoor_training_place.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace House;

namespace Home {

// ---- shortening

using Shortening = TimeShorteningConfirmWindow;

void Shortening::Init(TimeSpan remaining, Callback<ItemID> callback) {
  using ItemIds::freeManaIshi, ItemIds::paidManaIshi;
  confirmed = std::move(callback);
  // The item is chosen once, when the window opens, and OnOKButton() reports the same one, so the
  // player gets what the window showed.
  useItemID = TimeShorteningItem(*Store().my_item);
  const bool isStone = Util::IsManaStone(useItemID);
  // isSpent counts as 1 or 0. With 10 free and 5 paid stones and a free one to spend, row 1 reads
  // 10 and 9, row 2 reads 5 and 5. Row 0 is always reduced.
  const auto showRow = [this](int row, int held, bool isSpent) {
    beforeCounts[row]->SetText(Util::Get3DigitSring(held));
    afterCounts[row]->SetText(Util::Get3DigitSring(held - isSpent));
  };
  showRow(0, Spendable(isStone ? freeManaIshi : useItemID), true);
  showRow(1, Held(freeManaIshi), useItemID == freeManaIshi);
  showRow(2, Held(paidManaIshi), useItemID == paidManaIshi);
  manaIshiCountObj->SetActive(isStone);
  // Only the height changes, for the stone counts that were switched on above.
  if (isStone) windowRect->SetSize({windowRect->Size().x, 902});
  ShowItemIcon(useItemID, *iconParent);
  descriptionText->SetText(
      fmt::format("{}を{}個使用し、時間を短縮しますか？", Store().item_table->GetInfo(useItemID).name, 1));
  beforeTimeText->SetText(TimeText::HoursAndMinutes(remaining, "："));
  afterTimeText->SetText(TimeText::HoursAndMinutes({}, "："));
  z8Window->Open();
}

void Shortening::OnOKButton() {
  // The callback is taken out before it runs, so a second tap while the window closes can't report
  // the item twice. Cancelling closes the window without running it.
  std::exchange(confirmed, {})(useItemID);
  OnCancelButton();
}

void Shortening::OnCancelButton() { CloseAndDestroy(*z8Window, z8Window->object); }

void Shortening::OpenTransactionWebview() { Util::OpenLegalNotice(); }

void Shortening::Describe(Description& d) {
  using T = Shortening;
  d.Members<&T::z8Window, &T::windowRect, &T::iconParent, &T::manaIshiCountObj, &T::descriptionText, &T::beforeTimeText,
            &T::afterTimeText, &T::beforeCounts, &T::afterCounts, &T::OnOKButton, &T::OnCancelButton,
            &T::OpenTransactionWebview>();
}

void NoManaIshiConfirmWindow::Init(int useCount) {
  // The total and the split into kinds come from the same reading, so the two texts agree.
  const Stones held = HeldStones();
  descriptionText->SetText(fmt::format("マナ石が{}個不足しています\nマナ石を購入しますか？", useCount));
  myItemCountText->SetText(Util::Get3DigitSring(held.Total()));
  manaIshiCountText->SetText(Util::StoneSplit("#21abfb", held));
  useCountText->SetText(std::to_string(useCount));
  z8Window->Open();
}

void NoManaIshiConfirmWindow::GoToShop() {
  Store().OpenManaIshiShop(ManaShopTabType::Normal, false);
  Close();
}

void NoManaIshiConfirmWindow::Close() { CloseAndDestroy(*z8Window, z8Window->object); }

void NoManaIshiConfirmWindow::Describe(Description& d) {
  using T = NoManaIshiConfirmWindow;
  d.Members<&T::z8Window, &T::descriptionText, &T::myItemCountText, &T::manaIshiCountText, &T::useCountText,
            &T::GoToShop, &T::Close>();
}

// ---- the reveal

using Finish = SynthesisFinishAnimationController;

// For the rarities N to SSR.
constexpr Colour haloColours[] = {
    {1, 0.93f, 0.8f, 0.5f}, {0.6f, 0.82f, 1, 0.8f}, {1, 0.85f, 0.35f, 1}, {1, 0.62f, 0.85f, 1}};

Task<> Finish::Play(std::vector<ItemID> items) {
  // At most three results are revealed, though the result window lists them all.
  const int count = std::min(int(items.size()), 3);
  co_await FadeGroup(*thisCanvas, true);
  AudioManager::Instance()->PlaySe("item_synthetic_smork_se");
  // The reveals run side by side, each with its own delay. The wait below is 3.5, 4.5 or 5.5
  // seconds for one, two or three items, and the latest item appears after 3, so each has time to
  // be seen.
  for (int i = 0; i < count; ++i) StartTask(Reveal(items[i], i, count));
  co_await UnscaledSeconds(2.5 + count);
  // The fade isn't awaited: Play() ends here and the caller can open the next window while this
  // one disappears. The object must live until the fade is complete, so it is destroyed there.
  FadeTo(*thisCanvas, 0, 0.2).OnComplete([this] { Destroy(object); });
}

Task<> Finish::Reveal(ItemID item, int index, int count) {
  const Rarity rarity = Store().item_table->GetInfo(item).rarity;
  const float spacing = count == 2 ? 320 : 230;
  Object& place = Object::Create("Result", &object);
  // Centres the row: two items stand at x = -160 and 160, three at -230, 0 and 230, a single one
  // at 0.
  place.SetLocalPosition({(float(index) - float(count - 1) / 2) * spacing, 260, 0});
  // Split into two waits so that the glitter gets exactly the last second. Other rarities wait
  // just as long without it.
  co_await UnscaledSeconds(RevealTime(index, count, rarity) - 1);
  if (rarity == Rarity::ssr) Instantiate(*rareGlitter, &place);
  co_await UnscaledSeconds(1);
  Instantiate(*burst, &place);
  Object& halo = Instantiate(*rarityHalo, &place);
  // Rarities 1 to 4 use entries 0 to 3. The clamp gives values outside that range the nearest
  // colour instead of reading past the array.
  halo.Get<Image>()->SetColour(haloColours[std::clamp(int(rarity), 1, 4) - 1]);
  RotateTo(halo, -90.f, 4).SetEase(Ease::Linear);
  Object& icon = ShowItemIcon(item, place).object;
  icon.SetLocalScale(0.01f);
  ScaleTo(icon, 1.4f, 0.35).SetEase(Ease::OutBack);
  // The sound comes shortly before the icon has finished growing, which takes 0.35 seconds.
  co_await UnscaledSeconds(0.27);
  AudioManager::Instance()->PlaySe("item_synthetic_result_se");
}

void Finish::Describe(Description& d) {
  d.Members<&Finish::thisCanvas, &Finish::rareGlitter, &Finish::burst, &Finish::rarityHalo>();
}

// ---- the result

void GetSynthesisItemSlot::Init(const SynthesisResultItemInfo::Info& info) {
  ShowItemIcon(info.item_id, *iconParent);
  itemNameText->SetText(
      fmt::format("{}　<color=#f363b3>{}</color>個", Store().item_table->GetInfo(info.item_id).name, info.count));
  omakeObj->SetActive(info.bonus_flag);
}

void GetSynthesisItemSlot::Describe(Description& d) {
  using T = GetSynthesisItemSlot;
  d.Members<&T::iconParent, &T::omakeObj, &T::itemNameText>();
}

void ItemSynthesisResultWindow::Init(Callback<> callback) {
  constexpr float rowHeight = 150;
  closeCallback = std::move(callback);
  const auto& results = Store().synthesis_result_item_info->GetInfoList();
  for (const auto& result : results) Instantiate<GetSynthesisItemSlot>(slotParent.Get()).Init(result);
  // The frame grows by one row per result, so three results add 450 to the height it was designed
  // with.
  frame->SetSize(frame->Size() + Vec2{0, rowHeight * float(results.size())});
  z8Window->Open();
}

void ItemSynthesisResultWindow::OnOKButton() {
  const SynthesisResultItemInfo& result = *Store().synthesis_result_item_info;
  // Taken out of the window because it may run after the window is gone, when a dialog is closed.
  // It clears the result list, so the checks on result have to come before it.
  const Callback<> then = std::exchange(closeCallback, {});
  if (result.IsItemMax())
    Dialog("確認", ReceivedRewards::OverflowNotice()).Button("OK", Dialog::pink, then).Show();
  else if (result.HasExpiredItem())
    Dialog::Notice("確認", "受け取り期限を超えたアイテムが\n削除されました", then).Show();
  else
    then();
  // Doesn't wait for a dialog opened above. If items both overflowed and expired, only the
  // overflow is announced.
  CloseAndDestroy(*z8Window, z8Window->object);
}

void ItemSynthesisResultWindow::Describe(Description& d) {
  using T = ItemSynthesisResultWindow;
  d.Members<&T::z8Window, &T::frame, &T::slotParent, &T::OnOKButton>();
}

}  // namespace Home
