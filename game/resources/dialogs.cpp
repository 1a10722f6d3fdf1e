/*
 * Builds the ready-made dialogs for missing stamina, automatic training, purchases, ended
 * campaigns and locked features. They all start from Notice, which makes the first button the
 * answer for the back key and a tap beside the dialog, so the order of the Button calls matters.
 * The dialogs for locked features go through Conditions, which wraps a feature's name and its
 * conditions in common text. Where conditions depend on the player's progress, Lines picks those
 * that are still unmet.
 */
#include "resources/dialogs.h"

#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "framework/windows/dialog.h"
#include "resources/scene_manager.h"
#include "util/features.h"

using Manager::CommonSE;

// A dialog whose first button is also pressed by the back key and by a tap beside it.
static Dialog Notice(std::string_view text, std::string_view title = "確認") {
  return Dialog(title, text).ClosesWith(1).OrTapBeside();
}

namespace WindowsUtil {

void ShowTPNotEnoughWin() {
  // The harmless button comes first, so a tap beside the dialog closes it and doesn't open the
  // recovery.
  Notice("TPが不足しています")
      .Button("閉じる", Dialog::white)
      .Button("回復する", Dialog::pink, Features::OpenStaminaRecovery)
      .Show();
}

void ShowTrainingAutoDoingNotMoveWin() {
  auto& training = Manager::GameData::trainingAutoHomeInfo;
  // Brings the state up to date first, as training may have finished since the last update.
  // Otherwise the dialog could say that it is still going on.
  training->UpdateByTime();
  Notice(training->state == TrainingAutoHomeInfo::TrainingAutoState::Complete
             ? "自主練は完了しています\n結果をご確認ください"
             : "自主練中のため育成画面に移動できません")
      .BlueTitle()
      .Button("閉じる", Dialog::white)
      .Show();
}

void ShowDataUpdateErrorWin() {
  Notice("データが更新されました\nホームへ戻ります")
      .BlueTitle()
      .Button("OK", Dialog::pink, Manager::ToScene("Home"))
      .Show();
}

Task<> ShowTrainingAutoReleasePopup() {
  co_await Notice("自主練が解放されました\n自主練は育成準備画面から確認できます")
      .BlueTitle()
      .Button("閉じる", Dialog::white)
      .Ask();
}

}  // namespace WindowsUtil

namespace BuyWin {

static Dialog Bought() { return Notice("購入完了しました", "購入完了"); }

// The callback runs in both cases, since only the text and the title depend on hasWarningCode. The
// warning keeps Notice's default title.
void OpenBuyWin(Callback<> callback, bool hasWarningCode) {
  constexpr std::string_view overflow =
      "育成カードの所持数が上限に達しています\n受け取りきれなかった育成カードは\nプレゼントボックスに送信されます";
  (hasWarningCode ? Notice(overflow) : Bought())
      .Button("OK", Dialog::pink, std::move(callback))
      .Sound(CommonSE::cancel)
      .Show();
}

// The close button is first, so the back key and a tap beside the dialog run `close`, not the way
// to the phonograph.
static void OpenWithPhonograph(Callback<> close, Callback<> goToPhonograph, bool hasMask) {
  Bought()
      .Button("閉じる", Dialog::white, std::move(close))
      .Button("蓄声機へ", Dialog::orange, std::move(goToPhonograph))
      .Masked(hasMask)
      .Show();
}

void OpenBuyWinGoToPhonograph(Callback<> func1, Callback<> func2) {
  OpenWithPhonograph(std::move(func1), std::move(func2), false);
}
void OpenBuyWinGoToPhonographWithGrayOut(Callback<> callback, bool hasMask) {
  // The empty callback means that closing this dialog has no further effect for the caller.
  OpenWithPhonograph({}, std::move(callback), hasMask);
}

}  // namespace BuyWin

void CampaignConfirmWin::OpenCampaignEndWin(Callback<> callback) {
  Notice("キャンペーン期間は終了しました").BlueTitle().Button("OK", Dialog::pink, std::move(callback)).Show();
}

