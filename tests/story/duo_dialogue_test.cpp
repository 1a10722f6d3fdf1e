/*
 * Checks how a duo dialogue places its bubbles, shares its log lines and plays over another scene.
 * The first tests call the layout functions directly. The others put a five-figure dialogue into
 * the store's tables and let a launcher play it, tapping through as a player would and reading the
 * bubbles and the log from the object tree. The launcher reports each end through onClosed, which
 * the tests count to know when the host has its screen and music back.
 */
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "resources/audio_manager.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "story/duo_dialogue/duo_dialogue_log_window.h"
#include "story/duo_dialogue/duo_dialogue_play_launcher.h"
#include "story/duo_dialogue/duo_dialogue_talk.h"
#include "tests/data/sheets.h"
#include "tests/engine/picture.h"
#include "tests/story/story_test.h"
#include "tools/walk/review.h"

using namespace DuoDialogue;
using testing::ElementsAre;

namespace DuoDialogue {
// Lives in the namespace of BalloonPlace, like PrintTo below, because that is where GoogleTest's
// comparison and printing look for it.
bool operator==(const BalloonPlace& a, const BalloonPlace& b) {
  return a.slot == b.slot && a.position == b.position && a.width == b.width;
}
// GoogleTest calls this when a comparison fails; otherwise it would print the raw bytes of a
// place.
void PrintTo(const BalloonPlace& place, std::ostream* out) {
  *out << fmt::format("{} at {},{} width {}", place.slot, place.position.x, place.position.y, place.width);
}
}  // namespace DuoDialogue

namespace {

// Neighbours at one height have to share the width. Of five figures, slots 0 and 2 both sit at
// -106, so each gets 226: one reaches from -350 to -124, the other from -113 to 113. Slots 0 and 1
// are at different heights and may keep 286. Six figures are more than the layout knows, and give
// no places.
TEST(DuoDialogueTest, BubblesOfThoseWhoSpeakTogetherDontCoverEachOther) {
  const struct {
    int charas;
    std::vector<int> slots;
    std::vector<BalloonPlace> places;
  } cases[] = {
      {2, {0, 1}, {{0, {-157, -70}, 286}, {1, {157, -10}, 286}}},
      {3, {0, 1}, {{0, {-199, -70}, 286}, {1, {0, 74}, 286}}},
      {5, {0, 2}, {{0, {-237, -106}, 226}, {2, {0, -106}, 226}}},
      {5, {0, 1}, {{0, {-207, -106}, 286}, {1, {-151, 40}, 286}}},
      {5, {0, 1, 2}, {{0, {-237, -106}, 226}, {1, {-151, 40}, 286}, {2, {0, -106}, 226}}},
      {5, {3}, {{3, {151, -40}, 286}}},
      {6, {0}, {}},
  };
  for (const auto& [charas, slots, places] : cases) EXPECT_EQ(PlaceBalloons(charas, slots), places);
}

// Two short names fit on one line. With three names of ten letters the third moves down and takes
// its "・" along, so the break stands before the dot.
TEST(DuoDialogueTest, SpeakersShareLinesOfTheLog) {
  const std::string ten(10, 'x');
  EXPECT_EQ(JoinSpeakerNames({"ミオリ", "テオ"}), "ミオリ・テオ");
  EXPECT_EQ(JoinSpeakerNames({ten, ten, ten}), ten + "・" + ten + "\n・" + ten);
}

// Five figures of the sample's cast, with a dialogue of the story rally, play over another scene.
class DuoDialogueOverlayTest : public StoryTest {
 protected:
  void SetUp() override {
    StoryTest::SetUp();
    Util::ForceDebugOff();  // or their window lies over the bubbles
    Fill(Store().eventStoryRallyDuoDialogueDataTable, {{"7", "calm_bgm", "bg_garden_1", "4#24#44#64#94", "1#2", "1"}});
    // The second and third rows share the number 2 and are spoken together. Speaker 999 is the
    // player: in that line 【私】 loses its brackets, while in the line of speaker 1 it keeps them.
    Fill(Store().eventStoryRallyDuoDialogueTable,
         {{"7", "1", "1", "お茶の時間です！", "1", "", ""},
          {"7", "2", "3", "俺のぶんは？", "2", "", ""},
          {"7", "2", "5", "我のぶんもじゃ。", "6", "story_knock_se", "bg_hall_1"},
          {"7", "3", "999", "【私】がいれるよ。", "0", "", ""},
          {"7", "4", "1", "「【私】」……？", "7", "", ""}});
    launcher = Instantiate(TemplateNamed("DialogueHost")).Get<DuoDialoguePlayLauncher>();
    launcher->onClosed = Unowned{[this] { ++closed; }};
    player.Wait(0.1);
  }

