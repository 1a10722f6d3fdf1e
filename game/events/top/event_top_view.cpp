/*
 * Fills the standard top screen of an event from the data in Store. Init runs the Show methods one
 * after another, and their order matters: ShowEnd hides parts that ShowReprint and ShowMainButton
 * may have shown, and the interim result of a vote needs the fields that ShowMainButton sets. Init
 * runs again on each refresh and for other events on the same object, so the methods set parts to
 * hidden as well as to shown. Between these runs, two signals of the home scene update the mission
 * label and the pass.
 */
#include "events/top/event_top_view.h"

#include "core/format.h"
#include "core/random.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/event_vote_info.h"
#include "data/events/multiple_replay_tables.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "data/shops/passes.h"
#include "data/stories/event_story_tables.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "events/devereru_util.h"
#include "events/reprint/reprint_gates.h"
#include "events/rewards/reward_steps.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Events {

// The running event's own entry. For a reprint it gives type and dates, while pictures and story
// are found through GetReplayEventId.
static const EventMainInfo& Event() { return Store().event_info->GetEventMainInfo(Store().event_info->GetEventId()); }
static bool IsOver() { return Store().event_info->IsEndEvent(Store().event_info->GetEventId()); }

void EventTopView::OnStart() {
  // Added here and not in Init, which runs on every refresh and would add the handlers again each
  // time.
  HomeSceneController::Instance()->onDisasterOver.Add(*this, [this] { RefreshMissionText(); });
  HomeSceneController::Instance()->onStockChanged.Add(*this, [this] { ShowPass(); });
}

void EventTopView::Init() {
  EventTopViewBase::Init();
  // Clears what a former event left behind, since the same view may have shown a vote before.
  // ShowMainButton then sets both where they apply.
  changeScreen = ChangeScreenTo::None;
  voteTeamNo = 0;
  ShowEvent();
  // The ranking is shown for every reward type except plain points.
  myRankingPos->SetActive(Event().eventRewardType != EventRewardType::point);
  ShowMainButton();
  RefreshMissionText();
  ShowPoints();
  ShowDuoBattle();
  ShowReprint();
  ShowNextReward();
  // Has to follow ShowMainButton and ShowReprint, as it hides some of what they show once the
  // event is over.
  ShowEnd();
  // Comes last because the window's callback acts like the main button and needs the target and
  // the team found above.
  if (Event().eventType == EventType::vote) ShowVoteInterimWindow();
}

static std::string BackgroundOf(EventId resources) {
  // A name from the table wins. Without one, the name is built from the id: 12 gives
  // "event_main_bg_12".
  std::string name = Store().eventTable->GetLotteryEventTopBackgroundName(resources);
  if (name.empty()) name = fmt::format("event_main_bg_{}", int(resources));
  // Chosen anew at each Init, so the background may change when the player comes back to the top
  // screen. The names have to match those that EventController loads in advance.
  if (Store().event_info->GetEventId() == withManyBackgrounds)
    name += fmt::format("_{}", Random::Shared().Int(1, backgroundCount + 1));
  return name;
}

void EventTopView::ShowEvent() {
  const EventId resources = Store().event_info->GetReplayEventId();
  // The background belongs to the controller and not to this view, so other screens such as the
  // bingo can take it over through GetBg.
  Controller().SetBg(ResourceManager::Instance()->GetSpriteDirect(BackgroundOf(resources), true));
  // Only replayEvent has a logo under its own id. Other types, multipleReplayEvent included, use
  // that of the event whose pictures they show.
  const EventId logo = Event().eventType == EventType::replayEvent ? Event().eventId : resources;
  ShowSprite(*eventLogoImg, fmt::format("event_logo_{}", int(logo)));
  eventPeriodText->SetText(EndTimeToString(Event().actualTopInfo.end_time));
  ShowPass();
  constexpr EventId collaboration{27};
  // Both ids are compared, so the credit also appears when another event uses the pictures of this
  // one.
  creditText->SetActive(Event().eventId == collaboration || resources == collaboration);
  const auto& chapters = *Store().event_scenario_chapter_table;
  // A chapter id of 0 means that the event has no story, so there is nothing for the button to
  // open.
  eventStoryButton->object.SetActive(chapters.GetSingleChapterInfo(resources).event_scenario_chapter_id != 0);
}

