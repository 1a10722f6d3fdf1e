// HomeBgDebug: a switch of the title's debug menu.
#pragma once

namespace Manager::HomeData {

class HomeBgDebug {
 public:
  bool GetDebugBgTimeMachineCheck() const { return background_timemachine_check; }
  void SetDebugBgTimeMachineCheck(bool active) { background_timemachine_check = active; }

 private:
  bool background_timemachine_check = false;
};

}  // namespace Manager::HomeData
