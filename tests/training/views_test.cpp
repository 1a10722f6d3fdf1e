// The views of a run, as a player meets them. The pictures are called "run.*".
#include <gmock/gmock.h>

#include "cards/awakened/evaluation_points.h"
#include "data/mission/yakusai_info.h"
#include "data/sage/target_form.h"
#include "data/training/random_manager.h"
#include "engine/input/pointer.h"
#include "popup/popup_manager.h"
#include "server/base/call.h"
#include "tests/engine/picture.h"
#include "tests/training/run_game.h"
#include "tests/util/player_test.h"
#include "training/flow/views.h"
#include "training/results/result_widgets.h"
#include "training/rules/ikusei_debug.h"
#include "training/sage_book/tabs.h"
#include "training/views/ikusei_texts.h"

namespace Ikusei {
namespace {

using testing::HasSubstr;

TEST(LoveGaugeTest, BeginsAnewAtEachStage) {
  struct Case {
    int love, stage;
    float fill;
  };
  // The upper end of a stage still belongs to it: 20 is in stage 0 and 21 in stage 1. Between 50
  // and 51 the fill falls back from 1 to 0.695.
  for (const Case& one :
       {Case{0, 0, 0}, {20, 0, 0.5}, {21, 1, 0.524}, {50, 1, 1}, {51, 2, 0.695}, {81, 3, 0.795}, {100, 3, 1}}) {
    EXPECT_EQ(LoveGauge::Of(one.love).stage, one.stage) << one.love;
    EXPECT_NEAR(LoveGauge::Of(one.love).fill, one.fill, 1e-4) << one.love;
  }
}

class RunViewsTest : public PlayerTest, public RunGame {
 protected:
  void SetUp() override {
    GoHome();
    debug.SkipEpisode = true;
  }

  // Starts a run at the spot and taps on until the action buttons are there. Tests that need items
  // or debug switches set them before this call.
  void Begin(int spot = 23, int turn = 2) {
    StartOnServer(spot, items);
    // The debug switch makes the run open at the given turn. It is cleared below, once the run is
    // open.
    debug.SetStartTurnNo = true;
    debug.StartTurnNo = turn;
    OpenRun();
    TouchUntil([] { return Data().BottomArea == BottomAreaType::ActionButtons; });
    debug.SetStartTurnNo = false;
    player.Wait(1);
  }

  void TouchUntil(const std::function<bool()>& isSo) {
    // The condition is looked at first, and the screen is clicked only while it does not hold. The
    // comma makes the click count as false, so the wait goes on.
    Await("the end of the messages", [&] { return isSo() || (TouchManager::OnClickScreen(), false); });
  }

  static IkuseiViewManager& View() { return *Presenter().view; }
  void Tap(const std::string& path) { player.Tap({path}); }
  void TapText(const std::string& text) { player.Tap({text, true}); }
  void See(const std::string& text) { player.See({text, true}); }

  // Without a look whether it is there yet.
  void TapBlindly(const std::string& path, double untilNext) {
    // Presses where the object lies at this moment, even if it is still fading in. The touch lasts
    // 0.07 of untilNext, so the next call follows after exactly that interval, which must be
    // longer than 0.07.
    Pointer::Press(Pointer::ScreenPoint(*View().object.Find("Controls/" + path)));
    player.Wait(0.07);
    Pointer::Release();
    player.Wait(untilNext - 0.07);
  }

  void Keep(const std::string& name, double after = 0.4) {
    player.Wait(after);
    Render(world, 720, 1280, "run." + name);
  }

  // Plays a cut-in to its end, and keeps a picture on the way.
  void Watch(Task<> task, const std::string& name, double after) {
    // The task runs while the picture is taken after the given delay. Then taps hurry it on until
    // it has finished, so the next cut-in begins on its own.
    const Work work = View().StartTask(std::move(task));
    Keep(name, after);
    TouchUntil([&] { return !work.IsRunning(); });
  }

  std::string LogOf(NoticeInfo notice) {
    // Removes what earlier notices left, so that the returned text belongs to this notice alone.
    // The message box is fixed before the log is read, and the texts are joined without a
    // separator.
    Data().log.RemoveLogElapsedPart();
    const Work work = View().StartTask(Presenter().ShowNotice(notice));
    TouchUntil([&] { return !work.IsRunning(); });
    Data().log.FixSystemMessageLogBox();
    std::string all;
    for (const LogInfo& entry : Data().log.GetLogs()) all += entry.text;
    return all;
  }

