/*
 * Runs two purchase windows: one unlocks a single voice for tickets, the other buys the pack that
 * a voice belongs to. Each compares the held tickets with the price when it opens, and sends its
 * request when the player confirms. The request's callback then opens a notice and sees to it that
 * the list behind learns of the purchase.
 */
#include "room/phonograph/voice_buy_windows.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/voices/phonograph.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "net/shop_api.h"
#include "popup/popup_manager.h"
#include "resources/dialogs.h"
#include "resources/show_sprite.h"
#include "room/phonograph/phonograph_rules.h"
#include "room/phonograph/voice_list.h"
#include "shell/phonograph_entrance.h"
#include "util/text.h"

using namespace Manager;
using ItemIds::voiceTicket;
using Util::Get3DigitSring;

static int HeldTickets() { return Held(voiceTicket); }

static std::string BeforeAndAfter(int cost) {
  // The result stops at 0: with 8 tickets a cost of 5 shows 8 → 3, but with 3 tickets it shows 3 →
  // 0.
  return fmt::format("{}  →  {}", Get3DigitSring(HeldTickets()),
                     StringExtension::ToRed(Get3DigitSring(std::max(0, HeldTickets() - cost))));
}

// ---- one voice

void VoiceBuyWindow::Init(PhonographId voice, Callback<> onUnlocked) {
  id = voice;
  callback = std::move(onUnlocked);
  const int cost = Store().phonographVoiceTable->GetInfo(id).ticket_count;
  const bool canPay = HeldTickets() >= cost;
  Store().GetSingleRewardItem({.type = RewardType::item, .id = int(voiceTicket)}, itemParent.Get(), {}).DisableCount();
  // Exactly one of the two layouts is active, and the texts below follow the same condition.
  offer->SetActive(canPay);
  shortage->SetActive(!canPay);
  titleText->SetText(canPay ? "ボイス開放" : "チケット不足");
  detailText->SetText(canPay ? BeforeAndAfter(cost) : Get3DigitSring(HeldTickets()));
  confirmText->SetText(canPay ? "ボイス開放チケットを" + Get3DigitSring(cost) + "枚使用して\nこのボイスを開放しますか？"
                              : "<color=#ff1568>ボイス開放チケットが足りません\n</color>"
                                "開放にはボイス開放チケットが<color=#ff1568>" +
                                    Get3DigitSring(cost) + "枚</color>必要です。");
  window->Open();
}

void VoiceBuyWindow::OnOkButto() {
  const auto finish = [this] {
    // The notice receives the closing of this window as its callback, while the list is told of
    // the unlocked voice at once.
    BuyWin::OpenBuyWin({*this, [this] { Close(); }});
    callback();
  };
  ApiManager::Instance()->Post(phonographUnlockVoice(int(id)), {*this, finish});
}

void VoiceBuyWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = VoiceBuyWindow;
  d.Members<&T::itemParent, &T::offer, &T::shortage, &T::titleText, &T::confirmText, &T::detailText, &T::OnOkButto>();
}

// ---- a pack

void PackVoiceBuyWindow::Init(PhonographId id, bool fromShop, Callback<> onBought, Callback<> onClosed) {
  isItemShop = fromShop;
  apiCallback = std::move(onBought);
  closeCallback = std::move(onClosed);
  // The voice leads to its pack, and the pack's id is also the id of the shop's item.
  const RewardGroup& pack = Store().reward_group_table->GetPhonographReward(id);
  set = Store().item_shop_table->GetInfo(pack.id);
  titleText->SetText(set.name);
  priceText->SetText(Get3DigitSring(set.price));
  detailText->SetText(BeforeAndAfter(set.price));
  ShowSprite(*itemIcon, fmt::format("item_shop_set_icon_{0}", int(set.id)));
  ShowSprite(*ticketImage, Store().GetItemSpriteFileName(voiceTicket));
  // An item without a cost entry is masked too, because OnOkButto reads the first entry and needs
  // one to be there.
  okButtonMask->SetActive(HeldTickets() < set.price || set.cost_item.empty());

  Phonograph::Ids voices;
  for (const RewardInfo& reward : pack.info) voices.push_back(PhonographId(reward.id));
  contentLoop->Init(std::move(voices));
  window->Open();
}

void PackVoiceBuyWindow::OnOkButto() {
  // Uses the values kept since Init, so the price sent is the one that the player saw.
  ApiManager::Instance()->Post(ItemBuyApi(set.id, 1, set.cost_item.at(0), set.price), {*this, [this] { OnBought(); }});
}

void PackVoiceBuyWindow::OnBought() {
  PopupManager::Instance()->PushPopup();
  // A purchase in the shop gets a notice that can lead on to the phonograph. In both cases the
  // notice receives apiCallback, and this window closes without waiting for it.
  if (isItemShop)
    BuyWin::OpenBuyWinGoToPhonograph(apiCallback, [] { Phonograph::GoThere(); });
  else
    BuyWin::OpenBuyWin(apiCallback);
  Close();
}

void PackVoiceBuyWindow::Close() {
  window->Close([this] {
    // Runs however the window is closed, with or without a purchase, and before Destroy, because
    // the callback is a field of this object.
    closeCallback();
    Destroy(object);
  });
}

void PackVoiceBuyWindow::Describe(Description& d) {
  using T = PackVoiceBuyWindow;
  d.Members<&T::window, &T::contentLoop, &T::itemIcon, &T::ticketImage, &T::titleText, &T::priceText, &T::detailText,
            &T::okButtonMask, &T::OnOkButto, &T::Close>();
}
