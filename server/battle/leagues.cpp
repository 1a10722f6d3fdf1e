/*
 * Keeps a player's points and ranks in the weekly sage league, the monthly winner league and the
 * leagues of campaigns. Points come in through the Gain functions, which let Rise turn them into a
 * rank and find the rewards due for it. Before the home screen, and before sage or winner points
 * are added, EndPeriods pays for the ranks of periods that are over and starts anew. The home hook
 * then only reports.
 */
#include "server/battle/leagues.h"

#include "data/battle/league_tables.h"
#include "data/forging/stage_tables.h"
#include "data/tasks/irai_table.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

template const SavedState savedState<Leagues>;
template const SavedState savedState<BattleHabit>;

namespace {

// ---- ranks

// A rank that was reached is kept, wherever it begins now, unless it is gone.
int RankOf(const League& league, const auto& ranks) {
  // With rank 4 kept and points that now reach only rank 3, the rank stays 4; if the content has
  // no rank 4 any more, it becomes 3.
  const int rank = ranks.RankAt(league.point);
  return ranks.GetInfo(league.rank) ? std::max(league.rank, rank) : rank;
}

// Returns the ranks whose reward for reaching them is due.
std::vector<Paid::Step> Rise(League& league, const auto& ranks) {
  league.rank = RankOf(league, ranks);
  std::vector<Paid::Step> steps;
  for (const auto& info : ranks.GetAllInfos()) steps.push_back({info.Rank, info.FirstAchieveRewardGroupId});
  // exchange returns the highest rank up to now, so Take sees where the climb began and where it
  // ends. highest itself never falls here.
  const int before = std::exchange(league.highest, std::max(league.highest, league.rank));
  return league.paid.Take(std::move(steps), before, league.highest);
}

// Another version of the content can begin a rank at fewer points.
void Renew(Call& call, League& league, const auto& ranks, std::string_view name) {
  for (const Paid::Step& step : Rise(league, ranks))
    SendPresents(call, step.group, fmt::format("{}ランク{}到達報酬", name, step.need));
}

// ---- the end of a period: its rank brings a reward, and all begin anew

void EndPeriod(Call& call, League& league, DateTime period, const auto& ranks, std::string_view path,
               std::string_view name) {
  // Comes first, so that the end reward is for the rank that the points reach by today's content.
  Renew(call, league, ranks, name);
  if (league.period == period) return;
  if (const auto* reached = ranks.GetInfo(league.rank)) {
    if (reached->EndRewardGroupId != RewardGroupId::none)
      SendPresents(call, reached->EndRewardGroupId, fmt::format("{}ランク報酬", name));
    call.Notify(path, league.rank);
  }
  // Points and rank return to their defaults. highest and paid live on, so the next period still
  // knows which rewards for reaching a rank were given.
  league = {.highest = league.highest, .period = period, .paid = league.paid};
}

void EndCampaigns(Call& call) {
  Json::ItemList ended;
  for (const auto& [id, campaign] : call.Master<ForgingLimitedCampaignTable>().AllRows()) {
    const auto league = call.State<Leagues>().events.find(campaign.EventLeagueId.value_or(0));
    if (league == call.State<Leagues>().events.end()) continue;
    const auto& ranks = call.Master<EventLeagueRankTable>().League(league->first);
    Renew(call, league->second, ranks, campaign.EventLeagueName);
    // Rewards for reaching a rank are sent above even while the campaign runs; the reward for its
    // end waits until EndTime has passed.
    if (call.now <= campaign.EndTime) continue;
    const auto* reached = ranks.GetInfo(league->second.rank);
    if (reached) {
      if (reached->EndRewardGroupId != RewardGroupId::none)
        SendPresents(call, reached->EndRewardGroupId, campaign.EventLeagueName + "ランク報酬");
      ended.push_back(Json::Object({{"event_league_id", league->first},
                                    {"campaign_id", id},
                                    {"rank", league->second.rank},
                                    {"expired_type", 1}}));
    }
    // Removes the standing, so that the next call doesn't pay for this end again. The loop walks
    // the campaign table, so erasing here doesn't disturb it.
    call.State<Leagues>().events.erase(league);
  }
  if (!ended.empty()) call.Notify("user/last_event_league", ended);
}

void EndPeriods(Call& call) {
  Leagues& leagues = call.State<Leagues>();
  EndPeriod(call, leagues.sage, WeekOf(call.now), call.Master<SageLeagueRankTable>(),
            "user/sage_league/last_league_rank", "賢者リーグ");
  EndPeriod(call, leagues.winner, MonthOf(call.now), call.Master<PracticeWinnerRankTable>(),
            "user/practice_winner/last_league_rank", "訓練ウィナー");
  EndCampaigns(call);
}

void CountForTasks(Call& call) { call.Reach(IraiType::LeagueRank, call.State<Leagues>().sage.rank); }

const Hook beforeHome(When::BeforeHome, [](Call& call) {
  // In this order, so that the tasks get the rank after a change of period.
  EndPeriods(call);
  CountForTasks(call);
});

// ---- a battle

Json Gain(Call& call, League& league, const auto& ranks, int base, int bonus) {
  const League before = league;
  league.point += base + bonus;
  Json::ItemList firstRewards;
  for (const Paid::Step& step : Rise(league, ranks)) {
    // Rewards that a battle earns are granted at once, while Renew sends them as presents.
    call.Grant(step.group);
    firstRewards.push_back(step.group);
  }
  // base_point leaves out the bonus, which current_league_point includes.
  return Json::Object({{"before_league_rank", before.rank},
                       {"before_league_point", before.point},
                       {"current_league_rank", league.rank},
                       {"current_league_point", league.point},
                       {"next_league_point", ranks.NextPoint(league.rank)},
                       {"base_point", base},
                       {"first_reward_group_ids", firstRewards}});
}

// ---- where the player stands

Json StandingOf(const League& league, const auto& ranks, DateTime end) {
  return Json::Object({{"current_league_rank", league.rank},
                       {"current_league_point", league.point},
                       {"next_league_point", ranks.NextPoint(league.rank)},
                       {"highest_rank_ever", league.highest},
                       {"league_end_time", ToJson(end)}});
}

const Hook home(When::Home, [](Call& call) {
  const Leagues& leagues = call.State<Leagues>();
  call.Reply("user/sage_league",
             StandingOf(leagues.sage, call.Master<SageLeagueRankTable>(), WeekOf(call.now) + TimeSpan::FromDays(7)));
  // 32 days after the first of a month always lie in the next one: April 1 gives May 3, which
  // MonthOf takes back to May 1.
  call.Reply("user/practice_winner", StandingOf(leagues.winner, call.Master<PracticeWinnerRankTable>(),
                                                MonthOf(MonthOf(call.now) + TimeSpan::FromDays(32))));
  Json events = Json::Object();
  for (const auto& [id, campaign] : call.Master<ForgingLimitedCampaignTable>().AllRows()) {
    if (!campaign.EventLeagueId || call.now > campaign.EndTime) continue;
    const League& standing = ValueAt(leagues.events, *campaign.EventLeagueId);
    events.Set(std::to_string(*campaign.EventLeagueId),
               Json::Object({{"current_league_rank", standing.rank}, {"current_league_point", standing.point}}));
  }
  call.Reply("user/event_league", events);
});

}  // namespace

