// BeastDetailWindow: describes the event's beast, its sympathy with the player, and the blessing that it has given.
#pragma once

#include "data/caulis/caulis_ids.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace CaulisEvent {

class BeastDetailWindow : public PassingWindow {
 public:
  void Open(Manager::CaulisBeastBlessingType beastBlessingType, int level);
  void MoveBeast();  // lets it jump
  static void Describe(Description& d);

 private:
  Ref<Text> beastNameText, beastDetailText, beastHeartText, beastBlessingNameText, beastBlessingLevelText,
      beastBlessingDetailText;
  Ref<Image> beastHeartImage, beastBlessingIcon;
  Ref<Object> ExistBlessingObj, NotExistBlessingObj, beastMiniKyaraParent;
};

}  // namespace CaulisEvent
