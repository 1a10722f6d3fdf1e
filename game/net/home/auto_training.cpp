#include "framework/not_yet.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::AutoTraining, [](const HomeReply&) { NotYet("the state and notice of automatic training"); }},
};

}  // namespace Manager
