// Runs that are played in their scene.
#include <gmock/gmock.h>

#include "data/cards/character_card_table.h"
#include "data/items/my_item.h"
#include "data/mission/my_mini.h"
#include "data/training/random_manager.h"
#include "data/training/user_training_data.h"
#include "engine/templates/templates.h"
#include "engine/time.h"
#include "resources/resource_manager.h"
#include "server/player/params.h"
#include "tests/story/screenplays.h"
#include "tests/training/run_game.h"
#include "tests/util/player_test.h"
#include "training/flow/views.h"
#include "training/modes/inspiration/hirameki_data_manager.h"
#include "training/rules/ikusei_debug.h"
#include "training/saves/save_files.h"

namespace Ikusei {
namespace {

constexpr int plainSpot = 23, inspirationSpot = 3, gardenSpot = 46;

// Joins the test's player and servers to the steps of RunGame. The settings of UseAuto reach only
// runs that open later, so ReadEverything comes before Begin.
class RunScreenTest : public PlayerTest, public RunGame {
 protected:
  void SetUp() override {
    GoHome();
    // Shortens the waits of a played run. Tests that judge how long something takes set the scale
    // back to 1.
    Time::SetScale(8);
    debug.SkipEpisode = true;
  }

  // Touches pass the messages; auto reads the episodes, and picks their answers.
  void ReadEverything() {
    // Auto covers the episodes alone; the turn's action is left to the test.
    UseAuto(false);
    scope.StartTask(TouchEveryFrame());
  }
  // Has no end of its own. A test that counts touches, or needs an untouched screen, calls
  // scope.StopAll() first.
  static Task<> TouchEveryFrame() {
    for (;; TouchManager::OnClickScreen()) co_await NextFrame();
  }

  // Begins in a later turn, where no slides interrupt auto play.
  void Begin(int spot, int turn = 2) {
    StartOnServer(spot);
    debug.SetStartTurnNo = true;
    debug.StartTurnNo = turn;
    OpenRun();
    AwaitChoice(turn);
    // Has to be cleared once the run stands in its turn, or a later OpenRun would again be told to
    // start there instead of going on from the save.
    debug.SetStartTurnNo = false;
  }

  // It plays in both frames of every turn.
  void ForceEpisode(std::string_view lines) {
    AllowError("iku_epi_6001_");  // nobody has spoken its lines
    Install("iku_epi_6001", StoryOf(lines, "iku_epi_6001").Save());
    debug.EpisodeId = IkuEpiId(6001);
  }

  // Trains Cool while the scripts gain Pride, so that the episodes' gains can be told from the
  // action's.
  static void Train() { Presenter().OnClickExecCommuButton(ParamType::Cool); }
  static int Pride() { return Data().GetCurrentParam(ParamType::Pride); }

  // Ends each entry with "|", so a test can look for the end of an entry: "二|" does not match an
  // entry that goes on behind 二.
  static std::string Log() {
    std::string all;
    for (const LogInfo& entry : Data().log.GetLogs()) all += entry.text + "|";
    return all;
  }

  IkuseiDebug& debug = IkuseiDebug::Edit();
  // Every die shows the same part of its sides, so a resumed run meets the same luck.
  const RandomManager::Source source{[](int sides) { return sides / 2; }};
  // Declared last and so destroyed first, before the debug values and the dice above.
  TaskScope scope;
};

// The parameter picks the action of turn 2: true rests, false trains.
class ResumeTest : public RunScreenTest, public testing::WithParamInterface<bool> {
 protected:
  // What two runs must share to count as equal. The tuple holds copies, so it can be compared
  // after the run it came from has closed. The cast requires a run with a HiramekiDataManager,
  // which is why the test begins at inspirationSpot.
  static auto Standing() {
    return std::tuple(Data().GetCurrentParam().ToList(), Data().Stamina(), Data().GetPossessCharacteristicIdList(),
                      Data().State().partnerCharacterLoveValues, Data().State().dropItemList,
                      static_cast<HiramekiDataManager&>(Data()).HiramekiPoint());
  }

