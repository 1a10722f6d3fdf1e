/*
 * Plays the draw animation in a running world, step by step, and checks what it shows, when it
 * waits for a tap and how it ends. Begin opens the scene with named cards, and the tests then
 * overwrite the promotions in its plan, which are random otherwise, before the first tap.
 * StepUntil and AwaitPart run the scene up to a moment, and Pass lets a fixed time go by. The last
 * tests look at the requests behind a draw and at what their replies leave in the store.
 */
#include "data/cards/my_card.h"
#include "data/cards/removed_card_info.h"
#include "data/gacha/select_gacha_info.h"
#include "data/master/server_now.h"
#include "engine/draw/renderer.h"
#include "engine/text/text.h"
#include "gacha/gacha_screen_controller.h"
#include "net/gacha_api.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "server/cards/cards.h"
#include "tests/engine/picture.h"
#include "tests/gacha/running_show.h"
#include "tests/util/player_test.h"

using namespace Manager;
using GachaShow::Promotion;
using testing::ElementsAre;

namespace {

class DrawShowTest : public PlayerTest, protected RunningShow {
 protected:
  // Painting stays off while the scene runs; Look turns it on for a single picture.
  DrawShowTest() { world.renderer->paintsNothing = true; }

  static std::string ShownName() {
    return Show().object.Find("Presentation/Set/Card/Plate/Name")->Get<Text>()->GetText();
  }
  static bool IsRevealing() { return Show().object.Find("Presentation/Set/Card")->InGroups().alpha > 0; }
  static void AwaitHome() { StepUntil(&IsReady); }
  void Look(const std::string& name, double after) {  // keeps a picture
    Pass(after);
    world.renderer->paintsNothing = false;
    Render(world, 720, 1280, "draw-" + name);
    world.renderer->paintsNothing = true;
  }

