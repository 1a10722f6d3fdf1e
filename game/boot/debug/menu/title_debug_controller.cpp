/*
 * Runs the title's debug menu: it shows or hides the panel, opens the windows by name and handles
 * the other buttons itself. Settings that have to last, such as the hidden panel and the skipped
 * login bonus, are saved on the device, and the labels are then read back from there. Switches
 * such as the greeting and the background check change data in the store. Initialize has to run
 * before any button is used, because it creates the console that two of the handlers reach for.
 */
#include "boot/debug/menu/title_debug_controller.h"

#include "boot/debug/clock/time_machine_controller.h"
#include "boot/debug/menu/log_console.h"
#include "boot/debug/menu/tutorial_skips.h"
#include "boot/debug/overlay/debug_ui.h"
#include "boot/debug/server_select.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/home/home_bg_debug.h"
#include "data/house/mahousha_info.h"
#include "engine/app/app.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/input_field.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/tea_game/tea_debug.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/cheat_api.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "util/platform/device.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Util::PPKeys;

namespace Title {

static void Tell(std::string_view title, std::string_view text) {
  Dialog(title, text).Button("閉じる", Dialog::white).Show();
}

static void Flip(Object& object) { object.SetActive(!object.IsActiveSelf()); }

// ---- the shell

void TitleDebugController::Initialize() {
  time_machine_controller->Init();
  // Without a saved value the panel starts hidden. UIHideSet saves what it is given, so the first
  // start also stores this default.
  UIHideSet(Util::LoadInt(DEBUG_UI_HIDE, 1) != 0);
  RefreshLabels();
  // Created here and not when it is first shown, so that earlier log lines are already there to
  // read.
  console = Object::Create("DebugLogConsole");
  console->Add<DebugLogConsole>();
  console->SetActive(false);
}

void TitleDebugController::RefreshLabels() {
  connect_server_text->SetText(fmt::format("{} 接続中", NameOf(Util::GetCurrentServerData().environment)));
  if (user_id_text) user_id_text->SetText(Util::Uid());
  annivSkipText->SetText(
      fmt::format("豪華ログボスキップ\n{}", Util::LoadInt(DEBUG_SKIP_ANNIV_LOGBO, 0) == 1 ? "ON" : "OFF"));
}

void TitleDebugController::UIHideSet(bool isHide) {
  // Exactly one of the two buttons is visible: the one that leads to the other state.
  debug_ui_open_button->SetActive(isHide);
  debug_ui_hide_button->SetActive(!isHide);
  debug_ui_hide_object->SetActive(!isHide);
  Util::SaveInt(DEBUG_UI_HIDE, isHide);
  Util::Save();
}

// The name comes from the button and has to match an object below `windows` that holds a
// DebugWindow. Open is virtual, so a window's own steps, such as stopping the music, run as well.
void TitleDebugController::OpenWindow(std::string name) { windows->Find(name)->Get<DebugWindow>()->Open(); }

// Buttons count their cooldown in game time, so a speed of 0 would lock them all.
void TitleDebugController::SetCheatInfo() {
  constexpr float fastest = 100;
  // Text that isn't a number counts as 0 and fails the test below, which leaves the speed as it
  // is.
  const float speed = Strings::ToFloat(speed_mode->GetText()).value_or(0);
  if (Util::IsDebug() && speed > 0 && speed <= fastest) Time::SetScale(speed);
}

// ---- the server

void TitleDebugController::PostCheat(std::string name) {
  const std::map<std::string, ApiRecord> cheats{
      {"UnlockAll", CheatAllUnlock()},
      {"LoveStory", OpenAffectionScenarioAPI()},
      {"SubEpisodes", CheatCharaSubEpiAll()},
      {"AllRelease", MaximizeCardAndCharSlotApi()},
      {"AllHungry", ChangeCharHungryAPI()},
      {"UnderstandingMax", MaximizeUnderstandingResetAPI()},
      {"ForgingTrial", Z8::API::debug_FinishForgingTrialAPI()},
  };
  // HasUser is asked second, so its message appears only where debugging is on. A button has to
  // pass one of the names above exactly, since at() throws for any other.
  if (Util::IsDebug() && HasUser()) ApiManager::Instance()->Post(cheats.at(name));
}

void TitleDebugController::ClickConnectChangeButton() {
  if (!Util::IsDebug()) return;
  // The callback offers to quit the app, because the new server takes effect only after a restart.
  Z8::Debug_TitleServerSelect::Open(*object.Parent()->Parent(), [] {
    Dialog("確認", "アプリを再起動したのちに反映されます。")
        .Button("アプリの終了", Dialog::white, [] { App::Quit(); })
        .Show();
  });
}

// ---- this device

void TitleDebugController::ClickCopyUserIdButton() {
  Device().CopyToClipboard(Util::Uid());
  Tell("ユーザーID", "ユーザーIDをコピーしました");
}

void TitleDebugController::ClickFPSView() {
  if (!Util::IsDebug()) return;
  Flip(SceneManager::Instance()->fps_visual->object);
  SceneManager::Instance()->StartFPSVisualizer();
}

void TitleDebugController::ClickIngameDebugButton() {
  if (Util::IsDebug()) Flip(*console);
}

void TitleDebugController::ClickFileVerReturn() {
  if (!Util::IsDebug()) return;
  Util::SetFileVer(1);
  Util::SetMasterDataVer(Util::PPKeys::MASTER_VER_DEFAULT);
  Util::Save();
}

void TitleDebugController::ClickAnnivSkipButton() {
  // The comparison turns a stored 0 into 1 and anything else into 0. RefreshLabels reads the
  // stored value, so it has to come after the saving.
  Util::SaveInt(DEBUG_SKIP_ANNIV_LOGBO, Util::LoadInt(DEBUG_SKIP_ANNIV_LOGBO, 0) == 0);
  Util::Save();
  RefreshLabels();
}

void TitleDebugController::ClickMahoushaGreeting() {
  if (!Util::IsDebug()) return;
  Manager::MahoushaDebug& house = *Manager::Store().mahousha_debug;
  // The new state is worked out once and then used for the setting, the dialog and the log, so all
  // three agree.
  const bool isOn = !house.GetDebugGreeting();
  house.SetDebugGreeting(isOn);
  Tell("確認",
       std::string(isOn ? "魔法舎TOPの挨拶出現が100%になりました\n" : "魔法舎TOPの挨拶出現がデフォルトになりました\n") +
           "<color=#ff1568>\n\n※変更する場合は再度タイトル画面の\n「魔法舎TOP挨拶100%」ボタンを押してください</color>");
  Log::Info("greeting_frag: {}", isOn);
}

void TitleDebugController::ClickBackgroundTimeMachineCheck() {
  if (!Util::IsDevelopmentEnvironment()) return;
  // A reference into the store, so flipping it below changes the shared data itself; this handler
  // doesn't save it on the device.
  bool& isOn = Store().home_bg_debug->background_timemachine_check;
  isOn = !isOn;
  const std::string state = isOn ? "ホームの背景時間がタイムマシンで\n確認できるようになりました\n"
                                   "確認したい場合はタイムマシンで変更後、\nログインしてください"
                                 : "ホームの背景時間がデフォルトになりました\n";
  Tell("確認", state +
                   "<color=#ff1568>\n\n※変更する場合は再度タイトル画面の\n"
                   "「ホーム背景タイムマシン確認」ボタンを\n押してください</color>");
  Log::Info("background_timemachine_check: {}", isOn);
}

void TitleDebugController::OnClick_NewDebugObj() { Z8::DebugUI::CreateDebugUI(SceneManager::Instance()->object); }

void TitleDebugController::OnClickDebugAllHideButton() {
  SceneManager::Instance()->fps_visual->object.SetActive(false);
  // The overlay is there only if it has been created, as by OnClick_NewDebugObj, so it may be
  // missing. It is destroyed, while the frame rate display and the console are kept and only
  // hidden.
  if (auto* overlay = SceneManager::Instance()->object.GetInChildren<Z8::DebugUI>()) Destroy(overlay->object);
  console->SetActive(false);
  Log::SetOn(false);
  Util::ForceDebugOff();
  object.SetActive(false);
}

// ---- previews

void TitleDebugController::OnClickAnnivDebug(int day) {
  constexpr int year = 7;
  const DateTime now = DateTime::Now();
  // The bonus gets a period from now until the same time tomorrow, so the preview falls within it.
  // A button passes 0 for the final day; any other number is used as it is.
  Store().anniv_logbo_info = AnniversaryLoginBonusInfo::CreateDebugInfo(
      year, day == 0 ? AnniversaryLoginBonusInfo::LoginFinalDay : day, now, now.AddDays(1));
  // The preview hangs below this object's parent, and the title is loaded afresh when its callback
  // runs.
  AnniversaryLoginBonusManager::LoginDirectionStart(*object.Parent(),
                                                    [] { SceneManager::Instance()->LoadScene("Title"); });
}

static Task<> OpenStoryRally() {
  co_await SendHome();  // its reply names the event
  // An event without rally groups means that no rally is being held: a message appears and the
  // scene isn't loaded.
  if (Store().eventStoryRallyGroupTable->GetInfosByEventId(int(StoryRally::CurrentEvent())).empty())
    co_return ErrorManager::Instance()->DisplayLog("ストーリーラリーは開催されていません", 5);
  SceneManager::Instance()->LoadScene("StoryRally");
}

void TitleDebugController::ToStoryRallyScene() { StartTask(OpenStoryRally()); }

void TitleDebugController::ToStoryRallyMiniGameDebugScene() {
  // Both rally buttons load the same scene, so the request for the mini game has to be made before
  // loading.
  StoryRally::StoryRallyMiniGameDebug::Request();
  SceneManager::Instance()->LoadScene("StoryRally");
}

void TitleDebugController::Describe(Description& d) {
  using T = TitleDebugController;
  d.Members<&T::debug_ui_open_button, &T::debug_ui_hide_button, &T::debug_ui_hide_object, &T::windows, &T::speed_mode,
            &T::connect_server_text, &T::annivSkipText, &T::time_machine_controller>();
  // A layout may lack this label, which is why RefreshLabels tests it before use.
  d.OptionalMembers<&T::user_id_text>();
  d.Members<&T::UIHideSet, &T::OpenWindow, &T::PostCheat, &T::ClickCopyUserIdButton, &T::ClickConnectChangeButton,
            &T::ClickFPSView, &T::ClickIngameDebugButton, &T::ClickFileVerReturn, &T::ClickAnnivSkipButton,
            &T::ClickMahoushaGreeting, &T::ClickBackgroundTimeMachineCheck, &T::OnClick_NewDebugObj,
            &T::OnClickDebugAllHideButton, &T::OnClickAnnivDebug, &T::ToStoryRallyScene,
            &T::ToStoryRallyMiniGameDebugScene>();
}

}  // namespace Title
