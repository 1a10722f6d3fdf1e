/*
 * Rebuilds the player's backgrounds, illustrations, music, titles and phonograph voices from a
 * home reply. Each step replaces one store entry with an object made from home.user, so nothing of
 * the old entry remains.
 */
#include "data/items/owned_ids.h"
#include "data/voices/phonograph.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps belongingsSteps{
    {HomeStep::Backgrounds, [](const HomeReply& home) { home.store.background_info = BackgroundInfo(home.user); }},
    {HomeStep::SpecialIllusts,
     [](const HomeReply& home) { home.store.special_illust_info = SpecialIllustInfo(home.user); }},
    {HomeStep::Music, [](const HomeReply& home) { home.store.bgm_info = BgmInfo(home.user); }},
    {HomeStep::Titles, [](const HomeReply& home) { home.store.shougou_info = ShougouInfo(home.user); }},
    {HomeStep::PhonographVoices,
     [](const HomeReply& home) {
       // The key to read is passed in here.
       home.store.phonographVoiceInfo = PhonographVoiceInfo(home.user, "phonograph_voices");
     }},
};

}  // namespace Manager
