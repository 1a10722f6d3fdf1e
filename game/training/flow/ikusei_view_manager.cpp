/*
 * Connects the views of the training screen with one another and with the run's data, so that the
 * presenter can ask for whole changes of the screen. Initialize must come first, as the other
 * methods read the run through the pointer it stores. The lower part of the screen is shared by
 * messages, action buttons and commu buttons: a switch first fades out the old panels and then
 * shows the new one, and a later switch cancels one that is still waiting. isMovedIn and
 * isStillScreen remember the state that delayed steps and new lines have to respect.
 */
#include "training/flow/ikusei_view_manager.h"

#include "data/player/tutorial_util.h"
#include "resources/models/chara_model_manager.h"
#include "story/stage/z8_effect_controller.h"
#include "training/flow/views.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/services/run_disasters.h"
#include "util/text.h"

namespace Ikusei {

static const KnownComponent<IkuseiViewManager> knownIkuseiViewManager;

void IkuseiViewManager::Initialize(IkuseiDataManager& run) {
  // Only the address is kept, so the run must outlive the use of this view.
  data = &run;
  layered2dCharacter->Initialize(run.MainCharacterCardId(), run.GetPartnerCharacterCardIDList());
  InitializeEpisodeViews();

  cutIn->Initialize(run);
  basicInfo->Initialize(run);
  partnerCharacter->Initialize(run);
  // True if the run has at least one item, or an event item whose id isn't the default one.
  actionButtons->Initialize(!run.GetItemInfoList().empty() || run.EventItemInfo().id != ItemID{});
  commuButtonsRenovate->Initialize(run.GetCommuTitleDic());
  const bool isTopTaken = tutorialSpot || !TutorialUtil::TutorialEnd();  // by the goal, or by the guide's balloon
  commuSerif->Initialize(run.MainCharacterCharaId, run.GetMainCharacterIsAdult(), isTopTaken);
  commuPlaying->Initialize(run);
  menu->Initialize(run);
  SageBook->Initialize(miniChara->MiniCharaTexture());
  partResult->Initialize(run);
  kakuseiHint->Initialize(miniChara->MiniCharaTexture());

  // A resumed run replaces this with its last background in the presenter's RestoreScreen.
  background->SetBackgroundImage(run.GetCurrentPartFirstBGName());
  actionButtons->SetUnUseItemNum(run.GetUnUseItemNum());
  ApplyTextSettings();
}

void IkuseiViewManager::InitializeEpisodeViews() {
  story::Z8EffectController& effects = *episodeEffect;
  // The effects find characters and pictures by name through these two callbacks, so they need no
  // knowledge of the views that hold them.
  effects.GetCharaModelController = [this](const std::string& name) {
    return layered2dCharacter->GetEpisodeCharacter(name);
  };
  effects.GetStoryImage = [this](const std::string& name) { return episodeImage->GetEpisodeImage(name); };
  effects.modelLayer = layered2dCharacter->GetEpisodeCharacterTransform();
  effects.imageLayer = episodeImage->object;
  episodeImage->onStill = [this](bool isStill) { ChangeStillScreen(isStill); };
  still->onShowOnlyStill.Add(*this, [this](bool isOnly) { ShowOnlyStill(isOnly); });
  // ShowOnlyStill raises onHideText too, so its listeners learn of both ways of hiding the text.
  Forward(charaMessage->onHide, onHideText);
  charaMessage->choice = choice->object;
  // A full system box waits for the reader before it is cleared.
  systemMessage->pageWait = [this] { return WaitForReader(); };
}

Task<> IkuseiViewManager::After(double seconds, Callback<> then) {
  // Unscaled time runs on at its normal pace when the game's time scale is changed.
  co_await UnscaledSeconds(seconds);
  then();
}

// ---- the bottom area

void IkuseiViewManager::ChangeBottomArea(BottomAreaType type) {
  // Drops a switch that is still fading, which would otherwise put its buttons over the new area.
  // ShowActionButtons and ShowCommuButtons call this as the last step of their own switch.
  nextBottomArea.Stop();
  onChangeBottomArea.Raise(type);
}

// The panels fade together, and `then` runs once, after the slowest. The list is passed by value
// because the coroutine outlives the call that made it.
Task<> IkuseiViewManager::AfterHiding(std::vector<Ref<FadingPanel>> panels, bool isAnimate, Callback<> then) {
  std::vector<Task<>> fades;
  for (const auto& panel : panels) fades.push_back(panel->FadeOut(isAnimate));
  co_await All(std::move(fades));
  then();
}

void IkuseiViewManager::ClearBottomArea(bool isAnimate, Callback<> onFinish) {
  ChangeBottomArea(BottomAreaType::None);
  commuSerif->Hide();
  // Unlike the switches below, this task isn't kept in nextBottomArea, so a later change of the
  // area doesn't stop it and onFinish still runs.
  StartTask(AfterHiding({charaMessage->box, systemMessage->box, actionButtons->panel, commuButtonsRenovate->panel},
                        isAnimate, std::move(onFinish)));
}

void IkuseiViewManager::ShowActionButtons() {
  const auto showActions = [this] {
    ShowDisasterButtons();
    actionButtons->Show(true);
    ChangeBottomArea(BottomAreaType::ActionButtons);
  };
  nextBottomArea.Stop();
  // Only the messages are faded out here. Commu buttons that are still open have to be hidden
  // beforehand, as ShowActionButtonsFromCommu does.
  nextBottomArea = StartTask(AfterHiding({charaMessage->box, systemMessage->box}, true, {*this, showActions}));
}

void IkuseiViewManager::ShowDisasterButtons() {
  actionButtons->SetDisasterButtons(RunDisasters::IsDisasterAppearing(),
                                    RunDisasters::IsShowDisasterCancelSetting(*data));
}

// onHide runs when the action buttons are gone and the commu buttons are already shown, just
// before the change of the area is announced. An empty serif shows no balloon. Both are captured
// by value, as the fade ends after this call has returned.
void IkuseiViewManager::ShowCommuButtons(const std::string& serif, Callback<> onHide) {
  const auto showCommus = [this, serif, onHide] {
    commuButtonsRenovate->Show(data->GetCommuLevelDicCopy(), true);
    partnerCharacter->SetLoveValue(data->GetPartnerCharacterLoveDic());
    commuSerif->Show(serif);
    onHide();
    ChangeBottomArea(BottomAreaType::CommuButtons);
  };
  nextBottomArea.Stop();
  nextBottomArea = StartTask(AfterHiding({actionButtons->panel}, true, {*this, showCommus}));
}

void IkuseiViewManager::ShowCommuDetail(ParamType type) {
  commuButtonsRenovate->SetPressedButton(type, data->GetDisplayCommuMissProb(type));
  commuInfoRenovate->Show(data->GetCurrentParam(), data->GetShowCommuEffectParam(type));
  partnerCharacter->Show(data->GetPartnerShowInfo(type));
  // Raised last, so that listeners find the partners already on the screen.
  onShowPartner.Raise();
}

void IkuseiViewManager::HideCommuSelect(Callback<> onFinish) {
  // ClearBottomArea doesn't cover the partners, so they are hidden separately.
  partnerCharacter->Hide();
  ClearBottomArea(true, std::move(onFinish));
}

void IkuseiViewManager::ShowActionButtonsFromCommu() {
  // The action buttons wait for the end of the clearing, because it fades out their panel too and
  // would work against showing them.
  HideCommuSelect({*this, [this] { ShowActionButtons(); }});
}

// ---- header, system buttons and bottom area

void IkuseiViewManager::MoveIn(bool isAnimate, Callback<> onFinish, bool isShowBasicInfo) {
  isMovedIn = true;
  if (isShowBasicInfo) basicInfo->Show(isAnimate);
  ClearBottomArea(isAnimate);
  const auto finish = [this, onFinish] {
    // MoveOut may have been called during the wait. If it comes 0.5 s after an animated MoveIn,
    // the system buttons stay hidden at 1 s, but onFinish still runs.
    if (isMovedIn) systemButtons->Show(true);
    onFinish();
  };
  StartTask(After(isAnimate ? 1 : 0, {*this, finish}));
}

void IkuseiViewManager::MoveOut(bool isAnimate, Callback<> onFinish) {
  isMovedIn = false;
  basicInfo->Hide(isAnimate);
  if (tutorialSpot) tutorialSpot->HideAll();
  systemButtons->Hide(isAnimate);
  ClearBottomArea(isAnimate);
  // The wait is 0.7 s even without animation, whereas MoveIn then waits 0 s.
  StartTask(After(0.7, std::move(onFinish)));
}

// isMovedIn stays as it is, so the system buttons remain, and a MoveIn that is still waiting shows
// them.
void IkuseiViewManager::HideBasicInfoView() {
  basicInfo->Hide(true);
  if (tutorialSpot) tutorialSpot->HideAll();
}

void IkuseiViewManager::OpenSageBookWindow(MissionCharaId form) {
  SageBook->Open(form, *data);
  // The window was given miniChara's texture in Initialize, so both must be set to the same form.
  miniChara->Show(form);
}

void IkuseiViewManager::CloseAllWindow() {
  menu->CloseAllWindow();
  log->Hide();
  webView->Close();
  SageBook->Close();
}

Object& IkuseiViewManager::SpecialButtonParent() { return actionButtons->GetTransform(); }
void IkuseiViewManager::SetSpecialButton(Z8Button& button) { actionButtons->SetSpecialButton(button); }

void IkuseiViewManager::SetAutoInProgress() { autoIkuseiCurtain->SetShown(data->settings.InProgressIkuseiAuto()); }

void IkuseiViewManager::ShowMainCharacter() {
  layered2dCharacter->ShowMainCharacter(data->CanShowMainCharacter(), data->GetMainCharaMotionInfo());
}

void IkuseiViewManager::RefreshMainCharaMotion() {
  layered2dCharacter->SetMainCharaMotion(data->GetMainCharaMotionInfo());
}

// ---- messages

void IkuseiViewManager::ShowCharaMessage() {
  ChangeBottomArea(BottomAreaType::CharaMessage);
  charaMessage->Show();
}

Task<> IkuseiViewManager::ShowCharaMessage(EpisodeInfo info, Callback<> voiceAction) {
  ChangeBottomArea(BottomAreaType::CharaMessage);
  still->SetShown(isStillScreen);  // a new line ends the view that shows only the picture
  // Logged before the first wait and before the text is moved out of `info` below.
  data->log.AddLogCharaMessage(info);
  co_await systemMessage->box->FadeOut();
  // The watch is created after the fade, so only a tap from here on completes the line. Skipping
  // is asked again before each character, and so takes effect in the middle of a line.
  const auto isHurried = [this, tapped = TouchManager::PureTouchEvent()] {
    return tapped || data->settings.IsSkipCurrentEpisode();
  };
  co_await charaMessage->Show({.text = std::move(info.text),
                               .name = info.name,
                               .isPlayerTalk = info.isOwn,
                               .isHurried = isHurried,
                               .voiceAction = std::move(voiceAction)});
}

Task<> IkuseiViewManager::ShowCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                                           std::string voiceFileName) {
  ChangeBottomArea(BottomAreaType::CharaMessage);
  data->log.AddLogCharaMessage(text, name, isOwn, std::move(iconIdx), std::move(voiceFileName));
  co_await systemMessage->box->FadeOut();
  // With automatic text the watch is empty, so a touch doesn't hurry the line; otherwise any touch
  // from here on does.
  const auto isHurried = [touched = data->IsTextAuto() ? TouchWatch() : TouchManager::TouchEvent()] {
    return bool(touched);
  };
  // The view types one element at a time, so the text is split first. The voice's file name goes
  // to the log, and the box gets no action to replay it.
  co_await charaMessage->Show(
      {.text = Util::GetStringArray(text), .name = name, .isPlayerTalk = isOwn, .isHurried = isHurried});
}

