#include "framework/not_yet.h"

#include <mutex>
#include <set>

#include "core/log.h"
#include "resources/error_manager.h"

static bool IsFirstMention(std::string_view feature) {
  static std::mutex mutex;  // tables are built on worker threads
  static std::set<std::string> mentioned;
  const std::scoped_lock lock(mutex);
  return mentioned.emplace(feature).second;
}

void NotYet(std::string_view feature, Asked asked) {
  if (IsFirstMention(feature)) Log::Warning("not built yet: {}", feature);
  if (asked == Asked::ByCode) return;
  Manager::ErrorManager::Instance()->InstanceWindow(
      {.Button1Text = "閉じる",
       .Button1Color = WinButtonColor::pink,
       .WinTitleColor = WinTitleBackColor::blue,
       .wintext = "この先のページは、\nただいま執筆中です。\nどうぞお楽しみに！",
       .titleText = "準備中",
       .closeFuncNo = 1,
       .IsCurtainActive = true});
}
