/*
 * Queues input and turns it into finger states and hook calls once per Step. Step first clears
 * what belonged to the last frame, then takes inputs in order until one has to wait, and finally
 * follows the fingers that are still down. When Take returns false, that input and those behind it
 * stay queued, which is how a press and its release get separate frames. The hooks run in the
 * middle of this work and may call back into it, so state is updated before they are called
 * wherever a nested call could see it.
 */
#include "engine/input/pointers.h"

#include <ranges>

#include "engine/draw/screen.h"
#include "engine/guard.h"
#include "engine/input/hits.h"
#include "engine/input/keys.h"
#include "engine/time.h"
#include "engine/world.h"

using Pointer::FindHandler;
using Pointer::TouchPhase;

static bool IsDown(const Pointer::Touch& touch) {
  return touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled;
}

static bool HandlesAny(const Object& object, std::initializer_list<Hook> hooks) {
  return std::ranges::any_of(hooks, [&](Hook hook) { return Handles(object, hook); });
}

// Returns the object that receives a press on `under`: one that handles presses, or only clicks.
static Object* FindPressed(Object* under) {
  while (under && !HandlesAny(*under, {Hook::PointerDown, Hook::PointerClick})) under = under->Parent();
  return under;
}

static void TellComponents(Object& object, Hook hook, PointerEvent& event) {
  static constexpr void (Component::* methods[])(PointerEvent&) = {
      &Component::OnPointerDown, &Component::OnPointerUp, &Component::OnPointerClick, &Component::OnPointerEnter,
      &Component::OnPointerExit, &Component::OnBeginDrag, &Component::OnDrag,         &Component::OnEndDrag,
      &Component::OnDrop,        &Component::OnScroll};
  // The hook's distance from PointerDown is the index, so the table must keep the order of the
  // Hook values: PointerDown gives 0.
  const auto method = methods[int(hook) - int(Hook::PointerDown)];
  for (size_t i = 0; i < object.Components().size(); ++i) {  // by index, because a hook may add components
    Component& component = *object.Components()[i];
    // Checked anew for each component, because the hook of an earlier one may have stopped it.
    // They share one event, so a change made by one is seen by the next.
    if (component.IsRunning() && component.Type().Has(hook)) Guard(&object, [&] { (component.*method)(event); });
  }
}

std::vector<Pointer::Touch> Pointers::Touches() const {
  std::vector<Pointer::Touch> touches;
  for (const Finger& finger : fingers_) touches.push_back(finger.touch);
  return touches;
}

float Pointers::Pinch() const {
  // The number of wheel turns that count like a pinch across the screen's width.
  constexpr float turnsAcrossScreen = 13.5f;
  // On a screen 1350 pixels wide, one turn counts as 100 pixels.
  if (fingers_.size() < 2) return wheel_ * Screen::Size().x / turnsAcrossScreen;
  const Pointer::Touch &a = fingers_[0].touch, &b = fingers_[1].touch;
  if (a.phase == TouchPhase::Began || b.phase == TouchPhase::Began) return 0;
  const Vec2 apart = a.position - b.position;
  // Taking back both deltas gives the distance before this frame. If a went from 100 to 90 and b
  // from 200 to 220, that is 130 - 100 = 30.
  return apart.Length() - (apart - a.delta + b.delta).Length();
}

// ---- what comes in

void Pointers::Add(const Input& input) {
  const bool goesOn = input.kind == Kind::Move && !waiting_.empty() && waiting_.back().kind == Kind::Move &&
                      waiting_.back().finger == input.finger;
  // A move holds an absolute point, so the newer one replaces the older without loss. Only the
  // last input is looked at, which keeps the order relative to presses, releases and other
  // fingers.
  if (goesOn) waiting_.pop_back();
  waiting_.push_back(input);
  waiting_.back().time = Time::UnscaledNow();
}

void Pointers::TakeKeys() {
  // The queue is emptied first, so other inputs return to it in their old order, and an input
  // added by a key's handler isn't taken in this loop.
  for (const Input& input : std::exchange(waiting_, {}))
    input.kind == Kind::Key ? World::Current().keys->Tell(input.key) : waiting_.push_back(input);
}

void Pointers::CancelAll() {
  for (const Finger& finger : fingers_) Add({Kind::Cancel, finger.touch.finger});
}

void Pointers::Step() {
  BeginFrame();
  while (!waiting_.empty() && Take(waiting_.front())) waiting_.pop_front();
  // Comes after all inputs, so several moves within a frame lead to a single OnDrag.
  for (Finger& finger : fingers_)
    if (IsDown(finger.touch)) Follow(finger);
}

