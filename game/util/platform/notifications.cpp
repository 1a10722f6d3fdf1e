// Notifications on a computer: the desktop shows them when their time has come, also while the game's window is hidden.
#include <spawn.h>
#include <sys/wait.h>

#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "core/files.h"
#include "util/platform/device.h"
#include "util/storage/files.h"

namespace {

// False: this computer has nothing that shows them.
bool ShowOnDesktop(const DeviceServices::Notification& notification) {
  std::string words[] = {"notify-send", "--", notification.title, notification.text};
  char* const arguments[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(), nullptr};
  pid_t process = 0;
  int status = 0;
  return posix_spawnp(&process, words[0].c_str(), nullptr, nullptr, arguments, environ) == 0 &&
         waitpid(process, &status, 0) == process && status == 0;
}

class Calendar {
 public:
  void Plan(DeviceServices::Notification notification, DateTime time) {
    const std::scoped_lock lock(mutex_);
    planned_.insert_or_assign(notification.id, Entry{time, Util::DataPath() + "/device.log", notification});
    isChanged_ = true;
    changed_.notify_one();
  }
  void Cancel(int id) {
    const std::scoped_lock lock(mutex_);
    planned_.erase(id);
  }

 private:
  struct Entry {
    DateTime time;
    std::string log;
    DeviceServices::Notification notification;
  };

  void Wait(const std::stop_token& stop) {
    const TimeSpan longestWait = TimeSpan::FromMinutes(1);  // the clock may be set meanwhile
    std::unique_lock lock(mutex_);
    while (!stop.stop_requested()) {
      const auto next = std::ranges::min_element(planned_, {}, [](const auto& one) { return one.second.time; });
      const TimeSpan left = next == planned_.end() ? longestWait : next->second.time - DateTime::Now();
      if (left > TimeSpan()) {
        const std::chrono::duration<double> wait(std::min(left, longestWait).TotalSeconds());
        changed_.wait_for(lock, stop, wait, [this] { return std::exchange(isChanged_, false); });
      } else {
        const Entry due = planned_.extract(next).mapped();
        lock.unlock();
        Show(due);
        lock.lock();
      }
    }
  }

  static void Show(const Entry& due) {
    if (ShowOnDesktop(due.notification)) return;
    (void)Files::Append(due.log, fmt::format("{} {}: {}\n", due.time.ToText("yyyy-MM-dd HH:mm:ss"),
                                             due.notification.title, due.notification.text));
  }

  std::mutex mutex_;
  std::condition_variable_any changed_;
  std::map<int, Entry> planned_;  // by id
  bool isChanged_ = false;
  std::jthread thread_{[this](const std::stop_token& stop) { Wait(stop); }};
};

Calendar& GetCalendar() {
  static Calendar calendar;
  return calendar;
}

}  // namespace

void DeviceServices::PlanNotification(Notification notification, DateTime time) {
  GetCalendar().Plan(std::move(notification), time);
}
void DeviceServices::CancelNotification(int id) { GetCalendar().Cancel(id); }
