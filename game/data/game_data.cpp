#include "data/game_data.h"

#include "util/not_yet.h"

void Manager::GameData::Initialize() {
  trainingAutoHomeInfo = {};
  NotYet("the save of the story rally");
}
