// Runs each test in a process of its own, so that none can leave state behind for another, and prints only failures and
// one closing line. It takes GoogleTest's arguments. A single test runs in this process, where a debugger can follow
// it.
//
//   TEST_JOBS=N    how many tests run at once; by default one for each core
//   TEST_QUICK=1   skips the walks on the tall screen, and most walks that ./bench plays
//   TEST_SECONDS=N how long the random sequences of ToldOnceTest are played; by default 3
//   --gtest_output=xml:FILE      writes one report of all tests, with their times and what the failed ones printed
#include <gtest/gtest.h>

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <limits>
#include <map>
#include <pugixml.hpp>
#include <thread>

#include "core/files.h"
#include "core/keep_thrown.h"
#include "core/text.h"
#include "engine/draw/gpu.h"
#include "engine/templates/coverage.h"
#include "engine/web/web_page.h"

namespace {

constexpr unsigned secondsForOneTest = 1800;  // only against a hang: the longest walk takes minutes
constexpr int skippedStatus = 77;

struct Count {
  int passed = 0, failed = 0, skipped = 0;
};

using Clock = std::chrono::steady_clock;

struct RunningTest {
  std::string name;
  FILE* output;  // printed only if the test fails
  Clock::time_point start = Clock::now();
};

using Seconds = std::map<std::string, double>;  // how long each test that passed took

std::filesystem::path BuildFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

std::filesystem::path TimesFile() { return BuildFolder() / "test-times"; }

Seconds FormerTimes() {
  std::ifstream file(TimesFile());
  Seconds times;
  std::string name;
  for (double seconds = 0; file >> seconds >> name;) times[name] = seconds;
  return times;
}

void KeepTimes(Seconds times) {
  times.merge(FormerTimes());  // of tests that didn't run now
  std::ofstream file(TimesFile());
  for (const auto& [name, seconds] : times) file << seconds << ' ' << name << '\n';
}

void PrintSlowest(const Seconds& times) {
  constexpr size_t most = 5;
  std::vector<std::pair<double, std::string_view>> slowest;
  for (const auto& [name, seconds] : times)
    if (seconds >= 1) slowest.emplace_back(seconds, name);
  std::ranges::sort(slowest, std::greater());
  if (slowest.size() > most) slowest.resize(most);
  for (const auto& [seconds, name] : slowest) fmt::print("{:5.0f} s  {}\n", seconds, name);
}

// GoogleTest applies its filter only while it runs or lists the tests.
void ApplyFilter() {
  const int console = dup(STDOUT_FILENO), nowhere = open("/dev/null", O_WRONLY);
  dup2(nowhere, STDOUT_FILENO);
  GTEST_FLAG_SET(list_tests, true);
  std::ignore = RUN_ALL_TESTS();
  GTEST_FLAG_SET(list_tests, false);
  std::fflush(stdout);
  dup2(console, STDOUT_FILENO);
  close(console);
  close(nowhere);
}

// What took longest the last time comes first, so that no core is left alone with it at the end. New walks may be long.
void SortByTime(std::vector<std::string>& names) {
  const Seconds times = FormerTimes();
  std::ranges::stable_sort(names, std::greater(), [&](const std::string& name) {
    const auto known = times.find(name);
    if (known != times.end()) return known->second;
    return name.starts_with("Walks") ? std::numeric_limits<double>::max() : 0;
  });
}

std::vector<std::string> ChosenTests() {
  ApplyFilter();
  const testing::UnitTest& all = *testing::UnitTest::GetInstance();
  std::vector<std::string> names;
  for (int i = 0; i < all.total_test_suite_count(); ++i) {
    const testing::TestSuite& suite = *all.GetTestSuite(i);
    for (int j = 0; j < suite.total_test_count(); ++j)
      if (const testing::TestInfo& test = *suite.GetTestInfo(j); test.should_run())
        names.push_back(std::string(suite.name()) + "." + test.name());
  }
  SortByTime(names);
  return names;
}

void RecordTemplatesOf(const std::string& test) {
  const std::string record = (BuildFolder() / "pictures/shown" / test) += TemplateCoverage::ending;
  (void)Files::Delete(record);
  TemplateCoverage::RecordIn(record);
}

int RunHere(const std::string& name) {  // gives an exit status
  RecordTemplatesOf(name);
  GTEST_FLAG_SET(filter, name);
  if (RUN_ALL_TESTS() != 0) return EXIT_FAILURE;
  return testing::UnitTest::GetInstance()->skipped_test_count() > 0 ? skippedStatus : EXIT_SUCCESS;
}

void AddResult(Count& count, int exitStatus) {
  ++(exitStatus == EXIT_SUCCESS ? count.passed : exitStatus == skippedStatus ? count.skipped : count.failed);
}

pid_t Start(const RunningTest& test) {
  std::fflush(nullptr);
  const pid_t process = fork();
  if (process < 0) std::perror("fork"), std::exit(EXIT_FAILURE);
  if (process > 0) return process;
  dup2(fileno(test.output), STDOUT_FILENO);
  dup2(fileno(test.output), STDERR_FILENO);
  setenv("LP_NUM_THREADS", "1", 1);  // software rendering: the other tests have the cores already
  alarm(secondsForOneTest);
  const int status = RunHere(test.name);
  std::fflush(nullptr);
  std::_Exit(status);
}

std::string TextIn(FILE* output) {
  std::rewind(output);
  std::string all;
  char text[4096];
  while (size_t size = std::fread(text, 1, sizeof text, output)) all.append(text, size);
  return all;
}

// The results of all tests: each process knows only those of its own tests.
struct Results {
  Count count;
  Seconds times;
  pugi::xml_document report;  // as GoogleTest writes it
};

// XML can't hold most control characters, nor broken bytes: one would make the whole report unreadable.
std::string TextForXml(std::string_view text) {
  std::string legal;
  for (const std::string_view character : Strings::Characters(text)) {
    const char32_t code = Strings::CodeOf(character);
    const bool isLegal = code < U' ' ? code == U'\t' || code == U'\n' || code == U'\r' : code < 0xfffd || code > 0xffff;
    legal += isLegal ? character : "\uFFFD";
  }
  return legal;
}

void AddToReport(pugi::xml_document& report, const std::string& name, double seconds, int exitStatus,
                 const std::string& output) {
  const size_t dot = name.find('.');
  pugi::xml_node test = report.first_child().first_child().append_child("testcase");
  test.append_attribute("classname") = name.substr(0, dot).c_str();
  test.append_attribute("name") = name.substr(dot + 1).c_str();
  test.append_attribute("time") = seconds;
  if (exitStatus == skippedStatus)
    test.append_child("skipped");
  else if (exitStatus != EXIT_SUCCESS)
    test.append_child("failure").text() = TextForXml(output).c_str();
}

void AwaitOne(std::map<pid_t, RunningTest>& running, Results& results) {
  int status = 0;
  const auto ended = running.extract(wait(&status));
  if (!ended) return;
  const RunningTest& test = ended.mapped();
  const double seconds = std::chrono::duration<double>(Clock::now() - test.start).count();
  const int exitStatus = WIFEXITED(status) ? WEXITSTATUS(status) : EXIT_FAILURE;
  std::string output = TextIn(test.output);
  std::fclose(test.output);
  if (WIFSIGNALED(status)) output += fmt::format("[  FAILED  ] {}: {}\n", test.name, strsignal(WTERMSIG(status)));

  const int failedBefore = results.count.failed;
  AddResult(results.count, exitStatus);
  if (results.count.failed > failedBefore) std::fwrite(output.data(), 1, output.size(), stdout);
  if (exitStatus == EXIT_SUCCESS) results.times[test.name] = seconds;
  AddToReport(results.report, test.name, seconds, exitStatus, output);
}

size_t JobCount() {
  const char* const wished = std::getenv("TEST_JOBS");
  return size_t(std::max(1, wished ? std::atoi(wished) : int(std::thread::hardware_concurrency())));
}

// The file that --gtest_output=xml:FILE names. Tests don't write it themselves: each would replace the last one's.
std::string TakeReportFile() {
  constexpr std::string_view form = "xml:";
  const std::string wished = GTEST_FLAG_GET(output);
  GTEST_FLAG_SET(output, "");
  if (!wished.empty() && !wished.starts_with(form)) std::printf("There is no report but --gtest_output=xml:FILE\n");
  return wished.starts_with(form) ? wished.substr(form.size()) : "";
}

Count Run(const std::vector<std::string>& names) {
  Results results;
  if (names.size() == 1) return AddResult(results.count, RunHere(names[0])), results.count;
  const std::string reportFile = TakeReportFile();
  results.report.append_child("testsuites").append_child("testsuite").append_attribute("name") = "AllTests";
  std::map<pid_t, RunningTest> running;
  for (const std::string& name : names) {
    while (running.size() >= JobCount()) AwaitOne(running, results);
    const RunningTest test{name, std::tmpfile()};
    running.emplace(Start(test), test);
  }
  while (!running.empty()) AwaitOne(running, results);
  PrintSlowest(results.times);
  KeepTimes(std::move(results.times));
  if (!reportFile.empty() && !results.report.save_file(reportFile.c_str()))
    std::printf("%s can't be written\n", reportFile.c_str()), ++results.count.failed;
  return results.count;
}

}  // namespace

