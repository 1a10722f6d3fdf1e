/*
 * Fills the store's two party cooking records, each built anew from the player's part of the home
 * reply.
 */
#include "data/cooking/party_mode_info.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps cookingSteps{
    {HomeStep::PartyCooking,
     [](const HomeReply& home) { home.store.party_mode_cooking_info = PartyModeCookingInfo(home.user); }},
    {HomeStep::PartyMode, [](const HomeReply& home) { home.store.party_mode_data = PartyModeData(home.user); }},
};

}  // namespace Manager
