// Draws web pages off-screen for the game, which starts this program with the numbers of two open files:
// the socket they talk over and the picture they share. It ends when the game closes the socket or dies.
#include <fcntl.h>
#include <glib-unix.h>
#include <gtk/gtk.h>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "web/browser.h"

namespace {

// The folder for the sockets over which the browser's processes talk. A desktop's login has made one; elsewhere the
// browser would leave new folders in the player's cache with each start. The name ends with this process's number, by
// which a later process knows what killed ones have left.
class MeetingPlace {
 public:
  MeetingPlace() {
    if (std::getenv("XDG_RUNTIME_DIR")) return;
    const std::string start = std::filesystem::temp_directory_path() / "game.web-page-";
    RemoveLeft(start);
    const std::string name = start + std::to_string(getpid());
    if (mkdir(name.c_str(), S_IRWXU) != 0) return;
    folder_ = name;
    setenv("XDG_RUNTIME_DIR", folder_.c_str(), 1);
  }
  ~MeetingPlace() {
    std::error_code ignored;
    if (!folder_.empty()) std::filesystem::remove_all(folder_, ignored);
  }

 private:
  static void RemoveLeft(const std::string& start) {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(std::filesystem::path(start).parent_path(), ignored)) {
      const std::string name = entry.path();
      const pid_t process = name.starts_with(start) ? std::atoi(name.c_str() + start.size()) : 0;
      if (process <= 0 || name != start + std::to_string(process)) continue;
      if (process == getpid() || (kill(process, 0) != 0 && errno == ESRCH)) std::filesystem::remove_all(name, ignored);
    }
  }

  std::filesystem::path folder_;
};

// An invisible display, which ends with this process. Its number follows from the process's own, so no other has it.
// A server that chooses by itself takes the lowest number that is free in its network namespace. It then replaces the
// socket's file of the display with this number in another namespace, and removes the file when it ends; a browser
// process that starts later finds no display.
class Display {
 public:
  Display() {
    int ends[2];
    if (pipe(ends) != 0) return;
    const pid_t page = getpid();
    process_ = fork();
    if (process_ == 0) Run(page, ends[1]);
    close(ends[1]);
    std::FILE* answer = fdopen(ends[0], "r");
    int number;
    if (std::fscanf(answer, "%d", &number) == 1) name_ = ":" + std::to_string(number);
    std::fclose(answer);
  }
  ~Display() {
    EndBrowser();
    if (process_ <= 0) return;  // it did not start; kill takes these numbers for whole groups of processes
    kill(process_, SIGTERM);
    waitpid(process_, nullptr, 0);
  }
  const std::string& Name() const { return name_; }  // empty: there is none

 private:
  [[noreturn]] static void Run(pid_t page, int answer) {
    constexpr int firstNumber = 1000;  // above those that servers choose by themselves
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (getppid() != page) _exit(1);  // it ended before
    std::freopen("/dev/null", "w", stderr);
    const std::string number = ":" + std::to_string(firstNumber + page), file = std::to_string(answer);
    execlp("Xvfb", "Xvfb", number.c_str(), "-displayfd", file.c_str(), "-screen", "0", "1920x1080x24", "-nolisten",
           "tcp", "-noreset", nullptr);
    _exit(1);
  }

  // A page may be closed before its browser has started. Its processes would miss the display and complain: those that
  // run are ended, and those that a thread is only starting have nobody to complain to.
  void EndBrowser() const {
    dup2(open("/dev/null", O_WRONLY | O_CLOEXEC), STDERR_FILENO);
    for (bool isAlone = false; !isAlone;) {
      isAlone = true;
      for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::ifstream children(thread.path() / "children");
        for (pid_t child = 0; children >> child;) {
          if (child == process_ || kill(child, SIGKILL) != 0) continue;
          waitpid(child, nullptr, 0);
          isAlone = false;  // its own children are ours now
        }
      }
    }
  }

  pid_t process_ = 0;
  std::string name_;
};

struct Talk {
  WebChannel& game;
  Browser& browser;
};

gboolean Listen(int, GIOCondition, void* data) {
  auto& [game, browser] = *static_cast<Talk*>(data);
  while (const auto message = game.Receive()) browser.Do(*message);
  if (!game.IsOpen()) gtk_main_quit();
  return game.IsOpen();
}

}  // namespace

// A proxy that the environment names would look for the stand-in servers on its own machine.
static void ReachThisMachineDirectly() {
  const char* const others = std::getenv("no_proxy");
  setenv("no_proxy", (std::string("127.0.0.1,") + (others ? others : "")).c_str(), 1);
}

// The browser and font libraries keep their caches to the end, which the leak sanitizer would report.
extern "C" int __lsan_is_turned_off() { return 1; }

int main(int count, char** arguments) {
  if (count != 3) return 2;
  for (const int i : {1, 2}) fcntl(std::atoi(arguments[i]), F_SETFD, FD_CLOEXEC);  // the game sees at once when we end
  prctl(PR_SET_CHILD_SUBREAPER, 1);
  const MeetingPlace place;  // goes after the display, which ends the browser's processes
  const Display display;
  ReachThisMachineDirectly();
  setenv("DISPLAY", display.Name().c_str(), 1);
  setenv("GDK_BACKEND", "x11", 1);
  setenv("NO_AT_BRIDGE", "1", 1);
  setenv("WEBKIT_A11Y_BUS_ADDRESS", "", 1);
  const auto picture = SharedPicture::Open(std::atoi(arguments[2]));
  if (!picture || !gtk_init_check(nullptr, nullptr)) return 1;

  WebChannel game(std::atoi(arguments[1]));
  Browser browser(game, *picture);
  Talk talk{game, browser};
  game.Send({WebMessage::Ready}, true);
  g_unix_fd_add(game.Socket(), GIOCondition(G_IO_IN | G_IO_HUP), Listen, &talk);
  gtk_main();
}
