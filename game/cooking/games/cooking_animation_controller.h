// CookingAnimationController: plays one dish's game: a needle for the frying pan, a roulette for the pot, a magic
// circle to trace for the oven. Then it reports the dish and shows what it has become.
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
  Task<bool> ShowStove();  // false: it was refused, and a dialog leads away
  Task<bool> ShowGuest();  // the same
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
  std::vector<Ref<Object>> animationScreens, resultEffects;  // by cookware; by rank

  std::vector<Manager::ItemID> useStuffList;
  Cooktool use_cooktool{};
  bool isTap = false, isTracing = false;
  Tween needle;
  std::optional<MagicCircle> circle;
  Asset<Texture> mTexture;
  std::optional<Vec2> prevMousePos;
};

// The bursts and trails of fingers. While a circle is traced there is only a fine trail.
class CookingTapEffectController : public Component {
 public:
  void SetNowCookTool(Cooktool tool);
  static void Describe(Description& d);

 private:
  Ref<Object> usual, tracing;
};

}  // namespace Cooking
