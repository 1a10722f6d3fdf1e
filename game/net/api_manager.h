// ApiManager: the way to the game server. Requests don't wait for each other, and none is lost: once it is sent, its
// reply reaches the data store even if whoever asked is gone.
//
//   ApiManager::Instance()->Post(AccountDeleteAPI(), [] { SceneManager::Instance()->LoadScene("Title"); });
//
//   const auto search = std::make_shared<WelcomeCodeSearchAPI>(code);
//   if (co_await ApiManager::Instance()->PostAsync(search) == ApiManager::APIResult::Success) Show(search->player);
//
// The player is told of every failure here; screens show nothing of their own. A screen that may close before the reply
// comes awaits it: its tasks end with it, while Post's actions run in any case.
#pragma once

#include "core/date_time.h"
#include "framework/singleton_component.h"
#include "net/iapi.h"

namespace Manager {

class ApiManager : public SingletonComponent<ApiManager> {
 public:
  using Action = std::function<void()>;
  enum class APIResult : int32_t {
    Failure,
    Success,
    Cancel,  // it wasn't sent: the player has to return to the title or to download files first
    Retry,   // inside the client only
  };

  // before_title: nothing may stop the title screen, so what fails counts as done.
  // retry_callback: how the screen of "game/acceptServiceTerm" tries again.
  void Post(ApiRecord send_api, Action callback = {}, Action failed_callback = {}, bool before_title = false,
            Action retry_callback = {});
  Task<APIResult> PostAsync(ApiRecord send_api, bool before_title = false);

  static bool CheckTaskShowApi(std::string_view api_name);  // popups in its reply are shown at once

  void ShowConnecting(bool on);
  bool IsAPIConnecting() const;

  // The developers' clock. On development servers it takes the place of the server's.
  DateTime dev_set_time() const;  // Min while it is off
  void SetDevSetTime(DateTime time);
  std::optional<DateTime> DeveloperTime() const;  // while it counts
  bool dev_ignore_date_change_window = false;     // a new day doesn't lead to the title

  static void Describe(Description& d);

 private:
  bool MayPost(const std::string& path);

  Ref<Object> connecting;  // lies over the screen while a request is on its way
  DateTime _dev_set_time, _setting_time;
};

}  // namespace Manager
