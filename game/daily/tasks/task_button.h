// Where the go button of a task leads.
#pragma once

#include "data/tasks/irai_table.h"

namespace Home::TaskButton {

struct Status {  // of the go button; tasks that can be done anywhere have none
  bool exists = false, isEnabled = false;
};

Status ButtonStatus(Manager::IraiType type);
bool IsOnTour();                               // whether Home's guide shows the tasks, so no go button works yet
std::string OpenedBy(Manager::IraiType type);  // in a few words, what opens a button that isn't enabled
void ExplainLock(Manager::IraiType type);      // in a window
// Opens the screen on which such a task is done. `one` and `two`: the task's value and value2.
void TaskAction(Manager::IraiType type, int one, int two);
void ChangeScreenYakusai(int idValue);  // opens the list of disasters, at the one with this id

}  // namespace Home::TaskButton
