/*
 * Fills the kitchen's screen and answers its buttons. Init builds the view from the kitchen's
 * state and the stored choices, and opens the tutorial, the help or the announcements only if no
 * dish is pending. Later changes go through SetCharacter and OnChangeCookware, which ignore a
 * value that is already set and otherwise redraw what depends on it. The slots in foodstuffList
 * are shared with the ingredient code: a new character may empty some, and StartCookingButton
 * hands them to the minigame.
 */
#include "cooking/kitchen/cooking_top_controller.h"

#include "cooking/common/announcements.h"
#include "cooking/common/pictures.h"
#include "cooking/common/serving.h"
#include "cooking/games/cooking_animation_controller.h"
#include "cooking/kitchen/character_select_window.h"
#include "cooking/kitchen/cooking_scene_controller.h"
#include "cooking/kitchen/familiarity_reward_window.h"
#include "cooking/recipes/recipe_list_window.h"
#include "cooking/serving/cooking_result_window.h"
#include "data/characters/character_info_table.h"
#include "data/characters/love_tables.h"
#include "data/cooking/party_mode_info.h"
#include "data/home/home_screen_display_info.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/raw_image_viewer.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/servers/environment.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Cooking {

using Top = CookingTopController;

namespace {

const KnownComponent<Top> knownTop;

constexpr CharaId firstChara{2}, tutorialChara{5};

// The position of the background at which each cookware is in sight.
constexpr Vec2 bg_pos[] = {{370, -210}, {-365, -295}, {5, 400}};

// The mini character that represents a character in the kitchen.
MissionCharaId FigureOf(CharaId chara) { return MissionCharaId(10 * int(chara) - 6); }

CookingScreenDisplayInfo& Display() { return *Store().cookingScreenDisplayInfo; }

Task<> NotifyOfPartyCooking() {
  const bool isReleased = Kitchen().cooking_party_mode_released_flag || Store().party_mode_data->isPartyMode;
  if (Util::LoadInt(Util::PPKeys::OpenPartyMode, 0) == 1 || !isReleased) co_return;
  // Marked before the dialog is awaited, so that another call in the meantime doesn't show it
  // twice. Until party cooking is released nothing is marked, and a later visit can still announce
  // it.
  Util::SaveInt(Util::PPKeys::OpenPartyMode, 1);
  co_await Dialog::Notice("確認", "\n料理機能「パーティ料理」が\n解放されました。\n").Ask();
}

}  // namespace

Task<> Top::Init() {
  debugResultButtonObj->SetActive(Util::IsDebug());
  OnDebugResultButton(0);
  co_await ShowSpriteOfHour(backGround, "cooking_bg");
  for (const Cooktool tool : allCooktools)
    cookToolTabLevel[size_t(tool) - 1]->SetText(fmt::format("Lv. {}", Kitchen().GetCookwareLevel(tool)));
  OnTabButton(int(Taste::Sweet));

  // A stored value below FryingPan, as when no cookware was chosen, is raised to it, so the index
  // tool - 1 stays within bg_pos.
  const Cooktool tool = std::max(Display().GetCooktool(), Cooktool::FryingPan);
  // Placed at once. OnChangeCookware then moves the background to this same position, so it
  // doesn't slide on entry.
  backGround->object.SetAnchoredPosition(bg_pos[size_t(tool) - 1]);
  OnChangeCookware(int(tool));

  // If a dish is pending, the scene controller goes on with it after Init, so the tutorial, the
  // help, the announcements and the voice are held back.
  const bool isIdle = !Kitchen().cooking_data.IsWaiting() && TutorialServing().empty();
  if (NeedsTutorial() && isIdle) {
    SetCharacter(tutorialChara);
    OpenTutorial1();
  } else {
    SetCharacter(CharaId(Util::LoadInt(Util::PPKeys::COOKING_LAST_CHARA_ID, int(firstChara))));
    if (isIdle && CookingSceneController::IsCheckHelpWindow(Cooktool::All))
      Util::OpenHelpWindow(
          Util::HelpType::Cook, [] { CookingSceneController::SaveCookingHelpWindowTutorial(Cooktool::All); }, false);
    // Not awaited: the scene lifts the curtain only after Init, which would otherwise wait for the
    // player to close windows still hidden behind it.
    if (isIdle) StartTask(OpenAnnounceWindow());
  }
  // The exchange comes first, so the flag is cleared even if a dish is pending and the voice
  // doesn't play on a later visit. The character must be set by now, as the voice depends on it.
  if (std::exchange(Display().MagicalHouseOpen, false) && isIdle)
    AudioManager::Instance()->PlayVoice(fmt::format("before_cooking_{}", int(selectedCharaId)));
}

