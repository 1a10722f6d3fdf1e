/*
 * On Home's AutoTraining step, refreshes the automatic training's data first and its notice
 * second.
 */
#include "data/game_data.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps autoTrainingSteps{
    {HomeStep::AutoTraining,
     [](const HomeReply&) {
       GameData::trainingAutoHomeInfo->UpdateData();
       TrainingAutoHomeInfo::UpdateNotice();
     }},
};

}  // namespace Manager