Task<> IkuseiViewManager::ShowSystemMessage(SystemMessage message) {
  ChangeBottomArea(BottomAreaType::SystemMessage);
  data->log.AddLogSystemMessage(message.text, message.color, message.startNewLine, message.isIcon);
  co_await charaMessage->box->FadeOut();
  // The message is about to clear the box. With automatic text, the old text first stays for a
  // while, or until a touch.
  if (message.clearTextBeforeShow && data->IsTextAuto()) co_await TouchManager::WaitTimeOrTouch(TextWaitTimeInAuto);
  co_await systemMessage->Show(std::move(message));
}

// The text goes to the log alone. The system box keeps what it has, and only the character's box
// is faded out.
Task<> IkuseiViewManager::ShowSystemMessageCaseParamAtCommu(std::string text, std::string color) {
  ChangeBottomArea(BottomAreaType::SystemMessage);
  data->log.AddLogSystemMessage(text, color, true, false);
  co_await charaMessage->box->FadeOut();
}

// Unlike the other messages, the title isn't written into the log here.
Task<> IkuseiViewManager::ShowSystemMessageCaseCommuResultTitle(std::string titleText, std::string resultText,
                                                                std::string color) {
  ChangeBottomArea(BottomAreaType::SystemMessage);
  co_await charaMessage->box->FadeOut();
  co_await systemMessage->ShowCommuResultTitle(std::move(titleText), std::move(resultText), std::move(color));
}

