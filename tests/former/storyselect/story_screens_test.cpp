// The former screens of the story tab, over today's.
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "server/cards/cards.h"
#include "storyselect/story_select_screen.h"
#include "tests/engine/picture.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;

// Opens today's story tab first, because the former screens are hung among its windows. The card
// is given before GoHome, so that Home starts with it.
class FormerStoryScreensTest : public PlayerTest, public StoryGame {
 protected:
  FormerStoryScreensTest() {
    servers.Game().Arrange(uid, [](Server::Call& call) { Server::AddCard(call, CardId(69)); });
    GoHome();
    player.Tap({"Tabs/Story"});
    player.See({"Pages/Main"});
    player.Wait(1);
  }

  // Makes a former screen from its template's name, so the tests need no header of its class.
  static Object& Open(std::string_view name) {
    return Instantiate(TemplateNamed(name), &Home::StorySelectScreenController::Windows());
  }
  void Keep(const std::string& name, double after) {
    player.Wait(after);
    Render(world, 720, 1280, name);
  }
};

TEST_F(FormerStoryScreensTest, AllCharactersStandOnOnePageAndTheOthersBehindAButton) {
  Open("Home::CharaChapterScreenController");
  player.See({"Chara1"});
  Keep("grid", 1);
  player.Tap({"Change"});
  player.See({"Chara22"});
}

TEST_F(FormerStoryScreensTest, TheLiftOpensIntoWhite) {
  // The waits add up: the pictures are taken 2.1 and then 3.4 seconds after the opening, and the
  // white must become fully opaque after that.
  const Object& elevator = Open("StoryElevatorAnimationController");
  Keep("elevator", 2.1);
  Keep("elevator_open", 1.3);
  Await("the white end", [&] { return elevator.Find("White")->Get<Image>()->GetColour().a == 1; });
}

}  // namespace
