/*
 * Builds the dialogs that several screens share and hands them to the ErrorManager. Each starts
 * from Notice or from a helper built on it, then changes captions, colours and functions, and goes
 * to Show last. The release conditions are put together from the tutorials that the player still
 * has to do, read at the moment the dialog opens.
 */
#include "util/dialogs.h"

#include "boot/tutorial/tutorial_util.h"
#include "data/data_manager.h"
#include "data/mahousha_info.h"
#include "engine/answer.h"
#include "home/home_scene_controller.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"

using Manager::CommonSE;

// The last step for a dialog: the info has to be complete by now.
static void Show(const ErrorWinInfo& info) { Manager::ErrorManager::Instance()->InstanceWindow(info); }

// A dialog that only tells something; whatever closes it runs func.
static ErrorWinInfo Notice(std::string_view text, std::function<void()> func = {}) {
  // closeFuncNo 1 stands for func1, so closing the dialog in another way does the same as its
  // first button. Callers that replace func1 later keep this.
  return {.func1 = std::move(func),
          .Button1Text = "OK",
          .Button1Color = WinButtonColor::pink,
          .WinTitleColor = WinTitleBackColor::blue,
          .wintext = std::string(text),
          .titleText = "確認",
          .closeFuncNo = 1,
          .IsCurtainActive = true};
}

// Changes only the look and the caption of the first button; func1 stays as it was.
static void SetCloseButton(ErrorWinInfo& info) {
  info.Button1Text = "閉じる";
  info.Button1TextColor = WinButtonTextColor::black;
  info.Button1Color = WinButtonColor::white;
}

static void SetSecondButton(ErrorWinInfo& info, std::string_view text, WinButtonColor colour,
                            std::function<void()> func) {
  info.Button2Text = text;
  // White text goes with pink, black with the other colours.
  info.Button2TextColor = colour == WinButtonColor::pink ? WinButtonTextColor::white : WinButtonTextColor::black;
  info.Button2Color = colour;
  info.func2 = std::move(func);
}

namespace WindowsUtil {

void ShowTPNotEnoughWin() {
  ErrorWinInfo info = Notice("TPが不足しています");
  info.WinTitleColor = WinTitleBackColor::pink;
  SetCloseButton(info);
  // Only this button leads to the recovery. func1 is empty here, so closing just dismisses the
  // dialog.
  SetSecondButton(info, "回復する", WinButtonColor::pink, [] { HomeSceneController::Instance()->TPPlusButton(); });
  Show(info);
}

void ShowTrainingAutoDoingNotMoveWin() {
  ErrorWinInfo info = Notice("自主練中のため育成画面に移動できません");
  SetCloseButton(info);
  Show(info);
}

// The way to Home is passed as the closing function, so the player gets there however the dialog
// is closed.
void ShowDataUpdateErrorWin() { Show(Notice("データが更新されました\nホームへ戻ります", Manager::ToScene("Home"))); }

Task<> ShowTrainingAutoReleasePopup() {
  // The dialog's function holds a copy of this signal and gives it on closing, which lets the wait
  // at the end go on.
  const Signal isClosed;
  ErrorWinInfo info =
      Notice("自主練が解放されました\n自主練は育成準備画面から確認できます", [isClosed] { isClosed.Give(); });
  SetCloseButton(info);
  Show(info);
  co_await isClosed;
}

}  // namespace WindowsUtil

namespace BuyWin {

static ErrorWinInfo Bought() {
  ErrorWinInfo info = Notice("購入完了しました");
  info.titleText = "購入完了";
  info.WinTitleColor = WinTitleBackColor::pink;
  return info;
}

void OpenBuyWin(std::function<void()> callback, bool hasWarningCode) {
  ErrorWinInfo info = Bought();
  // The purchase has succeeded in this case too, so only the title and the text change; the pink
  // title bar and the OK button stay.
  if (hasWarningCode) {
    info.titleText = "確認";
    info.wintext =
        "育成カードの所持数が上限に達しています\n受け取りきれなかった育成カードは\nプレゼントボックスに送信されます";
  }
  info.Button1SE = CommonSE::cancel;
  info.func1 = std::move(callback);
  Show(info);
}

// The common part of the two dialogs below. They differ in what closing does, which is nothing for
// the one with the mask, and in whether the second button is masked.
static void OpenWithPhonograph(std::function<void()> close, std::function<void()> goToPhonograph, bool hasMask) {
  ErrorWinInfo info = Bought();
  SetCloseButton(info);
  info.func1 = std::move(close);
  SetSecondButton(info, "蓄声機へ", WinButtonColor::orange, std::move(goToPhonograph));
  info.showButton2Mask = hasMask;
  Show(info);
}

void OpenBuyWinGoToPhonograph(std::function<void()> func1, std::function<void()> func2) {
  OpenWithPhonograph(std::move(func1), std::move(func2), false);
}
void OpenBuyWinGoToPhonographWithGrayOut(std::function<void()> callback, bool hasMask) {
  OpenWithPhonograph({}, std::move(callback), hasMask);
}

}  // namespace BuyWin

