/*
 * Shows the score on a button and turns a press into an inspiration. The press goes through
 * ExecSpecial to the rules, and the notice that these return comes back to the presenter as a
 * cut-in. The button is brought up to date each time the action buttons appear.
 */
#include "training/modes/inspiration/hirameki_presenter.h"

#include "core/contains.h"
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei {

static const IkuseiMode<HiramekiPresenter> mode(SpecialCommandId::Hirameki);

void HiramekiPresenter::InitializeSpecialCommandViews() {
  specialButton = view->InitializeSpecialCommandButton<HiramekiActionButton>();
  specialButton->GetSpecialButton().OnClick.Add(scope, [this] { OnClickSpecialButton(); });
  cutIn = Instantiate<HiramekiCutIn>(&view->cutIn->GetTransform());
}

void HiramekiPresenter::OnChangeBottomArea(BottomAreaType type) {
  // Enough points aren't sufficient: the special command must also be among those offered now.
  if (type == BottomAreaType::ActionButtons)
    specialButton->SetPercent(
        specialData().HiramekiPoint(),
        specialData().CanHirameki() && Contains(data->GetOfferedCommands(), CommandType::Special));
  IkuseiPresenter::OnChangeBottomArea(type);
}

void HiramekiPresenter::OnClickSpecialButton() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  view->ClearBottomArea(
      true, {scope, [this] {
               // Below 100 points the press runs an action that only returns two messages; it
               // changes no data and uses no turn.
               if (!specialData().CanHirameki())
                 return ExecSpecial(
                     false, [] { return Notices{NoticeInfo("ひらめき失敗"), NoticeInfo("まだひらめいていない。")}; });
               ExecSpecial(specialData().IsConsumeTurn(), [this] { return specialData().ExecHirameki(); });
             }});
}

Task<> HiramekiPresenter::ExecSpecialCommandProcessOnNotice(NoticeInfo info) {
  constexpr CommuResultType results[] = {CommuResultType::Success, CommuResultType::GreatSuccess,
                                         CommuResultType::Failed};  // indexed by HiramekiNoticeType
  // The values count from 1, so 2 takes results[1], the great success. A value outside the table
  // shows nothing.
  if (info.value1 < 1 || info.value1 > int(std::size(results))) co_return;
  const CommuResultType result = results[info.value1 - 1];
  co_await view->ShowCommuResultCutIn(result, cutIn);
  if (result == CommuResultType::Failed) co_await view->ShowSystemMessage({"ひらめいた内容を忘れてしまった……。"});
}

// ---- its views

void HiramekiActionButton::SetPercent(int per, bool canHirameki) {
  constexpr int most = HiramekiDataManager::MaxHiramekiPoint;
  percentText->SetText(fmt::format("{}%", per));
  // The text gives the points themselves while the bar fills by their share of 120: 60 points read
  // "60%" on a half-filled bar.
  barImage->SetFillAmount(float(per) / most);
  specialButton->TargetImage()->SetSprite(buttonSprite[per >= most]);
  IkuseiUtil::SetEnabledGrayscaleButton(*specialButton, canHirameki);
  shine->SetActive(canHirameki);
}

void HiramekiActionButton::Describe(Description& d) {
  using T = HiramekiActionButton;
  d.Members<&T::specialButton, &T::buttonSprite, &T::barImage, &T::percentText, &T::shine>();
}

}  // namespace Ikusei
