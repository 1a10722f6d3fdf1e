/*
 * Ends or collects automatic training, counts down to its end, and walks through the disasters it
 * has met. Collecting and giving up both ask the server first, and the local notification is
 * cancelled once the server has accepted. The disaster chain reads the store anew for each
 * disaster it shows, so giving one up leads back to the same step until the store has none left.
 * The flag setup.isInResult decides where the chain behaves differently on the result scene.
 */
#include "training/auto/training_auto.h"

#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/training/training_auto_info.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/disaster_api.h"
#include "net/training_api.h"
#include "resources/local_notification_manager.h"
#include "resources/scene_manager.h"
#include "training/views/panels/disaster_appear_view.h"
#include "util/features.h"
#include "util/time_texts.h"

using namespace Manager;

static const KnownComponent<TrainingAutoCountdownTimer> knownTimer;

static HomeData::MissionSelectInfo& Disasters() { return *Store().mission_select_info; }

std::string TrainingAutoStrings::FormatTime(TimeSpan span) { return TimeText::Countdown(span, 1); }

Task<> CollectTrainingAutoResult() {
  // On failure the notification and the current scene stay as they are, so the result can be
  // requested again.
  if (co_await ApiManager::Instance()->PostAsync(TrainingAutoResultAPI()) != ApiManager::APIResult::Success) co_return;
  LocalNotificationManager::CancelTrainingAutoNotification();
  SceneManager::Instance()->LoadScene("TrainingAutoResult");
}

Task<bool> GiveUpTrainingAuto(DateTime completeTime) {
  const auto isOver = [completeTime] { return ServerNow() >= completeTime; };
  if (!isOver() && co_await Dialog::Confirm("自主練中止確認",
                                            "自主練を<color=#ff1568>中止</color>しますか？\n\n"
                                            "※自主練のデータは全て失われ、\n経験値やアイテムは獲得できません")
                           .Ask() != 2)
    co_return false;
  // Checked again because the training can finish while the question is open: with an end at
  // 12:00, a question asked at 11:59 and answered at 12:01 leads to the result, not to the stop
  // request.
  if (isOver()) {
    const Dialog dialog = Dialog::Alert("確認", "自主練は完了しています\n結果をご確認ください").BlueTitle();
    if (co_await dialog.Ask() == 1) co_await CollectTrainingAutoResult();
    co_return false;
  }
  if (co_await ApiManager::Instance()->PostAsync(TrainingStopApi()) != ApiManager::APIResult::Success) co_return false;
  GameData::trainingAutoHomeInfo->UpdateData();
  LocalNotificationManager::CancelTrainingAutoNotification();
  co_return true;
}

// ---- the countdown

void TrainingAutoCountdownTimer::StartCountdown(Ref<Text> text, DateTime endAt, Callback<> onTick, Callback<> onDone) {
  // The old loop has to stop first, or two loops would write by turns. On a hidden object no new
  // loop starts, so neither callback runs.
  StopCountdown();
  if (object.IsActive()) routine = StartRoutine(CountDown(text, endAt, std::move(onTick), std::move(onDone)));
}

Task<> TrainingAutoCountdownTimer::CountDown(Ref<Text> timeText, DateTime endAt, Callback<> onTick, Callback<> onDone) {
  while (true) {
    // Measured afresh on each pass, so late wake-ups don't add up. With 2.5 seconds to go, the
    // passes see 2.5, 1.5, 0.5 and 0: the clamp turns a negative rest into exactly zero, and
    // onDone follows that last tick.
    const TimeSpan remaining = std::max(Store().GetTimeDifference(endAt), TimeSpan());
    if (timeText) timeText->SetText(TrainingAutoStrings::FormatTime(remaining));
    onTick();
    if (remaining == TimeSpan()) co_return onDone();
    co_await UnscaledSeconds(1);
  }
}

// ---- the disasters

void TrainingAutoDisasterChain::Begin(Setup how) {
  // Stored before anything else, because ShowNext goes straight to End, which reads it, if the
  // store holds no disaster.
  setup = std::move(how);
  disasterAppearView->onClickPostpone.Add(*this, [this] { Postpone(); });
  disasterAppearView->onClickDiscontinue.Add(*this, [this] { StartTask(Discontinue()); });
  disasterAppearView->onClickSubjugation.Add([] { Store().GoToYakusaiEvent(); });
  disasterAppearView->cutInEndCallBack = {*this, [this] { disasterCutInBackKeyButton->SetActive(false); }};
  disasterCutInBackKeyButton->SetActive(setup.isInResult);
  ShowNext(setup.isInResult);
}

void Features::ShowRemainingDisasters(Object& parent, Callback<> onEnd) {
  Instantiate<TrainingAutoDisasterChain>(&parent).Begin({.onEnd = std::move(onEnd)});
}

void TrainingAutoDisasterChain::ShowNext(bool isUseCutIn) {
  const HomeData::YakusaiInfo next = Disasters().GetSingleYakusai();
  if (!next.Exist()) return End();
  disasterAppearView->Show(next, {.isUseCutIn = isUseCutIn || next.IsSuperDisaster(), .isUseBackground = true});
}

void TrainingAutoDisasterChain::OnTouchDisasterCutInBackKeyButton() { disasterAppearView->SkipCutInAnimation(); }

void TrainingAutoDisasterChain::Postpone() {
  if (setup.isInResult) return End();
  Features::ForgetLateDisaster();
  disasterAppearView->Hide(false, {*this, [this] { End(); }});
}

Task<> TrainingAutoDisasterChain::Discontinue() {
  // A disaster whose time has run out gets no stop request; it is treated as put off.
  if (Disasters().GetSingleYakusai().IsTimeOver()) co_return Postpone();
  if (co_await ApiManager::Instance()->PostAsync(MissionDisasterStopApi()) != ApiManager::APIResult::Success) co_return;
  setup.onStopped();
  disasterAppearView->Hide(true, {*this, [this] { ShowNext(false); }}, setup.isInResult);
}

void TrainingAutoDisasterChain::End() {
  if (!setup.isInResult) Destroy(object);
  setup.onEnd();
}

void TrainingAutoDisasterChain::Describe(Description& d) {
  using T = TrainingAutoDisasterChain;
  d.Members<&T::disasterAppearView, &T::disasterCutInBackKeyButton, &T::OnTouchDisasterCutInBackKeyButton>();
}
