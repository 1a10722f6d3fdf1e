// BaseBanner: a banner that can be tapped, in Home's carousel, the news or a campaign. Its picture must have been
// loaded.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class Image;
class PickupCharacter;
class Sprite;
class Text;
class Z8Button;

namespace Manager {
enum class PickUpCharaId : int32_t;
}

class BaseBanner : public Component {
 public:
  // `id` is only shown to developers, if the picture is missing. isFukkoku: marks a reprint; isGachaIcon: marks a draw.
  // bannerIconSprite is shown instead of the picture bannerIconName.
  void SetInit(int id, std::string_view bannerIconName, Manager::PickUpCharaId pickUpCharaId, bool isFukkoku,
               bool isGachaIcon, Callback<> action, Asset<Sprite> bannerIconSprite = {});
  // Shows the sprite or, without one, the loaded picture of this name.
  static void SetCheckImage(std::string_view fileName, Image& image, Asset<Sprite> sprite);

  Ref<Z8Button> bannerButton;
  static void Describe(Description& d);

 private:
  Ref<Image> bannerIcon;
  Ref<Object> fukkokuIcon, gachaIcon;
  Ref<PickupCharacter> pickupCharacter;
  Ref<Text> debugText;
};
