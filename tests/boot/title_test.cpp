/*
 * Walks through the title scene as a player would, by tapping, writing and looking at named
 * widgets, while a fake game server gives prepared answers. The constructor registers those
 * answers, Open starts the scene, and the helpers carry a test over the steps it isn't about, such
 * as the consent to the terms. A test then checks what is on screen, what was saved on the device
 * and which requests went out. Whatever the scene should find at its start, such as a known
 * account, has to be saved before Open.
 */
#include "boot/title/title_scene_controller.h"

#include "core/json.h"
#include "data/account/title_info.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/templates/template_file.h"
#include "engine/text/text.h"
#include "engine/web/web_view.h"
#include "engine/widgets/dropdown.h"
#include "framework/controls/z8_button.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"
#include "util/storage/settings.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TitleTest : public BootTest {
 protected:
  // The uid given here for the sign-up is the one the first test expects to find saved afterwards.
  TitleTest() {
    Answer("game/signup", R"("uid":"u1")");
    Answer("game/login");
    Answer("game/checkAppVersion");
    Answer("game/acceptServiceTerm");
  }

  void Open() {
    StartGlobalTask(GameInitializer::Begin("Title"));
    See("Version", "Ver");
  }
  // Somebody who has done the tutorial.
  void ComeBack() {
    // Saved before Open, so that the scene starts with a finished account and goes to the login
    // instead of the sign-up.
    Util::SaveString(Util::PPKeys::USER_CREATE, "success");
    Util::SetUid("u1");
    Util::SetDid("device1");
    TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
    Open();
  }
  // No account is saved, so the tap leads to the terms, and consenting leads on to the form for
  // the names.
  void OpenNames() {
    Open();
    Tap("TapArea");
    Consent();
  }
  void Consent() {
    const Object& terms = See("Terms/Page");
    // The page object can be seen before its web view is attached, and the next line dereferences
    // the view.
    Wait("the terms aren't opened", [&] { return terms.Get<WebView>(); });
    WebPage& page = *terms.Get<WebView>()->Page();
    const Z8Button& agree = *See("Agree").Get<Z8Button>();
    // A page that failed counts as settled, too, so Agree has to be on after a failure as well as
    // after a load.
    const bool isSettled = page.HasLoaded() || !page.Failure().empty();  // whenever the browser is through
    EXPECT_EQ(agree.IsOn(), isSettled) << "there is nothing to read yet";
    // Reported by hand, so that the tap below doesn't depend on how far the real browser has come.
    page.onLoaded();
    Tap("Agree");
  }
  // Ends with Ok, so the caller is left either at the next step or in front of an error window.
  void Fill(const std::string& family, const std::string& given, const std::string& user) {
    Write("Family", family);
    Write("Given", given);
    Write("Names/User", user);
    Tap("Names/Ok");
  }
  // Both dereferences are unchecked: the dropdown must already be on screen.
  static Dropdown& Choice(const std::string& name) { return *(*Walks::FindSeen({name}))->Get<Dropdown>(); }

  std::vector<std::string> Asked() {  // of the game server, but for the title
    std::vector<std::string> paths;
    // Keeps the order of the calls and cuts off whatever comes before "game/", so an address
    // ending in "/game/login" becomes "game/login".
    for (const HttpCall& call : server.calls)
      if (const size_t at = call.address.find("game/"); at != std::string::npos && !call.address.ends_with("title"))
        paths.push_back(call.address.substr(at));
    return paths;
  }

  // A Home with just one badge. Seeing Fire is how the login tests know that they have arrived.
  const TemplateFile home{"home.ui", "scene Home\n  Stage canvas\n    Fire image badge\n"};
};

TEST_F(TitleTest, SignsUpWhoeverIsNew) {
  OpenNames();
  Tap("Default");
  Write("Names/User", "なぎ");
  // December gives 12 % 12 + 1 = 1, so the year's end wraps to January. The dropdown counts from
  // 0, hence the value one lower.
  const int nextMonth = DateTime::Now().Month() % 12 + 1;  // today would be asked about
  Choice("Month").SetValue(nextMonth - 1);
  Tap("Names/Ok");
  Tap("Man");
  Tap("Gender/Ok");
  See("Confirm", "なぎ");
  // The server's clock jumps a day while the app is paused. The sign-up must survive this, with
  // Back still leading to the names.
  world.Pause(true);
  Manager::Store().SetServerTime(Manager::Store().GetAcutalServerTime().AddDays(1));
  world.Pause(false);
  Tap("Back");
  Fill("灯台", "しおり", "船長");
  Tap("Gender/Ok");
  See("Confirm", "灯台");
  Tap("Confirm/Ok");
  See("ErrorWindow(Clone)", "ボイス");

  // The form must be in the last request: another call before the voice question would put a
  // different body here.
  const Json sent = Json::Parse(server.calls.back().body).value();
  // Joined in this order, the three names also show that family and given name haven't been
  // swapped.
  EXPECT_EQ(sent.String("last_name") + sent.String("first_name") + sent.String("player_name"), "灯台しおり船長");
  EXPECT_EQ(sent.Int("birth_month"), nextMonth);
  EXPECT_EQ(sent.Int("gender_id"), 1) << "the choice outlasts a step back";
  EXPECT_EQ(Util::Uid(), "u1");
  EXPECT_FALSE(Util::IsNewUser());
}

