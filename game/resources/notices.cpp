// The notices that several screens need.

#include "data/data_manager.h"
#include "data/forging/stage_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/templates/templates.h"
#include "framework/windows/dialog.h"
#include "framework/windows/error_log.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "resources/request_of.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

namespace Manager {

// ---- files to fetch

static void AskToDownload(float megabytes) {
  // Tutorial values 0 and 1 count as the first download, 2 and above as a later one. That decides
  // the title, whether the dialog can be skipped, and whether a tap beside it closes it.
  constexpr int hasFiles = 2;
  const bool isFirst = TutorialUtil::TutorialValue() < hasFiles;
  // All files are there from a former player of this device.
  if (isFirst && ResourceManager::Instance()->GetDownloadFileCount() == 0)
    return SceneManager::Instance()->LoadScene("Download");
  const std::string text = fmt::format(
      "追加のデータがあります（約<color=#ff1568>{:.2f}</color>MB）\nダウンロードしてもよろしいですか？\n\n"
      "<color=#ff1568>※wifi環境でのダウンロードを推奨します。</color>",
      megabytes);
  Dialog(isFirst ? "初回ダウンロード" : "確認", text)
      .BlueTitle()
      .Button("タイトルへ", Dialog::blue, ToScene("Title"))
      .Button("OK", Dialog::pink, ToScene("Download"))
      .ClosesWith(1)
      .OrTapBeside(!isFirst)  // players who have just read the prologue are still tapping
      .Show();
}

// Several requests that are refused together lead to one dialog.
void ErrorManager::OpenDownloadWin() {
  // The request is renewed for the post and again for the file list, so a second call at either
  // stage replaces the callback that is still pending. The lambda may hold a reference, because
  // RequestOf keeps the request in a component that lives as long as the object.
  LatestRequest& request = RequestOf<ErrorManager>(object);
  const auto loadList = [&request] { ResourceManager::Instance()->LoadFileList({request.Renew(), AskToDownload}); };
  ApiManager::Instance()->Post(TitleAPI(), {request.Renew(), loadList});
}

void ErrorManager::DataUpdateWin() {
  Dialog::Alert("確認", "更新データがあります\nホームへ戻ります", ToScene("Home")).Show();
}

// ---- limited campaigns of the training ground

static void LeaveCampaign() {
  // Both records are reset before the change begins, so that Home already finds them cleared.
  Store().homeScreenDisplayInfo->ResetMissionScreen();
  Store().homeScreenDisplayInfo->ResetScreenName();
  SceneManager::Instance()->LoadScene("Home");
}

// The caller prepares the text, and the button is added here. While the campaign runs, the dialog
// is dropped unshown and the result is false; true means that the player is being sent Home.
static bool ShowIfOver(int campaignId, Dialog dialog) {
  if (!Store().forgingLimitedCampaignTable->IsEndEvent(campaignId)) return false;
  dialog.Button("OK", Dialog::pink, LeaveCampaign).ClosesWith(1).Show();
  return true;
}

bool ErrorManager::CheckLimitStageEndWin(int campaignId) {
  return ShowIfOver(campaignId, Dialog("確認", "\n開催期間は終了しました\nホームへ戻ります\n").BlueTitle());
}

bool ErrorManager::CheckLimitStageEndWinIngredientPlace(int campaignId) {
  return ShowIfOver(campaignId, Dialog("確認", "\n本ステージは終了しました\nホームへ戻ります\n").OrTapBeside());
}

// ---- for developers

void ErrorManager::DisplayLog(const std::string& description, float displayTime) {
  // errorLog() adds a line each time it is called, so it must stay behind this check.
  if (Util::IsDebug()) errorLog().SetWindow(description, displayTime);
}

// Compares addresses, not contents. A line that isn't in the list changes nothing.
void ErrorManager::DeleteLog(const ErrorLog& log) { std::erase(logList, &log); }

// Adds a new line with each call, rather than returning an existing one. The older lines first
// move up by 60 to make room: after three calls the oldest stands 120 above its first place. The
// loop uses every entry unchecked, so a line has to leave the list through DeleteLog before it is
// destroyed.
ErrorLog& ErrorManager::errorLog() {
  constexpr float lineHeight = 60;
  for (const auto& line : logList) line->object.SetLocalPosition(line->object.LocalPosition() + Vec3{0, lineHeight, 0});
  ErrorLog& line = Instantiate<ErrorLog>(&object);
  logList.emplace_back(line);
  return line;
}

}  // namespace Manager
