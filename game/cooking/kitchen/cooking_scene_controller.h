// The scene "Cooking": asks for the kitchen's state, resumes a dish that still waits, and switches from the kitchen to
// the table. Every way back to the kitchen loads the scene anew.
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

  // The help of cookware, and with `All` that of the kitchen, opens once by itself.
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
  std::vector<Ref<CanvasGroup>> cookingScreen;  // the kitchen and the table
};

}  // namespace Cooking
