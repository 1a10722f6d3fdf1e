/*
 * Fills in and shows the result of one game, then waits until the player decides what comes next.
 * Show derives the rank from the score and suspends on choice, which the button handlers answer.
 * Leaving answers at once, while a retry first has to pass a check with the server. The rank index
 * set by Show also selects the figure's motion and the text to share, so both depend on Show
 * having run.
 */
#include "minigames/af2021/af_mini_game_result_view.h"

#include "data/account/title_info.h"
#include "data/april/af2020_to_2022_tables.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/windows/dialog.h"
#include "minigames/common/share_result.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"

using namespace Manager;

namespace Aprilfool2021 {

static const KnownComponent<AfMiniGameResultView> knownAfMiniGameResultView;

// Takes the first threshold the score reaches, so the list must run from highest to lowest. With
// {500, 300, 100}, a score of 350 misses 500 and reaches 300, which gives 1. A score below all of
// them gives the list's size, so the last threshold has to be one that every score reaches.
int GetRankIndex(int score, const std::vector<int>& rankPoint) {
  return int(std::ranges::find_if(rankPoint, [&](int least) { return score >= least; }) - rankPoint.begin());
}

Task<bool> AfMiniGameResultView::Show(Ref<CharaPicker> figures, int points, bool isNewRecord) {
  const DataManager& data = Store();
  choice = {};
  score = points;
  rankIndex = GetRankIndex(score, data.af2021_Global_tablel->GetRankPoint());
  figures->PutFigure(*miniCharaParent, {}, 26);
  figure = figures->Figure();
  figure->ForceReset();
  scoreText->SetText(std::to_string(score));
  rankImage->SetSprite(rankSprite.at(rankIndex));
  newRecordImage->SetActive(isNewRecord);
  // The message table counts ranks from 1, the index from 0.
  charaMassegeText->SetText(data.af2021_result_message_table->GetMessage(figures->Chosen(), rankIndex + 1));

  AudioManager::Instance()->PlaySe("af_minigame_result_se");
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  PlayMosion();
  const bool playsAgain = co_await choice;
  co_await FadeTo(*canvasGroup, 0, 0.3);
  // The middle rank's motion is the run, which is stopped before the figure is used elsewhere.
  figure->StopAnimation(MiniKyaraAnimation::run);
  co_return playsAgain;
}

void AfMiniGameResultView::PlayMosion() {
  constexpr int middle = 2;  // rank A
  if (rankIndex < middle) figure->PlayAnimation(MiniKyaraAnimation::win);
  if (rankIndex > middle) figure->PlayAnimation(MiniKyaraAnimation::lose);
  if (rankIndex == middle) figure->PlayAnimation(MiniKyaraAnimation::run);
}

void AfMiniGameResultView::OnTapFigure() {
  AudioManager::Instance()->PlaySe("sd_tap_se");
  PlayMosion();
}

void AfMiniGameResultView::OnRetryButton() { StartTask(AskToRetry()); }

// Checks with the server before another game: the event may have ended, or a new day may have brought another one.
Task<> AfMiniGameResultView::AskToRetry() {
  // On failure choice stays unanswered, so the screen remains open and the button can be pressed
  // again.
  if (co_await ApiManager::Instance()->PostAsync(TitleAPI()) != ApiManager::APIResult::Success) co_return;
  if (Store().title_info->af_params && AfUtil::GetAfYear() == AfYear::Y21) co_return choice.Give(true);
  Dialog("確認", "ミニゲームの配信は終了しました")
      .Button("タイトルへ", Dialog::pink, ToScene("Title"))
      .ClosesWith(1)
      .Show();
}

void AfMiniGameResultView::OnShareButton() { StartTask(Share()); }

Task<> AfMiniGameResultView::Share() {
  // In the order of rankSprite, since rankIndex selects from both.
  constexpr std::string_view ranks[] = {"SS", "S", "A", "B", "C"};
  PlayMosion();
  co_await ShareResult(
      canvasGroup, 0.8,
      fmt::format("エアバイクで空をかけぬけたよ！\nRANK {}\nSCORE {}\n #るみばね", ranks[rankIndex], score));
}

void AfMiniGameResultView::Describe(Description& d) {
  using T = AfMiniGameResultView;
  d.Members<&T::canvasGroup, &T::miniCharaParent, &T::newRecordImage, &T::rankImage, &T::rankSprite, &T::scoreText,
            &T::charaMassegeText>();
  d.Members<&T::OnRetryButton, &T::OnLeaveButton, &T::OnShareButton, &T::OnTapFigure>();
}

}  // namespace Aprilfool2021
