// What walks can't tell about the magical house: amounts and positions, and windows that nothing opens yet.
#include "data/house/room_records.h"
#include "data/house/synthesis_info.h"
#include "data/items/my_item.h"
#include "engine/input/pointer.h"
#include "engine/widgets/slider.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/model_look_target.h"
#include "room/exchange/item_exchange_window.h"
#include "room/magicalhouse/house.h"
#include "room/synthesis/synthesis_windows.h"
#include "room/wizard_room/room_windows.h"
#include "shell/home_scene_controller.h"
#include "tests/engine/picture.h"
#include "tests/room/house_game.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

namespace {

using namespace Manager;

class HouseScreens : public HouseTest {
 protected:
  // Each test therefore starts on Home, with what HouseTest has granted.
  HouseScreens() { GoHome(); }

  Object& Seen(const std::string& name) {
    // Must come first: value() would throw if the object weren't on the screen yet.
    See(name);
    return *Walks::FindSeen({name}).value();
  }
  int Raises() { return State<Server::Rooms>().raises; }
  void Keep(const std::string& name) {
    // Gives movements half a second to settle before the picture is drawn.
    player.Wait(0.5);
    Render(world, 720, 1280, name);
  }
};

TEST_F(HouseScreens, EachSpotGivesWhatItShows) {
  Tap("Hall");
  // A copy, because collecting a spot changes the store while the loop is still running.
  const std::vector<ItemMarkInfo> marks = Store().mahousha_info->GetItemMarks();
  ASSERT_EQ(marks.size(), 3u);
  for (const ItemMarkInfo& mark : marks) {
    // A mark gives either gauge resets or an item, so the amount is read from the counter that
    // belongs to its kind.
    const auto held = [&] {
      return mark.understanding_degree_reset ? Store().mahousha_info->understanding_reset_count
                                             : Store().my_item->GetitemCount(mark.item_id);
    };
    const int before = held();
    Tap("RandomDropItemController");
    player.See({"Gain"}, fmt::format("+{}", mark.item_count));
    EXPECT_EQ(held(), before + mark.item_count);
    // Lets the shown gain go, so that it isn't taken for the next spot's.
    player.Wait(2);
  }
  player.Miss({"RandomDropItemController"});
}

TEST_F(HouseScreens, TheAppComesBackToTheHouseInTheHoursLight) {
  const auto picture = [&](const std::string& name) { return Seen(name).Get<Image>()->GetSprite()->name; };
  // Joins the last characters of the sprites' names, which tell the time of day: three pictures
  // give "111" at noon and "333" at night.
  const auto endings = [&](const std::vector<std::string>& names) {
    std::string all;
    for (const std::string& name : names) all += picture(name).back();
    return all;
  };
  // The ways build on each other: Rooms is tapped from the hall, and Room2 from the map.
  for (const auto& [way, pictures] : {std::pair("Hall", std::vector<std::string>{"Top/Backdrop"}),
                                      {"Rooms", {"Map/Backdrop", "Room1", "Room2"}},
                                      {"Room2", {"RoomController/Backdrop"}}}) {
    // Back to noon in each round, since the one before has moved on to the evening.
    Store().SetServerTime({2027, 1, 6, 12});
    Tap(way);
    player.Wait(2);
    const std::string byDay = endings(pictures);
    world.Pause(true);
    // Nine hours pass while the game is paused, from 12 to 21 o'clock, so the pictures have to
    // change on the return.
    world.clock.PassUnseen(9 * 3600);
    world.Pause(false);
    player.Wait(1);
    EXPECT_EQ(byDay, std::string(pictures.size(), '1')) << way;
    EXPECT_EQ(endings(pictures), std::string(pictures.size(), '3')) << way;
  }
}

TEST_F(HouseScreens, TheMapIsPinchedUpToTwiceItsSizeAndPannedWithinItsEdges) {
  Tap("Hall Rooms");
  const Object& floor = *Seen("Floor/Plan").Parent()->Parent();
  player.Drag({"Room1"}, {-150, 0});
  // At its normal size the map just fills its frame and can't be moved.
  EXPECT_EQ(floor.AnchoredPosition(), Vec2());
  // Each pinch asks for five times the size, but the scale stops at 2.
  for (int i = 0; i < 3; ++i) player.Pinch({"Map/Backdrop"}, 5);
  EXPECT_EQ(floor.LocalScale().x, 2);
  player.Drag({"Map/Backdrop"}, {150, 0});
  EXPECT_NEAR(floor.AnchoredPosition().x, 150, 20);  // as far as the finger
  for (int i = 0; i < 3; ++i) player.Drag({"Map"}, {300, 0});
  // Three drags of 300 would make far more. At twice the width of 720 the map juts out by 360 on
  // each side, and that is the limit.
  EXPECT_EQ(floor.AnchoredPosition().x, 360);
  // Another floor starts at normal size and in the middle again.
  Tap("Floor2");
  player.Wait(1.5);
  EXPECT_EQ(floor.LocalScale().x, 1);
  EXPECT_EQ(floor.AnchoredPosition(), Vec2());
}

TEST_F(HouseScreens, SlowFramesLeaveNoHatBehindThePhonographsTitle) {
  constexpr float titlesLowerEdge = 530;
  player.unevenness.emplace(1);
  Tap("Hall Rooms Floor4");
  for (int visit = 0; visit < 5; ++visit) {
    player.Wait(1.5);
    Tap("Room2");
    See("Presenter/Bubble");
    player.Wait(1);
    // A smaller height is further down, so the top of the character must stay below the title's
    // lower edge.
    EXPECT_LT(Seen("Presenter").GetInChildren<CharaModelControllerZ8>()->Top(), titlesLowerEdge);
    Tap("Controls/Back");
  }
}

TEST_F(HouseScreens, TouchesRaiseTheGaugeThreeTimesAndNotInGazeOrZoom) {
  // The head is touched while the gaze is on, which must not raise the gauge.
  Tap("Hall Rooms Room1 GazeOn Head GazeOff RoomBar/Zoom");
  player.Drag({"Zooming/Slider"}, {60, 0});
  const float zoom = Seen("Zooming/Slider").Get<Slider>()->Value();
  Tap("Head");  // closes the slider
  See("RoomBar");
  EXPECT_EQ(Raises(), 0);
  // The size chosen with the slider is stored under the character.
  EXPECT_EQ(Util::LoadDictValue(Util::PPKeys::WizardRoom_charaSizeDict, host, 0.f), zoom);
  // Four touches for three raises: the last one is beyond what the period allows. The server's
  // count and the game's own record are both checked.
  for (int i = 0; i < 4; ++i) {
    Tap("Head");
    player.Wait(1);
  }
  EXPECT_EQ(Raises(), 3);
  EXPECT_EQ(House::RoomOf(host).understanding_degree, 3);
}

TEST_F(HouseScreens, InGazeTheEyesFollowTheFinger) {
  Tap("Hall Rooms Room1 GazeOn");
  const auto lookWhileTouching = [&](Vec2 finger) {
    // The finger is given in layout units, but the pointer takes pixels.
    Pointer::Press(finger * Walks::PixelsPerUnit());
    // Its half second passes with the finger down, so the eyes have moved by the time their target
    // is read.
    Keep(finger.x < 360 ? "gaze_left" : "gaze_right");
    const float x = world.Find<ModelLookTarget>()->GetPosition().x;
    Pointer::Release();
    return x;
  };
  EXPECT_LT(lookWhileTouching({20, 500}), -0.5f);
  EXPECT_GT(lookWhileTouching({700, 600}), 0.5f);
}

TEST_F(HouseScreens, HiddenControlsReturnOnlyAfterTwoTapsWithinASecond) {
  Tap("Hall Rooms Room1 HideUi 閉じる Head");
  See("Gauge");  // it shows the raise, and goes again
  player.Miss({"Gauge"});
  const Walks::Spot corner{.point = Vec2{20, 1200}};
  for (int i = 0; i < 2; ++i) {
    player.Tap({"ShowUi"}, corner);
    // More than a second apart, so the two taps don't count as a pair.
    player.Wait(1.1);
  }
  EXPECT_FALSE(Walks::FindSeen({"RoomBar"}));
  player.TapTwice({"ShowUi"}, corner);
  See("RoomBar");
}

TEST_F(HouseScreens, ARoomAnnouncesWhatWasReleasedMeanwhileAndNoticesANewPeriod) {
  // Raises the count on the server behind the game's back, so that the room has two releases to
  // announce when it opens.
  Ask("debug/changeUnderstandingCount", R"({"char_id":7,"count":2})");
  Tap("Hall Rooms Room1");
  for (const char* release : {"表情：にっこり", "練習着"}) {
    See(release);
    Tap("閉じる");
  }
  Tap("Head RoomBar/Back Room1");
  player.Wait(2);
  // The releases were announced on the first visit and must not come up on the second.
  EXPECT_FALSE(Walks::FindSeen({"開放されました", true}));
  ASSERT_EQ(Store().room_chara_info->understanding_count_per_period, 1);
  // Both sides need the new time. The server's period has to be over when the game asks, and the
  // game's own reset time, two seconds ahead, makes it ask while the room is open.
  Arrange([](Server::Call& call) { call.State<Server::Rooms>().periodEnd = call.now; });
  Store().room_chara_info->understanding_next_reset_time = Store().GetAcutalServerTime() + TimeSpan::FromSeconds(2);
  Await("the new period", [] { return Store().room_chara_info->understanding_count_per_period == 0; });
}

TEST_F(HouseScreens, AnotherScreenCanAskForASectionOfTheTrainingPlace) {
  using Section = HomeScreenDisplayInfo::IndoorTrainingScreenStatus;
  for (const auto& [section, seen] :
       {std::pair(Section::ItemSynthesis, "Slot1"), {Section::ItemExchange, "ExchangeBar"}}) {
    House::SetScreenName(House::ScreenStatus::IndoorTraining);
    Store().homeScreenDisplayInfo->SetIndoorTrainingStatus(section);
    Tap("Tabs/House");
    See(seen);
    // The wish is used up once it has been followed, so the next visit starts at the top.
    EXPECT_EQ(Store().homeScreenDisplayInfo->GetIndoorTrainingStatus(), Section::IndoorTrainingTop);
    player.Wait(1);
    player.GoBack();
    Tap("ToHome");
    See("HomeScreen/Training");
  }
}

TEST_F(HouseScreens, AShorteningThatComesTooLateSpendsNothing) {
  Tap("Hall Indoor ToSynthesis Slot1 Bench/Auto Start Slot1/Shorten");
  const int stones = Held(freeStones);
  See("マナ石を1個使用し");
  // Lets the synthesis end, as far as the game knows, while the question is open, so the
  // confirmation comes too late.
  Store().synthesis_info->dict[1].end_time = Store().GetAcutalServerTime();
  Tap("Frame/Ok");
  See("アイテム合成時間を超過しました");
  EXPECT_EQ(Held(freeStones), stones);
}

TEST_F(HouseScreens, TheBackKeyRestsDuringTeaAndTheRevealOfASynthesis) {
  const auto pressBack = [&](const char* during) {
    player.GoBack();
    // At Home an unhandled back key would offer to quit, so the absence of that offer shows that
    // the key was ignored.
    EXPECT_FALSE(Walks::FindSeen({"ゲームを終了します", true})) << during;
  };
  // The reveal is started directly, without a synthesis behind it. It has to be over before the
  // walk to the room, hence the wait for Night to go.
  StartGlobalTask(
      Instantiate<Home::SynthesisFinishAnimationController>(HomeSceneController::Instance()->ScreenRect.Get())
          .Play({ItemID(101)}));
  player.Wait(1);
  pressBack("revealing");
  player.Miss({"Night"});
  Tap("Hall Rooms Room1 Handle Drink Confirm/Ok");
  player.Wait(2);
  pressBack("pouring");
  See("Chat/Line");
  pressBack("talking");
  Tap("Chat/Line");
  See("Gauge/Heart");
}

TEST_F(HouseScreens, AResultTellsOfAFullBoxRatherThanOfExpiredItems) {
  for (const auto& [isFull, notice] : {std::pair(true, "所持数が上限に"), {false, "受け取り期限を超えた"}}) {
    SynthesisResultItemInfo& result = *Store().synthesis_result_item_info;
    result.list = {{ItemID(bread), 1}, {ItemID(103), 2, true, false}, {ItemID(201), 1, true}};
    // The list is the same in both rounds, so this flag alone decides which notice follows, and
    // the full box wins.
    result.is_item_max = isFull;
    // The callback holds a copy of the signal, and giving that copy must show here too.
    const Signal closed;
    Instantiate<Home::ItemSynthesisResultWindow>(&Seen("HomeScreen")).Init(Unowned{[closed] { closed.Give(); }});
    Keep("three_results");
    Tap("Frame/Ok");
    See(notice);
    // The callback has to wait until the notice after the result has been closed as well.
    EXPECT_FALSE(closed.IsGiven());
    Tap("Buttons/One");
    Await("the callback", [&] { return closed.IsGiven(); });
  }
}

TEST_F(HouseScreens, TheKitchensConfirmationListsTheRarestFirstAndClosesItself) {
  const Signal confirmed;
  using Window = Home::ItemExchangeConfirmWindow;
  Instantiate<Window>(&Seen("HomeScreen"))
      .Init({{ItemID(bread), 2}, {ItemID(103), 7}}, Window::WinStatus::partyCooking,
            Unowned{[confirmed] { confirmed.Give(); }});
  Keep("ingredients");
  // The first entry shows 7, the amount of item 103, although the bread was handed over before it.
  EXPECT_EQ(Walks::TextOf(Seen("Items/Selected")), "7\n");
  Tap("Frame/Ok");
  player.Miss({"料理を開始しますか", true});
  // The window has gone by itself, and the confirmation must have reached the caller.
  EXPECT_TRUE(confirmed.IsGiven());
}

}  // namespace
