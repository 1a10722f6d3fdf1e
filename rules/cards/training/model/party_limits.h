#pragma once

namespace party {

constexpr int partyCount = 5, partnerCount = 4;
constexpr size_t maxPartyNameLength = 15;  // in 16-bit units; also for parties of awakened characters

}  // namespace party
