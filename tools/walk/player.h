// A player who sees what is on the screen and has fingers. The calls run frames until they are done, as fast as
// these can be computed, except while the program waits for something outside them. They throw std::runtime_error
// with the reason when something can't be done within the player's patience, in the game's time.
#pragma once

#include <chrono>

#include "core/random.h"
#include "engine/draw/bitmap.h"
#include "tools/walk/sight.h"

namespace Walks {

class Player {
 public:
  static constexpr double usualPatience = 30;
  double patience = usualPatience;   // seconds
  std::function<void()> afterFrame;  // may throw
  double work = 0;                   // the processor time, in seconds, that this thread spent on the last frame
  bool films = true;                 // otherwise a strip lasts as long, but its frames cost no painting
  std::optional<double> quick;       // taps follow each other after so many seconds; one that is ignored is an error
  std::optional<Random> unevenness;  // then frames take from 8 to 100 ms, as they do on a real device

  void Wait(double seconds);
  void Await(const std::function<OrError<void>()>& isSo);
  void See(const Target& target, std::string_view text = "");  // waits until it is seen, with this text on it
  void Miss(const Target& target);                             // waits until it is seen no more
  void Tap(const Target& target, const Spot& spot = {});
  void TapUntil(const Target& target, const Target& goal);     // taps it whenever it is seen, until the goal is seen
  void TapTwice(const Target& target, const Spot& spot = {});  // in quick succession
  void Hold(const Target& target, double seconds, const Spot& spot = {});
  void Rub(const Target& target, double seconds, const Spot& spot = {});  // back and forth
  void Drag(const Target& target, Vec2 way, const Spot& spot = {});       // in canvas units
  void Flick(const Target& target, Vec2 way, const Spot& spot = {});      // lets go while it moves
  void Pinch(const Target& target, float factor, const Spot& spot = {});  // two fingers; above 1 they spread
  void ReadUntil(const Target& target);  // in a run: taps its texts away, and takes the first answers
  // Taps the guide's lines away, and touches where its arrow points; in a run it also trains and reads.
  void FollowUntil(const Target& target, int framesBetween);
  // Passes titles, bonuses, popups, explanations and stories, until the target has been free to touch for a second.
  void DismissUntil(const Target& target, const std::function<void()>& beforeTap);
  void Type(const std::string& text);
  void TypeInto(const Target& field, const std::string& text, const Spot& spot = {});  // in place of what it holds
  void GoBack();                                                                       // with the device's key
  Bitmap Look();
  // Calls `act`, and returns the pictures that were taken from its beginning on: `perSecond` a second, for `seconds`.
  std::vector<Bitmap> Film(float perSecond, double seconds, const std::function<void()>& act);

 private:
  void Frame();
  double TakeTime();
  void AwaitFor(const Target& target,
                const std::function<OrError<void>()>& isSo);  // tells a wrong name from a hidden one
  void TapUntil(const Target& target, const std::function<std::optional<Vec2>()>& where, int framesBetween);
  void Stroke(Vec2 from, Vec2 way, int frames);
  Vec2 Reach(const Target& target, const Spot& spot = {});
  bool PutDown(Vec2 point);
  void TapQuickly(const Target& target, const Spot& spot);

  struct Strip {
    double interval, next, end;
    std::vector<Bitmap> pictures;
  };
  std::optional<Strip> strip_;  // while it films
  double lastReadingTap_ = 0;
  double waited_ = 0;  // seconds, as the patience counts them

  using Clock = std::chrono::steady_clock;
  Clock::time_point lastFrame_;
};

}  // namespace Walks
