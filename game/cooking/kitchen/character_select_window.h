// CharacterSelectWindow: for whom the player cooks; and, before a dish is served, who would like it.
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
