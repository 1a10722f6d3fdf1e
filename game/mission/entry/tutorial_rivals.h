// The rivals whom a newcomer's guide shows before the first mission. Only the first of the list, whom the server has
// sent, can be fought.
#pragma once

void SetTutorialRivalData();  // puts them into the store, in place of all other rivals
