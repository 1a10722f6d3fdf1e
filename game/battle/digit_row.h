// DigitRow: a number whose digits move by themselves: an attack's power over a fighter, a skill's power, the damage to
// a disaster, a score.
#pragma once

#include "engine/component.h"

class CanvasGroup;
class Text;

class DigitRow : public Component {
 public:
  void SetNumber(int number);  // centred. The first digit is larger, and so are all from the thousands on
  void PopUp();                // grows, waits and fades
  void FlyIn();                // digit by digit from all sides, the highest first. They stay until FadeOut
  void FadeOut(double seconds, float scale = 1);

  static void Describe(Description& d);

 private:
  struct Digit {
    Ref<Text> text;
    Vec2 home;
    float scale = 1;
  };
  void Start(size_t index);

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> digitTemplate;
  float spacing = 50, enlargement = 1.2f;  // enlargement: of the first digit, and of all from the thousands on
  std::vector<Digit> digits;               // from the ones upwards
};
