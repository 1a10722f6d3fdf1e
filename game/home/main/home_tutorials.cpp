// The tutorial steps that take place on Home's main screen.
#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/scenario_select_info.h"
#include "data/tasks/irai_info.h"
#include "data/training/user_training_data.h"
#include "framework/windows/dialog.h"
#include "resources/help.h"
#include "resources/sharing.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"
#include "tutorial/guides.h"
#include "tutorial/kobetsu_tutorial_notice.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace TutorialUtil;
using Steps = std::vector<MiniTutorialStep>;

namespace {

// Picks the height by the shape of the screen: At(-239, -215, -130) gives y -215 on a tall screen
// and -130 on others, with x the same on both.
Vec2 At(float x, float tallY, float y) { return {x, Util::IfTall(tallY, y)}; }
const Ref<Object>& TabButton(HomeTabBar::Button tab) {
  return HomeSceneController::Instance()->tabBar->home_screen_buttons[tab];
}

// Builds the step for one tab: the text, an arrow above the tab bar at x and the tab's own button
// highlighted. Only x and the text differ between tabs, as the bar's height is the same for all of
// them.
MiniTutorialStep ExplainTab(HomeTabBar::Button tab, float x, std::string text) {
  return {.serifu = std::move(text),
          .arrow_pos = At(x, -474, -410),
          .arrow_pos_ref = PosRef::down,
          .highlight_images = {TabButton(tab)},
          .return_all_images = true};
}

void EndKyouseiTutorial() {
  // The end is stored before the dialog appears, so a player who quits without pressing OK doesn't
  // have to repeat the tutorial.
  SetForceTutorialValue(tutorial_end_value);
  const auto leave = [] {
    Util::SendAttributionEvent("tutorial_kyousei");
    HomeSceneController::LoadOtherScene("Title");
  };
  Dialog("確認", "チュートリアルを完了しました\nタイトルへ戻ります\n\n<size=24>つづきはホームの「育成」から</size>")
      .Button("OK", Dialog::pink, leave)
      .Show();
}

}  // namespace

// Shows new players with an arrow which tutorial comes next; otherwise, they would have to guess how to unlock
// features. The story needs no tutorial.
void HomeMainGameScreen::PointAtNextGuide() {
  const Ref<MiniTutorialController> guide = MiniTutorialController::Instance();
  // A controller that is closing no longer counts as a running tutorial, so the signs can come
  // back while it goes away.
  if (guide && guide->GetStatus() != TutorialOverlay::Status::Closing) {  // that tutorial has an arrow of its own
    for (const Ref<Object>& sign : {toTraining, toGround, toStory, toHouse}) sign->SetActive(false);
    return;
  }
  const bool isInRun = Store().user_training_data->IsIkusei();
  const bool isTrainingNext = NeedKobetsuTutorial(KobetsuType::Ikusei);
  toTraining->SetActive(isTrainingNext);
  // Training comes first: this sign waits until its tutorial is done, and is also left out during
  // a run.
  toGround->SetActive(!isTrainingNext && !isInRun && NeedKobetsuTutorial(KobetsuType::Mission));
  const CampaignInfo& campaigns = *Store().campaign_info;  // their icons take the place of the story's button
  const bool hasIcons = campaigns.GetCampaign(CampaignType::OpenMainStory).first || campaigns.IsOpenEventStory();
  // The story's sign needs unread main chapters and neither of the two campaigns. With two unread
  // chapters and an open event story, for example, hasIcons is true and the sign stays off.
  const bool hasStory = !hasIcons && !Store().scenario_select_info->GetMainUnreadIds().empty();
  const bool isBeginner = Store().irai_info->IsBeginner();
  toStory->SetActive(isBeginner && hasStory);
  toHouse->SetActive(isBeginner && CanMahousha() && Store().mahousha_info->GetIsTutorial());
}

// Starts a tutorial on this screen. The signs are refreshed after the controller is set up,
// because PointAtNextGuide hides them when it finds one running.
void HomeMainGameScreen::Guide(MissionCharaId guide, const Steps& steps) {
  Store().InitTutorialController(guide, steps, HomeSceneController::Instance()->ScreenRect.Get());
  PointAtNextGuide();
}

