/*
 * Checks the rules of the magical house as plain values and functions, without a scene or a
 * server. Times, hours and the source of chance are passed in, so the results are the same on
 * every run. A gesture goes through BeginNade, AddNade and EndNade in this order; AddNade and
 * EndNade both return the contacts that have come about, which GetAccessData turns into a
 * reaction.
 */
#include "core/random.h"
#include "room/exchange/item_exchange_window.h"
#include "room/magicalhouse/greeting.h"
#include "room/synthesis/synthesis_rules.h"
#include "room/wizard_room/reactions.h"

using namespace House;
using namespace Manager;
using enum AccessType;

TEST(RoomGestures, AStrokeFiresOnceWhenItPassesItsAreasLength) {
  GestureRecogniser gesture;
  gesture.BeginNade({0, 0}, 0);
  // The path grows to about 1118, then 2918, then 2919, and only the last step fires. The way back
  // adds some 2845 more, yet neither it nor the end fires a second time.
  EXPECT_EQ(gesture.AddNade(BodyType::Head, {1000, 500}), Contact());
  EXPECT_EQ(gesture.AddNade(BodyType::Arm, {2800, 500}), Contact());
  EXPECT_EQ(gesture.AddNade(BodyType::Head, {2801, 500}), Contact({NadeHead, NadeOtherFoot}));
  EXPECT_EQ(gesture.AddNade(BodyType::Head, {0, 0}), Contact());
  EXPECT_EQ(gesture.EndNade(BodyType::Head, 0.1), Contact());
}

TEST(RoomGestures, LengthAndTimeTellTapsFlicksAndShortStrokes) {
  const struct {
    BodyType area;
    float length;
    double seconds;
    // On the arm, 40 is still a tap even after a second, and 200 is a flick in 0.2 but nothing in
    // 0.3. A length of 100 is too long for a tap and too short for a flick. On the head the slower
    // 200 counts as a stroke.
    Contact contact;
  } cases[] = {{BodyType::Arm, 40, 1, {TapOtherFoot}},
               {BodyType::Foot, 0, 0.1, {TapFoot}},
               {BodyType::Other, 0, 0.1, {}},
               {BodyType::Arm, 200, 0.2, {Flick}},
               {BodyType::Arm, 200, 0.3, {}},
               {BodyType::Arm, 100, 0.1, {}},
               {BodyType::Other, 200, 0.1, {}},
               {BodyType::Head, 200, 0.2, {Flick}},
               {BodyType::Head, 200, 0.3, {NadeHead, NadeOtherFoot}}};
  for (const auto& one : cases) {
    GestureRecogniser gesture;
    gesture.BeginNade({0, 0}, 0);
    gesture.AddNade(one.area, {one.length, 0});
    EXPECT_EQ(gesture.EndNade(one.area, one.seconds), one.contact) << one.length << " in " << one.seconds;
  }
}

TEST(RoomGestures, TheSixthQuickTapIsTooMuch) {
  GestureRecogniser gesture;
  const auto tapAt = [&](double time) {
    gesture.BeginNade({}, time);
    return gesture.EndNade(BodyType::Head, time);
  };
  // The taps come at 0.5, 1.0 and so on, so the sixth falls at 3.0. The tap at 5, a second and a
  // half after the seventh, is an ordinary one again.
  for (int tap = 1; tap <= 7; ++tap) EXPECT_EQ(tapAt(tap * 0.5), Contact{tap < 6 ? TapOtherFoot : OverTap});
  EXPECT_EQ(tapAt(5), Contact{TapOtherFoot});
  EXPECT_EQ(GestureRecogniser().EndNade(BodyType::Head, 6), Contact{}) << "the finger was down before";
}

TEST(RoomReactions, EveryCharacterAnswersEveryContact) {
  Random chance(1);
  for (int chara = 1; chara <= 21; ++chara)
    for (const AccessType type :
         {TapOtherFoot, TapFoot, Flick, NadeHead, NadeOtherFoot, NadeFoot, MaxZoom, NoTap5m, OverTap})
      EXPECT_NE(GetAccessData(CharaId(chara), false, {type}, chance).voice, "");
  // Passing true gives the voice whose name ends in "adult", and stroking the hand raises the
  // understanding, while a full zoom doesn't.
  const Reaction hand = GetAccessData(CharaId(5), true, {NadeHand, NadeOtherFoot}, chance);
  EXPECT_EQ(hand.voice, "voice_5_69_1_adult");
  EXPECT_TRUE(hand.isRikaidoUp);
  EXPECT_FALSE(GetAccessData(CharaId(1), false, {MaxZoom}, chance).isRikaidoUp);
}

TEST(HouseGreeting, FollowsTheHour) {
  using enum VoiceType;
  // Both sides of each border are tried: morning is 5 to 10, noon 11 to 17, and night goes on past
  // midnight to 4.
  for (const auto [hour, type] : {std::pair(4, house_night),
                                  {5, house_morning},
                                  {10, house_morning},
                                  {11, house_noon},
                                  {17, house_noon},
                                  {18, house_night}})
    EXPECT_EQ(GreetingOfHour(hour), type) << hour;
}

TEST(SynthesisPlaces, TakeNoMoreThanIsHeld) {
  constexpr ItemID bread{101}, tea{103}, none = ItemID::none;
  Home::SynthesisPlaces places;
  // With 2 held, the third Put finds nothing left to place. The first tap on place 0 leaves the
  // items as they are; the second empties it, and the other bread doesn't move up.
  for (int i = 0; i < 3; ++i) places.Put(bread, 2);
  places.Tap(0);
  EXPECT_EQ(places.items, std::vector({bread, bread, none, none, none}));
  places.Tap(0);
  EXPECT_EQ(places.items, std::vector({none, bread, none, none, none}));
  Random chance(1);
  // The tea fills the gap. The one bread on the list is already in its place, so nothing is left
  // for the others.
  places.AutoSelect({tea, bread}, chance);
  EXPECT_EQ(places.items, std::vector({tea, bread, none, none, none}));
}

TEST(ExchangeCount, StopsAtWhatIsHeldAndBeyondTheCap) {
  Home::ExchangeCount choice{.count = 0, .held = 150, .price = 20, .otherEn = 990, .cap = 1000};
  // The cap doesn't limit the first step: 100 pieces at 20 go far beyond 1000, but 990 is still
  // below it. 151 fails because only 150 are held.
  EXPECT_TRUE(choice.CanAdd(100));
  EXPECT_FALSE(choice.CanAdd(151));
  choice.count = 1;
  // 990 + 1 * 20 = 1010 has reached the cap of 1000, so not even one more can be added.
  EXPECT_TRUE(choice.IsLimitEn());
  EXPECT_FALSE(choice.CanAdd(1));
}