// Fresh memory is what tests and walks pay most for. Huge pages and a single heap, which keeps what was freed and holds
// the large pictures, too, make it cheap. The C library reads this only when a program starts, so this one starts
// again.
static void UseHugePages(char** argv) {
  constexpr const char* settings = "GLIBC_TUNABLES";
  if (std::getenv(settings)) return;
  setenv(settings,
         "glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864:glibc.malloc.arena_max=1:"
         "glibc.malloc.mmap_threshold=33554432:glibc.malloc.trim_threshold=1073741824",
         1);
  execv("/proc/self/exe", argv);
}

int main(int argc, char** argv) {
  UseHugePages(argv);
  KeepFreedMemory();
  setenv("DATA_PATH", "/dev/null/only with PlayerTest", 0);  // no test touches the developer's own player files
  testing::InitGoogleTest(&argc, argv);
  if (GTEST_FLAG_GET(list_tests)) return RUN_ALL_TESTS();
  const Count count = Run(ChosenTests());
  std::printf("%d passed, %d failed", count.passed, count.failed);
  if (count.skipped) std::printf(", %d skipped", count.skipped);
  std::printf("\n");
  if (count.skipped && !WebPage::IsInstalled())
    std::printf("Web pages can't be tested without the packages of tools/packages-web.txt.\n");
  return count.failed || !count.passed ? EXIT_FAILURE : EXIT_SUCCESS;
}
