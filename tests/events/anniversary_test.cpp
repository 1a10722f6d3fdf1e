// The anniversaries' shows, played to their end: whatever the server says or the device lacks, the player goes on.
#include "core/random.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "engine/widgets/canvas.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "events/anniversary/seventh/anniv_07_days.h"
#include "events/anniversary/sixth/anniv_06_bg.h"
#include "framework/controls/z8_button.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "server/endpoint.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;

class AnniversaryTest : public PlayerTest, protected RunningHome {
 protected:
  void LogInOn(int year, int day) {
    // Has to be arranged before the login, whose answer brings the bonus info into the store.
    servers.Game().Arrange(uid, Server::FindEndpoint("walk/anniversary")->rule,
                           Json::Object({{"year", year}, {"day", day}}));
    bool isIn = false;
    ApiManager::Instance()->Post(LogInApi(), Unowned{[&isIn] { isIn = true; }});
    StepUntil([&] { return isIn; });
  }
  // Taps wherever it is asked for. Returns how many seconds it takes.
  double PlayToTheEnd() {
    // A show that hangs stops here with `ends` still 0 and fails below, instead of blocking the
    // run.
    constexpr double longest = 120;
    Object& canvas = Object::Create("Title");
    canvas.Add<Canvas>();
    // Counted rather than flagged, so that a second end within the extra second below is noticed.
    int ends = 0;
    const double start = Time::Now();
    AnniversaryLoginBonusManager::LoginDirectionStart(canvas, Unowned{[&ends] { ++ends; }});
    while (ends == 0 && Time::Now() < start + longest) {
      Pass(0.5);
      // Looked up anew every half second, so that buttons which appear later are raised, too.
      for (Z8Button* button : canvas.GetAllInChildren<Z8Button>(false)) button->OnClick.Raise();
    }
    const double length = Time::Now() - start;
    Pass(1);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(AnniversaryLoginBonusManager::CheckLoginBonus());
    Destroy(canvas);
    Pass(0.1);
    return length;
  }
};

TEST_F(AnniversaryTest, EveryDayPlaysToItsEnd) {
  for (const int year : {5, 6, 7})
    for (int day = 1; day <= 6; ++day) {
      SCOPED_TRACE(fmt::format("year {}, day {}", year, day));
      LogInOn(year, day);
      EXPECT_EQ(Store().anniv_logbo_info->rewardGroupList.size(), day == 6 ? 5u : 3u);
      // A show that gave up at once would end as well; more than 5 seconds tell that it was
      // played.
      EXPECT_GT(PlayToTheEnd(), 5);
    }
}

TEST_F(AnniversaryTest, NoFailureKeepsThePlayer) {
  const DateTime now = Store().GetAcutalServerTime();
  // Years 4 and 8 lie outside the 5 to 7 played above, and day 9 comes after the sixth. Only the
  // end is asked for, not a length.
  for (const auto& [year, day] : {std::pair(4, 1), {8, 6}, {7, 9}}) {
    SCOPED_TRACE(fmt::format("year {}, day {}", year, day));
    Store().anniv_logbo_info = AnniversaryLoginBonusInfo::CreateDebugInfo(year, day, now, now.AddDays(1));
    PlayToTheEnd();
  }
}

TEST(Anniversary07Test, StepsWaitOnlyForEarlierOnes) {
  using namespace Anniv07LoginBonus;
  // A step may wait only for one before it in its group, so no two can wait for each other.
  for (int day = 1; day <= 6; ++day)
    for (const Anniv07CountryData data = *DataOfDay(day); const auto& group : data.Groups)
      for (int i = 0; i < int(group.size()); ++i) {
        const Anniv07Step& step = group[size_t(i)];
        EXPECT_LT(step.SlotIndex, int(data.Slots.size()));
        if (step.StartTrigger != Anniv07StartTrigger::Immediate) EXPECT_LT(step.WaitStepIndex, i) << "day " << day;
      }
  EXPECT_FALSE(DataOfDay(0) || DataOfDay(7));
}

TEST(Anniversary07Test, MotionsLeadWhereTheyShould) {
  using Motion = Anniv07LoginBonus::Anniv07Motion;
  // Each case tells how far a motion has moved at a progress from 0 to 1. Accelerate squares it:
  // 0.5 gives a quarter of {10, 20}. The arc of radius 360 starts at 90 degrees and sweeps 180:
  // halfway, at 180 degrees, it is 360 left of and 360 below its start, and at 270 degrees 720
  // below. The shake is at its full 40 after a quarter.
  const struct {
    Motion motion;
    float progress;
    Vec2 way;
  } cases[] = {{Motion::Linear({10, 20}, 1), 0.5f, {5, 10}},       {Motion::Accelerate({10, 20}, 1), 0.5f, {2.5f, 5}},
               {Motion::SCurve({60, 60}, 1), 0.5f, {10, 50}},      {Motion::SCurve({60, 60}, 1), 1, {60, 60}},
               {Motion::Arc(360, 90, 180, 1), 0.5f, {-360, -360}}, {Motion::Arc(360, 90, 180, 1), 1, {0, -720}},
               {Motion::Shake({40, 0}, 1, 1), 0.25f, {40, 0}},     {Motion::Shake({40, 0}, 1, 1), 1, {0, 0}}};
  for (const auto& [motion, progress, way] : cases) {
    const Vec2 difference = motion.EvaluatePosition(progress) - way;
    EXPECT_LT(difference.Length(), 0.01f) << int(motion.motionType) << " at " << progress;
  }
}

TEST(Anniversary06Test, StepsSwayOutOfTime) {
  Random random(1);
  std::optional<float> last;
  for (int i = 0; i < 1000; ++i) {
    const float ratio = Anniv06_kaidanAnim::GenerateRandomRatioWithSpacing(last, random);
    EXPECT_TRUE(ratio >= 0 && ratio <= 1);
    // Neighbouring ratios keep 0.1 apart; a little less is let through for rounding.
    if (last) EXPECT_GE(std::abs(ratio - *last), 0.0999f);
    last = ratio;
  }
}

}  // namespace
