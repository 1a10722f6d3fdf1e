/*
 * Holds what the debug windows share: emptying themselves on opening, looking up names and posting
 * cheats. CheckIDAndPost takes the whole path: it waits for the master data, looks up the name,
 * lets the window build the cheat and hands it to Post, which replaces the pending text by the
 * outcome.
 */
#include "boot/debug/menu/debug_window.h"

#include "core/log.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"

using namespace Manager;

namespace Title {

bool HasUser() {
  const bool isThere = !Util::Did().empty();
  if (!isThere) ErrorManager::Instance()->DisplayLog("先に「ユーザー」で新しく作成してください", 5);
  return isThere;
}

void ActionCheckedMstData(Callback<> callback) {
  DataManager& store = Store();
  // With the data at hand the callback runs before this function returns; otherwise it is handed
  // to the loader.
  if (store.end_loadMasterData) return callback();
  if (Util::Did().empty()) return Log::Info("Debug用データ取得失敗:ユーザー作成前");
  store.LoadMasterData(std::move(callback));
}

void DebugWindow::Open() {
  // Empties the window before it is shown, so that nothing typed last time appears.
  Clear();
  object.SetActive(true);
}

void DebugWindow::Close() { object.SetActive(false); }

std::optional<int> DebugWindow::NumberIn(const InputField& input) { return Strings::ToInt(input.GetText()); }

void DebugWindow::ReflectionToIDName(Text& refText, std::string_view id, NameOf nameOf) {
  const std::optional<int> number = Strings::ToInt(id);
  if (!number) return;
  ActionCheckedMstData({refText, [&refText, number, nameOf] {
                          const std::string name = nameOf(*number);
                          refText.SetText(name.empty() ? "存在しません" : name);
                        }});
}

void DebugWindow::Post(Text& resultText, const Cheat& cheat) {
  if (!Util::IsDebug()) return;
  resultText.SetText(pendingResult);
  // Puts each outcome into words before the request goes out, because `cheat` is only a reference
  // and may be gone when the reply arrives.
  const auto report = [&](std::string_view outcome) {
    return Callback<>(resultText, [&resultText, text = fmt::format("{} <color=#ff0000>{}</color>", cheat.lead,
                                                                   outcome)] { resultText.SetText(text); });
  };
  ApiManager::Instance()->Post(cheat.record, report("成功"), report("失敗"));
}

void DebugWindow::CheckIDAndPost(int id, Text& resultText, NameOf nameOf,
                                 std::function<Cheat(const std::string& name)> make) {
  if (!Util::IsDebug()) return;
  resultText.SetText(pendingResult);
  ActionCheckedMstData({*this, [=, this, &resultText] {
                          const std::string name = nameOf(id);
                          // Post sets the pending text once more and then the outcome.
                          if (!name.empty()) return Post(resultText, make(name));
                          resultText.SetText("追加失敗:IDの指定がないか、入力したIDが存在しません");
                        }});
}

void DebugWindow::Describe(Description& d) { d.Members<&DebugWindow::Close>(); }

}  // namespace Title
