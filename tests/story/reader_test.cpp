/*
 * Plays scripts in the story reader and checks what a reader sees and can do: paging, choices,
 * automatic reading, skipping, effects and closing. Most tests write a small script, start it with
 * Play, which waits until the story is ready, and then tap or wait. The backlog serves as the
 * record of the way taken through a story, and Stage turns all that is visible or audible into
 * text, so that two ways of reaching a point can be compared. The last test runs each sample
 * script to its end.
 */
#include <filesystem>

#include "engine/answer.h"
#include "engine/particles/particles.h"
#include "engine/widgets/canvas.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "story/reader/z8_chat_controller.h"
#include "story/reader/z8_selection_controller.h"
#include "story/script/effect_names.h"
#include "story/stage/z8_image_controller.h"
#include "tests/engine/picture.h"
#include "tests/story/story_test.h"

using namespace story;
using Manager::StoryType;
using testing::ElementsAre;

namespace {

class ReaderTest : public StoryTest {
 protected:
  void SetUp() override {
    StoryTest::SetUp();
    launcher = AddLauncher();
  }

  void Play(const std::string& script, bool isVoice = false) {
    Signal ready;
    // Set before playing starts, or the call could come unheard. The lambda holds a copy of the
    // signal, which shares its state with the one awaited below.
    launcher->onReadyToShow = Unowned{[ready] { ready.Give(); }};
    launcher->PlayStoryRallyStory(script, isVoice, true, true);
    Await(script, [&] { return ready.IsGiven(); });
  }

  static bool IsChoosing() { return Reader().SelectionController->object.Find("Answers")->IsActive(); }
  void ReadUntil(const std::function<bool()>& isOver) {
    // The comma makes each failed check touch the screen and then report false. As isOver is asked
    // first, there is no touch once the goal is reached, so no answer is tapped by accident.
    Await("the end of the passage", [&] { return isOver() || (Reader().TouchScreen(), false); });
  }

  static std::vector<std::string> Backlog() {
    std::vector<std::string> rows;
    for (const Object* row : Reader().menuController->LogParent().Children())
      if (!row->IsEnding()) rows.push_back(row->GetAllInChildren<Text>().back()->GetText());
    return rows;
  }

  // All that a reader could tell of the stage, the window and the music.
  std::vector<std::string> Stage() {
    std::vector<std::string> seen = Backlog();
    for (const StoryImage* image : Reader().object.GetAllInChildren<StoryImage>()) {
      const Vec2 place = image->object.AnchoredPosition();
      // Rounding keeps differences too small to see from failing the comparison.
      seen.push_back(fmt::format("{} order {} at {:.0f},{:.0f} scale {:.2f} colour {:.2f} alpha {:.2f}",
                                 image->img->GetSprite()->name, image->canvas->Order(), place.x, place.y,
                                 image->object.LocalScale().x, image->img->GetColour().r, image->img->Alpha()));
    }
    for (const auto* model : Reader().object.GetAllInChildren<CharaModelControllerZ8>())
      seen.push_back(fmt::format("{} order {} at {:.2f}", model->Model().Name(), model->GetOrderInLayer(),
                                 model->Model().LocalPosition().x));
    // Only looping effects count: a burst has ended by the time a reader gets here, and skipping
    // may never show it.
    for (const Particles* particles : world.Scene().GetAllInChildren<Particles>(false))
      if (particles->loop && particles->object.Path().contains("_ec")) seen.push_back(particles->object.Path());
    seen.push_back(Manager::AudioManager::Instance()->CurrentBgmName());
    seen.push_back(Reader().is_still ? "still" : "");
    return seen;
  }

