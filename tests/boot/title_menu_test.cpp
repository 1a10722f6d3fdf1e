/*
 * Works the title's menu as a player does: taking over, moving and deleting an account, and
 * clearing the cache. The tests compare three places that must agree: the ids stored on the
 * device, the ids in the headers of the requests, and the windows shown. An account and the
 * server's answers must be set up before Open, which waits until the title takes taps and then
 * opens the menu.
 */
#include "boot/title/title_menu_manager.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/input_field.h"
#include "framework/windows/error_window.h"
#include "tests/boot/boot_test.h"
#include "tests/home/browser_tab.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TitleMenuTest : public BootTest {
 protected:
  void Open() {
    StartGlobalTask(GameInitializer::Begin("Title"));
    Wait("the title doesn't open", [&] { return std::ranges::count(log, "the title takes taps") > 0; });
    Tap("Services/Menu");
  }
  void HaveAccount() {
    Util::SetUid("u1");
    Util::SetDid("device1");
    Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  }
  void Write(const std::string& field, const std::string& text) { See(field).Get<InputField>()->SetText(text); }
  // With which device id and which account each request to that path came.
  std::vector<std::string> Callers(std::string_view path) {
    std::vector<std::string> callers;
    // Not const, because looking up a header inserts an empty one where it is absent; a request
    // without an account therefore reads as a single space.
    for (HttpCall& call : server.calls)
      if (call.address.ends_with(path)) callers.push_back(call.headers["x-did"] + " " + call.headers["x-uid"]);
    return callers;
  }
};

TEST_F(TitleMenuTest, TakesAnAccountOverFromTheMakersServiceOnlyOnSuccess) {
  BrowserTab tab;
  HaveAccount();
  Open();
  Tap("Entries/Transfer");
  // Either failure shows its own window and leaves the ids untouched, and the same button can be
  // used again afterwards.
  for (const auto& [method, window] : {std::pair("HANDOVER_FAILED", "Failed"), {"NOT_LINKED", "Unlinked"}}) {
    Tap("DedoId");
    tab.Answer(method);
    Tap(fmt::format("{}/Close", window));
    player.Miss({window});
    EXPECT_EQ(Util::Did() + Util::Uid(), "device1u1");
  }
  Tap("DedoId");
  // The fields begin with a comma because they continue an object that already has its first
  // entry.
  tab.Answer("HANDOVER_SUCCESS", R"(,"uid":"u2","did":"device2","force_tutorial_status":100,)"
                                 R"("mahosha_tutorial_status":30,"individual_tutorials":[51,51])");
  See("Arrived");
  player.Wait(0.5);
  Render(world, 720, 1280, "account handed over");
  // The title must be requested again with the new ids, or it would go on showing the former
  // account.
  EXPECT_EQ(Callers("game/title").back(), "device2 u2");
  EXPECT_TRUE(TutorialUtil::TutorialEnd());
  // The answer lists 51 twice; the repetition must do no harm.
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Present));
  EXPECT_EQ(Util::LoadInt(Util::PPKeys::ShowPhonographReleasePopup, 0), 1);
}

TEST_F(TitleMenuTest, MovesAnAccountUnderOneNewIdHoweverOftenItIsAsked) {
  AllowError("game/transferExec: no route");
  HaveAccount();
  // The first request gets no response and the second succeeds, which is what a player meets who
  // tries again after a lost connection.
  server.On("game/transferExec", {.status = 0, .networkError = "no route"});
  Answer("game/transferExec", R"("uid":"u2")");
  Open();
  Tap("Entries/Transfer");
  Write("Id", "ABCD2345");
  Tap("Input/Ok");
  // An id without a password is turned down on the device; the count of two requests below
  // confirms that none was sent for it.
  EXPECT_EQ(TextOf("Error/Text"), "パスワードを入力してください");
  Tap("Error/Ok");
  Write("Password", "starlight8");
  Tap("Input/Ok");
  See("Buttons");  // of the dialog that offers to try again
  EXPECT_EQ(Util::Did() + Util::Uid(), "device1u1") << "nothing has moved yet";
  world.Overlay().GetInChildren<ErrorWindow>()->Button2();
  See("Success");

  const std::vector<std::string> callers = Callers("game/transferExec");
  ASSERT_EQ(callers.size(), 2);
  // Both requests carry the same new device id with the old account. A fresh id for each attempt
  // could leave the account under the first one if the server had carried that out and just its
  // answer was lost.
  EXPECT_EQ(callers[0], callers[1]);
  EXPECT_EQ(Util::Did() + " u1", callers[0]) << "server and device agree on the id";
  EXPECT_NE(Util::Did(), "device1");
  EXPECT_EQ(Util::Uid(), "u2");
  EXPECT_EQ(Callers("game/title").back(), Util::Did() + " u2");
  // The password must not appear in the log, not even through the failed request.
  EXPECT_THAT(log, Not(Contains(HasSubstr("starlight8"))));
}

