// PhonographCharaSelectWin: picks the card that the phonograph shows, and saves the choice.
#pragma once

#include "engine/component.h"
#include "framework/windows/passing_window.h"

class SimpleCardListView;

class PhonographCharaSelectWin : public PassingWindow {
 public:
  void Init(Callback<bool, int> closeCallback);  // whether it is another card, and its row id
  static void Describe(Description& d);

 private:
  void SelectClose(int rowId);

  Ref<SimpleCardListView> cardListView;
  Callback<bool, int> closeCallback;
};
