#include "framework/not_yet.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::Draws, [](const HomeReply&) { NotYet("the records of draws"); }},
    {HomeStep::SelectiveDraws, [](const HomeReply&) { NotYet("the records of draws"); }},
};

}  // namespace Manager
