// The anniversaries' presents arrive once a date, and leave a player's first week alone.
#include <gmock/gmock.h>

#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

class AnniversariesTest : public ServerTest {
 protected:
  AnniversariesTest() {
    Arrange([](Call& call) { call.Edit("anniversaries/isOff", false); });
  }
  // "5/1" is the first day of the fifth; empty when the log-in brings none.
  std::string LogIn(bool isShown = true) {
    // One anniversary is read from the reply, the fifth first. With isShown false it stays unseen,
    // as if the game had closed before the show.
    const Json reply = Ask("game/login");
    for (const std::string place : {"fifth_anniv_logbo", "general_anniv_logbo"}) {
      if (!reply.Has(place)) continue;
      if (isShown) NoteAsSeen(place);
      return fmt::format("{}/{}", reply[place].Int("year"), reply[place].Int("login_day"));
    }
    return "";
  }
  size_t Presents() { return State<PresentBox>().presents.size(); }
};

TEST_F(AnniversariesTest, EachComesOnItsDatesAndAgainEveryYear) {
  std::map<int, std::string> found;  // by the days since the player's first
  for (int day = 0; day < 400; ++day, Pass(TimeSpan::FromDays(1)))
    if (const std::string anniversary = LogIn(); !anniversary.empty()) found[day] = anniversary;
  std::map<int, std::string> expected;
  // First days are counted from the player's first: the fifth runs on days 7 to 12 and again from
  // 7 + 365 = 372. The seventh would be back on day 400, just past the loop.
  for (const auto& [year, first] : {std::pair(5, 7), {6, 21}, {7, 35}, {5, 372}, {6, 386}})
    for (int day = 0; day < 6; ++day) expected[first + day] = fmt::format("{}/{}", year, day + 1);
  EXPECT_EQ(found, expected);
}

TEST_F(AnniversariesTest, ADatePaysOnceHoweverTheClockMoves) {
  const size_t before = Presents();
  Pass(TimeSpan::FromDays(8));
  EXPECT_EQ(LogIn(), "5/2");
  EXPECT_EQ(Presents(), before + 3);
  // The steps add up: the same moment, an hour later, 29 hours before the paid log-in, then an
  // hour after it again. Even the earlier date pays nothing once a later one was paid.
  for (const double hours : {0., 1., -30., 30.}) {
    Pass(TimeSpan::FromHours(hours));
    EXPECT_EQ(LogIn(), "");
  }
  Pass(TimeSpan::FromDays(4));
  EXPECT_EQ(LogIn(), "5/6");
  EXPECT_EQ(Presents(), before + 3 + 5);
}

TEST_F(AnniversariesTest, AnAprilGameBeforeTheShowDoesNotTakeItsPlace) {
  Pass(TimeSpan::FromDays(7));
  EXPECT_EQ(LogIn(false), "5/1");
  // The show wasn't noted as seen, so it must still be there after the title, until a log-in that
  // does note it.
  Ask("game/title");  // all else of that reply was seen
  EXPECT_EQ(LogIn(), "5/1");
  EXPECT_EQ(LogIn(), "");
}

TEST_F(AnniversariesTest, AShowThatWasMissedHidesNoneOfALaterYear) {
  // Day 40 is the seventh's last. Its show is left unseen and is gone on day 41, and a year later
  // only the fifth's is in the reply.
  for (const int lastOfSeventh : {40, 41}) {
    server->SetNow(start.AddDays(lastOfSeventh));
    EXPECT_EQ(LogIn(false), lastOfSeventh == 40 ? "7/6" : "");
  }
  server->SetNow(start.AddDays(372));
  const Json reply = Ask("game/login");
  EXPECT_TRUE(reply.Has("fifth_anniv_logbo"));
  EXPECT_FALSE(reply.Has("general_anniv_logbo")) << "the client shows one of them";
}

TEST_F(AnniversariesTest, TheFirstLogInOfEachBringsRoomAsLongAsThereIsMore) {
  const int before = State<Params>().maxCards;
  // Days 9 and 10 belong to the fifth and share one gift of 20 places; day 23 is the sixth's and
  // makes it 40.
  for (const auto& [day, rooms] : {std::pair(9, 1), {10, 1}, {23, 2}}) {
    server->SetNow(start.AddDays(day));
    LogIn();
    EXPECT_EQ(State<Params>().maxCards, before + 20 * rooms) << day;
    EXPECT_EQ(User()["params"].Has("max_chara_slot_present"), day != 10) << day;
  }
  // With both limits at 100,000, the seventh's first log-in, on day 37, brings no more room.
  Arrange([](Call& call) { call.State<Params>().maxCards = call.State<Params>().maxCharacters = 100'000; });
  Pass(TimeSpan::FromDays(14));
  LogIn();
  EXPECT_FALSE(User()["params"].Has("max_chara_slot_present"));
}

TEST_F(AnniversariesTest, NobodyMeetsOneDuringTheForcedTutorial) {
  Pass(TimeSpan::FromDays(7));
  Arrange([](Call& call) { call.State<Tutorials>().forced = Tutorials::afterDraw; });
  EXPECT_EQ(LogIn(), "");
  Arrange([](Call& call) { call.State<Tutorials>().forced = Tutorials::finished; });
  EXPECT_EQ(LogIn(), "5/1");
}

}  // namespace
