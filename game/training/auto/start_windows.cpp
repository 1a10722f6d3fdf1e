/*
 * Starts an automatic training from the partner card: the button, its notices, and the window
 * where the player sets the number of runs. A tap leads to the unlock condition, the disaster
 * dialog or the order window, depending on what Refresh last found. In the order window, StartInfo
 * turns the choices into one order, used both for the display and for the start. The start checks
 * party, period and TP in turn, saves the party if needed, posts the order and returns to Home.
 * Remembered answers live in the local settings.
 */
#include "training/auto/start_windows.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/shops/passes.h"
#include "data/social/friend_info.h"
#include "data/training/constant_tables.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/usable.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/local_notification_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "shell/stamina.h"
#include "training/auto/training_auto.h"
#include "training/partner/ready_screen.h"
#include "util/colours.h"
#include "util/storage/settings.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace Util::PPKeys;
using party::IkuData;

static const KnownComponent<PartnerCardTrainingAutoButton> knownPartnerCardTrainingAutoButton;

// A key that was never saved reads as 0 and so counts as not set.
static bool IsSet(std::string_view key) { return Util::LoadInt(key, 0) == 1; }

// ---- the button

void PartnerCardTrainingAutoButton::OnStart() {
  // The end of a disaster changes the button's state without a tap, so it has to be looked up
  // again.
  HomeSceneController::Instance()->onDisasterOver.Add(*this, [this] { Refresh(); });
}

void PartnerCardTrainingAutoButton::Init(Object& windowParent) {
  popUpParent = windowParent;
  Refresh();
}

void PartnerCardTrainingAutoButton::Refresh() {
  isLocked = !Store().user_training_data->IsUnlockTrainingAuto();
  isInDisaster = Store().mission_select_info->HaveYakusaiEvent();
  Dim(*object.Get<Image>(), isLocked || isInDisaster);  // a tap on the greyed button explains why
  // The lock takes precedence: a locked button shows no disaster sign even during one.
  // TapAutoButton tests in the same order, so the explanation fits the picture.
  autoStartButtonDisasterObj->SetActive(!isLocked && isInDisaster);
  autoStartButtonLock->SetActive(isLocked);
}

// Despite its name, this concerns a running disaster and not the lock. The second button takes the
// player to the disaster event.
static void ShowUnLockedAlertPopUp() {
  Dialog("確認", "厄災発生中は自主練ができません")
      .BlueTitle()
      .Button("キャンセル", Dialog::blue)
      .Button("厄災を討伐する", Dialog::pink, [] { Store().GoToYakusaiEvent(); })
      .Sound(CommonSE::tap)
      .ClosesWith(1)
      .Show();
}

void PartnerCardTrainingAutoButton::TapAutoButton() {
  if (isLocked)
    StartTask(Instantiate<TrainingAutoUnlockConditionWindow>(popUpParent.Get()).Open());
  else if (isInDisaster)
    ShowUnLockedAlertPopUp();
  else
    StartTask(OpenStartPopUp());
}

static bool CarriesItems() {
  const party::StartChoices& start = IkuData().start;
  const auto isItem = [](ItemID id) { return id != ItemID::none; };
  // One item is enough, whether it is the event item or one of the training items.
  return isItem(start.useEventItem) || std::ranges::any_of(start.useIkuseiItems, isItem);
}

Task<> PartnerCardTrainingAutoButton::OpenStartPopUp() {
  // Awaited, so the order window appears after the notice has closed. Which button closed it makes
  // no difference.
  if (CarriesItems() && !IsSet(PartnerCardHasItemPopupShowed))
    co_await Instantiate<PartnerCardNoItemCarryPopUp>(popUpParent.Get()).Show();
  Instantiate<PartnerCardAutoStartPopUp>(popUpParent.Get()).Init(IkuData().start.ResinTpCost());
}

void PartnerCardTrainingAutoButton::Describe(Description& d) {
  using T = PartnerCardTrainingAutoButton;
  d.Members<&T::autoStartButtonDisasterObj, &T::autoStartButtonLock, &T::TapAutoButton>();
}

