#pragma once

#include "data/characters/character_info_table.h"
#include "engine/component.h"
#include "engine/ref.h"

class Image;
class Text;

// Names the character whom a draw features, with "PU", or with "SP" for a special pick-up (ids above 21).
class PickupCharacter : public Component {
 public:
  static constexpr int CharaMax = Manager::mainCharaCount;

  void SetInit(int pickUpCharaId);  // 0 hides it
  static void Describe(Description& d);

 private:
  Ref<Image> baseImage;
  Ref<Text> pickUpCharaText;
  bool isOfLogo = false;  // true at the logo of a draw, where the text ends in "!"
};
