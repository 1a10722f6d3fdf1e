/*
 * Lets the player pick an interaction with one tap and start it with another, and previews what it
 * gains. Touching a button that isn't chosen raises onClickCommuDetailButton, and the choice
 * counts once SetPressedButton has been called for it. A new touch on the chosen button makes it
 * the candidate, and its click raises onClickExecCommuButton, once per Show. The preview has a row
 * for each parameter, with its value before and after the gain.
 */
#include "training/views/panels/commu_buttons_view.h"

#include "engine/input/pointer.h"
#include "framework/controls/quick_taps.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "training/views/ikusei_texts.h"
#include "util/colours.h"

namespace Ikusei {

using IkuseiUtil::ParamTypeList;

// The limits belong to the higher band: 39 gives 1, 40 and 79 give 2, 80 gives 3.
int HappeningBand(int prob) { return prob < 40 ? 1 : prob < 80 ? 2 : 3; }

// ---- a button

// A quick second tap of the one that has opened the buttons may select an interaction, but doesn't start it.
void CommuSelectButton::OnPointerDown(PointerEvent& press) { isMeant = QuickTaps::Take(*this, press); }

void CommuSelectButton::OnPointerClick(PointerEvent&) {
  if (isMeant) onPointerClickCommuButton.Raise();
}

void CommuSelectButton::SetLevelText(int level) { levelText->SetText(fmt::format("Lv.{}", level)); }

void CommuSelectButton::SetButtonActive(bool isActive) {
  // SetPressedButton calls this for all the buttons each time. Without this check, a button whose
  // state stays the same would start its animations again.
  if (halo->IsActiveSelf() == isActive) return;
  halo->SetActive(isActive);
  onObj->SetActive(isActive);
  offObj->SetActive(!isActive);
  // Stops the endless bobbing before the position is reset, or it would move the body away again.
  bobbing.Kill();
  body->SetAnchoredPosition({});
  ScaleTo(*body, isActive ? 1.1f : 1.f, 0.18).SetEase(Ease::OutBack, 4);
  if (isActive) bobbing = MoveAnchoredYTo(*body, 5, 1).SetEase(Ease::Linear).SetLoops(-1, Loop::BackAndForth);
}

void CommuSelectButton::Describe(Description& d) {
  using T = CommuSelectButton;
  d.Members<&T::onObj, &T::offObj, &T::commuTitleText, &T::levelText, &T::body, &T::halo, &T::line>();
}
static const KnownComponent<CommuSelectButton> knownButton;

// ---- the five

void CommuButtonsViewRenovate::Initialize(const OrderedMap<ParamType, std::string>& commuTitleDic) {
  Forward(backButton->OnClick, onClickCommuBackButton);
  for (const ParamType param : ParamTypeList) {
    CommuSelectButton& button = GetCommuButton(param);
    button.SetCommuTitleText(commuTitleDic.Get(param));
    button.onPointerEnterCommuButton.Add(*this, [this, param] { OnEnter(param); });
    button.onPointerClickCommuButton.Add(*this, [this, param] { OnClick(param); });
  }
}

void CommuButtonsViewRenovate::Show(const OrderedMap<ParamType, int>& levelDic, bool isAnimate) {
  executed = false;
  // Without a candidate, a click can't start anything until a button has been entered again, even
  // the one that is still chosen.
  execCandidateCommuId = {};
  for (const auto& [param, level] : levelDic) GetCommuButton(param).SetLevelText(level);
  panel->Show(isAnimate);
}

void CommuButtonsViewRenovate::OnEnter(ParamType param) {
  if (!panel->object.InGroups().interactable) return;
  const bool isChosen = param == pressedButtonType;
  // If Passion is chosen and Pride is touched, there is no candidate, so this tap only selects.
  // Once SetPressedButton has made Pride the chosen one, the next touch on it makes it the
  // candidate, and its click starts it.
  execCandidateCommuId = isChosen ? param : ParamType{};
  if (!isChosen) {
    // Blocks the rest of this touch: a finger that slides off the newly chosen button and back
    // would otherwise make it the candidate and start it on release.
    isSelectShift = true;
    onClickCommuDetailButton.Raise(param);
  }
}

void CommuButtonsViewRenovate::OnClick(ParamType param) {
  if (param != execCandidateCommuId || isSelectShift || executed || !panel->object.InGroups().interactable) return;
  // Set before the event, so that neither a listener nor another tap can start a second
  // interaction before the next Show.
  executed = true;
  onClickExecCommuButton.Raise(param);
}

void CommuButtonsViewRenovate::OnUpdate() {
  // Tied to the release and not to a click, so that a touch which ends outside the buttons also
  // frees the next one.
  if (Pointer::WentUp()) isSelectShift = false;
}

void CommuButtonsViewRenovate::SetPressedButton(ParamType param, int happeningProb) {
  pressedButtonType = param;
  // Goes through all parameters, so the button chosen before drops back.
  for (const ParamType one : ParamTypeList) GetCommuButton(one).SetButtonActive(one == param);
  SetHappeningProb(happeningProb);
}

void CommuButtonsViewRenovate::SetHappeningProb(int prob) {
  constexpr int colours[] = {0xffffff, 0xffd34e, 0xff8c9a};
  const int band = HappeningBand(prob);
  happeningProbText->SetText(fmt::format("{}%", prob));
  // Bands start at 1 and the array at 0: a risk of 80 is band 3 and takes the last colour. The
  // picture uses the same band, so the two change together.
  happeningProbText->SetColour(Util::ConvertHexColorToColor(colours[band - 1]));
  happeningProbImage->SetSprite(ViewSprite(fmt::format("run_risk_{}", band)));
}

void CommuButtonsViewRenovate::SetEnableBackButton(bool isEnabled) { SetUsable(*backButton, isEnabled); }

void CommuButtonsViewRenovate::SetCommuButtonLine(bool isShow) {
  for (const auto& button : commuSelectButtons) button->SetLineActive(isShow);
}

void CommuButtonsViewRenovate::Describe(Description& d) {
  using T = CommuButtonsViewRenovate;
  d.Members<&T::panel, &T::commuSelectButtons, &T::backButton, &T::happeningProbText, &T::happeningProbImage,
            &T::infoPlace>();
}
static const KnownComponent<CommuButtonsViewRenovate> knownButtons;

// ---- the preview

void ParamPreview::Show(ParamType param, int current, int gain) {
  // The gain stops at the maximum, but a value already above it isn't pulled down. With a maximum
  // of 1000, 990 and a gain of 30 give 1000, while 1010 stays 1010.
  const int after = std::min(current + gain, std::max(current, IkuseiUtil::MaxParamValue()));
  scoreText->SetText(std::to_string(current));
  bar->SetParam(param);
  // The rank is that of the value after the gain, so the mark already shows a rank the gain would
  // reach.
  bar->Show(IkuseiUtil::GetParamRank(after), current, after);

  fukidashi->SetActive(gain > 0);
  if (gain <= 0) return;
  // Shows what is really added after the limit: 990 with a gain of 30 and a maximum of 1000 reads
  // 10, not 30.
  growParamText->SetText(fmt::format("＋{}", after - current));
  // Starts from half size each time. Without this, a bubble already at full size would have
  // nothing to grow.
  fukidashi->SetLocalScale(0.5f);
  ScaleTo(*fukidashi, 1, 0.15).SetEase(Ease::OutBack);
}

void ParamPreview::Describe(Description& d) {
  using T = ParamPreview;
  d.Members<&T::bar, &T::scoreText, &T::growParamText, &T::fukidashi>();
}
static const KnownComponent<ParamPreview> knownPreview;

void CommuInfoViewRenovate::Show(ParamValue currentParam, ParamValue getParam) {
  // More than two gains only write a message to the log; all rows are still filled below.
  if (std::ranges::count_if(getParam.ToList(), [](int gain) { return gain > 0; }) > 2)
    IkuseiUtil::DisplayLogIfDebugOrEditor("エラー ： コミュParamに3つ以上の指定があります。", 5);
  for (const ParamType param : ParamTypeList)
    rows[IndexOf(param)]->Show(param, currentParam.GetVal(param), getParam.GetVal(param));
}

void CommuInfoViewRenovate::Describe(Description& d) { d.Members<&CommuInfoViewRenovate::rows>(); }
static const KnownComponent<CommuInfoViewRenovate> knownInfo;

}  // namespace Ikusei
