// The choices before a run: spots, the recommendation, items, and what a card begins with.
#include "cards/items/item_select_set_data.h"
#include "cards/items/item_windows.h"
#include "core/contains.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "data/training/random_manager.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/user_training_data.h"
#include "engine/draw/image.h"
#include "figures/icons/skill_icons.h"
#include "framework/controls/z8_button.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"
#include "training/entry/scenario_card_select_window.h"
#include "training/entry/spots/recommendation.h"
#include "training/entry/spots/spot_views.h"

using namespace Home;
using namespace Manager;

namespace {

constexpr ResinId none{}, lighthouse{3}, town{4}, observatory{16}, oldHouse{23}, courtyard{24}, festival{30};

struct EntryTest : PlayerTest {
  EntryTest() { home.Open(); }
  RunningHome home;
  DataManager& store = Store();
};

TEST_F(EntryTest, TheMapOpensWhereItWasAskedToOrWhereThePlayerWas) {
  using enum CountryTabType;
  // A requested spot brings its own country: lighthouse opens Central although south was asked
  // for. With an unknown spot the map falls back to the courtyard and ignores the last spot, town.
  const struct {
    const char* what;
    std::pair<KuniType, ResinId> request;
    ResinId last;
    SpotFocus focus;
  } cases[] = {
      {"first visit", {}, none, {Courtyard, courtyard}},
      {"last spot", {}, town, {North, town}},
      {"an event's spot has no country", {}, festival, {Event, festival}},
      {"a requested spot wins", {KuniType::south, lighthouse}, town, {Central, lighthouse}},
      {"a requested country", {KuniType::south, none}, town, {South, none}},
      {"a locked spot gets no focus", {KuniType::none, observatory}, none, {North, none}},
      {"an unknown request", {KuniType::none, ResinId(999)}, town, {Courtyard, courtyard}},
  };
  for (const auto& one : cases) EXPECT_EQ(FirstFocus(one.request, one.last), one.focus) << one.what;

  // By then the festival is over, so having been there last no longer counts.
  store.SetServerTime(DateTime(2099, 2, 1));
  EXPECT_EQ(FirstFocus({}, festival), SpotFocus(Courtyard, courtyard));
  EXPECT_FALSE(EventIsAvailable());
}

TEST_F(EntryTest, ALimitedSpotTellsTheTimeThatIsLeftWhenTheAppComesBack) {
  Spot spot = SpotOf(festival);
  spot.finish = ServerNow() + TimeSpan::FromHours(23.5);
  auto& icon = Instantiate<ResinIcon>(HomeSceneController::Instance()->ScreenRect.Get());
  icon.SetInfo(spot, false, [] {}, false);
  // The hours add up over the rounds: 23.5 are left at first, then 14.5, then half an hour less
  // than none. Full hours are shown, and never fewer than 0.
  for (const auto& [hours, text] : {std::pair(0, "あと23時間"), {9, "あと14時間"}, {15, "あと0時間"}}) {
    world.Pause(true);
    // The time passes while the app is paused, so the label can only be right if it is renewed on
    // return.
    world.clock.PassUnseen(hours * 3600);
    world.Pause(false);
    EXPECT_EQ(icon.object.Find("Limit/Label")->Get<Text>()->GetText(), text);
  }
}

TEST(SpotTapTest, AClosedSpotEndsOnlyItsOwnRun) {
  // Both spots have ended during a run and differ only in whether the run takes place there.
  const SpotTapFacts other{.isRunning = true, .hasEnded = true},
      own{.isRunning = true, .isRunsSpot = true, .hasEnded = true};
  EXPECT_EQ(DecideTap(other), SpotTap::EventEnded);
  EXPECT_EQ(DecideTap(own), SpotTap::EndOfSpot);
}

TEST_F(EntryTest, TheRunsSpotHeadsItsListAndLockedOnesFollowTheOthers) {
  EXPECT_EQ(GetSortResinIds({observatory, oldHouse, town}), (SpotIds{town, oldHouse, observatory}));
  store.user_training_data->status = UserTrainingData::STATUS_TRAINING;
  store.user_training_data->resin_id = observatory;
  // The observatory is locked and came last above, but as the spot of the current run it goes
  // first.
  EXPECT_EQ(GetSortResinIds({oldHouse, town, observatory}), (SpotIds{observatory, town, oldHouse}));
}

TEST_F(EntryTest, ARecommendationNamesASpotOfItsReasonAndNeverALockedOne) {
  store.tutorial_goal_status->info_list.clear();  // a goal without a record is still open
  std::set<RecommendSpotType> reasons;
  // The reason is drawn by chance, so many seeds are tried to meet the different ones. The checks
  // in the loop hold for each draw.
  for (int seed = 0; seed < 200; ++seed) {
    // Isn't passed on: it has to exist during the draw for the seed to count.
    const RandomManager::Source dice(seed);
    const Recommendation drawn = DrawRecommendation(CharaId(5), KuniType::north);
    reasons.insert(drawn.type);
    EXPECT_NE(drawn.spot, observatory);
    EXPECT_TRUE(drawn.speech.contains("\n<color=#ffa415>" + SpotOf(drawn.spot).name + "</color>")) << drawn.speech;
    if (drawn.type == RecommendSpotType::TutorialGoal) EXPECT_EQ(drawn.spot, courtyard);
    if (drawn.type == RecommendSpotType::CountrySpotUnread) EXPECT_EQ(drawn.spot, town);
  }
  EXPECT_TRUE(reasons.contains(RecommendSpotType::TutorialGoal));
  EXPECT_FALSE(reasons.contains(RecommendSpotType::Event));         // none is running
  EXPECT_FALSE(reasons.contains(RecommendSpotType::LimitedEvent));  // none has an end that players are told
  // Three days before its end the festival is running and its end is near, which makes it a
  // candidate.
  store.SetServerTime(SpotOf(festival).finish - TimeSpan::FromDays(3));
  const Recommendation late = DrawRecommendation(CharaId(5), KuniType::north);
  // Looks at the candidates rather than the drawn spot, since this draw has no fixed seed.
  EXPECT_TRUE(Contains(late.candidates.Get(RecommendSpotType::LimitedEvent), festival));
}

TEST_F(EntryTest, OnlyItemsThatCanBeTakenAreHandedOn) {
  constexpr ItemID bread{101}, empty = ItemID::none;
  const ItemID forEvents = store.item_table->GetItemsbyType(ItemType::super_class_yakusai_appear_up).at(0).id;
  store.my_item->SetItemCount(bread, 1);
  store.my_item->SetItemCount(forEvents, 5);
  ItemSelectSetData set(ItemType::ikusei, lighthouse);
  set.ChangeItem(0, forEvents);
  set.ChangeItem(1, bread);
  set.ChangeItem(2, bread);
  // The single bread goes to the first slot that asks for it, so slot 2 comes out empty. The event
  // item is dropped for this spot although five are owned.
  EXPECT_EQ(set.UsableItems(), (ItemSelectSetData::ItemIds{empty, bread, empty}));
  // The choice itself is left as it was; only the list handed on is reduced.
  EXPECT_EQ(set.GetItemId(2), bread);
}

TEST_F(EntryTest, SavedSetsOutliveTheScreenAndTheDefaultOneDoesNot) {
  // All three exist before anything is chosen, so what second finds later was read from shared
  // data, not copied when it was made.
  ItemSelectSetData first(ItemType::ikusei, lighthouse), second(ItemType::ikusei, town),
      mission(ItemType::mission, none);
  first.ChangeItem(0, ItemID(101));
  // Leaves the default set for a saved one. The step forward below returns to the default set,
  // which still has its item.
  first.ChangeSet(-1);
  first.ChangeItem(1, ItemID(102));
  first.ChangeSet(1);
  EXPECT_EQ(first.GetItemId(0), ItemID(101));

  EXPECT_EQ(second.GetItemId(0), ItemID::none);
  // Three steps forward reach the set that first reached with one step back, so the sets form a
  // ring.
  for (int step = 0; step < 3; ++step) second.ChangeSet(1);
  EXPECT_EQ(second.GetItemId(1), ItemID(102));
  mission.ChangeSet(-1);
  // Missions have saved sets of their own, apart from those for training.
  EXPECT_EQ(mission.GetItemId(1), ItemID::none);
}

TEST_F(EntryTest, AnEventItemThatRanOutLeavesTheChoiceAsItIs) {
  constexpr ItemID owned{19}, spent{29};
  store.my_item->SetItemCount(owned, 1);
  store.my_item->SetItemCount(spent, 1);
  // Brings the count back to 0. The window still has a cell for this item, which is tapped below.
  store.my_item->AddItemCount(spent, -1);
  ItemID chosen{};
  auto& window = Instantiate<EventItemSelectWin>(HomeSceneController::Instance()->ScreenRect.Get());
  window.Init(ItemID::none, Unowned{[&](ItemID id) { chosen = id; }});
  RunningHome::Pass(1);
  // The second tap on the same item must not undo the choice, and the tap on the spent one must
  // not replace it.
  for (const char* cell : {"Item19", "Item19", "Item29"})
    window.object.Find("Frame/Panel/Items/Content")->Find(cell)->Get<Z8Button>()->OnClick.Raise();
  RunningHome::Pass(1);
  Render(world);
  window.object.Find("Frame/Close")->Get<Z8Button>()->OnClick.Raise();
  EXPECT_EQ(chosen, owned);
  // Choosing uses nothing up.
  EXPECT_EQ(store.my_item->GetitemCount(owned), 1);
}

TEST_F(EntryTest, EverySkillOfACardHasAnIcon) {
  bool isLoaded = false;
  ResourceManager::Instance()->GetSpriteFromSpriteAtlas("iku_skill", Unowned{[&] { isLoaded = true; }});
  // The atlas arrives some frames later; without the wait the icons would be looked up before
  // their pictures are there.
  RunningHome::StepUntil([&] { return isLoaded; });
  auto& image = Object::Create("Icon").Add<Image>();
  for (const auto& [id, card] : store.character_card_table->AllRows())
    for (const CardSkill skill : SkillsAt(id, 100)) {
      InnerUtil::ShowSkillIcon(image, skill);
      EXPECT_TRUE(image.GetSprite()) << int(skill.id);
    }
}

TEST(StartingParametersTest, RiseEvenlyToTheLastLevelAfterAllLimitBreaks) {
  // Each limit break adds five levels, so the last level is 11 + 2 * 5 = 21. Level 11 is 10 of 20
  // steps up: 10 + 5 / 2 = 12.5, cut to 12, and 20 + 40 / 2 = 40. Levels beyond 21, such as 99,
  // count as the last.
  CharacterCardTable::Info card{.max_level = 11, .release = 2, .first_iku_MIN = {10, 20}, .limit_iku_MIN = {15, 60}};
  EXPECT_EQ(card.LeastStartParams(1), (std::vector{10, 20}));
  EXPECT_EQ(card.LeastStartParams(11), (std::vector{12, 40}));
  EXPECT_EQ(card.LeastStartParams(99), (std::vector{15, 60}));
  // First and last level are now the same, so there are no steps to divide by, and the starting
  // values have to come back unchanged.
  card.max_level = 1, card.release = 0;
  EXPECT_EQ(card.LeastStartParams(1), (std::vector{10, 20}));
}

}  // namespace