void Pointers::BeginFrame() {
  wheel_ = 0;
  World::Current().keys->backWentDown = false;
  std::erase_if(fingers_, [](const Finger& finger) { return !IsDown(finger.touch); });
  for (Finger& finger : fingers_) {
    // Kept for Tell, which falls back on it when the finger is lifted without a new move.
    finger.lastDelta = std::exchange(finger.touch.delta, {});
    finger.touch.phase = TouchPhase::Still;
  }
}

bool Pointers::Take(const Input& input) {
  Keys& keys = *World::Current().keys;
  // Events after the back key wait for the next frame, because the key may change the screen.
  if (keys.backWentDown) return false;
  // GoBack may ignore the press; backWentDown then stays false and the inputs behind it are still
  // taken in this frame.
  if (input.kind == Kind::Back) return keys.GoBack(input.time), true;
  if (input.kind == Kind::Key) return keys.Tell(input.key), true;
  if (input.kind == Kind::Scroll) return Scroll(input), true;
  if (input.kind == Kind::Press) return TakePress(input);
  if (fingers_.empty() && input.kind == Kind::Move) lastPosition_ = input.point;
  const auto finger = std::ranges::find(fingers_, input.finger, [](const Finger& one) { return one.touch.finger; });
  // Drops inputs of a finger that isn't tracked, such as the moves of a second finger whose press
  // was refused.
  if (finger == fingers_.end() || !IsDown(finger->touch)) return true;
  if (input.kind != Kind::Move) return TakeEnd(input, *finger);
  finger->touch.delta += input.point - finger->touch.position;
  finger->touch.position = input.point;
  // Began stays, so that a finger that moves in its first frame is still reported as having gone
  // down.
  if (finger->touch.phase == TouchPhase::Still) finger->touch.phase = TouchPhase::Moved;
  return true;
}

bool Pointers::TakePress(const Input& input) {
  // A finger that is in the way and still down swallows the press. If it was lifted in this frame,
  // the press waits until BeginFrame has removed it.
  for (const Finger& other : fingers_)
    if (!isMultiTouch || other.touch.finger == input.finger) return IsDown(other.touch);
  Finger& finger = fingers_.emplace_back();
  finger.touch = {input.finger, TouchPhase::Began, input.point, {}};
  finger.pressPosition = input.point;
  finger.pressTime = input.time;
  finger.tapsSince = NoteTap(input);
  // Comes last, because OnPointerDown receives the values set above.
  Press(finger);
  return true;
}

// Adds a press to the series of taps. In a slow frame it is unknown when exactly a finger came down, so only a pause
// that is certain ends a series.
double Pointers::NoteTap(const Input& press) {
  // Measured from when the last tap was taken, not reported. A tap reported at 10.0 but taken at
  // 10.3 is continued by one reported at 10.6, since 0.3 is less than 0.45.
  const bool goesOn = press.time - taps_.last < secondsToAim && (press.point - taps_.point).Length() < FingerWidth();
  taps_ = {press.point, goesOn ? taps_.first : press.time, Time::UnscaledNow()};
  return taps_.first;
}

bool Pointers::TakeEnd(const Input& input, Finger& finger) {
  // The release waits a frame, so that the press can be seen as held first.
  if (finger.touch.phase == TouchPhase::Began) return false;
  const bool isLifted = input.kind == Kind::Release;
  EndPress(finger, isLifted);
  finger.touch.phase = isLifted ? TouchPhase::Ended : TouchPhase::Cancelled;
  lastPosition_ = fingers_.front().touch.position;
  return true;
}

// ---- events for objects

void Pointers::Press(Finger& finger) {
  // The finger is still tracked, but without a pressed or dragged object it causes no click or
  // drag later, even if events are switched on again.
  if (!eventsOn_) return;
  SetUnder(finger, TopmostAt(finger.touch.position));
  Object* const under = finger.under.Get();
  World::Current().keys->SelectAt(under);
  finger.pressed = FindPressed(under);
  if (finger.pressed) finger.pressedScale = finger.pressed->LocalScale().x;
  // Sought separately from the pressed object, so a button can take the press while a list around
  // it takes the drag.
  finger.dragged = FindHandler(Hook::Drag, under);
  finger.dragsAtOnce = Tell(finger, finger.pressed.Get(), Hook::PointerDown).dragsAtOnce;
}

// Returns where the finger would be if the pressed button hadn't shrunk: it keeps the place on the button that it has
// touched, even at the very edge.
Vec2 Pointers::PlaceOnPressed(const Finger& finger) {
  const Vec2 point = finger.touch.position;
  if (!finger.pressed || finger.isDragged) return point;
  const Vec2 middle = Pointer::ScreenPoint(*finger.pressed);
  // With the middle at 100, the finger at 148 and a scale that fell from 1 to 0.9, this gives
  // 143.2: still inside a half width that shrank from 50 to 45.
  return middle + (point - middle) * (finger.pressed->LocalScale().x / finger.pressedScale);
}

