/*
 * Plays the due login bonuses one after another and then returns to Home. Init covers the scene
 * with a curtain of its own, hides Home and starts Run, which asks for the next type until there
 * is none. Present picks the screen for a type, and Play creates it, waits for it and lets it
 * leave. At the end, FadeDestroy undoes what Init changed, clears the stored bonuses and destroys
 * this object.
 */
#include "home/daily/login_bonus/login_bonus.h"

#include "data/data_manager.h"
#include "data/home/home_tables.h"
#include "data/voices/voice_type.h"
#include "engine/widgets/canvas.h"
#include "framework/windows/loading_curtain.h"
#include "home/daily/login_bonus/speaking_screens.h"
#include "home/daily/login_bonus/track_screens.h"
#include "net/seen_replies.h"
#include "popup/popup_manager.h"
#include "resources/debug_error_util.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

namespace Home {

static HomeSceneController& Scene() { return *HomeSceneController::Instance(); }

void LoginBonus::LoginBonusInit() {
  // A copy, which the whole run reads. Clearing at the end therefore has to go to the stored
  // object.
  bonuses = *Store().login_bonus_info;
  LoadingCurtain& sceneCurtain = *SceneManager::Instance()->GetCurtain();
  curtain = Instantiate(sceneCurtain, curtainParent.Get());
  DestroyNow(*curtain->object.Get<Canvas>());  // the curtain's own canvas would put it in front of the screens
  // Stays off for both curtains during the run; FadeDestroy turns it on again.
  curtain->SetDisableRenderTextureCameraOnHide(false);
  sceneCurtain.SetDisableRenderTextureCameraOnHide(false);
  curtain->object.SetActive(true);
  // The scene's curtain fades only once this one is shown, so Home does not appear between the
  // two.
  curtain->Show([] { SceneManager::Instance()->FadeCurtainOut(); });

  Scene().FadeMainUi(0, 0.25);
  // Has to be read before the next line hides the screen. ShowBack uses it so as not to show a
  // screen that was hidden from the start.
  main_screen_active = Scene().home_screen->object.IsActiveSelf();
  Scene().home_screen->object.SetActive(false);
  StartTask(Run());
}

Task<> LoginBonus::Run() {
  // currentStatus is set before each Present, because OperateBG looks up the type that follows it.
  for (int i = 0; (currentStatus = bonuses.GetShowLoginBonusType(i)) != LoginBonusType::None; ++i)
    co_await Present(currentStatus);
  co_await FadeDestroy();
}

Task<> LoginBonus::Present(LoginBonusType type) {
  using enum LoginBonusType;
  switch (type) {
    case Comeback:
      co_return co_await Play<EventLoginBonus>(true, bonuses.GetComeBackLoginBonus(),
                                               std::string("おかえりログインボーナス"));
    case ComebackMore:
      co_return co_await Play<EventLoginBonus>(true, bonuses.GetComebackMoreLoginBonus(),
                                               std::string("おかえりログインボーナス〜おかわり〜"));
    case Dairy:
      co_return co_await Play<DailyLoginBonus>(true, bonuses.GetNormalLoginBonus().first,
                                               bonuses.GetNormalLoginBonus().second);
    case Voice:
      co_return co_await Play<VoiceLoginBonus>(true, bonuses.GetLoginBonusAssetsInfo(Voice).Data);
    case Event:
      // Several events can run at once, and only the last one may count as the last of its type.
      // The test compares addresses, so it needs the getter to return the same list each time.
      for (const EventLoginBonusInfo& event : bonuses.GetEventlLoginBonus())
        co_await Play<EventLoginBonus>(&event == &bonuses.GetEventlLoginBonus().back(), event,
                                       std::string(eventBonusTitle));
      co_return;
    case Select:
      co_return co_await Play<SelectLoginBonus>(true, bonuses.GetSelectLoginBonus());
    case Welcome:
      co_return co_await Play<WelcomeLoginBonus>(true, bonuses.GetWelcomeLoginBonusRewardInfo());
    case StartDash:
      co_return co_await Play<EventLoginBonus>(true, bonuses.GetStartDashLoginBonus(),
                                               std::string("スタートダッシュログインボーナス"));
    case Birthday:
      // A last birthday in 2023 or earlier plays the older screen; from 2024 on, the newer one
      // also receives its reward data.
      if (HeroineBirthdayDateTable::LastBirthday().Year() < 2024) co_return co_await Play<BirthdayLoginBonus>(true);
      co_return co_await Play<LoginBonusHeroineBirthday2024>(true, bonuses.GetBirthdayLoginBonusRewardGroup().info);
    case Special:
      // The curtain may already be off, if OperateBG ran after an earlier screen, or still on, if
      // this bonus is the first.
      if (curtain->object.IsActiveSelf()) curtain->Hide();
      ShowBack();
      co_return co_await Play<SpecialLoginBonus>(true, bonuses.GetSpecialLoginBonus().first,
                                                 bonuses.GetSpecialLoginBonus().second);
    case None:
      co_return;
  }
}

// Plays one screen. If it fails, logs the error and continues without it.
template <class Screen, class... Args>
Task<> LoginBonus::Play(bool isLastOfType, Args... args) {
  Screen& screen = Instantiate<Screen>(&object);
  try {
    // The arguments were taken by value, so they live in this coroutine while it waits, even after
    // the caller's temporaries are gone.
    co_await screen.Play(std::move(args)...);
  } catch (const Cancelled&) {
    // A cancelled run must end as a whole, so this is passed on and neither logged nor treated as
    // a failed screen.
    throw;
  } catch (const std::exception& error) {
    DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::LoginBonusAssets,
                                    fmt::format("LoginBonusAssets Exception : {}", error.what()));
  }
  // Also reached after an error, so the background is right for the next screen either way. It
  // must precede Leave, during which the background becomes visible.
  if (isLastOfType) OperateBG();
  co_await screen.Leave();
}

// The special bonus is shown directly in front of Home, so the screen before it must fade to Home, not to the curtain.
void LoginBonus::OperateBG() {
  if (bonuses.GetNextLoginBonusType(currentStatus) == LoginBonusType::Special) curtain->object.SetActive(false);
}

void LoginBonus::ShowBack() {
  Scene().FadeMainUi(1, 0.25);
  if (main_screen_active) Scene().home_screen->object.SetActive(true);
}

Task<> LoginBonus::FadeDestroy() {
  SceneManager::Instance()->FadeCurtainOut();
  SceneManager::Instance()->GetCurtain()->SetDisableRenderTextureCameraOnHide(true);
  curtain->SetDisableRenderTextureCameraOnHide(true);
  if (curtain->object.IsActiveSelf()) curtain->Hide();
  // After a special bonus, this is the second call; it sets the same values again.
  ShowBack();
  LoginBonusInfo& stored = *Store().login_bonus_info;
  stored.ResetShowLoginBonusType();
  stored.DeleteLoginBonusAssetsInfo();
  SeenReplies::NoteNotice("login_bonus");

  PopupManager::Instance()->PushPopup();
  Scene().home_screen->AddVoiceType(VoiceType::home_login);
  // The object is destroyed only after the fade, which still needs its canvas group.
  co_await FadeTo(*canvasGroup, 0, 0.3);
  Destroy(object);
}

void LoginBonus::Describe(Description& d) { d.Members<&LoginBonus::curtainParent, &LoginBonus::canvasGroup>(); }

}  // namespace Home
