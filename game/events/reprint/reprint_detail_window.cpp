/*
 * Fills the window that shows what a reprint offers, for any reprint and not just the running one.
 * Open stores the id of the original event, fills the point rewards and, for a duo event, the
 * level rewards and dialogues, then starts on the point tab. ShowTab switches between the pages
 * and opens the web view only for the bonus cards. The tab buttons and pages are addressed by the
 * values of TabStatus, so both must be in that order.
 */
#include "events/reprint/reprint_detail_window.h"

#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/stories/scenario_select_info.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "events/rewards/duo_level_rewards.h"
#include "events/rewards/reward_steps.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/web/z8_web_view.h"
#include "framework/windows/z8_window.h"
#include "resources/help.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace Events {

static const KnownComponent<DuoDialogueList> knownDuoDialogueList;

void ReprintEventDuoDialogueInfo::Show(const DialogueStatus& dialogue) {
  TitleText->SetText(dialogue.title);
  StatusText->SetText(dialogue.isOpen ? "開放済み" : "未開放");
  maskObj->SetActive(dialogue.isOpen);
}

void ReprintEventDuoDialogueInfo::Describe(Description& d) {
  using T = ReprintEventDuoDialogueInfo;
  d.Members<&T::TitleText, &T::StatusText, &T::maskObj>();
}

void ReprintEventRewardDetailWindow::Open(MultipleReplayEventId id) {
  const EventInfo& events = *Store().event_info;
  const MultipleReplayDataTable& reprints = *Store().multipleReplayDataTable;
  const int finished = events.GetCompletedMultipleCount();  // without the current one
  // Must be set before ShowDuoEvent and ShowTab, which both read it.
  replayedEeventId = reprints.GetReplayEventId(id);
  ShowSprite(*logoImage, fmt::format("event_logo_{}", int(replayedEeventId)));
  reprintEventCount->SetActive(events.GetMultipleReplayId() != MultipleReplayEventId::none);
  // The current reprint is counted on top of the finished ones: with 2 finished, the text says
  // 3回目.
  reprintEventCountText->SetText(fmt::format("{}回目", finished + 1));
  pointList->ShowSteps(EventRewards::StepsOfReprint(id, id == events.GetMultipleReplayId() ? finished : finished + 1));

  // Other events have no duo levels or dialogues, so their two tabs are hidden and their lists
  // aren't filled.
  const bool isDuo = reprints.GetTabId(id) == ReprintEventTabStatus::devereru;
  tabButton[size_t(TabStatus::duoReward)]->object.SetActive(isDuo);
  tabButton[size_t(TabStatus::duoDialogue)]->object.SetActive(isDuo);
  if (isDuo) ShowDuoEvent();
  ShowTab(int(TabStatus::point));
  window->Open();
}

void ReprintEventRewardDetailWindow::ShowDuoEvent() {
  // The level reached is passed as 0, so the player's own duo level has no effect on this list.
  constexpr int nothingReached = 0;
  duoRewards->Show(DuoLevelRewardsOf(*Store().multipleReplayDevereruDuoLevelTable,
                                     EventInfo::GetEventPointID(replayedEeventId), nothingReached));
  std::vector<DialogueStatus> dialogues;
  for (const auto& title : Store().devereruDuoDialogueTitleTable->GetInfoList(replayedEeventId))
    dialogues.push_back({title.title_text, Store().scenario_select_info->DevereruDuoDialogueIsUnlocked(title.id)});
  duoDialogues->Init(std::move(dialogues));
}

void ReprintEventRewardDetailWindow::ShowTab(int tab) {
  SelectTab(tabButton, tab);
  ShowOnly(pages, tab);
  // Closes the page on each switch, so that it doesn't stay open over another tab. Choosing the
  // bonus tab again reloads it.
  specialCardWebView->Close();
  if (tab == int(TabStatus::slayer))
    specialCardWebView->Open(Util::GetURLFromHTMLName(fmt::format("eventchara/event_bonus_{}", int(replayedEeventId))));
}

// The web view is opened separately from the window, so it has to be closed here as well.
void ReprintEventRewardDetailWindow::OnClosing() { specialCardWebView->Close(); }

void ReprintEventRewardDetailWindow::Describe(Description& d) {
  using T = ReprintEventRewardDetailWindow;
  PassingWindow::Describe(d);
  d.Members<&T::tabButton, &T::pages, &T::pointList, &T::duoRewards, &T::duoDialogues, &T::specialCardWebView,
            &T::logoImage, &T::reprintEventCount, &T::reprintEventCountText, &T::ShowTab>();
}

}  // namespace Events