namespace ReleaseConditionWin {

using enum TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

// The text brings its own line breaks and closes its own size tag, so callers can append it to a
// condition as it is.
std::string WayToTraining() {
  return NeedKobetsuTutorial(Ikusei)
             ? "\n\n<size=24>ホームの「育成」を押すと\n2回目の育成といっしょにはじまります</size>"
             : "";
}

// Opens a colour tag that it doesn't close: each `conditions` text must contain "</color>", and
// what stands before that tag is still coloured. The returned dialog already has its close button,
// so buttons added later come after it.
static Dialog Conditions(std::string_view feature, std::string_view conditions) {
  const std::string text = fmt::format(
      "{}\n\n<color=#ff1568>この機能を解放するためには\n下記の条件を満たす必要があります{}", feature, conditions);
  return Notice(text, "解放条件").BlueTitle().Button("閉じる", Dialog::white);
}

static void Open(std::string_view feature, std::string_view conditions, bool closesByTapBeside = true) {
  // Overrides the OrTapBeside that Notice has already set, so that some of these dialogs can
  // refuse a tap beside them.
  Conditions(feature, conditions).OrTapBeside(closesByTapBeside).Show();
}

void OpenPhonographConditionWin() { Open("蓄声機機能", "\n\n</color>魔法舎で\n「蓄声機」チュートリアルを行う"); }
void OpenCardGrowConfirmWin() {
  Open("育成カード成長機能", "</color>\n\n「育成」チュートリアルを行う" + WayToTraining(), false);
}
void OpenMiniConfirmWin() { Open("覚醒キャラパーティ", "</color>\n\n鍛錬場の「訓練」チュートリアルを行う　"); }

namespace {
// isOpen means that the condition is still to be met, not that the feature is open.
struct Condition {
  bool isOpen;
  std::string_view text;
};
}  // namespace

// Returns the texts of the conditions that aren't met yet, one on each line.
static std::string Lines(std::initializer_list<Condition> conditions) {
  std::string lines;
  // The line break goes before each text but the first one added, so skipped conditions leave no
  // blank lines.
  for (const Condition& condition : conditions)
    if (condition.isOpen) lines.append(lines.empty() ? "" : "\n").append(condition.text);
  return lines;
}

void OpenTrialConditionWin() { Open("力試し", "</color>\n\n「訓練」チュートリアルを行う"); }
void OpenLimitedStageConditionWin(bool hasPractised) {
  // The second condition is listed in any case. With hasPractised true it stands alone; otherwise
  // the practice line comes above it.
  Open("期間限定ステージ", "</color>\n\n" + Lines({{!hasPractised, "「訓練」チュートリアルを行う"},
                                                   {true, "「力試し」チュートリアルを行う"}}));
}

// `mission` is the tutorial that decides whether the practice line appears; the wording of that
// line is the same for each value. If only the training tutorial is left, the result is its line
// followed by WayToTraining's hint.
static std::string TrainingAnd(TutorialUtil::KobetsuType mission) {
  return "</color>\n\n" +
         Lines({{NeedKobetsuTutorial(Ikusei), "「育成」チュートリアルを行う"},
                {NeedKobetsuTutorial(mission), "鍛錬場の「訓練」チュートリアルを行う"}}) +
         WayToTraining();
}

void OpenCookConfirmWin() { Open("料理機能", TrainingAnd(Mission), false); }
void OpenMagicalHouseConfirmWin() { Open("魔法舎機能", TrainingAnd(PreMission), false); }

void OpenItemSynthesisConfirmWin() {
  const Manager::MahoushaInfo& house = *Manager::Store().mahousha_info;
  // Checks four tutorials, the first two through NeedKobetsuTutorial and the last two through the
  // house's own status fields. A player who lacks only the last one sees a single line.
  const std::string lines =
      Lines({{NeedKobetsuTutorial(Ikusei), "･｢育成｣チュートリアルを行う"},
             {NeedKobetsuTutorial(Mission), "･鍛錬場の「訓練」チュートリアルを行う"},
             {house.tutorial_status != Manager::MagicalHouseTutorial::Finish, "･｢魔法舎｣チュートリアルを行う"},
             {house.indoor_training_tutorial_status != Manager::IndoorTrainingTutorialStatus::Finish,
              "･｢室内修行場｣チュートリアルを行う"}});
  // Uses Conditions directly instead of Open, because it needs a second button. Closing stays the
  // first, so a tap beside the dialog doesn't lead to Home.
  Conditions("アイテム合成機能",
             "\nホーム画面から各機能に移動して完了してください</color>\n\n" + lines + WayToTraining())
      .Button("ホームへ", Dialog::orange, Manager::ToScene("Home"))
      .Sound(CommonSE::enter)
      .Show();
}

}  // namespace ReleaseConditionWin
