// The scene "Cooking". It requests the kitchen's state, resumes a dish that is cooked but not served, and switches from
// the kitchen to the table. To return to the kitchen, the scene is reloaded.
#pragma once

#include "cooking/common/serving.h"
#include "util/singleton_component.h"

class CanvasGroup;

namespace Cooking {

class CookingTopController;
class EatingDishController;

class CookingSceneController : public SingletonComponent<CookingSceneController> {
 public:
  void ChangeEatingDish(Serving serving) { StartTask(Eat(serving)); }

  // Whether the help for this cookware hasn't been shown yet, and must open by itself. `All` stands for the kitchen's
  // help.
  static bool IsCheckHelpWindow(Cooktool tool);
  static void SaveCookingHelpWindowTutorial(Cooktool tool);

  void OnStart() override { StartTask(Open()); }
  static void Describe(Description& d);

 private:
  Task<> Open();
  Task<> Eat(Serving serving);
  Task<> ResumeDish();

  Ref<CookingTopController> topController;
  Ref<EatingDishController> eatingDishController;
  std::vector<Ref<CanvasGroup>> cookingScreen;  // the kitchen, then the table
};

}  // namespace Cooking
