// A player who sees what is on the screen and has one finger. The calls run frames until they are done, as fast as
// these can be computed, except while the program waits for something outside them. They throw std::runtime_error
// with the reason when something can't be done for half a minute of the game's time.
#pragma once

#include <chrono>

#include "engine/draw/bitmap.h"
#include "tools/walk/sight.h"

namespace Walks {

class Player {
 public:
  std::function<void()> afterFrame;  // may throw

  void Wait(double seconds);
  void Await(const std::function<OrError<void>()>& isSo);
  void See(const Target& target, std::string_view text = "");  // with this text on it
  void Miss(const Target& target);                             // until it is seen no more
  void Tap(const Target& target, const Spot& spot = {});
  void Drag(const Target& target, Vec2 way);  // in canvas units
  void Type(const std::string& text);
  void TypeInto(const Target& field, const std::string& text);  // in place of what it holds
  void GoBack();                                                // with the device's key
  Bitmap Look();

 private:
  void Frame();
  double TakeTime();
  Vec2 Reach(const Target& target, const Spot& spot = {});

  using Clock = std::chrono::steady_clock;
  Clock::time_point lastFrame_;
};

}  // namespace Walks
