// How a hand ends: the announcement of a natural, the badges of both sides, and what the player can do next.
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
  struct ResultEffect {  // of one side
    void Update(ThisResult result, int sum);

    std::vector<Ref<Object>> badges;  // win, lose, draw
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
