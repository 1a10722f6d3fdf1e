/*
 * Slides the header in and out, and keeps its numbers, condition and drops up to date. Initialize
 * sets the condition and leaves the header hidden, so Show must follow. Changes of the turn and
 * the part fade through ChangeNumber, each with its own sequence, so they don't disturb each
 * other. A tap on the condition opens an explanation that closes by itself, at a second tap, or
 * when the header hides.
 */
#include "training/views/panels/basic_info_view.h"

#include "framework/controls/z8_button.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_texts.h"

namespace Ikusei {

constexpr double slideTime = 0.4;

static void ChangeNumber(Sequence& seq, Text& text, int num, double fadeTime) {
  // Brings a running change to its end first, so that two fades never work on the same text. The
  // number is swapped while the text is invisible, and the whole change takes twice fadeTime: 0.5
  // seconds for the turn, 0.1 for the part.
  seq.Complete();
  seq = Sequence(text)
            .Append(FadeTo(text, 0, fadeTime))
            .Call([&text, num] { text.SetText(std::to_string(num)); })
            .Append(FadeTo(text, 1, fadeTime));
}

void BasicInfoView::Initialize(IkuseiDataManager& data) {
  SetCondition(data.Condition());
  Hide(false);
}

void BasicInfoView::Show(bool isAnimate) {
  view->MoveIn(isAnimate ? slideTime : 0);
  view->object.Get<CanvasGroup>()->SetInteractable(true);
}

void BasicInfoView::Hide(bool isAnimate) {
  conditionDescSeq.Complete();
  view->MoveOut(isAnimate ? slideTime : 0);
  // Input ends at once, not after the slide, so taps on the leaving header do nothing.
  view->object.Get<CanvasGroup>()->SetInteractable(false);
}

void BasicInfoView::SetTurnRemainingNum(int num) { ChangeNumber(turnNumSeq, *turnRemainingNum, num, 0.25); }
void BasicInfoView::SetPartNum(int num) { ChangeNumber(partNumSeq, *partNum, num, 0.05); }

void BasicInfoView::SetCondition(ConditionType type) {
  // An invalid condition leaves the previous one in place, with its picture and name.
  if (!IkuseiUtil::CheckConditionParamCode(int(type))) return;
  condition = type;
  // The enum's number is part of the picture's name: 3 gives run_condition_3.
  conditionButton->SetSprite(ViewSprite(fmt::format("run_condition_{}", int(type))));
  conditionName->SetText(std::string(IkuseiUtil::GetConditionName(type)));
}

void BasicInfoView::OnClickConditionImage() {
  // Must be read before Complete, which ends the sequence. If the explanation was open, this tap
  // only closes it.
  const bool wasShown = conditionDescSeq.IsPlaying();
  conditionDescSeq.Complete();
  if (wasShown) return;
  conditionDescGroup->object.SetAsLast();  // a mode may have added views to the header
  // The text is built at the tap, so a condition that changes while the explanation is open
  // appears there only at the next opening.
  conditionDescText->SetText(fmt::format("{}\n<color={}>{}</color>", IkuseiUtil::GetConditionName(condition),
                                         IkuseiUtil::IsPositiveCondition(condition) ? "#ff1568" : "#21abfb",
                                         IkuseiUtil::GetConditionDesc(condition)));
  conditionDescSeq =
      Sequence(*this).Append(FadeTo(*conditionDescGroup, 1, 0.1)).Wait(3).Append(FadeTo(*conditionDescGroup, 0, 0.1));
}

// The drop is taken by value, so the coroutine keeps its own copy while it waits.
Task<> BasicInfoView::DropItem(ItemDrop drop) {
  if (drop.type != DropItemType::None) co_await treasure->DropItem(drop);
}

void BasicInfoView::Describe(Description& d) {
  using T = BasicInfoView;
  d.Members<&T::view, &T::stamina, &T::conditionButton, &T::helpButton, &T::transformExceptForStaminaBar,
            &T::turnRemainingNum, &T::partNum, &T::conditionName, &T::conditionDescText, &T::conditionDescGroup,
            &T::treasure, &T::OnClickConditionImage, &T::OnClickHelp>();
}
static const KnownComponent<BasicInfoView> knownBasicInfoView;

}  // namespace Ikusei
