// The base of the controllers that play one type of story command each.
#pragma once

#include "engine/component.h"
#include "story/script/commands.h"

namespace story {

// Scales the times of pictures, images, models and waits in every scene: 0 while a story skips to a choice.
// Outlives accounts: each story sets it.
inline float play_speed = 1;

class StorySingleController : public Component {
 public:
  virtual void Init() {}                            // before each story
  virtual Task<> PlayWaitCommand(Command command);  // ends when the command is done
  virtual void PlayCommand(const Command&) {}
  void PlayAtSpeed(const Command& command, float speed) {  // in place of play_speed
    const float former = std::exchange(play_speed, speed);
    PlayCommand(command);
    play_speed = former;
  }

  void SetSortingOrderBase(int baseOrder) { sortingOrderBase = baseOrder; }

 protected:
  static float ParseFadeTime(float time) { return time * play_speed; }

  // Calls play with the command's object if it is of one of these classes, and logs an error otherwise.
  template <class... Classes>
  static void Dispatch(const Command& command, auto play) {
    if (!command.Visit<Classes...>(play)) command.LogUnregistered();
  }

  int sortingOrderBase = 0;  // its objects' drawing orders count from here
};

}  // namespace story
