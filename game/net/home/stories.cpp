/*
 * Stores the player's story progress, favourites and story rewards from the home reply. The stamp
 * rally step also leaves a mark on the device, which outlives the record in the store.
 */
#include "data/reply.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/stories/stamp_rally.h"
#include "net/home/steps.h"
#include "util/storage/settings.h"

namespace Manager {

using namespace HomeData;

// ShareRewards needs what Stories stores, and Stories needs the player's rank. HomeStep ensures
// both, whatever the order in this list.
static const HomeSteps storiesSteps{
    {HomeStep::Stories, [](const HomeReply& home) { home.store.scenario_select_info = ScenarioSelectInfo(home.user); }},
    {HomeStep::StoryFavorites,
     [](const HomeReply& home) { home.store.scenario_favorites_info = ScenarioFavoritesInfo(home.user); }},
    {HomeStep::StampRallyPresent,
     [](const HomeReply& home) {
       // This replaces the record on each reply, so a flag seen once would be lost with the next
       // reply that lacks it. The mark is only set here, never cleared.
       home.store.stamp_rally_present_info = StampRallyPresentInfo(home.user);
       // Remembered until Home has told the player, because later replies may lack the flag.
       if (home.store.stamp_rally_present_info->stamp_rally_present_flag)
         Util::SaveInt(Util::PPKeys::STAMP_REWARDS_TO_TELL, 1);
     }},
    {HomeStep::MainStoryExp, [](const HomeReply& home) { home.store.main_scenario_exp = MainScenarioExp(home.user); }},
    {HomeStep::ShareRewards,
     [](const HomeReply& home) {
       home.store.mainScenarioShareRewardReceiveInfo = MainScenarioShareRewardReceiveInfo(home.user);
     }},
    {HomeStep::StoryCompensation,
     [](const HomeReply& home) {
       // The compensation is replaced only if the reply has one, so one already in the store
       // survives replies without it.
       if (constexpr std::string_view key = "main_scenario_compensation"; home.user.Has(key))
         home.store.main_cenario_compensation_info = MainScenarioCompensationInfo(home.user[key]);
     }},
    {HomeStep::CaulisEpilogues,
     [](const HomeReply& home) {
       if (constexpr std::string_view key = "caulis_epilogue_ids"; home.user.Has(key))
         std::ranges::copy(Reply::ToList(home.user[key]), std::back_inserter(home.store.caulis_epilogue_ids));
     }},
};

}  // namespace Manager
