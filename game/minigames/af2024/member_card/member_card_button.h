// The button in the colour of the player's rank that opens their member card.
#pragma once

#include "engine/asset.h"
#include "engine/object.h"

class Image;
class Sprite;

namespace Af2024 {

class Af2024MemberCardButton : public Component {
 public:
  void SetMemberCardButtonSprite();
  void Open();

  void OnEnable() override { SetMemberCardButtonSprite(); }
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  std::vector<Asset<Sprite>> memberCardIconSprites;  // by rank
  bool isGamePlayResult = false;                     // it lies on the table: from there the card leads back to the top
};

}  // namespace Af2024
