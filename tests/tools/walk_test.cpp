/*
 * Tests walks, which are scripts that play the game as a finger would, and the tools built around
 * them. A script is run by Play, which hands back the message of the exception that stopped it, so
 * a test compares plain text. Small templates serve as scenes: the gate is there from the start of
 * each test, and tests that judge another scene switch it off first. Further tests cover the
 * review of what is on the screen and the roaming player, whose journal is itself a script that
 * can be played again.
 */
#include "tools/walk/walk.h"

#include <filesystem>

#include "core/files.h"
#include "engine/description.h"
#include "engine/input/pointer.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "tests/engine/picture.h"
#include "tools/walk/inspection.h"
#include "tools/walk/review.h"
#include "tools/walk/roamer.h"

using testing::HasSubstr;

namespace Garden {

// A garden gate. Who rings the bell waits, and is then greeted by their name.
struct Gate : Component {
  // Returns at once; the answer goes on as a task over the following frames.
  void Ring() { StartTask(Answer()); }
  // Throws nothing, so a walk can only learn of this failure from the log.
  void Fail() { Log::Error("the bell fell down"); }
  Task<> Answer() {
    // Long enough that a script has to wait for the notice. The name is read after the pause, not
    // when the bell is rung.
    co_await Seconds(5);
    greeting->SetText("ようこそ、" + name->GetText());
    notice->SetActive(true);
  }
  static void Describe(Description& d) {
    using T = Gate;
    d.Members<&T::name, &T::notice, &T::greeting>();
    d.Members<&T::Ring, &T::Fail>();
  }
  Ref<InputField> name;
  Ref<Object> notice;
  Ref<Text> greeting;
};
const KnownComponent<Gate> knownGate;

const TemplateFile file("gate.ui", R"(
template Gate
  + Garden::Gate
  + Canvas
  Lamp      image icon_check     @t 0,-20 80x80
  Name      input ""            @c 0,200 400x60   -> name
  Bell      btn.blue "鳴らす"     @c 0,0            !click=Ring
  Hammer    btn.white "叩く"      @c 0,-100         !click=Fail
  Notice    image.tap window_s  @fill active=0    -> notice
    Greeting  text ""           @c 0,100          -> greeting
    Close     btn.pink "とじる"   @c 0,0
)");

class WalkTest : public WorldTest {
 protected:
  // Half the canvas's size in each direction, so 100 canvas units are 50 pixels here.
  WalkTest() { world.renderer->ShowIn(std::make_shared<RenderTexture>(360, 640)); }
  ~WalkTest() override { std::filesystem::remove_all(folder_); }

  // What went wrong; empty: nothing.
  std::string Play(const std::string& text) {
    // Each call has a Walk of its own, but the gate keeps its state from one call to the next. The
    // second argument is the stem of the picture files: "picture greeting" writes
    // gate.greeting.png.
    Walks::Walk walk(text, folder_ / "gate");
    walk.Forbid("the rope is gone");
    // Logs at Info level, so it is the Forbid above that makes this command fail, not the log
    // level.
    walk.Add("pull", 0, [](Walks::Walk::Words) { Log::Info("the rope is gone"); });
    try {
      walk.Play();
    } catch (const std::exception& problem) {
      return problem.what();
    }
    return "";
  }

