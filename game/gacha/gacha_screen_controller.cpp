/*
 * Runs the draw tab: it loads pictures, switches between lobby and result, and sends requests for
 * draws. Opening the tab loads the first draw's pictures before GachaScInit picks the window to
 * show. A draw goes from OpenConfirmWindow, directly or through a confirmation, to a request whose
 * reply reaches EndPostApi, which changes to the animation scene. The controller holds one
 * reference for each kind of window, and CloseAllWin clears them before another view is built. The
 * flag calling is set by CALL_GACHA_API and cleared by EndPostApi or AllowNextDraw.
 */
#include "gacha/gacha_screen_controller.h"

#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "framework/windows/dialog.h"
#include "gacha/lobby/gacha_confirm_controller.h"
#include "gacha/lobby/gacha_result_controller.h"
#include "gacha/lobby/gacha_select_controller.h"
#include "net/api_manager.h"
#include "net/gacha_api.h"
#include "net/home_api.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"
#include "util/names.h"

using namespace Manager;
using namespace TutorialUtil;

static const HomeTab<GachaGameScreen> tab("Gacha");
static const KnownComponent<GachaScreenController> knownGachaScreenController;

void Features::AllowNextDraw() {
  // The controller may not exist at this point, and then there is no flag to clear. The request
  // below is sent in either case.
  if (const auto& screen = GachaScreenController::Instance()) screen->calling = false;
  // The player may have received the card that prevents the draw since Home was loaded.
  ApiManager::Instance()->Post(PresentApi());
}

// ---- the tab

Task<> GachaGameScreen::OpenScreen() {
  // The lobby takes its sprites directly from the resource manager, so they have to be loaded
  // before GachaScInit creates it.
  co_await LoadGachaBanner();
  object.SetActive(true);
  controller->GachaScInit();
  co_await FadeIn();
  // The full set is fetched only after the fade, so it doesn't delay the screen. The names are
  // kept because CloseScreen must unload the same list.
  gachaBannerName = GachaLobby::BackgroundsOf(*Store().gacha_table, GachaLobby::OfferedDraws(Store()));
  gachaBannerName.emplace_back("gacha_step");
  ResourceManager::Instance()->Prefetch(gachaBannerName);
}

Task<> GachaGameScreen::CloseScreen() {
  co_await FadeOut();
  // The windows close after the fade, so the player doesn't see them vanish.
  controller->CloseAllWin();
  GachaScreenController::SetActiveHomeUi(true);
  // The exchange leaves an empty list, so the same names can't be unloaded a second time.
  ResourceManager::Instance()->UnloadResource(std::exchange(gachaBannerName, {}));
}

Task<> GachaGameScreen::LoadGachaBanner() {
  using enum ResourceManager::FileType;
  ResourceManager::Resources resources{
      {"gacha_logo", Object}, {std::string(Util::imgfont_gachatext), Object}, {"gacha_step", Sprite}};
  // With no draws listed there is no background to choose, and only the three shared resources are
  // loaded.
  if (const std::vector<GachaId> draws = GachaLobby::ListedDraws(Store()); !draws.empty()) {
    const GachaId first = GachaLobby::DrawToShow(*Store().gacha_info, draws, Store().homeScreenDisplayInfo->gacha_id);
    for (const std::string& name : GachaLobby::BackgroundsOf(*Store().gacha_table, {&first, 1}))
      resources.emplace_back(name, Sprite);
  }
  co_await ResourceManager::Instance()->LoadMultipleByListAsync(std::move(resources));
}

void GachaGameScreen::Describe(Description& d) { d.Members<&GachaGameScreen::controller>(); }

// ---- switching between lobby and result

void GachaScreenController::GachaScInit() {
  // The condition is the whole "or" expression: either the tutorial has reached its result or a
  // result is waiting in the store. In that tutorial state the result opens even if the store
  // holds none.
  TutorialValue() == flag_gacha_result || !Store().gacha_info->result.empty() ? GachaResultOpen() : GachaViewOpen();
}