void EventTopView::ShowPass() {
  const ValidPassesInfo& passes = *Store().valid_passes_info;
  // Decides only colour and label. Whether the badge is visible at all depends on
  // IsEventLimitedPass.
  const bool hasAll = passes.GetProductType() == ManaShopProductType::EventPassAll;
  eventTokkouPassImage->object.SetActive(passes.IsEventLimitedPass());
  eventTokkouPassImage->SetColour(hasAll ? Colour{1, 0.62f, 0.2f, 1} : Colour{0.36f, 0.6f, 0.93f, 1});
  passText->SetText(hasAll ? "イベントパス・全" : "イベントパス");
}

// ---- the main button, which opens the event's bingo, box draw or vote

namespace {
// The defaults describe an event without a main button, which is what MainButtonOf returns for
// other types.
struct MainButton {
  ChangeScreenTo screen = ChangeScreenTo::None;
  std::string_view label;
  bool hasNotice = false;  // the player can afford a draw
};
}  // namespace

// A vote needs a single item for the notice, whereas box and bingo compare with the price of a
// draw: with a price of 30, holding 30 gives the notice and 29 doesn't.
static MainButton MainButtonOf(const EventMainInfo& event) {
  if (event.eventType == EventType::vote)
    return {ChangeScreenTo::Vote, "投票する", Held(Store().event_vote_info->vote_item_id) > 0};
  if (event.eventType == EventType::boxGacha) {
    const EventBoxGachaInfo& box = *Store().event_boxgacha_info;
    return {ChangeScreenTo::BoxGacha, "ボックスを引く", Held(box.piece_id) >= box.required_piece_count};
  }
  if (event.eventType == EventType::bingo) {
    const int played = Store().bingoInfo->GetCurrentInfo().bingo_stage;  // 0 until the player has opened the cards
    // The price depends on the stage. With played at 3, stage 3 counts; with 0, the stage comes
    // from the event's own data.
    const int current = played > 0 ? played : Store().event_info->GetBingoStageId();
    const auto& stage = Store().eventBingoTable->GetBingoInfo(event.eventId, current);
    return {ChangeScreenTo::BingoCard, "ビンゴをまわす", Held(stage.cost_item_id) >= stage.cost_item_num};
  }
  return {};
}

void EventTopView::ShowMainButton() {
  const MainButton button = MainButtonOf(Event());
  changeScreen = button.screen;
  itemShopButton->object.SetActive(changeScreen != ChangeScreenTo::None);
  mainButtonText->SetText(std::string(button.label));
  // A closed box keeps its button, but the button is unusable and has no mark, even if the player
  // could afford a draw.
  const bool isClosed =
      changeScreen == ChangeScreenTo::BoxGacha && ServerNow() > Store().event_boxgacha_info->box_close_date;
  SetUsable(*itemShopButton, !isClosed);
  SwitchBikkuriMark(button.hasNotice && !isClosed);
  // For other types voteTeamNo is still 0 from Init, so the call below hides the team's frame.
  if (changeScreen == ChangeScreenTo::Vote) voteTeamNo = Store().event_vote_info->vote_chosen_team_no;
  SwitchTeamIcon(voteTeamNo);
}