Task<> Top::OpenAnnounceWindow() {
  // A copy, because the loop waits for the player between entries, while the kitchen's state could
  // be replaced.
  const CookingInfo::MaxUpInfo news = Kitchen().max_up_info;
  co_await AnnounceLoveLevels(news, windows);
  for (const auto& recipe : news.recipe_info_list) {
    auto& window = Instantiate<CookingItemGetWindow>(windows.Get());
    window.GetRecipeInit(recipe.food_id, recipe.tool, Kitchen().GetCookwareExp(recipe.tool), recipe.tool_level);
    co_await window.ShowOnce(recipe.notice);
  }
  co_await NotifyOfPartyCooking();
}

void Top::OpenCookingResultWindow(Cooktool tool, FoodId food, Taste taste, CookResult result) {
  Instantiate<CookingResultWindow>(windows.Get()).Init(tool, food, taste, result);
}

// ---- the character to cook for

void Top::RememberChara(CharaId chara) {
  // Afterwards SetCharacter with the same id returns at once, so the screen keeps showing the
  // former character.
  selectedCharaId = chara;
  Util::SaveInt(Util::PPKeys::COOKING_LAST_CHARA_ID, int(chara));
  Util::Save();
}

// Removes the birthday ingredients of other characters from the slots.
void Top::SetCharacter(CharaId chara) {
  // The id may come from the device's storage. One out of range, such as 0, becomes firstChara. As
  // selectedCharaId itself starts at 0, the first call always gets past the next check.
  if (int(chara) < 1 || int(chara) > mainCharaCount) chara = firstChara;
  if (chara == selectedCharaId) return;
  for (int slot = 0; slot < int(maxStuff); ++slot) {
    const CharaId birthday = Store().cookingIngredientTable->GetInfo(foodstuffList[size_t(slot)]).birthday_chara_id;
    // For character 3, an ingredient tied to character 5 is removed, while one tied to 3 or to
    // nobody stays.
    if (birthday != CharaId() && birthday != chara) OnSetStuff(slot);
  }
  // Comes before the calls below, which read selectedCharaId.
  RememberChara(chara);
  ShowCharacter();
  CharaSerihu();
  RefreshStuffList();
}

void Top::ShowCharacter() {
  constexpr int behindWindows = 0;
  const CookingChara& guest = Kitchen().GetCookingCharaInfo(selectedCharaId);
  hungryIconImage->SetActive(int(guest.satiety_degree) < hungryBelow);
  gaugeImage->SetFillAmount(Store().loveLevelTable->GetLovePercentual(guest.affection));
  familiarityLevelText->SetText(std::to_string(LoveLevelOf(guest.affection)));
  // The viewer is created without a parent, so it is destroyed separately from the children of
  // miniCharaParent.
  if (miniChara) Destroy(miniChara->object);
  DestroyChildren(*miniCharaParent);
  miniChara = Instantiate<MiniCharaRawImageViewer>();
  miniChara->InstantiateMiniChara(FigureOf(selectedCharaId), *miniCharaParent, behindWindows);
  StartTask(LayWeaponAside(miniChara));
}

Task<> Top::LayWeaponAside(Ref<MiniCharaRawImageViewer> viewer) {
  // The figure appears some time after its viewer. The viewer is passed by value, since miniChara
  // may belong to the next character by then. If it is destroyed meanwhile, the wait ends and
  // nothing is played.
  co_await Until([viewer] { return !viewer || viewer->miniChara; });
  if (viewer) viewer->miniChara->PlayAnimation(MiniKyaraAnimation::idle_no_weapon);
}

void Top::CharaSerihu() {
  ActiveCookwareButton(false);  // the open choice of cookware would cover the text
  const CookingChara& guest = Kitchen().GetCookingCharaInfo(selectedCharaId);
  charaNameText->SetText(NameOf(selectedCharaId) + "の様子");
  serifuText->SetText(Store().cookingFoodTable->GetInfo(guest.feeling_food_id, guest.feeling_food_taste).hint_text);
  // Without this, the earlier fade would hide the new text too soon: after a tap 4 seconds into
  // the first text, it would begin half a second later.
  serifu_seq.Kill();
  serifuCanvasGroup->SetAlpha(1);
  serifu_seq = Sequence(*this).Wait(4.5).Append(FadeTo(*serifuCanvasGroup, 0, 0.3));
}

