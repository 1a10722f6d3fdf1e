// A switch of the title's debug menu; it lasts as long as the process.
#pragma once

namespace Manager::HomeData {

struct HomeBgDebug {
  bool background_timemachine_check = false;  // developers want to check Home's backgrounds by their own clock
};

}  // namespace Manager::HomeData