TEST_F(TitleMenuTest, DeletesTheAccountHereOnceTheServerHasDoneSo) {
  HaveAccount();
  // The first request is refused and the second accepted, so one test sees both outcomes.
  Answer("game/accountDelete", "", 90099);
  Answer("game/accountDelete");
  Open();
  Manager::Store().main_info->NickName = "ハル";

  const auto remove = [&] {
    Tap("Entries/Delete");
    // The space at the end makes the phrase wrong: the button is grey, and tapping it must not
    // lead to the last question.
    Write("Phrase", "アカウント削除 ");
    EXPECT_TRUE(See("Agree/Ok/Grey").IsActive());
    Tap("Agree/Ok");
    Step(0.1, 5);
    EXPECT_FALSE(Walks::FindSeen({"Last/Ok"})) << "the phrase must be exact";
    Write("Phrase", "アカウント削除");
    Tap("Agree/Ok");
    Tap("Last/Ok");
    See("Buttons");
  };
  remove();
  EXPECT_EQ(Util::Uid(), "u1") << "the server has refused";
  EXPECT_EQ(Manager::Store().main_info->NickName, "ハル");
  world.Overlay().GetInChildren<ErrorWindow>()->Button1();

  // The title opens anew after the refusal, so its line must be in the log a second time before
  // the menu can be tapped.
  Wait("no title after the refusal", [&] { return std::ranges::count(log, "the title takes taps") > 1; });
  Tap("Services/Menu");
  remove();
  EXPECT_EQ(Manager::Store().main_info->NickName, "");
  EXPECT_EQ(Util::Uid() + Util::Did(), "");
  EXPECT_TRUE(Util::IsNewUser());
  // Both headers are empty: the new title request no longer names the deleted account.
  EXPECT_EQ(Callers("game/title").back(), " ");
}

TEST_F(TitleMenuTest, ClearsTheCache) {
  for (int i = 0; i < 50; ++i) ASSERT_TRUE(Files::Write(fmt::format("{}page_{}", Util::CACHE_PATH(), i), "words"));
  Util::SetFileVer(3);
  Open();
  Tap("Entries/Cache");
  Tap("Ask/Ok");
  Tap("Complete/Ok");
  EXPECT_THAT(Files::List(Util::CACHE_PATH()), ElementsAre());
  // With the files gone the stored version must go too, or they would count as present.
  EXPECT_EQ(Util::FileVer(), -1);
  Tap("Services/Menu");
}

TEST_F(TitleMenuTest, TheTitleForgetsTheFormerAccountsTraining) {
  // This state is static and survives a change of account, so opening the title has to clear it.
  Manager::GameData::trainingAutoHomeInfo->state = TrainingAutoHomeInfo::TrainingAutoState::Doing;
  Open();
  EXPECT_FALSE(Manager::GameData::trainingAutoHomeInfo->IsTrainingAutoDoing());
}

TEST_F(TitleMenuTest, WithoutAnAccountTheDeletionDoesNothing) {
  Open();
  See("Entries/Delete/Grey");
  Tap("Entries/Delete");
  Step(0.1, 10);
  // Shows that the tap did reach the button, so the absent phrase field is due to the absent
  // account and not to a missed tap.
  EXPECT_THAT(log, testing::Contains("OnClick : Delete"));
  EXPECT_FALSE(Walks::FindSeen({"Phrase"}));
  See("Entries/Close");
}

}  // namespace
