// What the screens for preparing an exploration and for its details share.
#pragma once

#include "data/caulis/explore_rules.h"
#include "engine/component.h"

class PresentItem;
class Text;

namespace party {
class CharacterFace;
}

namespace Explore {

// A place of the party. Holding it down opens the character's details.
class PartyMiniCharacterView : public Component {
 public:
  void Show(int rowId);  // -1: an empty place
  void LongClick();
  static void Describe(Description& d);

 private:
  Ref<party::CharacterFace> face;
  Ref<Object> tap_obj;  // shows that the place can be tapped; optional
  int row_id = -1;
};

// Shows what an exploration will bring.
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
