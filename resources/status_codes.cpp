/*
 * Shows a server error in a window whose button leads to the title.
 */
#include "resources/error_manager.h"
#include "util/environment.h"
#include "util/json_extension.h"

namespace Manager {

// Stays empty if there is no "debug" part or no "message" in it, which makes the caller use its
// general text.
static std::string DebugMessage(const Json& json) {
  Json debug;
  std::string message;
  if (JsonExtension::TryGetJsonData(json, "debug", debug)) JsonExtension::TryGetString(debug, "message", message);
  return message;
}

void ErrorManager::CheckApiStatusCode(int statusCode, const Json* json) {
  Debug::LogErrorFormat("サーバーAPI Error 発生{}", statusCode);
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.errorNum = std::to_string(statusCode);
  // Details from the server appear only in debug mode; the code itself is passed on in either
  // case.
  if (json && Util::IsDebug()) info.wintext = DebugMessage(*json);
  if (info.wintext.empty()) info.wintext = "サーバーエラーが発生しました。";
  info.Button1Text = "タイトルへ";
  info.Button1Color = WinButtonColor::pink;
  info.func1 = [this] { GoToTitle(); };
  InstanceWindow(info);
}

}  // namespace Manager
