// RecipeRefineWindow: filters the recipes by who likes them, and by taste, cookware and type of day. It changes the
// filter in the store directly; its caller then saves the filter after OK, or reloads the saved one after a cancel.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Z8TabButton;

namespace Cooking {

class RefineFace;

class RecipeRefineWindow : public PassingWindow {
 public:
  void Init(Callback<> onOK, Callback<> onCancel);
  static void Describe(Description& d);

 private:
  using Tabs = std::vector<Ref<Z8TabButton>>;

  void OnTabButton(int tab);
  void SetCharacter(Manager::CharaId chara);
  void SetAllCharacters(int kuni);
  void SetTaste(int taste);
  void SetCookware(int tool);
  void SetDay(int day);
  void SetAll(int group);
  void OnResetButton();
  void OnOkButton();
  void OnCancelButton();
  void ShowCharacters();
  void ShowGroups();
  template <class Value>
  void Flip(Value value);
  template <class Value>
  void ShowGroup(const Tabs& buttons, Z8TabButton& all);

  Tabs selectTab, tasteButtons, cooktoolButtons, cooktypeButtons, allButtons, allSelectKuni;
  std::vector<Ref<Object>> selectTabContents, characterParents;
  std::vector<Ref<RefineFace>> charaList;
  int saveTabId = 0;
  Callback<> okCallback, cancelCallback;
};

}  // namespace Cooking