Task<> IkuseiViewManager::WaitTouchOrAuto() {
  // No mark asks for a touch in this case, since the text goes on by itself.
  if (data->IsTextAuto()) co_return co_await TouchManager::WaitTimeOrTouch(TextWaitTimeInAuto);
  systemMessage->SetWaiting(true);
  co_await TouchManager::WaitUserTouch();
  systemMessage->SetWaiting(false);
}

Task<> IkuseiViewManager::WaitForReader() {
  // A player who has touched the screen since both texts were complete has read them, and isn't
  // made to touch again.
  if (systemMessage->IsUnread() || charaMessage->IsUnread()) co_await WaitTouchOrAuto();
}

void IkuseiViewManager::ClearMessage() {
  data->log.FixSystemMessageLogBox();
  charaMessage->Clear();
  // True removes the title of the commu result as well, which otherwise stays at the top of the
  // box.
  systemMessage->Clear(true);
}

// Called once in Initialize, so it has to be called again for changed settings to show. The
// transparency applies to the character's box alone.
void IkuseiViewManager::ApplyTextSettings() {
  const SettingInfo setting = RunSettings::Setting();
  charaMessage->SetTextSpeed(setting.textSpeedValue);
  systemMessage->SetTextSpeed(setting.textSpeedValue);
  charaMessage->SetTransparency(setting.transparencyValue);
}

