// Z8OtherController: waits, touches and the end of a script.
#pragma once

#include "story/stage/story_single_controller.h"

namespace story {

class Z8OtherController : public StorySingleController {
 public:
  Task<> PlayWaitCommand(Command command) override;
};

}  // namespace story
