// CookingTopController: the kitchen. The player chooses a character and a cookware, fills five slots with ingredients,
// and starts. The sections below name the .cpp file that implements them.
#pragma once

#include "cooking/common/stuff_rules.h"
#include "engine/motion/tween.h"
#include "util/singleton_component.h"

class CanvasGroup;
class Image;
class MiniCharaRawImageViewer;
class Text;
class Z8TabButton;

namespace Cooking {

class RecipeListWindow;
class StuffController;

class CookingTopController : public SingletonComponent<CookingTopController> {
 public:
  // ---- the screen (cooking_top_controller.cpp)
  Task<> Init();
  Task<> OpenAnnounceWindow();  // announces what has been unlocked since the last visit
  void OpenCookingResultWindow(Cooktool tool, FoodId food, Taste taste, CookResult result);
  void SetCharacter(Manager::CharaId chara);  // shows the character, and stores the choice on this device
  void OnChangeCookware(int tool);
  Manager::CharaId SelectChara() const { return selectedCharaId; }
  void RememberChara(Manager::CharaId chara);  // only stores the choice, while the kitchen is covered
  CookResult DebugResult() const { return debugResult; }
  const Stuffs& Set() const { return foodstuffList; }

  // ---- ingredients (stuff_selection.cpp)
  int GetShowStuffCount(Manager::ItemID item) const;  // how many the player holds, without those in the slots
  // Fills the slots, for example with a recipe's ingredients.
  void SetFoodstuffList(std::vector<Manager::ItemID> items);
  void ShowNoStuff();  // says for some seconds that the player lacks ingredients
  void OpenStuffDetail(Manager::ItemID item, Callback<> onClose);
  // Shows where to get the ingredient. hasSource false: says that it can't be obtained now.
  void OpenGetStuffSelect(Manager::ItemID item, bool hasSource, Callback<> onClose);

  // ---- the ingredients during the minigame
  Tween GatherStuffs();  // lets the ingredients fly from the slots into the cookware
  void ShowSetEffect(Cooktool tool);
  void SetStuffsShown(bool isShown);

  static void Describe(Description& d);

 private:
  enum class TutorialStatus : int32_t { None, ShowRecipe, TasteChange, StuffSelect };

  void ShowCharacter();
  Task<> LayWeaponAside(Ref<MiniCharaRawImageViewer> viewer);
  void CharaSerihu();
  void OnCharaSerifu() { CharaSerihu(); }
  void ActiveCookwareButton(bool isOpen);
  void OnChangeCookwareButton() { ActiveCookwareButton(!changeCookwareOpenFlag); }
  void SetCookwareView();
  void OnCharacterSelectButton();
  void OnFamiliarityButton();
  void OnRecipeButton();
  void OnHelpButton();
  void OnBackButton();
  void StartCookingButton();
  void OnDebugResultButton(int result);

  void OnTabButton(int tab);
  void CreateFoodstuffView(const std::vector<Manager::ItemID>& items);
  void SetFoodstuff(Manager::ItemID item);
  void OnSetStuff(int slot);  // removes the ingredient from the slot
  void OnResetButton();
  void RefreshStuffList();

  // ---- the tutorial with the first dish (top_tutorial.cpp)
  bool NeedsTutorial() const;
  void OpenTutorial1();
  void OpenTutorial2();
  void OpenTutorial3();
  StuffController& TutorialStuff() const;

  Ref<Image> backGround, exp_bar, gaugeImage, toolIcon;
  Ref<Text> cookToolLevel, familiarityLevelText, charaNameText, serifuText;
  Ref<Object> contents, miniCharaParent, cookTool, hungryIconImage, windows, recipeButtonTrans, startCookingButtonTrans,
      mahoujinImg, debugResultButtonObj;
  Ref<CanvasGroup> serifuCanvasGroup, NotStuffText;
  std::vector<Ref<Z8TabButton>> tasteTab, debugResultButtons;
  std::vector<Ref<Text>> cookToolTabLevel;
  std::vector<Ref<Image>> setStuff;
  std::vector<Ref<Object>> setEffects;  // by cookware
  Ref<MiniCharaRawImageViewer> miniChara;

  Manager::CharaId selectedCharaId{};
  Cooktool saveCooktool{};
  int saveTabId = 0;
  bool changeCookwareOpenFlag = false, isCooking = false;
  std::vector<Ref<StuffController>> stuffs;
  Stuffs foodstuffList{};
  Ref<RecipeListWindow> openedRecipeWindow;
  TutorialStatus tutorialStatus{};
  CookResult debugResult{};
  Sequence serifu_seq;
};

}  // namespace Cooking