Json GainSagePoints(Call& call, int base, int bonus) {
  // Without this, the points would go to a period that is already over.
  EndPeriods(call);
  const float rate = HouseDayRate(call.now);
  // Only the base is multiplied, and its fraction is cut: with a rate of 1.5, 25 becomes 37, and
  // the bonus is added as it is.
  Json gain =
      Gain(call, call.State<Leagues>().sage, call.Master<SageLeagueRankTable>(), int(float(base) * rate), bonus);
  CountForTasks(call);
  return rate > 1 ? gain.Set("campaign_bonus_rate", rate) : gain;
}

int CountDailyWin(Call& call) {
  constexpr int bonus = 10, winsWithBonus = 5;
  BattleHabit& habit = call.State<BattleHabit>();
  if (habit.day != DayOf(call.now)) habit.day = DayOf(call.now), habit.wins = 0;
  // Counts a win at every call, so call it once for each: wins 1 to 5 of a day bring 10, the sixth
  // 0.
  return ++habit.wins <= winsWithBonus ? bonus : 0;
}

Json GainWinnerPoints(Call& call, int base, int bonus) {
  EndPeriods(call);
  return Gain(call, call.State<Leagues>().winner, call.Master<PracticeWinnerRankTable>(), base, bonus);
}

Json GainEventPoints(Call& call, int eventLeagueId, int base, int bonus) {
  // The [] begins a new League when the player has none for this id yet.
  return Gain(call, call.State<Leagues>().events[eventLeagueId],
              call.Master<EventLeagueRankTable>().League(eventLeagueId), base, bonus);
}

}  // namespace Server
