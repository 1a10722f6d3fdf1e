#include "data/house/synthesis_info.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps houseSteps{
    {HomeStep::Synthesis, [](const HomeReply& home) { home.store.synthesis_info = SynthesisInfo(home.user); }},
};

}  // namespace Manager
