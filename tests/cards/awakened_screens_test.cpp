// The screens of awakened characters in the real Home, as hosts other than the party tab open them.
#include "cards/awakened/detail/mini_kyara_shousai.h"
#include "cards/awakened/editor/mini_chara_party_edit_view.h"
#include "cards/awakened/farewell/farewell_windows.h"
#include "cards/awakened/growth/growth_pages.h"
#include "cards/awakened/list/kakusei_shibori_win.h"
#include "cards/awakened/list/mini_chara_list_view.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "engine/draw/renderer.h"
#include "framework/controls/z8_button.h"
#include "server/awakened/characters.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

namespace {

using namespace party;
using Manager::DataManager;
using Manager::MissionCharaId;

// Runs the real Home against a server within the test. Screens are put on Home's layer directly,
// after the party model has been initialised for the situation under test, because the model's
// context decides what a screen offers.
class AwakenedScreensTest : public PlayerTest {
 protected:
  AwakenedScreensTest() {
    world.renderer->paintsNothing = true;
    // Arranged before Home opens, so that the account is loaded with its twelve characters. The
    // tests address them by rows 1 to 12.
    home.servers.Game().Arrange(home.uid, [](Server::Call& call) {
      for (int form = 1; form <= 12; ++form)
        AddCharacter(call, {.mission_char_id = MissionCharaId(form), .score = 5000});
    });
    home.Open();
  }

  static Object& Layer() { return *HomeSceneController::Instance()->ScreenRect; }
  // Lets half a second pass, so that a screen can finish opening, and then takes the last child of
  // the layer. It must therefore be called before anything else is added there.
  static Object& Newest() {
    RunningHome::Pass(0.5);
    return *Layer().Children().back();
  }
  static void Click(const Object& root, std::string_view path) { root.Find(path)->Get<Z8Button>()->OnClick.Raise(); }

