// ExploreCharacterSelectView: where the player chooses who explores a slot. It saves when it is left.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"

class Text;

namespace Home {

class CaulisPartyPicker;

class ExploreCharacterSelectView : public Component {
 public:
  void Open(int slotId, int place, Callback<> saved);
  static void Describe(Description& d);

 private:
  void SaveOrganization();

  Ref<CaulisPartyPicker> picker;
  Ref<Text> conditionsText;
  Callback<> saved;
  int slotId = 0;
};

}  // namespace Home
