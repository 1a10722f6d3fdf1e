#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"

namespace Forging {

struct Matchup {  // the stage and parties with which a battle starts
  Stage stage;    // with its environment
  Team own;
  Rival rival;
  int party_no = 0;         // of the practice or limited party
  bool isTutorial = false;  // the first practice, with borrowed parties
};

}  // namespace Forging
