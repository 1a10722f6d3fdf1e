/*
 * Fills the confirmation window from a quote of the price, then acts on the player's answer. Init
 * takes the quote once and chooses between the question and the shortage of mana stones; a
 * shortage on any other tab ends in a notice, and the window never opens. The texts, the balance
 * and GachaOK all read that same quote, so what the button does matches what the window showed.
 * GachaOK then leads to the shop, a warning about too many cards, an error or the draw itself.
 */
#include "gacha/lobby/gacha_confirm_controller.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "data/shops/mana_shop.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "gacha/gacha_screen_controller.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/help.h"
#include "resources/icons.h"
#include "resources/mana_stones.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;
using namespace GachaLobby;
using IntExtension::ToSeparate;

// ---- filling

void GachaConfirmController::Init(GachaId gacha, GachaButtonId button) {
  gacha_id = gacha;
  button_id = button;
  gacha_tab = Store().gacha_table->GetInfo(gacha).gacha_tab;
  const GachaInfo::Info& offer = Store().gacha_info->GetSingleGachaButton(gacha, button);
  hasPriorityCostItem = GachaInfo::IsPriorityCostItem(offer);
  // Must be set before the check below, because ItemName and IsEnough depend on it.
  quote = QuoteOf(offer);

  if (!quote.IsEnough() && gacha_tab != GachaTab::mana_ishi) {
    Dialog::Notice(ItemName() + "不足", ItemName() + "が不足しています").Show();
    // The window has not been opened yet, so its object is destroyed instead of closed.
    return Destroy(object);
  }
  for (const auto& icon : itemIcons) ShowSprite(*icon, Icons::OfItem(quote.item));
  enoughParts->SetActive(quote.IsEnough());
  shortageParts->SetActive(!quote.IsEnough());
  quote.IsEnough() ? ShowQuestion() : ShowShortage();
  // The texts and visible parts have just changed, so the layout is brought up to date before the
  // window appears.
  LayoutNow();
  window->Open();
}

std::string GachaConfirmController::ItemName() const {
  // Both kinds of mana stones have fixed names here. The free item is called simply マナ石, because
  // paid stones can be spent for it too.
  if (quote.item == ItemIds::paidManaIshi) return "有償マナ石";
  return quote.item == ItemIds::freeManaIshi ? "マナ石" : Store().item_table->GetInfo(quote.item).name;
}

std::string_view GachaConfirmController::Unit() const {
  // A special item is counted in 個 on every tab, so this check comes before the one for tickets.
  if (hasPriorityCostItem || gacha_tab == GachaTab::mana_ishi) return "個";
  return gacha_tab == GachaTab::ticket || gacha_tab == GachaTab::selective ? "枚" : "pt";
}

void GachaConfirmController::ShowQuestion() {
  // The name of a mana stone stays on one line with the number; other names get a line of their
  // own. At a cost of 0 the whole price is left out below.
  const std::string price =
      fmt::format("{}{}を{}{}使用して\n", ItemName(), Util::IsManaStone(quote.item) ? "" : "\n", quote.cost, Unit());
  descriptionText->SetText(fmt::format("\n{}{}\nを引きますが、よろしいですか？", quote.cost == 0 ? "" : price,
                                       Store().gacha_button_table->GetSingleGachaButton(gacha_id, button_id).name));
  transactionButton->SetActive(Util::IsManaStone(quote.item));
  descriptionRed->SetActive(quote.item == ItemIds::freeManaIshi);
  ShowBalance();
  ShowPeriod();
}

// Runs only when the quote is enough.
void GachaConfirmController::ShowBalance() {
  if (quote.item == ItemIds::paidManaIshi) shojiItemText->SetText("有償マナ石所持数");
  shojiItemCount->SetText(ToSeparate(quote.held));
  ItemCountAfterGacha->SetText(ToSeparate(quote.held - quote.cost));
  yushoMushoBeforeAfterObj->SetActive(quote.item == ItemIds::freeManaIshi);
  // This split has a meaning only if the cost is in stones. For a ticket, quote.cost counts
  // tickets, but yushoMushoBeforeAfterObj is hidden then.
  const Stones held = HeldStones(), after = held.SpendFreeFirst(quote.cost);
  yushoBeforeText->SetText(ToSeparate(held.paid));
  yushoAfterText->SetText(ToSeparate(after.paid));
  mushoBeforeText->SetText(ToSeparate(held.free));
  mushoAfterText->SetText(ToSeparate(after.free));
}

