// PhonographCharaSelectWin: picks the card that the phonograph shows, and saves the choice.
#pragma once

#include "engine/component.h"

class SimpleCardListView;
class Z8Window;

class PhonographCharaSelectWin : public Component {
 public:
  void Init(Callback<bool, int> closeCallback);  // whether it is another card, and its row id
  static void Describe(Description& d);

 private:
  void SelectClose(int rowId);
  void Close();

  Ref<Z8Window> window;
  Ref<SimpleCardListView> cardListView;
  Callback<bool, int> closeCallback;
};
