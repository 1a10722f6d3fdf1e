// The button that opens the player's member card. Its colour shows their rank.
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
  // Whether the button is on the card table; the member card then leads back to the top screen.
  bool isGamePlayResult = false;
};

}  // namespace Af2024