  // Returns once the Skip button is there, so a test may tap it straight away.
  void Play() {
    launcher->PlayStoryRallyDuoDialogue(7);
    Await("the dialogue", [&] { return launcher->object.Find("Dialogue/Screen/Controls/Skip")->IsActive(); });
  }

  // Bubbles fade, so one counts as spoken when it is more than half visible. They come in the
  // order of the object tree, not of speaking, which is why two at once are compared without
  // order.
  std::vector<std::string> Spoken() const {
    std::vector<std::string> lines;
    for (const auto* balloon : launcher->object.GetAllInChildren<DuoDialogueBalloon>())
      if (balloon->object.Get<CanvasGroup>()->Alpha() > 0.5f)
        lines.push_back(balloon->object.Find("Line")->Get<Text>()->GetText());
    return lines;
  }
  // Rows that are being removed may still hang in the tree and are left out, or a cleared log
  // would seem to hold old lines.
  std::vector<std::string> Log() const {
    std::vector<std::string> rows;
    for (const Object* row : launcher->object.Find("Dialogue/Screen/Backlog/Window/Frame/Rows/Content")->Children())
      if (!row->IsEnding()) rows.push_back(row->Find("Name")->Get<Text>()->GetText());
    return rows;
  }
  void Touch() {
    // The pauses let one bubble fade before the tap and the next one appear after it.
    player.Wait(0.3);
    player.Tap({"Talk/Touch"});
    player.Wait(0.3);
  }

  // The smallest host that can play a dialogue. As a member it exists before SetUp asks for the
  // template by name.
  const TemplateFile host{"host.ui", R"(
template DialogueHost canvas
  + DuoDialogue::DuoDialoguePlayLauncher
  Dialogue use:DuoDialogue::DuoDialogueController -> duoDialogueInstance
)"};
  Ref<DuoDialoguePlayLauncher> launcher;
  int closed = 0;
};

TEST_F(DuoDialogueOverlayTest, LinesOfOneNumberAreSpokenTogetherAndLoggedAsOne) {
  // Kept to see at the end that closing gives the host its own music back.
  const std::string music = Manager::AudioManager::Instance()->CurrentBgmName();
  Play();
  player.Tap({"Controls/Intro"});
  player.Wait(0.3);
  EXPECT_THAT(Spoken(), ElementsAre("お茶の時間です！"));
  Touch();
  EXPECT_THAT(Spoken(), testing::UnorderedElementsAre("俺のぶんは？", "我のぶんもじゃ。"));
  player.Wait(1);
  Render(world, 720, 1280, "duo_dialogue_of_five");
  EXPECT_THAT(Walks::ReviewScreen({}), testing::IsEmpty());
  Touch();
  player.Wait(1.5);
  EXPECT_THAT(Spoken(), ElementsAre("私がいれるよ。"));
  Render(world, 720, 1559, "duo_dialogue_player");
  Touch();
  EXPECT_THAT(Spoken(), ElementsAre("「【私】」……？"));
  // Five table rows make four log rows, as the two that speak together share one with both names.
  EXPECT_THAT(Log(), ElementsAre("ミオリ", "テオ・ケトラ", "ハル", "ミオリ"));
  player.Tap({"Controls/Log"});
  player.Wait(0.5);
  Render(world, 720, 1280, "duo_dialogue_log");
  player.Tap({"Backlog/Window/Frame/Close"});
  player.Wait(0.5);
  Touch();
  Await("the end", [&] { return closed == 1; });
  EXPECT_EQ(Manager::AudioManager::Instance()->CurrentBgmName(), music);
}

TEST_F(DuoDialogueOverlayTest, ASkippedPageReachesTheLogAndTheNextPlayBeginsAnew) {
  // The first round skips almost at once, the second when the dialogue has been running for a
  // while.
  for (int play = 1; play <= 2; ++play) {
    Play();
    player.Wait(play == 1 ? 0.2 : 2.5);
    player.Tap({"Controls/Skip"});
    player.Wait(0.1);
    EXPECT_THAT(Spoken(), testing::IsEmpty());
    // All four pages are logged though hardly any was shown. In the second round it is still four
    // and not eight, so the log starts empty with each play.
    EXPECT_THAT(Log(), testing::SizeIs(4));
    Await("the end", [&] { return closed == play; });
  }
  // The dialogue is already closed here, and closing once more must leave it so.
  launcher->CloseDialoguePrefab();
  EXPECT_FALSE(launcher->object.Find("Dialogue")->IsActive());
  // There is no dialogue 8 in the tables, so nothing may start.
  launcher->PlayStoryRallyDuoDialogue(8);
  EXPECT_FALSE(launcher->IsPlaying());
}

}  // namespace
