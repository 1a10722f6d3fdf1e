// The actions of the buttons in EventTopView.
#include "data/data_manager.h"
#include "data/events/box_gacha.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_vote_info.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/training/user_training_data.h"
#include "engine/text/text.h"
#include "events/bingo/bingo_screen.h"
#include "events/box/box_screen.h"
#include "events/reprint/reprint_gates.h"
#include "events/reprint/reprint_window.h"
#include "events/rewards/rewards_window.h"
#include "events/top/event_controller.h"
#include "events/top/event_top_view.h"
#include "events/vote/vote_windows.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/event_api.h"
#include "resources/audio_manager.h"
#include "resources/event_end_window.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "training/auto/training_auto.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Events {

// Describes the event of GetEventId. For a reprint, that is the running event and not the one
// whose pictures it uses.
static EventContentsId Content() {
  return Store().event_info->GetEventMainInfo(Store().event_info->GetEventId()).contentsId;
}

// ---- the main button

void EventTopView::OnItemShopButton() {
  // changeScreen was set by ShowMainButton from the event type, so label and action agree. With
  // None, the method does nothing.
  if (changeScreen == ChangeScreenTo::Vote) OpenVote();
  if (changeScreen == ChangeScreenTo::BoxGacha) OpenBoxGacha();
  if (changeScreen != ChangeScreenTo::BingoCard) return;
  const auto open = [] { BingoScreen::Instance()->Open(Controller().GetBg()); };
  const auto change = [open] { EventController::Instance()->ChangeScreen(Screen::bingo, open); };
  // The screen changes only in the callback of the request, so the bingo screen opens with the
  // data of the answer. `open` then runs as the `prepare` of ChangeScreen, while the screen is
  // still transparent.
  ApiManager::Instance()->Post(EventBingoInfoAPI(), {*this, change});
}

void EventTopView::OpenBoxGacha() {
  // The time is compared again at the tap, because the box may close while the top screen is open.
  // At exactly the closing date the box still opens.
  if (ServerNow() > Store().event_boxgacha_info->box_close_date) return EventEndWindow::Show();
  EventController::Instance()->ChangeScreen(Screen::boxGacha, [] { BoxScreen::Instance()->Open(); });
}

void EventTopView::OpenVote() {
  // Any team number but 0 means the player has chosen, so the button leads to the vote's rewards
  // instead of the choice of a team.
  if (voteTeamNo != 0)
    return EventController::Instance()->ChangeScreen(Screen::rewards,
                                                     [] { RewardsWindow::Instance()->Open(RewardTab::Vote); });
  // The callback stores the team in voteTeamNo, so the next press goes to the rewards without
  // another Init.
  Instantiate<EventVoteSelectWindow>(&object).Open({*this, [this](int team) {
                                                      voteTeamNo = team;
                                                      SwitchTeamIcon(team);
                                                    }});
}

// Opens the interim result once per event on this device; the window itself stores that it was shown.
void EventTopView::ShowVoteInterimWindow() {
  constexpr int isPublished = 1;
  if (Store().event_vote_info->vote_state != isPublished) return;
  // The key holds a single event id, so the next event differs from it and shows its window
  // without any reset.
  if (Util::LoadInt(Util::PPKeys::EVENT_VOTE_INTERIM_CHECK, 0) == int(Store().event_info->GetEventId())) return;
  // Going on from the window does the same as the main button. This relies on ShowMainButton
  // having set changeScreen and voteTeamNo earlier in Init.
  Instantiate<EventVoteInterimResultWindow>(&object).Open({*this, [this] { OnItemShopButton(); }});
}

// ---- training and disasters

void EventTopView::RefreshMissionText() {
  // The cases have to match those in OnMissionButton, or the label would promise another
  // destination. An event of type yakusai reads "厄災へ" during a disaster and "育成へ" without one;
  // ikusei reads "育成へ" either way, and the rest read "鍛錬場へ".
  const bool hasDisaster = Store().mission_select_info->HaveYakusaiEvent();
  const bool leadsToTraining = Content() == EventContentsId::ikusei || Content() == EventContentsId::yakusai;
  missionButtonText->SetText(!leadsToTraining                                       ? "鍛錬場へ"
                             : hasDisaster && Content() == EventContentsId::yakusai ? "厄災へ"
                                                                                    : "育成へ");
}

void EventTopView::OnMissionButton() {
  const auto& battles = *Store().mission_select_info;
  if (Content() != EventContentsId::ikusei && Content() != EventContentsId::yakusai)
    return HomeSceneController::Instance()->ChangeScreen("Mission");
  // Reached only by ikusei and yakusai. Training is the target for ikusei in any case, and for
  // yakusai while there is no disaster.
  if (Content() != EventContentsId::yakusai || !battles.HaveYakusaiEvent()) return ChangeScreenUtil::GoIkusei(true);
  // From here on there is a disaster. Without an active automatic training for it, the player goes
  // straight to it; otherwise the chain below begins.
  if (!battles.GetActiveTrainingAutoYakusai()) return Store().GoToYakusaiEvent();
  Instantiate<TrainingAutoDisasterChain>(HomeSceneController::Instance()->ScreenRect.Get())
      .Begin({.onEnd = {*this, [this] {
                          // The disaster may be over when the chain ends, so the label is worked
                          // out again and the event's music is started again.
                          RefreshMissionText();
                          AudioManager::Instance()->PlayBgm(Store().event_info->GetReplayEventBgmName());
                        }}});
}

// ---- reprints

// Whether the current reprint has unopened duo dialogues, which become unavailable once the player chooses another
// event.
static bool CheckDevereruHasUnopenedDialog() {
  if (!Store().event_info->IsDevereruEvent() || Store().event_info->GetEventType() != EventType::multipleReplayEvent)
    return false;
  // The titles are looked up by the id of the replayed event. An empty list counts as nothing
  // unopened, since any_of is then false.
  const auto& titles = Store().devereruDuoDialogueTitleTable->GetInfoList(Store().event_info->GetReplayEventId());
  return std::ranges::any_of(
      titles, [](const auto& title) { return !Store().scenario_select_info->DevereruDuoDialogueIsUnlocked(title.id); });
}

void EventTopView::OnReprintEventButton() {
  // Checked first: during training this window opens in place of the choice of an event, and the
  // question about unopened dialogues doesn't come up.
  if (Store().user_training_data->IsIkusei()) return void(Instantiate<ReprintEventIkuseiConfirmWindow>(&object).Open());
  if (!CheckDevereruHasUnopenedDialog()) return OpenReprintEventWindow();
  // The choice of an event opens only from the callback, so the player has to answer this window
  // first.
  Instantiate<ReprintDevereruUnopenedAllDialogConfirmWindow>(&object).Open(
      {*this, [this] { OpenReprintEventWindow(); }});
}

void EventTopView::OpenReprintEventWindow() {
  const auto reload = [] {
    EventController& events = *EventController::Instance();
    // The reload closes this view on its way, so the task is started on the EventController, which
    // stays active throughout.
    events.StartTask(events.ReloadEventControllerWithFade());
  };
  Instantiate<ReprintEventWindow>(HomeSceneController::Instance()->ScreenRect.Get()).Open({*this, reload});
}

void EventTopView::OnDuoBattleButton() { SceneManager::Instance()->LoadScene("DuoBattle"); }

}  // namespace Events
