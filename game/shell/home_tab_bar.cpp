/*
 * Runs the lower bar: its badges, the look of the selected tab and the switch to another one.
 * Badges are read from the store on every update, so nobody has to report a change. A tap goes
 * through Choose, which may first hand the decision to beforeChange, and then through Open, which
 * waits until the scene controller is Ready.
 */
#include "shell/home_tab_bar.h"

#include "data/cooking/party_mode_info.h"
#include "data/data_manager.h"
#include "data/house/synthesis_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/scenario_select_info.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/button_umpire.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

static const KnownComponent<HomeTabBar> knownHomeTabBar;

void HomeTabBar::OnUpdate() {
  const Manager::DataManager& store = Manager::Store();
  story_bikkuri->SetActive(store.scenario_select_info->is_new());
  mahousyaBikkuri->SetActive(store.synthesis_info->IsFinishSynthesis() || store.party_mode_cooking_info->IsFinish());
  // Either can still be empty while Home is loading, and the badges of the main screen are then
  // skipped.
  if (const auto& home = HomeSceneController::Instance(); home && home->home_screen)
    home->home_screen->RefreshHomeBikkuri();
}

// With `none` (-1) no index matches, so all buttons get the normal sprite and nothing bobs.
void HomeTabBar::Select(Button selected) {
  bobbing.Kill();
  for (int i = 0; i < std::ssize(home_screen_buttons); ++i) {
    Image& face = *home_screen_buttons[size_t(i)]->Find("Face")->Get<Image>();
    face.SetSprite(i == selected ? selectedSprite : normalSprite);
    face.SetNativeSize();
    // The stopped motion may have left the face anywhere between 0 and 5, so each one returns to
    // its place before a new motion starts.
    face.object.SetAnchoredPosition({0, 0});
    if (i == selected && TutorialUtil::TutorialEnd())
      bobbing = MoveAnchoredYTo(face.object, 5, 0.45).SetEase(Ease::OutSine).SetLoops(-1, Loop::BackAndForth);
  }
}

void HomeTabBar::SetGrey(Button button, bool isGrey) {
  const float light = isGrey ? 0.5f : 1;
  for (Image* image : home_screen_buttons[button]->Find("Face")->GetAllInChildren<Image>())
    image->SetColour({light, light, light, 1});
}

void HomeTabBar::Choose(std::string screenName) {
  const Callback<> open{*this, [=, this] {
                          // Stopping the waiting task makes a later choice replace an earlier one.
                          // This happens only when the callback runs, so a choice refused in
                          // beforeChange leaves the earlier one waiting.
                          opening.Stop();
                          opening = StartTask(Open(screenName));
                        }};
  beforeChange ? beforeChange(open) : open();
}

// While a tab is opening, the player's last choice waits for its end. It is dropped if something covers the bar by
// then.
Task<> HomeTabBar::Open(std::string screenName) {
  HomeSceneController& home = *HomeSceneController::Instance();
  using enum HomeSceneController::ScreenState;
  if (home.screenState != Ready) {
    // ChangeScreen drops calls in any other state, hence the wait.
    co_await Until([&home] { return home.screenState == Ready; });
    const Object& anyTab = *home_screen_buttons[Button::home];
    // The home button stands for the whole bar: if a tap at its place wouldn't reach it, something
    // covers the bar.
    const bool isFree = ButtonUmpire::IsHit(anyTab, Pointer::ScreenPoint(anyTab));
    if (!isFree || screenName == home.actual_screen_name) co_return;
  }
  home.ChangeScreen(std::move(screenName));
}

void HomeTabBar::Describe(Description& d) {
  using T = HomeTabBar;
  d.Members<&T::home_screen_buttons, &T::home_bikkuri, &T::gacha_bikkuri, &T::free_gacha_bikkuri, &T::story_bikkuri,
            &T::mahousyaBikkuri, &T::storyCampaignIcon, &T::normalSprite, &T::selectedSprite, &T::Choose>();
}
