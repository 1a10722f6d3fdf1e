// ExploreCharacterSelectView: the screen on which the player chooses the characters who explore a slot.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"

class Text;

namespace Home {

class CaulisPartyPicker;

class ExploreCharacterSelectView : public Component {
 public:
  // place: the party's place to select; if it is filled, an empty one is selected instead. saved runs when the party is
  // saved and the screen has closed.
  void Open(int slotId, int place, Callback<> saved);
  static void Describe(Description& d);

 private:
  Ref<CaulisPartyPicker> picker;
  Ref<Text> conditionsText;
};

}  // namespace Home