// ---- the small windows

Task<> PartnerCardNoItemCarryPopUp::Show() {
  co_await OpenAsync();
  // Read after the window has closed, so the final position of the toggle counts.
  if (!dontShowToggle->IsChecked()) co_return;
  Util::SaveInt(PartnerCardHasItemPopupShowed, 1);
  Util::Save();
}

void PartnerCardNoItemCarryPopUp::Describe(Description& d) {
  InstantWindow::Describe(d);
  d.Members<&PartnerCardNoItemCarryPopUp::dontShowToggle>();
}

Task<bool> PartnerCardEventEndAlertPopUp::Ask(DateTime endTime) {
  timeText->SetText(fmt::format("イベント開催期間：{}まで", TimeText::MinuteInWords(endTime)));
  // Closing the window in another way than Forward counts as a no.
  co_return co_await OpenAsync() == ButtonType::Forward;
}

void PartnerCardEventEndAlertPopUp::Describe(Description& d) {
  InstantWindow::Describe(d);
  d.Members<&PartnerCardEventEndAlertPopUp::timeText>();
}

Task<> TrainingAutoUnlockConditionWindow::Open() {
  using IntExtension::ToSeparate;
  scoreText->SetText(fmt::format("スコア{}以上の魔法使いを覚醒する\n(現在の最高スコア:{})",
                                 ToSeparate(Store().training_auto_global_table->unlockScore),
                                 ToSeparate(Store().user_training_data->training_auto_release_info_highScore)));
  ShowSprite(*bannerImage, "ikusei_score_banner");
  co_await OpenAsync();
}

void TrainingAutoUnlockConditionWindow::Describe(Description& d) {
  InstantWindow::Describe(d);
  d.Members<&TrainingAutoUnlockConditionWindow::scoreText, &TrainingAutoUnlockConditionWindow::bannerImage>();
}

// ---- the order

void PartnerCardAutoStartPopUp::Init(int tpOfARun) {
  // Holds the TP that one run costs, in spite of the name; StartInfo multiplies it by the number
  // of runs.
  costPerTp = tpOfARun;
  // Both settings come from the last training that was started from this window, as
  // SaveRejectionMemo runs after a successful start.
  isRejectionIntermediate = IsSet(PartnerCardAutoStartPopUpRejectionIntermediate);
  isRejectionAdvanced = IsSet(PartnerCardAutoStartPopUpRejectionAdvanced);
  // An event's pass shortens the runs.
  HomeSceneController::Instance()->onStockChanged.Add(*this, [this] { Refresh(); });
  // Fills in the texts and buttons before the window opens.
  Refresh();
  window->Open();
}

void PartnerCardAutoStartPopUp::ChangeCount(int by) {
  // The clamp allows a step of any size: a large one ends at MaxAutoCount, and a step down from
  // MinAutoCount changes nothing.
  count = std::clamp(count + by, MinAutoCount, MaxAutoCount);
  Refresh();
}

void PartnerCardAutoStartPopUp::TouchIntermediate() {
  isRejectionIntermediate = !isRejectionIntermediate;
  Refresh();
}

void PartnerCardAutoStartPopUp::TouchAdvanced() {
  isRejectionAdvanced = !isRejectionAdvanced;
  Refresh();
}

