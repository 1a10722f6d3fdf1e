/*
 * Fills the panel that closes a part with score, ranks, diagram, medals and characteristics, and
 * turns the player's choice into events. Show sets the display from one Result and, after the
 * final part, leaves the next button as the way on. The click handlers first raise the common
 * click event; going on, awakening and interrupting then reach the owner through onFinish, the
 * last two after a confirmation. Initialize must run first, since it supplies the name for the
 * awakening question and connects onLook.
 */
#include "training/results/part_result_view.h"

#include "cards/awakened/evaluation_points.h"
#include "data/data_manager.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "training/results/param_diagram.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/windows/characteristic_list.h"
#include "training/views/windows/run_dialogs.h"

namespace Ikusei {

void PartResultView::Initialize(IkuseiDataManager& data) {
  mainCharaName = data.MainCharacterName;
  Forward(characteristics->onShowInfo, onLook);
  Forward(diagram->object.Get<Z8Button>()->OnClick, onLook);
}

void PartResultView::Show(const Result& result) {
  panel->Show(false);
  heading->SetText(fmt::format("パート{} 結果", result.partNum));
  characterName->SetText(result.characterName);
  // Up to 17 letters keep the size 28; from 18 on the name shrinks to 23.
  characterName->SetFontSize(characterName->LetterCount() < 18 ? 28 : 23);
  ShowScore(result);
  diagram->Show(result.commuParams);
  diagram->paramPartResultEffect->Show(result.beforeTurnMedalIds, result.currentMedalIds);
  characteristics->Show(result.characteristicIdList);

  if (!result.isFinalPart) return;
  // The note is included because TellAutoStopped may have switched it on before Show. With the
  // interrupt button off, later calls leave it hidden.
  for (const auto& part : {hintButton, kakuseiButton, interruptButton, autoNote}) part->SetActive(false);
  nextButton->SetAnchoredPosition({0, nextButton->AnchoredPosition().y});
  nextButtonText->SetText("OK");
}

void PartResultView::ShowScore(const Result& result) {
  Manager::DataManager& store = Manager::Store();
  const int power = IkuseiEvaluationPoints::CalculateIkuseiEvaluationPoint(result.commuParams, result.score);
  powerRankIcon->SetSprite(RankSprite(int(store.mission_character_power_rank_table->GetPowerRank(power))));
  scoreRankIcon->SetSprite(RankSprite(int(store.mission_character_score_rank_table->GetScoreRank(result.score))));
  highScoreImage->SetActive(result.isHighScore);
  characteristicBonusText->object.SetActive(result.characteristicScore != 0);
  characteristicBonusText->SetText(fmt::format("特性ボーナス +{}", result.characteristicScore));

  const auto show = [this](int score) { totalScore->SetText(std::to_string(score)); };
  // The total already contains the bonus, so the count starts without it: a score of 1000 with a
  // bonus of 100 runs from 900 to 1000. With no bonus the number stands still.
  show(result.score - result.characteristicScore);
  TweenValue(*this, result.score - result.characteristicScore, result.score, 0.5, show);
}

// The explanation and the medals go at once, while the note stays until the panel has finished
// hiding. It is switched off before onHidden runs, so the callback may show the view again.
void PartResultView::Hide(Callback<> onHidden) {
  characteristics->HideCharacteristicInfo();
  diagram->paramPartResultEffect->Hide();
  const auto finish = [this, onHidden] {
    autoNote->SetActive(false);
    onHidden();
  };
  panel->Hide(true, {*this, finish});
}

// The interrupt button doubles as the sign that there is a next part, because Show switches it off
// after the final one.
void PartResultView::TellAutoStopped() { autoNote->SetActive(interruptButton->IsActiveSelf()); }

void PartResultView::OnClickNextButton() {
  onClickPartResultButton.Raise();
  onFinish.Raise(PartResultClickType::Next);
}

void PartResultView::OnClickHintButton() {
  onClickPartResultButton.Raise();
  showHintWindow.Raise();
  characteristics->HideCharacteristicInfo();
}

void PartResultView::OnClickKakuseiButton() {
  onClickPartResultButton.Raise();
  AskToConfirm("覚醒確認", mainCharaName + "を\nこのまま覚醒させますか？", {},
               {*this, [this] { onFinish.Raise(PartResultClickType::Kakusei); }});
}

void PartResultView::OnClickInterruptionButton() {
  onClickPartResultButton.Raise();
  onAskInterruption.Raise();
  // Here the view hides before onFinish is raised; for the other two choices it is still up when
  // the owner hears of them.
  AskInterruption({}, {*this, [this] { Hide({*this, [this] { onFinish.Raise(PartResultClickType::Interrupt); }}); }});
}

void PartResultView::ShowEndReleaseResinWin(Callback<> onClickOk) {
  Dialog::Alert("確認",
                "プレイ中の育成スポットは公開期間が終了しました\n\n<color=#ff1568>育成中のデータを覚醒します</color>",
                std::move(onClickOk))
      .BlueTitle()
      .Show();
}

void PartResultView::SetActiveTutorialWhiteImage(int idx, bool isActive) {
  // An index outside the list throws, and so does a negative one, which becomes a huge size_t.
  tutorialWhiteImage.at(size_t(idx))->SetActive(isActive);
}

void PartResultView::Describe(Description& d) {
  using T = PartResultView;
  d.Members<&T::scoreObject, &T::powerRankTransform, &T::hintButton, &T::kakuseiButton, &T::diagram,
            &T::characteristics, &T::panel, &T::heading, &T::characterName, &T::totalScore, &T::characteristicBonusText,
            &T::nextButtonText, &T::powerRankIcon, &T::scoreRankIcon, &T::highScoreImage, &T::nextButton,
            &T::interruptButton, &T::autoNote, &T::tutorialWhiteImage>();
  d.Members<&T::OnClickNextButton, &T::OnClickHintButton, &T::OnClickKakuseiButton, &T::OnClickInterruptionButton>();
}
static const KnownComponent<PartResultView> knownPartResultView;

}  // namespace Ikusei
