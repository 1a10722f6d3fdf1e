/*
 * Takes the title screen from its first frame to the next scene. The opening is a chain of
 * callbacks: the title's data, its pictures, an April game if there is one, then Show. A tap leads
 * through Enter to the registration, the changed terms or the log-in. Signing up and logging in
 * both end in LoginAPICallback, which resets what Home remembers before the next scene is chosen.
 */
#include "boot/title/title_scene_controller.h"

#include "boot/account/new_user_manager.h"
#include "boot/debug/menu/title_debug_controller.h"
#include "boot/notices/warning_user_window.h"
#include "boot/services/crash_report_manager.h"
#include "core/random.h"
#include "core/text.h"
#include "data/account/title_info.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/server_now.h"
#include "data/player/tutorial_util.h"
#include "engine/app/app.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "minigames/shell/af_takeovers.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/object_log.h"
#include "util/platform/screen.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Title {

static const KnownComponent<TitleSceneController> knownTitleSceneController;

static const TitleInfo& Info() { return *Store().title_info; }

// ---- opening

void TitleSceneController::OnUpdate() {
  // Asks again in each frame until Util is ready. `initialize` is set before the work starts, so
  // the opening runs once.
  if (initialize || !Util::IsInitialized()) return;
  initialize = true;
  Initialize();
}

void TitleSceneController::Initialize() {
  GameData::Initialize();
  TutorialUtil::CheckOldForceKey();
  TutorialUtil::CheckOldKobetsuKey();
  if (!isPostTitleAPI) return Show();
  ApiManager::Instance()->Post(TitleAPI(), {*this, [this] { LoadAndSetImage(); }}, {}, true);
}

static void Paint(Text& text, const std::string& colour) {
  Colour read;
  // The colour comes from the server. One that can't be read is logged and leaves the text as it
  // was, so the opening goes on.
  try {
    ReadValue(colour, read);
    text.SetColour(read);
  } catch (const BadValue& problem) {
    Debug::LogError(problem.what(), &text.object);
  }
}

// Reloads the title on a new day, but only while nothing is under way that would be lost: a log-in and an April game
// check the day themselves, and a newcomer may still be filling in the registration.
void TitleSceneController::OnAppPause(bool paused) {
  if (paused || GameData::lastCheckTimeDay != DateTime::Min || Util::IsNewUser()) return;
  // `day` stays empty until the server's time is known, and then nothing is reloaded. With data
  // from 31 March and a return to the app on 1 April, the start of the day is later than `day`,
  // and the title loads again.
  if (day && GameData::StartOfDay(ServerNow()) > *day) SceneManager::Instance()->LoadScene("Title");
}

// The server may choose other pictures, but not before the tutorial has ended, as they may not be downloaded yet.
void TitleSceneController::LoadAndSetImage() {
  // Before the first reply, ServerNow() is only the device's time.
  const bool isTimeKnown = !Info().master_name.empty();
  if (isTimeKnown) day = GameData::StartOfDay(ServerNow());
  // Comes before SetImages, so that the server's coordinates for the logo and the tap picture
  // replace the positions set here.
  if (Util::IsIphoneX()) FitTallScreen();
  if (!TutorialUtil::TutorialEnd()) return LoadAndSetImageCallback();
  if (!Info().color_coord.empty()) Paint(*versionText, Info().color_coord);
  std::vector<std::string> names = {Info().title_image_name, Info().logo_name, Info().tap_name};
  // Names that the server left empty are dropped. If none remain, there is nothing to load and the
  // present pictures stay.
  std::erase(names, "");
  if (names.empty()) return LoadAndSetImageCallback();
  ResourceManager::Instance()->LoadSpritesbyList(names, {*this, [this] { SetImages(); }});
}

static void Place(Object& object, Vec2 position) {
  // Keeps z, which the two-dimensional coordinates don't contain.
  object.SetLocalPosition({position.x, position.y, object.LocalPosition().z});
}

