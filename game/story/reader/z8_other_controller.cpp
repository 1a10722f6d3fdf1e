/*
 * Turns script commands into a delay or into flags on the scene controller. Only Wait holds up
 * this coroutine; a touch is merely requested here.
 */
#include "story/reader/z8_other_controller.h"

#include "story/reader/z8_story_scene_controller.h"

namespace story {

static const KnownComponent<Z8OtherController> knownZ8OtherController;

Task<> Z8OtherController::PlayWaitCommand(Command command) {
  Z8StorySceneController& player = *Z8StorySceneController::Instance();
  if (const auto* wait = command.As<OtherCommandType::Wait>()) {
    co_await Seconds(ParseFadeTime(wait->time));
  } else if (command.As<OtherCommandType::Touch>()) {
    // Cleared first, so that an earlier touch can't satisfy the new wait.
    player.touched = false;
    player.need_wait = true;
  } else if (command.As<OtherCommandType::EndScript>()) {
    player.skip_flag = true;
  } else {
    command.LogUnregistered();
  }
}

}  // namespace story
