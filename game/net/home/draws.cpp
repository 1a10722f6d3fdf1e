#include "data/gacha/gacha_info.h"
#include "net/home/steps.h"

namespace Manager {

// These update the records instead of replacing them, because the result of a draw may still be shown after this reply.
static const HomeSteps drawsSteps{
    {HomeStep::Draws, [](const HomeReply& home) { home.store.gacha_info->UpdateInfo(home.reply); }},
    {HomeStep::SelectiveDraws, [](const HomeReply& home) { home.store.selective_gacha_info->UpdateInfo(home.reply); }},
};

}  // namespace Manager
