// Where the go button of a task leads.
#pragma once

#include "data/tasks/irai_table.h"

namespace Home::TaskButton {

struct Status {
  bool exists = false, isEnabled = false;
};

Status ButtonStatus(Manager::IraiType type);
bool IsOnTour();                               // the guide of Home shows the tasks, and none can be pressed yet
std::string OpenedBy(Manager::IraiType type);  // in a few words, what opens a button that isn't enabled
void ExplainLock(Manager::IraiType type);      // in a window
void TaskAction(Manager::IraiType type, int one, int two);  // `one` and `two`: the task's value and value2
void ChangeScreenYakusai(int idValue);

}  // namespace Home::TaskButton
