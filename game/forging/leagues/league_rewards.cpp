/*
 * Builds the windows that list league rewards by rank. LeagueItemWindow has lists for the sage
 * league, the practice winners' league and the first achievements in both, while
 * EventLeagueRewardWindow has one list for end rewards and one for ranks reached. Each window
 * fills its rows from the rank tables, then picks a tab through the shared OnTabButton and opens.
 * The rows create their reward items through ShowRewards, and those already received no longer
 * answer taps.
 */
#include "forging/leagues/league_rewards.h"

#include "data/battle/leagues.h"
#include "data/data_manager.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

static const KnownComponent<LeagueRewardRow> knownRow;
static const KnownComponent<LeagueFirstAchieveRow> knownFirstRow;

// The items are created under parent, so a second call for the same parent would add to them.
static void ShowRewards(Object& parent, RewardGroupId group, bool isReceived) {
  for (PresentItem* item : Store().GetRewardItemList(Store().reward_group_table->GetInfo(group), &parent))
    if (isReceived) item->DontTap();
}

// ---- rows

void LeagueRewardRow::Show(int rank, Asset<Sprite> emblem, RewardGroupId reward) {
  object.SetName(fmt::format("Rank{}", rank));
  rankText->SetText(std::to_string(rank));
  leagueImage->SetSprite(std::move(emblem));
  ShowRewards(*itemParent, reward, false);
}

void LeagueRewardRow::ShowPoint(int point) { pointText->SetText(IntExtension::ToSeparate(point) + " pt"); }
void LeagueRewardRow::ShowOwnRank(bool isOwn) { nowRankFrameObject->SetActive(isOwn); }

// Works on the items that Show has created, so it must be called after Show.
void LeagueRewardRow::ShowReceived() {
  isClearImage->SetActive(true);
  for (PresentItem* item : itemParent->GetAllInChildren<PresentItem>()) item->DontTap();
}

void LeagueRewardRow::Describe(Description& d) {
  using T = LeagueRewardRow;
  d.Members<&T::leagueImage, &T::rankText, &T::pointText, &T::itemParent, &T::nowRankFrameObject, &T::isClearImage>();
}

void LeagueFirstAchieveRow::Create(int rank) { rankText->SetText(std::to_string(rank)); }

// league is the index of the column: 0 for the sage league and 1 for the practice winners. at()
// throws for a number without a column.
void LeagueFirstAchieveRow::SetData(int league, RewardGroupId reward, bool isReceived) {
  ShowRewards(*itemParents.at(size_t(league)), reward, isReceived);
  receivedMarks.at(size_t(league))->SetActive(isReceived);
}

void LeagueFirstAchieveRow::Describe(Description& d) {
  using T = LeagueFirstAchieveRow;
  d.Members<&T::rankText, &T::itemParents, &T::receivedMarks>();
}

// ---- the windows

void LeagueRewardWindow::OnTabButton(int tab) {
  // A tap on the open tab does nothing, so its list keeps its scroll position. Changing tabs puts
  // the new list back to its start.
  if (std::exchange(openTab, tab) == tab) return;
  SelectTab(tabButtons, tab);
  ShowOnly(pages, tab);
  lists.at(size_t(tab))->SetAnchoredPosition({});
}

void LeagueRewardWindow::Describe(Description& d) {
  // The base class describes its own members, which would stay unconnected without this call.
  PassingWindow::Describe(d);
  using T = LeagueRewardWindow;
  d.Members<&T::tabButtons, &T::pages, &T::lists, &T::OnTabButton>();
}

void LeagueItemWindow::Open() {
  const auto list = [this](size_t tab, std::string_view emblem, const auto& ranks) {
    for (const auto& info : ranks.GetAllInfos())
      Instantiate<LeagueRewardRow>(lists.at(tab).Get())
          .Show(info.Rank, FindAsset<Sprite>(emblem), info.EndRewardGroupId);
  };
  list(0, "popup_sage_league", *Store().sage_league_rank_table);
  list(1, "popup_practice_league", *Store().practice_winner_rank_table);
  ShowFirstAchievements();
  OnTabButton(0);
  window->Open();
}