void GachaConfirmController::ShowPeriod() {
  constexpr std::string_view form = "yyyy/MM/dd HH:mm";
  const PlayerMainInfo& player = *Store().main_info;
  // DateTime::Min stands for a missing date: without an end the period is hidden, and without a
  // start the text begins with 〜.
  const auto [start, end] = PeriodOf(Store().gacha_table->GetInfo(gacha_id), player.GetPlayerBirthday());
  const bool isForBeginners = gacha_id == beginnersGacha;
  offerPeriodnObj->SetActive(isForBeginners || end != DateTime::Min);
  // The beginners' draw ends relative to the player's first day. Only the date is calculated; the
  // time is fixed text.
  offerPeriodnText->SetText(isForBeginners
                                ? player.play_start_day.AddDays(beginnersGachaDays).ToText("yyyy/MM/dd") + " 03:59 まで"
                                : (start == DateTime::Min ? "" : start.ToText(form) + " ") + "〜 " + end.ToText(form));
}

// Reached only on the mana_ishi tab, since Init has already turned away the others. With 120 held
// and a cost of 300, the text says that 180 are missing.
void GachaConfirmController::ShowShortage() {
  const bool isPaidOnly = quote.item == ItemIds::paidManaIshi;
  titleText->SetText(ItemName() + "不足");
  titleText->SetColour({1, 0.08f, 0.41f});
  descriptionText->SetText(
      fmt::format("\n{}が{}{}不足しています\nマナ石を購入しますか？", ItemName(), quote.cost - quote.held, Unit()));
  shortageShojiItemText->SetText(isPaidOnly ? "有償マナ石所持数" : "マナ石所持数");
  shortageYushoMusho->object.SetActive(!isPaidOnly);
  shortageYushoMusho->SetText(Util::StoneSplit("#21abfb", HeldStones()));
  shortageShojiItemTextCount->SetText(ToSeparate(quote.held));
  shortageNeedItemCountAfterGacha->SetText(ToSeparate(quote.cost));
  // The same button runs GachaOK, whose first branch opens the shop for this quote.
  OKButtonText->SetText("ショップへ");
}

// ---- buttons

void GachaConfirmController::GachaOK() {
  // The checks run in order, and the first that applies decides. Every branch closes the window
  // except the one that shows the error, which returns early.
  DataManager& store = Store();
  const GachaInfo& draws = *store.gacha_info;
  const int cardLimit = CardLimitOfDraws(store.main_info->max_character_cards, store.global_info->MAX_HasCard);
  if (!quote.IsEnough()) {
    store.OpenManaIshiShop(Home::ManaShopTabType::Normal, false);
    AudioManager::Instance()->PlaySe(CommonSE::enter);
  } else if (store.my_card->GetCardCount() >= cardLimit) {
    ShowCardAlertWindow();
    AudioManager::Instance()->PlaySe(CommonSE::tap);
  } else if (draws.isLotterryRewardTime(gacha_id, button_id) != draws.isOpenLottery(gacha_id, button_id)) {
    return ErrorManager::Instance()->DataUpdateWin();
  } else {
    // The item is passed twice when it is a special one; for the usual price the last argument is
    // none.
    GachaScreenController::Instance()->CALL_GACHA_API(gacha_id, button_id, quote.item,
                                                      hasPriorityCostItem ? quote.item : ItemID::none);
  }
  Close();
}

// Uses nothing of this window, which closes right after the dialog is shown.
void GachaConfirmController::ShowCardAlertWindow() {
  Dialog("確認", "育成カードの所持枚数が上限に達しています\n育成カードのお別れ、または成長を行なってください")
      .Button("OK", Dialog::pink)
      .Show();
}

void GachaConfirmController::OnTransactionButton() { Util::OpenLegalNotice(); }

void GachaConfirmController::Describe(Description& d) {
  using T = GachaConfirmController;
  // This method hides the one of the base class, so the base's members have to be described
  // explicitly.
  PassingWindow::Describe(d);
  d.Members<&T::titleText, &T::descriptionText, &T::OKButtonText, &T::enoughParts, &T::shortageParts, &T::itemIcons,
            &T::shojiItemText, &T::shojiItemCount, &T::ItemCountAfterGacha, &T::yushoMushoBeforeAfterObj,
            &T::descriptionRed, &T::transactionButton, &T::offerPeriodnObj, &T::yushoBeforeText, &T::yushoAfterText,
            &T::mushoBeforeText, &T::mushoAfterText, &T::offerPeriodnText, &T::shortageShojiItemText,
            &T::shortageShojiItemTextCount, &T::shortageYushoMusho, &T::shortageNeedItemCountAfterGacha, &T::GachaOK,
            &T::OnTransactionButton>();
}
