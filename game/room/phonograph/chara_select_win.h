// PhonographCharaSelectWin: selects the card whose character the phonograph shows, and saves the choice.
#pragma once

#include "engine/component.h"
#include "framework/windows/passing_window.h"

class SimpleCardListView;

class PhonographCharaSelectWin : public PassingWindow {
 public:
  void Init(Callback<bool, int> closeCallback);  // closeCallback receives whether the card has changed, and its row id
  static void Describe(Description& d);

 private:
  void SelectClose(int rowId);

  Ref<SimpleCardListView> cardListView;
  Callback<bool, int> closeCallback;
};
