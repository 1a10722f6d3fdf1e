/*
 * Fills and animates several views of a training run: notices of changes, the preview of an
 * interaction, two windows and a sliding panel. Callers pass in the values, which the views turn
 * into texts, sprites and bars, mostly by walking ParamTypeList. Endless animations are kept in
 * members, so that the next Show or Hide can stop them before others touch the same images. The
 * two windows are created under the menu and get a callback that brings its main window back. In
 * CharaInfoView, SetParam has to come before SetExpParam, which adds its gains to the stored
 * values.
 */
#include "former/training/former_panels.h"

#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "training/results/param_diagram.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/panels/menu_view.h"
#include "training/views/windows/characteristic_list.h"
#include "util/colours.h"

namespace Ikusei {

using IkuseiUtil::ParamTypeList;

static const KnownComponent<BottomBaseView> knownBottom;

void StaminaView::Describe(Description& d) { d.Members<&StaminaView::view, &StaminaView::gauge>(); }
static const KnownComponent<StaminaView> knownStamina;

void DropView::DropItem(DropItemType kind, Callback<> onFinish) {
  // Calls back at once, so the caller can continue in the same way whether or not something drops.
  if (kind == DropItemType::None) return onFinish();
  // Ends a drop that is still under way before the count is read below.
  counter->CompleteDropAnimetion();
  // Passes the new total, not the increase: with 2 of a kind, the next drop carries 3.
  counter->DropItem({kind, counter->CountOf(kind) + 1}).OnComplete([onFinish] { onFinish(); });
}

void DropView::Describe(Description& d) { d.Members<&DropView::view, &DropView::counter>(); }
static const KnownComponent<DropView> knownDrop;

// ---- notices at the edge

void LeftNoticeView::NoticeParamChange(ParamValue val) {
  for (const ParamType type : ParamTypeList)
    if (val.GetVal(type) > 0) NoticeParamChange(std::string(IkuseiUtil::GetParamName(type)), val.GetVal(type));
}

void LeftNoticeView::NoticeParamChange(const NoticeInfo& info) {
  // A change from 40 to 55 is shown as 15 with a plus, one from 55 to 40 as 15 with a minus.
  NoticeParamChange(std::string(IkuseiUtil::GetParamName(ParamType(info.type))), info.value2 - info.value1);
}

void LeftNoticeView::NoticeParamChange(const std::string& name, int param) {
  constexpr double interval = 0.05;
  constexpr float moveWidth = 330;
  // Notices start at least 0.05 seconds apart, and none starts while the slots are used up;
  // otherwise the call repeats itself after the interval. Of three calls at the same moment, one
  // shows at once, one about 0.05 seconds later, and the third is put off twice.
  if (Time::Now() - beforeNoticeTime < interval || paramNoticeIdx >= paramText.size()) {
    DelayedCall(*this, interval, [this, name, param] { NoticeParamChange(name, param); });
    return;
  }
  beforeNoticeTime = Time::Now();
  Text& text = *paramText[paramNoticeIdx];
  text.SetText(fmt::format("{} {}{}", name, param >= 0 ? "＋" : "－", std::abs(param)));
  text.SetColour(Util::ConvertHexColorToColor(param >= 0 ? 0x3039e0 : 0xf1333c));

  Object& slot = *text.object.Parent();
  // Starts one width to the left of its resting place. The index sets the row: the third slot,
  // with a height of 60, lies at -120.
  slot.SetAnchoredPosition({-moveWidth, -slot.Size().y * float(paramNoticeIdx)});
  slot.SetActive(true);
  // paramNoticeNum counts the notices on screen, paramNoticeIdx is the next slot. The index
  // returns to 0 only when the last notice has gone, so a slot that empties earlier isn't reused
  // before then.
  ++paramNoticeNum;
  ++paramNoticeIdx;
  // A notice takes 2 seconds: half a second in, one at rest, half a second out.
  seqList.push_back(Sequence(*this)
                        .Append(MoveAnchoredXTo(slot, 0, 0.5).SetEase(Ease::OutQuint))
                        .Wait(1)
                        .Append(MoveAnchoredXTo(slot, -moveWidth, 0.5).SetEase(Ease::OutQuint))
                        .Call([this, &slot] {
                          slot.SetActive(false);
                          if (--paramNoticeNum == 0) paramNoticeIdx = 0;
                        }));
}

void LeftNoticeView::CompleteParamChange() {
  // The member is emptied first, and the loop walks the old list. Notices still waiting for a slot
  // aren't in it, so they appear later as usual.
  for (const Tween& seq : std::exchange(seqList, {})) seq.Complete();
}

void LeftNoticeView::Describe(Description& d) { d.Members<&LeftNoticeView::paramText>(); }
static const KnownComponent<LeftNoticeView> knownNotices;

// ---- the preview

void CommuInfoView::Show(ParamType param, const std::string& title, int prob, ParamValue currentParam,
                         ParamValue getParam) {
  commuTitle->SetText(title);
  commuTitleBaseImage->SetColour(ParamColour(param));
  happeningProb->SetText(fmt::format("{}%", prob));
  happeningProbImage->SetSprite(ViewSprite(fmt::format("run_risk_{}", HappeningBand(prob))));

  std::vector<ParamType> gained(ParamTypeList.begin(), ParamTypeList.end());
  // Leaves out unchanged parameters and puts the largest gain first; equal gains keep the order of
  // ParamTypeList. Gains of 5, 0 and 12 become 12 and 5. What exceeds the number of bars isn't
  // shown.
  std::erase_if(gained, [&](ParamType type) { return getParam.GetVal(type) == 0; });
  std::ranges::stable_sort(gained, std::greater(), [&](ParamType type) { return getParam.GetVal(type); });
  // The old loop must stop first, or it would go on fading bars that now show something else.
  growBarSeq.Kill();
  growBarSeq = Sequence(*this);
  for (size_t i = 0; i < bars.size(); ++i) {
    bars[i]->object.SetActive(i < gained.size());
    if (i >= gained.size()) continue;
    const int before = currentParam.GetVal(gained[i]), after = before + getParam.GetVal(gained[i]);
    // One index serves bars and paramIcon, so the template needs an icon for each bar.
    paramIcon[i]->SetSprite(ParamSprite(gained[i]));
    bars[i]->SetParam(gained[i]);
    bars[i]->Show(IkuseiUtil::GetParamRank(after), before, after);
    // A stopped loop can leave the bar half faded, so the new one starts from full alpha.
    bars[i]->growBar->SetAlpha(1);
    growBarSeq.Insert(0, FadeTo(*bars[i]->growBar, 0, 1).SetEase(Ease::Linear)).SetLoops(-1, Loop::BackAndForth);
  }
  panel->Show();
}

void CommuInfoView::Hide(Callback<> onFinish) {
  growBarSeq.Kill();
  panel->Hide(true, std::move(onFinish));
}

void CommuInfoView::Describe(Description& d) {
  using T = CommuInfoView;
  d.Members<&T::panel, &T::commuTitleBaseImage, &T::happeningProbImage, &T::commuTitle, &T::happeningProb, &T::bars,
            &T::paramIcon>();
}
static const KnownComponent<CommuInfoView> knownCommuInfoView;

// ---- windows

void CharaInfoWindow::Open(IkuseiDataManager& data, Callback<> closed) {
  onClose = std::move(closed);
  cardNameText->SetText(data.GetMainCardName());
  characteristics->Show(data.GetPossessCharacteristicIdList());
  // The values are copied into the callback now, so the diagram shows them as they were at this
  // call.
  window->Open([this, param = data.GetCurrentParam()] { diagram->Show(param); });
}

void CharaInfoWindow::Close() {
  // Runs before the window starts to close; ScoreWindow does it the other way round.
  onClose();
  CloseAndDestroy(*window, object);
}

void CharaInfoWindow::Describe(Description& d) {
  using T = CharaInfoWindow;
  d.Members<&T::window, &T::cardNameText, &T::diagram, &T::characteristics, &T::Close>();
}
static const KnownComponent<CharaInfoWindow> knownWindow;

void ScoreWindow::ShowSocreWindow(int score1, int score2, Callback<> closed) {
  onClose = std::move(closed);
  baseScore->SetText(std::to_string(score1));
  characteristicScore->SetText(std::to_string(score2));
  totalScore->SetText(std::to_string(score1 + score2));
  window->Open();
}

void ScoreWindow::Close() {
  CloseAndDestroy(*window, object);
  // Read after CloseAndDestroy, so this relies on the object outliving that call.
  onClose();
}

void ScoreWindow::Describe(Description& d) {
  using T = ScoreWindow;
  d.Members<&T::window, &T::baseScore, &T::characteristicScore, &T::totalScore, &T::Close>();
}
static const KnownComponent<ScoreWindow> knownScore;

template <class Window>
static Window& OpenInsteadOf(MenuView& menu) {
  // The menu's own windows close first, so the new one takes their place; the caller still has to
  // open it.
  menu.CloseAllWindow();
  return Instantiate<Window>(&menu.GetTransform());
}

static Callback<> LeadsBackTo(MenuView& menu) {
  return {menu, [&menu] { menu.OpenMainWindow(); }};
}

void OpenCharaInfoWindow(MenuView& menu, IkuseiDataManager& data) {
  OpenInsteadOf<CharaInfoWindow>(menu).Open(data, LeadsBackTo(menu));
}

void ShowSocreWindow(MenuView& menu, int score1, int score2) {
  OpenInsteadOf<ScoreWindow>(menu).ShowSocreWindow(score1, score2, LeadsBackTo(menu));
}

// ---- the panel

static int GradeOf(int value) {  // with the numbers of RankSprite
  const Manager::GlobalInfo& global = *Manager::Store().global_info;
  // Ordered from the highest border down, because the first one reached decides. With borders of
  // 600 for S and 800 for SS, a value of 700 gets 4. Below the border for B the grade is 1.
  const std::pair<int, int> grades[] = {{global.MissionCharacter_ParamBorder_SSS, 8},
                                        {global.MissionCharacter_ParamBorder_SS, 6},
                                        {global.MissionCharacter_ParamBorder_S, 4},
                                        {global.MissionCharacter_ParamBorder_A, 3},
                                        {global.MissionCharacter_ParamBorder_B, 2}};
  for (const auto& [border, grade] : grades)
    if (value >= border) return grade;
  return 1;
}

void CharaInfoView::Show(bool isCommuSelectView) {
  tabs->SetActive(!isCommuSelectView);
  commuTitleImage->object.SetActive(isCommuSelectView);
  // An interaction needs the parameters; otherwise the tab chosen last stays, as read from the
  // object's own active flag.
  SelectTab(isCommuSelectView || parameter->IsActiveSelf());
  // Show(false) doesn't bring the button back; that takes ShowOpenButton.
  if (isCommuSelectView) HideOpenButton();
  Slide(true);

  // share is the weight of the grades: at 0 only numbers are visible, at 1 only grades, and at
  // 0.25 the numbers have an alpha of 0.75.
  const auto showGrades = [this](float share) {
    for (const auto& text : values) text->SetAlpha(1 - share);
    for (const auto& image : grades) image->SetAlpha(share);
  };
  // Stopped before the reset, since a running loop would overwrite the alphas again.
  fadeSeq.Kill();
  showGrades(0);
  if (isCommuSelectView) return;
  // One round lasts 7 seconds: numbers for 3, a change of 0.5, grades for 3, and a change back of
  // 0.5.
  fadeSeq = Sequence(*this).Wait(3).Append(TweenValue(*this, 0.f, 1.f, 0.5, showGrades));
  fadeSeq.Wait(3).Append(TweenValue(*this, 1.f, 0.f, 0.5, showGrades)).SetLoops(-1);
}

void CharaInfoView::Hide(Callback<> onFinish) {
  fadeSeq.Kill();
  Slide(false);
  // Must come after Slide, which completes hidden and would otherwise run the new callback at
  // once. The 0.2 seconds equal the time of the slide.
  if (onFinish) hidden = DelayedCall(0.2, std::move(onFinish)).EndWith(*this);
}

void CharaInfoView::Slide(bool up) {
  // Runs the callback of an earlier Hide that is still pending, so it can't arrive in the middle
  // of this slide.
  hidden.Complete();
  isUp = up;
  openArrow->SetActive(!up);
  closeArrow->SetActive(up);
  MoveParts(0.2);
}

void CharaInfoView::MoveParts(double seconds) {
  for (const auto& part : {baseImage, openAndCloseButton}) isUp ? part->MoveIn(seconds) : part->MoveOut(seconds);
}

void CharaInfoView::ShowOpenButton() {
  openArrow->SetActive(true);
  closeArrow->SetActive(false);
  openAndCloseButton->object.SetActive(true);
}

void CharaInfoView::HideOpenButton() { openAndCloseButton->object.SetActive(false); }

void CharaInfoView::OnClickOpenAndCloseButton() {
  // Moves the parts to the end of the current direction in no time; isUp stays as it is.
  MoveParts(0);
  hidden.Complete();
}

void CharaInfoView::SelectTab(bool isParameter) {
  parameter->SetActive(isParameter);
  tokusei->object.SetActive(!isParameter);
  paramButton->SetTab(isParameter);
  tokuseiButton->SetTab(!isParameter);
}

void CharaInfoView::SetParam(ParamValue param) {
  current = param;
  // The type's index selects the image, so the template must list grades, and likewise values, in
  // that order.
  for (const ParamType type : ParamTypeList) grades[IndexOf(type)]->SetSprite(RankSprite(GradeOf(param.GetVal(type))));
  // An empty gain removes an earlier preview and its colour.
  SetExpParam({});
}

void CharaInfoView::SetExpParam(ParamValue exp) {
  std::vector<ParamType> gained;
  for (const ParamType type : ParamTypeList) {
    // The preview stops at the maximum: with a limit of 1000, 950 and a gain of 100 show 950→1000.
    // Without a rise only the present number is written.
    const int before = current.GetVal(type), after = std::min(before + exp.GetVal(type), IkuseiUtil::MaxParamValue());
    values[IndexOf(type)]->SetText(after > before ? fmt::format("{}→{}", before, after) : std::to_string(before));
    if (exp.GetVal(type) > 0) gained.push_back(type);
  }
  SetParamTextColor(gained, {1, 0, 0});
}

void CharaInfoView::SetParamTextColor(const std::vector<ParamType>& typeList, Colour c) {
  // Types outside the list turn black, so each call replaces the marks of the one before.
  for (const ParamType type : ParamTypeList)
    values[IndexOf(type)]->SetColour(std::ranges::count(typeList, type) > 0 ? c : Util::black_color);
}

void CharaInfoView::SetCommuTitle(ParamType type, const std::string& name, int failedPer) {
  commuTitleImage->SetColour(ParamColour(type));
  commuTitleText->SetText(fmt::format("{}　ハプニング率 {}%", name, failedPer));
}

void CharaInfoView::Describe(Description& d) {
  using T = CharaInfoView;
  d.Members<&T::tokusei, &T::baseImage, &T::parameter, &T::tabs, &T::paramButton, &T::tokuseiButton,
            &T::commuTitleImage, &T::commuTitleText, &T::values, &T::grades, &T::openAndCloseButton, &T::openArrow,
            &T::closeArrow, &T::SelectTab, &T::OnClickOpenAndCloseButton>();
}
static const KnownComponent<CharaInfoView> knownPanel;

}  // namespace Ikusei
