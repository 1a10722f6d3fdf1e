// What the preparation and the details of an exploration have in common.
#pragma once

#include "data/caulis/explore_rules.h"
#include "engine/component.h"

class PresentItem;
class Text;

namespace party {
class CharacterFace;
}

namespace Explore {

// A place of a party; holding it opens the character's details.
class PartyMiniCharacterView : public Component {
 public:
  void Show(int rowId);  // -1: nobody yet
  void LongClick();
  static void Describe(Description& d);

 private:
  Ref<party::CharacterFace> face;
  Ref<Object> tap_obj;  // says that it can be tapped; may be absent
  int row_id = -1;
};

// What an exploration will bring.
class ExploreRewards : public Component {
 public:
  void Show(const Manager::ExploreGains& gains);
  static void Describe(Description& d);

 private:
  Ref<PresentItem> _rewardItemIcon;  // the event's keys
  Ref<Object> _userRankExp, _sympathyExp;
  Ref<Text> _rewardRankExpText, _sympathyExpText;
  bool isBound = false;
};

}  // namespace Explore
