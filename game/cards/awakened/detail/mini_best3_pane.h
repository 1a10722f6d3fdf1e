// MiniBest3Pane: the three best results with which a form was awakened.
#pragma once

#include "cards/awakened/character_views.h"

namespace party {

class MiniBest3View;

class MiniBest3Pane : public Component {
 public:
  void SetBest3(const Awakened::Form& form);
  static void Describe(Description& d);

 private:
  Ref<Image> kyara_icon;
  Ref<Text> name;
  Ref<Object> stars, nothing;
  std::vector<Ref<MiniBest3View>> views;
};

}  // namespace party
