#include "data/data_manager.h"
#include "data/game_data.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "util/environment.h"

namespace Manager {

static bool IsNewDay() {
  const DateTime now = DataManager::Instance()->GetAcutalServerTime();
  const std::string day = now.ToText("dd");
  const bool isFirst = GameData::lastCheckTimeHour == GameData::noSetLastCheckTimeHour;
  const bool isNewDay =
      now.Hour() >= GameData::gameUpdateTimeHour &&
      (GameData::lastCheckTimeHour < GameData::gameUpdateTimeHour || GameData::lastCheckTimeDay != day);
  if (isFirst || isNewDay) {
    GameData::lastCheckTimeHour = now.Hour();
    GameData::lastCheckTimeDay = day;
  }
  return isNewDay && !isFirst;
}

bool SceneManager::DateChangeCheck() {
  if (!IsNewDay()) return false;
  const auto& api = ApiManager::Instance();
  if (Util::IsDevelopmentEnvironment() && api && api->dev_ignore_date_change_window) {
    Debug::LogWarning("日付変わったが日付変更チェック不要なのでスキップ");
    return false;
  }
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.titleText = "確認";
  info.wintext = "日付が変わりました\nタイトルへ戻ります";
  info.Button1Text = "タイトルへ";
  info.Button1Color = WinButtonColor::pink;
  info.func1 = [this] { LoadScene("Title"); };
  info.closeFuncNo = 1;
  ErrorManager::Instance()->InstanceWindow(info);
  return true;
}

}  // namespace Manager
