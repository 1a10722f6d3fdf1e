/*
 * Hands status codes to the error handling and checks what the player is told and where each way
 * out leads. Refuse() passes a code with a parsed reply and lets some frames go by, after which
 * the dialog or window can be read and pressed. Enter() sets the scene beforehand, because the
 * same code can end differently in different scenes. Dialogs are closed between the cases of a
 * loop, so that one case can't be judged by the dialog of another.
 */
#include "boot/notices/maintenance_window.h"
#include "boot/notices/violation_account_window.h"
#include "core/json.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "events/collect_item_finish_alert_window.h"
#include "framework/controls/back_key_manager.h"
#include "gacha/gacha_screen_controller.h"
#include "resources/scene_manager.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/picture.h"
#include "tests/net/api_test.h"
#include "tests/resources/game_test.h"
#include "util/platform/device.h"
#include "util/storage/settings.h"

using namespace Manager;
using testing::HasSubstr;

namespace {

class StatusCodesTest : public GameTest {
 protected:
  // Stands in for the device as long as it lives and keeps the last address opened, so a test can
  // read where the player would be sent.
  struct Phone : DeviceServices {
    Phone() { UseDevice(this); }
    ~Phone() override { UseDevice(nullptr); }
    void OpenUrl(const std::string& address) override { opened = address; }
    std::string opened;
  };

  StatusCodesTest() { overScene.Add<BackKeyManager>(); }
  void Refuse(int code, const char* reply = "{}") {
    // The parsed value is used unchecked, so the reply must be valid JSON.
    const Json json = *Json::Parse(reply);
    errors.CheckApiStatusCode(Status(code), &json);
    Step(0.1, 3);
  }
  void Enter(std::string scene) { scenes.actualScene = std::move(scene); }

  void TapBeside() {
    Step(0.1, 3);  // a curtain ignores the second half of a double tap
    Pointer::Press({360, 1200});
    // One step with the finger down, so that press and release don't fall into the same frame.
    Step(0.02);
    Pointer::Release();
  }

  // What comes of it: the scene that follows, "closes" if there is none, or nothing.
  std::string Try(int code, const std::function<void()>& act) {
    // No case below leads to Mission, so a scene other than this one shows that the dialog has
    // moved the player.
    Enter("Mission");
    Refuse(code);
    act();
    Step(0.1, 10);
    // Must be read before CloseAllErrorWin(), after which it couldn't be told whether the act
    // itself had closed the dialog.
    const bool isClosed = !OpenDialog();
    errors.CloseAllErrorWin();
    Step(0.1, 3);
    // An open dialog wins over the scene. For 12345 the back key leaves it open, which gives "";
    // 10036 closes and stays in Mission, which gives "closes"; 10018 gives "Home".
    return !isClosed ? "" : scenes.actualScene == "Mission" ? "closes" : scenes.actualScene;
  }

