// MedalBadge: the medal that a character wears. A tap lets the player choose another, a long press explains it.
#pragma once

#include "cards/awakened/character_views.h"

namespace party {

class MedalBadge : public Component {
 public:
  // Hidden for a character that wears no medal. onChanged runs once the server has saved another medal.
  void Init(Manager::MyMini::Card character, Object& windowParent, Callback<> onChanged);
  void ShowMedalSelectWindow();
  void ShowMedalDetailWindow();
  static void Describe(Description& d);

 private:
  void SetMedal();
  void Wear(Manager::MedalId medal);

  Ref<Image> medalButton;
  Ref<Object> exclamationIcon, windowParent;
  Manager::MyMini::Card card_info;
  Callback<> onChanged;
};

}  // namespace party
