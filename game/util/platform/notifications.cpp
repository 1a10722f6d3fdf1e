// Notifications on a computer. They are stored as files, which a separate program (game/notifier.cpp) shows in time.
#include <fcntl.h>
#include <spawn.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "core/files.h"
#include "util/debug.h"
#include "util/platform/device.h"
#include "util/storage/files.h"

namespace fs = std::filesystem;

static fs::path Folder() { return fs::absolute(Util::DataPath()) / "notifications"; }

static bool IsNotifierAtWork() {
  const int lock = open((Folder() / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (lock < 0) return false;
  // An exclusive lock that can't be had at once counts as held, which is how a running notifier is
  // recognised. If this call does get the lock, close gives it up again.
  const bool isHeld = flock(lock, LOCK_EX | LOCK_NB) != 0;
  close(lock);
  return isHeld;
}

// The notifier detaches itself (it becomes a daemon), so the process that is started here ends at once.
static void StartNotifier(std::vector<std::string> words) {
  words.insert(words.begin(), fs::read_symlink("/proc/self/exe").replace_filename("notifier"));
  std::vector<char*> arguments;
  // The pointers lead into the strings of words, so words must stay unchanged until the process is
  // started. The array has to end with a null pointer.
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t process = 0;
  int status = 0;
  if (posix_spawn(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0 ||
      waitpid(process, &status, 0) != process || status != 0)
    Debug::LogWarning("Notifications can't be shown: " + words[0]);
}

void DeviceServices::PlanNotification(Notification notification, DateTime time) {
  const double now = double(std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1)) / 1000;
  // The distance to the planned time is measured on DateTime's clock and added to the system's
  // Unix time: if that is 1000.25 and the notification is 90 seconds ahead, the first line of its
  // file is 1090.250.
  const double due = now + (time - DateTime::Now()).TotalSeconds();
  const auto written =
      Files::WriteUnflushed(Folder() / std::to_string(notification.id),
                            fmt::format("{:.3f}\n{}\n{}\n", due, notification.title, notification.text));
  if (!written) return Debug::LogWarning(written.error());
  // The file is written first, so that it is already in the folder when a notifier starts.
  if (!IsNotifierAtWork()) StartNotifier({Folder(), Folder().parent_path() / "device.log"});
}

void DeviceServices::CancelNotification(int id) { (void)Files::Delete(Folder() / std::to_string(id)); }
// With an empty list the notifier gets its own path as the only argument.
void DeviceServices::CloseShownNotifications() { StartNotifier({}); }