void CampaignConfirmWin::OpenCampaignEndWin(std::function<void()> callback) {
  Show(Notice("キャンペーン期間は終了しました", std::move(callback)));
}

namespace ReleaseConditionWin {

using enum TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

// The text opens a colour tag after the feature's name and doesn't close it. Each `conditions`
// must therefore contain the closing tag, at the point where the coloured part ends.
static ErrorWinInfo Conditions(std::string_view feature, std::string_view conditions) {
  ErrorWinInfo info = Notice(fmt::format(
      "{}\n\n<color=#ff1568>この機能を解放するためには\n下記の条件を満たす必要があります{}", feature, conditions));
  info.titleText = "解放条件";
  SetCloseButton(info);
  return info;
}

// For dialogs with a close button alone. One that needs a second button calls Conditions itself
// and adds it before Show.
static void Open(std::string_view feature, std::string_view conditions, bool isCurtainActive = true) {
  ErrorWinInfo info = Conditions(feature, conditions);
  info.IsCurtainActive = isCurtainActive;
  Show(info);
}

void OpenPhonographConditionWin() { Open("蓄声機機能", "\n\n</color>魔法舎で\n「蓄声機」チュートリアルを行う"); }
void OpenCardGrowConfirmWin() { Open("育成カード成長機能", "</color>\n「育成」チュートリアルを行う", false); }
void OpenMiniConfirmWin() { Open("覚醒キャラパーティ", "</color>\n\n鍛錬場の「訓練」チュートリアルを行う　"); }

// isOpen means that the player still has to do this, not that the feature is available.
struct Condition {
  bool isOpen;
  std::string_view text;
};

// Those that are still open, a line each.
static std::string Lines(std::initializer_list<Condition> conditions) {
  // The line break goes before an entry and only if there is one already. If just the second of
  // two is open, the result is its text without an empty line above; if none is open, it is empty.
  std::string lines;
  for (const Condition& condition : conditions)
    if (condition.isOpen) lines.append(lines.empty() ? "" : "\n").append(condition.text);
  return lines;
}

// `mission` decides which tutorial the second line depends on, while its text stays the same:
// cooking asks for Mission, the magical house for PreMission.
static std::string TrainingAnd(TutorialUtil::KobetsuType mission) {
  return "</color>\n\n" + Lines({{NeedKobetsuTutorial(Ikusei), "「育成」チュートリアルを行う"},
                                 {NeedKobetsuTutorial(mission), "鍛錬場の「訓練」チュートリアルを行う"}});
}

void OpenCookConfirmWin() { Open("料理機能", TrainingAnd(Mission), false); }
void OpenMagicalHouseConfirmWin() { Open("魔法舎機能", TrainingAnd(PreMission), false); }

void OpenItemSynthesisConfirmWin() {
  // The reference is taken without a check, so mahousha_info has to be there before this dialog is
  // opened.
  const Manager::MahoushaInfo& house = *Manager::DataManager::Instance()->mahousha_info;
  const std::string lines =
      Lines({{NeedKobetsuTutorial(Ikusei), "･｢育成｣チュートリアルを行う"},
             {NeedKobetsuTutorial(Mission), "･鍛錬場の「訓練」チュートリアルを行う"},
             {house.tutorial_status != Manager::MagicalHouseTutorial::Finish, "･｢魔法舎｣チュートリアルを行う"},
             {house.indoor_training_tutorial_status != Manager::IndoorTrainingTutorialStatus::Finish,
              "･｢室内修行場｣チュートリアルを行う"}});
  ErrorWinInfo info =
      Conditions("アイテム合成機能", "\nホーム画面から各機能に移動して完了してください</color>\n\n" + lines);
  SetSecondButton(info, "ホームへ", WinButtonColor::orange, Manager::ToScene("Home"));
  info.Button2SE = CommonSE::enter;
  Show(info);
}

}  // namespace ReleaseConditionWin
