/*
 * Lets the player browse the reprints, filter them and choose one to play. Open loads the banners
 * while the window is invisible, then Load sets up the list, the tabs and the texts. Each change
 * of tab or filter goes through RefreshContent, which builds the visible list again from the
 * tables. Tapping a row that is neither running nor finished opens the confirmation, which sends
 * the choice to the server, updates the data that depends on the event and then calls back. That
 * callback changes to the event screen, informs the opener and closes the list.
 */
#include "events/reprint/reprint_window.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/gacha/gacha_info.h"
#include "data/game_data.h"
#include "data/mission/mission_select_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/training/training_auto_info.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/reprint/event_story_sort_button.h"
#include "events/reprint/reprint_detail_window.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/event_api.h"
#include "popup/popup_manager.h"
#include "popup/windows/event_point_rewards.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Events {

static const KnownComponent<ReprintEventWindowContentLoop> knownReprintEventWindowContentLoop;

static const MultipleReplayDataTable& Reprints() { return *Store().multipleReplayDataTable; }
static std::string BannerOf(MultipleReplayEventId id) {
  return Format(Util::multiple_select_event_banner_prefix, int(id));
}

// ---- what the player has received from an event

namespace {
struct Owned {
  int own = 0, all = 0;
  // With nothing to own, 0 of 0 counts as whole, so an event without stories isn't treated as
  // having locked ones.
  bool IsWhole() const { return own == all; }
};
}  // namespace

static Owned StoriesOf(MultipleReplayEventId id) {
  const auto& table = *Store().multipleReplayPointRewardTable;
  return {table.GetHaveStoryCount(id), table.GetRewardInfos(id).scenario_count};
}

// The titles are stored under the id of the original event, so the reprint id has to be translated
// first.
static Owned DialoguesOf(MultipleReplayEventId id) {
  const auto dialogues = Store().devereruDuoDialogueTitleTable->GetInfoList(Reprints().GetReplayEventId(id));
  const auto own = std::ranges::count_if(
      dialogues, [](const auto& one) { return Store().scenario_select_info->DevereruDuoDialogueIsUnlocked(one.id); });
  return {int(own), int(dialogues.size())};
}

// Dialogues count only for duo events. Such an event with 5/5 stories but 3/4 dialogues still has
// something locked.
static bool HasLockedStories(MultipleReplayEventId id) {
  return !StoriesOf(id).IsWhole() ||
         (Reprints().GetTabId(id) == ReprintEventTabStatus::devereru && !DialoguesOf(id).IsWhole());
}

// ---- a row

void ReprintEventContent::Init(const FuncList& funcList) {
  // The indices must match the order of the functions that ReprintEventWindow::Load passes to the
  // list: first choosing the reprint, then showing its rewards.
  button->OnClick.Add(Calls(funcList, 0));
  showListButton->OnClick.Add(Calls(funcList, 1));
}

void ReprintEventContent::Show(MultipleReplayEventId id) {
  const Owned stories = StoriesOf(id), dialogues = DialoguesOf(id);
  std::string text = fmt::format("ストーリー {}/{}", stories.own, stories.all);
  if (Reprints().GetTabId(id) == ReprintEventTabStatus::devereru)
    text += fmt::format("　かけあい {}/{}", dialogues.own, dialogues.all);
  storyText->SetText(text);
  const bool isRunning = Store().event_info->GetMultipleReplayId() == id;
  // Covers the rows that can't be chosen. OnContentClick ignores taps on them by the same two
  // conditions.
  mask->SetActive(isRunning || Store().event_info->IsCompletedMultipleReplayEvent(id));
  maskText->SetText(isRunning ? "プレイ中" : "プレイ済み");
  ShowSprite(*eventBanner, BannerOf(id));
}

void ReprintEventContent::Describe(Description& d) {
  using T = ReprintEventContent;
  d.Members<&T::button, &T::showListButton, &T::eventBanner, &T::storyText, &T::mask, &T::maskText>();
}

