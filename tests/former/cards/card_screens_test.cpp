// The former hosts of the card screens in the real Home: what they are handed, and what they send.
#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/training/user_training_data.h"
#include "engine/draw/renderer.h"
#include "former/cards/mission_kyara_view_window.h"
#include "former/cards/partner_kyara_view_window.h"
#include "former/cards/party_partner_card_banner.h"
#include "framework/controls/z8_button.h"
#include "server/awakened/characters.h"
#include "shell/home_main_game_screen.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"
#include "tools/walk/player.h"
#include "tutorial/mini_tutorial_controller.h"

namespace {

using namespace party;

// A fixture that hangs the former windows on the layer of a running Home. It stores twelve
// characters first, then opens Home; the tests tap the cards by row ids 1 to 12 and read back what
// the callbacks or the Store received.
class FormerCardScreensTest : public PlayerTest {
 protected:
  FormerCardScreensTest() {
    world.renderer->paintsNothing = true;
    home.servers.Game().Arrange(home.uid, [](Server::Call& call) {
      for (int form = 1; form <= 12; ++form)
        AddCharacter(call, {.mission_char_id = Manager::MissionCharaId(form), .score = 5000});
    });
    home.Open();
  }

  static Object& Layer() { return *HomeSceneController::Instance()->ScreenRect; }
  // The pass of half a second lets the window just opened settle; the newest one is the last child
  // of the layer.
  static Object& Newest() {
    RunningHome::Pass(0.5);
    return *Layer().Children().back();
  }
  // Raises the button's event directly, so nothing lying above it can block the click. The path
  // must exist, since the result of Find is used unchecked.
  static void Click(const Object& root, std::string_view path) {
    root.Find(path)->Get<Z8Button>()->OnClick.Raise();
    RunningHome::Pass(0.5);
  }
  // Takes the first list found under the layer and its first active cell with this row id;
  // inactive cells are passed over, whatever row they hold. If no cell matches, nothing is
  // clicked, and only the test's later expectation fails.
  static void TapCard(int rowId) {
    for (const auto& cell : Layer().GetInChildren<IkuseiCardContentLoopVertical>()->GetContentsList())
      if (cell->object.IsActive() && cell->Info().rowId == rowId) return Click(cell->object, "Card");
  }

