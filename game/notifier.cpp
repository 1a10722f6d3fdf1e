// Shows the game's notifications on the desktop when they are due, even if the game has been closed by then. The game
// starts this program with two arguments: a folder, and a log file for desktops that can't show notifications. Each
// file in the folder is a notification. Its name is the notification's number; its lines are the time (in seconds since
// 1970), the title and the text. Without arguments, the program removes the notifications that it has shown.
#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/file.h>
#include <sys/inotify.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "name.h"

namespace {

namespace fs = std::filesystem;

struct Notification {
  fs::path file;
  double time = 0;
  std::string title, text;
};

std::optional<Notification> Next(const fs::path& folder) {
  std::optional<Notification> next;
  std::error_code isGone;
  for (const auto& entry : fs::directory_iterator(folder, isGone)) {
    if (entry.path().filename().string().find_first_not_of("0123456789") != std::string::npos) continue;
    Notification one{.file = entry.path()};
    std::ifstream file(one.file);
    file >> one.time >> std::ws;
    std::getline(file, one.title);
    std::getline(file, one.text);
    if (file && (!next || one.time < next->time)) next = one;
  }
  return next;
}

// Lists the desktop's ids of the shown notifications. Both the ids and this file last until the player logs out.
std::string ShownList() {
  const char* const session = std::getenv("XDG_RUNTIME_DIR");
  return session ? std::string(session) + "/shown-by-" + gameName : "/dev/null";
}

bool Run(std::vector<std::string> words, const std::string& output) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, output.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
  pid_t process = 0;
  int status = 0;
  const bool isStarted = posix_spawnp(&process, arguments[0], &actions, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&actions);
  return isStarted && waitpid(process, &status, 0) == process && status == 0;
}

bool ShowOnDesktop(const Notification& due) {
  return Run({"notify-send", "--print-id", std::string("--app-name=") + gameName, "--", due.title, due.text},
             ShownList());
}

void CloseShown() {
  std::ifstream shown(ShownList());
  for (std::string id; shown >> id;)
    Run({"dbus-send", "--type=method_call", "--dest=org.freedesktop.Notifications", "/org/freedesktop/Notifications",
         "org.freedesktop.Notifications.CloseNotification", "uint32:" + id},
        "/dev/null");
  std::ofstream{ShownList()};  // empties the list
}

void Show(const Notification& due, const fs::path& log) {
  fs::remove(due.file);
  if (ShowOnDesktop(due)) return;
  const auto time = time_t(due.time);
  char text[32];
  std::strftime(text, sizeof text, "%F %T", std::localtime(&time));
  std::ofstream(log, std::ios::app) << text << ' ' << due.title << ": " << due.text << '\n';
}

// Waits until `seconds` have passed or the folder changes, but at most a minute, as the system's clock may be changed.
void Wait(int changes, double seconds) {
  pollfd change{.fd = changes, .events = POLLIN, .revents = 0};
  if (poll(&change, 1, int(std::ceil(std::min(seconds, 60.) * 1000))) <= 0) return;
  char events[4096];
  while (read(changes, events, sizeof events) > 0) {
  }
}

double Now() {
  timespec now{};
  clock_gettime(CLOCK_REALTIME, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

}  // namespace

int main(int count, char** arguments) {
  // Runs in the background, so that a desktop that doesn't answer can't hold up the game.
  if ((count != 1 && count != 3) || daemon(0, 0) != 0) return 2;
  close_range(STDERR_FILENO + 1, ~0u, 0);  // closes the files inherited from the game
  if (count == 1) return CloseShown(), 0;
  const fs::path folder = arguments[1], log = arguments[2];
  const int lock = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  const int changes = inotify_init1(IN_CLOEXEC | IN_NONBLOCK);
  inotify_add_watch(changes, folder.c_str(), IN_MOVED_TO);
  // The game writes a notification first and then checks the lock. So the outer loop looks once more after unlocking,
  // and misses no file.
  while (Next(folder)) {
    if (flock(lock, LOCK_EX | LOCK_NB) != 0) return 0;  // another notifier is running
    while (const auto next = Next(folder)) {
      const double left = next->time - Now();
      left > 0 ? Wait(changes, left) : Show(*next, log);
    }
    flock(lock, LOCK_UN);
  }
}
