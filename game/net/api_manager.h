// ApiManager: sends requests to the game server. They don't wait for each other. The reply reaches the data store even
// if the caller has been destroyed, but not once the title has been reached. ApiManner and PathFlag name the
// exceptions.
//
//   ApiManager::Instance()->Post(HomeApi(), {*this, [this] { ShowPlayer(); }});
//
// A task awaits its reply with PostAndWait (net/post_and_wait.h), which tells when to take PostAsync instead. Callers
// show no dialog when a request fails: ApiManager does.
#pragma once

#include "core/date_time.h"
#include "net/iapi.h"
#include "util/singleton_component.h"

namespace Manager {

class ApiManager : public SingletonComponent<ApiManager> {
 public:
  enum class [[nodiscard]] APIResult : int32_t {
    Failure,
    Success,
    Cancel,  // the request wasn't sent: the player has to return to the title or to download files first
    Retry,   // inside the client only
  };

  // Both send a request, and let the player try again if the connection fails; ApiManner names the exceptions.
  // before_title: the request must never stop the title screen, so a failed one counts as successful. retry_callback:
  // runs instead of a new attempt if "game/acceptServiceTerm" failed and the player tries again.
  void Post(ApiRecord send_api, Callback<> callback = {}, Callback<> failed_callback = {}, bool before_title = false,
            Callback<> retry_callback = {});
  Task<APIResult> PostAsync(ApiRecord send_api, bool before_title = false);

  void ShowConnecting(bool on);
  bool IsAPIConnecting() const;

  // The developers' clock. On development servers it takes the place of the server's.
  DateTime dev_set_time() const;  // DateTime::Min while it is off
  void SetDevSetTime(DateTime time);
  std::optional<DateTime> DeveloperTime() const;  // the developers' clock while it is in use
  bool dev_ignore_date_change_window = false;     // developers can go on playing when a new day begins

  static void Describe(Description& d);

 private:
  bool MayPost(const std::string& path);

  Ref<Object> connecting;                 // lies over the screen while a request is on its way
  DateTime _dev_set_time, _setting_time;  // the time that developers have set, and when they did so
};

}  // namespace Manager
