// For developers: one press fights the first trial with a party that forms itself.
#pragma once

#include "data/mission/nine_slots.h"
#include "engine/task.h"

namespace Manager {
class MyMini;
}

namespace Forging::ForgingTrialTest {

// Takes three members for each position, each character of the cast at most once, and a few preferred forms.
Awakened::NineSlots AutoAssembleCharacter(const Manager::MyMini& owned);
Task<> CallApi();  // fights the first trial with that party

}  // namespace Forging::ForgingTrialTest