void GachaScreenController::GachaViewOpen() {
  CloseAllWin();
  SetActiveHomeUi(true);
  select_controller = Instantiate<GachaSelectController>(&object);
  select_controller->Init(Store().homeScreenDisplayInfo->GetGachaScreenInfo());
}

void GachaScreenController::GachaResultOpen() {
  CloseAllWin();
  result_controller = Instantiate<GachaResultController>(&object);
  result_controller->Init();
  // Cleared only after Init, so the result is still in the store while the window is set up.
  // Afterwards GachaScInit leads to the lobby again, except in the tutorial.
  Store().gacha_info->ClearResult();
}

void GachaScreenController::CloseAllWin() {
  // Each member is emptied before its window is closed, so a call that comes back here during
  // Close finds nothing to close twice.
  if (const auto lobby = std::exchange(select_controller, {})) lobby->Close();
  if (const auto confirmation = std::exchange(confirm_controller, {})) confirmation->Close();
  if (const auto result = std::exchange(result_controller, {})) result->Close();
}

void GachaScreenController::ResetScreen() {
  // From a result this returns to the lobby. From the lobby it closes just the confirmation and
  // leaves the lobby as it is.
  if (result_controller) return GachaViewOpen();
  if (const auto confirmation = std::exchange(confirm_controller, {})) confirmation->Close();
}

void GachaScreenController::SetActiveHomeUi(bool flag) { HomeSceneController::Instance()->SetActiveUpUI(flag); }

// ---- drawing

void GachaScreenController::OpenConfirmWindow(GachaId gacha_id, GachaButtonId button_id, Object& parent) {
  // The tutorial's first draw skips confirmation. Once it has a result, the player is asked
  // whether to draw again, and only other draws use the normal confirmation window.
  if (TutorialValue() == flag_gacha) return RollTutorial(gacha_id, button_id);
  if (TutorialValue() == flag_gacha_result) {
    return Dialog("確認", "チュートリアルガチャを\n引き直しますか？")
        .Button("キャンセル", Dialog::blue)
        .Sound(CommonSE::cancel)
        .Button("OK", Dialog::pink, {*this, [=, this] { RollTutorial(gacha_id, button_id); }})
        .ClosesWith(1)
        .Show();
  }
  confirm_controller = Instantiate<GachaConfirmController>(&parent);
  confirm_controller->Init(gacha_id, button_id);
}

void GachaScreenController::RollTutorial(GachaId gacha_id, GachaButtonId button_id) {
  ApiManager::Instance()->Post(TutorialGachaRollApi(button_id, gacha_id, false), {*this, [this] { EndPostApi(); }});
}

void GachaScreenController::CALL_GACHA_API(GachaId gacha_id, GachaButtonId button_id, ItemID item_id,
                                           ItemID priority_cost_item_id) {
  // Sets the flag and tests its old value in one step: the first call sees false and goes on, a
  // second one sees true and leaves without a request.
  if (std::exchange(calling, true)) return;
  const bool keepsOne = Store().gacha_button_table->GetSingleGachaButton(gacha_id, button_id).IsSelectGacha();
  // The request for a draw with selection carries no items, so both item arguments are ignored in
  // that case.
  const ApiRecord draw = keepsOne ? ApiRecord(SelectGachaRoll(gacha_id, button_id))
                                  : ApiRecord(GachaRollApi(button_id, gacha_id, item_id, priority_cost_item_id));
  ApiManager::Instance()->Post(draw, {*this, [this] { EndPostApi(); }});
}

void GachaScreenController::EndPostApi() {
  calling = false;
  // Advances the tutorial after its first draw, which makes GachaScInit open the result when Home
  // is back. A repeated tutorial draw finds the later state and leaves it unchanged.
  if (TutorialValue() == flag_gacha) SetForceTutorialValue(flag_gacha_result);
  AudioManager::Instance()->PlaySe(CommonSE::gacha_enter);
  SceneManager::Instance()->LoadScene("GachaAnimation");
}
