/*
 * Sells additional slots in steps, for one of two kinds of card that Open selects through is_card.
 * Open notes the present slot count and the steps still possible; after that, a change of the
 * amount goes through CliCkPlusMinButton to SetManaIshiCount, which recomputes price, preview and
 * buttons from up_count. Expand posts the chosen steps, and a successful answer leads to
 * OpenResultWin, which sets the noted count against the one now in the store.
 */
#include "cards/training/sale/card_expand_win.h"

#include "cards/training/model/card_rules.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/card_api.h"
#include "resources/mana_stones.h"
#include "util/text.h"

namespace party {

using namespace Manager;
using Util::Get3DigitSring;

int CardExpandWin::Slots() const {
  return is_card ? Store().main_info->max_character_cards : Store().main_info->max_mission_characters;
}

void CardExpandWin::Open(bool isCard, Callback<> onClose) {
  is_card = isCard;
  actual_waku_count = Slots();
  const GlobalInfo& global = *Store().global_info;
  max_expand_count = SlotStepsLeft(actual_waku_count, is_card ? global.MAX_HasCard : global.MAX_HasMissionChara);
  win_desc->SetText(fmt::format("マナ石を使用して{}の所持枠を拡張します", KindName()));
  button_desc->SetText(fmt::format("{}所持枠", KindName()));
  waku_num_text[0]->SetText(Get3DigitSring(actual_waku_count));
  // A change of 0 fits up_count to the new maximum and fills the labels, so actual_waku_count and
  // max_expand_count must be set before it.
  CliCkPlusMinButton(0);
  SetUp(std::move(onClose));
}

void CardExpandWin::CliCkPlusMinButton(int plus) {
  // The upper limit is applied last and wins over the lower one: with no steps left, 1 becomes 0,
  // which turns the purchase off. With a maximum of 3, plus at 3 stays at 3.
  up_count = std::min(std::max(up_count + plus, 1), max_expand_count);
  SetManaIshiCount();
}

void CardExpandWin::SetManaIshiCount() {
  const int cost = up_count * stonesPerStep;
  const Stones held = HeldStones(), after = held.SpendFreeFirst(cost);
  const int left = held.Total() - cost;
  mana_ishi_use[0]->SetText(Get3DigitSring(held.Total()));
  mana_ishi_use[1]->SetText(Get3DigitSring(after.Total()));
  mana_ishi_before->SetText(Util::StoneSplit("#21abfb", held));
  mana_ishi_after->SetText(Util::StoneSplit("#ff1568", after));
  waku_num_text[1]->SetText(Get3DigitSring(actual_waku_count + up_count * slotsPerStep));
  // What remains after the present choice must still pay for one more step.
  SetUsable(*plus_button, left >= stonesPerStep && up_count < max_expand_count);
  SetUsable(*minus_button, up_count > 1);
  SetUsable(*expand_button, up_count > 0 && left >= 0);
}

void CardExpandWin::Expand() {
  const ApiRecord purchase = is_card ? ApiRecord(TrainingCardSlotAddApi(up_count)) : MissionCardSlotAddApi(up_count);
  ApiManager::Instance()->Post(purchase, {*this, [this] { OpenResultWin(); }});
}

void CardExpandWin::OpenResultWin() {
  SetUsable(*expand_button, false);
  result_desc->SetText(fmt::format("{}所持枠を拡張しました", KindName()));
  result_value[0]->SetText(Get3DigitSring(actual_waku_count));
  // Slots() reads the store anew, while actual_waku_count still holds the count from Open.
  result_value[1]->SetText(Get3DigitSring(Slots()));
  result_win->Open();
  main_win->Close();
}

void CardExpandWin::OnTransactionButton() { Util::OpenLegalNotice(); }

void CardExpandWin::Describe(Description& d) {
  using T = CardExpandWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::main_win, &T::result_win, &T::win_desc, &T::button_desc, &T::mana_ishi_before, &T::mana_ishi_after,
            &T::result_desc, &T::mana_ishi_use, &T::waku_num_text, &T::result_value, &T::plus_button, &T::minus_button,
            &T::expand_button, &T::CliCkPlusMinButton, &T::Expand, &T::OnTransactionButton>();
}

}  // namespace party
