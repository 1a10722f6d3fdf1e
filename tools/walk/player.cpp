#include "tools/walk/player.h"

#include <fmt/core.h>

#include <stdexcept>
#include <thread>

#include "core/pending.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/widgets/input_field.h"
#include "engine/world.h"

namespace Walks {

constexpr double frameSeconds = 1 / 60.;
constexpr double patience = 30;

// ---- time

void Player::Frame() {
  World& world = World::Current();
  world.renderer->isResting = true;  // drawing would take most of the time, and nobody looks
  world.Step(TakeTime());
  if (afterFrame) afterFrame();
}

double Player::TakeTime() {
  if (Pending::Any()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  const auto now = Clock::now();
  const std::chrono::duration<double> passed = now - std::exchange(lastFrame_, now);
  return Pending::Any() ? std::min(passed.count(), frameSeconds) : frameSeconds;
}

void Player::Wait(double seconds) {
  for (const double end = Time::UnscaledNow() + seconds; Time::UnscaledNow() < end;) Frame();
}

void Player::Await(const std::function<OrError<void>()>& isSo) {
  const double end = Time::UnscaledNow() + patience;
  for (OrError<void> outcome = isSo(); !outcome; outcome = isSo()) {
    if (Time::UnscaledNow() > end) throw std::runtime_error(outcome.error());
    Frame();
  }
}

// ---- the eyes

void Player::See(const Target& target, std::string_view text) {
  Await([&]() -> OrError<void> {
    const OrError<Object*> found = FindSeen(target);
    if (!found) return std::unexpected(found.error());
    const std::string shown = TextOf(**found);
    if (!shown.contains(text)) return std::unexpected(fmt::format("says {}", shown));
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
  World& world = World::Current();
  world.renderer->isResting = false;
  world.Step(0);
  return Screen::Capture();
}

// ---- the finger

// Where it can be touched, once it stands still.
Vec2 Player::Reach(const Target& target, const Spot& spot) {
  Vec2 point{-1, -1};
  Await([&]() -> OrError<void> {
    const OrError<Object*> found = FindTouchable(target, spot);
    if (!found) return std::unexpected(found.error());
    const Vec2 now = PointOn(**found, spot);
    if (std::exchange(point, now) != now) return std::unexpected("doesn't stand still");
    return {};
  });
  return point;
}

void Player::Tap(const Target& target, const Spot& spot) {
  Pointer::Press(Reach(target, spot));
  Wait(0.1);
  Pointer::Release();
  Wait(0.4);  // buttons rest for a moment
}

void Player::Drag(const Target& target, Vec2 way) {
  constexpr int frames = 12;
  const Vec2 from = Reach(target), pixels = way * (Screen::Size().y / Screen::CanvasSize().y);
  Pointer::Press(from);
  for (int i = 1; i <= frames; ++i) {
    Frame();
    Pointer::Move(from + pixels * (float(i) / frames));
  }
  Wait(0.2);  // held still, it doesn't throw what it drags
  Pointer::Release();
  Wait(0.1);
}

// ---- the keyboard

void Player::Type(const std::string& text) {
  Keyboard::Type(text);
  Wait(0.1);
}

void Player::TypeInto(const Target& target, const std::string& text) {
  Tap(target);
  const auto* field = dynamic_cast<InputField*>(World::Current().keys->selected.Get());
  if (!field) throw std::runtime_error("takes no text");
  Keyboard::Press(Key::End);
  for (size_t i = 0; i < field->GetText().size(); ++i) Keyboard::Press(Key::Backspace);
  Type(text);
  Keyboard::Press(Key::Enter);
  Wait(0.1);
}

void Player::GoBack() {
  Keyboard::PressBack();
  Wait(0.4);
}

}  // namespace Walks
