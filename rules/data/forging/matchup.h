#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"

namespace Forging {

struct Matchup {  // the stage and parties with which a battle starts
  Stage stage;    // the stage, with its environment
  Team own;
  Rival rival;
  int party_no = 0;         // the number of the player's practice or limited party
  bool isTutorial = false;  // the tutorial's practice battle, with parties that the tutorial provides
};

}  // namespace Forging