// ---- the list

void ReprintEventWindow::Open(Callback<> onChosen) {
  callback = std::move(onChosen);
  // Invisible until the banners have loaded, but it already blocks taps on the screen behind it.
  window->WindowCanvasGroup().SetAlpha(0);
  window->WindowCanvasGroup().SetInteractable(false);
  StartTask(Load());
}

// Used to hide the tabs that would have no reprint at all, regardless of the filter for locked
// stories.
static bool HasEvents(ReprintEventTabStatus tab) {
  return std::ranges::any_of(Reprints().GetMultipleReplayEventId(),
                             [tab](MultipleReplayEventId id) { return Reprints().GetTabId(id) == tab; });
}

Task<> ReprintEventWindow::Load() {
  std::vector<std::string> banners;
  for (const MultipleReplayEventId id : Reprints().GetMultipleReplayEventId()) banners.push_back(BannerOf(id));
  // Waits for all banners, so that the rows have their images when the window appears.
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(banners));
  // Starts with an empty list; the rows follow from OnEventTypeTabButton below. Init must come
  // first, as RefreshContent only replaces the data.
  contentLoop->Init({}, {[this](MultipleReplayEventId id) { OnContentClick(id); },
                         [this](MultipleReplayEventId id) { OnShowListButton(id); }});
  eventTimeText->SetText(
      Store().eventTable->GetEventEnd(Store().event_info->GetEventId()).ToText("yyyy年MM月dd日 HH:mm'まで'"));
  reprintEventCountObj->SetActive(Store().event_info->GetMultipleReplayId() != MultipleReplayEventId::none);
  reprintEventCountText->SetText(fmt::format("{}回目", Store().event_info->GetCompletedMultipleCount() + 1));
  // Tab values start at 1 and buttons at 0. Going down from the last tab leaves the lowest one
  // with events in firstTab: if only 2 and 3 of three tabs have events, it becomes 3, then 2. If
  // none has, it stays 0 and constancy is used.
  int firstTab = 0;
  for (int tab = int(eventTypeTabButton.size()); tab > 0; --tab) {
    const bool isShown = HasEvents(ReprintEventTabStatus(tab));
    eventTypeTabButton[size_t(tab - 1)]->object.SetActive(isShown);
    if (isShown) firstTab = tab;
  }
  OnEventTypeTabButton(std::max(firstTab, int(ReprintEventTabStatus::constancy)));
  window->Open();
}

// status is a value of ReprintEventTabStatus, one more than the index of its button.
void ReprintEventWindow::OnEventTypeTabButton(int status) {
  tabStatus = ReprintEventTabStatus(status);
  SelectTab(eventTypeTabButton, status - 1);
  RefreshContent();
}

// Switches the filter on or off. It stays as it is when the player changes to another tab.
void ReprintEventWindow::OnEventStoryTabButton() {
  isEventStory = !isEventStory;
  RefreshContent();
}

// Keeps the order of the table. The text for an empty list appears both for a tab without events
// and when the filter leaves nothing.
void ReprintEventWindow::RefreshContent() {
  eventStorySortButton->SetSortText(isEventStory, tabStatus == ReprintEventTabStatus::devereru);
  std::vector<MultipleReplayEventId> shown;
  for (const MultipleReplayEventId id : Reprints().GetMultipleReplayEventId())
    if (Reprints().GetTabId(id) == tabStatus && (!isEventStory || HasLockedStories(id))) shown.push_back(id);
  notEventText->SetActive(shown.empty());
  contentLoop->RefreshInfoList(std::move(shown));
}

void ReprintEventWindow::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::ReprintEvent); }