void EventTopView::SwitchTeamIcon(int teamNo) {
  teamIconFrame->SetActive(teamNo > 0);
  // 0 means no team. The frame is hidden by now, so picture and name can keep their old values.
  if (teamNo <= 0) return;
  ShowSprite(*teamIconImage, Format(Util::event_jinei_team, int(Event().eventId), teamNo));
  constexpr size_t longName = 10;
  const std::string name = Store().event_vote_info->NameOf(teamNo);
  teamNameText->SetText(name);
  // Long names get a smaller font to fit the frame: a length of 9 still has size 22, while 10 has
  // 15.
  teamNameText->SetFontSize(Strings::Length(name) < longName ? 22 : 15);
  teamNameOutline->SetColour(EventVoteInfo::ColourOf(teamNo));
}

// ---- points

void EventTopView::ShowPoints() {
  // The points are an item like any other, so the event's point item supplies both the name in the
  // label and the icon.
  const ItemID item = Store().event_info->GetEventPointID();
  allPointCountText->SetText(Util::Get3DigitSring(EventTopInfo::actual_point()) + "pt");
  allPointNameText->SetText(fmt::format("総{}数", Store().item_table->GetInfo(item).name));
  ShowSprite(*itemIconImage, Format(Util::item_icon_outline_prefix, int(item)));
}

void EventTopView::ShowNextReward() {
  const std::vector<EventRewards::Step> steps = EventRewards::StepsOfCurrentEvent();
  const int points = EventTopInfo::actual_point();
  const int next = EventRewards::NextStep(steps);
  // The rewards are added as children, so without this each refresh would put them beside the old
  // ones.
  DestroyChildren(*pointRewardParent);
  // A negative `next` means that no step is left. An event without steps is excluded, or it would
  // claim that all rewards were received.
  allRewardsObj->SetActive(next < 0 && !steps.empty());
  pointRewardCountText->SetText("");
  if (next >= 0) {
    const EventRewards::Step& step = steps[size_t(next)];
    EventRewards::ShowRewards(*pointRewardParent, step.rewards, step.story, step.storyNumber);
    // With a threshold of 5000 and 4200 points the text is "あと 800pt". If the threshold is already
    // reached, the text stays empty, so no zero or negative number appears.
    if (step.threshold > points)
      pointRewardCountText->SetText(fmt::format("あと {}pt", Util::Get3DigitSring(step.threshold - points)));
  }
}

// ---- reprints and duo battles

void EventTopView::ShowReprint() {
  const bool isReprint = Event().eventType == EventType::multipleReplayEvent;
  const int completed = Store().event_info->GetCompletedMultipleCount();
  multipleRreplayCountRect->SetActive(isReprint && completed > 0);
  // Counts the current round: after one completed round it reads "2回目". With none completed, the
  // frame around it is hidden above.
  multipleRreplayCountText->SetText(fmt::format("{}回目", completed + 1));
  // A reprint is finished when no reward step is left. The window for choosing another event then
  // takes the place of the next reward and the mission button.
  const bool isFinished = isReprint && EventRewards::NextStep(EventRewards::StepsOfCurrentEvent()) < 0;
  const bool hasOthers = HasOtherReprints();
  selectMultipleRreplayWin->SetActive(isFinished);
  // If there is another reprint, the player is asked to choose it and gets the button; if not, the
  // closing text appears instead.
  selectEventText->SetActive(hasOthers);
  finishEventText->SetActive(!hasOthers);
  reprintEventButton->object.SetActive(hasOthers);
  nextPointRewardPos->SetActive(!isFinished);
  missionButton->object.SetActive(!isFinished);
}

static bool HasSavedDuoBattle() { return Util::HasKey(Util::PPKeys::DuoBattleSaveData); }

// Deletes the save of a duo battle that belongs to another event or that the server doesn't know.
static void DropLostDuoBattle() {
  if (!HasSavedDuoBattle()) return;
  // Compares the event id stored on the device with the running one. If the key is missing, 0 is
  // read, which counts as another event.
  if (Util::LoadInt(Util::PPKeys::DuoBattleFirstSetting, 0) != int(Store().event_info->GetEventId())) {
    DevereruUtil::DeleteLocalSaveData();
    Debug::LogWarning("イベントを跨いだため、デュオバトル中断データ削除");
  } else if (!Store().EventDevereruEventInfo->devereru_start_flag) {
    const ErrorWinInfo notice = DevereruUtil::DevereruStatusErrorInfo();  // also deletes the save
    ErrorManager::Instance()->InstanceWindow(notice);
    Debug::LogWarning("サーバーステータス不一致により、デュオバトル中断データ削除");
  }
}

