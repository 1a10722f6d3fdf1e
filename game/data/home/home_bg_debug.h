// A switch in the title's debug menu. It is kept until the program ends.
#pragma once

namespace Manager::HomeData {

struct HomeBgDebug {
  bool background_timemachine_check = false;  // true: Home's backgrounds follow the developers' clock
};

}  // namespace Manager::HomeData
