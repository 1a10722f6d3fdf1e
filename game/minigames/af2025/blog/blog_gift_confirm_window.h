// Lets the player choose how many coins to give to a blog's author.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"

class Text;
class Z8Button;
class Z8Window;

namespace AF2025 {

class BlogGiftConfirmWindow : public Component {
 public:
  void Initialize(int characterId, Callback<int> okCallback);  // okCallback receives the number of coins
  void ChangeSendGiftCount(int count);                         // adds `count`, which may be negative
  void Ok();
  void Cancel();

  static void Describe(Description& d);

 private:
  void ShowCounts();

  Ref<Z8Window> window;
  Ref<Text> messageText, sendCountText, haveCountText, afterCountText;
  Ref<Z8Button> plus, tenPlus, minus, tenMinus, ok;
  int sendGiftCount = 0, totalCoinCount = 0, maxGiftCount = 0;
  Callback<int> onOk;
};

}  // namespace AF2025
