#include "framework/controls/quick_taps.h"

#include "engine/draw/screen.h"
#include "engine/input/hits.h"
#include "engine/input/pointer.h"
#include "engine/object.h"
#include "engine/time.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/z8_button.h"
#include "framework/reading_time.h"
#include "framework/windows/z8_window.h"

constexpr double doubleTapSeconds = 0.2;  // the longest time between the two presses of a double tap
constexpr float reach = 4.5f;             // the distance from a button to its neighbours, in fingertips' widths

enum class Pressed { Text, WayBack, Button };  // WayBack: a back or close button, or anything that fills the screen

static struct {
  Pressed what = Pressed::WayBack;
  Ref<Component> button;  // null after a tap on a text, or if the button's row shows another element by now
  Vec2 place;
  double time = -1;
} lastPress;

void NoteReadingTap() { lastPress = {Pressed::Text, nullptr, Pointer::Position(), Time::UnscaledNow()}; }

void NoteEndOfReading() {
  const double now = Time::UnscaledNow();
  if (lastPress.what == Pressed::Text && now - lastPress.time < secondsToNotice) lastPress.time = now;
}

// Objects that fill the screen, such as texts, shows and curtains, are touched anywhere, without aiming.
static bool FillsScreen(const Object& object) {
  const Vec2 size = object.Size(), screen = Screen::CanvasSize();
  return size.x >= screen.x && size.y >= screen.y;
}

// Back and close buttons are at the same place in many windows, and spend nothing, so they take quicker taps.
static Pressed KindOf(const Object& button) {
  const auto* const backKey = button.Get<BackKeyBinding>();
  const bool isWayBack = backKey && backKey->PressesButton();
  return FillsScreen(button) || isWayBack ? Pressed::WayBack : Pressed::Button;
}

static float FingersFromPress(Vec2 point) { return (point - lastPress.place).Length() / FingerWidth(); }

static bool IsPressedOneThere() { return lastPress.button && lastPress.button->object.IsActive(); }

static bool HasOpenedSincePress(const Object& object) {
  for (const Object* at = &object; at; at = at->Parent())
    if (const auto* const window = at->Get<Z8Window>(); window && window->OpenedAt() >= lastPress.time) return true;
  return false;
}

// Returns the button that was at this point when the player pressed last, below windows that have opened since. Null if
// there was none, or if it fills the screen.
static const Object* FormerButtonAt(Vec2 point) {
  const auto hits = Pointer::WidgetsAt(point);
  const auto seen = std::ranges::find_if_not(hits, [](const Object* hit) { return HasOpenedSincePress(*hit); });
  const Object* const handler = seen == hits.end() ? nullptr : Pointer::FindHandler(Hook::PointerDown, *seen);
  return handler && handler->Get<Z8Button>() && !FillsScreen(*handler) ? handler : nullptr;
}

// The second half of a double tap may fall a little beside the first.
static bool ReplacesPressedOne(const Object& button, Vec2 point) {
  const bool isNew = !IsPressedOneThere() || HasOpenedSincePress(button);
  return ButtonUmpire::IsHit(button, lastPress.place) || (isNew && FingersFromPress(point) < 1);
}

// Returns whether the player may have aimed at another button near the one that was pressed last. If that one has gone,
// so has its window, which hid the buttons that are here now. The pressed button's own far end and the buttons on it
// don't count: nobody presses the same button twice at places far apart.
static bool CoversNeighbour(const Object& button, Vec2 point) {
  const Object* const former = IsPressedOneThere() && FingersFromPress(point) < reach ? FormerButtonAt(point) : nullptr;
  return former && former != &button && !former->IsAtOrBelow(lastPress.button->object);
}

bool QuickTaps::Take(Component& button, const PointerEvent& press) {
  const double now = Time::UnscaledNow();
  const Pressed what = KindOf(button.object);
  // Players may close one window right after another, but nobody closes at once what another button has opened.
  const bool goesOn = what == Pressed::WayBack && (lastPress.what != Pressed::Button || FillsScreen(button.object));
  // In a slow frame it is unknown when exactly the finger came down. For buttons that may spend something, the earliest
  // possible moment counts.
  const double since = (goesOn ? now : press.pressTime) - lastPress.time;
  const double quick = goesOn ? doubleTapSeconds : lastPress.what == Pressed::Text ? secondsToNotice : secondsToAim;
  // The player has tapped without a pause since then, even if a curtain caught the taps.
  const bool lacksPause = !goesOn && press.tapsSince <= lastPress.time;
  if (lastPress.button != &button && (since < quick || lacksPause) &&
      (ReplacesPressedOne(button.object, press.position) || CoversNeighbour(button.object, press.position)))
    return false;
  lastPress = {what, button, press.position, now};
  return true;
}

void QuickTaps::NoteChange(const Object& list) {
  if (lastPress.button && lastPress.button->object.IsAtOrBelow(list)) lastPress.button = nullptr;
}