TEST_F(TitleTest, AsksForNamesThatFit) {
  OpenNames();
  // Each row breaks one rule and keeps the others, so the objection can't come from another field:
  // six characters against a limit of five, thirteen against twelve, two empty fields and a space
  // inside a name.
  const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
      {"一二三四五六", "なぎ", "船長", "姓名は5文字以内"},
      {"波止場", "なぎ", "一二三四五六七八九十一二三", "ユーザーネームは12文字以内"},
      {"波止場", "", "船長", "姓名を入力"},
      {"波止場", "なぎ", "", "ユーザーネームを入力"},
      {"波止場", "な ぎ", "船長", "入力できない文字"},
  };
  for (const auto& [family, given, user, objection] : cases) {
    Fill(family, given, user);
    See("ErrorWindow(Clone)", objection);
    Tap("Buttons/One");
    // The window must be gone before the next case, or See could find the old one.
    player.Miss({"ErrorWindow(Clone)"});
  }
  // Exactly at the limits, 5, 5 and 12 characters, the names pass. The date was left untouched, so
  // the form asks whether the birthday is today: the first button returns to the names, the second
  // goes on to the gender.
  Fill("一二三四五", "一二三四五", "一二三四五六七八九十一二");
  See("ErrorWindow(Clone)", "誕生日は今日ですか");
  Tap("Buttons/One");
  player.Miss({"ErrorWindow(Clone)"});
  Tap("Names/Ok");
  Tap("Buttons/Two");
  See("Gender");
}

TEST_F(TitleTest, OffersTheDaysOfTheMonth) {
  OpenNames();
  // Going from 29 to 30 to 31 days, the list has to grow again after February has shortened it.
  for (const auto& [month, days] : {std::pair(2, 29), {4, 30}, {1, 31}}) {
    Choice("Month").SetValue(month - 1);
    EXPECT_EQ(Choice("Day").Options().size(), days) << month;
  }
}

TEST_F(TitleTest, LogsInWhoeverComesBack) {
  Util::SaveInt(Util::PPKeys::EventStoryPickUpFilter, 1);
  ComeBack();
  Tap("TapArea");
  See("Fire");
  EXPECT_THAT(Asked(), ElementsAre("game/login"));
  // The fallback is 1, so a merely deleted key would fail here: the login has to leave a stored 0.
  EXPECT_EQ(Util::LoadInt(Util::PPKeys::EventStoryPickUpFilter, 1), 0);
}

TEST_F(TitleTest, TheServerChoosesItsLooksAfterTheTutorial) {
  Answer("game/title", R"("master_ver":1,"master_name":"m","color_coord":"#ff0000")");
  Open();
  // The server's colour #ff0000 has no green. During the tutorial the text keeps a green of 1, so
  // the colour isn't applied yet; at the end value it drops to 0.
  for (const auto& [step, green] : {std::pair(TutorialUtil::flag_home2, 1), {TutorialUtil::tutorial_end_value, 0}}) {
    TutorialUtil::SetForceTutorialValue(step);
    // The scene is loaded anew after the step has changed, and some frames pass before the colour
    // is read.
    Manager::SceneManager::Instance()->LoadScene("Title");
    Step(0.1, 5);
    EXPECT_EQ(See("Version", "Ver").Get<Text>()->GetColour().g, green) << step;
  }
}

TEST_F(TitleTest, AsksForConsentWhenTheTermsHaveChanged) {
  ComeBack();
  Manager::ResourceManager::Instance()->SaveNextReservationDate();  // there are no files to fetch first
  Manager::Store().title_info->service_term.emplace(Json::Object({{"id", 5}}));
  Tap("TapArea");
  Consent();
  player.Miss({"Terms"});
  EXPECT_THAT(server.calls.back().body, HasSubstr(R"("service_term_id":5)"));
  // Consent doesn't log in by itself: it returns to the title, and a second tap is needed. The
  // login therefore comes last in the list below.
  Tap("TapArea");
  See("Fire");
  EXPECT_THAT(Asked(), ElementsAre("game/checkAppVersion", "game/acceptServiceTerm", "game/login"));
}

}  // namespace
