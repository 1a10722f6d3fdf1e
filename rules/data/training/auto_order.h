#pragma once

namespace Manager {

// Whose card joins the party.
enum class IkuseiCardSlotType : int32_t { None = -1, MyCard, FriendCard, tutorialSpotParty };

constexpr int mostAutoRuns = 5;  // that automatic training plays for one order

}  // namespace Manager
