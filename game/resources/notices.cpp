// The notices that several screens need.

#include "boot/tutorial/tutorial_util.h"
#include "data/data_manager.h"
#include "data/home_screen_display_info.h"
#include "engine/templates/templates.h"
#include "forging/forging_limited_campaign_table.h"
#include "framework/error_log.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/environment.h"

namespace Manager {

// ---- files to fetch

void ErrorManager::OpenDownloadWin() {
  ApiManager::Instance()->Post(TitleAPI(), [this] {
    ResourceManager::Instance()->LoadFileList([this](float megabytes) { AskToDownload(megabytes); });
  });
}

void ErrorManager::AskToDownload(float megabytes) {
  constexpr int hasFiles = 2;
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.titleText = TutorialUtil::TutorialValue() < hasFiles ? "初回ダウンロード" : "確認";
  info.WinTitleColor = WinTitleBackColor::blue;
  info.wintext = fmt::format(
      "追加のデータがあります（約<color=#ff1568>{:.2f}</color>MB)\nダウンロードしてもよろしいですか？\n\n"
      "<color=#ff1568>※wifi環境でのダウンロードを推奨します。</color>",
      megabytes);
  info.Button1Text = "タイトルへ";
  info.func1 = ToScene("Title");
  info.Button2Text = "OK";
  info.func2 = ToScene("Download");
  info.closeFuncNo = 1;
  InstanceWindow(info);
}

void ErrorManager::DataUpdateWin() {
  InstanceWindow({.func1 = ToScene("Home"),
                  .Button1Text = "OK",
                  .Button1Color = WinButtonColor::pink,
                  .wintext = "更新データがあります\nホームへ戻ります",
                  .titleText = "確認",
                  .closeFuncNo = 1});
}

// ---- limited campaigns of the training ground

static bool TellIfOver(int campaignId, ErrorWinInfo info) {
  if (!DataManager::Instance()->forgingLimitedCampaignTable->IsEndEvent(campaignId)) return false;
  info.titleText = "確認";
  info.Button1Text = "OK";
  info.Button1Color = WinButtonColor::pink;
  info.closeFuncNo = 1;
  info.func1 = [] {
    DataManager& data = *DataManager::Instance();
    data.CleanForgingLimitedStageInfo();
    data.homeScreenDisplayInfo->ResetMissionScreen();
    data.homeScreenDisplayInfo->ResetScreenName();
    SceneManager::Instance()->LoadScene("Home");
  };
  ErrorManager::Instance()->InstanceWindow(info);
  return true;
}

bool ErrorManager::CheckLimitStageEndWin(int campaignId) {
  return TellIfOver(
      campaignId < 1 ? DataManager::Instance()->ForgingLimitedCampaignId : campaignId,
      {.WinTitleColor = WinTitleBackColor::blue, .wintext = "\n開催期間は終了しました\nホームへ戻ります\n"});
}

bool ErrorManager::CheckLimitStageEndWinIngredientPlace(int campaignId) {
  return TellIfOver(campaignId, {.wintext = "\n本ステージは終了しました\nホームへ戻ります\n", .IsCurtainActive = true});
}

// ---- for developers

void ErrorManager::DisplayLog(const std::string& description, float displayTime) {
  if (Util::IsDebug()) errorLog().SetWindow(description, displayTime);
}

ErrorLog& ErrorManager::errorLog() {
  constexpr float lineHeight = 60;
  std::erase(logList, Ref<ErrorLog>());
  for (const auto& line : logList) line->object.SetLocalPosition(line->object.LocalPosition() + Vec3{0, lineHeight, 0});
  ErrorLog& line = Instantiate<ErrorLog>(&object);
  logList.emplace_back(line);
  return line;
}

}  // namespace Manager
