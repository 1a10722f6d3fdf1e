/*
 * Writes two small sheets to a temporary folder, runs CheckEventCalendar on them and compares what
 * it logs. The turns of events must fill the round without gap or overlap, and a message must
 * point to the line and column of the start date concerned.
 */
#include "tools/content/event_calendar.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/log.h"
#include "server/base/calendar.h"

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> FaultsOf(std::string_view rows) {
  const fs::path folder = fs::path(testing::TempDir()) / ("calendar" + std::to_string(getpid()));
  EXPECT_TRUE(Files::Write(folder / "058_events.csv", fmt::format("id,enabled,start_date,end\n{}", rows)));
  EXPECT_TRUE(Files::Write(folder / "350_event_turns.csv", "id,enabled\n2,1\n3,1\n5,1\n"));
  std::vector<std::string> faults;
  const Log::Listener listener([&](Log::Level, std::string_view text) { faults.emplace_back(text); }, true);
  Content::CheckEventCalendar(folder);
  fs::remove_all(folder);
  return faults;
}

TEST(EventCalendar, TheTurnsFillTheRoundWithoutOverlap) {
  // Ends one second before nextDay begins, so a turn up to day 20 and one from day 20 touch
  // without overlapping.
  const auto turn = [](int id, int firstDay, int nextDay) {
    const DateTime start = Server::Calendar::FirstDay();
    return fmt::format("{},1,{},{}\n", id, start.AddDays(firstDay).ToText("yyyy/M/d H:mm:ss"),
                       start.AddDays(nextDay).AddSeconds(-1).ToText("yyyy/M/d H:mm:ss"));
  };
  constexpr std::string_view past = "1,1,2025/8/1 15:00:00,\n", unused = "4,0,2001/1/1 4:00:00,\n";
  const auto withSecond = [&](int firstDay, int nextDay) {
    return fmt::format("{}{}{}{}", past, unused, turn(2, 0, 20), turn(3, firstDay, nextDay));
  };
  constexpr int round = Server::Calendar::daysOfARound;
  EXPECT_THAT(FaultsOf(withSecond(20, round)), ElementsAre());
  EXPECT_THAT(FaultsOf(withSecond(21, round)), ElementsAre(HasSubstr("line 5, column 3")));
  EXPECT_THAT(FaultsOf(withSecond(19, round)), ElementsAre(HasSubstr("line 5, column 3")));
  EXPECT_THAT(FaultsOf(withSecond(20, round - 1)), ElementsAre(HasSubstr("line 4, column 3")))
      << "the next round begins a day later";
  EXPECT_THAT(FaultsOf(turn(2, 0, round) + "5,1,2027/4/1 4:00:00,2027/4/5 3:59:59\n"),
              ElementsAre(HasSubstr("line 3, column 3: this event can't have a date of its own")));
}

}  // namespace
