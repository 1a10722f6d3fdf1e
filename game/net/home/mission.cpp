/*
 * Stores the home reply's parties, characters, album and stages for missions. The characters are
 * the exception to plain replacement, since changes that the server doesn't know yet are carried
 * over to them.
 */
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "net/home/keep_changes.h"
#include "net/home/steps.h"
#include "util/storage/settings.h"

namespace Manager {

// Lets the home screen announce once that the challenges of the training ground are open.
static void NoticeChallenge(const HomeReply& home) {
  // A status of 69 ends the function here, while 70 or more lets it go on.
  constexpr int isOpen = 70;
  // Once the 1 is saved, later replies stop here, so this never sets the mark a second time.
  const bool isKnown = Util::LoadInt(Util::PPKeys::ShowChallengeReleasePopup, 0) != 0;
  if (home.user.Int("forging_tutorial_status") < isOpen || isKnown) return;
  Util::SaveInt(Util::PPKeys::ShowChallengeReleasePopup, 1);
  Util::Save();
}

static void RenewCharacters(const HomeReply& home) {
  // The new characters are built apart, because KeepChanges still reads the old record. Only then
  // may the move replace it.
  MyMini characters(home.user);
  KeepChanges(characters, *home.store.my_mini);
  home.store.my_mini = std::move(characters);
}

static const HomeSteps missionSteps{
    {HomeStep::MissionParties, [](const HomeReply& home) { home.store.my_mini_parties = MyMiniParties(home.user); }},
    {HomeStep::DisasterParties, [](const HomeReply& home) { home.store.disaster_parties = DisasterParty(home.user); }},
    {HomeStep::MissionCharacters, RenewCharacters},
    {HomeStep::MissionAlbum, [](const HomeReply& home) { home.store.mini_zukan_info = MiniZukanData(home.user); }},
    {HomeStep::MissionStages,
     [](const HomeReply& home) { home.store.mission_select_info = HomeData::MissionSelectInfo(home.reply); }},
    {HomeStep::ChallengeNotice, NoticeChallenge},
};

}  // namespace Manager
