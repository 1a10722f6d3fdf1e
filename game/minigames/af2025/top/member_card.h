// The player's member card of the fan club, and the picture of it that they can share.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class Camera;
class Image;
class Sprite;
class Text;

namespace AF2025 {

class MemberCard : public Component {
 public:
  struct Data {
    std::string userName, itemText;
    int itemCount = 0;  // the coins that the player has given
    bool isVip = false;
    Asset<Sprite> displayTitle;  // null if the player has chosen no title
  };

  void Init(const Data& data);
  static void Describe(Description& d);

 private:
  Ref<Object> vipFrame;
  Ref<Image> titleImage;
  Ref<Text> userNameText, itemText, itemCountText;
};

// Draws the card outside the visible screen, to take the picture that is shared. Destroys itself afterwards.
class MemberCardScreenShot : public Component {
 public:
  void SetMemberCard(const MemberCard::Data& data);
  static void Describe(Description& d);

 private:
  Ref<MemberCard> memberCard;
  Ref<Camera> camera;
};

}  // namespace AF2025
