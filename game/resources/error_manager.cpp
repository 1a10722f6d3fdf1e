/*
 * Turns dialog descriptions into windows on the overlay and keeps track of those that share an
 * error number. Notices, retry questions and fatal errors all end in CheckAndStartWindow, which
 * either opens a window or adds the record to one that is already open. When a window closes,
 * TakeMerged hands over the collected records and frees the number for a new window.
 */
#include "resources/error_manager.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "engine/templates/templates.h"
#include "framework/windows/dialog.h"
#include "framework/windows/error_window.h"
#include "resources/scene_manager.h"
#include "util/platform/device.h"

namespace Manager {

static const KnownComponent<ErrorManager> knownErrorManager;

// Sorting order of the first window. Each further one gets the next number, 4001, 4002 and so on,
// until ResetErrorWinOrder starts again at 4000.
constexpr int firstOrder = 4000;

void ErrorManager::InstanceWindow(const ErrorWinInfo& info) {
  Debug::LogFormat("InstanceWindow : {}", info.titleText);
  Debug::Log(info.wintext);
  CheckAndStartWindow(info);
}

void ErrorManager::CheckAndStartWindow(const ErrorWinInfo& info) {
  const auto open = fukusuu_test.find(info.errorNum);
  // The window for this number is already open, so the record only joins its list and no second
  // window appears.
  if (open != fukusuu_test.end()) return open->second.push_back(info);
  ErrorWindow& window = errorWindow();
  // Dialogs without an error number are never recorded, so each opens its own window. The record
  // is made after the window, so if creating the window throws, no entry is left to swallow later
  // dialogs with this number.
  if (!info.errorNum.empty()) fukusuu_test[info.errorNum] = {info};
  window.SetWindow(info);
}

ErrorWindow& ErrorManager::errorWindow() {
  ErrorWindow& window = Instantiate<ErrorWindow>(&World::Current().Overlay());
  window.SetSortingOrder(firstOrder + errorWinOrder++);
  window.Initialize();
  return window;
}

std::vector<ErrorWinInfo> ErrorManager::TakeMerged(const std::string& errorNum) {
  // Extracting also removes the entry. If it stayed, later errors with this number would join a
  // closed window and never be seen. An unknown or empty number gives an empty list.
  const auto entry = fukusuu_test.extract(errorNum);
  return entry ? std::move(entry.mapped()) : std::vector<ErrorWinInfo>();
}

void ErrorManager::CloseAllErrorWin() {
  StopAll();  // cancels dialogs that are still waiting for their turn
  for (ErrorWindow* window : World::Current().Overlay().GetAllInChildren<ErrorWindow>()) window->StrictClose();
}

// ---- failures

void ErrorManager::UnaspectedError(Callback<> retry_func, std::string_view errNum, std::string_view description,
                                   std::string_view win_title, Callback<> cancel_func) {
  Debug::LogWarningFormat("UnaspectedError {} {}", errNum, description);
  // Captures a copy of cancel_func, because the original is moved into funcUnanswered below.
  const auto cancel = [this, cancel_func] {
    cancel_func();
    GoToTitle();
  };
  // Cancel is the first button, so the back key or a tap beside the dialog also leads to the
  // title.
  ErrorWinInfo info = Dialog(win_title, description)
                          .Code(errNum)
                          .Button("キャンセル", Dialog::blue, {*this, cancel})
                          .Button("リトライ", Dialog::pink, std::move(retry_func))
                          .ClosesWith(1)
                          .OrTapBeside()
                          .Info();
  info.funcUnanswered = std::move(cancel_func);
  CheckAndStartWindow(info);
}

void ErrorManager::FatalError(std::string_view errNum, std::string_view description, bool home,
                              const std::exception* exception) {
  Debug::LogErrorFormat("Fatal Error{}   {}", description, errNum);
  // The exception goes both to the log and to the device's report. Without one, only the log line
  // above is written.
  if (exception) {
    Debug::LogException(*exception);
    Device().ReportException(*exception);
  }
  CheckAndStartWindow(
      Dialog("エラー", description.empty() ? "エラーが発生しました。" : description)
          .Code(errNum)
          .Button(home ? "OK" : "タイトルへ", home ? Dialog::pink : Dialog::blue, home ? GoHomeAnew : ToScene("Title"))
          .Info());
}

void ErrorManager::GoToTitle() { SceneManager::Instance()->LoadScene("Title"); }

void ErrorManager::GoHomeAnew() {
  // Must come before the scene loads, so that Home finds the reset screen name.
  Store().homeScreenDisplayInfo->ResetScreenName();
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace Manager
