// EatingDishController: the table. The player drags the dish to whoever shall have it, who says what they think of it
// and grows fonder of the player; or eats it themselves.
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
  Task<bool> Init(Serving serving);  // loads what is to be seen. False: it was refused, and a dialog leads away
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
  void ShowHint(std::string text);  // what the player can do now
  void StartDishAnimation();

  void Grab(Vec2 at);
  void LetGo();
  void Serve();  // also by the back key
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
  // Until the guest has eaten: notices would cover their head.
  std::optional<Manager::PopupPause> popupPause;
  bool isWaiting = false;         // the dish can be dragged
  bool isFinishBehave = false;    // it has reached the character
  std::optional<Vec2> grabbedAt;  // on the dish
  Vec2 dishPos;
  Tween dishAnimationTweener;
  Work sulking;
};

}  // namespace Cooking
