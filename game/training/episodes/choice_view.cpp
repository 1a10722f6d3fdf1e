/*
 * Shows the answers of a choice as buttons and finds out which one is taken, by the player's tap
 * or by a draw. Both commands go through Ask, which fills the buttons, waits and starts the
 * closing animation; the callers then turn its index into a Pick. The index travels through
 * selectNo, which the click handler or the draw sets and Ask waits for, so a view can serve only
 * one choice at a time.
 */
#include "training/episodes/choice_view.h"

#include "core/text.h"
#include "data/player/story_texts.h"
#include "data/training/random_manager.h"
#include "engine/widgets/canvas_group.h"
#include "framework/reading_time.h"
#include "training/views/ikusei_texts.h"

namespace Ikusei {

static const KnownComponent<ChoiceView> knownChoiceView;

static int NumberOf(std::string_view text) { return Strings::ToInt(text).value_or(0); }

// With a parameter, the result is coefficient * param * chance, rounded down: 0.5, 3 and 25 give
// 37.5 and so 37. A coefficient that is no number counts as 0. The result may exceed 100.
int ChanceOfAnswer(const story::SelectionCommandType::Probability& probability, size_t answer, int param) {
  const int chance = int(probability.Chances().at(answer));
  if (NumberOf(probability.paramCode) == 0) return chance;
  return FloorToInt(Strings::ToFloat(probability.coefficient).value_or(0) * float(param * chance));
}

Task<std::optional<ChoiceView::Pick>> ChoiceView::PlayWaitCommandShow(Commands::Show show, Stops stops) {
  Texts texts = show.Messages();
  for (std::string& text : texts) text = Util::SelfNameTransForm(text);
  const std::optional<size_t> answer = co_await Ask(texts, std::move(stops));
  if (!answer) co_return std::nullopt;
  co_return Pick{NumberOf(show.paramName), int(*answer) + 1, texts[*answer]};
}

Task<std::optional<ChoiceView::Pick>> ChoiceView::PlayWaitCommandProbability(Commands::Probability probability,
                                                                             int param, Stops stops) {
  const std::optional<size_t> answer = co_await Ask(probability.Messages(), std::move(stops));
  if (!answer) co_return std::nullopt;
  const bool isWon = RandomManager::Judge(ChanceOfAnswer(probability, *answer, param));
  co_return Pick{NumberOf(probability.paramName), isWon ? 2 : 1, probability.Messages()[*answer]};
}

Task<std::optional<size_t>> ChoiceView::Ask(Texts texts, Stops stops) {
  // The previous choice may still be fading out. Its animation has to end first, or it would go on
  // changing these buttons and hide the new choice.
  animateSeq.Complete();
  std::vector<size_t> shown;
  for (size_t i = 0; i < selectButtons.size(); ++i) {
    CanvasGroup& button = *selectButtons[i];
    button.object.SetActive(!texts[i].empty());
    button.object.SetLocalScale(1);
    button.object.Get<Image>()->SetSprite(selectBaseSprite[0]);
    button.SetAlpha(1);
    selectText[i]->SetText(texts[i]);
    if (!texts[i].empty()) shown.push_back(i);
  }
  if (shown.empty()) co_return std::nullopt;

  // Must be cleared before the wait below, which would otherwise end at once with the previous
  // answer.
  selectNo.reset();
  contents->object.SetActive(true);
  contents->SetInteractable(false);
  co_await Seconds(stops() ? secondsToNotice : IkuseiUtil::ClickWaitTimeInAuto);
  const bool isPlayersChoice = stops();  // a player who has stopped auto play meanwhile chooses for themselves
  contents->SetInteractable(isPlayersChoice);
  if (isPlayersChoice)
    co_await Until([this] { return selectNo.has_value(); });
  else
    selectNo = RandomManager::OneOf(shown);
  AnimateSelect(*selectNo);
  co_return selectNo;
}

// Ask doesn't wait for this animation: the episode goes on while the picked answer grows and fades
// for 0.3 seconds and the others vanish within 0.1.
void ChoiceView::AnimateSelect(size_t selectIdx) {
  constexpr double othersTime = 0.1, pickedTime = 0.3;
  contents->SetInteractable(false);
  Object& picked = selectButtons[selectIdx]->object;
  picked.Get<Image>()->SetSprite(selectBaseSprite[1]);
  animateSeq = Sequence(*this).Append(ScaleTo(picked, 1.3, pickedTime));
  for (size_t i = 0; i < selectButtons.size(); ++i)
    animateSeq.Insert(0, FadeTo(*selectButtons[i], 0, i == selectIdx ? pickedTime : othersTime));
  animateSeq.Call([this] { contents->object.SetActive(false); });
}

void ChoiceView::Describe(Description& d) {
  using T = ChoiceView;
  d.Members<&T::contents, &T::selectButtons, &T::selectText, &T::selectBaseSprite, &T::OnClickSelectButton>();
}

}  // namespace Ikusei