void TitleSceneController::FitTallScreen() {
  constexpr float tapY = -579, logoY = -401;
  title_ui_rect->SetAnchoredPosition(nocth_rect_pos);
  title_ui_rect->SetSizeDelta(nocth_rect_size);
  Place(tap_to_start->object, {tap_to_start->object.LocalPosition().x, tapY});
  Place(logo_image->object, {logo_image->object.LocalPosition().x, logoY});
}

static bool SetImage(Image& image, const std::string& name) {
  const Asset<Sprite> sprite = ResourceManager::Instance()->GetSpriteDirect(name);
  // The image keeps its old picture, and the result tells SetImages to keep the position that goes
  // with it.
  if (!sprite) return false;
  image.SetSprite(sprite);
  image.SetNativeSize();
  return true;
}

void TitleSceneController::SetImages() {
  SetImage(*title_image, Info().title_image_name);
  if (SetImage(*logo_image, Info().logo_name)) Place(logo_image->object, Info().logo_coord);
  if (SetImage(*tap_to_start, Info().tap_name)) Place(tap_to_start->object, Info().tap_coord);
  LoadAndSetImageCallback();
}

void TitleSceneController::LoadAndSetImageCallback() {
  AfUtil::RenewSeasonData();
  if (!AfUtil::IsOnTitle()) return Show();
  afTitleController = Object::Create("April", &object).Add<AfTitleSceneController>();
  // With an April game on the title, Show has to wait until this controller calls back.
  afTitleController->Init(*title_ui_rect, {*this, [this] { Show(); }});
}

void TitleSceneController::DebugUIInitialize() {
  constexpr int aboveTheUi = 3;
  if (!Util::IsDebug()) return;
  if (debug_obj) Destroy(debug_obj->object);
  debug_obj = Instantiate<TitleDebugController>(title_ui_rect->Parent());
  debug_obj->Initialize();
  debug_obj->object.SetSiblingIndex(aboveTheUi);
}

void TitleSceneController::Show() {
  DebugUIInitialize();
  StartTapToStart();
  versionText->SetText("Ver " + Util::Version());
  CheckShowAf();
  // On the way back from the April game the title goes straight into it again, without its own
  // music, fade and voice.
  if (AfTitleSceneController::IsReturning() && afTitleController) return afTitleController->ShowMiniGame(false);
  AudioManager::Instance()->PlayBgm(CommonBGM::title, {}, 0.7f);
  SceneManager::Instance()->FadeCurtainOut([] { Debug::Log("the title takes taps"); });
  PlayTitleVoice();
}

void TitleSceneController::CheckShowAf() {
  if (afTitleController) afTitleController->CheckShowAf();
}

bool TitleSceneController::IsForceAFMinigame() const { return afTitleController && AfUtil::ForceAfMiniGame(); }

void TitleSceneController::StartTapToStart() {
  // The start of the fade below: the opacity swings between 0.15 and 0.9, one second each way.
  tap_to_start->SetColour({1, 1, 1, 0.15f});
  FadeTo(*tap_to_start, 0.9f, 1).SetLoops(-1, Loop::BackAndForth);
}

void TitleSceneController::PlayTitleVoice() {
  // If no April clip is returned, the usual voices below are used.
  if (AfUtil::AprilFoolDay() && TutorialUtil::TutorialEnd())
    if (const Asset<AudioClip> call = AfTitleSceneController::PlayRandomAfVoice())
      return AudioManager::Instance()->PlayVoice(call);
  // An empty list has no element that the random index could name.
  if (title_voice.empty()) return;
  AudioManager::Instance()->PlayVoice(title_voice[Random::Shared().Int(0, int(title_voice.size()))]);
}

// ---- a tap