  std::vector<ItemID> items;  // to take into the run
  IkuseiDebug& debug = IkuseiDebug::Edit();
  // Makes the rolls predictable: a die of 100 sides gives 50 and one of 3 gives 1.
  const RandomManager::Source source{[](int sides) { return sides / 2; }};
};

TEST_F(RunViewsTest, TheFirstTapPreviewsAnInteractionAndTheSecondCarriesItOut) {
  debug.AllPartnerJoin = true;
  Begin(3);
  Tap("BasicInfo/Condition");
  Keep("turn");

  // Kept to show that the first tap only previews the gain, while the second one raises the
  // parameter.
  const int before = Data().GetCurrentParam(ParamType::Cool);
  Tap("CommuButton");
  player.Wait(0.5);
  Tap("button/Cool");
  See(fmt::format("＋{}", Data().GetShowCommuEffectParam(ParamType::Cool).coolVal));
  Keep("preview");
  EXPECT_EQ(Data().GetCurrentParam(ParamType::Cool), before);

  Tap("button/Cool");
  player.See({"CommuPlaying/Band"});
  Keep("playing", 0.6);
  // Waits for the panel of gains to appear before the new value is compared with the one it shows.
  TouchUntil([] { return View().paramGetRenovate->object.Find("Gains")->IsActive(); });
  Keep("gain", 1.1);
  EXPECT_GT(Data().GetCurrentParam(ParamType::Cool), before);
  player.See({"Gains"}, std::to_string(Data().GetCurrentParam(ParamType::Cool)));
}

// The interaction that was chosen last may lie right under the button that opens all five.
TEST_F(RunViewsTest, ASecondTapOnTheButtonOfInteractionsSpendsNoTurn) {
  Begin(3);
  // With Happy already selected, a single tap on its button would carry it out. That makes a tap
  // that slips through to it visible as a spent turn.
  Data().SelectedCommu = ParamType::Happy;
  player.See({"CommuButton"});
  player.Wait(0.5);
  // The four taps land on one point, 0.35 apart, and the first opens the interactions. The others
  // must not reach the button that now lies there.
  for (int taps = 0; taps < 4; ++taps) TapBlindly("Actions/Panel/CommuButton", 0.35);
  EXPECT_EQ(Data().BottomArea, BottomAreaType::CommuButtons);
  player.Wait(0.2);
  // After a short pause a single tap is enough, because Happy was selected beforehand.
  Tap("button/Happy");
  EXPECT_NE(Data().BottomArea, BottomAreaType::CommuButtons);
}

TEST_F(RunViewsTest, WhoKnowsWhereAnInteractionLiesTapsItWhileItFadesIn) {
  Begin(3);
  Data().SelectedCommu = ParamType::Happy;
  player.See({"CommuButton"});
  player.Wait(0.5);
  // The first tap opens the interactions, the second selects Pride and the third carries it out,
  // each 0.25 after the one before. Starting from Happy shows that the taps on Pride were really
  // taken.
  for (const char* const path : {"Actions/Panel/CommuButton", "Commus/Panel/button/Pride", "Commus/Panel/button/Pride"})
    TapBlindly(path, 0.25);
  player.See({"CommuPlaying/Band"});
  EXPECT_EQ(Data().SelectedCommu, ParamType::Pride);
}

TEST_F(RunViewsTest, NoticesTellWhatHasChanged) {
  Begin();
  using enum NoticeType;
  const int most = IkuseiUtil::MaxParamValue();
  // The numbers are the values before and after a change. From 10 to 17 is told as a rise of 7,
  // and an unchanged value is silent unless it is at the maximum. An unchanged condition is told
  // only with the extra 1, while the same 1 goes with a silent rise in stamina.
  const std::pair<NoticeInfo, std::string> cases[] = {
      {{ParamAtSkill, ParamType::Happy, 10, 17}, "ハッピーが7上がった。"},
      {{ParamAtSkill, ParamType::Happy, most, most}, "ハッピーはMAXだ。"},
      {{ParamAtSkill, ParamType::Happy, 10, 10}, ""},
      {{Condition, ConditionType::Injury, ConditionType::Normal}, "怪我が治った。"},
      {{Condition, ConditionType::Good, ConditionType::Good}, ""},
      {{Condition, ConditionType::Good, ConditionType::Good, 1}, "良好"},
      {{Stamina, 50, 20}, "疲れて"},
      {{Stamina, 20, 50, 1}, ""},
      {{ParamByDuplicationCharacteristic, 1, ParamType::Cool, 5, 9}, "クール＋4"},
      {{CommuBonus, 0}, ""},
      {NoticeInfo(ColorText).WithText("x<color=#123456>青</color>y"), "<color=#123456>青</color>"},
  };
  for (const auto& [notice, told] : cases)
    if (told.empty())
      EXPECT_EQ(LogOf(notice), "") << int(notice.type);
    else
      EXPECT_THAT(LogOf(notice), HasSubstr(told));
  // 50 is the end value of the last stamina notice in the list.
  See("50／100");
}

TEST_F(RunViewsTest, EachCutInComesAndGoes) {
  Begin();
  View().ClearBottomArea();
  View().layered2dCharacter->HideMainCharacter();
  CutInView& cutIn = *View().cutIn;
  const auto result = [](CommuResultType type) -> Task<> { co_await View().ShowCommuResultCutIn(type); };
  Watch(cutIn.ShowScenarioStart(), "scenario_start", 2);
  Watch(cutIn.ShowPartStart(2, 15), "part_start", 1);
  // The part's start was announced with 15 turns left, so the cut-in for 15 ends at once. The one
  // for 14 plays as usual, which is why the order of these lines matters.
  EXPECT_FALSE(View().StartTask(cutIn.ShowTurnStartCutIn(15, false)).IsRunning()) << "the part's start has told it";
  Watch(cutIn.ShowTurnStartCutIn(14, false), "turn_start", 0.7);
  Watch(
      View().ShowSkillCutIn({"星降る夜の約束", "交流の大成功率が少し上がる", CharaId(1), PartnerType::Partner1}, false),
      "skill", 1.3);
  Watch(result(CommuResultType::GreatSuccess), "great", 1.6);
  Watch(result(CommuResultType::Failed), "failed", 3);
  Watch(View().paramGetRenovate->AnimateCharacteristic(12), "characteristic", 0.8);
  Watch(View().basicInfo->DropItem({DropItemType::Rare, 7}), "drop", 0.4);
  player.See({"Treasure/Rare"}, "7");
  // A cut-in left active would lie over the screen after its task has ended.
  for (const Object* one : cutIn.object.Children()) EXPECT_FALSE(one->IsActive()) << one->Name();

  auto& former = Instantiate<ScenarioStartCutIn>(&cutIn.object);
  // Chooses the other appearance, and is set before Initialize so that the setup already sees it.
  former.is2024Renovate = false;
  former.Initialize(Data());
  Watch(former.Show(), "former_start", 2);
  EXPECT_FALSE(former.object.IsActive());
}

TEST_F(RunViewsTest, SettingsAreKeptOnlyWhenTheyAreConfirmed) {
  Begin();
  // Opens the settings anew each time and flips the check mark without confirming, so the caller
  // decides whether the change is kept.
  const auto uncheckTraining = [&] {
    TapText("設定");
    Tap("AutoTab");
    Tap("Auto/Training");
  };
  TapText("メニュー");
  Keep("menu");
  uncheckTraining();
  TapText("キャンセル");
  EXPECT_TRUE(Data().settings.IkuseiSetting().isSettingIkuseiAuto);

  // The mark starts out set again, because cancelling dropped the first change.
  uncheckTraining();
  Tap("Auto/Result");  // turns the training on again
  Keep("settings");
  TapText("決定");
  const IkuseiSettingInfo kept = Data().settings.IkuseiSetting();
  EXPECT_TRUE(kept.isSettingIkuseiAuto && kept.isSettingPartResultAuto);
  EXPECT_NE(Data().settings.ImportantParam(), ParamType::None);

  TapText("パーティ");
  Keep("party");
}

TEST_F(RunViewsTest, TheFirstPressOfSkipOffersWhatItWouldSkip) {
  Begin();
  const auto skipsRests = [] { return Data().settings.IkuseiSetting().isSkipRestEpiScenario; };
  Tap("SystemButtons/Panel/Skip");
  See("決定");
  // The press alone changes nothing. The setting follows only once the offer is confirmed.
  EXPECT_FALSE(skipsRests());
  TapText("決定");
  EXPECT_TRUE(skipsRests());
}

TEST_F(RunViewsTest, TheSageBookKeepsItsTarget) {
  using SageBookMissionCharacter::SageBookTerms;
  Begin();
  // Gives the run some characteristics, so that the book has something to rate the forms by.
  for (const int id : {1, 12, 18, 24, 30}) Data().AddCharacteristic(CharacteristicId(id), false);
  Tap("SeeButton");
  Keep("book_candidate", 1);
  Tap("StatusTab");
  Keep("book_status", 1);
  Tap("TermsTab");
  Tap("Terms/Select");
  Tap("Choice/Next");
  Tap("Forms/Form");
  Keep("book_select");
  Tap("Forms/Skills");
  Keep("book_skills");
  // Closes the skills but not the choice of a form, and the target stays unset until OK is tapped.
  player.GoBack();
  EXPECT_EQ(SageBookMissionCharacter::SelectedMissionCharaId(), MissionCharaId{});
  Tap("Choice/OK");
  // Ids come in tens for each character, so this is the seventh form: 7 for character 1 and 17 for
  // character 2.
  EXPECT_EQ(int(SageBookMissionCharacter::SelectedMissionCharaId()), 10 * int(Data().MainCharacterCharaId) - 3);
  Keep("book_terms");

  // A target belongs to one character, so checking with another character's id clears it.
  SageBookTerms::CheckMachCharacter(CharaId(int(Data().MainCharacterCharaId) + 1));
  EXPECT_EQ(SageBookMissionCharacter::SelectedMissionCharaId(), MissionCharaId{});
}

TEST_F(RunViewsTest, APartResultLeadsToTheAwakening) {
  Begin();
  for (const int id : {1, 12, 18, 24, 30}) Data().AddCharacteristic(CharacteristicId(id), false);
  Data().DebugForceCurrentParam(ParamType::Happy, 520);
  // Jumps to the last turn of the part, so that a single rest leads to its result.
  Data().SetTurnNo(Data().GetTurnCount());
  Tap("RestButton");
  // The way to the result takes longer than other waits, so the player is given more time before a
  // wait counts as failed.
  player.patience = 90;
  TouchUntil([] { return View().partResult->object.Find("Panel")->IsActive(); });
  Keep("part_result", 1.8);
  TapText("覚醒ヒント");
  Tap("Forms/Form2");
  Keep("hints", 1);
  Tap("KakuseiHint/OK");
  // The hints are ranked from best to worst. Taking the last one as the target makes the awakening
  // miss it, which brings up the window for a missed form.
  const MissionCharaId leastLikely = Data().GetKakuseiHintInfo().back().id;
  SageBookMissionCharacter::SetSelectedMissionCharaId(leastLikely);
  TapText("このまま覚醒");
  TapText("OK");
  See("育成結果");
  // Shows each kind of bonus by hand, so that the picture has them whether or not this run earned
  // them.
  auto& bonus = Instantiate<ResultBonus>(&View().scenarioResult->GetInfoTransform());
  bonus.ShowUserBonus("ボーナス", "+10%");
  bonus.ShowScenarioCardBonus("ボーナス", "+20%");
  bonus.ShowPartnerCardBonus("ボーナス", "+30%");
  bonus.ShowYenBonus("ボーナス", "+40%");
  Keep("final_result", 5);
  Tap("ScenarioResult/Info/OK");
  See("必要な特性があと");
  Keep("missed_form", 1);
  Tap("SageBookMissionCharacter::MissedFormWindow/OK");
  See("ハイスコア報酬");
  // The number of windows depends on the rewards, so OK is tapped until none is showing. The wait
  // gives each one time to close.
  while (Manager::PopupManager::Instance()->PopUpShowing) {
    TapText("OK");
    player.Wait(1);
  }
  See("お別れ");
  Keep("awakened", 1);
}

TEST_F(RunViewsTest, ADisasterThatHasRunOutCannotBeFought) {
  Begin();
  Manager::HomeData::YakusaiInfo info;
  // No end time is set, so the countdown reads 00:00:00 and the disaster counts as over.
  info.id = info.yakusai_model_id = info.rank = 1;
  info.name = "霧をまとう獣";
  info.level = 12;
  info.actual_hp = 8200;
  info.max_hp = 12000;
  bool isFought = false, isHidden = false;
  // Replaces the usual listener, so a tap that got through would only set the flag and could not
  // start a fight.
  View().disasterAppear->onClickSubjugation.Clear();
  View().disasterAppear->onClickSubjugation.Add(Unowned{[&] { isFought = true; }});
  View().disasterAppear->Show(info, {.onHide = Unowned{[&] { isHidden = true; }}});
  See("8,200/12,000");
  See("00:00:00");
  Keep("disaster");
  Tap("Disaster/Fight");
  EXPECT_FALSE(isFought);
  View().disasterAppear->Hide(false);
  // The callback comes after Hide has returned, so the test must wait for it while its local flags
  // still exist.
  Await("its end", [&] { return isHidden; });
}

TEST_F(RunViewsTest, AnItemIsUsedAfterAQuestion) {
  items = {ItemID(101), ItemID(104)};
  // The server has to own the items before Begin starts a run that takes them along.
  servers.Game().Arrange(uid, [&](Server::Call& call) {
    for (const ItemID item : items) call.Grant(item, 1);
  });
  Begin();
  Tap("Actions/Items");
  Tap("Item2/Use");
  Keep("item_question");
  player.GoBack();
  Tap("Item2/Use");
  // Neither the question that was left nor the one now open has used an item. Only the
  // confirmation below does.
  EXPECT_EQ(Data().GetUnUseItemNum(), 2);
  TapText("使用する");
  TouchUntil([] { return Data().BottomArea == BottomAreaType::ActionButtons; });
  // The second item may be in effect or used up by now, so the test asks only that it is no longer
  // unused.
  EXPECT_THAT(Data().GetItemStateList(),
              testing::ElementsAre(ItemStateType::UnUsed, testing::Ne(ItemStateType::UnUsed)));
  player.See({"Actions/Items"}, "1");
  Tap("Actions/Items");
  Keep("items");
}

TEST_F(RunViewsTest, TheBackKeyLeavesWhatIsOnTop) {
  Begin(3);
  Tap("SpecialInfo");
  Tap("Frame/Right");
  See("2 / 2");
  Keep("slides", 0.6);
  // Back closes one layer at a time. Here it removes the slides and leaves the run open, and with
  // nothing on top the next one asks about a break. While the interactions are open, it returns to
  // the action buttons.
  player.GoBack();
  player.Miss({"TokusyuHint/Frame"});
  player.Wait(0.5);

  player.GoBack();
  See("ひと休み確認");
  player.Miss({"CommuButton"});
  TapText("キャンセル");
  Tap("CommuButton");
  player.See({"plate_happening"});
  player.Wait(0.5);
  player.GoBack();
  player.See({"CommuButton"});
}

TEST_F(RunViewsTest, AutoPlayDoesNotBeginBehindAnExplanationThatOpens) {
  Util::SaveInt(Util::PPKeys::HAS_CLICKED_IKUSEI_AUTO, 1);
  Begin(3);
  // The explanation opens between press and release, so the finger lifts over a button that is now
  // covered. That release must not switch auto play on.
  Pointer::Press(Pointer::ScreenPoint(*View().object.Find("Controls/SystemButtons/Panel/Auto")));
  player.Wait(0.07);
  View().tokusyuHint->Open(Data().GetTokusyuHintSlideNameList());
  Pointer::Release();
  player.See({"TokusyuHint/Frame"});
  player.Wait(0.2);
  EXPECT_FALSE(Data().settings.IsAuto);
}

TEST_F(RunViewsTest, EvaluationTakesTheHighestThresholdThatIsReached) {
  using namespace IkuseiEvaluationPoints;
  // A threshold counts from its exact score up to the next one: 1200 and 1599 give the same 300
  // points, 1199 gives fewer. A score below the first threshold or a skill level that is not
  // listed gives 0.
  EXPECT_EQ(EvaluationPointForScore(1200), 300);
  EXPECT_EQ(EvaluationPointForScore(1599), 300);
  EXPECT_LT(EvaluationPointForScore(1199), 300);
  EXPECT_EQ(EvaluationPointForScore(-1), 0);
  EXPECT_EQ(EvaluationPointForLeaderSkillLevel(99), 0);
  EXPECT_EQ(EvaluationPointForParameter({.prideVal = 200}), EvaluationPointForParameter({.passionVal = 200}));
}

}  // namespace
}  // namespace Ikusei
