// The buttons of the card table, and the curtain that opens at the start.
#pragma once

#include "minigames/af2024/table/ui_element.h"

class Z8Button;

namespace Af2024 {
class Af2024MemberCardButton;
}

namespace Af2024::InGame {

enum class IsDrawEnum : int32_t { None, Hit, Stand };

class Af2024InGameSkipButton : public UIElement {
 public:
  bool IsSkip() const { return isSkip; }  // the player has skipped the rest of the dealer's turn
  void Enable(bool enable);
  void SetActive(bool active) { object.SetActive(active); }
  void Skip();

  void OnState(InGameState state) override;
  static void Describe(Description& d);

 private:
  Ref<Z8Button> skipButton;
  bool isSkip = false;
};

class Af2024InGameDrawButton : public UIElement {
 public:
  std::function<void(IsDrawEnum)> OnDrawButtonClicked;

  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  void OnButton(int isDraw);  // isDraw: an IsDrawEnum
  static void Describe(Description& d);

 private:
  void SetActive(bool isActive);

  Ref<Object> buttons;
  Ref<Z8Button> hitButton, standButton;
};

class Af2024InGameCurtain : public Component {
 public:
  Task<> Show();  // opens the curtain
  static void Describe(Description& d);

 private:
  Ref<Object> left, right;
};

}  // namespace Af2024::InGame
