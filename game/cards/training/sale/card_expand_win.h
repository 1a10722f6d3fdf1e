// CardExpandWin: buys more slots for training cards or for awakened characters with mana stones.
#pragma once

#include "framework/windows/home_game_window.h"

class Text;
class Z8Button;

namespace party {

class CardExpandWin : public HomeGameWindow {
 public:
  // The callback runs when the window closes, even if nothing was bought.
  void InitCardExpand(Callback<> callback) { Open(true, std::move(callback)); }
  void InitMiniExpand(Callback<> callback) { Open(false, std::move(callback)); }
  static void Describe(Description& d);

 private:
  void Open(bool isCard, Callback<> callback);
  std::string_view KindName() const { return is_card ? "育成カード" : "覚醒キャラ"; }
  int Slots() const;
  void CliCkPlusMinButton(int plus);
  void SetManaIshiCount();
  void Expand();
  void OpenResultWin();
  void OnTransactionButton();

  Ref<Z8Window> main_win, result_win;
  Ref<Text> win_desc, button_desc, mana_ishi_before, mana_ishi_after, result_desc;
  std::array<Ref<Text>, 2> mana_ishi_use, waku_num_text, result_value;  // now, and after the purchase
  Ref<Z8Button> plus_button, minus_button, expand_button;
  bool is_card = true;
  int up_count = 1, max_expand_count = 0;  // counted in steps of several slots
  int actual_waku_count = 0;               // the slots before the purchase
};

}  // namespace party