  Phone phone;
};

TEST_F(StatusCodesTest, EachWayOutOfADialogLeadsSomewhere) {
  struct Case {
    int code;
    const char *button, *backKey, *tapBeside;
  };
  const Case cases[] = {
      {12345, "Title", "", ""},
      {10014, "Title", "", ""},
      {10015, "Home", "", ""},
      {10018, "Home", "Home", "Home"},
      {10036, "closes", "closes", "closes"},
      {10049, "Title", "Title", "Title"},
      {10053, "Home", "Home", ""},
      {10056, "Home", "", ""},
      {20026, "closes", "closes", ""},
      {90001, "Title", "", ""},
  };
  // Try() refuses the code anew for each of the three ways, since a way that works uses the dialog
  // up.
  for (const auto& [code, button, backKey, tapBeside] : cases) {
    EXPECT_EQ(Try(code, [this] { OpenDialog()->Button1(); }), button) << code;
    EXPECT_EQ(Try(code, Keyboard::PressBack), backKey) << code;
    EXPECT_EQ(Try(code, [this] { TapBeside(); }), tapBeside) << code;
  }
}

TEST_F(StatusCodesTest, TellsTheCodeAndToDevelopersMore) {
  constexpr const char* reply = R"({"status":1,"debug":{"message":"the harbour is closed"}})";
  Refuse(12345, reply);
  EXPECT_EQ(TextOf("Text"), "the harbour is closed");
  EXPECT_EQ(TextOf("Code"), "エラーコード: 12345");
  Press(0);
  // This code has a text of its own, which the debug message doesn't replace.
  Refuse(10015, reply);
  EXPECT_THAT(TextOf("Text"), HasSubstr("スポット"));
  Press(0);
  // A missing message, a debug entry of the wrong type, a null message and a reply that is no
  // object all fall back to the general text.
  for (const char* odd : {"{}", R"({"debug":3})", R"({"debug":{"message":null}})", "[]"}) {
    Refuse(12345, odd);
    EXPECT_EQ(TextOf("Text"), "サーバーエラーが発生しました。") << odd;
    errors.CloseAllErrorWin();
    Step(0.1, 3);
  }
}

TEST_F(StatusCodesTest, SomeDependOnTheMoment) {
  Enter("Title");
  Refuse(10007);
  EXPECT_THAT(TextOf("Text"), HasSubstr("お問い合わせ"));
  // Stored here so that its absence after the second dialog shows that the button has removed it.
  Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  Press(1);
  EXPECT_THAT(TextOf("Text"), HasSubstr("新しいゲームデータ"));
  Press(1);
  EXPECT_FALSE(Util::HasKey(Util::PPKeys::USER_CREATE)) << "the title signs a new player up";

  Util::SaveString(Util::PPKeys::DuoBattleSaveData, "{}");
  Enter("DuoBattle");
  Refuse(10014);
  EXPECT_THAT(TextOf("Text"), HasSubstr("デュオバトル"));
  // Checked before any button is pressed: showing the dialog is enough to drop the saved battle.
  EXPECT_FALSE(Util::HasKey(Util::PPKeys::DuoBattleSaveData));
  Press(0);

  Refuse(90001);
  Press(0);
  EXPECT_THAT(phone.opened, HasSubstr("store"));

  scenes.FadeCurtainOut();
  // Two seconds for the curtain to clear, so that the dialogs that follow can be pressed.
  Step(0.1, 20);
  // The same code leaves the player on the room map but takes them Home from the other two scenes.
  for (const auto& [scene, next] :
       {std::pair("WizardRoomMap", "WizardRoomMap"), {"Story", "Home"}, {"Ikusei", "Home"}}) {
    Enter(scene);
    Refuse(30001);
    Press(0);
    EXPECT_EQ(scenes.actualScene, next) << "a story's last page and a run's result lead no further";
  }

  auto& draws = Object::Create("Draws").Add<GachaScreenController>();
  // Set by hand as if a draw were waiting for its answer; leaving the dialog must lower it again.
  draws.calling = true;
  Refuse(20022);
  Press(0);
  EXPECT_FALSE(draws.calling);
}

TEST_F(StatusCodesTest, SomeHaveWindowsOfTheirOwn) {
  constexpr const char* reply =
      R"({"mainte":{"message1":"灯台を塗り直しています","message2":"4月1日 10:00 から 15:00 まで\n\n完了まで今しばらくお待ちください。","message3":"終了時刻は変わることがあります"}})";
  Refuse(90000, reply);
  // The second refusal must not put another window over the first, hence the count of one.
  Refuse(90000, reply);
  EXPECT_EQ(world.Overlay().GetAllInChildren<MaintenanceWindow>().size(), 1);
  Render(world, 720, 1280, "maintenance");
  Render(world, 720, 1559, "maintenance, tall screen");
  world.Overlay().GetInChildren<MaintenanceWindow>()->OnCloseButton();
  Step(0.1, 8);
  EXPECT_FALSE(world.Overlay().GetInChildren<MaintenanceWindow>());
  EXPECT_EQ(scenes.actualScene, "Title");
  // Otherwise the curtain of the move to the title would still lie over the next picture.
  scenes.FadeCurtainOut();

  Refuse(90007);
  Render(world, 720, 1280, "account, banned");
  world.Overlay().GetInChildren<ViolationAccountWindow>()->OnCloseButton();
  Step(0.1, 8);
  scenes.FadeCurtainOut();

  Refuse(10059);
  Render(world, 720, 1280, "campaign, ended");
  world.Overlay().GetInChildren<CollectItemFinishAlertWindow>()->OnCloseButton();
  Step(0.1, 8);
  EXPECT_EQ(scenes.actualScene, "Home");
}

TEST_F(StatusCodesTest, Looks) {
  const std::tuple<int, const char*, const char*> dialogs[] = {{10007, "確認", "新しい端末で"},
                                                               {10016, "エラー", "フレンドの情報"},
                                                               {10019, "エラー", "ステージが見つかりません"},
                                                               {10051, "確認", "イベント開催期間:"},
                                                               {10053, "キャンペーン期間エラー", "招待キャンペーン"},
                                                               {10056, "確認", "キャンペーン期間は終了"},
                                                               {20013, "確認", "フォロワーが上限"},
                                                               {20022, "確認", "プレゼントボックス"}};
  for (const auto& [code, title, text] : dialogs) {
    Refuse(code);
    // Read and drawn before the dialogs are closed; the steps after that let them go before the
    // next code comes.
    EXPECT_EQ(TextOf("Title/Text"), title) << code;
    EXPECT_THAT(TextOf("Text"), HasSubstr(text)) << code;
    Render(world, 720, 1280, "status " + std::to_string(code));
    errors.CloseAllErrorWin();
    Step(0.1, 3);
  }
}

using PurchaseNoticeTest = ApiTest;

TEST_F(PurchaseNoticeTest, ComesOnlyOnceTheServerKnowsOfIt) {
  ScriptedTransport server;
  // The same request is scripted twice and the answers are used in this order: 90099 first, then
  // 0. The doubled braces are fmt's escape, so the first body reads {"status":90099}.
  for (const int status : {90099, 0})
    server.On("DialogNotification",
              {.headers = {{"x-time", "2024-04-01 12:00:00"}}, .body = fmt::format(R"({{"status":{}}})", status)});
  for (const char* text : {"サーバーエラー", "購入内容が反映されました"}) {
    errors.CheckApiStatusCode(Status::PurchaseArrived);
    // The dialog appears only after a request has been answered, so the test waits for it and
    // doesn't count frames. The first round meets 90099 and shows an error, the second meets 0 and
    // shows the notice.
    ASSERT_TRUE(Reach([this] { return OpenDialog() != nullptr; }));
    EXPECT_THAT(TextOf("Text"), HasSubstr(text));
    errors.CloseAllErrorWin();
    Step(0.1, 3);
  }
}

}  // namespace
