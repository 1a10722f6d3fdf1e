/*
 * Drives the device services with real files, processes and signals: notifications that are
 * planned, replaced or cancelled, and reports of errors and crashes. The fixture points PATH at
 * the test's folder, so shell scripts written there stand in for the programs of a desktop.
 * Services and scripts leave their traces in that same folder, and the tests read them back.
 * Notifications arrive on their own time, so those checks poll with WaitFor.
 */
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
  DeviceServicesTest() {
    setenv("PATH", folder.c_str(), 1);  // with a desktop only where a test wants one
    setenv("XDG_RUNTIME_DIR", folder.c_str(), 1);
  }
  ~DeviceServicesTest() override { setenv("PATH", path.c_str(), 1); }

  // The file needs the right to be executed, or the lookup through PATH could not start it.
  void AddProgram(const std::string& name, const std::string& script) const {
    const std::string file = folder + "/" + name;
    ASSERT_TRUE(Files::Write(file, "#!/bin/sh\n" + script + "\n"));
    std::filesystem::permissions(file, std::filesystem::perms::owner_all);
  }
  // A file that does not exist yet reads as empty, which lets WaitFor poll for it.
  std::string Read(const std::string& file) const { return Files::Read(folder + "/" + file).value_or(""); }
  // Three seconds leave time to replace or cancel a notification before it is due.
  static DateTime Soon() { return DateTime::Now() + TimeSpan::FromSeconds(3); }

  // Members are set before the constructor's body runs, so this still holds the PATH that the body
  // then overwrites and the destructor restores.
  const std::string path = std::getenv("PATH");
};

TEST_F(DeviceServicesTest, NotificationsComeAtTheirTime) {
  Device().PlanNotification({3, "news", "tomorrow"}, DateTime::Now() + TimeSpan::FromDays(1));  // starts the notifier
  Device().PlanNotification({2, "news", "cancelled"}, Soon());
  Device().CancelNotification(2);
  Device().PlanNotification({1, "news", "first"}, Soon());
  // Planned under the number 1 again, so it replaces "first", which must never reach the log.
  Device().PlanNotification({1, "news", "in its place"}, Soon());
  EXPECT_TRUE(WaitFor([&] { return !Read("device.log").empty(); }));

  // The script keeps its arguments in "shown" and prints 17 as the notification's number. The same
  // 17 must come back in the request to close it.
  AddProgram("notify-send", "echo \"$@\" >\"" + folder + "/shown\"; echo 17");
  // PATH holds only the test's folder, so sleep is called by its full path. The three seconds play
  // a slow desktop: "closed" must still be empty right after CloseShownNotifications returns.
  AddProgram("dbus-send", "/bin/sleep 3; echo \"$@\" >>\"" + folder + "/closed\"");
  Device().PlanNotification({4, "news", "on the desktop"}, Soon());
  EXPECT_TRUE(WaitFor([&] { return Read("shown").ends_with("-- news on the desktop\n"); })) << Read("shown");
  Device().CancelNotification(3);
  Device().CloseShownNotifications();
  EXPECT_EQ(Read("closed"), "") << "the game waited for the desktop";
  EXPECT_TRUE(WaitFor([&] { return !Read("closed").empty(); }));
  EXPECT_THAT(Read("closed"), testing::MatchesRegex("[^\n]*CloseNotification uint32:17\n"));
  EXPECT_THAT(Read("device.log"), AllOf(HasSubstr("news: in its place\n"), Not(HasSubstr("first")),
                                        Not(HasSubstr("cancelled")), Not(HasSubstr("desktop"))));
}

TEST_F(DeviceServicesTest, CrashReportsTellWhatWasGoingOn) {
  Device().SetCrashKey("Scene", "Title");
  // The same key again replaces its value, so "Title" may not appear in the report.
  Device().SetCrashKey("Scene", "Home");
  Device().AddCrashLine("HTTPError: game/home");
  // Keys and lines are only collected; the file is written when something is reported.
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
  // The crash happens in a child process, so its handlers and keys vanish with it and only
  // crash.log is left to read. KilledBySignal demands that the signal still ends the program after
  // the report.
  EXPECT_EXIT(crash(), testing::KilledBySignal(SIGSEGV), "");
  EXPECT_THAT(Read("crash.log"), AllOf(HasSubstr(" segmentation fault\n"), HasSubstr("  Scene: Battle\n")));
}

}  // namespace