// ---- episodes

void IkuseiViewManager::ChangeStillScreen(bool isStill) {
  // Stored because a later character line uses it to bring the still's normal view back after the
  // player looked at the picture alone.
  isStillScreen = isStill;
  still->SetShown(isStill);
  if (isStill) {
    MoveOut(false);
    layered2dCharacter->TransparentEpisodeCharacter();
  } else {
    // Within an episode the header stays hidden and just the system buttons return; outside one,
    // both do.
    MoveIn(false, {}, !data->settings.InEpisode);
    layered2dCharacter->ShowEpisodeCharacter();
  }
}

void IkuseiViewManager::ShowOnlyStill(bool isOnly) {
  // Raised before anything is hidden, in the same order as when the player hides the message box.
  if (isOnly) onHideText.Raise();
  episodeTitle->object.SetActive(!isOnly);
  choice->object.SetActive(!isOnly);
  if (isOnly) {
    systemButtons->Hide(false);
    ClearBottomArea(false);
  } else {
    systemButtons->Show(false);
    ShowCharaMessage();
  }
}

void IkuseiViewManager::SetEpisodeSkip(bool skip) {
  // Skipping moves the layers 10000 units aside instead of deactivating them, so their objects
  // stay active; ending it puts them back at 0. A layer added to this list must therefore belong
  // at (0, 0).
  const Vec2 place{skip ? 10000.f : 0.f, 0};
  for (Object* layer :
       {&layered2dCharacter->GetEpisodeCharacterTransform(), &charaMessage->object, &episodeImage->object})
    layer->SetAnchoredPosition(place);
  episodeTitle->SetEnableSkipBanner(skip);
}

void IkuseiViewManager::ClearEpisode() {
  // Without the check, MoveIn would run even if no still was open, and could bring back a header
  // that had been moved out.
  if (isStillScreen) ChangeStillScreen(false);
  layered2dCharacter->ClearEpisodeCharacter();
  episodeImage->Clear();
  episodeEffect->DeleteAllParticle();
  episodeTitle->Hide();
  ClearBottomArea();
  ClearMessage();
  // The textures are released a second later, after the episode's characters, pictures and
  // particles have been cleared above.
  StartTask(After(1, [] { Manager::CharaModelManager::Instance()->ReleaseUnusedTexture(); }));
}

}  // namespace Ikusei
