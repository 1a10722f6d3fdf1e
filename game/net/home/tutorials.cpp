/*
 * Brings the tutorial states in line with the home reply. TutorialsSent runs only once a reply is
 * there, after HomeApi has sent the finished tutorials. ForcedTutorial then precedes
 * TutorialStatuses, which needs it.
 */
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps tutorialsSteps{
    {HomeStep::MagicalHouseTutorial,
     [](const HomeReply& home) { home.store.mahousha_info->UpdateTutorialStatus(home.user); }},
    {HomeStep::TutorialsSent, [](const HomeReply&) { TutorialUtil::UpdateUnsentKobetsuFlag(); }},
    {HomeStep::ForcedTutorial, [](const HomeReply& home) { TutorialUtil::CheckLocalForceStatus(home.user); }},
    {HomeStep::TutorialStatuses,
     [](const HomeReply& home) { TutorialUtil::SetServerKobetsuTutorialStatus(home.user); }},
};

}  // namespace Manager