void PartnerCardAutoStartPopUp::Refresh() {
  // The figures shown come from the same calculation as the order that TouchStart sends, so keep
  // both on StartInfo.
  const TrainingAutoStartInfo info = StartInfo();
  autoNumText->SetText(fmt::format("{}/{}", count, MaxAutoCount));
  autoTimeText->SetText(TrainingAutoStrings::FormatTime(TimeSpan::FromSeconds(info.totalCostTime)));
  costTpText->SetText(fmt::format("TP -{}", info.totalCostTp));
  // Buttons whose step would have no effect are disabled at the ends of the range.
  SetUsable(*minusButton, count > MinAutoCount);
  SetUsable(*plusButton, count < MaxAutoCount);
  SetUsable(*maxButton, count < MaxAutoCount);

  const auto showToggle = [this](Image& image, Text& label, bool isOn) {
    image.SetSprite(isOn ? buttonSpriteOn : buttonSpriteOff);
    label.SetColour(isOn ? Util::SettingTextWhite : Util::SettingTextBlue);
  };
  showToggle(*IntermediateButtonImage, *IntermediateButtonText, isRejectionIntermediate);
  showToggle(*AdvancedButtonImage, *AdvancedButtonText, isRejectionAdvanced);
}

TrainingAutoStartInfo PartnerCardAutoStartPopUp::StartInfo() const {
  constexpr int withoutPass = -1;
  // The passes report -1 when none applies, and the general time from the table is used instead.
  // Test for that value before calculating, or the total time would turn negative.
  const int passTime = Store().valid_passes_info->GetTrainingAutoTimePerTp();
  const int timePerTp = passTime == withoutPass ? Store().training_auto_global_table->costPerTime : passTime;
  const party::PartyDraft& party = IkuData().party;
  // Time depends on TP and not directly on runs. With 3 runs of 10 TP and 60 seconds per TP, the
  // order costs 30 TP and 1800 seconds, which is half an hour.
  TrainingAutoStartInfo info{.totalCostTp = count * costPerTp,
                             .totalCostTime = count * costPerTp * timePerTp,
                             .count = count,
                             .isRejectionIntermediate = isRejectionIntermediate,
                             .isRejectionAdvanced = isRejectionAdvanced,
                             .resinId = IkuData().start.openResinId,
                             .partyNo = Store().my_card_parties->GetInfo(party.openIkuseiPartyNo).party_num};
  info.SetPartner(party.useFriendCard(), party.friendCardInfo.row_id, party.useFriendId);
  // Set just when a pass supplied the time, so an order without a pass doesn't carry the -1.
  if (passTime != withoutPass) info.loginPassTimePerTp = passTime;
  return info;
}

void PartnerCardAutoStartPopUp::TouchCancel() {
  // The start task works on this window and its members, so cancelling waits until it has ended.
  if (!starting.IsRunning()) Close();
}

// ---- the start

void PartnerCardAutoStartPopUp::TouchStart() {
  // The order is fixed at the tap and passed on by value, so changing the count during the
  // questions doesn't alter it. A second tap is ignored while the task runs.
  if (!starting.IsRunning()) starting = StartTask(AutoStart(StartInfo()));
}

Task<> PartnerCardAutoStartPopUp::AutoStart(TrainingAutoStartInfo info) {
  // A refused party closes the window, whereas a refused period leaves it open, so the player can
  // try fewer runs.
  if (!co_await IsPartyAccepted(info.totalCostTp)) co_return Close();
  if (!co_await IsPeriodAccepted(info.resinId, info.totalCostTime)) co_return;
  // Having exactly the needed TP is enough: 30 points pay for an order of 30.
  if (RecoverStored(StaminaKind::TP).points < info.totalCostTp) co_return WindowsUtil::ShowTPNotEnoughWin();
  // The order is copied because AutoStart has ended by the time this may run. Storing the new task
  // in starting keeps the buttons blocked during the post as well.
  const auto afterSaving = [this, info] { starting = StartTask(Post(info)); };
  // A false result means that no saving is under way and afterSaving won't be called, so the order
  // is posted directly.
  if (!IkuData().party.CallPartyUpdateApi({*this, afterSaving})) co_await Post(info);
}

Task<bool> PartnerCardAutoStartPopUp::IsPartyAccepted(int totalCostTp) {
  if (RefuseBannedCards()) co_return false;
  // Going by the code, a false result accepts the party at once, and a true one leads to the
  // question below.
  if (!IkuData().party.IsNoNullParty()) co_return true;
  // Both callbacks hold a copy of this answer, and the wait below ends with whichever of them
  // gives a value.
  const Answer<bool> isAccepted;
  Instantiate<PartnerCard24ReadyStartWindow>(object.Parent())
      .Open(totalCostTp, Unowned{[isAccepted] { isAccepted.Give(true); }},
            Unowned{[isAccepted] { isAccepted.Give(false); }});
  co_return co_await isAccepted;
}

