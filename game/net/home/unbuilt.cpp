// The steps of the home reply whose records don't exist yet. Each moves to its feature's file.
#include "net/home/steps.h"
#include "util/not_yet.h"

namespace Manager {

static void Cooking(const HomeReply&) { NotYet("the records of party cooking"); }

static const HomeSteps steps{
    {HomeStep::PartyCooking, Cooking},
    {HomeStep::PartyMode, Cooking},
};

}  // namespace Manager
