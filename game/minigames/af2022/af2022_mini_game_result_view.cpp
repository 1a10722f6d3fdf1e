/*
 * Fills the result screen from the stage, the figure and the outcome, and keeps the caller waiting
 * until the player picks a way out. Show stores what the buttons need and then waits for choice.
 * Leave answers it once the server has accepted the result, so Show has to run before a button is
 * pressed.
 */
#include "minigames/af2022/af2022_mini_game_result_view.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/tap_block.h"
#include "minigames/common/share_result.h"
#include "minigames/common/stage_name.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"

using namespace Manager;

namespace Aprilfool2022 {

static const KnownComponent<Af2022MiniGameResultView> knownAf2022MiniGameResultView;

Task<bool> Af2022MiniGameResultView::Show(Stage stage, Ref<CharaPicker> figures, bool isCleared) {
  // Starts a new answer, so that one from an earlier visit can't count for this one.
  choice = {};
  selectStage = stage;
  isGameClear = isCleared;
  charaId = figures->Chosen();
  figures->PutFigure(*playerParent, {}, 24);
  miniKyara = figures->Figure();
  miniKyara->ForceReset();
  back->SetSprite(backSprites.at(int(stage) - 1));
  wonBanner->SetActive(isCleared);
  lostBanner->SetActive(!isCleared);
  stageName->SetText(StageName(stage));
  resultMessage->SetText(Store().af2022_result_message_table->GetMessage(charaId, int(stage), isCleared));
  object.SetActive(true);
  OnTapFigure();
  co_return co_await choice;
}

void Af2022MiniGameResultView::OnTapFigure() {
  miniKyara->PlayAnimation(isGameClear ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose);
}

Task<> Af2022MiniGameResultView::Leave(bool playsAgain) {
  const AF2022ResultAPI report(charaId, int(selectStage), isGameClear);
  // Lives until the task ends, so taps stay blocked for as long as the request runs.
  const TapBlock untilReported(screenShotCanvas);
  // If the request fails, choice stays open: Show goes on waiting, and the player can press a
  // button again.
  if (co_await ApiManager::Instance()->PostAsync(report) == ApiManager::APIResult::Success) choice.Give(playsAgain);
}

void Af2022MiniGameResultView::OnShareButton() {
  OnTapFigure();
  StartTask(ShareResult(screenShotCanvas, 0.8,
                        fmt::format("鬼退治 {}\n{}\n #るみばね", StageName(selectStage),
                                    isGameClear ? "ぜんぶ追いはらったよ！" : "鬼は手ごわかった……！")));
}

void Af2022MiniGameResultView::Describe(Description& d) {
  using T = Af2022MiniGameResultView;
  d.Members<&T::screenShotCanvas, &T::back, &T::backSprites, &T::playerParent, &T::wonBanner, &T::lostBanner,
            &T::stageName, &T::resultMessage>();
  d.Members<&T::OnToTitleButton, &T::OnRetryButton, &T::OnShareButton, &T::OnTapFigure>();
}

}  // namespace Aprilfool2022
