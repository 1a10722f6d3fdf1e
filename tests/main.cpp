// Runs the tests in as many processes as there are cores and sums them up in one closing line.
// With --gtest_... arguments, or one core, it is an ordinary GoogleTest program with that line.
#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <thread>

namespace {

struct Count {
  int passed = 0, failed = 0, skipped = 0;
};

struct Shard {
  pid_t process;
  FILE* output;  // what it printed: shown only if it failed
  FILE* count;   // its Count; nothing if it crashed
};

Count CountOf(const testing::UnitTest& tests) {
  return {tests.successful_test_count(), tests.failed_test_count(), tests.skipped_test_count()};
}

int Finish(const Count& sum, bool broken) {
  std::printf("%d passed, %d failed", sum.passed, sum.failed);
  if (sum.skipped) std::printf(", %d skipped", sum.skipped);
  std::printf("\n");
  return broken || sum.failed || !sum.passed ? 1 : 0;
}

[[noreturn]] void RunShard(const Shard& shard, int index, int shards) {
  dup2(fileno(shard.output), STDOUT_FILENO);
  dup2(fileno(shard.output), STDERR_FILENO);
  setenv("LP_NUM_THREADS", "1", 1);  // drawing without a graphics card: the shards have the cores already
  setenv("GTEST_TOTAL_SHARDS", std::to_string(shards).c_str(), 1);
  setenv("GTEST_SHARD_INDEX", std::to_string(index).c_str(), 1);
  const int result = RUN_ALL_TESTS();
  const Count count = CountOf(*testing::UnitTest::GetInstance());
  std::fwrite(&count, sizeof count, 1, shard.count);
  std::fflush(nullptr);
  std::_Exit(result);
}

Shard StartShard(int index, int shards) {
  Shard shard{0, std::tmpfile(), std::tmpfile()};
  shard.process = fork();
  if (shard.process == 0) RunShard(shard, index, shards);
  return shard;
}

void Print(FILE* output) {
  std::rewind(output);
  char text[4096];
  while (size_t size = std::fread(text, 1, sizeof text, output)) std::fwrite(text, 1, size, stdout);
}

// Adds the shard's numbers to the sum; false when it failed or crashed.
bool Collect(const Shard& shard, Count& sum) {
  int status = 0;
  waitpid(shard.process, &status, 0);
  Count count;
  std::rewind(shard.count);
  const bool crashed = std::fread(&count, sizeof count, 1, shard.count) != 1;
  if (crashed) count.failed = 1;
  sum.passed += count.passed;
  sum.failed += count.failed;
  sum.skipped += count.skipped;
  if (status != 0) Print(shard.output);
  if (crashed) std::printf("The test that ran last crashed (status %d).\n", status);
  return status == 0 && !crashed;
}

int RunSharded(int shards) {
  std::vector<Shard> running;
  for (int i = 0; i < shards; ++i) running.push_back(StartShard(i, shards));
  Count sum;
  bool broken = false;
  for (const Shard& shard : running) broken |= !Collect(shard, sum);
  return Finish(sum, broken);
}

}  // namespace

int main(int argc, char** argv) {
  setenv("DATA_PATH", "/dev/null/only with PlayerTest", 0);  // no test touches the files of who runs it
  const bool plain = argc > 1;
  testing::InitGoogleTest(&argc, argv);
  if (testing::GTEST_FLAG(list_tests)) return RUN_ALL_TESTS();
  const int cores = int(std::thread::hardware_concurrency());
  if (!plain && cores > 1) return RunSharded(cores);
  const int result = RUN_ALL_TESTS();
  return Finish(CountOf(*testing::UnitTest::GetInstance()), result != 0);
}
