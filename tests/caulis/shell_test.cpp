/*
 * Drives the event's shell without its real screens. The manager keeps the screens as children of
 * one object, the foremost last, and the tests open, close and leave them in the midst of their
 * fades, then compare the names and the active one. They also check when the tap shield is up,
 * that talks play one after another, and that help already shown isn't forced again.
 */
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "data/events/event_info.h"
#include "data/stories/story_to_read_info.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "server/stories/stories.h"
#include "tests/story/story_test.h"

using Home::CaulisEventManager;
using testing::ElementsAre;

namespace {

class CaulisShellTest : public StoryTest {
 protected:
  // Fills the stack from the root upwards with bare objects that have no fade of their own. The
  // last call leaves just the foremost one active.
  void Open(const std::vector<std::string>& screens) {
    Object& canvas = Object::Create("Tab");
    canvas.Add<Canvas>();
    manager = Instantiate<CaulisEventManager>(&canvas);
    for (const std::string& name : screens) Object::Create(name, manager->object.Find("Screens"));
    manager->InActiveScreenWithoutForemostViewers();
  }

  // Lists the screens from the root to the foremost, with a "!" after each active one, so order
  // and visibility are checked at once.
  std::vector<std::string> Stack() const {
    std::vector<std::string> names;
    for (const Object* screen : manager->object.Find("Screens")->Children())
      names.push_back(screen->Name() + (screen->IsActive() ? "!" : ""));
    return names;
  }

  // Adds a screen that fades, on top of the others. It doesn't hide those below, so tests do that
  // themselves where it matters.
  CaulisEvent::CaulisEventScreenAnimator& Add(const char* name) {
    Object& screen = Instantiate(TemplateNamed("Fading"), manager->object.Find("Screens"));
    screen.SetName(name);
    return *screen.Get<CaulisEvent::CaulisEventScreenAnimator>();
  }

  // Has to exist before Add looks up the template by its name. The arrow connects the CanvasGroup
  // with the animator's field.
  const TemplateFile fading{"fading.ui",
                            "template Fading\n"
                            "  + CanvasGroup -> CaulisEvent::CaulisEventScreenAnimator._canvasGroup\n"
                            "  + CaulisEvent::CaulisEventScreenAnimator\n"};
  Ref<CaulisEventManager> manager;
};

TEST_F(CaulisShellTest, ClosingRevealsTheScreenBelowAndKeepsTheRoot) {
  // The stack has "rooms" twice. Once "keys" is closed, only the upper one is left.
  Open({"top", "rooms", "beast", "rooms", "keys"});
  int finished = 0;
  manager->CloseScreen(nullptr, Unowned{[&] { ++finished; }});
  Step(0.1, 2);
  EXPECT_THAT(Stack(), ElementsAre("top", "beast", "rooms!"));
  manager->GoToTopScreen(nullptr);
  Step();
  // The root is the only screen now: it must stay, and the callback must not run, so the count
  // remains 1.
  manager->CloseScreen(nullptr, Unowned{[&] { ++finished; }});
  Step(0.1, 2);
  EXPECT_THAT(Stack(), ElementsAre("top!"));
  EXPECT_EQ(finished, 1);
}

TEST_F(CaulisShellTest, TwoWaysBackAtOnceLeaveAScreenToSee) {
  Open({"top"});
  auto &rooms = Add("rooms"), &preparation = Add("preparation");
  manager->InActiveScreenWithoutForemostViewers();

  manager->CloseScreen(&preparation, {});
  // A tenth of a second leaves the fade unfinished; the 12 steps further down are enough to end
  // it.
  Step(0.05, 2);
  manager->GoToTopScreen(&rooms);  // the rooms' own button, seen through the screen that fades
  Step(0.05, 12);
  // The way back that was already under way wins. If both took effect, the rooms would be gone
  // too.
  EXPECT_THAT(Stack(), ElementsAre("top", "rooms!"));

  manager->StartTask(Add("beast").ShowScreenAnimation(true));
  Step(0.05, 2);
  // Here the screen above is still coming in and not leaving, so the way back goes through and
  // closes both.
  manager->GoToTopScreen(&rooms);
  Step(0.05, 12);
  EXPECT_THAT(Stack(), ElementsAre("top!"));
}

TEST_F(CaulisShellTest, OneScreenOpensAtATime) {
  Open({"top"});
  const Object& shield = *manager->TapShield();
  auto& beast = Add("beast");
  beast.Initialize();
  Step(0.05, 12);
  EXPECT_TRUE(shield.IsActive()) << "it loads";
  manager->StartTask(beast.ShowScreenAnimation(true));
  Step(0.05, 2);
  EXPECT_TRUE(shield.IsActive()) << "its ways in are still seen";
  // The shield falls when the fade in is over, between 0.1 and 0.3 seconds after its start.
  Step(0.05, 4);
  EXPECT_FALSE(shield.IsActive());
  Add("rooms").Initialize();
  manager->GoToTopScreen(nullptr);
  Step(0.05, 2);
  // A screen that is left while loading never fades in, so leaving it must lower the shield as
  // well.
  EXPECT_FALSE(shield.IsActive()) << "it was left while it loaded";
}

TEST_F(CaulisShellTest, TalksPlayInTurnAndCloseThroughTheStack) {
  AllowError("scenario_minitalk_");  // these have no voices
  AllowError("scenario_minitalk");   // their voices are missing
  const int event = int(Store().event_info->GetReplayEventId());
  Write(fmt::format("scenario_minitalk_{}-1", event), "miori: ひとつめ", "talk");
  Write(fmt::format("scenario_minitalk_{}-2", event), "teo: ふたつめ", "talk");
  servers.Game().Arrange(uid, [](Server::Call& call) {
    for (const int talk : {1, 2}) Server::UnlockStory(call, Manager::StoryType::MiniConversation, talk);
  });
  Open({"top"});
  const Work talks = manager->StartTask(manager->OpenMiniConversationScreen(std::vector{1, 2}));
  // The second line can only be seen after the first talk was closed, which shows that they don't
  // play at once.
  for (const char* line : {"ひとつめ", "ふたつめ"}) {
    See(line);
    Tap("Frame/Close");
  }
  Await("the talks' end", [&] { return !talks.IsRunning(); });
  EXPECT_THAT(Stack(), ElementsAre("top!"));
  EXPECT_EQ(Requests("game/scenarioRead"), 2);
}

using CaulisHelpTest = PlayerTest;

TEST_F(CaulisHelpTest, HelpOpensByItselfOnce) {
  using namespace CaulisEvent::CaulisHelpUtil;
  SaveHelpId(5);
  SaveHelpId(12);
  // Saving 12 must not forget 5, so the ids are kept side by side.
  EXPECT_FALSE(IsForcedHelp(5) || IsForcedHelp(12));
  EXPECT_TRUE(IsForcedHelp(1));
}

}  // namespace
