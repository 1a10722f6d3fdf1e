/*
 * Plays the game by stepping its world frame by frame and moving a simulated finger and keyboard.
 * Everything that takes time ends in Frame, through Wait, which runs for a span of game time, or
 * Await, which repeats a check until it holds or patience runs out. Most gestures first call Reach
 * for a point on the target, then press, run frames and release. The calls that read, follow or
 * dismiss choose a new point on each try. Tapping texts away also sets lastReadingTap_, which
 * delays the next aimed tap.
 */
#include "tools/walk/player.h"

#include <fmt/core.h>
#include <time.h>

#include <cmath>
#include <stdexcept>
#include <thread>

#include "core/log.h"
#include "core/pending.h"
#include "core/text.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/web/web_view.h"
#include "engine/widgets/input_field.h"
#include "engine/world.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/z8_button.h"
#include "framework/reading_time.h"
#include "resources/assets/at_end.h"

namespace Walks {

// ---- time

static double ThreadSeconds() {
  // Counts only processor time of this thread, so neither sleep nor other threads add to it.
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void Player::Frame() {
  World& world = World::Current();
  // TakeTime may sleep and comes first, so that its own time stays out of `work`.
  const double seconds = TakeTime(), begin = ThreadSeconds();
  // Decided before the step, since painting must be on while the world draws. The time is
  // therefore the one that the step will reach.
  const bool isFilmed =
      strip_ && films && Time::UnscaledNow() + seconds + timeSlack >= strip_->next && strip_->next < strip_->end;
  world.renderer->paintsNothing = !isFilmed;  // pixels would take most of the time, and nobody looks
  constexpr double slowestMachine = 10;       // what runs beside the game takes so many times longer on a crowded one
  // While something is pending, a second counts as a tenth, so a patience of 30 seconds then lasts
  // for 300.
  waited_ += Pending::Any() ? seconds / slowestMachine : seconds;
  world.Step(seconds);
  work = ThreadSeconds() - begin;
  if (isFilmed) {
    strip_->pictures.push_back(Screen::Capture());
    strip_->next += strip_->interval;
  }
  if (afterFrame) afterFrame();
}

double Player::TakeTime() {
  constexpr double shortest = 0.008, longest = 0.1;
  // Random lengths are spread evenly by ratio, not by difference: 0 gives 8 ms, 0.5 about 28 ms
  // and 1 gives 100 ms.
  const double frameSeconds = unevenness ? shortest * std::pow(longest / shortest, unevenness->Float(0, 1)) : 1 / 60.;
  if (Pending::Any()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  const auto now = Clock::now();
  // The clock is read on every frame, even where its result isn't used, so that the first pending
  // frame measures only the time since the frame before it. Pending frames pass in real time, but
  // never longer than a usual frame; others take their fixed length however fast they are
  // computed.
  const std::chrono::duration<double> passed = now - std::exchange(lastFrame_, now);
  return Pending::Any() ? std::min(passed.count(), frameSeconds) : frameSeconds;
}

void Player::Wait(double seconds) {
  // The end is fixed at the start. A span of zero or less runs no frame, which callers rely on
  // when they pass the rest of a time that may be over.
  for (const double end = Time::UnscaledNow() + seconds; Time::UnscaledNow() < end;) Frame();
}

void Player::Await(const std::function<OrError<void>()>& isSo) {
  const double end = waited_ + patience;
  // The check comes before the first frame, so what already holds costs no time. It may run frames
  // itself, and these use up patience as well.
  for (OrError<void> outcome = isSo(); !outcome; outcome = isSo()) {
    if (waited_ > end) throw std::runtime_error(outcome.error());
    Frame();
  }
}

void Player::AwaitFor(const Target& target, const std::function<OrError<void>()>& isSo) {
  // The same limit as Await sets a moment later, so the last try here is the one whose error Await
  // throws. Only then is a missing object looked for and named as the reason.
  const double end = waited_ + patience;
  Await([&]() -> OrError<void> {
    const OrError<void> outcome = isSo();
    const bool isLastTry = !outcome && waited_ > end;
    return isLastTry && !Exists(target) ? std::unexpected("isn't there") : outcome;
  });
}

// ---- the eyes

// "960" isn't read on "1,960", nor "3" on "30".
static bool Says(std::string_view shown, std::string_view text) {
  constexpr std::string_view numeral = "0123456789,";
  const auto isCut = [=](std::string_view left, std::string_view right) {
    return !left.empty() && !right.empty() && numeral.contains(left.back()) && numeral.contains(right.front());
  };
  // A match cut out of a longer number doesn't end the search: in "30 of 3" the first 3 is
  // rejected and the last one found.
  for (size_t at = shown.find(text); at != shown.npos; at = shown.find(text, at + 1))
    if (!isCut(shown.substr(0, at), text) && !isCut(text, shown.substr(at + text.size()))) return true;
  return false;
}

void Player::See(const Target& target, std::string_view text) {
  AwaitFor(target, [&]() -> OrError<void> {
    const OrError<Object*> found = FindSeen(target);
    if (!found) return std::unexpected(found.error());
    // Line breaks become spaces, so a text can be found across lines.
    const std::string shown = Strings::Replace(TextOf(**found), "\n", " ");
    if (!Says(shown, text)) return std::unexpected(fmt::format("says {}", shown));
    return {};
  });
}

void Player::Miss(const Target& target) {
  Await([&]() -> OrError<void> {
    if (FindSeen(target)) return std::unexpected("is still there");
    return {};
  });
}

Bitmap Player::Look() {
  // Frame leaves painting off, so the screen must be drawn once more. A step of 0 does so without
  // moving the game on, and the next Frame sets painting anew.
  World::Current().renderer->paintsNothing = false;
  World::Current().Step(0);
  return Screen::Capture();
}

std::vector<Bitmap> Player::Film(float perSecond, double seconds, const std::function<void()>& act) {
  const double now = Time::UnscaledNow();
  strip_ = Strip{1 / perSecond, now, now + seconds, {}};
  // Ends the filming even when `act` throws. On the normal way out, the pictures are moved into
  // the result before this runs.
  const Manager::AtEnd stop([this] { strip_.reset(); });
  act();
  // Only what `act` has left of the time is waited for. If it took longer, no picture was taken
  // after the end.
  Wait(strip_->end - Time::UnscaledNow());
  return std::move(strip_->pictures);
}

// ---- the finger

constexpr double secondsToLook = 0.6;  // when something doesn't react

// Where it can be touched, once it stands still.
// Scrolls a list to the target when it hasn't come into sight by itself.
Vec2 Player::Reach(const Target& target, const Spot& spot) {
  constexpr double secondsToLookAround = 2;
  const double start = Time::UnscaledNow();
  // No earlier point is known at first, so a target normally has to be found at the same point on
  // two tries in a row. A spot with a point of its own is exempt.
  Vec2 point{-1, -1};
  AwaitFor(target, [&]() -> OrError<void> {
    const OrError<Object*> found = FindTouchable(target, spot);
    if (!found) {
      // For the first two seconds the target may still come by itself. After that, each failed try
      // may pull the list once towards it.
      const bool isLookingAround = !spot.point && Time::UnscaledNow() > start + secondsToLookAround;
      if (const std::optional<Way> way = isLookingAround ? WayInList(target, spot) : std::nullopt) Pull(*way);
      return std::unexpected(found.error());
    }
    const Vec2 now = PointOn(**found, spot);
    if (std::exchange(point, now) != now && !spot.point) return std::unexpected("doesn't stand still");
    return {};
  });
  return point;
}

void Player::Tap(const Target& target, const Spot& spot) { quick ? TapQuickly(target, spot) : Hold(target, 0.1, spot); }

// Returns false if a button has ignored the finger.
bool Player::PutDown(Vec2 point) {
  // The control is looked up before the press, which may change what lies there. If it is a button
  // and the umpire is still enabled one frame later, the press counts as ignored. The finger stays
  // down, so the caller must release it.
  const Object* const control = ControlAt(point);
  const bool isButton = control && control->Get<Z8Button>();
  Pointer::Press(point);
  Frame();
  return !isButton || !ButtonUmpire::isEnabled();
}

// A practised player knows where the next button will be.
void Player::TapQuickly(const Target& target, const Spot& spot) {
  constexpr double press = 0.07;
  Wait(lastReadingTap_ + secondsToNotice - Time::UnscaledNow());
  const Vec2 point = Reach(target, spot);
  // Counted from before the press, so `quick` spans from tap to tap: of 0.5 seconds, the press of
  // 0.07 and the frames around it are already used up when the rest is waited for.
  const double next = Time::UnscaledNow() + *quick;
  const bool counts = PutDown(point);
  Wait(press);
  Pointer::Release();
  Frame();
  if (counts) return Wait(next - Time::UnscaledNow());
  Log::Error("A quick tap on {} was ignored", target.name);
  Wait(secondsToLook);
  TapQuickly(target, spot);
}

void Player::Hold(const Target& target, double seconds, const Spot& spot) {
  Wait(lastReadingTap_ + secondsToNotice - Time::UnscaledNow());  // after tapping texts away it looks before it aims
  Pointer::Press(Reach(target, spot));
  Wait(seconds);
  Pointer::Release();
  Wait(0.4);  // buttons rest for a moment
}

using Places = std::initializer_list<std::pair<Target, Spot>>;

// The order of the places is their priority: the first that can be touched wins.
static std::optional<Vec2> FirstTouchable(Places places) {
  for (const auto& [place, spot] : places)
    if (const OrError<Object*> found = FindTouchable(place, spot)) return PointOn(**found, spot);
  return std::nullopt;
}

static std::optional<Vec2> WhereToReadOn() {
  return FirstTouchable({{{"Choice/Answer1"}, {}}, {{"TouchArea"}, {.aside = {-300, 120}}}});
}

// The first lifted control ahead of the arrow's tip, if there is one near it.
static std::optional<Vec2> PointedAtBy(const Object& arrow) {
  const Vec2 direction = arrow.ToWorld().yAxis.Flat();
  for (const float reach : {95.f, 130.f}) {  // canvas units from its middle
    // Dividing by the length makes the step independent of the arrow's scale: for an axis of (0,
    // 2), the first point lies 95 units above the middle.
    const Vec2 point = PointOn(arrow, {.aside = direction * (reach / direction.Length())});
    for (const Object* above = ControlAt(point); above; above = above->Parent())
      if (above->Name() == "Lifted") return point;
  }
  return std::nullopt;
}

static std::optional<Vec2> WhereTheGuideLeads() {
  if (const auto balloon = FirstTouchable({{{"Front/SkipLine"}, {}}, {{"Front/Next"}, {}}})) return balloon;
  // While an arrow is seen, its answer is final. If it points at nothing lifted yet, nothing is
  // tapped, rather than something it doesn't mean.
  if (const OrError<Object*> arrow = FindSeen({"Front/Arrow"})) return PointedAtBy(**arrow);
  const auto commu = FirstTouchable({{{"Lifted/Passion"}, {}}, {{"Lifted/CommuButton"}, {}}});
  return commu ? commu : WhereToReadOn();
}

void Player::TapUntil(const Target& target, const std::function<std::optional<Vec2>()>& where, int framesBetween) {
  Await([&]() -> OrError<void> {
    const OrError<Object*> wanted = FindSeen(target);
    if (wanted) return {};
    if (const std::optional<Vec2> point = where()) {
      const bool counts = PutDown(*point);
      Pointer::Release();
      // Hold and TapQuickly wait until secondsToNotice after this moment.
      lastReadingTap_ = Time::UnscaledNow();
      if (!counts) Wait(secondsToLook);
    }
    // Stops as soon as the target is seen, so that the next try ends without another tap.
    for (int frame = 0; frame < framesBetween && !FindSeen(target); ++frame) Frame();
    return std::unexpected(wanted.error());
  });
}

void Player::TapUntil(const Target& target, const Target& goal) {
  Await([&]() -> OrError<void> {
    if (FindSeen(goal)) return {};
    if (const OrError<Object*> found = FindTouchable(target, {})) {
      Pointer::Press(PointOn(**found, {}));
      Wait(0.1);
      Pointer::Release();
      Wait(0.4);
    }
    // Returned even after a tap: only the next try finds out whether the goal has come.
    return std::unexpected("doesn't lead there");
  });
}

void Player::ReadUntil(const Target& target) { TapUntil(target, WhereToReadOn, 10); }
void Player::FollowUntil(const Target& target, int framesBetween) {
  TapUntil(target, WhereTheGuideLeads, framesBetween);
}

static std::optional<Vec2> WhereToDismiss() {
  constexpr std::string_view names[] = {"Front/SkipLine", "Front/Next",  "TextTutorialController/Next",
                                        "Buttons/Skip",   "Buttons/One", "Boxes/Box2",
                                        "Close",          "Wall",        "FirstWall",
                                        "SkipFilm",       "Terms/Agree", "TapArea",
                                        "Postpone",       "Chat/Skip",   "PopupCanvas/Screen"};
  // Answers are tried before names, and the two places at the end only when none of these can be
  // touched. Moving an entry changes which of several open things is closed first.
  for (const char* answer : {"OK", "閉じる", "ボイスなし", "はい"})
    if (const auto point = FirstTouchable({{{answer, true}, {}}})) return point;
  for (const std::string_view name : names)
    if (const auto point = FirstTouchable({{{std::string(name)}, {}}})) return point;
  return FirstTouchable({{{"Controls/Open"}, {}}, {{"SlideWinController/Body"}, {.aside = {136, -450}}}});
}

void Player::DismissUntil(const Target& target, const std::function<void()>& beforeTap) {
  constexpr double glance = 0.5;
  int freeGlances = 0;
  Await([&]() -> OrError<void> {
    Wait(glance);
    const OrError<Object*> wanted = FindTouchable(target, {});
    freeGlances = wanted ? freeGlances + 1 : 0;
    // The third free glance in a row ends it. They are at least half a second apart, so the target
    // has been free for a second; one glance at something covering it starts the count again.
    if (freeGlances > 2) return {};
    const std::optional<Vec2> point = wanted ? std::nullopt : WhereToDismiss();
    if (point) Wait(0.1);  // between two popups, what lies below them is free for a moment
    // Taps only if the same point is still the choice 0.1 seconds later, so a popup that is moving
    // or closing is left alone until the next glance.
    if (point && point == WhereToDismiss()) {
      beforeTap();
      Pointer::Press(*point);
      Frame();
      Pointer::Release();
    }
    return std::unexpected(wanted ? "doesn't stay" : wanted.error());
  });
}

void Player::TapTwice(const Target& target, const Spot& spot) {
  // Found once for both taps, since looking again would put too much time between them.
  const Vec2 point = Reach(target, spot);
  for (int tap = 0; tap < 2; ++tap) {
    Pointer::Press(point);
    Wait(0.05);
    Pointer::Release();
    Wait(0.08);
  }
  Wait(0.3);
}

void Player::Rub(const Target& target, double seconds, const Spot& spot) {
  constexpr float reach = 40, radiansASecond = 18;
  const Vec2 middle = Reach(target, spot);
  Pointer::Press(middle);
  for (const double begin = Time::UnscaledNow(); Time::UnscaledNow() < begin + seconds;) {
    Frame();
    // The finger swings 40 canvas units to either side of the middle, and one full swing takes 2π
    // / 18, about 0.35 seconds.
    const float angle = float(Time::UnscaledNow() - begin) * radiansASecond;
    Pointer::Move(middle + Vec2{reach * PixelsPerUnit() * std::sin(angle), 0});
  }
  Pointer::Release();
  Wait(0.4);
}

// `from` is in pixels and `way` in canvas units. Over 12 frames, a way of 120 units moves 10 units
// a frame. The finger is still down at the end, and the caller decides how it is lifted.
void Player::Stroke(Vec2 from, Vec2 way, int frames) {
  Pointer::Press(from);
  for (int i = 1; i <= frames; ++i) {
    Frame();
    Pointer::Move(from + way * (PixelsPerUnit() * float(i) / float(frames)));
  }
}

void Player::Drag(const Target& target, Vec2 way, const Spot& spot) { Pull({Reach(target, spot), way}); }

void Player::Pull(const Way& way) {
  Stroke(way.from, way.way, 12);
  Wait(0.2);  // held still, it doesn't throw what it drags
  Pointer::Release();
  Wait(0.1);
}

void Player::Flick(const Target& target, Vec2 way, const Spot& spot) {
  Stroke(Reach(target, spot), way, 5);
  // Stroke ends with a move, so one more frame lets the world see the finger at its end. A longer
  // wait would make this a drag.
  Frame();
  Pointer::Release();
  Wait(0.1);
}

void Player::Pinch(const Target& target, float factor, const Spot& spot) {
  constexpr int frames = 12;
  const Vec2 middle = Reach(target, spot), half{60 * PixelsPerUnit(), 0};
  Pointer::Press(middle - half, 0);
  Pointer::Press(middle + half, 1);
  for (int i = 1; i <= frames; ++i) {
    Frame();
    // Each finger starts 60 units from the middle. With a factor of 2 it ends at 120, so the
    // distance between them grows from 120 to 240.
    const Vec2 apart = half * Mix(1.0f, factor, float(i) / frames);
    Pointer::Move(middle - apart, 0);
    Pointer::Move(middle + apart, 1);
  }
  Wait(0.1);
  Pointer::Release(0);
  Pointer::Release(1);
  Wait(0.1);
}

// ---- the keyboard

// A web page takes it only once one of its fields has the focus; until then it would be lost.
static bool IsTextTaken() {
  Selectable* const selected = World::Current().keys->selected.Get();
  const auto* page = dynamic_cast<WebView*>(selected);
  return page ? page->Page() && page->Page()->TakesText() : selected != nullptr;
}

void Player::Type(const std::string& text) {
  Await([] { return IsTextTaken() ? OrError<void>() : std::unexpected("nothing takes text"); });
  Keyboard::Type(text);
  Wait(0.1);
}

void Player::TypeInto(const Target& target, const std::string& text, const Spot& spot) {
  Tap(target, spot);
  const auto* field = dynamic_cast<InputField*>(World::Current().keys->selected.Get());
  // The tap should have selected the field. If it didn't, but the target can still be touched, the
  // target itself is at fault and the next line throws.
  if (!field && !FindTouchable(target, spot)) return;  // a dialog has covered it meanwhile
  if (!field) throw std::runtime_error("takes no text");
  Keyboard::Press(Key::End);
  for (size_t i = 0; i < field->GetText().size(); ++i) Keyboard::Press(Key::Backspace);
  Type(text);
  Keyboard::Press(Key::Enter);
  Wait(0.1);
}

void Player::GoBack() {
  Wait(0.2);  // a window that opens doesn't hear the key
  Keyboard::PressBack();
  Wait(0.4);
}

}  // namespace Walks
