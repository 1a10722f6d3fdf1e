// The end of a game: the announcement of a natural (21 with the first two cards), the result of both sides, and the
// buttons for what to do next.
#pragma once

#include "engine/answer.h"
#include "minigames/af2024/table/ui_element.h"

class Image;
class Text;

namespace Af2024 {
class Af2024MemberCardButton;
}

namespace Af2024::InGame {

class Af2024InGameNaturalBlackjack : public UIElement {
 public:
  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  static void Describe(Description& d);

 private:
  Task<> ShowUser();
  Task<> ShowCharacter();

  Ref<Object> UserNB, CharaNB;
  Ref<Image> band, caraCutin;
};

class Af2024InGameResultEffect : public UIElement {
 public:
  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  static void Describe(Description& d);

 private:
  struct ResultEffect {  // the badges of one side
    void Update(ThisResult result, int sum);

    std::vector<Ref<Object>> badges;  // for a win, a loss and a draw
    Ref<Object> blackJack, over;
    static void Describe(Description& d);
  };

  ResultEffect userResultEffect, charResultEffect;
};

class Af2024InGameResultView : public UIElement {
 public:
  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  void Restart() { isRestart.Give(); }
  void GoBackCharacterSelect();
  static void Describe(Description& d);

 private:
  Ref<Object> view, returnButton;
  Ref<Af2024MemberCardButton> memberCardButton;
  Signal isRestart;
};

}  // namespace Af2024::InGame
