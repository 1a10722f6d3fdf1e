// The former views of a run, on the screen of today's.
#include <gmock/gmock.h>

#include "data/training/random_manager.h"
#include "former/training/former_panels.h"
#include "former/training/former_results.h"
#include "former/training/former_views.h"
#include "framework/controls/z8_button.h"
#include "resources/resource_manager.h"
#include "tests/engine/picture.h"
#include "tests/training/run_game.h"
#include "tests/util/player_test.h"
#include "training/flow/views.h"
#include "training/results/param_diagram.h"
#include "training/rules/ikusei_debug.h"

namespace Ikusei {
namespace {

// Starts a real run and leaves it at the action buttons, so that the former views can be hung on
// today's view. The tests then feed them values directly and read the texts they show.
class FormerRunViewsTest : public PlayerTest, public RunGame {
 protected:
  void SetUp() override {
    GoHome();
    // These must be set before the run starts on the server: episodes are skipped and the run
    // begins at turn 2.
    IkuseiDebug& debug = IkuseiDebug::Edit();
    debug.SkipEpisode = debug.SetStartTurnNo = true;
    debug.StartTurnNo = 2;
    StartOnServer(23);
    OpenRun();
    Await("the buttons", [] {
      // The condition also touches the screen each time it is tried, which moves the run past
      // whatever waits for a tap.
      TouchManager::OnClickScreen();
      return Data().BottomArea == BottomAreaType::ActionButtons;
    });
    player.Wait(1);
  }

  static IkuseiViewManager& View() { return *Presenter().view; }
  void TapText(const std::string& text) { player.Tap({text, true}); }
  void See(const std::string& text) { player.See({text, true}); }
  void Keep(const std::string& name, double after) {
    player.Wait(after);
    Render(world, 720, 1280, "run." + name);
  }

  // While the fixture lives, each draw gives half the number of sides, so what is shown does not
  // vary between runs.
  const RandomManager::Source source{[](int sides) { return sides / 2; }};
};

TEST_F(FormerRunViewsTest, PanelsAndGainsStillShow) {
  View().MoveOut(false);
  Object& root = *View().object.Find("Windows");
  // Places a view and hands it back, so that the call to show it can follow in the same
  // expression.
  const auto at = [](auto& view, float y) -> auto& {
    view.object.SetAnchoredPosition({0, y});
    return view;
  };
  const ParamValue now{140, 320, 80, 510, 20}, gain{12, 0, 0, 30, 0};
  Instantiate<StaminaView>(&root).view->MoveIn(0);
  auto& drops = Instantiate<DropView>(&root);
  drops.view->MoveIn(0);
  // Two normal items dropped onto this count of 3 make the 5 expected in the counter.
  drops.SetDropNumNoParicle(3, 1);
  drops.DropItem(DropItemType::Normal, {});
  drops.DropItem(DropItemType::Normal, {});
  at(Instantiate<LeftNoticeView>(&root), 520).NoticeParamChange(gain);
  at(Instantiate<CommuInfoView>(&root), 270).Show(ParamType::Cool, "読書", 45, now, gain);
  auto& panel = Instantiate<CharaInfoView>(&root);
  panel.SetParam(now);
  panel.SetExpParam(gain);
  panel.ShowOpenButton();
  panel.Show(false);
  auto& gains = at(Instantiate<ParamGetView>(&root), -60);
  gains.Initialize(CharaId(9), false);
  gains.StartTask(gains.AnimateParamGet({.happyVal = 10}, {.happyVal = 33, .coolVal = 75},
                                        {ParamType::Cool, ParamType::Happy}, {}));
  Keep("spare", 1);
  See("+23");
  // The fourth value grows by its gain, 510 + 30 = 540, and the happy one above goes from 10 to
  // 33, hence +23.
  See("510→540");
  player.See({"Counter/Normal"}, "5");

  bool isDown = false, maySkip = false;
  panel.Hide(Unowned{[&] { isDown = true; }});
  panel.object.Find("Handle/Button")->Get<Z8Button>()->OnClick.Raise();
  // Checked with no time passed since the click, so the callback may not wait for the panel's
  // movement.
  EXPECT_TRUE(isDown);
  player.Wait(3);
  gains.StartTask(gains.AnimateCharacteristic(12, Unowned{[&] { maySkip = true; }}));
  Keep("spare_characteristic", 0.8);
  // Skipping is not allowed yet after 0.8 seconds; the callback comes later, and by then the sign
  // has gone again.
  EXPECT_FALSE(maySkip);
  player.Wait(3);
  EXPECT_TRUE(maySkip);
  EXPECT_FALSE(gains.object.Find("Learned")->IsActive());

  OpenCharaInfoWindow(*View().menu, Data());
  auto& bonus = at(Instantiate<ParamBonusDiagram>(&root), -300);
  bonus.Show(now);
  bonus.SetResultParam(now + ParamValue{300, 0, 200, 0, 0});
  Keep("spare_diagrams", 1);
  TapText("閉じる");
  See("ひと休み");
  ShowSocreWindow(*View().menu, 120, 35);
  // The window adds up the two scores it is given, 120 + 35.
  See("155");
}

TEST_F(FormerRunViewsTest, ThePartSelectTellsWhichWasChosen) {
  IkuPartId chosen{};
  Instantiate<PartSelectView>(View().object.Find("Windows"))
      .Show({IkuPartId{1}, IkuPartId{2}}, {"朝の広場", "夜の書庫"}, "古い魔法舎", 2,
            Unowned{[&](IkuPartId id) { chosen = id; }});
  Keep("part_select", 1);
  // Picks the second title, so the answer must be the second id; a view that always gave the first
  // would fail.
  TapText("夜の書庫");
  player.Wait(1);
  EXPECT_EQ(chosen, IkuPartId{2});
}

TEST_F(FormerRunViewsTest, ScriptsHadABalloonAndEffects) {
  View().ClearBottomArea();
  Object& controls = *View().object.Find("Controls");
  auto& balloon = Instantiate<SpeechBalloonView>(&controls);
  balloon.box->Show();
  // The line is split over two parameters, and the balloon must join them into one text.
  balloon.StartTask(balloon.PlayCommand({.commandName = "Show", .param = {"ミオリ", "1", "", "", "やっ", "ほー"}}));
  See("やっほー");
  EXPECT_EQ(balloon.GetLastLogType(), LogType::CharaSpeak);

  // The effect's object has to be loaded before the command that shows it, so the test asks for it
  // and waits.
  Manager::ResourceManager::Instance()->GetObject("snow_ec", {});
  Await("the snow", [] { return Manager::ResourceManager::Instance()->CheckObjectIsLoad("snow_ec"); });
  auto& effects = Object::Create("Effects", &controls).Add<EpisodeEffectView>();
  effects.PlayCommand({.commandName = "Show", .param = {"snow_ec", "0.5#0.5", "", "5"}});
  player.Wait(1);
  EXPECT_EQ(effects.object.Children().size(), 1u);
  Render(world);
  effects.PlayCommand({.commandName = "Stop", .param = {"snow_ec"}});
  // Stop finds the effect by the name it was shown with. Its end is awaited, since it need not
  // vanish at once.
  Await("its end", [&] { return effects.object.Children().empty(); });
}

}  // namespace
}  // namespace Ikusei
