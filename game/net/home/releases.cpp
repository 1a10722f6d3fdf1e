/*
 * Stores which features are released, and the holding limits, from the home reply.
 */
#include "data/master/global_info.h"
#include "net/home/steps.h"

namespace Manager {

// The flag is its own default: if it is true and the member is missing, it stays true, and only a
// member that says false clears it.
static void Update(bool& flag, const Json& reply, std::string_view member) { flag = reply.Bool(member, flag); }

static const HomeSteps releasesSteps{
    {HomeStep::SageBook, [](const HomeReply& home) { home.store.SetNewSageBookFlag(home.user); }},
    {HomeStep::HoldingLimits,
     [](const HomeReply& home) {
       if (home.reply.Has("global")) home.store.global_info.Edit().SetHasChara(home.reply["global"]);
     }},
    {HomeStep::MagicalHouseRelease,
     [](const HomeReply& home) { Update(home.store.maho_sha_open_flag, home.reply, "maho_sha_open_flag"); }},
    {HomeStep::AnniversaryDrawRelease,
     [](const HomeReply& home) {
       Update(home.store.third_anniv_gacha_release_flag, home.reply, "third_anniv_gacha_release_flag");
     }},
};

}  // namespace Manager
