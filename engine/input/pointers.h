#pragma once

#include <deque>

#include "engine/input/hits.h"
#include "engine/input/pointer.h"
#include "engine/ref.h"

class Selectable;

// The pointer's inside: turns what fingers do into events for objects. Keys wait here, too, since all input is taken in
// the order in which it came: a letter belongs to the field that was chosen when it was typed.
class Pointers {
 public:
  enum class Kind { Press, Move, Release, Cancel, Scroll, Key, Back };
  struct Input {
    Kind kind;
    int64_t finger = 0;
    Vec2 point, turns;
    double time = 0;                            // when the device reported it
    std::function<void(Selectable&)> key = {};  // passes a key or text to the selected control
  };
  void Add(const Input& input);
  void Step();  // delivers the events since the last frame

  void TakeKeys();  // delivers waiting keys at once, even if other events wait
  void CancelAll();
  void SetEventsOn(bool on);
  const Pointer::Touch* First() const { return fingers_.empty() ? nullptr : &fingers_.front().touch; }
  std::vector<Pointer::Touch> Touches() const;
  Vec2 Position() const { return fingers_.empty() ? lastPosition_ : fingers_.front().touch.position; }
  float Pinch() const;

  bool isMultiTouch = false;
  SeenWidgets seen;  // the widgets of the last frame that was shown

 private:
  struct Finger {
    Pointer::Touch touch;
    Vec2 pressPosition, lastDelta;
    double pressTime = 0, tapsSince = 0;
    float pressedScale = 1;  // the scale of the pressed object when the press began
    Ref<Object> under, pressed, dragged;
    std::vector<Ref<Object>> entered;  // the objects that have had OnPointerEnter, from the topmost outwards
    bool isDragged = false, dragsAtOnce = false;
  };

  void BeginFrame();
  bool Take(const Input& input);  // returns false if it has to wait for the next frame
  bool TakePress(const Input& input);
  double NoteTap(const Input& press);  // returns the time of the first tap in the series that it belongs to
  bool TakeEnd(const Input& input, Finger& finger);
  void Press(Finger& finger);
  static Vec2 PlaceOnPressed(const Finger& finger);
  void Follow(Finger& finger);  // reacts to the finger's moves, and to objects that move below it
  void BeginDrag(Finger& finger);
  void EndPress(Finger& finger, bool isLifted);
  void Scroll(const Input& input);
  void SetUnder(Finger& finger, Object* under);
  PointerEvent Tell(const Finger& finger, Object* object, Hook hook);  // returns the event as the hooks left it

  std::deque<Input> waiting_;
  std::vector<Finger> fingers_;  // the fingers that are down, and for one frame those that were lifted
  struct {
    Vec2 point;
    double first = 0, last = -1;
  } taps_;  // the latest series of taps at one place without a pause
  Vec2 lastPosition_;
  float wheel_ = 0;  // turns in this frame that no object took
  bool eventsOn_ = true;
};
