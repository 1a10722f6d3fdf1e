// Z8OtherController: handles the commands that wait, that wait for a touch, and that end the script.
#pragma once

#include "story/stage/story_single_controller.h"

namespace story {

class Z8OtherController : public StorySingleController {
 public:
  Task<> PlayWaitCommand(Command command) override;
};

}  // namespace story
