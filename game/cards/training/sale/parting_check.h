// PartingCheck: the middle of the confirmations of sale and growth: the cards that will be gone, their number, and a
// tick that the player has to give when an SR or SSR is among them.
#pragma once

#include "engine/templates/templates.h"

class Text;
class Toggle;
class Z8Button;

namespace party {

class PartingCheck : public Component {
 public:
  void Init(const std::vector<int>& rowIds, int otherEntries, int limit, Z8Button& okButton);
  template <class Icon>
  Icon& AddIcon() {  // of a template that is 128 x 128
    Object& place = Object::Create("Place", kyara_content.Get());
    place.SetLocalScale(0.8f);
    return Instantiate<Icon>(&place);
  }
  static void Describe(Description& d);

 private:
  Ref<Object> kyara_content;
  Ref<Text> kyara_count;
  Ref<Toggle> check_img;
};

// Sends changed locks and favourites first, so that the server guards the cards that the player sees guarded.
void AfterSendingFlags(Callback<> request, Callback<> failed = {});

}  // namespace party
