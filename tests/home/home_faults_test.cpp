// Whatever can't be had leaves a Home that works, or leads to the title.
#include "data/cards/character_card_table.h"
#include "data/training/user_training_data.h"
#include "resources/resource_manager.h"
#include "server/cards/cards.h"
#include "shell/home_scene_controller.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;

class HomeFaultsTest : public PlayerTest, public StoryGame {
 protected:
  // Proves that Home still answers: both tab buttons work, and the training button leads on to its
  // window.
  void VisitMenuAndReturn() {
    player.Tap({"Tabs/Menu"});
    player.See({"Entries/Support"});
    player.Tap({"Tabs/Home"});
    player.Tap({"HomeScreen/Training"});
    player.See({"ScenarioCardSelectWindow"});
  }
};

TEST_F(HomeFaultsTest, APartnerWhoseFileIsMissingOrBrokenBlocksNothing) {
  AllowError("");
  constexpr CardId withMovie{43}, withEffect{44};
  GoHome();
  DataManager& store = Store();
  // In each case the partner's status asks for the file named beside it. Without isBroken the file
  // is just missing; with it, a file of plain words takes its place, so that loading gets further
  // before it fails.
  const struct {
    CardId card;
    HomeCardStatus shownAs;
    std::string file;
    bool isBroken = false;
  } cases[] = {
      {withMovie, HomeCardStatus::Layered2d, store.character_card_table->GetInfo(withMovie).model_name},
      {withMovie, HomeCardStatus::CardIllust, "card_movie_43.mp4"},
      {withMovie, HomeCardStatus::CardIllust, "card_movie_43.mp4", true},
      {withEffect, HomeCardStatus::CardIllust, "card_eff_44", true},
      {withEffect, HomeCardStatus::CardIllust, "card_illust_44"},
  };
  // Deleted files must stay away: a download that worked would mend the case before it is tested.
  servers.Game().AnswerBadly({.path = "content/", .times = 1000, .httpStatus = 404});
  for (const auto& [card, shownAs, file, isBroken] : cases) {
    SCOPED_TRACE(file);
    servers.Game().Arrange(uid, [&](Server::Call& call) {
      call.State<Server::Parties>().home_card_id = Server::GrantCard(call, card)->row_id;
      call.State<Server::Parties>().home_card_status = int(shownAs);
    });
    ResourceManager::DeleteFile(file);
    if (isBroken) ASSERT_TRUE(Files::Write(Util::CACHE_PATH() + file, "neither a film nor a package"));
    // The new scene has the same name as the old one, so AwaitScene alone could be content with
    // the former Home. The Ref turns empty when that one is gone.
    const Ref<HomeSceneController> former = HomeSceneController::Instance();
    SceneManager::Instance()->LoadScene("Home");
    Await("the former Home's end", [&] { return !former; });
    AwaitScene("Home");
    // Makes sure that the arranged look has reached the store; otherwise the case would pass
    // without ever asking for its file.
    ASSERT_EQ(store.user_training_data->home_card_status, shownAs);
    player.Wait(1);
    VisitMenuAndReturn();
  }
}

}  // namespace
