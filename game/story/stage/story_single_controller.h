// The base class of the controllers that each handle one type of story command.
#pragma once

#include "engine/component.h"
#include "story/script/commands.h"

namespace story {

// Multiplies the durations of pictures, models and waits. It is 0 while a story is being skipped to a choice.
// Outlives accounts: each story sets it.
inline float play_speed = 1;

class StorySingleController : public Component {
 public:
  virtual void Init() {}  // called before each story
  // A controller overrides PlayWaitCommand if the story must wait until its commands have been completed, and
  // PlayCommand if the story goes on at once.
  virtual Task<> PlayWaitCommand(Command command);
  virtual void PlayCommand(const Command&) {}
  void PlayAtSpeed(const Command& command, float speed) {  // uses this speed instead of play_speed
    const float former = std::exchange(play_speed, speed);
    PlayCommand(command);
    play_speed = former;
  }

  void SetSortingOrderBase(int baseOrder) { sortingOrderBase = baseOrder; }

 protected:
  static float ParseFadeTime(float time) { return time * play_speed; }

  // Calls `play` with the command's object if it belongs to one of these classes; otherwise logs an error.
  template <class... Classes>
  static void Dispatch(const Command& command, auto play) {
    if (!command.Visit<Classes...>(play)) command.LogUnregistered();
  }

  int sortingOrderBase = 0;  // added to the drawing order of everything that the controller shows
};

}  // namespace story
