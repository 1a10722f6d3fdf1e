// EatingDishController: the table. The player drags the dish to the character, who comments on it and whose affection
// grows; or the player eats it themselves.
#pragma once

#include "cooking/common/serving.h"
#include "data/characters/love_tables.h"
#include "engine/motion/tween.h"
#include "popup/popup_manager.h"

class Image;
class Text;

namespace Cooking {

class CookingChatController;
class CookingLayered2DController;
class DishShine;

class EatingDishController : public Component {
 public:
  // Loads everything the scene needs; returns false if a request was refused: a dialog then leads the player away.
  Task<bool> Init(Serving serving);
  void Begin();
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Task<> EatingYourself();
  Task<> BehaveCharacter();
  Task<> AwaitServing(bool isTutorial);
  Task<> CommentOnDish();
  Task<> ShowFamiliarity();
  Task<bool> ShowRewards(std::vector<Manager::LoveRewardTable::Info> rewards);
  void TouchScreen();
  void ShowHowToServe();
  void ShowHint(std::string text);  // tells the player what they can do now
  void StartDishAnimation();

  void Grab(Vec2 at);
  void LetGo();
  void Serve();  // the back key calls this, too
  bool IsOverCharacter() const;

  void OpenTutorial1();
  void OpenTutorial2();

  Ref<Image> bgImage, dishImage, starImage;
  Ref<Object> behaveRect, hint, touchScreen, gaugeParent, windows;
  Ref<Text> hintText;
  Ref<DishShine> shine;
  Ref<CookingLayered2DController> layered2dParent;
  Ref<CookingChatController> chatController;

  Serving served;
  // Delays popups until the guest has eaten, because they would cover the guest's head.
  std::optional<Manager::PopupPause> popupPause;
  bool isWaiting = false;         // the dish can be dragged
  bool isFinishBehave = false;    // the dish has reached the character
  std::optional<Vec2> grabbedAt;  // the point of the dish that the finger holds
  Vec2 dishPos;
  Tween dishAnimationTweener;
  Work sulking;
};

}  // namespace Cooking