void TitleSceneController::OnWindowBtnTap() {
  // A tap while the next scene is loading would otherwise start a second log-in.
  if (login_success) return;
  if (debug_obj) debug_obj->SetCheatInfo();
  // Read once at the tap and kept, because Enter and CreateNewUser use it after replies or input
  // that come later.
  isNewUser = Util::IsNewUser();
  if (!IsForceAFMinigame()) AudioManager::Instance()->PlaySe("title_enter_se");
  const bool isTitleKnown = !Info().master_name.empty();
  // The data may still be missing, for example when isPostTitleAPI is false. Enter needs it to see
  // whether there are terms to accept, so it is requested first.
  isTitleKnown ? Enter() : ApiManager::Instance()->Post(TitleAPI(), {*this, [this] { Enter(); }});
}

void TitleSceneController::Enter() {
  if (isNewUser) return newUserManager->Open(true);
  // Without terms to accept the log-in follows directly. Otherwise the app's version is checked
  // first, and the reply opens the terms.
  if (!Info().service_term) return SendLoginAPI();
  ApiManager::Instance()->Post(CheckAppVersionAPI(), {*this, [this] { OpenTerms(); }});
}

void TitleSceneController::OpenTerms() { newUserManager->Open(false); }

void TitleSceneController::SendLoginAPI() {
  ApiManager::Instance()->Post(LogInApi(), {*this, [this] { LoginAPICallback(); }});
}

void TitleSceneController::CreateNewUser() {
  const NewUserManager& user = *newUserManager;
  // A newcomer signs up with a newly generated ID. If the player already had an account at the
  // tap, the stored ID is sent, so the device keeps its identity.
  SignUpApi signUp(user.Month(), user.Day(), user.GenderId(), user.FirstName(), user.LastName(), user.Nickname(),
                   isNewUser ? Util::DIDGenerate() : Util::Did());
  ApiManager::Instance()->Post(std::move(signUp), {*this, [this] { LoginAPICallback(); }});
}

void TitleSceneController::LoginAPICallback() {
  GameData::BeginDay();
  GameData::hasLoggedIn = true;
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  home.ResetInfo();
  home.ResetStoryScreen();
  home.ResetItemShop();
  home.SetSpecialShopFlag(false);
  Store().storyIsAuto = false;  // may still be set by a story that the end of the day has interrupted
  CrashReportManager::SetCrashReportUserId();
  // If the check returns true, the flow stops here, and the next scene opens only when
  // NextFuncLoginAPICallback is called later.
  if (!warningUserWindow->CheckWarningUserCode()) NextFuncLoginAPICallback();
}

void TitleSceneController::NextFuncLoginAPICallback() {
  // Leaves before login_success is set, so the title still takes taps after the game has begun.
  if (IsForceAFMinigame()) return afTitleController->ShowMiniGame();
  // A stored 1 goes back to 0 at the log-in; other values stay as they are.
  if (Util::LoadInt(Util::PPKeys::EventStoryPickUpFilter, 0) == 1)
    Util::SaveInt(Util::PPKeys::EventStoryPickUpFilter, 0);
  login_success = true;
  // The anniversary is presented on the title itself, so the tutorial router isn't called in this
  // case.
  if (AnniversaryLoginBonusManager::CheckLoginBonus())
    return AnniversaryLoginBonusManager::LoginDirectionStart(*root_canvas_rect);
  TutorialUtil::LoadNextTutorial();
}

void TitleSceneController::CloseApplication() { App::Quit(); }

void TitleSceneController::Describe(Description& d) {
  using T = TitleSceneController;
  d.Members<&T::root_canvas_rect, &T::title_image, &T::logo_image, &T::tap_to_start, &T::versionText, &T::title_ui_rect,
            &T::nocth_rect_pos, &T::nocth_rect_size, &T::title_voice, &T::newUserManager, &T::warningUserWindow,
            &T::isPostTitleAPI>();
  d.Members<&T::OnWindowBtnTap, &T::CloseApplication>();
}

}  // namespace Title

void Features::PlayTitleVoice() {
  // Without a title on the screen there is no instance, and the call does nothing.
  if (const auto& title = Title::TitleSceneController::Instance()) title->PlayTitleVoice();
}
