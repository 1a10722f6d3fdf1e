#include "events/devereru_util.h"

#include "resources/scene_manager.h"
#include "util/settings.h"

namespace DevereruUtil {

void DeleteLocalSaveData() {
  Util::Delete(Util::PPKeys::DuoBattleSaveData);
  Util::Delete(Util::PPKeys::DuoBattleLotterySaveData);
  Util::Save();
}

ErrorWinInfo DevereruStatusErrorInfo() {
  DeleteLocalSaveData();
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.titleText = "確認";
  info.wintext =
      "デュオバトルが正常に完了できませんでした。\r\nステータス更新のためタイトルへ戻ります。\r\n"
      "※報酬の獲得は正常に行われます\r\n";
  info.Button1Text = "タイトルへ";
  info.Button1Color = WinButtonColor::pink;
  info.func1 = Manager::ToScene("Title");
  return info;
}

}  // namespace DevereruUtil
