/*
 * Checks the rules behind Home as plain functions, without a running game: how stamina fills and
 * recovers, which line the partner speaks, and what the partner window lists and posts. Time, taps
 * and chance are handed in by the tests, so the results don't depend on the day or on luck.
 */
#include <gmock/gmock.h>

#include "core/random.h"
#include "data/training/user_training_data.h"
#include "home/partner/voice_choice.h"
#include "home/partner_select/choices.h"
#include "shell/stamina.h"

namespace {

using namespace Home;
using testing::ElementsAre;
using testing::Key;

const DateTime noon(2027, 1, 6, 12);

// The numbers are points, maximum and upper limit. 50 of 40 with limit 80 is 10 over, out of a
// room of 40, so the second bar shows 0.25. Where limit and maximum are both 3 there is no room to
// divide by, and the bar stays at 0. The label takes its colour only above the maximum, not at
// 40/40.
TEST(Stamina, FillsTheSecondBarAboveItsMaximum) {
  struct Case {
    Stamina stamina;
    float fill, overFill;
    std::string_view label;
  };
  for (const Case& c : {Case{{10, 40, 80}, 0.25f, 0, "10/40"}, Case{{40, 40, 80}, 1, 0, "40/40"},
                        Case{{50, 40, 80}, 1, 0.25f, "<c>50</color>/40"}, Case{{4, 3, 3}, 1, 0, "<c>4</color>/3"}}) {
    EXPECT_EQ(std::pair(c.stamina.Fill(), c.stamina.OverFill()), std::pair(c.fill, c.overFill)) << c.label;
    EXPECT_EQ(c.stamina.Label("<c>"), c.label);
  }
}

// The next point is due at noon and then every 5 minutes. By 12:10:30 those of 12:00, 12:05 and
// 12:10 have come, which makes 13, and 12:15 is 4:30 away. A day later the points stop at the
// maximum of 40, not at the limit of 80.
TEST(Stamina, RecoversEachIntervalThatHasPassedUpToTheMaximum) {
  Stamina tp{10, 40, 80, noon, 5};
  const DateTime later = noon + TimeSpan::FromMinutes(10.5);
  tp.Recover(later);
  EXPECT_EQ(tp.points, 13);
  EXPECT_EQ(tp.Countdown(later), "04:30");
  tp.Recover(noon.AddDays(1));
  EXPECT_EQ(tp.points, 40);
}

// The hours lie at the borders: 4 is still midnight, 5 is morning, 10 is the last hour before
// noon's lines, and night starts at 18.
TEST(PartnerVoices, FollowTheHour) {
  using enum VoiceType;
  for (const auto& [hour, type] : {std::pair(4, midnight),
                                   {5, morning},
                                   {10, morning},
                                   {11, VoiceType::noon},
                                   {16, evening},
                                   {17, evening},
                                   {18, night}})
    EXPECT_EQ(GetActualTimeVoice(DateTime(2027, 1, 6, hour)), type) << hour;
}

TEST(PartnerVoices, KeepOccasionsToTheirDay) {
  // 2027 has no 29 February, so that birthday is kept on 1 March. The install day doesn't count on
  // the very day that play started, and 4 unread news are one too few.
  VoiceSituation situation{.now = DateTime(2027, 3, 1, 12),
                           .calendar = {{VoiceType::install, 3}, {VoiceType::unachieved_event_task, 5}},
                           .birthDay = 29,
                           .birthMonth = 2,
                           .playStart = DateTime(2027, 3, 1),
                           .unreadNews = 4};
  EXPECT_THAT(GetPossibleVoiceList(situation),
              ElementsAre(Key(VoiceType::Home), Key(VoiceType::noon), VoiceCandidate(VoiceType::heroine_birthday, 2)));
  situation.playStart = DateTime(2026, 3, 1);
  situation.unreadNews = 5;
  EXPECT_THAT(GetPossibleVoiceList(situation),
              testing::IsSupersetOf({Key(VoiceType::install), Key(VoiceType::accumulate_news)}));
  // `only` narrows the list and adds nothing: night is allowed, but at noon it isn't possible.
  situation.only = {VoiceType::Home, VoiceType::night};
  EXPECT_THAT(GetPossibleVoiceList(situation), ElementsAre(Key(VoiceType::Home)));
}

// The lower number is the more urgent: 1, then 7, then 8. When all have been played the choice is
// by chance among all three, and the fixed seed makes the 30 draws repeatable.
TEST(PartnerVoices, ComeByUrgencyUntilAllHaveBeenHeard) {
  const VoiceCandidates candidates{{VoiceType::Home, 8}, {VoiceType::home_login, 1}, {VoiceType::card_voice, 7}};
  Random chance(1);
  std::vector<VoiceType> played;
  for (int i = 0; i < 3; ++i) played.push_back(ChooseVoice(candidates, played, chance));
  EXPECT_THAT(played, ElementsAre(VoiceType::home_login, VoiceType::card_voice, VoiceType::Home));
  std::set<VoiceType> afterwards;
  for (int i = 0; i < 30; ++i) afterwards.insert(ChooseVoice(candidates, played, chance));
  EXPECT_EQ(afterwards.size(), 3u);
}

// Taps come every half second. The 6th to the 10th bring touch_much, the 11th, at 5.5,
// touch_too_much. The tap at 6.2 comes 0.7 after it, which is no longer fast, so the count starts
// again.
TEST(PartnerVoices, ComplainFromTheSixthFastTap) {
  TapCounter taps;
  for (int tap = 1; tap <= 11; ++tap) {
    const std::optional<VoiceType> expected =
        tap <= 5 ? std::nullopt : std::optional(tap <= 10 ? VoiceType::touch_much : VoiceType::touch_too_much);
    EXPECT_EQ(taps.AddTap(0.5 * tap), expected) << tap;
  }
  EXPECT_EQ(taps.AddTap(6.2), std::nullopt);
}

// The second number is the sort key, and equal keys keep the source's order both ways: 1 before 4.
// The last number rules what is seen before it is owned: 3, with a 2, is hidden everywhere, and 5,
// with a 0, appears only under NotAcquired. The count "2/3" is the same for each filter: 1 and 4
// are owned, out of 1, 2 and 4.
TEST(PartnerWindow, ListsAndCountsACollection) {
  const std::vector<Collectible> source{
      {1, 3, true, 1}, {2, 1, false, 1}, {3, 2, false, 2}, {4, 3, true, 2}, {5, 9, false, 0}};
  const auto view = [&](ContentSortType filter, ContentOrderType order = ContentOrderType::OrderBy) {
    const CollectionView result = ViewCollection(source, filter, order);
    return fmt::format("{} {}/{}", testing::PrintToString(result.listed), result.counted, result.total);
  };
  EXPECT_EQ(view(ContentSortType::All), "{ 2, 1, 4 } 2/3");
  EXPECT_EQ(view(ContentSortType::All, ContentOrderType::OrderByDescending), "{ 1, 4, 2 } 2/3");
  EXPECT_EQ(view(ContentSortType::Acquired), "{ 1, 4 } 2/3");
  EXPECT_EQ(view(ContentSortType::NotAcquired), "{ 2, 5 } 2/3");
}

TEST(PartnerWindow, PostsAnIllustrationOnlyWhileItIsShown) {
  HomeChoices before, now{.illustration = Manager::SpecialIllustId(2)};
  EXPECT_FALSE(now.ChangesPartner(before));
  // Both sides get the same status, so the illustration is the only difference left.
  before.status = now.status = Manager::HomeCardStatus::SpecialIllust;
  EXPECT_TRUE(now.ChangesPartner(before));
}

}  // namespace
