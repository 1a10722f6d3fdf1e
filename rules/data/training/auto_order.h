// What the player can order when they start a run, or automatic training.
#pragma once

namespace Manager {

// Whose card fills the party's slot for a friend's card.
enum class IkuseiCardSlotType : int32_t { None = -1, MyCard, FriendCard, tutorialSpotParty };

constexpr int mostAutoRuns = 5;  // the runs that automatic training can play for one request

}  // namespace Manager