void Top::OnCharacterSelectButton() {
  const auto choose = [this](CharaId chara) { SetCharacter(chara); };
  Instantiate<CharacterSelectWindow>(windows.Get()).Init(selectedCharaId, {*this, choose});
}

void Top::OnFamiliarityButton() { Instantiate<FamiliarityRewardWindow>(windows.Get()).Init(selectedCharaId); }

// ---- the cookware

void Top::ActiveCookwareButton(bool isOpen) {
  changeCookwareOpenFlag = isOpen;
  cookTool->SetActive(isOpen);
}

void Top::OnChangeCookware(int tool) {
  if (Cooktool(tool) == saveCooktool) return;
  // Init calls this while saveCooktool is still All, and then the choice of cookware stays closed.
  // Later, choosing from the open list closes it.
  const bool isFirst = saveCooktool == Cooktool::All;
  saveCooktool = Cooktool(tool);
  ActiveCookwareButton(!isFirst && !changeCookwareOpenFlag);
  MoveAnchoredTo(backGround->object, bg_pos[size_t(tool) - 1], 0.5);
  SetCookwareView();
}

void Top::SetCookwareView() {
  toolIcon->SetSprite(IconOf(saveCooktool));
  cookToolLevel->SetText(std::to_string(Kitchen().GetCookwareLevel(saveCooktool)));
  exp_bar->SetFillAmount(Kitchen().GetCookwarePercentual(saveCooktool));
}

// ---- the buttons

void Top::OnRecipeButton() {
  openedRecipeWindow = Instantiate<RecipeListWindow>(windows.Get());
  openedRecipeWindow->Init();
}

void Top::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::Cook); }

void Top::OnBackButton() {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  home.SetMagicalHouseScreen();
  SceneManager::Instance()->LoadScene("Home");
  // Leaving forgets the cookware, whereas StartCookingButton stores it, so that Init finds it
  // again when the scene is reloaded after a dish.
  Display().ResetCooktool();
}

void Top::StartCookingButton() {
  // Ignores further taps once cooking has begun. Only a set of entirely empty slots is refused, so
  // one ingredient is enough.
  if (isCooking || foodstuffList == Stuffs{}) return;
  MiniTutorialController::SkipIfRunning();
  tutorialStatus = TutorialStatus::None;
  // The figure may not have appeared yet, and then the cheer is skipped.
  if (miniChara->miniChara) miniChara->miniChara->PlayAnimation(MiniKyaraAnimation::win_no_weapon);
  Display().SetCooktool(saveCooktool);
  isCooking = true;
  Instantiate<CookingAnimationController>(windows.Get())
      .Init({foodstuffList.begin(), foodstuffList.end()}, saveCooktool);
}

void Top::OnDebugResultButton(int result) {
  // The number is both the button's index and the value of CookResult, so the buttons must be in
  // the enum's order.
  SelectTab(debugResultButtons, result);
  debugResult = CookResult(result);
}

void Top::Describe(Description& d) {
  using T = Top;
  d.Members<&T::backGround, &T::exp_bar, &T::gaugeImage, &T::toolIcon, &T::cookToolLevel, &T::familiarityLevelText,
            &T::charaNameText, &T::serifuText, &T::contents, &T::miniCharaParent, &T::cookTool, &T::hungryIconImage,
            &T::windows, &T::recipeButtonTrans, &T::startCookingButtonTrans, &T::mahoujinImg, &T::debugResultButtonObj,
            &T::serifuCanvasGroup, &T::NotStuffText, &T::tasteTab, &T::debugResultButtons, &T::cookToolTabLevel,
            &T::setStuff, &T::setEffects>();
  d.Members<&T::OnChangeCookware, &T::OnCharaSerifu, &T::OnChangeCookwareButton, &T::OnCharacterSelectButton,
            &T::OnFamiliarityButton, &T::OnRecipeButton, &T::OnHelpButton, &T::OnBackButton, &T::StartCookingButton,
            &T::OnDebugResultButton, &T::OnTabButton, &T::OnSetStuff, &T::OnResetButton>();
}

}  // namespace Cooking
