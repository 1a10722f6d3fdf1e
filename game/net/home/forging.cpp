/*
 * Stores the home reply's records of the leagues and the training ground. Each step replaces its
 * record, and LimitedStages also passes the running campaigns on to the parties kept on the
 * device.
 */
#include "data/battle/leagues.h"
#include "data/forging/parties.h"
#include "data/forging/stage_progress.h"
#include "data/reply.h"
#include "net/home/steps.h"

namespace Manager {

// The server lists the campaigns that are running; the device forgets the parties of all others. An empty list means
// none.
static void LimitedStages(const HomeReply& home) {
  // A reply without the member leaves no limited stages in the store, but returns before
  // SetCampaigns, so the parties stay. An empty list goes on to SetCampaigns with no ids, and the
  // parties of all campaigns are forgotten.
  home.store.forging_limited_stages = Forging::ForgingLimitedStages();
  if (!home.reply.Has("forging_limited_stages")) return;
  home.store.forging_limited_stages = Forging::ForgingLimitedStages(home.reply["forging_limited_stages"]);
  home.store.forgingLimitedPartyData->SetCampaigns(home.store.forging_limited_stages->GetCurrentCampaignIds());
}

// Members read with [] must be in the reply, since a missing one throws JsonError. Only the
// limited stages are tested with Has first.
static const HomeSteps forgingSteps{
    {HomeStep::SageLeague,
     [](const HomeReply& home) { home.store.sage_league = SageLeague(home.user["sage_league"]); }},
    {HomeStep::PracticeWinner,
     [](const HomeReply& home) { home.store.practice_winner = PracticeWinner(home.user["practice_winner"]); }},
    {HomeStep::EventLeague, [](const HomeReply& home) { home.store.event_league = EventLeague(home.user); }},
    {HomeStep::ForgingPracticeParties,
     [](const HomeReply& home) {
       home.store.user_forging_practice_party =
           Forging::UserForgingPracticeParty(home.user["forging_practice_parties"]);
     }},
    {HomeStep::ForgingData,
     [](const HomeReply& home) { home.store.forging_data = ForgingData(home.user["forging_data"]); }},
    {HomeStep::ForgingTrialStages,
     [](const HomeReply& home) { home.store.forging_trial_stages = Forging::ForgingTrialStages(home.reply); }},
    {HomeStep::ForgingLimitedStages, LimitedStages},
};

}  // namespace Manager
