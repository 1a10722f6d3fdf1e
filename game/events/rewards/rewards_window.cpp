/*
 * Runs the reward screen of an event: it picks the tabs that suit the type of the event, shows the
 * page of the chosen tab and handles voting. Open sets the way back and the tabs, then goes
 * through OnTabButton, which fills the page anew whenever its tab is chosen. The pages for points
 * and votes turn their data into lists of EventRewards::Step, while the other pages are components
 * that show themselves. RewardsPopup wraps the same screen in a window.
 */
#include "events/rewards/rewards_window.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_vote_info.h"
#include "data/events/owned_steps.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/answer.h"
#include "engine/text/text.h"
#include "events/rankings/ranking_pages.h"
#include "events/rewards/achievement_rewards.h"
#include "events/rewards/duo_level_rewards.h"
#include "events/rewards/reward_steps.h"
#include "events/top/event_controller.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/event_api.h"
#include "net/home_api.h"
#include "popup/windows/reward_windows.h"
#include "shell/home_scene_controller.h"
#include "util/text.h"

using namespace Manager;

namespace Events {

static const KnownComponent<RewardsWindow> knownRewardsWindow;

using EventRewards::Step;

static std::string NameOf(ItemID item) { return Store().item_table->GetInfo(item).name; }

// ---- tabs

// Returns the tabs for the current event. Today's events only reward points; rankings need the reward type "none".
static std::vector<RewardTab> TabsFor(RewardTab wanted) {
  using enum RewardTab;
  // The order of the checks matters: battles in a row win over the reward type, and a wish for the
  // vote tab counts only after both. The vote page stands alone, so it has no tab strip.
  if (Store().event_info->GetEventType() == EventType::continuousBattle) return {BattlePoints, Battles};
  if (Store().event_info->GetEventMainInfo(Store().event_info->GetEventId()).eventRewardType != EventRewardType::point)
    return {Ranking, RankingReward, PointReward};
  if (wanted == Vote) return {Vote};
  return Store().event_info->IsDevereruEvent() ? std::vector{PointReward, DuoLevel} : std::vector{PointReward};
}

void RewardsWindow::Open(RewardTab tab, std::function<void()> onBack) {
  goBack = onBack ? std::move(onBack) : [] { EventController::Instance()->BackToTop(); };
  const std::vector<RewardTab> tabs = TabsFor(tab);
  // A tab that the event doesn't have falls back to the first one: asking for Vote in an event
  // with rankings opens Ranking.
  if (std::ranges::count(tabs, tab) == 0) tab = tabs.front();
  ShowTabs(tabs);
  titleText->SetText(tab == RewardTab::Vote ? "投票" : "イベント報酬");
  const int completed = Store().event_info->GetCompletedMultipleCount();
  reprintEventCount->SetActive(completed > 0);
  // Counts the current round as well: 2 completed ones show as 3回目.
  reprintEventCountText->SetText(fmt::format("{}回目", completed + 1));
  OnTabButton(int(tab));
}

void RewardsWindow::ShowTabs(const std::vector<RewardTab>& shown) {
  constexpr float tabHeight = 62;
  const bool hasTabs = shown.size() > 1;
  // The strip's active state tells whether the page area has already been resized, so repeated
  // calls don't add up. Without tabs the area grows by 62 and moves by 31; half the change keeps
  // one edge of a centred area in place. SetActive must stay below this block, or the comparison
  // would find no difference.
  if (hasTabs != tabStrip->IsActiveSelf()) {  // without tabs, the pages use their space
    const float more = hasTabs ? -tabHeight : tabHeight;
    pageArea->SetSize({pageArea->Size().x, pageArea->Size().y + more});
    pageArea->SetAnchoredPosition(pageArea->AnchoredPosition() + Vec2{0, more / 2});
  }
  tabStrip->SetActive(hasTabs);
  // RewardTab starts at 1, so button 0 belongs to Ranking.
  for (size_t i = 0; i < tabButtons.size(); ++i)
    tabButtons[i]->object.SetActive(std::ranges::count(shown, RewardTab(i + 1)) > 0);
}

void RewardsWindow::OnTabButton(int tab) {
  SelectTab(tabButtons, tab - 1);
  // The button is selected first, while the number still tells the two tabs apart: BattlePoints
  // (5) selects button 4, then becomes PointReward (3) and shows page 2.
  if (tab == int(RewardTab::BattlePoints)) tab = int(RewardTab::PointReward);  // both tabs show the same page
  ShowOnly(pages, tab - 1);
  Object& page = *pages.at(size_t(tab - 1));
  if (tab == int(RewardTab::PointReward)) ShowPoints();
  if (tab == int(RewardTab::Vote)) ShowVotes();
  if (tab == int(RewardTab::Battles)) page.Get<ContinuousBattleRewardView>()->Show();
  if (tab == int(RewardTab::DuoLevel)) page.Get<DuoLevelRewards>()->Show();
  if (tab == int(RewardTab::Ranking)) page.Get<RankingPage>()->Show();
  if (tab == int(RewardTab::RankingReward)) page.Get<RankingRewardPage>()->Show();
}

void RewardsWindow::OnBackButton() { goBack(); }

// ---- points

void RewardsWindow::ShowPoints() {
  nowGetPointText->SetText(Util::Get3DigitSring(EventTopInfo::actual_point()) + " pt");
  nowGetItemText->SetText(fmt::format("現在の{}数", NameOf(Store().event_info->GetEventPointID())));
  pointList->ShowSteps(EventRewards::StepsOfCurrentEvent());
}

// ---- votes

static std::vector<Step> VoteSteps() {
  const EventVoteInfo& vote = *Store().event_vote_info;
  std::vector<Step> steps;
  // A step also counts as obtained if its reward is owned although the votes fall short. The 0
  // says that no story belongs to the step.
  for (size_t i = 0; i < vote.reward.size(); ++i)
    steps.push_back(
        {.threshold = double(vote.reward_vote_count[i]),
         .heading = "投票報酬",
         .unit = "枚",
         .rewards = vote.reward[i],
         .isObtained = vote.vote_count >= vote.reward_vote_count[i] || EventRewards::IsOwned(vote.reward[i], 0)});
  return steps;
}

void RewardsWindow::ShowVotes() {
  const EventVoteInfo& vote = *Store().event_vote_info;
  const int tickets = Held(vote.vote_item_id);
  allGetVoteTicketText->SetText(Util::Get3DigitSring(vote.vote_count) + " 枚");
  nowVoteItemText->SetText(fmt::format("(現在の所持{}数:{})", NameOf(vote.vote_item_id), tickets));
  SetUsable(*voteButton, tickets > 0);
  voteList->ShowSteps(VoteSteps());
}

// Sends the vote, redraws the page and then shows a window for each threshold that this vote has
// crossed. The old count is kept first, because the loop at the end compares it with the new one
// in the store. Without a ticket, or if the request fails, it ends before the page is redrawn.
Task<> RewardsWindow::Vote() {
  const int before = Store().event_vote_info->vote_count;
  if (Held(Store().event_vote_info->vote_item_id) == 0) co_return;
  if (co_await ApiManager::Instance()->PostAsync(EventVotePut()) != ApiManager::APIResult::Success) co_return;
  ShowVotes();
  ApiManager::Instance()->Post(PresentApi());  // the server puts the rewards into the present box
  co_await Dialog::Notice("確認", "投票が完了しました。").BlueTitle().Ask();
  // A parent that also covers the tabs, so that the player can't leave between the windows.
  const Ref<Object> aboveTabs = HomeSceneController::Instance()->ScreenRect;
  // The old count is excluded and the new one included: going from 8 to 20 votes announces the
  // steps at 10 and 20 but not at 30, and a step at exactly 8 isn't announced again.
  for (const Step& step : VoteSteps())
    if (before < step.threshold && step.threshold <= Store().event_vote_info->vote_count)
      co_await ShowScoreReward(aboveTabs, {.title = "投票報酬",
                                           .text = fmt::format("投票{}枚目報酬を獲得しました", int(step.threshold)),
                                           .rewards = Store().reward_group_table->GetInfo(step.rewards),
                                           .note = "プレゼントボックスで受け取れます"});
}

void RewardsWindow::Describe(Description& d) {
  using T = RewardsWindow;
  d.Members<&T::tabButtons, &T::pages, &T::pointList, &T::voteList, &T::tabStrip, &T::pageArea, &T::reprintEventCount,
            &T::titleText, &T::reprintEventCountText, &T::nowGetItemText, &T::nowGetPointText, &T::nowVoteItemText,
            &T::allGetVoteTicketText, &T::voteButton>();
  d.Members<&T::OnTabButton, &T::OnBackButton, &T::OnVoteButton>();
}

// ---- the window for other top screens

void RewardsPopup::Open() {
  // Passes its own Close as the way back, so that the back button closes this window instead of
  // calling EventController.
  rewards->Open(RewardTab::PointReward, [this] { Close(); });
  window->Open();
}

void RewardsPopup::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&RewardsPopup::rewards>();
}

}  // namespace Events
