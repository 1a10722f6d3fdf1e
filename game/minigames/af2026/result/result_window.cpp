/*
 * Sends a finished game's result and, once the server has answered, fills and opens the window.
 * Open stores the result and starts Report, in which SetUI works out the rank that the voice and
 * the share text read later. The two buttons that leave the window share one flag, so only the
 * first press counts. Earned titles go to ResultRewardWindow, which shows them in turn in a single
 * reused window.
 */
#include "minigames/af2026/result/result_window.h"

#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2026/play/character_voice_player.h"
#include "minigames/af2026/play/main_game_manager.h"
#include "minigames/common/share_result.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "net/seen_replies.h"
#include "resources/show_sprite.h"

namespace AF2026 {

using namespace AF2026Util;

static const KnownComponent<ResultWindow> knownResultWindow;
static const KnownComponent<ResultRewardWindow> knownReward;

void ResultWindow::Open(MainGameManager& game, const ResultData& data, Object& pot) {
  manager = game;
  result = data;
  isTapButton = false;
  manager->StartTask(Report(data, pot));  // runs on the manager, because this window is still hidden
}

// Takes its parameters by value, because Open has already returned when the answer arrives. If
// PostAndWait yields false, the window stays hidden and the pot stays where it was.
Task<> ResultWindow::Report(ResultData data, Ref<Object> pot) {
  const auto report =
      std::make_shared<Manager::AF2026ResultAPI>(data.charaId, data.score, data.stickCount, data.skillCount);
  if (!co_await Manager::PostAndWait(report)) co_return;
  constexpr float potScale = 0.5f;
  object.SetActive(true);
  pot->SetParent(*potPlace);
  pot->SetLocalPosition({});
  pot->SetLocalScale(potScale);
  // Must come before PlayRankResultSE, which picks the voice by the rankType set here.
  SetUI(report->IsHighScore);
  window->Open();
  PlayRankResultSE();
  // Init shows the first title at once, so an empty list would make its `at` throw.
  if (!report->SyougouIdList.empty()) resultRewardWindow->Init(report->SyougouIdList);
}

void ResultWindow::SetUI(bool isHighScore) {
  scoreText->SetText(GetNumSpriteString(result.score));
  highScoreObject->SetActive(isHighScore);
  rankType = CalcRank(*Season().GlobalTable, result.score, true);
  rankImage->SetSprite(GetRankSprite(rankType));
  stickCountObject->SetActive(result.stickCount > 0);
  stickCountText->SetText(fmt::format("魔法のステッキを{}本作成した！", result.stickCount));
}

void ResultWindow::PlayRankResultSE() {
  PlaySe(SE_WINDOW_OPEN);
  // Relies on the rank voices following ResultRankA in the order of RankType: rank 2 plays the
  // voice two places after it.
  manager->Voices()->PlayCharacterVoice(CharacterVoiceType(int(CharacterVoiceType::ResultRankA) + int(rankType)));
}

void ResultWindow::OnOneMoreButton() {
  // The first press gets the old value false and goes on. Later presses, here or on the other
  // leaving button, return until Open resets the flag.
  if (std::exchange(isTapButton, true)) return;
  PlaySe(SE_START);
  manager->RestartGame();
}

void ResultWindow::OnChooseCharaButton() {
  if (std::exchange(isTapButton, true)) return;
  PlaySe(SE_CANCEL);
  manager->ToTopScreen();
}

// ---- sharing

std::string ResultWindow::ShareText() const {
  constexpr std::string_view rankNames[] = {"A", "S", "SS"};
  std::string text =
      fmt::format("まほう玉ころころポット\nスコア{}でランク{}になったよ！\n", result.score, rankNames[int(rankType)]);
  if (result.stickCount > 0) text += fmt::format("魔法のステッキを{}本作ったよ！\n", result.stickCount);
  return text + "きみも魔法のステッキを作ろう！\n#るみばね #まほう玉ころころポット\n@lumibane_info";
}

void ResultWindow::OnShareButton() {
  PlaySe(SE_TAP);
  StartTask(ShareResult(card, 0.8, ShareText()));
}

void ResultWindow::Describe(Description& d) {
  using T = ResultWindow;
  d.Members<&T::window, &T::card, &T::resultRewardWindow, &T::highScoreObject, &T::stickCountObject, &T::potPlace,
            &T::scoreText, &T::stickCountText, &T::rankImage, &T::OnOneMoreButton, &T::OnChooseCharaButton,
            &T::OnShareButton>();
}

// ---- titles

void ResultRewardWindow::Init(std::vector<int> titles) {
  syougouIdList = std::move(titles);
  nextShowIndex = 0;
  OpenRewardWindow();
}

void ResultRewardWindow::OpenRewardWindow() {
  ShowSprite(*syougouImage, fmt::format("syougou_icon_{}", syougouIdList.at(nextShowIndex)));
  object.SetActive(true);
  window->Open();
}

void ResultRewardWindow::Close() {
  Manager::SeenReplies::NoteNotice(fmt::format("title_ids/{}", nextShowIndex));
  // Until this increment, nextShowIndex is the title on display. With 3 titles, closing index 0
  // gives 1 < 3 and another one follows; closing index 2 gives 3 < 3, which ends the chain.
  const bool hasMore = ++nextShowIndex < syougouIdList.size();
  window->Close([this, hasMore] {
    if (hasMore) OpenRewardWindow();
  });
}

void ResultRewardWindow::Describe(Description& d) {
  using T = ResultRewardWindow;
  d.Members<&T::window, &T::syougouImage, &T::Close>();
}

}  // namespace AF2026