// Starts whichever tutorial the stored progress calls for, on each opening of the screen. The
// first two depend on the value of the forced tutorial and the last on the separate growth
// tutorial.
void HomeMainGameScreen::StartDueTutorial() {
  if (TutorialValue() == flag_home1) OpenHomeTutorial2();
  // The help window comes first; the explanation of the tabs starts from its callback, so the two
  // don't overlap.
  if (TutorialValue() == flag_home2)
    Util::OpenHelpWindow(Util::HelpType::Tutorial, {*this, [this] { OpenHomeTutorial3(); }}, false);
  // Three things must hold: the growth tutorial was started from here, it has since been
  // completed, and the one for training is still to come. Until the player has finished growth,
  // returning to Home starts nothing.
  if (DoingCardSeichouKobetsuTutorial && !NeedKobetsuTutorial(KobetsuType::CardSeichou) &&
      NeedKobetsuTutorial(KobetsuType::IkuseiSpot))
    OpenIkuseiSpotKobetsuTutorial();
}

// ---- the forced tutorial

void HomeMainGameScreen::OpenHomeTutorial2() {
  // The last step accepts only a tap on the training button. OnTouchIkuseiButton finds flag_home1
  // still set at that point and moves the tutorial on.
  Guide(homeGuide, {{.serifu = "魔法使いの務めを果たすため、\nあんたに頼みがある。\n俺たちを『育成』して欲しいんだ。",
                     .mini_pos = {150, -393}},
                    {.serifu = "さっそくだが\n『育成ボタン』を押してくれ。",
                     .arrow_pos = At(-239, -207.1f, -122.1f),
                     .arrow_pos_ref = PosRef::down,
                     .highlight_images = {ikusei_button},
                     .restrict_tap_highlight = true}});
}

void HomeMainGameScreen::OpenHomeTutorial3() {
  // The arrows for the tabs lie about 118 apart, from -296 to -178, -61 and 58; the step to 296 is
  // twice that and passes over one place. The last step accepts only a tap on the requests button,
  // and OpenTaskWin then adds the steps that follow through AddTutorialPass.
  Guide(homeGuide,
        {{.serifu = "最後にこの下にある\nボタンの説明を\nしておこう。", .mini_pos = {-222, -438}},
         ExplainTab(HomeTabBar::home, -296,
                    "『ホーム』を押すと、\nどの画面からでもすぐにホーム画面に\n戻ってくることができる。"),
         ExplainTab(HomeTabBar::story, -178, "『ストーリー』を押すと、\n俺たち魔法使いの物語を\n読むことができる。"),
         ExplainTab(HomeTabBar::party, -61, "『パーティ』では、\nパーティの編成やカードの強化ができる。"),
         ExplainTab(HomeTabBar::gacha, 58, "『ガチャ』は魔法使いたちを\n召喚するためのものだ。"),
         ExplainTab(HomeTabBar::menu, 296,
                    "『メニュー』の中には\nヘルプなんかも入っているから、\n困った時は確認してみてくれよな。"),
         {.serifu = "やることがありすぎて何から\n始めたらいいかわからない？\nなら、ここから始めてみるのはどうだ。",
          .mini_pos = {-222, -438},
          .arrow_pos = At(298.5f, 297, 190),
          .highlight_images = {iraiButton},
          .return_all_images = true,
          .restrict_tap_highlight = true}});
}

