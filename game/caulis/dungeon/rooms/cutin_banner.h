// CutinBanner: the banner over the map that announces what has happened in a room. It closes after a while or at a tap.
#pragma once

#include "caulis/dungeon/rooms/cutin_data.h"
#include "engine/answer.h"
#include "engine/component.h"

class Image;
class Sprite;
class Text;
class Z8MiniKyara;

namespace CaulisEvent {

struct CutinLook {
  Asset<Sprite> icon;
  bool isOfBeast = false, heals = false;  // isOfBeast: tints the banner pink; heals: adds the effect of healing
  bool enableSkip = false;                // a tap closes the banner
};

class CutinBanner : public Component {
 public:
  Task<> PlayCutin(CutinTexts texts, CutinLook look);
  void Skip() { skipped.Give(); }
  static void Describe(Description& d);

  // Shows a disaster or the beast beside the text, for this banner only.
  Task<> ShowFigure(std::string file, float scale);
  void FigureAttacks();

 private:
  Ref<Text> cutinTitleText, cutinText_1, cutinText_2;
  Ref<Image> cutinIconImage, cutinBaseImage;
  Ref<Object> banner, figureParent, cutinWindowButton, caulis_effect_recovery_cutin;
  Ref<Z8MiniKyara> figure;
  double cutinHideWait = 2.4;
  Signal skipped;
};

}  // namespace CaulisEvent