void EventTopView::ShowDuoBattle() {
  const bool isDuo = Store().event_info->IsDevereruEvent() && !IsOver();
  // Has to come before the save is looked up below, or duoPlaying would announce a battle whose
  // save has just been deleted. Once the event is over, the save is left alone and the parts are
  // merely hidden.
  if (isDuo) DropLostDuoBattle();
  duoBattleButtonPos->SetActive(isDuo);
  duoBattleRewardPos->SetActive(isDuo);
  duoPlaying->SetActive(isDuo && HasSavedDuoBattle());
}

// ---- the end

void EventTopView::ShowEnd() {
  eventFinishPos->SetActive(IsOver());
  if (!IsOver()) return;
  // These three override what ShowReprint has just set, since after the end there is nothing left
  // to choose, earn or play here.
  selectMultipleRreplayWin->SetActive(false);
  nextPointRewardPos->SetActive(false);
  missionButton->object.SetActive(false);
  eventFinishText->SetText("イベントは終了しました");
  if (Event().eventType == EventType::vote) ShowVoteResult();
}

void EventTopView::ShowVoteResult() {
  constexpr int counting = 2;
  const EventVoteInfo& vote = *Store().event_vote_info;
  // The result counts only when the counting is over and a winner is known. In all other cases the
  // text says that votes are still being counted.
  const bool isDecided = vote.vote_state != counting && vote.vote_win_team_no != 0;
  // Undoes ShowMainButton, which shows the button for a vote whether or not the event is over.
  itemShopButton->object.SetActive(false);
  // The icon showed the player's own team until now and changes to the winner. Passing 0 hides it
  // while nothing is decided.
  SwitchTeamIcon(isDecided ? vote.vote_win_team_no : 0);
  eventFinishText->SetText(isDecided ? fmt::format("イベントは終了しました\n優勝は<color=#ff1568>{}</color>チーム！",
                                                   vote.NameOf(vote.vote_win_team_no))
                                     : "イベントは終了しました\n投票数集計中");
}

void EventTopView::Describe(Description& d) {
  using T = EventTopView;
  d.Members<&T::eventLogoImg, &T::itemIconImage, &T::teamIconImage, &T::eventTokkouPassImage, &T::passText,
            &T::creditText, &T::eventPeriodText, &T::allPointNameText, &T::allPointCountText, &T::eventFinishText,
            &T::pointRewardCountText, &T::missionButtonText, &T::mainButtonText, &T::teamNameText, &T::teamNameOutline,
            &T::multipleRreplayCountText, &T::duoPlaying, &T::myRankingPos, &T::nextPointRewardPos,
            &T::pointRewardParent, &T::allRewardsObj, &T::eventFinishPos, &T::selectMultipleRreplayWin,
            &T::selectEventText, &T::finishEventText, &T::multipleRreplayCountRect, &T::teamIconFrame,
            &T::duoBattleButtonPos, &T::duoBattleRewardPos, &T::bikkuriObj, &T::itemShopButton, &T::missionButton,
            &T::eventStoryButton, &T::reprintEventButton>();
  d.Members<&T::OnItemShopButton, &T::OnMissionButton, &T::OnReprintEventButton, &T::OnDuoBattleButton,
            &T::OnBackButton, &T::OnRuleButton, &T::OnSpecialEffectCardButton, &T::OnRankingButton,
            &T::OnRewardListButton, &T::OnDuoLevelRewardListButton, &T::OnEventStoryButton>();
}

}  // namespace Events
