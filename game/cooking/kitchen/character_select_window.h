// CharacterSelectWindow: lets the player choose the character for whom they cook. ReInit lets them choose again once
// the dish is ready, and shows who likes it.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Text;

namespace Cooking {

class CharacterGrid;
class FaceRow;

class CharacterSelectWindow : public PassingWindow {
 public:
  void Init(Manager::CharaId chara, Callback<Manager::CharaId> onChoose);
  void ReInit(Manager::CharaId chara, FoodId food, Taste taste, Callback<Manager::CharaId> onChoose,
              Callback<> onClose);
  void OnOkButton();
  static void Describe(Description& d);

 private:
  void SetCharaid(Manager::CharaId chara);
  void OnClosing() override { closeCallback(); }
  void OpenTutorial();

  Ref<CharacterGrid> characters;
  Ref<FaceRow> faces;
  Ref<Text> heading;
  Ref<Object> frame, reSelectView, okButtonRect;
  Callback<Manager::CharaId> executeCallback;
  Callback<> closeCallback;
  Manager::CharaId saveCharaId{};
};

}  // namespace Cooking
