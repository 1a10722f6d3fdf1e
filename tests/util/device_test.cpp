#include "util/platform/device.h"

#include <csignal>
#include <filesystem>

#include "tests/util/player_test.h"
#include "tests/wait_for.h"

namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

class DeviceServicesTest : public PlayerTest {
 protected:
  DeviceServicesTest() { setenv("PATH", folder.c_str(), 1); }  // with a desktop only where a test wants one
  ~DeviceServicesTest() override { setenv("PATH", path.c_str(), 1); }

  std::string Read(const std::string& file) const { return Files::Read(folder + "/" + file).value_or(""); }
  static DateTime Soon() { return DateTime::Now() + TimeSpan::FromSeconds(3); }

  const std::string path = std::getenv("PATH");
};

TEST_F(DeviceServicesTest, NotificationsComeAtTheirTime) {
  Device().PlanNotification({3, "news", "tomorrow"}, DateTime::Now() + TimeSpan::FromDays(1));  // starts the notifier
  Device().PlanNotification({2, "news", "cancelled"}, Soon());
  Device().CancelNotification(2);
  Device().PlanNotification({1, "news", "first"}, Soon());
  Device().PlanNotification({1, "news", "in its place"}, Soon());
  EXPECT_TRUE(WaitFor([&] { return !Read("device.log").empty(); }));

  ASSERT_TRUE(Files::Write(folder + "/notify-send", "#!/bin/sh\necho \"$@\" >\"" + folder + "/shown\"\n"));
  std::filesystem::permissions(folder + "/notify-send", std::filesystem::perms::owner_all);
  Device().PlanNotification({4, "news", "on the desktop"}, Soon());
  EXPECT_TRUE(WaitFor([&] { return Read("shown").ends_with("-- news on the desktop\n"); })) << Read("shown");
  Device().CancelNotification(3);
  EXPECT_THAT(Read("device.log"), AllOf(HasSubstr("news: in its place\n"), Not(HasSubstr("first")),
                                        Not(HasSubstr("cancelled")), Not(HasSubstr("desktop"))));
}

TEST_F(DeviceServicesTest, CrashReportsTellWhatWasGoingOn) {
  Device().SetCrashKey("Scene", "Title");
  Device().SetCrashKey("Scene", "Home");
  Device().AddCrashLine("HTTPError: game/home");
  EXPECT_EQ(Read("crash.log"), "");
  Device().ReportException(std::runtime_error("the lamp is out"));
  EXPECT_THAT(Read("crash.log"), AllOf(HasSubstr(" the lamp is out\n"), HasSubstr("  Scene: Home\n"),
                                       HasSubstr("  HTTPError: game/home\n"), Not(HasSubstr("Title"))));
}

TEST_F(DeviceServicesTest, ASignalLeavesAReportAndEndsTheProgram) {
  const auto crash = [] {
    std::signal(SIGSEGV, SIG_DFL);  // the tests have their own
    Device().ReportUncaughtExceptions();
    Device().SetCrashKey("Scene", "Battle");
    raise(SIGSEGV);
  };
  EXPECT_EXIT(crash(), testing::KilledBySignal(SIGSEGV), "");
  EXPECT_THAT(Read("crash.log"), AllOf(HasSubstr(" segmentation fault\n"), HasSubstr("  Scene: Battle\n")));
}

}  // namespace
