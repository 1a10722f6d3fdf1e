// What the reply to "game/home" changes in the store, step by step. A feature's steps stand in a file of its own here;
// net/home/home_api.cpp has the order of all.
#pragma once

class Json;

namespace Manager::HomeSteps {

using Step = void(const Json& reply, const Json& user);  // user: the reply's member with the player's own state

// player.cpp
Step StorePlayer, StoreItems, StoreLoginBonus, StoreTasks;
// cards.cpp
Step StoreCards, StoreCardParties, StoreCardAlbum, StoreRemovedCards;
// mission.cpp
Step StoreMissionParties, StoreDisasterParties, StoreMissionCharacters, StoreMissionAlbum, NoticeChallenge;
// shop.cpp
Step StorePacks;
// tutorials.cpp
Step MarkTutorialsAsSent, CheckForcedTutorial, StoreTutorialStatuses, StoreMagicalHouseTutorial;
// releases.cpp
Step StoreSageBook, StoreHoldingLimits, StoreMagicalHouseRelease, StoreAnniversaryDrawRelease;

}  // namespace Manager::HomeSteps
