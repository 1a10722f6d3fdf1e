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
  double patience = usualPatience;   // the seconds after which waiting for something fails
  std::function<void()> afterFrame;  // runs after each frame; may throw, which ends the player's current action
  double work = 0;                   // the processor time, in seconds, that this thread spent on the last frame
  bool films = true;                 // false: Film takes as long, but returns no pictures
  std::optional<double> quick;       // if set: the seconds between two taps; an ignored tap is logged as an error
  std::optional<Random> unevenness;  // if set: frames take from 8 to 100 ms at random, as on a real device

  void Wait(double seconds);
  void Await(const std::function<OrError<void>()>& isSo);      // runs frames until isSo returns no error
  void See(const Target& target, std::string_view text = "");  // waits until it is seen, with this text on it
  void Miss(const Target& target);                             // waits until it is seen no more
  void Tap(const Target& target, const Spot& spot = {});
  void TapUntil(const Target& target, const Target& goal);     // taps it whenever it is seen, until the goal is seen
  void TapTwice(const Target& target, const Spot& spot = {});  // taps twice in quick succession
  void Hold(const Target& target, double seconds, const Spot& spot = {});
  void Rub(const Target& target, double seconds, const Spot& spot = {});  // moves the finger back and forth
  void Drag(const Target& target, Vec2 way, const Spot& spot = {});       // way: in canvas units
  void Flick(const Target& target, Vec2 way, const Spot& spot = {});      // lifts the finger while it still moves
  void Pinch(const Target& target, float factor, const Spot& spot = {});  // with two fingers; factor > 1: they spread
  // ---- these go on until the target is seen
  void ReadUntil(const Target& target);  // in a training run: taps texts away, and chooses the first answers
  // Follows a tutorial: taps the guide's lines away, and touches what its arrow points at. In a training run, also
  // trains and reads. framesBetween: the frames from one tap to the next.
  void FollowUntil(const Target& target, int framesBetween);
  // Closes or skips whatever covers the target, such as the title, bonuses, popups, explanations and stories, until the
  // target has been free to touch for a second. Calls beforeTap before each tap.
  void DismissUntil(const Target& target, const std::function<void()>& beforeTap);
  void Type(const std::string& text);  // into the field that has the focus
  void TypeInto(const Target& field, const std::string& text, const Spot& spot = {});  // replaces the field's text
  void GoBack();                                                                       // presses the device's back key
  Bitmap Look();  // returns a picture of the screen
  // Calls `act`, and returns pictures of the screen: `perSecond` of them a second, for `seconds` from the moment when
  // `act` begins.
  std::vector<Bitmap> Film(float perSecond, double seconds, const std::function<void()>& act);

 private:
  void Frame();
  double TakeTime();
  // Like Await; but if there is no object with the target's name, the error says so.
  void AwaitFor(const Target& target, const std::function<OrError<void>()>& isSo);
  void TapUntil(const Target& target, const std::function<std::optional<Vec2>()>& where, int framesBetween);
  void Stroke(Vec2 from, Vec2 way, int frames);
  void Pull(const Way& way);
  Vec2 Reach(const Target& target, const Spot& spot = {});
  bool PutDown(Vec2 point);
  void TapQuickly(const Target& target, const Spot& spot);

  struct Strip {
    double interval, next, end;
    std::vector<Bitmap> pictures;
  };
  std::optional<Strip> strip_;  // the pictures that Film is taking
  double lastReadingTap_ = 0;
  double waited_ = 0;  // in seconds; time in which files or replies are awaited counts less

  using Clock = std::chrono::steady_clock;
  Clock::time_point lastFrame_;
};

}  // namespace Walks
