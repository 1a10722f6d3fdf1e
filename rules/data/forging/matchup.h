#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"

namespace Forging {

struct Matchup {  // what a start asks for
  Stage stage;    // with its environment
  Team own;
  Rival rival;
  int party_no = 0;         // of the practice or limited party
  bool isTutorial = false;  // the first practice, with borrowed parties
};

}  // namespace Forging
