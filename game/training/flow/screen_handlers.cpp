// What the buttons of the training screen do, and auto play, which presses them.
#include "data/data_manager.h"
#include "mission/entry/disaster_stand.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "training/flow/ikusei_presenter.h"
#include "training/flow/views.h"
#include "training/saves/save_files.h"
#include "training/services/run_disasters.h"
#include "util/platform/screen.h"
#include "util/storage/settings.h"

namespace Ikusei {

using IkuseiSoundManager::PlaySE, IkuseiSoundManager::SENameCommand;

// ---- the actions of a turn

void IkuseiPresenter::BindActions() {
  view->onChangeBottomArea.Add(scope, [this](BottomAreaType type) { OnChangeBottomArea(type); });
  view->onShowPartner.Add(scope, [this] { OnShowPartner(); });

  ActionButtonsView& actions = *view->actionButtons;
  actions.onClickCommuButton.Add(scope, [this] { OnClickCommuButton(); });
  actions.onClickRestButton.Add(scope, [this] { OnClickRestButton(); });
  actions.onClickSageBookButton.Add(scope, [this] { OnClickSageBookButton(); });
  actions.onClickSpecialInfoButton.Add(scope, [this] { view->tokusyuHint->Open(data->GetTokusyuHintSlideNameList()); });
  actions.onClickItemDirectButton.Add(scope, [this] { view->menu->OpenItemWindowDirect(); });
  actions.onClickDisasterAppearingButton.Add(scope, [this] { OnClickDisasterAppearingButton(); });
  actions.onClickDisasterCancelSettingButton.Add(scope, [this] { OpenSettings(SettingTab::Disaster); });
  actions.onAskInterruption.Add(scope, [this] { PlayInterruptionVoice(); });
  actions.onInterruption.Add(scope, [this] { OnInterruption(); });

  CommuButtonsViewRenovate& commus = *view->commuButtonsRenovate;
  commus.onClickCommuDetailButton.Add(scope, [this](ParamType type) { OnClickCommuDetailButton(type); });
  commus.onClickExecCommuButton.Add(scope, [this](ParamType type) { OnClickExecCommuButton(type); });
  commus.onClickCommuBackButton.Add(scope, [this] { OnClickCommuBackButton(); });
}

// Voice and text come from one serif, so what is heard matches what is read. The detail opens in
// the callback of ShowCommuButtons, and SelectedCommu is read at that moment, not at the click, so
// a choice made in between is respected.
void IkuseiPresenter::OnClickCommuButton() {
  PlaySE(SENameCommand);
  const RunVoices::Serif serif = data->voices.GetCommuSerif();
  const auto showDetail = [this, voice = serif.voiceFile] {
    view->layered2dCharacter->PlayVoiceMainCharacter(voice);
    view->ShowCommuDetail(data->SelectedCommu);
  };
  view->ShowCommuButtons(serif.text, {scope, showDetail});
}

void IkuseiPresenter::OnClickCommuDetailButton(ParamType type) {
  PlaySE(IkuseiSoundManager::SENameCommuButtonChoice);
  data->SelectedCommu = type;
  view->ShowCommuDetail(type);
}

void IkuseiPresenter::OnClickCommuBackButton() { view->ShowActionButtonsFromCommu(); }

// Executes the type handed in by the button or by ProcessAuto, not SelectedCommu. From here
// ShowStage takes over: it saves, plays the stage and goes on to the next one.
void IkuseiPresenter::OnClickExecCommuButton(ParamType type) {
  PlaySE(SENameCommand);
  view->HideCommuSelect();
  ShowStage(Stages::ExecCommu(*data, type));
}

void IkuseiPresenter::OnClickRestButton() {
  PlaySE(SENameCommand);
  // PrepareRest runs here, while the callback is being built, and its result is carried in the
  // capture. ExecRest runs later, when ClearBottomArea calls back.
  view->ClearBottomArea(
      true, {scope, [this, prepared = Stages::PrepareRest(*data)] { ShowStage(Stages::ExecRest(*data, prepared)); }});
}

void IkuseiPresenter::ExecSpecial(bool endsTurn, const std::function<Notices()>& action) {
  ShowStage(Stages::ExecSpecial(*data, endsTurn, action));
}

// Enables what the turn offers and then takes Special away if need be. The order matters, as the
// later call has the last word. A true canUse does not force Special on: it still has to be among
// the offered commands.
void IkuseiPresenter::SetSpecialUsable(bool canUse) {
  view->actionButtons->SetEnableButton(data->GetOfferedCommands());
  if (!canUse) view->actionButtons->SetUnableButton(CommandType::Special);
}

void IkuseiPresenter::OnClickSageBookButton() {
  PlaySE(SENameCommand);
  view->OpenSageBookWindow(data->GetCurrentKakuseiId());
}

void IkuseiPresenter::OnClickItemUseButton(int idx) {
  StageResult use = Stages::UseItem(*data, idx);
  view->actionButtons->SetUnUseItemNum(data->GetUnUseItemNum());
  view->HideCommuSelect();
  // A second item can be used while the notices of the first are still running. Both tasks would
  // take from the same notice queue in data, so the older one is stopped before the new one
  // starts. When the notices are through, the player returns to the action buttons of the same
  // turn instead of moving to another stage.
  itemNotices.Stop();
  itemNotices = ShowCutInAndNotice(std::move(use), {scope, [this] { view->ShowActionButtons(); }});
}

void IkuseiPresenter::ChangeTerminalAreaSpecialCommand(bool isShowing) {
  // Kept in data as well as on the button, because the long click on the skip button sets the auto
  // button again from this flag.
  data->IsShowingTerminalArea = isShowing;
  view->systemButtons->SetEnabledAutoButton(!isShowing);
}

// ---- windows. Auto play stops behind them, and while the player has hidden the text to see the picture

void IkuseiPresenter::BindWindows() {
  view->systemButtons->onClickMenuButton.Add(scope, [this] {
    StopAuto();
    view->menu->OpenMainWindow();
  });
  view->systemButtons->onClickLogButton.Add(scope, [this] {
    StopAuto();
    view->log->Show(data->log.GetLogs());
    view->systemButtons->SetLog(true);
  });
  view->log->onHideLogWindow.Add(scope, [this] { view->systemButtons->SetLog(false); });
  view->basicInfo->onClickHelpButton.Add(scope, [this] {
    Util::OpenHelpWindow(Util::HelpType::Ikusei);
    StopAuto();
  });
  view->onHideText.Add(scope, [this] {
    if (data->IsTextAuto()) StopAuto();
  });
  view->partnerCharacter->onClickBaseImage.Add(scope, [this] { view->menu->ShowPartyWindowDirect(); });
  // Auto play could be started while the hint's pictures were loading.
  view->tokusyuHint->onOpen.Add(scope, [this] { StopAuto(); });
  view->tokusyuHint->onClickDetail.Add(scope,
                                       [this] { view->webView->OpenSpecialCommandInfo(data->GetSpecialCommandId()); });
  view->SageBook->onClickStatusTabButton.Add(scope, [this] { OnClickSageBookWindowStatusTabButton(); });
  view->SageBook->onClose.Add(scope, [this] {
    view->miniChara->Hide();
    OnClickSageBookWindowCloseCallback();
  });

  MenuView& menu = *view->menu;
  menu.onAskInterruption.Add(scope, [this] { PlayInterruptionVoice(); });
  menu.onInterruption.Add(scope, [this] { OnInterruption(); });
  menu.onDiscontinue.Add(scope, [this] { OnDiscontinue(); });
  menu.onClickItemUse.Add(scope, [this](int idx) { OnClickItemUseButton(idx); });
  // Changes the message view directly and stores nothing. Settings are stored in the
  // onClickFixedSetting handler below.
  menu.onChangeTransparency.Add(scope, [this](float value) { view->charaMessage->SetTransparency(value); });
  menu.onClickFixedSetting.Add(scope, [this](const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo) {
    RunSettings::SetSetting(info);
    data->settings.SetIkuseiSetting(ikuseiInfo);
    view->ApplyTextSettings();
    view->ShowDisasterButtons();
  });
  menu.onClickCloseSetting.Add(scope, [this] { view->ApplyTextSettings(); });

  DisasterAppearView& disaster = *view->disasterAppear;
  disaster.onClickSubjugation.Add([] { Manager::Store().GoToYakusaiEvent(); });
  disaster.onClickDiscontinue.Add(scope, [this] { OnClickDisasterDiscontinueButton(); });
  disaster.onClickPostpone.Add(scope, [this] {
    // CheckDisaster let go of the screen before it showed this window, so it is held again if auto
    // play is still on.
    KeepAwake(data->settings.IsIkuseiAuto());
    view->disasterAppear->Hide(false);
  });
}

void IkuseiPresenter::OpenSettings(SettingTab tab) {
  // Calls SetAuto directly, not StopAuto, so the buttons and the message are refreshed and a
  // waiting automatic click is dropped even if auto is already off.
  SetAuto(false);
  view->menu->OpenSettingWindowDirect(tab);
}

// The disaster may have ended while the app was in the background.
void IkuseiPresenter::OnClickDisasterAppearingButton() {
  if (RunDisasters::IsDisasterAppearing()) return Manager::Store().GoToYakusaiEvent();
  TellThatTimeIsOver({scope, [this] { view->ShowActionButtons(); }});
}

// Runs on the player's click, and also from CheckDisaster when the settings give up a disaster of
// this rank. The window stays until the API has called back, and the screen is held again just
// before it hides.
void IkuseiPresenter::OnClickDisasterDiscontinueButton() {
  const auto stop = [this] {
    KeepAwake(data->settings.IsIkuseiAuto());
    view->disasterAppear->Hide(true);
  };
  RunDisasters::CallDisasterStopAPI({scope, stop});
}

// ---- leaving

void IkuseiPresenter::PlayInterruptionVoice() {
  // The question is still open at this point, so auto play must not go on choosing actions behind
  // it.
  StopAuto();
  if (data->CanShowMainCharacter())
    view->layered2dCharacter->PlayVoiceMainCharacter(data->voices.GetInterruptionSerif());
}

void IkuseiPresenter::OnInterruption() {
  data->SaveSafetyFile();
  IkuseiUtil::DeleteSafetyFile();
  GoToHome();
}

void IkuseiPresenter::OnDiscontinue() {
  const auto leave = [this] {
    // The save file goes once the stop request has called back, not at the click. Until then the
    // run stays on disk.
    IkuseiUtil::DeleteSaveFile();
    GoToHome();
  };
  Manager::ApiManager::Instance()->Post(Manager::TrainingStopApi(), {scope, leave});
}

// Stops the stages: otherwise they would continue behind the falling curtain, and save a run that has been given up.
void IkuseiPresenter::GoToHome() {
  // autoPlay and itemNotices were started by this scope too, so they end here along with the
  // stages.
  scope.StopAll();
  Manager::SceneManager::Instance()->LoadScene("Home");
}

// awake holds at most one object, so repeated calls with true do not add up and a single false
// lets go. The cast to void gives both branches of the conditional the same type, as reset returns
// nothing.
void IkuseiPresenter::KeepAwake(bool isAwake) { isAwake ? void(awake.emplace()) : awake.reset(); }

// ---- auto and skip

void IkuseiPresenter::BindAutoAndSkip() {
  SystemButtonsView& buttons = *view->systemButtons;
  buttons.onClickAutoButton.Add(scope, [this] { OnClickAutoButton(); });
  buttons.onClickSkipButton.Add(scope, [this] { OnClickSkipButton(); });
  buttons.onLongClickAutoButton.Add(scope, [this] { OpenSettings(SettingTab::Auto); });
  buttons.onLongClickSkipButton.Add(scope, [this] {
    OpenSettings(SettingTab::Skip);
    // The auto button must stay disabled while the terminal area is showing, so its state is set
    // again from the flag once the settings have been opened.
    view->systemButtons->SetEnabledAutoButton(!data->IsShowingTerminalArea);
  });
}

void IkuseiPresenter::OnClickAutoButton() {
  // The first click opens the warning and leaves auto as it was. Later clicks toggle it.
  if (Util::IsFirstTime(Util::PPKeys::HAS_CLICKED_IKUSEI_AUTO)) return view->menu->OpenAutoWarningWindow();
  SetAuto(!data->settings.IsAuto);
}

void IkuseiPresenter::OnClickSkipButton() {
  SetSkip(!data->settings.IsSkip);
  // True when skip has just been switched on but no kind of skipping is chosen, so the button
  // would have no effect. Switching skip off gives false, and the settings then open on the first
  // use alone. Opening them also stops auto play.
  const bool skipsNothing = data->settings.IsSkip && !data->settings.IkuseiSetting().SkipsAny();
  if (!Util::IsFirstTime(Util::PPKeys::HAS_CLICKED_IKUSEI_SKIP) && !skipsNothing) return;
  OpenSettings(SettingTab::Skip);
  view->menu->OfferAllSkips();
}

void IkuseiPresenter::SetSkip(bool isSkip) {
  data->settings.SetSkip(isSkip);
  view->systemButtons->SetSkip(isSkip);
  // Acts as a tap, so that an episode waiting for the player moves on at once and not at the next
  // tap.
  if (data->settings.IsSkipCurrentEpisode()) TouchManager::OnClickScreen();
}

void IkuseiPresenter::StopAuto() {
  if (data->settings.IsAuto) SetAuto(false);
}

// Switches auto in the settings, on the button and in the views. A pending automatic click is
// cancelled in both directions, so switching on starts from a clean wait.
void IkuseiPresenter::SetAuto(bool isAuto) {
  data->settings.SetAuto(isAuto);
  view->systemButtons->SetAuto(isAuto);
  view->SetAutoInProgress();
  view->charaMessage->ShowMessageObject();
  autoPlay.Stop();
  if (!isAuto) return KeepAwake(false);

  TouchManager::OnClickScreen();
  if (!data->settings.IsIkuseiAuto()) return;
  // Showing the action buttons again leads to OnChangeBottomArea, which starts ProcessAuto. In
  // other areas nothing is started here: auto play begins when the action buttons next appear.
  if (data->BottomArea == BottomAreaType::ActionButtons || data->BottomArea == BottomAreaType::CommuButtons)
    view->ShowActionButtonsFromCommu();
  KeepAwake(true);
}

void IkuseiPresenter::OnChangeBottomArea(BottomAreaType type) {
  data->BottomArea = type;
  // ProcessAuto itself moves the area on to the commu buttons. That change returns here, before
  // the Stop below, so the task does not cancel itself halfway. The Stop is for action buttons
  // shown twice, which would otherwise leave two tasks clicking.
  if (type != BottomAreaType::ActionButtons || !data->settings.IsIkuseiAuto()) return;
  autoPlay.Stop();
  autoPlay = scope.StartTask(ProcessAuto());
}

Task<> IkuseiPresenter::ProcessAuto() {
  // The choice is made before the first wait and kept to the end. Then the same handlers run as
  // for the player's clicks, with one wait before each: a rest takes one wait and one click, a
  // commu takes three of both. Stopping autoPlay during a wait drops the clicks that are left.
  const ParamType type = data->AutoSelectParmaType();
  const bool rests = data->RestsInAuto(type);
  co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
  if (rests) co_return OnClickRestButton();
  OnClickCommuButton();
  co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
  OnClickCommuDetailButton(type);
  co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
  OnClickExecCommuButton(type);
}

}  // namespace Ikusei
