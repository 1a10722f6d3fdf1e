// The grid of the 21 characters for whom the player can cook, with one row per country.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Image;
class Text;

namespace Cooking {

class CookingCharacterController : public Component {
 public:
  struct Look {
    int affection = 0;  // in points, not levels
    bool isHungry = false;
  };
  void Init(Manager::CharaId chara, const Look& look, Callback<Manager::CharaId> onTap);
  void SetSelected(bool isSelected);
  void TapCharacter();
  static void Describe(Description& d);

 private:
  Ref<Image> charaImage, loveGaugeImg;
  Ref<Object> selectedImage, hungryImage;
  Ref<Text> loveLovelText;
  Manager::CharaId saveCharaId{};
  Callback<Manager::CharaId> onCallback;
};

class CharacterGrid : public Component {
 public:
  using LookOf = CookingCharacterController::Look (*)(Manager::CharaId chara);
  void Init(LookOf lookOf, Callback<Manager::CharaId> onTap);
  void Mark(const std::vector<Manager::CharaId>& chosen);
  // Chara must be one of the 21.
  CookingCharacterController& Cell(Manager::CharaId chara) const { return *charaList[size_t(chara) - 1]; }
  static void Describe(Description& d);

 private:
  Ref<Object> content;
  std::vector<Ref<CookingCharacterController>> charaList;
};

// What a character's cell shows in the kitchen, and in party cooking, where nobody is hungry.
CookingCharacterController::Look GuestLook(Manager::CharaId chara);
CookingCharacterController::Look PartyLook(Manager::CharaId chara);

}  // namespace Cooking