  // Bound after the base classes are built, so it can rely on what they set up.
  DataManager& store = Store();
};

TEST_F(DrawShowTest, ANewSsrStopsTheSkipAndTheCardsAfterItAreShown) {
  // Card 1 is new too but doesn't stop the skip, as only card 53 is a new SSR. Card 54 isn't new,
  // so the second skip runs through to the home screen.
  Begin({{1, true}, {23}, {53, true}, {4}, {54}}).plan.promotions.assign(5, Promotion::Normal);
  SkipElevator();
  AwaitPart("Set/Voice");
  StepUntil(&IsRevealing);
  // Far longer than the reveal takes, so a card that moved on by itself would show another name.
  Pass(30);
  EXPECT_EQ(ShownName(), "コハク") << "it waits for a tap";
  Tap();
  Pass(30);
  EXPECT_EQ(ShownName(), "バルト");
  Show().OnSkipButton();
  AwaitHome();
}

TEST_F(DrawShowTest, TheMusicComesBackAfterASkippedPromotion) {
  Begin({{43}, {53, true}}).plan.promotions = {Promotion::SRtoSSR, Promotion::Normal};
  Tap();
  AwaitPart("Set/Rarity");
  // The promotion silences the music. Skipping before that would leave nothing to bring back.
  StepUntil([] { return AudioManager::Instance()->CurrentBgmName().empty(); });
  Show().OnSkipButton();
  StepUntil(&IsRevealing);
  EXPECT_EQ(AudioManager::Instance()->CurrentBgmName(), "gacha_bgm");
}

TEST_F(DrawShowTest, ATapDuringTheCutInsEndsOnlyThem) {
  Begin({{53, true}}).plan.promotions = {Promotion::Normal};
  SkipElevator();
  StepUntil(&IsRevealing);
  EXPECT_FALSE(IsShown("Top/Skip"));
  Tap();
  // Enough for the plate to appear once the cut-ins are cut short. Had the same tap dismissed the
  // card as well, the checks after it would fail.
  Pass(0.6);
  EXPECT_TRUE(IsShown("Set/Card/Plate"));
  Pass(30);
  EXPECT_TRUE(IsShown("Top/Skip")) << "the card is still there";
}

TEST_F(DrawShowTest, EachRarityAndPromotionPlaysToItsEnd) {
  GachaShow::Plan& plan = Begin({{64, true}, {8}, {35}, {43}, {44}}).plan;  // the last two have a film, and an effect
  plan.promotions = {Promotion::Normal, Promotion::Normal, Promotion::Normal, Promotion::SRtoSSR, Promotion::TapSSR};
  Tap();
  for (const std::string rarity : {"1-n", "2-r", "3-sr"}) {
    AwaitPart("Set/Rarity");
    Look(rarity + "-crystal", 0.7);
    // The crystal must be gone first, as the line that follows for the SR is timed from there.
    AwaitPart("Set/Rarity", false);
    if (rarity == "3-sr") Look(rarity + "-line", 1.8);
    StepUntil(&IsRevealing);
    Look(rarity + "-card", 1.5);
    Tap();
  }

  AwaitPart("Set/Rarity");
  // The times add up from the start of the crystal: 2.4, 3.9 and 4.9 seconds.
  Look("4-omen", 2.4);
  Look("4-rising", 1.5);
  Look("4-risen", 1);
  AwaitPart("Set/Voice");
  Look("4-ssr-line", 1.8);
  StepUntil(&IsRevealing);
  Look("4-ssr-face", 2.6);
  Look("4-ssr-film", 3);
  Tap();

  AwaitPart("Set/Rarity/Prompt");
  // TapSSR turns only when tapped, so the prompt must still be there after 30 seconds.
  Look("5-a-waiting", 30);
  EXPECT_TRUE(IsShown("Set/Rarity/Prompt"));
  Tap();
  Look("5-b-turned", 1.4);
  StepUntil(&IsRevealing);
  Look("5-c-effect", 6);
  Tap();
  AwaitHome();
}

TEST_F(DrawShowTest, LaidOverAnotherSceneItCallsBackAndLeavesThatScene) {
  HomeSceneController& home = Open();
  // The show is laid over the home screen and loads no scene of its own; the signal tells the
  // caller that it is over.
  const Signal ended = Instantiate<GachaAnimationController>(home.ScreenRect.Get()).PresentHere({CardId(50)});
  AwaitPart("Set/Purchase");
  Look("purchase", 2.9);
  StepUntil(&IsRevealing);
  Show().OnSkipButton();
  StepUntil([&] { return ended.IsGiven(); });
  EXPECT_EQ(SceneManager::Instance()->actualScene, "Home");
  EXPECT_EQ(PopupPause::count, 0) << "the scene's popups come now";
}

TEST_F(DrawShowTest, EveryCardOfAPurchaseIsNewOnce) {
  HomeSceneController& home = Open();
  for (const int id : {50, 53}) {
    const Server::Card card{.row_id = 100 + id, .card_id = CardId(id), .get_time = ServerNow()};
    // The cards are in the store before the show starts, as after a real purchase, so being owned
    // already must not keep them from counting as new.
    store.my_card->AddCard(Json::Object({{"cards", Json::ItemList{Server::ToJson(card)}}}));
  }
  Instantiate<GachaAnimationController>(home.ScreenRect.Get()).PresentHere({CardId(50), CardId(53), CardId(50)});
  std::vector<bool> areNew;
  while (areNew.size() < 3) {
    StepUntil(&IsRevealing);
    Pass(30);
    // Read after the long wait, when the plate is up. Card 50 comes twice and is marked only the
    // first time.
    areNew.push_back(IsShown("Set/Card/Plate/New"));
    Tap();
    // Without this wait the next turn would find the same card still visible and read it twice.
    // After the third there is no next card to wait for.
    if (areNew.size() < 3) StepUntil([] { return !IsRevealing(); });
  }
  EXPECT_THAT(areNew, ElementsAre(true, true, false));
}

// ---- requests

TEST_F(DrawShowTest, TwoPressesInOneFramePostOneDraw) {
  Open();
  Change("Gacha");
  // No step runs between the two calls, so the second comes before any reply to the first.
  for (int press = 0; press < 2; ++press)
    GachaScreenController::Instance()->CALL_GACHA_API(GachaId(1), GachaButtonId(12), ItemID(2), ItemID::none);
  StepUntil([] { return bool(GachaAnimationController::Instance()); });
  EXPECT_EQ(std::ranges::count(transport.asked, "gachaRoll"), 1);
}

TEST_F(DrawShowTest, RepliesMarkNewCardsAndLeaveNoEarlierFortune) {
  Open();
  const GachaData::GachaInfo& info = *store.gacha_info;
  const auto apply = [](IAPI&& record, std::string_view members) {
    // Fills the reply's last gap with further members, which therefore begin with a comma, and
    // hands it to the record without a request.
    record.SetResponse(*Json::Parse(fmt::format(
        R"({{"items":{{}},"result":{{"count":3,"cards":[{{"card_id":50}},{{"card_id":1}},{{"card_id":50}}]}}{}}})",
        members)));
  };
  const auto draw = [](int gacha) {
    return GachaRollApi(GachaButtonId(gacha * 10 + 1), GachaId(gacha), ItemID(2), ItemID::none);
  };
  // Card 1 was owned once and then removed, so an ordinary draw doesn't mark it as new.
  store.removeCardInfo = RemovedCardInfo(*Json::Parse(R"({"removed_character_card_ids":[1]})"));

  // 999 still fits and 1000, in the next reply, doesn't, which sets has_present.
  apply(draw(1), R"(,"box_presents":[{"id":18,"count":999}])");
  EXPECT_THAT(info.result_new, ElementsAre(true, false, false)) << "the third is the first's copy";
  EXPECT_FALSE(info.has_present) << "they just fit";
  apply(draw(108),
        R"(,"box_presents":[{"id":18,"count":1000}],"lottery_reward":{"lottery_id":2,"lottery_box_presents":[]})");
  EXPECT_THAT(info.result_new, ElementsAre(true, true, false)) << "it gives only cards that aren't owned";
  EXPECT_TRUE(info.has_present);
  EXPECT_FALSE(info.isNullLotteryReward());
  // This reply has no fortune, so the one from draw 108 must be gone.
  apply(SelectGachaRoll(GachaId(105), GachaButtonId(1051)), R"(,"card_ids":[50])");
  EXPECT_TRUE(info.isNullLotteryReward());
}

}  // namespace
