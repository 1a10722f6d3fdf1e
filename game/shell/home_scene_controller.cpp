/*
 * Gives the rest of the game one place to control what surrounds Home's tabs: the header, the two
 * bars and the background. Calls about stamina are passed on to the header. Fading works on the
 * group that holds both bars, while hiding and locking work on the canvas group of each bar, so
 * the two don't overwrite each other's alpha. A background can be given by name, which loads it
 * first, or as a sprite, and both ways end in the same method.
 */
#include "shell/home_scene_controller.h"

#include "data/data_manager.h"
#include "data/shops/mana_shop.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/canvas_group.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_header.h"
#include "shell/home_tab_bar.h"

using namespace Manager;

static const KnownComponent<HomeSceneController> knownHomeSceneController;
static const BuiltInPictures homePictures("home");

void HomeSceneController::LoadOtherScene(std::string_view sceneName) { SceneManager::Instance()->LoadScene(sceneName); }

// ---- the header

void HomeSceneController::TPMPGageControl() { header->RestartGauges(); }
std::string HomeSceneController::GetTpTimeText() const { return header->tp->TimeText(); }
std::string HomeSceneController::GetMpTimeText() const { return header->mp->TimeText(); }
void HomeSceneController::WindowDisPlay(std::string_view desc) { Dialog::Notice("確認", desc).OrTapBeside().Show(); }

void HomeSceneController::OpenManaIshiShop() { Store().OpenManaIshiShop(Home::ManaShopTabType::Normal, false); }

// ---- the bars

// A fade that has just begun still has the old alpha, so it is stopped before the comparison. While the bars fade out,
// they take no taps: the open tab uses their place.
void HomeSceneController::FadeMainUi(int alpha, float time) {
  fadeMainUiSequence.Kill();
  main_ui_group->SetInteractable(alpha != 0);
  // At the target alpha there is nothing to animate, and only the active state has to agree. A
  // call with 0 on bars that are already at 0 switches them off at once.
  if (main_ui_group->Alpha() == float(alpha)) return main_ui_group->object.SetActive(alpha != 0);
  // Bars that have faded out are inactive, so they are switched on before a fade can be seen. The
  // callback switches them off again only when the target is 0.
  main_ui_group->object.SetActive(true);
  fadeMainUiSequence = FadeTo(*main_ui_group, float(alpha), time).OnComplete([this, alpha] {
    main_ui_group->object.SetActive(alpha != 0);
  });
}

// Two separate flags: a bar can ignore its buttons and yet catch the taps, which keeps them from
// what lies behind it.
static void SetUsable(CanvasGroup& bar, bool isInteractable, bool takesTaps) {
  bar.SetInteractable(isInteractable);
  bar.SetTakesTaps(takesTaps);
}

void HomeSceneController::SetActiveUpUI(bool isActive) {
  upUICanvasGroup->SetAlpha(isActive ? 1 : 0);
  SetUsable(*upUICanvasGroup, isActive, isActive);
}

void HomeSceneController::SetDownUIHide(bool isHide, bool isActiveBlockRaycast) {
  downUICanvasGroup->SetAlpha(isHide ? 0 : 1);
  SetUsable(*downUICanvasGroup, !isHide, isActiveBlockRaycast);
}

// Leaves the alpha as it is. It writes the same flags as SetActiveUpUI and SetDownUIHide, so the
// last call decides whether a bar takes taps.
void HomeSceneController::SetActiveInteractableUpperLowerSideUIs(bool isActive) {
  SetUsable(*upUICanvasGroup, isActive, isActive);
  SetUsable(*downUICanvasGroup, isActive, isActive);
}

void HomeSceneController::SetActiveUpUiCurtain(bool isActive) { up_ui_clear_cutain->SetActive(isActive); }
void HomeSceneController::SetActiveDownUiCurtain(bool isActive) { down_ui_clear_cutain->SetActive(isActive); }

// The place of the bar's middle, relative to the middle of the screen.
static Vec3 PlaceOf(const Object& bar) {
  const Vec3 pivot = bar.LocalPosition();
  // Moves from the pivot to the middle of the height. A bar 100 high with its pivot at the top (1)
  // and y at 500 gives 500 - 50 = 450. With the pivot at 0.5 nothing is added.
  return {pivot.x, pivot.y + (0.5f - bar.Pivot().y) * bar.Size().y, 0};
}

Vec3 HomeSceneController::GetUpUIAnchoredPos() const { return PlaceOf(upUICanvasGroup->object); }
Vec3 HomeSceneController::GetDownUIAnchoredPos() const { return PlaceOf(downUICanvasGroup->object); }

// ---- the background

void HomeSceneController::SetBackGround(std::string_view bgName) {
  const auto show = [this](const Asset<Sprite>& sprite) { SetBackGround(sprite); };
  // The old picture and bg_name_cache stay until the callback runs.
  ResourceManager::Instance()->GetSprite(bgName, {backgroundRequest.Renew(), show});
}

void HomeSceneController::SetBackGround(const Asset<Sprite>& sprite) {
  // An empty sprite changes nothing, so the cached name still matches the picture on show.
  if (!sprite) return;
  HomeBG->SetSprite(sprite);
  HomeBG->SetNativeSize();
  bg_name_cache = sprite->name;
}

void HomeSceneController::SetBGActive(bool isActive) {
  HomeBG->object.SetActive(isActive);
  // The backdrop is on exactly when the background is off.
  backdrop->SetActive(!isActive);
}

const Asset<Sprite>& HomeSceneController::HomeBGSprite() const { return HomeBG->GetSprite(); }

void HomeSceneController::Describe(Description& d) {
  using T = HomeSceneController;
  d.Members<&T::SCENE_CANVAS_RECT, &T::ScreenRect, &T::screenParent, &T::backdrop, &T::header, &T::tabBar, &T::HomeBG,
            &T::main_ui_group, &T::upUICanvasGroup, &T::downUICanvasGroup, &T::up_ui_clear_cutain,
            &T::down_ui_clear_cutain>();
}