// Looks for an event that ends by the limit, the limit itself included. It returns the first match
// in the order of the ids, which need not be the earliest end. Spots that don't belong to an event
// give nothing.
static std::optional<DateTime> EventEndUpTo(ResinId spot, DateTime limit) {
  const EventInfo& events = *Store().event_info;
  if (!events.IsResinEvent(spot)) return std::nullopt;
  for (const EventId id : events.GetEventIds())
    if (const DateTime end = events.GetEventTopInfo(id).end_time; end <= limit) return end;
  return std::nullopt;
}

// Whether the spot stays open until the training ends. If its event doesn't, the player decides.
Task<bool> PartnerCardAutoStartPopUp::IsPeriodAccepted(ResinId spot, int seconds) {
  const DateTime limit = ServerNow().AddSeconds(seconds);
  // The comparison includes equality: an order of 1800 seconds placed at 10:00 ends at 10:30, so a
  // spot that closes at 10:30 is refused and one that closes at 10:31 passes.
  if (Store().resin_table->GetInfo(spot).finish <= limit) {
    Dialog("確認", "自主練の終了時間までに\n育成スポットの公開期間が終了するため\n自主練をスタートできません")
        .Button("OK", Dialog::blue)
        .Sound(CommonSE::tap)
        .ClosesWith(1)
        .Show();
    co_return false;
  }
  // Reached when the spot itself stays open. An event that ends too early is a question for the
  // player and not a refusal.
  const std::optional<DateTime> eventEndTime = EventEndUpTo(spot, limit);
  if (!eventEndTime) co_return true;
  co_return co_await Instantiate<PartnerCardEventEndAlertPopUp>(object.Parent()).Ask(*eventEndTime);
}

Task<> PartnerCardAutoStartPopUp::Post(TrainingAutoStartInfo info) {
  // On failure the window stays open with the choices intact, and the player can start again. What
  // follows applies to a training that has really begun.
  if (co_await ApiManager::Instance()->PostAsync(TrainingAutoStartAPI(info)) != ApiManager::APIResult::Success)
    co_return;
  LocalNotificationManager::SetTrainingAutoNotification();
  Store().training_friend_info->ResetList();
  AudioManager::Instance()->PlaySe(CommonSE::ikusei_kaishi);
  // Saved before Close, while the window's members are still there to read.
  SaveRejectionMemo();
  Close();
  HomeSceneController::Instance()->ChangeScreen("Home");
}

void PartnerCardAutoStartPopUp::SaveRejectionMemo() const {
  // The bools are stored as 1 or 0, which is what IsSet compares against when the window opens
  // next.
  Util::SaveInt(PartnerCardAutoStartPopUpRejectionIntermediate, isRejectionIntermediate);
  Util::SaveInt(PartnerCardAutoStartPopUpRejectionAdvanced, isRejectionAdvanced);
  Util::Save();
}

void PartnerCardAutoStartPopUp::Describe(Description& d) {
  // The base class lists its own members first; without this call they would be missing from the
  // description.
  PassingWindow::Describe(d);
  using T = PartnerCardAutoStartPopUp;
  d.Members<&T::autoNumText, &T::autoTimeText, &T::costTpText, &T::plusButton, &T::minusButton, &T::maxButton,
            &T::IntermediateButtonImage, &T::IntermediateButtonText, &T::AdvancedButtonImage, &T::AdvancedButtonText,
            &T::buttonSpriteOn, &T::buttonSpriteOff>();
  d.Members<&T::ChangeCount, &T::TouchIntermediate, &T::TouchAdvanced, &T::TouchStart, &T::TouchCancel>();
}
