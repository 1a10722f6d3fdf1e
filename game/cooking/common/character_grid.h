// The 21 who can be cooked for, one country a row.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Image;
class Text;

namespace Cooking {

class CookingCharacterController : public Component {
 public:
  struct Look {
    int affection = 0;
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
  CookingCharacterController& Cell(Manager::CharaId chara) const { return *charaList[size_t(chara) - 1]; }
  static void Describe(Description& d);

 private:
  Ref<Object> content;
  std::vector<Ref<CookingCharacterController>> charaList;
};

// What a cell shows in the kitchen, and in party cooking, which has no hunger.
CookingCharacterController::Look GuestLook(Manager::CharaId chara);
CookingCharacterController::Look PartyLook(Manager::CharaId chara);

}  // namespace Cooking
