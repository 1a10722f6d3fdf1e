// What happens as the game's day changes, and as the app leaves and returns.

#include "data/data_manager.h"
#include "data/friend_info.h"
#include "data/game_data.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "util/environment.h"

namespace Manager {

// The time of a check is only kept when a day has begun, or when there was none yet.
bool SceneManager::CheckDate() {
  using namespace GameData;
  const DateTime now = DataManager::Instance()->GetAcutalServerTime();
  const std::string day = now.ToText("dd");
  const bool isFirst = lastCheckTimeHour == noSetLastCheckTimeHour;
  const bool isNewDay =
      now.Hour() >= gameUpdateTimeHour && (lastCheckTimeHour < gameUpdateTimeHour || lastCheckTimeDay != day);
  if (!isFirst && !isNewDay) return false;
  lastCheckTimeHour = now.Hour();
  lastCheckTimeDay = day;
  if (isFirst) return false;
  if (!Util::IsDevelopmentEnvironment() || !ApiManager::Instance()->dev_ignore_date_change_window) return true;
  Debug::LogWarning("日付変わったが日付変更チェック不要なのでスキップ");
  return false;
}

bool SceneManager::DateChangeCheck() {
  if (!CheckDate()) return false;
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.titleText = "確認";
  info.wintext = "日付が変わりました\nタイトルへ戻ります";
  info.Button1Text = "タイトルへ";
  info.Button1Color = WinButtonColor::pink;
  info.func1 = [this] {
    state = Fasing::Ready;  // whatever change is on its way
    LoadScene("Title");
  };
  info.closeFuncNo = 1;
  ErrorManager::Instance()->InstanceWindow(info);
  return true;
}

// In these the player shall come to an end first.
bool SceneManager::IsDateChangeCheckScene() const {
  return actualScene != "Ikusei" && actualScene != "Mission" && actualScene != "AF2026MainGame";
}

void SceneManager::OnAppPause(bool paused) {
  if (paused) return SendPendingEdits();
  if (IsDateChangeCheckScene()) DateChangeCheck();
}

void SceneManager::SendPendingEdits() { DataManager::Instance()->FriendInfo->UpdateFriendApi({}, false); }

}  // namespace Manager