  // The process number keeps test processes that run at the same time out of each other's
  // pictures.
  const std::filesystem::path folder_ = testing::TempDir() + "garden" + std::to_string(getpid());
  Object& gate_ = Instantiate(TemplateNamed("Gate"));
};

TEST_F(WalkTest, DoesWhatPlayersDo) {
  // The notice appears five seconds after the tap, yet the script has no wait: "see" keeps looking
  // until it is there. The words compared are all the texts below Notice, joined by a space, here
  // the greeting and the label of its button.
  EXPECT_EQ(Play(R"(
# Somebody comes by.
type Gate/Name "灯台守"
tap "鳴らす"
see Notice "ようこそ、灯台守 とじる"
picture greeting
)"),
            "");
  EXPECT_GT(std::filesystem::file_size(folder_ / "gate.greeting.png"), 1000);
}

TEST_F(WalkTest, TellsWhatStoppedIt) {
  AllowError("the bell fell down");
  const std::pair<const char*, const char*> cases[] = {
      {"wait 1\nsee Moon", "line 2, see Moon: isn't there"},
      {"see Notice", "can't be seen"},
      {"tap Moon", "These could be touched: Gate(Clone)/Bell, Gate(Clone)/Hammer"},
      {"see Bell \"叩く\"", "says 鳴らす"},
      {"type Gate/Name 1,960\nsee Gate/Name \"960\"", "says 1,960"},
      {"tap Lamp", "takes no taps"},
      {"type Bell x", "takes no text"},
      {"tap Hammer", "the bell fell down"},
      {"allow bell\ntap Hammer\nsee", "line 3, see: something is missing"},
      {"pull", "the rope is gone"},
      {"allow \"the rope is gone\"\npull\nsee", "line 3, see: something is missing"},
      {"fly Bell", "no command fly"},
      {"miss Notice \"ようこそ\"", "ようこそ is a word too many"},
      {"tap Bell\nwait 6\ntap Hammer", "is covered by Gate(Clone)/Notice"},
  };
  for (const auto& [text, problem] : cases) EXPECT_THAT(Play(text), HasSubstr(problem));
}

// ---- gestures

struct Pond : Component {  // tells what fingers do on it
  void OnPointerDown(PointerEvent&) override { since = Time::Now(); }
  // Adds up distances regardless of direction; otherwise rubbing to and fro would cancel out.
  void OnDrag(PointerEvent& event) override { way += std::abs(event.delta.x); }
  void OnPointerUp(PointerEvent&) override {
    seconds = Time::Now() - since;
    ++presses;
  }
  void OnUpdate() override {
    const auto fingers = Pointer::Touches();
    if (fingers.size() == 2) apart = std::abs(fingers[0].position.x - fingers[1].position.x);
    // The frame in which the finger lifts is left out, so speed keeps the last movement before it.
    // That tells a flick from a drag.
    if (fingers.size() == 1 && fingers[0].phase != Pointer::TouchPhase::Ended) speed = fingers[0].delta.x;
  }
  double since = 0, seconds = 0;
  float way = 0, apart = 0, speed = 0;
  int presses = 0;
};

TEST_F(WalkTest, HasMoreGesturesThanATap) {
  Object& lamp = *gate_.Find("Lamp");
  // The lamp is a plain picture that takes no taps by itself, and without this the gestures would
  // be refused.
  lamp.Get<Image>()->SetTakesTaps(true);
  Pond& pond = lamp.Add<Pond>();
  Pointer::SetMultiTouch(true);
  ASSERT_EQ(Play("twice Lamp\nhold Lamp 2"), "");
  // Two presses from "twice" and one from "hold". The duration below is that of the last press,
  // the held one.
  EXPECT_EQ(pond.presses, 3);
  EXPECT_NEAR(pond.seconds, 2, 0.05);
  ASSERT_EQ(Play("rub Lamp 1"), "");
  // The lamp is 80 units wide, which is 40 pixels here, so 150 pixels can't come from a single
  // stroke across it.
  EXPECT_GT(pond.way, 150) << "pixels, on a screen of half the canvas's size";
  ASSERT_EQ(Play("drag Lamp 100,0"), "");
  // A drag comes to rest before the finger lifts, while the flick below is still moving at that
  // moment.
  EXPECT_EQ(pond.speed, 0);
  ASSERT_EQ(Play("flick Lamp 100,0"), "");
  EXPECT_GT(pond.speed, 5);
  ASSERT_EQ(Play("pinch Lamp 2"), "");
  EXPECT_NEAR(pond.apart, 120, 1);
  // The greeting needs five seconds, so a patience of two runs out first.
  EXPECT_THAT(Play("tap Bell\npatience 2\nsee Greeting"), HasSubstr("can't be seen"));
}

// ---- the review of pictures

const TemplateFile shed("shed.ui", R"(
template Shed
  + Canvas
  Fine      text "納屋"                               @c 0,400 200x40
  Long      text "熊手と鍬と如雨露と一輪車と麦わら帽子"    @c 0,300 120x30
  Cut       text "熊手と鍬と如雨露と一輪車と麦わら帽子"    @c 0,200 120x30 overflows=0
  Blank     image                                    @c 0,100 80x80
  Sketch    image icon_check                         @c 200,100 80x80
  Lower     btn.blue "下"                             @c 0,0
  Upper     btn.blue "上"                             @c 20,0
  Handle    btn.icon icon_help                       @c -200,500
  Latch     tap                                      @c -200,500 30x30
  Away      btn.blue "外"                             @c 400,-200
  SlidOut   group                                    @c 0,1000 300x100
    Knob    btn.blue "開"                             @c 0,0
  Price     text.s "80枚"                             @c -200,-300 100x40
  Plate     image                                    @c -200,-300 140x60 colour=black
  Sum       text.s "合計ダメージ"                       @c 0,-400 200x40
  Number    text.s "1,000,000"                       @c 100,-400 200x40
  Signpost  text.s "港まで三里"                         @c 340,-500 200x40 align=centre
  Purse     image window_s                           @c -200,-500 100x60
    Coin    image icon_help                          @c 0,0 30x30
    Money   text.s "1,000,000,000"                   @c 0,0 200x40 align=centre
  Slate     image window_s                           @c 200,500 100x70
    Debts   text.s "鍬\n鎌\n鋤"                        @c 0,0 60x90 align=centre
  Tag       text.s "鍵の札"                            @c 0,560 100x40
  Nail      btn.icon icon_help                       @c 43,560 60x60
)");

// Box takes taps but does nothing with them, and it lies over Anywhere, which the test makes a
// button. Passing lets taps through, and Dialog holds a button of its own; neither may be
// reported.
const TemplateFile stage("stage.ui", R"(
template Stage
  + Canvas
  Anywhere  image.tap window_s  @fill
  Box       image.tap window_s  @c 0,-300 600x200
  Passing   image window_s      @c 0,0 600x200
  Dialog    image.tap window_s  @c 0,300 600x200
    Answer    btn.blue "はい"     @b 0,20
)");

TEST_F(WalkTest, APictureIsReviewed) {
  EXPECT_THAT(Walks::ReviewScreen({}), testing::IsEmpty());
  gate_.SetActive(false);
  Instantiate(TemplateNamed("Shed"));
  // The new scene gets a frame before it is judged.
  Step();
  // The list must be complete, so what it lacks counts as well. SlidOut is centred 1000 units
  // above the middle, wholly beyond the edge at 640, and neither it nor its Knob is reported.
  // Signpost is centred at 340 with the edge at 360, which leaves its right half 20 units. Latch,
  // 30 units wide, lies on the middle of Handle and takes the taps there.
  EXPECT_THAT(Walks::ReviewScreen({"icon_check"}),
              testing::UnorderedElementsAre(
                  HasSubstr("Long leaves its box"), HasSubstr("Cut is cut"), HasSubstr("Blank has no picture"),
                  HasSubstr("Sketch is the stand-in"), HasSubstr("Lower lies under"),
                  HasSubstr("Away lies off the screen"), HasSubstr("Handle loses taps to Shed(Clone)/Latch"),
                  HasSubstr("Price is hidden by"), HasSubstr("Number overlaps Shed(Clone)/Sum"),
                  HasSubstr("Signpost runs off the screen"), HasSubstr("Money is larger than its plate"),
                  HasSubstr("Debts is larger than its plate"), HasSubstr("Tag touches Shed(Clone)/Nail")));
  // "picture" reviews the screen as well and fails with the findings, except those that an earlier
  // "allow" matches.
  EXPECT_THAT(Play("allow \"Shed(Clone)/Cut\"\npicture shed"),
              testing::AllOf(HasSubstr("Long leaves its box"), testing::Not(HasSubstr("Cut is cut"))));
}

TEST_F(WalkTest, TellsWhichObjectsLieAtAPoint) {
  Step();
  // The point is in canvas units, not in pixels of the smaller target: 360, 640 is the middle of
  // 720x1280, where the bell lies.
  const std::vector<std::string> lines = Walks::WhatLiesAt({360, 640});
  ASSERT_GE(lines.size(), 2);  // front to back
  EXPECT_THAT(lines[0], testing::AllOf(HasSubstr("Bell/Label"), HasSubstr("鳴らす"), HasSubstr("style.ui:")));
  EXPECT_THAT(lines[1], testing::AllOf(HasSubstr("Gate(Clone)/Bell "), HasSubstr("gate.ui:7")));
}

TEST_F(WalkTest, APictureTellsWhatSwallowsTaps) {
  gate_.SetActive(false);
  Object& stage = Instantiate(TemplateNamed("Stage"));
  stage.Find("Anywhere")->Add<Button>();
  Step();
  EXPECT_THAT(Walks::ReviewScreen({}), testing::ElementsAre(HasSubstr("Box swallows taps for Stage(Clone)/Anywhere")));
}

// Rope is drawn after the window Question and so stays tappable in front of its curtain. Locked
// lies there too but can't be used, and Undo belongs to a popup itself, so only Rope is to be
// reported.
const TemplateFile well("well.ui", R"(
template Well
  + Canvas
  Question  popup
    Curtain   curtain
    Frame     win.s               @c 0,0
      Answer    btn.blue "はい"     @b 0,80
  Rope      btn.blue "縄"         @c 0,-400
  Locked    btn.blue "蓋"         @c 0,-500
    + CanvasGroup interactable=0
  Toast     popup                 @c 0,400
    Undo      btn.blue "戻す"      @c 0,0
)");

TEST_F(WalkTest, APictureTellsWhatAWindowLeavesLive) {
  gate_.SetActive(false);
  Instantiate(TemplateNamed("Well"));
  Step();
  EXPECT_THAT(Walks::ReviewScreen({}),
              testing::ElementsAre(HasSubstr("Rope stays live in front of Well(Clone)/Question")));
}

TEST_F(WalkTest, AStripShowsWhatMoves) {
  // What follows the name and the two numbers is a command of its own, here a tap whose effects
  // the strip shows.
  ASSERT_EQ(Play("strip ringing 10 0.5 tap Bell"), "");
  EXPECT_GT(std::filesystem::file_size(folder_ / "gate.ringing.png"), 1000);
}

// ---- the roaming player

// Each door leads out and back in, but for the one that has a fault.
struct Maze : Component {
  enum Fault { None, CurtainStays, CurtainIsDeaf, LogsAnError, LoadsSilently } fault = None;
  std::multiset<std::string> awaited;
  void Sound() { room->SetText(room->GetText() == "東" ? "西" : "東"); }
  void Odd() {
    // Leaves the room's name alone and only notes something to be fetched, which the roaming
    // player learns through the awaited function.
    if (fault == LoadsSilently) return void(awaited.insert("picture"));
    Sound();
    if (fault == LogsAnError) Log::Error("the door fell down");
    // Curtain takes taps over the whole screen and has no button, so nothing behind it can be
    // reached.
    if (fault == CurtainStays) object.Find("Curtain")->SetActive(true);
    if (fault == CurtainIsDeaf) object.Find("Deaf")->SetActive(true);
  }
  static void Describe(Description& d) { d.Members<&Maze::room, &Maze::Sound, &Maze::Odd>(); }
  Ref<Text> room;
};
const KnownComponent<Maze> knownMaze;

const TemplateFile maze("maze.ui", R"(
template Maze
  + Garden::Maze
  + Canvas
  Room      text "東"             @c 0,300 200x40   -> room
  Name      input ""              @c 0,200 400x60
  First     btn.blue "一"          @c 0,100          !click=Sound
  Second    btn.blue "二"          @c 0,0            !click=Odd
  Secret    btn.blue "三"          @c 0,-100         !click=Odd
  Curtain   image.tap window_s    @fill active=0
  Deaf      curtain               active=0
)");

TEST_F(WalkTest, TheRoamingPlayerFindsFaultsAndItsJournalShowsThemAgain) {
  AllowError("the door fell down");
  gate_.SetActive(false);
  // LogsAnError has to stay last, because the journal left over after the loop is replayed at the
  // end and must lead to that error.
  const std::pair<Maze::Fault, std::string> cases[] = {{Maze::None, ""},
                                                       {Maze::CurtainStays, "nothing can be touched"},
                                                       {Maze::CurtainIsDeaf, "no touch has changed anything"},
                                                       {Maze::LoadsSilently, "a touch has picture fetched"},
                                                       {Maze::LogsAnError, "the door fell down"}};
  std::string journal;
  for (const auto& [fault, expected] : cases) {
    Object& scene = Instantiate(TemplateNamed("Maze"));
    Maze& doors = *scene.Get<Maze>();
    doors.fault = fault;
    Walks::Walk walk("", folder_ / fmt::format("maze{}", int(fault)));
    // New for each maze, so that nothing learned in one scene steers the next.
    Walks::Roamer::Memory memory;
    std::string problem;
    try {
      const auto isSecret = [](const Object& control) { return control.Name() == "Secret"; };
      // Looks into the living maze whenever it is asked, so the scene may only be destroyed once
      // the roaming is over.
      const auto awaited = [&] { return doors.awaited; };
      Walks::Roamer(walk, memory, 1, {.isForbidden = isSecret, .awaited = awaited}).Roam(110);
    } catch (const std::exception& error) {
      problem = error.what();
    }
    EXPECT_THAT(problem, HasSubstr(expected));
    // Any text contains the empty string, so for the maze without a fault only this line proves
    // that nothing went wrong.
    EXPECT_EQ(problem.empty(), expected.empty()) << problem;
    journal = Files::Read(Walks::Roamer::JournalOf(walk)).value();
    EXPECT_THAT(journal, testing::AllOf(HasSubstr("Second"), testing::Not(HasSubstr("Secret"))));
    // The old maze has to be gone before the next is built, or both would lie on the screen and
    // share their names.
    Destroy(scene);
    Step();
  }
  Step(0.3);  // or the first tap would be the second half of a double one
  // A new maze with the same fault: the journal alone, without the roaming player, has to bring
  // the error back.
  Instantiate(TemplateNamed("Maze")).Get<Maze>()->fault = Maze::LogsAnError;
  EXPECT_THAT(Play(journal), HasSubstr("the door fell down"));
}

}  // namespace Garden
