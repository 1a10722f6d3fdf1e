// Runs each test in a process of its own, so that none can leave state behind for another, and prints only failures and
// one closing line. It takes GoogleTest's arguments. A single test runs in this process, where a debugger can follow
// it.
//
//   TEST_JOBS=N    how many tests run at once; by default one for each core
//   TEST_QUICK=1   skips the walks on the tall screen, and most walks that ./bench plays
//   TEST_SECONDS=N how long the random sequences of ToldOnceTest are played; by default 3
#include <gtest/gtest.h>

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <map>
#include <thread>

#include "core/files.h"
#include "core/keep_thrown.h"
#include "engine/draw/gpu.h"
#include "engine/templates/coverage.h"
#include "engine/web/web_page.h"

namespace {

constexpr unsigned secondsForOneTest =
    1800;  // only against a hang: the longest walk takes minutes on a crowded machine
constexpr int skippedStatus = 77;

struct Count {
  int passed = 0, failed = 0, skipped = 0;
};

struct RunningTest {
  std::string name;
  FILE* output;  // printed only if the test fails
};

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

// The walks take longest and come first, so that no core is left alone with one at the end.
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
  std::ranges::stable_partition(names, [](const std::string& name) { return name.starts_with("Walks"); });
  return names;
}

void RecordTemplatesOf(const std::string& test) {
  const std::filesystem::path build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  const std::string record = (build / "pictures/shown" / test) += TemplateCoverage::ending;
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

void Print(FILE* output) {
  std::rewind(output);
  char text[4096];
  while (size_t size = std::fread(text, 1, sizeof text, output)) std::fwrite(text, 1, size, stdout);
}

void AwaitOne(std::map<pid_t, RunningTest>& running, Count& count) {
  int status = 0;
  const auto ended = running.extract(wait(&status));
  if (!ended) return;
  const RunningTest& test = ended.mapped();
  const int failedBefore = count.failed;
  AddResult(count, WIFEXITED(status) ? WEXITSTATUS(status) : EXIT_FAILURE);
  if (count.failed > failedBefore) Print(test.output);
  if (WIFSIGNALED(status)) std::printf("[  FAILED  ] %s: %s\n", test.name.c_str(), strsignal(WTERMSIG(status)));
  std::fclose(test.output);
}

size_t JobCount() {
  const char* const wished = std::getenv("TEST_JOBS");
  return size_t(std::max(1, wished ? std::atoi(wished) : int(std::thread::hardware_concurrency())));
}

Count Run(const std::vector<std::string>& names) {
  Count count;
  if (names.size() == 1) return AddResult(count, RunHere(names[0])), count;
  std::map<pid_t, RunningTest> running;
  for (const std::string& name : names) {
    while (running.size() >= JobCount()) AwaitOne(running, count);
    const RunningTest test{name, std::tmpfile()};
    running.emplace(Start(test), test);
  }
  while (!running.empty()) AwaitOne(running, count);
  return count;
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
