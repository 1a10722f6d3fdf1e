// CookingResultWindow: shows the finished dish and the cookware's experience. From here, the player serves the dish.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Image;
class Text;
class Z8TabButton;
class Z8Window;

namespace Cooking {

class FaceRow;

class CookingResultWindow : public Component {
 public:
  void Init(Cooktool tool, FoodId food, Taste taste, CookResult result);
  static void Describe(Description& d);

 private:
  Task<> StartLevelGaugeAnimation();
  void ShowLevel(int level);
  void OpenTutorials();
  void OpenTutorial2();
  void OpenTutorial3();
  void SelectCharacter();
  void SetReSelectCharaId(Manager::CharaId chara);
  void OnEatYourselfButton() { StartTask(Serve({})); }
  void OnBehaveButton();
  Task<> Serve(Manager::CharaId chara);

  Ref<Z8Window> z8Window;
  Ref<Object> cookwareGaugeTrans, characterReselectButtonMask, behaveButtonTrans;
  Ref<Image> cookToolIconImage, cookTookLevelGaugeImage, recipeFrameImage, recipeIconImage;
  Ref<Text> cookToolLevelText, recipeText, recipeInfoText, receiverText;
  Ref<FaceRow> faces;
  Ref<Z8TabButton> characterReSelectButton;
  std::vector<Ref<Image>> starImages;

  FoodId saveFoodId{};
  Taste saveTaste{};
  Cooktool saveTool{};
  CookResult saveResult{};
  Manager::CharaId saveBirthdayCharaId{}, saveFirstCharaId{};
  int beforeExp = 0, afterExp = 0;
  std::vector<FoodId> saveFoodIds;  // the dishes whose recipes have been unlocked
  // isAnnouncing: new recipes or the tutorial are being shown; isTap: a request has been sent.
  bool isAnnouncing = false, isTap = false;
};

}  // namespace Cooking
