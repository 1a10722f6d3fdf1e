#include <fcntl.h>
#include <fmt/core.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>

#include "server/stand_in.h"
#include "tests/bench/bench.h"

namespace {

namespace fs = std::filesystem;

// The game in a process of its own, and what it writes into its log.
class Client {
 public:
  explicit Client(std::vector<std::string> arguments) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
    std::vector<char*> words;
    for (std::string& argument : arguments) words.push_back(argument.data());
    words.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[1], STDERR_FILENO);
    if (posix_spawn(&process_, words[0], &files, nullptr, words.data(), environ) != 0)
      throw std::runtime_error("there is no " + arguments[0]);
    posix_spawn_file_actions_destroy(&files);
    close(ends[1]);
    log_ = fdopen(ends[0], "r");
  }
  ~Client() {
    kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
    std::fclose(log_);
  }

  void WaitFor(std::string_view text) {
    char line[1000];
    while (std::fgets(line, sizeof line, log_))
      if (std::string_view(line).contains(text)) return;
    throw std::runtime_error("the game has ended");
  }

 private:
  pid_t process_ = 0;
  FILE* log_;
};

double Seconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

// From the start of the process to a title that takes taps, less the time for which the splash stands still.
const Bench start("start", [] {
  constexpr double splash = 0.2 + 1.5 + 3 + 0.4;
  const fs::path built = fs::read_symlink("/proc/self/exe").parent_path();
  const std::string folder = "/tmp/start-bench-" + std::to_string(getpid());
  const Server::StandIn servers(":memory:", built / "content/network", 0);
  std::vector<double> times;
  for (int i = 0; i < 3; ++i) {
    const double begin = Seconds();
    Client client({built / "client", "--hidden", "DATA_PATH=" + folder, "API_URL_TEST=" + servers.ApiAddress(),
                   "FILE_SEVER_URL_TEST=" + servers.ContentAddress()});
    client.WaitFor("the title takes taps");
    times.push_back(Seconds() - begin - splash);
  }
  fs::remove_all(folder);
  const double best = std::ranges::min(times);  // whoever else uses the machine slows down the others
  fmt::print("start n=1 frame ms {:.0f}\n", best * 1000);
});

}  // namespace
