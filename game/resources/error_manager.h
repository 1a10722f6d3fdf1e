// ErrorManager: shows every message dialog and every failure. Screens build their dialogs with
// framework/windows/dialog.h.
#pragma once

#include <map>

#include "framework/windows/error_win_info.h"
#include "net/status.h"
#include "util/singleton_component.h"

class ErrorLog;
class ErrorWindow;
class Json;

namespace Manager {

class ErrorManager : public SingletonComponent<ErrorManager> {
 public:
  // Shows a dialog. Dialogs with the same error number become one, whose answer counts for all.
  void InstanceWindow(const ErrorWinInfo& info);
  void CheckAndStartWindow(const ErrorWinInfo& info);  // InstanceWindow without its log entry

  // Asks whether to try again. If the player refuses, cancel_func runs and the game returns to the title. cancel_func
  // also runs if the dialog closes without an answer.
  void UnaspectedError(Callback<> retry_func, std::string_view errNum, std::string_view description,
                       std::string_view win_title, Callback<> cancel_func = {});
  // Shows an error whose only button leads to the title or, if `home` is true, to Home.
  void FatalError(std::string_view errNum, std::string_view description, bool home,
                  const std::exception* exception = nullptr);
  void GoToTitle();
  static void GoHomeAnew();  // leads to Home's main screen, not to the one from which the player came
  // Shows the dialog or window for a status code with which the game server has refused a request.
  void CheckApiStatusCode(Status statusCode, const Json* json = nullptr);

  // ---- notices
  void OpenDownloadWin();  // there are files to download: gets their size, and asks the player
  void DataUpdateWin();    // tells that there are newer files, and leads home
  // Returns whether this limited campaign of the training ground is over, and tells the player so. 0 stands for no
  // campaign.
  bool CheckLimitStageEndWin(int campaignId);
  // Like CheckLimitStageEndWin, for the kitchen, whose list of an ingredient's sources leads to the campaign's stages.
  bool CheckLimitStageEndWinIngredientPlace(int campaignId);
  // Shows developers a line of text for this many seconds.
  void DisplayLog(const std::string& description, float displayTime);
  void DeleteLog(const ErrorLog& log);  // call it when the toast has faded out

  void CloseAllErrorWin();
  void ResetErrorWinOrder() { errorWinOrder = 0; }  // called at each change of scene

  // Removes and returns the records of all dialogs that were merged into the one with this error number, its own first.
  // ErrorWindow calls it as it closes.
  std::vector<ErrorWinInfo> TakeMerged(const std::string& errorNum);

 private:
  ErrorWindow& errorWindow();  // a new window, above all others
  ErrorLog& errorLog();        // a new toast, below the older ones

  int errorWinOrder = 0;
  std::map<std::string, std::vector<ErrorWinInfo>> fukusuu_test;  // by error number, while its dialog is open
  std::vector<Ref<ErrorLog>> logList;
};

}  // namespace Manager
