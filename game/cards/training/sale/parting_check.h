// PartingCheck: the middle part of the windows that confirm a sale or a growth: the cards that will be lost, their
// number, and a box that the player must tick if an SR or SSR is among them.
#pragma once

#include "engine/templates/templates.h"

class Text;
class Toggle;
class Z8Button;

namespace party {

class PartingCheck : public Component {
 public:
  // rowIds: the cards. otherEntries: the number of items that are used up with them. limit: how many cards and items
  // can be selected at once.
  void Init(const std::vector<int>& rowIds, int otherEntries, int limit, Z8Button& okButton);
  template <class Icon>
  Icon& AddIcon() {  // Icon: its template must measure 128 x 128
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

// Sends changed locks and favourites, then runs `request`, so that the server guards the same cards that the player
// sees guarded. `failed` runs instead if the server refuses the changes.
void AfterSendingFlags(Callback<> request, Callback<> failed = {});

}  // namespace party
