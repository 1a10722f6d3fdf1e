// For developers: one press fights the first trial with a party that forms itself.
#pragma once

#include "data/mission/nine_slots.h"
#include "engine/task.h"

namespace Manager {
class MyMini;
}

namespace Forging::ForgingTrialTest {

// Three for each position, each character of the cast once, and a few forms that are wanted most.
Awakened::NineSlots AutoAssembleCharacter(const Manager::MyMini& owned);
Task<> CallApi();

}  // namespace Forging::ForgingTrialTest
