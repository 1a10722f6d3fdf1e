// Each special voice that the shop sells plays to its end: its lines, its mouths and its motions in step.
#include <set>

#include "data/voices/special_voice_tables.h"
#include "engine/figures/layered_model.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "resources/models/chara_model_controller.h"
#include "specialvoice/scene/special_voice_models.h"
#include "story/importer.h"
#include "story/script/cursor.h"
#include "tests/room/house_game.h"

using namespace Manager;
using Voice = SpecialVoiceTable::Info;

namespace {

class SpecialVoiceSceneTest : public HouseTest {
 protected:
  SpecialVoiceSceneTest() { GoHome(); }

  // The voice is chosen in the store before the scene loads, since loading is told only the
  // scene's name. On return the scene waits at its "Talk" button.
  void Open(int voice) {
    Store().selectSpecialVoiceId = SpecialVoiceId(voice);
    SceneManager::Instance()->LoadScene("SpecialVoice");
    AwaitScene("SpecialVoice");
    See("Talk");
  }
  // Empty as long as no line window is to be seen, which callers take as silence between lines.
  static std::string LineShown() {
    const auto window = Walks::FindSeen({"Window/Line"});
    return window ? (*window)->Get<Text>()->GetText() : "";
  }
  // The lines expected on screen come from one of two places: a voice without a script has them in
  // the text table, under "special_voice_" and its id, and any other has them in the Show commands
  // of its script, gathered by stepping through it.
  static std::vector<std::string> LinesOf(const Voice& voice) {
    std::vector<std::string> lines;
    if (voice.scenario_file_name.empty()) {
      for (const auto& row :
           Store().specialVoiceTextTable->GetVoiceTextTable(fmt::format("special_voice_{}", voice.id)))
        lines.push_back(row.text);
      return lines;
    }
    const Bytes file =
        Files::Read(SampleContent() / "Scripts" / (voice.scenario_file_name + std::string(story::scriptExtension)))
            .value();
    const story::StoryInfo script = *story::StoryInfo::LoadStory(file);
    for (story::StoryCursor cursor(script); cursor.Step();)
      if (const auto* line = cursor.Object().As<story::Z8ChatCommandType::Show>()) lines.push_back(line->chat);
    return lines;
  }
};

struct Line {
  std::string text;
  double time;  // at which it appeared
  bool hasMouthMoved = false;
};

TEST_F(SpecialVoiceSceneTest, EachVoicePlaysToItsEnd) {
  constexpr double longestVoice = 90;
  // Without this, a table that lost its rows would let the loop below pass with nothing played.
  ASSERT_GE(Store().specialVoiceTable->GetInfos().size(), 9u);
  // The loop goes over a copy, so it doesn't depend on the table staying untouched while scenes
  // open and close.
  for (const Voice& voice : std::vector(Store().specialVoiceTable->GetInfos())) {
    Open(voice.id);
    // Looked up anew for each voice, because every Open loads the scene again.
    auto& models = *World::Current().Find<SpecialVoiceLayered2DController>();
    Tap("Talk");
    std::vector<Line> lines;
    std::set<std::string> motions;
    // A whole voice has to fit into one Await, so its limit is raised to 90 seconds and put back
    // afterwards.
    player.patience = longestVoice;
    Await("the end of " + voice.name, [&] {
      // The condition runs again and again while the voice plays. A text is noted only when it
      // differs from the last one noted, so a line that stays for many frames gives one entry,
      // with the time of its first sight.
      if (const std::string text = LineShown(); !text.empty() && (lines.empty() || lines.back().text != text))
        lines.push_back({text, Time::Now()});
      for (const auto& one : models.Characters) {
        // Until the first line appears there is no entry to mark, and lines.back() would have
        // nothing to return.
        if (!one.Layered2DCtrl || lines.empty()) continue;
        motions.insert(one.Layered2DCtrl->GetAnimator()->Current().clip);
        // One moment with the mouth open wider than 0.1 is enough; later frames with it shut don't
        // undo that.
        lines.back().hasMouthMoved |= one.Layered2DCtrl->Model().Get<LayeredModel>()->mouth.opening > 0.1f;
      }
      return Walks::FindSeen({"Again"}).has_value();
    });
    player.patience = Walks::Player::usualPatience;

    const auto rows = Store().specialVoiceTextTable->GetVoiceTextTable(fmt::format("special_voice_{}", voice.id));
    std::vector<std::string> texts;
    for (const Line& line : lines) {
      EXPECT_TRUE(line.hasMouthMoved) << line.text;
      // The size of texts is the index of this line, as its text is added only afterwards. For the
      // second line it is 1, so the time since the first line is compared with rows[1] minus
      // rows[0], give or take 0.3 seconds. Lines beyond the table's rows are not timed.
      if (texts.size() < rows.size())
        EXPECT_NEAR(line.time - lines[0].time, rows[texts.size()].start_time - rows[0].start_time, 0.3) << line.text;
      texts.push_back(line.text);
    }
    EXPECT_EQ(texts, LinesOf(voice)) << voice.name;
    // At least three different clips must have been seen, so a figure that never leaves its idle
    // motion fails.
    EXPECT_GT(motions.size(), 2u) << voice.name;
    Tap("Page");
    See("Talk");
  }
}

// The server refuses the mark at first.
TEST_F(SpecialVoiceSceneTest, TheSceneStaysOpenUntilTheServerHasTheFavourite) {
  Open(101);
  Tap("Talk");
  See("Window/Line");
  Tap("Controls/Open Buttons/Star Controls/Back");
  See("Talk");
  Tap("Standby/Back");  // the voice isn't owned
  // Leaving would take a moment, so the scene's name means something only after this pause.
  player.Wait(1);
  EXPECT_EQ(SceneManager::Instance()->actualScene, "SpecialVoice");
}

}  // namespace
