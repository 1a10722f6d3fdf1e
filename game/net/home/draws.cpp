#include "data/gacha/gacha_info.h"
#include "net/home/steps.h"

namespace Manager {

// In place: the result of a draw is shown after this reply.
static const HomeSteps drawsSteps{
    {HomeStep::Draws, [](const HomeReply& home) { home.store.gacha_info->UpdateInfo(home.reply); }},
    {HomeStep::SelectiveDraws, [](const HomeReply& home) { home.store.selective_gacha_info->UpdateInfo(home.reply); }},
};

}  // namespace Manager
