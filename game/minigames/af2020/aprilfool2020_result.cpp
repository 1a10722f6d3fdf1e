/*
 * Shows the result of a round and returns whether the player wants another. Show fills in the
 * numbers, fades in and then waits for choice, which the title and continue buttons answer. Two
 * tasks run beside that wait: Report sends the score to the server, and React keeps the figure
 * moving. Fill stores the total and the result that the share button and the reactions read later.
 */
#include "minigames/af2020/aprilfool2020_result.h"

#include "data/april/af2020_to_2022_tables.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "minigames/common/share_result.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"

using namespace Manager;

namespace Aprilfool2020 {

static const KnownComponent<Aprilfool2020Result> knownAprilfool2020Result;

// The limits themselves belong to the lower result: 300 is Low, 301 and 500 are Middle, and 501 is
// High.
Result ResultOf(int totalScore) {
  constexpr int middle = 300, high = 500;  // scores above these belong to the better results
  return totalScore > high ? Result::High : totalScore > middle ? Result::Middle : Result::Low;
}

Task<bool> Aprilfool2020Result::Show(CharaId id, Ref<CharaPicker> figures, Score score) {
  choice = {};
  figure = figures->Figure();
  figures->PutFigure(*miniCharaParent, {}, 20);
  Fill(id, score);
  object.SetActive(true);
  canvasGroup->SetAlpha(0);
  co_await FadeTo(*canvasGroup, 1, 0.2);
  // Not awaited, so the player can go on without waiting for the server.
  StartTask(Report(id, score.TotalScore));
  const Work reacting = StartTask(React());
  const bool playsAgain = co_await choice;
  // React loops forever, so it has to be stopped here, or it would go on animating the figure
  // after this screen.
  Work(reacting).Stop();
  co_return playsAgain;
}

void Aprilfool2020Result::Fill(CharaId id, const Score& score) {
  total = score.TotalScore;
  resultIndex = ResultOf(total);
  // Kinds count from 1 and the lists from 0. Three textbooks, kind 2, stand at index 1 and show 3
  // and 3 * 10 = 30.
  for (int i = 0; i < itemKinds; ++i) {
    CountText[i]->SetText(std::to_string(score.counts[i]));
    ScoreText[i]->SetText(std::to_string(score.counts[i] * PointsOf(ItemKind(i + 1))));
  }
  TotalScoreText->SetText(std::to_string(total));
  StampImage->SetSprite(stamps.at(int(resultIndex) - 1));
  CharaText->SetText(Store().af2020_result_message_table->GetMessage(id, int(resultIndex)));
  // Hidden again for each round; Report shows it only if the server confirms a high score.
  HighScoreImage->SetActive(false);
}

Task<> Aprilfool2020Result::Report(CharaId id, int total) {
  const auto report = std::make_shared<AF2020ResultAPI>(id, total);
  if (co_await ApiManager::Instance()->PostAsync(report) != ApiManager::APIResult::Success) co_return;
  HighScoreImage->SetActive(report->is_high_score);
}

Task<> Aprilfool2020Result::React() {
  // The wait is the loop's last part, so the first reaction comes at once and the others 5 seconds
  // apart. A Middle result has none.
  for (;; co_await Seconds(5)) OnClickMiniChara();
}

void Aprilfool2020Result::OnClickMiniChara() {
  if (resultIndex == Result::Low) figure->PlayAnimation(MiniKyaraAnimation::lose);
  if (resultIndex == Result::High) figure->PlayAnimation(MiniKyaraAnimation::win);
}

void Aprilfool2020Result::PushTweetButton() {
  StartTask(ShareResult(canvasGroup, 1.7,
                        fmt::format("学用品キャッチで{}点をとったよ！みんなもキャッチしに来てね。 #るみばね", total)));
}

void Aprilfool2020Result::Describe(Description& d) {
  using T = Aprilfool2020Result;
  d.Members<&T::canvasGroup, &T::miniCharaParent, &T::HighScoreImage, &T::StampImage, &T::stamps, &T::CountText,
            &T::ScoreText, &T::TotalScoreText, &T::CharaText>();
  d.Members<&T::PushTitleButton, &T::PushContinueButton, &T::PushTweetButton, &T::OnClickMiniChara>();
}

}  // namespace Aprilfool2020