  // Takes the action of turn 2, unless the run is past it.
  void PlayToTurn3() {
    Await("an action", [] { return Data().BottomArea == BottomAreaType::ActionButtons; });
    // A save from late in turn 2 may open in turn 3 already; acting there would take the run a
    // turn too far.
    if (Data().CurrentTurnNo() == 2) GetParam() ? Presenter().OnClickRestButton() : Train();
    AwaitChoice(3);
    player.Wait(0.1);
  }
};

// Plays turn 2 once without a stop and keeps each version of the save file that appears meanwhile.
// Then it puts them back one by one, opens the run from each and plays on to turn 3, where the run
// must stand as the first did.
TEST_P(ResumeTest, EverySaveOfATurnLeadsToTheSameEnd) {
  ReadEverything();
  ForceEpisode(R"(
[scene bg_garden_1]
miori: 一
[gain Pride 7]
? 右
    [gain stamina -5]
? 左
    [gain trait 3]
[gain Happy 3]
おわり)");
  Begin(inspirationSpot);
  const int prideBefore = Pride();
  std::vector<Bytes> saves;
  // Looks at the file after each frame and keeps it when it differs from the last one kept.
  // value() demands that a save exists, so this starts after Begin.
  player.afterFrame = [&] {
    const Bytes save = Files::Read(IkuseiUtil::comebackDataPath()).value();
    if (saves.empty() || saves.back() != save) saves.push_back(save);
  };
  PlayToTurn3();
  // The loop below writes and causes saves itself; with the recorder still on, the list would grow
  // while it is walked.
  player.afterFrame = nullptr;
  const auto end = Standing();
  // The episode plays in both frames, 7 + 7 = 14; it is a lower bound, as other gains may come on
  // top.
  ASSERT_GE(Pride(), prideBefore + 14);
  // Keeps the test from passing because hardly any save was caught.
  ASSERT_GE(saves.size(), 7u);

  for (size_t i = 0; i < saves.size(); ++i) {
    SCOPED_TRACE(i);
    ASSERT_TRUE(Files::Write(IkuseiUtil::comebackDataPath(), saves[i]));
    OpenRun();
    PlayToTurn3();
    EXPECT_EQ(Standing(), end);
  }
}
INSTANTIATE_TEST_SUITE_P(Actions, ResumeTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Rest" : "Commu"; });

// Takes one save while the part's result still waits for its button, and the others as the file
// changes after the tap. From each of them the run must reach turn 16 with the same parameters, so
// what the end of the part gives is neither lost nor given twice.
TEST_F(RunScreenTest, AKillAroundAPartsReportAdvancesThePartOnce) {
  ReadEverything();
  Begin(plainSpot, 12);
  Train();
  player.See({"PartResult/Next"});
  std::vector<Bytes> saves{Files::Read(IkuseiUtil::comebackDataPath()).value()};  // as when the reply is lost
  player.afterFrame = [&] {
    const Bytes save = Files::Read(IkuseiUtil::comebackDataPath()).value();
    if (saves.back() != save) saves.push_back(save);
  };
  player.Tap({"PartResult/Next"});
  AwaitChoice(16);
  // The loop below iterates over saves, and a push_back during it would invalidate its iterators.
  player.afterFrame = nullptr;
  const ParamValue params = Data().GetCurrentParam();
  ASSERT_GE(saves.size(), 3u);

  for (const Bytes& save : saves) {
    ASSERT_TRUE(Files::Write(IkuseiUtil::comebackDataPath(), save));
    OpenRun();
    AwaitChoice(16);
    player.Wait(0.1);
    EXPECT_EQ(Data().GetCurrentParam().ToList(), params.ToList());
  }
}

// The long wait holds the episode between its gain and its last line, and there the run is opened
// again.
TEST_F(RunScreenTest, AResumedEpisodeRebuildsItsLogAndGoesOnBehindItsLastSave) {
  ReadEverything();
  ForceEpisode("miori: まえ\n? 右\n[gain Pride 7]\n[wait 200]\nmiori: あと");
  Begin(plainSpot);
  Train();
  // The list fills when the gain has been made, which shows that the episode has come as far as
  // the wait.
  Await("the gain", [] { return !Data().State().currentEpisodeIkuGetNoticeList.empty(); });
  const int pride = Pride();
  OpenRun();
  EXPECT_THAT(Log(), testing::MatchesRegex(".*まえ\\|右\\|"));
  // The character entered before the save, so she has to be put back without her line being played
  // again.
  EXPECT_TRUE(Presenter().view->layered2dCharacter->GetEpisodeCharacter("miori"));
  player.See({"あと", true});
  // The gain lies before the point of resumption and must not be added a second time.
  EXPECT_EQ(Pride(), pride);
}

// Resumes behind eight gains and measures the opening. With no touches and time at its normal
// pace, a pause for each gain would add up; the limit is 8 / 2 = 4, half a unit of time for each.
TEST_F(RunScreenTest, AResumedEpisodeDoesNotPauseForTheGainsThatItLogs) {
  constexpr size_t gains = 8;
  std::string lines;
  for (size_t i = 0; i < gains; ++i) lines += "[gain stamina -5]\n";
  ReadEverything();
  ForceEpisode(lines + "[wait 200]\nおわり");
  Begin(plainSpot);
  Train();
  Await("the gains", [] { return Data().State().currentEpisodeIkuGetNoticeList.size() == gains; });
  scope.StopAll();  // nobody touches the screen while it is dark
  Time::SetScale(1);
  const double begun = Time::Now();
  OpenRun();
  EXPECT_LT(Time::Now() - begun, gains / 2);
}

TEST_F(RunScreenTest, ASkippedEpisodeWaitsForNothingButStillGains) {
  ReadEverything();
  ForceEpisode("miori: 一\n[wait 1000]\n[gain Pride 7]\n[touch]\nmiori: 二");
  Begin(plainSpot);
  const int pride = Pride();
  // Goes to the open run's own settings, since what UseAuto stores would reach only the next run.
  Data().settings.SetIkuseiSetting({.isSettingIkuseiAuto = false, .isSkipSubEpiScenario = true});
  Data().settings.SetSkip(true);
  // Set anew after each frame, so that it also holds for the second episode of the turn, whatever
  // the game writes there in between.
  player.afterFrame = [] { Data().settings.hasReadCurrentEpi = true; };
  // Fixes the action's outcome, so that the exact sum below, 7 in each of the two frames, depends
  // on the episodes alone.
  debug.CommuResult = CommuResultType::Failed;
  Train();
  AwaitChoice(3);
  EXPECT_EQ(Pride(), pride + 14);
  EXPECT_THAT(Log(), testing::HasSubstr("二|"));
}

// For a hidden message and for a still seen alone, auto has to switch itself off, and the same
// line must be there when the player comes back. Last comes a hidden choice, which auto must leave
// unanswered.
TEST_F(RunScreenTest, AutoPlayStopsBehindWhatThePlayerLooksAt) {
  ReadEverything();
  ForceEpisode("miori: 一\n[still bg_sky_3]\nmiori: 二\n? 右\n? 左\nmiori: 三");
  Begin(plainSpot);
  Time::SetScale(1);
  Train();
  // The line on the screen, the button that looks behind it, and the button that returns.
  for (const auto& [line, look, back] :
       {std::tuple("一", "CharaMessage/Hide", "CharaMessage/Unhide"), {"二", "Still/OnlyPicture", "Still/Back"}}) {
    player.See({line, true});
    player.Tap({look});
    player.Wait(30);
    EXPECT_FALSE(Data().settings.IsAuto);
    player.Tap({back});
    player.See({line, true});
    // Looking has switched auto off; without this the episode would not go on to the next line.
    Presenter().SetAuto(true);
  }
  player.See({"右", true});
  player.Tap({"CharaMessage/Hide"});
  player.Wait(30);
  EXPECT_FALSE(Presenter().view->choice->object.IsActive());
  player.Tap({"CharaMessage/Unhide"});
  // Time for auto to answer if it were still on. The tap on 左 succeeds only while the choice is
  // open, and the log then shows the player's answer.
  player.Wait(10);
  player.Tap({"左", true});
  player.See({"三", true});
  EXPECT_THAT(Log(), testing::HasSubstr("左|"));
}

// The run plays itself as far as the part's result, where the forced characteristic offers a
// button. A tap on it must switch auto off, so that the result is still there to be touched after
// the long wait.
TEST_F(RunScreenTest, AutomaticResultsStopForACharacteristic) {
  debug.IsCharacteristicDebug = true;
  debug.DebugCharacteristicsList = {CharacteristicId(1)};
  UseAuto(true);
  Begin(plainSpot, 12);
  player.Tap({"PartResult/Ikusei::CharacteristicButton"});
  player.Wait(30);
  EXPECT_FALSE(Data().settings.IsAuto);
  player.Tap({"PartResult/TouchScreen"});
  player.See({"PartResult/AutoNote"});
}

TEST_F(RunScreenTest, APartsResultTellsThatAModesWindowHasStoppedAuto) {
  servers.Game().Arrange(uid, [](Server::Call& call) { call.State<Server::Params>().rank = 3; });
  UseAuto(true);
  // Takes back the automatic part results that UseAuto has just stored. It has to stand before
  // Begin, as an open run no longer takes up these settings.
  RunSettings().SetIkuseiSetting({.isSettingPartResultAuto = false, .isStopSelection = false});
  Begin(gardenSpot, 12);
  // The mode's window comes before the part's result and has already switched auto off; the note
  // on the result must still tell the player.
  player.See({"このパートの収穫", true});
  EXPECT_FALSE(Data().settings.IsAuto);
  player.Tap({"OK", true});
  player.See({"PartResult/AutoNote"});
}

// The rest's episode sends the run back to turn 1. The stage that waited for the rest must then be
// dropped: were its callback to run too, two flows would drive the same run.
TEST_F(RunScreenTest, ATurnJumpInARestsEpisodeStartsOneTurn) {
  ReadEverything();
  Begin(plainSpot, 5);
  Install("iku_epi_6001", StoryOf("もどる\n[IkuGoTurn.Turn 1]", "iku_epi_6001").Save());
  Presenter().ShowCutInAndNotice(
      {.notices = {NoticeInfo(NoticeType::RestEpisode, 6001)}, .next = ComebackTimingType::OnEndActionSelect},
      [] { ADD_FAILURE() << "the rest's stage has gone on as well"; });
  AwaitChoice(1);
  // The jump leaves the episode in its middle, so its state and its place in the list have to be
  // cleared as at a normal end.
  EXPECT_FALSE(Data().settings.InEpisode);
  EXPECT_TRUE(Data().GetElectionEpisodeList().empty());
}

TEST_F(RunScreenTest, AMessageTakesOneTouchWhateverWaitsForIt) {
  ReadEverything();
  Begin(plainSpot);
  // Stops the touches and auto, since each touch is counted below.
  scope.StopAll();
  Presenter().SetAuto(false);
  using enum NoticeType;
  const NoticeInfo text("休憩をした"), nothing("");
  // Notices with the touches they should cost. Gains without a text and a lone WaitTouch cost
  // none. A text costs one, with or without a WaitTouch, and an empty text behind it adds nothing.
  // Five texts before a WaitTouch share one touch, and the text behind them needs the second.
  const std::pair<Notices, int> cases[] = {{{{Stamina, 50, 60, 1}}, 0},
                                           {{WaitTouch}, 0},
                                           {{text}, 1},
                                           {{text, WaitTouch, MoveCenterMainCharacter, nothing}, 1},
                                           {{text, WaitTouch, ClearMessage, {ParamAtSpecial, 1, 10, 20}, nothing}, 1},
                                           {{{ParamByDuplicationCharacteristic, 1, 1, 10, 20}, WaitTouch, nothing}, 1},
                                           {{text, WaitTouch, ClearMessage, text}, 2},
                                           {{text, text, text, text, text, WaitTouch, text}, 2}};
  for (const auto& [notices, touches] : cases) {
    bool hasEnded = false;
    Presenter().ShowCutInAndNotice({.notices = notices, .next = ComebackTimingType::OnTheWayActionSelect},
                                   Unowned{[&] { hasEnded = true; }});
    player.Wait(10);
    // An end that comes too early fails inside the loop, and one that needs more touches fails
    // behind it.
    for (int left = touches; left > 0; --left) {
      EXPECT_FALSE(hasEnded) << int(notices.front().type);
      TouchManager::OnClickScreen();
      player.Wait(10);
    }
    EXPECT_TRUE(hasEnded) << int(notices.front().type);
  }
}

// Closes the run during the rest's episode. The notice that stood behind the episode must still
// come after the resumed one, with the main character back on the stage.
TEST_F(RunScreenTest, ARestThatResumesInItsEpisodeEndsBesideItsCharacter) {
  ReadEverything();
  AllowError("iku_epi_6001_");
  Install("iku_epi_6001", StoryOf("miori: まえ\n[gain Pride 7]\n[wait 200]\nmiori: あと", "iku_epi_6001").Save());
  Begin(plainSpot);
  Presenter().ShowCutInAndNotice({.notices = {NoticeInfo(NoticeType::RestEpisode, 6001), NoticeInfo("休憩をした")},
                                  .next = ComebackTimingType::OnEndActionSelect},
                                 {});
  Await("the gain", [] { return !Data().State().currentEpisodeIkuGetNoticeList.empty(); });
  OpenRun();
  player.See({"休憩をした", true});
  EXPECT_TRUE(Presenter().view->layered2dCharacter->IsMianCharacterShown());
}

TEST_F(RunScreenTest, ARunThatCannotBeSavedStandsStillAndSaysWhy) {
  AllowError("comeback: Is a directory");
  AllowError("保存できませんでした");
  const auto leave = [this] {
    player.See({"保存できませんでした", true});
    player.Tap({"タイトルへ", true});
    AwaitScene("Title");
  };
  ReadEverything();
  Begin(plainSpot);
  Train();
  // Creates a directory at the path where a save is first written, so the saves from here on fail
  // with "Is a directory".
  ASSERT_TRUE(Files::Write(IkuseiUtil::comebackDataPath() + ".unfinished/in the way", ""));
  const Bytes save = Files::Read(IkuseiUtil::comebackDataPath()).value();
  player.See({"保存できませんでした", true});
  player.Wait(10);
  // The run may not go on past what it could store, so it still stands in the turn of the last
  // good save.
  EXPECT_EQ(Data().GetCurrentTurnSerialNumber(), 2);
  leave();
  // A failed save must leave the previous one whole, byte for byte.
  EXPECT_EQ(Files::Read(IkuseiUtil::comebackDataPath()), save);

  IkuseiUtil::DeleteSaveFile();  // the first save of a run fails while the scene opens
  Manager::SceneManager::Instance()->LoadScene("Ikusei");
  leave();
}

TEST_F(RunScreenTest, ARunThatCannotBeSavedAsItIsLeftSaysSoAtHome) {
  AllowError("comeback: Is a directory");
  AllowError("保存できませんでした");
  ReadEverything();
  Begin(plainSpot);
  ASSERT_TRUE(Files::Write(IkuseiUtil::comebackDataPath() + ".unfinished/in the way", ""));
  // Fails just before the run is left, so the message has to outlast the run's scene and appear at
  // Home.
  Data().SaveData(ComebackTimingType::OnStartActionSelect);
  Presenter().view->menu->onInterruption.Raise();
  AwaitScene("Home");
  player.See({"保存できませんでした", true});
  player.Tap({"タイトルへ", true});
  AwaitScene("Title");
}

TEST_F(RunScreenTest, AnEpisodeThatCannotBePlayedIsPassedOver) {
  AllowError("episode error");
  ReadEverything();
  Begin(plainSpot);
  // An empty script cannot be played. The turn must pass all the same, and the episode must not
  // stay in the list.
  Install("iku_epi_6001", "");
  debug.EpisodeId = IkuEpiId(6001);
  Train();
  AwaitChoice(3);
  EXPECT_TRUE(Data().GetElectionEpisodeList().empty());

  // Here the script can be read but one command cannot be carried out; the line behind it must
  // still be played.
  ForceEpisode("[Selection.Show 1]\nmiori: つづき");  // a choice without answers
  Train();
  AwaitChoice(4);
  EXPECT_THAT(Log(), testing::HasSubstr("つづき"));
}

TEST_F(RunScreenTest, ARunIsPlayedWithoutTheModelsThatCannotBeHad) {
  AllowError("");
  servers.Game().AnswerBadly({.path = "content/", .times = 1000, .httpStatus = 404});
  // Deletes the stored models, so they have to be requested again and meet the 404 answers set
  // above.
  for (const auto& [id, card] : Manager::Store().character_card_table->AllRows())
    Manager::ResourceManager::DeleteFile(card.model_name);
  ReadEverything();
  ForceEpisode("miori (smile, wave): みえる？\n[gain Pride 7]");
  Begin(inspirationSpot);
  Train();
  AwaitChoice(3);
  EXPECT_THAT(Log(), testing::HasSubstr("みえる？"));
  // Resuming has to manage without the models as well.
  OpenRun();
  AwaitChoice(3);
}

TEST_F(RunScreenTest, ARunWhoseDataCannotBeReadIsStopped) {
  AllowError("no presenter");
  StartOnServer(plainSpot);
  Manager::UserTrainingData& run = *Manager::Store().user_training_data;
  // Gives the client's copy of the run an unknown id, so the scene finds no data to build the run
  // from.
  run.resin_id = ResinId(999);
  Manager::SceneManager::Instance()->LoadScene("Ikusei");
  player.See({"育成中止確認", true});
  player.Tap({"OK", true});
  AwaitScene("Home");
  // Confirming the window must end the run itself, or Home would offer the same unreadable run
  // again.
  EXPECT_FALSE(Manager::Store().user_training_data->IsIkusei());
}

TEST_F(RunScreenTest, AutoPlaysAWholeRunAndLeavesNoObjectsBehind) {
  const Manager::DataManager& store = *Manager::DataManager::Instance();
  const int enBefore = store.my_item->GetitemCount(ItemID(1));
  const int charactersBefore = store.my_mini->GetCardCount();
  // Takes back what SetUp chose: here the episodes are played too.
  debug.SkipEpisode = false;
  debug.IsParamDebug = debug.IsCharacteristicDebug = true;  // a score that earns no reward of its own
  debug.DebugParamValues.fill(50);
  debug.DebugCharacteristicsList.emplace();
  UseAuto(true);
  Begin(plainSpot);
  // Auto rests while the objects are counted, so the run stays in this turn and passing effects
  // can end. Both counts are thus taken in a like state.
  const auto objectsAt = [&](int turnSerial) {
    AwaitChoice(turnSerial);
    Presenter().SetAuto(false);
    player.Wait(3);  // for sounds and effects to end
    const size_t count = CountObjects(world.Scene()) + CountObjects(world.Overlay());
    Presenter().SetAuto(true);
    return count;
  };
  // One wait now spans many turns, so it may last longer before it counts as failed.
  player.patience = 200;
  const size_t early = objectsAt(17);
  // Equal counts 36 turns apart show that nothing piles up between them; an object left by each
  // turn would show here.
  EXPECT_EQ(objectsAt(53), early);

  player.See({"Money/Gain"}, "1,200");
  EXPECT_EQ(store.my_item->GetitemCount(ItemID(1)), enBefore + 1200);
  EXPECT_EQ(store.my_mini->GetCardCount(), charactersBefore + 1);
  EXPECT_EQ(Data().CurrentPartNo(), 4);
  EXPECT_FALSE(Data().settings.IsAuto);
}

}  // namespace
}  // namespace Ikusei
