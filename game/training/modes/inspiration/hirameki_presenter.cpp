#include "training/modes/inspiration/hirameki_presenter.h"

#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei {

static const IkuseiMode<HiramekiPresenter> mode(SpecialCommandId::Hirameki);

void HiramekiPresenter::InitializeSpecialCommandViews() {
  specialButton = view->InitializeSpecialCommandButton<HiramekiActionButton>();
  specialButton->GetSpecialButton().OnClick.Add([this] { OnClickSpecialButton(); });
  cutIn = Instantiate<HiramekiCutIn>(&view->cutIn->GetTransform());
}

void HiramekiPresenter::OnChangeBottomArea(BottomAreaType type) {
  if (type == BottomAreaType::ActionButtons)
    specialButton->SetPercent(specialData().HiramekiPoint(), specialData().CanHirameki());
  IkuseiPresenter::OnChangeBottomArea(type);
}

void HiramekiPresenter::OnClickSpecialButton() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  view->ClearBottomArea(true, [this] {
    if (specialData().CanHirameki()) return ExecHirameki();
    ShowWithinTurn({NoticeInfo("ひらめき失敗"), NoticeInfo("まだひらめいていない。")});
  });
}

void HiramekiPresenter::ExecHirameki() {
  const bool endsTurn = specialData().IsConsumeTurn();
  Notices notices = endsTurn ? Stages::BeginAction(*data) : Notices();
  Append(notices, specialData().ExecHirameki());
  if (endsTurn) return ShowStage(Stages::EndAction(*data, std::move(notices)));
  ShowWithinTurn(std::move(notices), data->CheckSkillCutin());
}

void HiramekiPresenter::ShowWithinTurn(Notices notices, std::vector<SkillCutInInfo> cutIns) {
  ShowCutInAndNotice({std::move(notices), std::move(cutIns), ComebackTimingType::OnTheWayActionSelect},
                     [this] { view->ShowActionButtons(); });
}

Task<> HiramekiPresenter::ExecSpecialCommandProcessOnNotice(NoticeInfo info) {
  constexpr CommuResultType results[] = {CommuResultType::Success, CommuResultType::GreatSuccess,
                                         CommuResultType::Failed};  // by HiramekiNoticeType
  if (info.value1 < 1 || info.value1 > int(std::size(results))) co_return;
  const CommuResultType result = results[info.value1 - 1];
  view->ClearBottomArea();
  cutIn->ShowCutInPlate();
  if (co_await view->ShowCommuResultCutIn(result)) cutIn->SkipCutInPlate();
  if (result == CommuResultType::Failed) co_await view->ShowSystemMessage({"ひらめいた内容を忘れてしまった……。"});
}

Task<> HiramekiPresenter::ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id, ComebackTimingType comebackTiming) {
  if (!data->IsShowEpisodeTitleCutIn(id)) co_return;
  const NoticeInfo points = specialData().GetHiramekiPointAtEpisode();
  data->SaveData(comebackTiming);
  if (!points.text1.empty()) co_await ShowNotice(points, {.waitTouch = true});
}

// ---- its views

void HiramekiActionButton::SetPercent(int per, bool canHirameki) {
  constexpr int most = HiramekiDataManager::MaxHiramekiPoint;
  percentText->SetText(fmt::format("{}%", per));
  barImage->SetFillAmount(float(per) / most);
  specialButton->TargetImage()->SetSprite(buttonSprite[per >= most]);
  IkuseiUtil::SetEnabledGrayscaleButton(*specialButton, canHirameki);
  shine->SetActive(canHirameki);
}

void HiramekiActionButton::Describe(Description& d) {
  using T = HiramekiActionButton;
  d.Members<&T::specialButton, &T::buttonSprite, &T::barImage, &T::percentText, &T::shine>();
}

void HiramekiCutIn::ShowCutInPlate() { StartRoutine(IkuseiUtil::AnimateCutInPlate(cutInPlate, {0, 0, 0})); }

void HiramekiCutIn::SkipCutInPlate() {
  StopAll();
  cutInPlate->object.SetActive(false);
}

void HiramekiCutIn::Describe(Description& d) { d.Members<&HiramekiCutIn::cutInPlate>(); }

}  // namespace Ikusei
