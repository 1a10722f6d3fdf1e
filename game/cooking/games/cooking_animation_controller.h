// CookingAnimationController: plays the minigame that decides how well a dish turns out. The frying pan has a needle to
// stop, the pot a roulette, and the oven a magic circle to trace. Then it reports the dish to the server and shows the
// result.
#pragma once

#include "cooking/games/magic_circle.h"
#include "data/cooking/cooking_types.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;
class Image;
class RawImage;
class Text;
class Texture;
class Z8Window;

namespace Cooking {

class CookingLayered2DController;

class CookingAnimationController : public Component {
 public:
  void Init(std::vector<Manager::ItemID> ids, Cooktool tool);
  void TapScreen();
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Task<> Play();
  Task<> ShowStart();  // the ingredients go in, and the window opens
  Task<CookResult> PlayGame();
  Task<> Explain(Ref<Object> highlighted);
  Task<CookResult> PlayFryingPan();
  Task<CookResult> PlayPan();
  Task<CookResult> PlayOven();
  Task<> AwaitTap();
  // These return false if a request was refused; a dialog then leads the player away.
  Task<bool> ShowStove();
  Task<bool> ShowGuest();
  void ShowStuffs();
  void DrawGuide();
  void Trace();
  Task<> ShowResult(CookResult result);
  void OpenTutorial1();

  Ref<Z8Window> z8Window;
  Ref<Image> bgImage, stoveImage, countDownImg;
  Ref<CookingLayered2DController> guest;  // behind the stove
  Ref<Object> gameObj, tapScreenObj, startCutIn, barObjectTrans, fryingPanHariPos, panHariPos, guideParent;
  std::vector<Ref<Image>> cookingStuffs;
  Ref<RawImage> canvas;
  Ref<Text> helpText, debugText, rankText;
  std::vector<Ref<Object>> animationScreens, resultEffects;  // animationScreens: by cookware; resultEffects: by rank

  std::vector<Manager::ItemID> useStuffList;
  Cooktool use_cooktool{};
  bool isTap = false, isTracing = false;
  Tween needle;
  std::optional<MagicCircle> circle;
  Asset<Texture> mTexture;
  std::optional<Vec2> prevMousePos;
};

// The effects at the player's fingers. While the magic circle is traced, only a fine trail is shown.
class CookingTapEffectController : public Component {
 public:
  void SetNowCookTool(Cooktool tool);
  static void Describe(Description& d);

 private:
  Ref<Object> usual, tracing;
};

}  // namespace Cooking
