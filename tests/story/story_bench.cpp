// A script's reading, and the skip to its last choice, at two lengths: both should grow in step with it.

#include <chrono>

#include "story/reader/z8_selection_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "story/script/cursor.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/story/story_game.h"
#include "tools/content/screenplay/compiler.h"

namespace {

using namespace story;

Bytes Compiled(const std::string& screenplay) {
  Content::Screenplay::Compiled compiled;
  // Accepts any file name, so the measured text may name scenes and faces without a stock of real
  // files.
  const auto hasAll = [](const std::string&, ParamResourceType) { return true; };
  Content::Screenplay::Compile("bench", "== bench\n" + screenplay,
                               {{{1, "miori", "ミオリ"}, {2, "teo", "テオ"}}, hasAll}, compiled);
  // at throws if no script named bench came out, which stops the measurement before it times
  // nothing.
  return compiled.scripts.at("bench").Save();
}

// Scenes of speeches with changing faces, and one choice at the end.
Bytes ScriptOf(size_t commands) {
  // Serves to turn the wanted length into scenes: 1000 / 18 gives 55, 5000 / 18 gives 277. The
  // result is near the wanted length, not exact, so the caller counts the commands of the finished
  // file.
  constexpr size_t commandsInScene = 18;
  std::string text;
  for (size_t scene = 0; scene < commands / commandsInScene; ++scene)
    text += fmt::format("[scene bg_sky_{}]\nmiori (smile, nod): 一\nteo (angry): 二\nmiori (cry): 三\n", scene % 3 + 1);
  return Compiled(text + "? はい\n? いいえ");
}

void MeasureSkip(StoryGame& game, StoryPlayLauncher& launcher, int commands) {
  launcher.PlayStoryRallyStory("long", false, true, true);
  // Waits for the first line before the clock starts, so that loading the story isn't counted as
  // skipping.
  game.player.See({"一", true});
  Z8StorySceneController& reader = *Z8StorySceneController::Instance();
  // The skip has to stop at the choice, so the answers becoming active mark its end. The loop
  // steps the world by a sixtieth of a second at a time, but the clock measures real time.
  const Object& answers = *reader.SelectionController->object.Find("Answers");
  const auto start = std::chrono::steady_clock::now();
  reader.StartSkip();
  while (!answers.IsActive()) World::Current().Step(1. / 60);
  const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
  fmt::print("story-skip n={} frame ms {:.3f}\n", commands, time.count());
  // Closes the story so that the next length can be played with the same launcher.
  launcher.Close();
}

const Bench bench("story", [] {
  // Made before the game, which needs a world, and destroyed after it.
  const BenchScreen screen;
  StoryGame game;
  game.GoHome();
  StoryPlayLauncher& launcher = game.AddLauncher();
  for (const size_t length : {1000, 5000}) {
    // Compiled once, outside the measured part.
    const Bytes file = ScriptOf(length);
    const int commands = int(StoryInfo::LoadStory(file)->Commands.size());
    // Covers loading and one walk to the end. The loop body is empty because stepping is itself
    // the work to be timed.
    const auto read = [&] {
      const StoryInfo story = *StoryInfo::LoadStory(file);
      for (StoryCursor cursor(story); cursor.Step();) {
      }
    };
    Measure("story-read", commands, read, 9);
    // The name is the same in both rounds, so the longer script takes the place of the shorter
    // one.
    StoryGame::Install("long", file);
    MeasureSkip(game, launcher, commands);
  }
});

// Two figures in the snow, while one of them speaks.
const Bench screens("screens", [] {
  BenchScreen screen;
  StoryGame game;
  game.GoHome();
  StoryGame::Install("talk", Compiled(R"([scene bg_garden_1] [effect snow]
teo: 雪だ。
miori (smile, nod): 今夜は冷えますから、/あたたかいお茶をいれますね。/灯台のあかりも、見ていてください。)"));
  game.Read(Manager::StoryType::MainStory, 1, "talk");
  // Taps past teo's line, so that both figures are on the stage and miori is speaking when the
  // picture is measured.
  game.player.TapUntil({"Page"}, {"今夜は", true});
  game.player.Wait(1);
  screen.Measure("screen-story");
});

}  // namespace