void Pointers::Follow(Finger& finger) {
  if (!eventsOn_) return;
  SetUnder(finger, TopmostAt(PlaceOnPressed(finger)));
  const float way = (finger.touch.position - finger.pressPosition).Length();
  // The comparison is strict, so even with dragsAtOnce a finger that hasn't moved starts no drag.
  if (!finger.isDragged && finger.dragged && way > (finger.dragsAtOnce ? 0 : DragStart())) BeginDrag(finger);
  if (finger.isDragged && finger.touch.delta != Vec2{}) Tell(finger, finger.dragged.Get(), Hook::Drag);
}

void Pointers::BeginDrag(Finger& finger) {
  finger.isDragged = true;
  // Another object takes over: the pressed one gets its PointerUp now and, being forgotten, no
  // click later. An object that handles both stays pressed and can still be clicked after the
  // drag.
  if (finger.pressed != finger.dragged) Tell(finger, std::exchange(finger.pressed, nullptr).Get(), Hook::PointerUp);
  Tell(finger, finger.dragged.Get(), Hook::BeginDrag);
}

void Pointers::EndPress(Finger& finger, bool isLifted) {
  // The last move still counts for the drag and for what lies below; a cancelled finger skips
  // this.
  if (isLifted) Follow(finger);
  const Finger ended = finger;  // a copy, because a hook may switch events off, which ends every press
  // Cleared before any hook runs, so a nested EndPress finds nothing to end a second time.
  finger.pressed = finger.dragged = nullptr;
  finger.isDragged = false;
  Object *const pressed = ended.pressed.Get(), *const under = ended.under.Get();
  // The finger may have moved to another child, as long as the press there would go to the same
  // object.
  const bool isClick = isLifted && pressed && FindPressed(under) == pressed;
  Tell(ended, pressed, Hook::PointerUp);
  if (isClick) Tell(ended, pressed, Hook::PointerClick);
  if (ended.isDragged && isLifted && !isClick) Tell(ended, FindHandler(Hook::Drop, under), Hook::Drop);
  if (ended.isDragged) Tell(ended, ended.dragged.Get(), Hook::EndDrag);
  SetUnder(finger, nullptr);
}

void Pointers::SetUnder(Finger& finger, Object* under) {
  finger.under = under;
  std::vector<Ref<Object>> entered;
  for (Object* at = under; at; at = at->Parent())
    if (HandlesAny(*at, {Hook::PointerEnter, Hook::PointerExit})) entered.push_back(*at);
  if (entered == finger.entered) return;
  // Stored before the hooks run. From one button to another in the same panel, the first gets an
  // exit and the second an enter, while the panel, being in both lists, gets neither.
  const auto before = std::exchange(finger.entered, entered);
  for (const Ref<Object>& object : before)
    if (std::ranges::find(entered, object) == entered.end()) Tell(finger, object.Get(), Hook::PointerExit);
  for (const Ref<Object>& object : entered | std::views::reverse)  // outer objects first
    if (std::ranges::find(before, object) == before.end()) Tell(finger, object.Get(), Hook::PointerEnter);
}

void Pointers::Scroll(const Input& input) {
  Object* const under = eventsOn_ ? TopmostAt(input.point) : nullptr;
  PointerEvent event{.position = input.point, .delta = input.turns, .pressPosition = input.point, .under = under};
  // With events off `under` is null, so the turns go to wheel_ and Pinch reports them.
  if (Object* const handler = FindHandler(Hook::Scroll, under))
    TellComponents(*handler, Hook::Scroll, event);
  else
    wheel_ += input.turns.y;
}

PointerEvent Pointers::Tell(const Finger& finger, Object* object, Hook hook) {
  // A finger is often lifted a frame after its last move. Its last movement then still counts, so that thrown content
  // glides on.
  const bool isEnd = hook == Hook::EndDrag || hook == Hook::PointerClick;
  const Vec2 delta = isEnd && finger.touch.delta == Vec2{} ? finger.lastDelta : finger.touch.delta;
  PointerEvent event{finger.touch.finger,  finger.touch.position, delta,           finger.pressPosition,
                     finger.pressed.Get(), finger.under.Get(),    finger.isDragged};
  event.pressTime = finger.pressTime;
  event.tapsSince = finger.tapsSince;
  // Without an object the event is still built and returned, so callers needn't check for null.
  if (object) TellComponents(*object, hook, event);
  return event;
}

void Pointers::SetEventsOn(bool on) {
  // Not lifted, so objects get PointerUp, EndDrag and PointerExit, but no click or drop. The
  // fingers themselves stay listed.
  if (!on)
    for (Finger& finger : fingers_) EndPress(finger, false);
  eventsOn_ = on;
}
