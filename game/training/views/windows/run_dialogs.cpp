/*
 * Words the questions asked before a run is paused or given up. Both go through AskToConfirm,
 * which sets the two buttons and hands each its callback.
 */
#include "training/views/windows/run_dialogs.h"

#include "data/player/tutorial_util.h"
#include "framework/windows/dialog.h"

namespace Ikusei {

void AskToConfirm(std::string_view title, std::string_view text, Callback<> onCancel, Callback<> onOk) {
  Dialog(title, text)
      .Button("キャンセル", Dialog::blue, std::move(onCancel))
      .Button("OK", Dialog::pink, std::move(onOk))
      .ClosesWith(1)
      .Show();
}

void AskInterruption(Callback<> onCancel, Callback<> onOk) {
  AskToConfirm("ひと休み確認",
               "育成を<color=#ff1568>ひと休み</color>してホームに戻りますか？\n\n"
               "※育成中のデータは保存され、\nスポット選択画面から再開できます",
               std::move(onCancel), std::move(onOk));
}

void AskDiscontinue(Callback<> onCancel, Callback<> onOk) {
  // While the training tutorial is still needed, the text also warns that it will count as
  // unfinished and must be started again. The return keeps the ordinary question from appearing on
  // top; buttons and callbacks are the same either way.
  if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei))
    return AskToConfirm("育成チュートリアル中止確認",
                        "育成チュートリアルを<color=#ff1568>中止</color>して\nホームに戻りますか？\n\n"
                        "※育成中のデータは失われ、\n経験値やアイテムは獲得できません\n"
                        "※育成チュートリアルは未完了となり、\n改めて開始する必要があります",
                        std::move(onCancel), std::move(onOk));
  AskToConfirm("育成中止確認",
               "育成を<color=#ff1568>中止</color>してホームに戻りますか？\n\n"
               "※育成中のデータは失われ、\n経験値やアイテムは獲得できません",
               std::move(onCancel), std::move(onOk));
}

}  // namespace Ikusei