void ReprintEventWindow::OnContentClick(MultipleReplayEventId id) {
  if (Store().event_info->IsCompletedMultipleReplayEvent(id) || Store().event_info->GetMultipleReplayId() == id) return;
  // Runs only after the server has accepted the choice and the confirmation has shown its windows.
  // The opener's callback comes after the change of screen and before this window closes.
  const auto goThere = [this] {
    HomeSceneController::Instance()->ChangeScreen("Event");
    callback();
    Close();
  };
  Instantiate<ReprintEventConfirmationWindow>(&object).Open(id, {*this, goThere});
}

void ReprintEventWindow::OnShowListButton(MultipleReplayEventId id) {
  Instantiate<ReprintEventRewardDetailWindow>(&object).Open(id);
}

void ReprintEventWindow::Describe(Description& d) {
  using T = ReprintEventWindow;
  PassingWindow::Describe(d);
  d.Members<&T::contentLoop, &T::eventTypeTabButton, &T::eventStorySortButton, &T::eventTimeText,
            &T::reprintEventCountText, &T::reprintEventCountObj, &T::notEventText, &T::OnEventTypeTabButton,
            &T::OnEventStoryTabButton, &T::OnHelpButton>();
}

// ---- the confirmation

void ReprintEventConfirmationWindow::Open(MultipleReplayEventId id, Callback<> onChosen) {
  eventId = id;
  apiCallBack = std::move(onChosen);
  // Read before the choice is sent, because Finish needs to know about the event that was running
  // until then, not the chosen one.
  isDevereruEvent = Store().event_info->IsDevereruEvent();
  ShowSprite(*eventBannerImage, BannerOf(id));
  eventNameText->SetText(Reprints().GetEventName(id));
  isReplacing = Store().event_info->GetMultipleReplayId() != MultipleReplayEventId::none;
  // Only the first choice keeps the points that the player has already earned.
  restartCautionObj->SetActive(isReplacing);
  // Replacing a running reprint adds it to the finished ones: 2 finished and one running give 3.
  // The caution appears once this count reaches reprintsWithAllRewards.
  const int finished = Store().event_info->GetCompletedMultipleCount() + isReplacing;
  manaisiCautionObj->SetActive(finished >= MultipleReplayPointRewardTable::reprintsWithAllRewards);
  window->Open();
}

// Nothing is changed locally until the request succeeds; the follow-up work is in Finish.
void ReprintEventConfirmationWindow::OnDecisionButton() {
  ApiManager::Instance()->Post(MultipleReplayEventSelectApi(eventId), {*this, [this] { StartTask(Finish()); }});
}

Task<> ReprintEventConfirmationWindow::Finish() {
  using namespace Util::PPKeys;
  // The saved settings and progress of the former duo battle would otherwise be carried into the
  // next one.
  if (isDevereruEvent) {
    for (const auto key : {DuoBattleFirstSetting, DuoBattleCostAdded, DuoBattleLotterySaveData, DuoBattleSaveData})
      Util::Delete(key);
    Util::Save();
  }
  // From here on, refreshes the parts of the game that still reflect the time before the choice:
  // missions, the gacha mark and automatic training.
  Store().mission_select_info->StopYakusai();
  HomeSceneController::Instance()->home_screen->RefreshGachaBikkuri();
  GameData::trainingAutoHomeInfo->UpdateData();
  // Lets waiting popups finish first, so that the reward window and the change of screen don't get
  // in their way.
  co_await PopupManager::Instance()->UntilShown();
  if (!isReplacing)
    // The rewards for points earned before the choice.
    co_await ShowEventPointRewards(object, 0, EventTopInfo::actual_point());
  // Comes last, as it leads to another screen and closes the list that opened this window.
  apiCallBack();
}

void ReprintEventConfirmationWindow::Describe(Description& d) {
  using T = ReprintEventConfirmationWindow;
  PassingWindow::Describe(d);
  d.Members<&T::eventBannerImage, &T::eventNameText, &T::restartCautionObj, &T::manaisiCautionObj,
            &T::OnDecisionButton>();
}

}  // namespace Events