  Ref<StoryPlayLauncher> launcher;
};

TEST_F(ReaderTest, TheStageAtAChoiceIsTheSameReadOrSkipped) {
  // The commands replace, rename, close and move things while earlier changes are still under way,
  // as this is where skipping could end up with another stage than reading.
  Write("staged", R"([scene bg_garden_1] [music calm_bgm] [effect snow]
[Chara.Show log_icon_3 log_icon_3 0.2#0.8]
miori: 一
[scene bg_hall_1 left] [music sad_bgm] [effect rain_soft] [Image.Shadow bg 0.5 1]
teo: 二
ketra (onpu): 三
[leave teo] [ketra center] [shake]
[Chara.Close log_icon_3 0.3 Left]
[Chara.Show log_icon_1 log_icon_1 0.3#0.7 0.3 Right] [Chara.Change log_icon_1 log_icon_2 renamed]
[Chara.Show log_icon_1 log_icon_1] [Chara.Scale renamed 2 0.2] [Chara.Close log_icon_1 0.2]
[Image.Show bg_sky_1 gone fadeType=通常 anchoredPos=下] [Image.Close gone 中心 0.5]
[still bg_sky_3] [Image.Move still 0.6#0.5 0.4]
四
? はい
? いいえ
五)");
  std::vector<std::string> stages[2];
  for (const bool skips : {false, true}) {
    Play("staged");
    See("一");
    if (skips) Menu("Skip");
    skips ? Await("the choice", IsChoosing) : ReadUntil(IsChoosing);
    // Who reads gets two seconds for all motions to end. After skipping, the final state must be
    // there almost at once.
    player.Wait(skips ? 0.05 : 2);
    stages[skips] = Stage();
    // Skipping stops at the choice and has to give back the normal speed.
    EXPECT_EQ(play_speed, 1);
    launcher->Close();
  }
  EXPECT_EQ(stages[0], stages[1]);
  // Two empty stages would be equal too. This also follows one picture through its changes:
  // log_icon_1 became log_icon_2 under the name "renamed", so closing the newer log_icon_1 must
  // leave it standing.
  EXPECT_THAT(stages[1], testing::Contains(testing::StartsWith("log_icon_2 order 120")));
}

TEST_F(ReaderTest, ATapFinishesTheLineAndTheNextTurnsThePage) {
  Write("pages", "ながいながいながいながいながい一行目\nme: {name}です\n? 左\n    左へ\n? 右\n    右へ");
  Play("pages");
  const Text& line = *Reader().ChatController->object.Find("Line")->Get<Text>();
  // The tap has to come while letters are still appearing; otherwise it would turn the page. A
  // count of -1 means that the whole line is shown.
  Await("the typing", [&] { return line.VisibleLetters() > 1; });
  Tap("Page");
  EXPECT_EQ(line.VisibleLetters(), -1);
  Tap("Window/Hide");
  Tap("Page");  // brings the window back, and does no more
  player.Wait(2);
  // Still the first line after two seconds, so the tap that brought the window back didn't also
  // turn the page.
  EXPECT_THAT(line.GetText(), testing::EndsWith("一行目"));

  // Automatic reading also has to stop at a choice. Pressing the button again below turns it off.
  Reader().menuController->AutoButton();
  ReadUntil(IsChoosing);
  EXPECT_FALSE(Reader().SelectionController->object.Find("Answers")->InGroups().interactable);  // it just appears
  Reader().menuController->AutoButton();                                                        // to answer oneself
  // Hiding the window takes the answers along. The tap that brings them back lands where they were
  // and must not choose one.
  Tap("Window/Hide");
  EXPECT_FALSE(IsChoosing());
  Tap("Page");  // where the answers were
  player.Wait(1.5);
  player.quick = 0;  // the answers are still there
  Tap("Answer2");
  // The second answer is already taken, so this call must change nothing, and the backlog goes on
  // with 右.
  Reader().SelectionController->SelectButton(1);  // too late
  ReadUntil([&] { return !launcher->IsPlaying(); });
  EXPECT_THAT(Backlog(), ElementsAre(testing::_, "ハルです", "右", "右へ"));
}

TEST_F(ReaderTest, WhoWasNeverAskedHasNotGivenTheFirstAnswer) {
  // The inner question is asked only after 左. The test answers 右, so question 2 has no answer at
  // all, and the condition "answer 2 1" must not take that for the first one.
  Write("asked", R"(一
? 左
    ? パン
    ? 本
? 右
[if answer 2 1]
    パンの話
[else]
    ほかの話)");
  Play("asked");
  ReadUntil(IsChoosing);
  player.Wait(1.5);
  Tap("Answer2");
  ReadUntil([&] { return !launcher->IsPlaying(); });
  EXPECT_THAT(Backlog(), ElementsAre("一", "右", "ほかの話"));
}

TEST_F(ReaderTest, AutomaticReadingPausesForAVoiceOrForTheEyeButNotForBoth) {
  const std::string voice = "scenario_main_1-1_19";
  StoryInfo story = StoryOf("miori: 一\n二");
  story.ResourceDict[ParamResourceType::Voice] = {voice};
  // The script's line already has a place for a voice name; it gets the name of a recording that
  // the sample really has.
  for (CommandInfo& command : story.Commands)
    if (!command.prms.Get("voiceName").empty()) command.prms["voiceName"] = voice;
  Install("voiced", story.Save());
  // Measures how long automatic reading stays on the voiced line, from pressing the button to the
  // sight of the next line.
  const auto secondsOfLine = [&](float textSpeed) {
    Play("voiced", true);
    Z8ChatController::TextSpeed = textSpeed;
    See("一");
    Reader().menuController->AutoButton();
    const double start = Time::Now();
    See("二");
    launcher->Close();
    return Time::Now() - start;
  };
  // At speed 0 the whole text is there at once and would get a pause for reading. With a voice
  // that pause falls away, so both speeds take equally long, give or take 0.2 seconds.
  EXPECT_NEAR(secondsOfLine(0), secondsOfLine(0.1f), 0.2) << "only who sees a text at once gets that pause";
}

TEST_F(ReaderTest, ClosingStopsTheStoryAndRestoresTheHostsMusic) {
  Write("endless", "[wait 1] [music sad_bgm]\nあ");
  const std::string music = Manager::AudioManager::Instance()->CurrentBgmName();
  int closed = 0;
  launcher->onClosed = Unowned{[&] { ++closed; }};
  Play("endless");
  // Closed during the script's first wait, before its music command. Three seconds later the
  // command would have run if the story had gone on, and the music would differ. The second Close
  // must not report the end again.
  launcher->Close();
  launcher->Close();
  player.Wait(3);
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(Manager::AudioManager::Instance()->CurrentBgmName(), music);
}

TEST_F(ReaderTest, ALoopThatNeverWaitsLetsFramesPass) {
  StoryInfo story = StoryOf("[Image.StillOff]");
  // The only command is its own successor and takes no time. A reader that ran commands until one
  // waits would never return, and the test would hang in the wait below.
  story.Commands[0].NextCommand = {0};
  Install("loop", story.Save());
  Play("loop");
  player.Wait(0.6);
  EXPECT_TRUE(launcher->IsPlaying());
}

TEST_F(ReaderTest, OverlappingShakesAndJumpsComeToRest) {
  // The second shake and jump begin 0.01 seconds after the first, when the picture is already
  // displaced. If they took that for its resting place, it would never come back to x 0 and a
  // pivot of 0.5.
  Write("shaky", R"([scene bg_sky_1]
[Effect.CharaShake bg 0.6] [Effect.CharaJump bg] [wait 0.01] [Effect.CharaShake bg 0.9] [Effect.CharaJump bg]
あ)");
  Play("shaky");
  See("あ");
  player.Wait(2);
  const Object& image = Reader().ImageController->Find("bg")->object;
  EXPECT_NEAR(image.AnchoredPosition().x, 0, 0.01);
  EXPECT_EQ(image.Pivot().y, 0.5f);
}

TEST_F(ReaderTest, EveryEffectShowsParticles) {
  // A name may stand in more than one of the three lists; the set keeps it once, so each effect
  // gets one line of script, shown under its own name.
  std::set<std::string_view> names(std::begin(effect_names), std::end(effect_names));
  names.insert(std::begin(chara_effect_name), std::end(chara_effect_name));
  names.insert(std::begin(global_effect_name), std::end(global_effect_name));
  std::string lines;
  for (const std::string_view name : names) lines += fmt::format("[Effect.Show {0} {0}]\n", name);
  Write("effects", lines + "出そろった");
  Play("effects");
  See("出そろった");
  // Each effect found in the scene strikes out its name, so a failure prints just those without
  // particles.
  for (const Particles* particles : world.Scene().GetAllInChildren<Particles>(false))
    std::erase_if(names, [&](std::string_view name) { return particles->object.Path().contains(name); });
  EXPECT_THAT(names, testing::IsEmpty());
}

TEST_F(ReaderTest, AWipeShowsPartOfTheNewPicture) {
  // The wipe from the left takes 100 seconds. After some 28 of them it has passed x 40 but is far
  // from x 700, so only the left pixel may have changed.
  Write("wipe", "[scene bg_snow_1 0] [scene bg_harbour_3 left 100]");
  Play("wipe");
  player.Wait(0.6);
  const Bitmap before = Render(world);
  player.Wait(28);
  const Bitmap during = Render(world, 720, 1280, "story_wipe");
  EXPECT_NE(before.Get(40, 1100), during.Get(40, 1100));
  EXPECT_EQ(before.Get(700, 1100), during.Get(700, 1100));
}

TEST_F(ReaderTest, EverySampleScriptPlaysWithoutAnError) {
  // Counts on through all scripts, so successive choices take different answers: with two slots
  // the first, then the second, then the first again.
  size_t choices = 0;
  for (const auto& file : std::filesystem::directory_iterator(SampleContent() / "Scripts")) {
    if (file.path().extension() != scriptExtension) continue;
    SCOPED_TRACE(file.path().stem().string());
    Play(file.path().stem(), true);
    for (int frames = 0; launcher->IsPlaying(); ++frames) {
      // A script that runs in circles ends the test here after 5000 half-second steps, instead of
      // hanging it.
      ASSERT_LT(frames, 5000);
      const std::vector<size_t> slots = Reader().SelectionController->GetVisibleSlots();
      // Slots count from 0 and buttons from 1. Only visible slots are used, since a choice may
      // hide some of its answers.
      if (IsChoosing()) Reader().SelectionController->SelectButton(int(slots[choices++ % slots.size()]) + 1);
      Reader().TouchScreen();
      Step(0.5);
    }
  }
  // Makes sure that the samples led through at least one choice.
  EXPECT_GT(choices, 0u);
}

}  // namespace