  RunningHome home;
};

TEST_F(FormerCardScreensTest, HostsWithoutAModelGetTheChoiceBack) {
  int chosen = 0;
  // The party holds rows 1 to 3, and -1 marks an empty slot. Row 7 is in none of them, so the tap
  // is a new choice.
  Instantiate<PartnerKyaraViewWindow>(&Layer()).InitParty(Unowned{[&](int rowId) { chosen = rowId; }},
                                                          std::array{1, 2, 3, -1, -1}, 3, false);
  TapCard(7);
  EXPECT_EQ(chosen, 7);

  PartnerKyaraMultiEditWin::Parties edited;
  auto& editor = Instantiate<PartnerKyaraMultiEditWin>(&Layer());
  // The party starts with card 6 in the first of its four slots. Tapping 8 fills the next free
  // one, so {6, -1, -1, -1} becomes {6, 8, -1, -1}, which is read after Back.
  editor.Init(Unowned{[&](const auto& parties, int, int) { edited = parties; }}, {{"", 2, {6, -1, -1, -1}}}, 1, 1);
  TapCard(8);
  Click(*editor.object.Children()[0], "Area/Back");
  EXPECT_THAT(edited.at(0).cards_row_ids, testing::ElementsAre(6, 8, -1, -1));
}

TEST_F(FormerCardScreensTest, TheChoiceOfTheHomeCardHidesHomesControls) {
  const Object& controls = *HomeSceneController::Instance()->home_screen->object.Find("Buttons/Upper");
  ASSERT_TRUE(controls.IsActiveSelf());
  // No callback is given here: the window itself has to make the tapped character the one of Home.
  Instantiate<PartnerKyaraViewWindow>(&Layer()).InitIchiran({}, true);
  RunningHome::Pass(1);
  EXPECT_FALSE(controls.IsActiveSelf());
  Render(world);
  TapCard(7);
  EXPECT_TRUE(IsHomeCharacter(7));
}

TEST_F(FormerCardScreensTest, ABannerReportsToItsLatestOwnerUnlessItsPartyIsInARun) {
  // The data of the party screen and its edit view are made before the first banner.
  PartyScreenManager::InitPartyIkuseiScreenData().InitPartyEditView();
  std::vector<PartnerNo> tapped;
  const Callback<PartnerNo> note = Unowned{[&](PartnerNo no) { tapped.push_back(no); }};
  const auto tap = [&](int rowId, PartnerNo slot, float y) {
    auto& banner = Instantiate<PartyPartnerCardBanner>(&Layer());
    banner.object.SetAnchoredPosition({0, y});
    banner.Init(OwnedCard(7), PartnerNo::Partner_2, note, {});
    // The second Init must replace the first. If the first handler stayed or won, Partner_2 would
    // turn up in the tapped list.
    banner.Init(OwnedCard(rowId), slot, note, {});
    Click(banner.object, "Card");
  };
  tap(6, PartnerNo::Partner_1, 180);
  // A slot without a card still reports its number, so that a card can be chosen for it.
  tap(noCard, PartnerNo::Partner_5, 0);
  auto& run = *Manager::Store().user_training_data;
  // From here the party counts as being in a run, so the third banner stays silent and only the
  // first two slots are noted.
  run.status = 1;
  tap(3, PartnerNo::Partner_3, -180);
  Render(world);
  EXPECT_THAT(tapped, testing::ElementsAre(PartnerNo::Partner_1, PartnerNo::Partner_5));
}

TEST_F(FormerCardScreensTest, TheGuideLetsThePlayerPlaceTheScenarioCardAndPlacesTheRest) {
  PartnerKyaraMultiEditWin::Parties edited;
  int scenarioCard = -1;
  auto& editor = Instantiate<PartnerKyaraMultiEditWin>(&Layer());
  // The scenario card and all four slots start empty at -1, so each card found at the end was
  // placed during the guide.
  editor.Init(Unowned{[&](const auto& parties, int card, int) { edited = parties, scenarioCard = card; }},
              {{"", 1, {-1, -1, -1, -1}}}, -1, 0);
  // The guide starts with a single line of dots. The last expectation finds another line, which
  // shows that the steps added by the editor were reached.
  Manager::Store().InitTutorialController({}, {{.serifu = "…"}}, &Layer());
  editor.AddTutorialInfoPass();
  Object& back = *editor.object.Children()[0]->Find("Area/Back");
  // Each of the four lines gets three seconds to appear before the touch that moves the guide on.
  for (int step = 0; step < 4; ++step) {
    RunningHome::Pass(3);
    MiniTutorialController::Instance()->OnCantTouchObj();
  }
  RunningHome::Pass(3);
  // This card is the player's own choice; the four slots are never tapped, so the guide must fill
  // them.
  TapCard(7);
  RunningHome::Pass(3);
  Render(world);
  back.Get<Z8Button>()->OnClick.Raise();
  RunningHome::Pass(3);
  EXPECT_EQ(scenarioCard, 7);
  EXPECT_THAT(edited.at(0).cards_row_ids, testing::Each(testing::Gt(0)));
  EXPECT_THAT(MiniTutorialController::Instance()->CurrentStep().serifu, testing::StartsWith("ちなみに"));
}

TEST_F(FormerCardScreensTest, AHostsFarewellTakesTenAtMost) {
  MissionKyaraViewWindow::InitWakare(Layer(), Awakened::noRow, {});
  const Object& view = Newest();
  Click(view, "Area/Bulk");
  // Twelve taps against a limit of ten: two of them must be refused.
  for (int row = 1; row <= 12; ++row) Click(view, fmt::format("Area/Panel/List/Content/Row{}/Card", row));
  EXPECT_EQ(MiniData()->bulk.rows.size(), 10);
}

TEST_F(FormerCardScreensTest, AHostGetsItsPositionBackAndNothingIsSaved) {
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  using Position = Manager::MissionCharaPosition;
  using MissionKyaraViewWindow::Trio;
  Trio chosen{};
  std::vector<int> removed;
  // Character 1 stands in the middle of the trio, and character 3 belongs to another party.
  // Choosing 3 therefore asks for an OK, then turns {-1, 1, -1} into {-1, 3, -1} and lists 3 among
  // the removed.
  MissionKyaraViewWindow::IkkatsuViewOpen(
      Layer(), Unowned{[&](Trio trio, std::vector<int> rows) { chosen = trio, removed = rows; }}, {-1, 1, -1},
      {{2, Position::sky}, {3, Position::sky}, {4, Position::marine}}, Position::leader, 1);
  const Object& view = Newest();
  Click(view, "Area/Panel/List/Content/Row3/Card");
  RunningHome::Pass(0.5);
  Walks::Player().Tap({"OK", true});
  RunningHome::Pass(1);
  Render(world);
  Click(view, "Area/Back");
  RunningHome::Pass(1);
  EXPECT_EQ(chosen, (Trio{-1, 3, -1}));
  EXPECT_THAT(removed, testing::ElementsAre(3));
  // The host alone learns of the change; no request to update the party may have gone to the
  // server.
  EXPECT_EQ(std::ranges::count(home.transport.asked, "disasterPartyUpdate"), 0);
}

}  // namespace