  RunningHome home;
};

TEST_F(AwakenedScreensTest, TheAlbumShowsAFormWithoutWhatOnlyOwnedOnesHave) {
  // Form 57 isn't among the twelve owned ones, so the window has just the form's own data to show.
  Manager::Store().ShowMiniShousai(MissionCharaId(57), &Layer());
  const Object& window = Newest();
  EXPECT_TRUE(window.Find("Main/Frame/ProfilePage")->IsActive());
  // These parts need an owned character, with its status, medals and power, and must be switched
  // off rather than shown empty.
  for (const char* part : {"Main/Frame/Tabs/Status", "Main/Right/Own", "Main/Right/Medal", "Main/Left/Power"})
    EXPECT_FALSE(window.Find(part)->IsActive()) << part;
}

TEST_F(AwakenedScreensTest, TheTowersListSaysWhyACharacterCannotJoin) {
  // Set up before the list is created, since the list takes its entries and their masks from this
  // model. Row 10 is already in the party, and the second slot is being filled.
  PartyScreenManager::InitPartyKakuseiScreenData().InitExploreParty({10, Awakened::noRow}, 1, {}, 1);
  auto& view = Instantiate<MiniCharaListView>(&Layer());
  view.Init({});
  view.Open();
  const auto shown = Newest().Find("Area/Panel/List/Content/Row12")->GetAllInChildren<Text>();
  // Exactly one text may carry the reason. None would leave the mask unexplained, and two would
  // mean it is drawn twice.
  EXPECT_EQ(std::ranges::count(shown, "条件\n未達成", &Text::GetText), 1);
  Render(world);
}

TEST_F(AwakenedScreensTest, TheFilterOffersWhatSuitsItsScreen) {
  // Opens the filter for the model's present state, notes which sections are active and keeps a
  // picture.
  const auto offered = [&](const std::string& picture) {
    auto& window = Instantiate<KakuseiShiboriWin>(&Layer());
    window.Init({}, 1);
    std::vector<std::string> sections;
    for (const char* name : {"Order", "Bonus", "Caulis"})
      if (Newest().Find("Main/Sort/Content")->Find(name)->IsActive()) sections.emplace_back(name);
    Render(world, 720, 1280, picture);
    // Destroyed before returning, so that Newest finds the next window and not this one.
    Destroy(window.object);
    return sections;
  };
  // The same window is opened for three situations: the continuous battle offers only its own
  // orders, exploring offers the general ones with bonuses, and the training ground leaves the
  // bonuses out.
  PartyScreenManager::InitPartyKakuseiScreenData().InitContinuousBattle({Awakened::noRow}, 0);
  EXPECT_THAT(offered("awakened_sort_caulis"), testing::ElementsAre("Caulis"));
  MiniData()->InitExploreParty({Awakened::noRow}, 0, {}, 1);
  EXPECT_THAT(offered("awakened_sort_explore"), testing::ElementsAre("Order", "Bonus"));
  MiniData()->InitMiniCharaList();
  MiniData()->context.screen = Manager::ForgingPartyViewMode::Challenge;
  EXPECT_THAT(offered("awakened_sort_training_ground"), testing::ElementsAre("Order"));
}

TEST_F(AwakenedScreensTest, AReusedResultOpensOnce) {
  auto& window = Instantiate<MiniKyaraShousai>(&Layer());
  int openings = 0;
  for (const int row : {1, 2}) {
    // The second call meets a window that is already open. It has to exchange the contents without
    // opening, and reporting, again.
    window.SetTrainingAutoIkuResultInfo(Awakened::Owned(row), false, {}, {window, [&] { ++openings; }});
    EXPECT_EQ(Newest().Find("Main/Title/Name")->Get<Text>()->GetText(), Awakened::FormOf(*Awakened::Owned(row)).name);
  }
  EXPECT_EQ(openings, 1);
}

TEST_F(AwakenedScreensTest, AFarewellShowsTheRankOfParametersAndThatOfPower) {
  Instantiate<MiniKokanWin>(&Layer()).Init(1, {});
  const Object& header = *Newest().Find("Area/Header");
  const auto rank = [&](const char* which) { return header.Find(which)->Get<Image>()->GetSprite()->name; };
  // The two marks come from different values, the parameters and the score of 5000. Their ranks
  // differ here, so a header that mixed them up would fail.
  EXPECT_EQ(rank("Rank/Rank"), "mark_rank_0");
  EXPECT_EQ(rank("Power/Rank"), "mark_rank_2");
}

TEST_F(AwakenedScreensTest, PinkMarksTheRankThatGrowthChanges) {
  const auto& page = Instantiate<KyokaParameterScreenController>(&Layer());
  const auto rankAfter = [&](int value) {
    // Shows a growth from 100 to the given value; the rank's text has colour markup only if the
    // rank changes on the way.
    page.parameterContents[0]->Show("", 100, value, false);
    return page.parameterContents[0]->object.Find("Rank")->Get<Text>()->GetText();
  };
  // A single point stays within the same rank, so the text must be plain. Reaching 900 crosses
  // into another.
  EXPECT_THAT(rankAfter(101), testing::Not(testing::HasSubstr("color")));
  EXPECT_THAT(rankAfter(900), testing::HasSubstr("color"));
}

TEST_F(AwakenedScreensTest, ACardReportsTapsUnlessItIsUntouchable) {
  std::vector<int> tapped;
  // Four states side by side: plain, selected, in a party, and in a party but untouchable. Since
  // row 3 still reports its tap, the silence of row 4 must come from being untouchable.
  for (int row = 1; row <= 4; ++row) {
    auto& card = Instantiate<PartyMissionCard>(&Layer());
    // Spreads the cards evenly around the middle, at -225, -75, 75 and 225.
    card.object.SetAnchoredPosition({150.f * float(row) - 375, 0});
    card.normal_click = Unowned{[&](int rowId) { tapped.push_back(rowId); }};
    // Called after the callback is set: clearing a card for reuse must not drop its listener.
    card.Clear();
    card.Init(*Awakened::Owned(row));
    card.SetSelecting(row == 2, 1);
    card.SetInParty(row >= 3);
    card.SetUntouchable(row == 4);
    card.object.Get<Z8Button>()->OnClick.Raise();
  }
  RunningHome::Pass(0.5);
  Render(world);
  EXPECT_THAT(tapped, testing::ElementsAre(1, 2, 3));
}

// Pauses and resumes, as when the player switches to another app and back, then lets time pass so
// that the saving can finish.
static void LeaveTheApp() {
  World::Current().Pause(true);
  World::Current().Pause(false);
  RunningHome::Pass(0.5);
}

TEST_F(AwakenedScreensTest, AnEditorSavesWhenTheAppIsLeft) {
  PartyScreenManager::InitPartyKakuseiScreenData().InitPartyEdit();
  auto& editor = Instantiate<MiniCharaPartyEditView>(&Layer());
  editor.Init({});
  editor.Open();
  MiniPartyDraft& draft = MiniData()->draft;
  // Changed in the draft directly, without a tap, so the pause is the only thing that can bring
  // about the saving.
  draft.Rows()[0] = 7;
  LeaveTheApp();
  EXPECT_EQ(Manager::Store().my_mini_parties->GetPartyRowId(1, 0), 7);

  // Empties the leader's slot in the draft alone. The name changed below is saved, but the stored
  // party must keep 7 as its leader.
  draft.OpenLeaderSlot();  // for a guide, not for good
  draft.SetActualPartyTab(0);
  draft.Name() = "朝の隊";
  LeaveTheApp();
  // The draft still shows the slot as empty after saving, so the guide isn't disturbed.
  EXPECT_EQ(draft.Rows()[0], Awakened::noRow);
  EXPECT_EQ(Manager::Store().my_mini_parties->GetPartyRowId(1, 0), 7);
  EXPECT_EQ(Manager::Store().my_mini_parties->GetPartyInfo(1).name, "朝の隊");

  // With 7 placed in another slot, the empty leader's slot is no longer temporary. Keeping 7 there
  // as well would put one character into the party twice, so the emptiness is saved this time.
  draft.Rows()[1] = 7;  // the former leader
  LeaveTheApp();
  EXPECT_EQ(Manager::Store().my_mini_parties->GetPartyRowId(1, 0), Awakened::noRow);
}

}  // namespace
