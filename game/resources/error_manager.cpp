#include "resources/error_manager.h"

#include "engine/templates/templates.h"
#include "framework/error_window.h"
#include "resources/scene_manager.h"
#include "util/device.h"

namespace Manager {

static const KnownComponent<ErrorManager> known;

constexpr int firstOrder = 4000;

void ErrorManager::InstanceWindow(const ErrorWinInfo& info) {
  Debug::LogFormat("InstanceWindow : {}", info.titleText);
  Debug::Log(info.wintext);
  CheckAndStartWindow(info);
}

void ErrorManager::CheckAndStartWindow(const ErrorWinInfo& info) {
  const auto open = fukusuu_test.find(info.errorNum);
  if (open != fukusuu_test.end()) return open->second.push_back(info);
  ErrorWindow& window = errorWindow();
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
  const auto entry = fukusuu_test.extract(errorNum);
  return entry ? std::move(entry.mapped()) : std::vector<ErrorWinInfo>();
}

void ErrorManager::CloseAllErrorWin() {
  for (ErrorWindow* window : World::Current().Overlay().GetAllInChildren<ErrorWindow>()) window->StrictClose();
}

// ---- failures

void ErrorManager::UnaspectedError(std::function<void()> retry_func, std::string_view errNum,
                                   std::string_view description, std::string_view win_title,
                                   std::function<void()> cancel_func) {
  Debug::LogWarningFormat("UnaspectedError {} {}", errNum, description);
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.errorNum = errNum;
  info.titleText = win_title;
  info.wintext = description;
  info.Button1Text = "キャンセル";
  info.func1 = [this, cancel_func] {
    if (cancel_func) cancel_func();
    GoToTitle();
  };
  info.Button2Text = "リトライ";
  info.func2 = std::move(retry_func);
  info.closeFuncNo = 1;
  CheckAndStartWindow(info);
}

void ErrorManager::FatalError(std::string_view errNum, std::string_view description, bool home,
                              const std::exception* exception) {
  Debug::LogErrorFormat("Fatal Error{}   {}", description, errNum);
  if (exception) {
    Debug::LogException(*exception);
    Device().ReportException(*exception);
  }
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.errorNum = errNum;
  info.wintext = description.empty() ? "エラーが発生しました。" : description;
  info.Button1Text = home ? "OK" : "タイトルへ";
  info.Button1Color = home ? WinButtonColor::pink : WinButtonColor::blue;
  info.func1 = ToScene(home ? "Home" : "Title");
  CheckAndStartWindow(info);
}

void ErrorManager::GoToTitle() { SceneManager::Instance()->LoadScene("Title"); }

}  // namespace Manager