void LeagueItemWindow::ShowFirstAchievements() {
  const auto& sage = *Store().sage_league_rank_table;
  const auto& winner = *Store().practice_winner_rank_table;
  // A table without ranks counts as 0, so it adds no rows and the other league alone sets the
  // number.
  const auto lastOf = [](const auto& ranks) { return ranks.GetMaxRank() ? ranks.GetMaxRank()->Rank : 0; };
  // The leagues may differ in length: with 10 sage ranks and 7 winner ranks there are 10 rows, and
  // rows 8 to 10 get data only in the sage column.
  for (int rank = 1; rank <= std::max(lastOf(sage), lastOf(winner)); ++rank) {
    LeagueFirstAchieveRow& row = Instantiate<LeagueFirstAchieveRow>(lists.at(2).Get());
    row.Create(rank);
    // Higher numbers are better ranks. A highest rank of 3 marks the rewards of ranks 1, 2 and 3
    // as received.
    if (const auto* info = sage.GetInfo(rank))
      row.SetData(0, info->FirstAchieveRewardGroupId, Store().sage_league->highest_rank_ever >= rank);
    if (const auto* info = winner.GetInfo(rank))
      row.SetData(1, info->FirstAchieveRewardGroupId, Store().practice_winner->highest_rank_ever >= rank);
  }
}

void EventLeagueRewardWindow::Open(const ForgingLimitedCampaignTable::Info& campaign, const Asset<Sprite>& emblem) {
  // A campaign without an event league is looked up as league 0.
  const int eventLeagueId = campaign.EventLeagueId.value_or(0);
  titleText->SetText(campaign.EventLeagueName + "報酬");
  const int nowRank = Store().event_league->GetCurrentLeagueRank(eventLeagueId);
  const auto& ranks = Store().eventLeagueRankTable->League(eventLeagueId).GetAllInfos();
  // The first rank speaks for the whole league: a tab's button appears only if that rank has a
  // reward of its kind. The test for an empty list comes first because ranks[0] would be invalid
  // there.
  const auto brings = [&](RewardGroupId LeagueRank::* reward) {
    return !ranks.empty() && ranks[0].*reward != RewardGroupId{};
  };
  for (const LeagueRank& info : ranks) {
    // Each rank gets a row in both lists, with the same points needed. The player's own rank is
    // framed only in the list of end rewards.
    LeagueRewardRow& end = Instantiate<LeagueRewardRow>(lists.at(0).Get());
    end.Show(info.Rank, emblem, info.EndRewardGroupId);
    end.ShowPoint(info.NeedLeaguePoint);
    end.ShowOwnRank(info.Rank == nowRank);
    LeagueRewardRow& reached = Instantiate<LeagueRewardRow>(lists.at(1).Get());
    reached.Show(info.Rank, emblem, info.FirstAchieveRewardGroupId);
    reached.ShowPoint(info.NeedLeaguePoint);
    if (nowRank >= info.Rank) reached.ShowReceived();
  }
  tabButtons.at(0)->object.SetActive(brings(&LeagueRank::EndRewardGroupId));
  tabButtons.at(1)->object.SetActive(brings(&LeagueRank::FirstAchieveRewardGroupId));
  nowPointText->SetText(IntExtension::ToSeparate(Store().event_league->GetCurrentLeaguePoint(eventLeagueId)) + " pt");
  // Starts on the end rewards if there are any, so that the first page isn't one whose button is
  // hidden while the other has rewards.
  OnTabButton(brings(&LeagueRank::EndRewardGroupId) ? 0 : 1);
  window->Open();
}

void EventLeagueRewardWindow::Describe(Description& d) {
  // Goes through LeagueRewardWindow, which in turn describes the members of PassingWindow, so each
  // level adds only its own.
  LeagueRewardWindow::Describe(d);
  d.Members<&EventLeagueRewardWindow::titleText, &EventLeagueRewardWindow::nowPointText>();
}

}  // namespace Forging