// Appends to the tutorial that is already running instead of starting one, since the player got
// here by its last step. Without a controller there is nothing to continue, and the window simply
// stays open.
void HomeMainGameScreen::AddTutorialPass(const Ref<Object>& taskBackButton) {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  if (!tutorial) return;
  tutorial->AddInfo(
      {{.serifu = "ここでは『依頼』を見ることができる。異世界\nに来たばかりの賢者様にやって欲しいこと、\n"
                  "毎日こなして欲しいことが書いてあるぞ。",
        .show_curtain = false,
        .mini_pos = At(-265, -470, -560),
        .serifu_pos_ref = PosRef::right,  // leaves the requests visible
        .return_all_images = true},
       {.serifu = "とりあえず、最初は「育成」や\n「鍛錬場」に関する依頼から\n始めてみるといいんじゃないか。",
        .show_curtain = false,
        .animation = MiniKyaraAnimation::win}});
  // The step that makes the player leave the window needs the back button to highlight. Without
  // one it is left out, and the closing words follow directly.
  if (taskBackButton)
    tutorial->AddInfo(
        {{.arrow_pos = At(-297, 471, 394), .highlight_images = {taskBackButton}, .restrict_tap_highlight = true}});
  // The second entry has no text: it only ends the tutorial, and its callback stores the end and
  // shows the final dialog.
  tutorial->AddInfo({{.serifu = "それじゃあ、改めて……。\nこれからよろしくな、賢者様！",
                      .animation = MiniKyaraAnimation::win,
                      .mini_pos = {-222, -438},
                      .serifu_pos_ref = PosRef::up,
                      .return_all_images = true},
                     {.end_auto_next_pass = true, .destroy_callback = &EndKyouseiTutorial}});
  // Called only after all steps have been added, so that the controller has somewhere to go on to.
  MiniTutorialController::SkipIfRunning();
}

// ---- the tutorials of growth and of training

void HomeMainGameScreen::SetPreCardGrowKobetsuTutorialPass() {
  // StartDueTutorial reads this flag when the player comes back to Home, and uses it to tell that
  // the training tutorial should follow.
  DoingCardSeichouKobetsuTutorial = true;
  HomeSceneController& home = *HomeSceneController::Instance();
  // A copy left from an earlier call is removed first, or a second one would lie on top of it.
  if (home.DupPartyButton) Destroy(*home.DupPartyButton);
  const Object& partyTab = *TabButton(HomeTabBar::party);
  // The copy gets the same parent as the real party tab and stands in for it in the last step,
  // which highlights the copy and leaves the original as it is.
  home.DupPartyButton = Instantiate(partyTab, partyTab.Parent());
  Guide(
      elderGuide,
      {{.serifu = "ほほほ。もう我らを育成したくて、\nうずうずしておるようじゃの。\nそんな賢者にひとつアドバイスじゃ。",
        .mini_pos = {-222, -450},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "まずはカードを「成長」させてみるが良い。\nさすれば、魔法使いたちをよりそなた好みの\n"
                  "姿に育成することが出来るじゃろう。"},
       {.serifu = "そら、まずはここを\nポチッとしてみるのじゃ！",
        .arrow_pos = At(-61, -474, -410),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {home.DupPartyButton},
        .restrict_tap_highlight = true}});
  // The notice is created under the tutorial controller's object, so this must come after Guide
  // has set the controller up.
  KobetsuTutorialNotice& purpose = Instantiate<KobetsuTutorialNotice>(&MiniTutorialController::Instance()->object);
  purpose.Init("双子先生と、次の育成の準備をしよう！");
  purpose.Show();
}

void HomeMainGameScreen::OpenIkuseiSpotKobetsuTutorial() {
  // Cleared at once, so that the next opening of Home doesn't start this tutorial again.
  DoingCardSeichouKobetsuTutorial = false;
  ClickKobetsuTutorialIkuseiButton = true;
  Util::Delete(Util::PPKeys::LAST_IKUSEI_RESIN);
  // The last entry has neither text nor arrow; it only gives back the highlighted button after the
  // tap.
  Guide(homeGuide, {{.serifu = "おかえり、賢者様！\n双子先生の説明でカードの「成長」に\nついてはわかったみたいだな。",
                     .mini_pos = {125, -393},
                     .serifu_pos_ref = PosRef::up},
                    {.serifu = "じゃあ、次は実際に\n魔法使いを育成してみよう。",
                     .animation = MiniKyaraAnimation::win,
                     .arrow_pos = At(-239, -215, -130),
                     .arrow_pos_ref = PosRef::down,
                     .highlight_images = {ikusei_button},
                     .restrict_tap_highlight = true},
                    {.return_all_images = true}});
}
