/*
 * Tells the player in a dialog that a feature isn't there yet, and logs each feature's name once
 * per run, however often it is asked for. Requests made by code only reach the log.
 */
#include "util/not_yet.h"

#include <mutex>
#include <set>

#include "core/log.h"
#include "framework/windows/dialog.h"

static bool IsFirstMention(std::string_view feature) {
  static std::mutex mutex;  // tables are built on worker threads
  static std::set<std::string> mentioned;
  const std::scoped_lock lock(mutex);
  return mentioned.emplace(feature).second;
}

void NotYet(std::string_view feature, Asked asked) {
  if (IsFirstMention(feature)) Log::Warning("not built yet: {}", feature);
  if (asked == Asked::ByCode) return;
  Dialog("準備中", "この先のページは、\nただいま執筆中です。\nどうぞお楽しみに！")
      .BlueTitle()
      .Button("閉じる", Dialog::pink)
      .ClosesWith(1)
      .OrTapBeside()
      .Show();
}
