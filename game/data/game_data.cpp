#include "data/game_data.h"

void Manager::GameData::Initialize() { trainingAutoHomeInfo = TrainingAutoHomeInfo(); }
