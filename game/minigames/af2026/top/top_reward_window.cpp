/*
 * Fills one row per rank with its score range, title icon and reward mark, using the season's
 * global table. Init does this once the record is known; OpenWindow and Close then only show and
 * hide the window.
 */
#include "minigames/af2026/top/top_reward_window.h"

#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2026/af2026_util.h"
#include "resources/show_sprite.h"

namespace AF2026 {

using AF2026Util::RankType;

static const KnownComponent<TopRewardWindow> knownTopRewardWindow;

static std::string ScoreTitle(RankType rank, int min, int max) {
  // SS has no upper limit and A shows no lower one. For S, a range of 100 to 199 gives "score
  // 100〜199".
  if (rank == RankType::SS) return fmt::format("score {}〜", min);
  return rank == RankType::S ? fmt::format("score {}〜{}", min, max) : fmt::format("score 〜{}", max);
}

void TopRewardWindow::Init(int highScore, bool isPlayed) {
  const auto& ranks = *Season().GlobalTable;
  for (const RankType rank : {RankType::A, RankType::S, RankType::SS}) {
    const auto [min, max] = ranks.GetScoreRangeByRank(rank);
    scoreTitleTexts.at(int(rank))->SetText(ScoreTitle(rank, min, max));
    // The score alone isn't enough: a player without a finished game has 0 points, which would
    // reach a minimum of 0.
    getRewardObjects.at(int(rank))->SetActive(isPlayed && highScore >= min);
    ShowSprite(*syougouImages.at(int(rank)), fmt::format("syougou_icon_{}", ranks.GetSyougouIdByRank(rank)));
  }
}

void TopRewardWindow::OpenWindow() {
  object.SetActive(true);
  window->Open();
}
void TopRewardWindow::Close() { window->Close(); }

void TopRewardWindow::Describe(Description& d) {
  using T = TopRewardWindow;
  d.Members<&T::window, &T::scoreTitleTexts, &T::getRewardObjects, &T::syougouImages, &T::Close>();
}

}  // namespace AF2026
