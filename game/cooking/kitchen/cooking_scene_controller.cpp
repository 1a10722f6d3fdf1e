/*
 * Runs the scene as a chain of tasks: it requests the state, fills the kitchen, and then picks the
 * way on. A stored serving leads to the table if no dish is waiting, a waiting dish gets its
 * result window again, and otherwise the kitchen just appears. ChangeEatingDish enters the same
 * Eat from the kitchen.
 */
#include "cooking/kitchen/cooking_scene_controller.h"

#include "cooking/common/pictures.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "cooking/serving/eating_dish_controller.h"
#include "data/player/tutorial_util.h"
#include "engine/answer.h"
#include "engine/widgets/canvas_group.h"
#include "framework/effects/fade_group.h"
#include "framework/windows/loading_curtain.h"
#include "net/cooking_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"

using namespace Manager;

namespace Cooking {

using Scene = CookingSceneController;
using TutorialUtil::ConvertCooktoolServerFlag;

static const KnownComponent<Scene> knownScene;

bool Scene::IsCheckHelpWindow(Cooktool tool) {
  return TutorialUtil::NeedKobetsuTutorial(ConvertCooktoolServerFlag(int(tool)));
}

void Scene::SaveCookingHelpWindowTutorial(Cooktool tool) {
  // Must convert the tool just as IsCheckHelpWindow does, or the help would count as unseen and
  // open again.
  TutorialUtil::EndKobetsuTutorial(ConvertCooktoolServerFlag(int(tool)));
}

Task<> Scene::Open() {
  // If the request fails, the task ends before the kitchen is filled and the curtain lifted.
  if (!co_await PostAndWait(CookingInfoApi())) co_return;
  co_await topController->Init();
  AudioManager::Instance()->PlayBgm(CommonBGM::cook);
  const bool isWaiting = Kitchen().cooking_data.IsWaiting();
  if (auto served = Serving::Stored(); served && !isWaiting) {
    // From the kitchen's state, as the reply to the serving may never have arrived.
    served->afterAffection = Kitchen().GetCookingCharaInfo(served->chara).affection;
    // Eat lifts the curtain itself, once the table is ready.
    co_return co_await Eat(*served);
  }
  SceneManager::Instance()->FadeCurtainOut();
  if (isWaiting) co_await ResumeDish();
}

Task<> Scene::ResumeDish() {
  // A copy, so the values stay the same while the announcements wait for the player.
  const CookingData dish = Kitchen().cooking_data;
  if (Kitchen().max_up_info.HasAffectionInfo() || Kitchen().max_up_info.HasRecipeInfo())
    co_await topController->OpenAnnounceWindow();
  topController->OpenCookingResultWindow(dish.cookware_id, dish.food_id, dish.taste, CookResult(dish.success_rank));
}

// Saves the tutorial's serving first, so that a restart resumes it.
Task<> Scene::Eat(Serving serving) {
  if (Kitchen().cooking_data.NeedTutorial()) serving.Store();
  const Ref<LoadingCurtain> curtain = SceneManager::Instance()->GetCurtain();
  // A curtain that is already up is left alone. Otherwise the task waits until it is shown, so
  // that the switch of screens happens behind it.
  if (curtain && !curtain->object.IsActive()) {
    const Signal shown;
    curtain->object.SetActive(true);
    curtain->Show([shown] { shown.Give(); });
    co_await shown;
  }
  cookingScreen[1]->object.SetActive(true);
  // The table turns opaque and the kitchen is switched off only after this succeeds, so a failure
  // leaves the kitchen active.
  if (!co_await eatingDishController->Init(serving)) co_return;
  cookingScreen[1]->SetAlpha(1);
  cookingScreen[0]->object.SetActive(false);
  SceneManager::Instance()->FadeCurtainOut();
  eatingDishController->Begin();
}

void Scene::Describe(Description& d) {
  d.Members<&Scene::topController, &Scene::eatingDishController, &Scene::cookingScreen>();
}

}  // namespace Cooking
