/*
 * Deletes the saves of a duo battle and builds the dialog for one that couldn't be finished, which
 * leads back to the title.
 */
#include "events/devereru_util.h"

#include "framework/windows/dialog.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/storage/settings.h"

namespace DevereruUtil {

void DeleteLocalSaveData() {
  Util::Delete(Util::PPKeys::DuoBattleSaveData);
  Util::Delete(Util::PPKeys::DuoBattleLotterySaveData);
  Util::Save();
}

ErrorWinInfo DevereruStatusErrorInfo() {
  // The saves go before the dialog is shown, so they are deleted even if the player never presses
  // its button.
  DeleteLocalSaveData();
  return Dialog("確認",
                "デュオバトルが正常に完了できませんでした。\r\nステータス更新のためタイトルへ戻ります。\r\n"
                "※報酬の獲得は正常に行われます\r\n")
      .Button("タイトルへ", Dialog::pink, Manager::ToScene("Title"))
      .Info();
}

}  // namespace DevereruUtil

ErrorWinInfo Features::DuoBattleFailure() { return DevereruUtil::DevereruStatusErrorInfo(); }
