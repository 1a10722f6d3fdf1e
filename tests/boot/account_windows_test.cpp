/*
 * Plays through the windows for warnings, backup and support as a player would, with a scripted
 * server behind them. Each test begins a scene and then taps, holds or writes by object paths,
 * while the fixture's helpers wait until the thing is there. The backup and support windows are
 * hung under the Stage canvas of a small Menu scene. The checks read the texts shown, the active
 * scene and what is left on the stage.
 */
#include <SDL.h>

#include "boot/account/backup_window.h"
#include "boot/support/support_window.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "engine/input/keyboard.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/input_field.h"
#include "framework/windows/error_window.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

namespace {

class AccountWindowsTest : public BootTest {
 protected:
  void Begin(const std::string& scene) {
    StartGlobalTask(GameInitializer::Begin(scene));
    Step(0.1, 3);
  }
  // Null when no error window is open, so a test must check it before pressing its button.
  ErrorWindow* Dialog() { return world.Overlay().GetInChildren<ErrorWindow>(); }

  const TemplateFile others{"others.ui", "scene Home\nscene Menu\n  Stage canvas\n"};
};

TEST_F(AccountWindowsTest, AWarnedPlayerGoesOnOnlyByTheButton) {
  Util::SetUid("u1");
  Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  Answer("game/login", R"("user_type_code":2)");
  Begin("Title");
  Wait("the title doesn't open", [&] { return std::ranges::count(log, "the title takes taps") > 0; });
  Tap("TapArea");
  EXPECT_EQ(TextOf("Warning/Body/Ribbon/Label"), "警告");
  Step(0.1, 3);
  Render(world, 720, 1280, "warned player");
  // The back key must not count as consent: the scene is still the title afterwards, and the test
  // has to tap the title again to reach the button.
  Keyboard::PressBack();
  Step(0.1, 10);
  EXPECT_EQ(Manager::SceneManager::Instance()->actualScene, "Title");

  Tap("TapArea");
  Tap("Warning/Body/Close");
  See("ErrorWindow(Clone)", "ボイス");  // a newcomer still has the prologue to read
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  Manager::SceneManager::Instance()->LoadScene("Title");
  // The dialog from the first pass must be gone before the title is tapped again. This time the
  // tutorial is over, so the same button leads home.
  player.Miss({"ErrorWindow(Clone)"});
  Tap("TapArea");
  Tap("Warning/Body/Close");
  Wait("home doesn't open", [] { return Manager::SceneManager::Instance()->actualScene == "Home"; });
}

TEST_F(AccountWindowsTest, AFingerThatRestsOnAFieldCanPaste) {
  Begin("Menu");
  Instantiate<BackupWindow>(&See("Stage")).SetUp({});
  const InputField& password = *See("BackupWindow(Clone)/Body/Password").Get<InputField>();
  // SDL's clipboard needs the video subsystem, and the offscreen driver lets that start on a
  // machine without a display.
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
  ASSERT_EQ(SDL_SetClipboardText("starlight8"), 0);
  Tap("Password");
  // A short tap doesn't bring up the Paste button; holding the finger on the field does. Once
  // used, the button hides again.
  EXPECT_FALSE(password.object.Find("Paste")->IsActive());
  player.Hold({"Password"}, 1);
  Render(world, 720, 1280, "paste");
  Tap("Password/Paste");
  EXPECT_EQ(password.GetText(), "starlight8");
  EXPECT_FALSE(password.object.Find("Paste")->IsActive());
}

TEST_F(AccountWindowsTest, ABackupPasswordMustBeFit) {
  Begin("Menu");
  Manager::Store().main_info->transfer_id = "NAGI2345";
  Answer("game/transferSet");
  const auto open = [this] { Instantiate<BackupWindow>(&See("Stage")).SetUp({}); };
  open();
  // The lengths 7 and 17 lie just outside the range of 8 to 16. The kana entry has 8 characters
  // but 24 bytes in UTF-8, so its answer about letters and digits shows that characters are
  // counted, not bytes.
  const std::pair<const char*, const char*> refused[] = {
      {"", "パスワードを入力してください"},
      {"abc4567", "パスワードは8~16文字以内で入力してください"},
      {"abcdefgh12345678x", "パスワードは8~16文字以内で入力してください"},
      {"あいうえおかきく", "パスワードは英数字で入力してください"},
      {"abcd-efgh", "入力できない文字が含まれています\n半角記号(!?-_@)などは使用できません"}};
  InputField& password = *See("BackupWindow(Clone)/Body/Password").Get<InputField>();
  // The field's own limit is taken away so that the entry of 17 characters reaches the window's
  // check uncut.
  password.limit = 0;
  for (const auto& [written, answer] : refused) {
    password.SetText(written);
    Tap("Ok");
    ASSERT_TRUE(Dialog()) << written;
    EXPECT_THAT(TextOf("ErrorWindow"), testing::HasSubstr(answer));
    // The dialog is closed and given time to go, so that the next round can't take it for its own.
    Dialog()->Button1();
    Step(0.1, 5);
  }
  password.SetText("starlight8");
  Tap("Ok");
  EXPECT_EQ(TextOf("BackupCompleteWindow(Clone)/Body/Id") + TextOf("BackupCompleteWindow(Clone)/Body/Password"),
            "NAGI2345starlight8");
  Step(0.1, 10);
  Render(world, 720, 1280, "backup, set");
  Tap("BackupCompleteWindow(Clone)/Body/Ok");

  // Opened a second time, after a password has been set, the window speaks of setting it anew.
  open();
  Step(0.1, 3);
  Render(world, 720, 1280, "backup, once more");
  EXPECT_EQ(TextOf("BackupWindow(Clone)/Body/PasswordLabel"), "パスワード再設定");
}

// Privacy can be tapped only if the support window is back after the inquiry page closes, and
// Close only if it is back after the agreement. At the end nothing may remain on the stage.
TEST_F(AccountWindowsTest, SupportComesBackWhenItsPagesClose) {
  Begin("Menu");
  Instantiate<SupportWindow>(&See("Stage")).SetUp({});
  Tap("Contact");
  Tap("InquiryManager(Clone)/Body/Close");
  Tap("Privacy");
  Tap("AgreementWindow(Clone)/Body/Close");
  Tap("Close");
  Step(0.1, 10);
  EXPECT_TRUE(See("Stage").Children().empty());
}

}  // namespace
