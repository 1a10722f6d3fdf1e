#include "framework/not_yet.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::Synthesis, [](const HomeReply&) { NotYet("the record of item synthesis"); }},
};

}  // namespace Manager
