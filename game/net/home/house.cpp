/*
 * Stores the item synthesis from the player's part of the home reply, and the new room rewards
 * from its top level.
 */
#include "data/house/room_records.h"
#include "data/house/synthesis_info.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps houseSteps{
    {HomeStep::Synthesis, [](const HomeReply& home) { home.store.synthesis_info = SynthesisInfo(home.user); }},
    {HomeStep::RoomRewards,
     [](const HomeReply& home) { home.store.room_new_reward_info = RoomNewRewardInfo(home.reply); }},
};

}  // namespace Manager
