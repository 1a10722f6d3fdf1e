#include "tools/content/event_calendar.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/log.h"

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
  constexpr std::string_view past = "1,1,2025/8/1 15:00:00,\n", unused = "4,0,2001/1/1 4:00:00,\n";
  constexpr std::string_view first = "2,1,2001/1/1 4:00:00,2001/1/21 3:59:59\n";
  const auto withSecond = [&](std::string_view dates) {
    return fmt::format("{}{}{}3,1,{}\n", past, unused, first, dates);
  };
  EXPECT_THAT(FaultsOf(withSecond("2001/1/21 4:00:00,2001/2/10 3:59:59")), ElementsAre());
  EXPECT_THAT(FaultsOf(withSecond("2001/1/22 4:00:00,2001/2/10 3:59:59")), ElementsAre(HasSubstr("line 5, column 3")));
  EXPECT_THAT(FaultsOf(withSecond("2001/1/20 4:00:00,2001/2/10 3:59:59")), ElementsAre(HasSubstr("line 5, column 3")));
  EXPECT_THAT(FaultsOf(withSecond("2001/1/21 4:00:00,2001/2/9 3:59:59")), ElementsAre(HasSubstr("line 4, column 3")))
      << "the next round begins a day later";
  EXPECT_THAT(FaultsOf("2,1,2001/1/1 4:00:00,2001/2/10 3:59:59\n5,1,2027/4/1 4:00:00,2027/4/5 3:59:59\n"),
              ElementsAre(HasSubstr("line 3, column 3: this event can't have a date of its own")));
}

}  // namespace
