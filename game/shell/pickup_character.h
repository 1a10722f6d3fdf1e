#pragma once

#include "data/characters/character_info_table.h"
#include "engine/component.h"
#include "engine/ref.h"

class Image;
class Text;

// Names the character whom a draw features, in that character's colour. Ids above 21 are special texts.
class PickupCharacter : public Component {
 public:
  static constexpr int CharaMax = Manager::mainCharaCount;

  void SetInit(int pickUpCharaId);  // 0 hides it
  static void Describe(Description& d);

 private:
  Ref<Image> baseImage;
  Ref<Text> pickUpCharaText;
  bool isOfLogo = false;  // its text ends in "!"
};
