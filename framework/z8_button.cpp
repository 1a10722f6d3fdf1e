/*
 * Turns the finger's events on a button into clicks, long clicks or repeated clicks. A press takes
 * the umpire, shrinks the button and starts one of three tasks that watch over it. A click, an
 * exit or a watching task then leads to Release, which grows the button back, frees the umpire and
 * starts the cool-down. _isPressed and _isEnabled carry the state between them: both are true only
 * while a press can still become a click.
 */
#include "framework/z8_button.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/input/pointer.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "framework/button_umpire.h"
#include "resources/audio_manager.h"

static const KnownComponent<Z8Button> known;

constexpr double squashSeconds = 0.1;
constexpr double coolDownSeconds = 0.2;
constexpr double longestPress = 1.8;
// The limit for a long click lies below the moment when the watching task clicks by itself, so
// that click surely counts as long. Letting go after 0.5 seconds is a plain click, after 0.95 a
// long one.
constexpr double longPress = 1.0, longClick = 0.9;
constexpr double repeatFrom = 0.5;
constexpr float longClickReach = 60;  // pixels that the finger may wander

// ---- the player's finger

void Z8Button::OnPointerDown(PointerEvent& event) {
  if (!ButtonUmpire::isEnabled() || !_isEnabled || _isPressed || !_groupsAllowInteraction) return;
  _isPressed = true;
  ButtonUmpire::Take(*this);
  ShowPressed();
  press_time = Time::Now();
  longClickBeginPos = event.position;
  // long_click wins if both are set; such a button never repeats.
  _isPressedForUnlimited = unlimited_click && !long_click;
  StartTask(long_click ? WatchLongClick() : unlimited_click ? RepeatClicks() : WatchRelease());
  Squash(-_scaleWidth);
}

void Z8Button::OnPointerClick(PointerEvent& event) { Click(event.position); }

void Z8Button::OnPointerExit(PointerEvent&) {
  if (_isEnabled && _isPressed) Release();
}

// Reached from the finger's event and from WatchLongClick. Release turns _isEnabled off, so the
// second of them does nothing.
void Z8Button::Click(Vec2 position) {
  if (!_isEnabled || !_isPressed) return;
  PlayClickSE();
  // A long press that ends 60 pixels or more from its start raises neither event, but still sounds
  // and releases the button.
  if (!IsLongClick()) {
    Debug::LogFormat("OnClick : {}", object.Name());
    OnClick.Raise();
  } else if ((position - longClickBeginPos).Length() < longClickReach) {
    Debug::LogFormat("OnLongClick : {}", object.Name());
    OnLongClick.Raise();
  }
  Release();
}

bool Z8Button::IsLongClick() const { return long_click && Time::Now() - press_time > longClick; }

// _isPressed stays true until the cool-down is over, so no new press starts while the button grows
// back: 0.1 seconds, then 0.2 more.
void Z8Button::Release() {
  _isPressedForUnlimited = false;
  _isEnabled = false;
  Squash(_scaleWidth);
  squashing.OnComplete([this] {
    ButtonUmpire::Free(*this);
    ShowReleased();
    StartTask(CoolDown());
  });
}

// What still runs jumps to its end first, so that the scale never drifts.
void Z8Button::Squash(float change) {
  squashing.Complete();
  squashing = Sequence(*this);
  // Type N keeps the new, empty sequence, on which Release still sets its completion.
  if (_type == BUTTON_TYPE::N) return;
  const Vec3 scale = object.LocalScale();
  squashing.Append(ScaleTo(object, scale + Vec3{change, change}, squashSeconds).SetEase(Ease::InOutSine));
}

// ---- presses that last

Task<> Z8Button::CoolDown() {
  co_await Seconds(coolDownSeconds);
  _isEnabled = true;
  _isPressed = false;
}

// A finger that left without a word, as when a list took over its drag, must not hold the lock for ever.
Task<> Z8Button::WatchRelease() {
  const double end = Time::Now() + longestPress;
  co_await Until([this, end] { return !_isPressed || Time::Now() >= end; });
  // _isPressed alone isn't enough: after a click at 1.7 seconds it is still true at 1.8, and the
  // button would be released twice.
  if (_isPressed && _isEnabled) Release();
}

Task<> Z8Button::WatchLongClick() {
  const double end = Time::Now() + longPress;
  co_await Until([this, end] { return !_isPressed || Time::Now() >= end; });
  if (_isPressed) Click(Pointer::Position());
}

// Clicks once per frame after the first half second, without the sound. A shorter tap gives just
// the one click from Click.
Task<> Z8Button::RepeatClicks() {
  co_await Seconds(repeatFrom);
  while (_isPressedForUnlimited && IsOn()) {
    OnClick.Raise();
    co_await NextFrame();
  }
}

void Z8Button::ReleaseUmpire() {
  if (_isPressed) ButtonUmpire::Free(*this);
}

static bool AllowsInteraction(const Object& object) {
  for (const Component* one : object.Components()) {
    const auto* group = dynamic_cast<const CanvasGroup*>(one);
    if (group && !group->IsInteractable()) return false;
    if (group && group->IgnoresParents()) return true;
  }
  return true;
}

// A group that ignores those above it does not shield a button from them.
void Z8Button::OnGroupChanged() {
  _groupsAllowInteraction = true;
  for (const Object* at = &object; at; at = at->Parent())
    if (!AllowsInteraction(*at)) _groupsAllowInteraction = false;
}

// ---- looks and sound

Image* Z8Button::TargetImage() {
  if (!_targetImageCache) _targetImageCache = object.Get<Image>();
  return _targetImageCache.Get();
}

void Z8Button::SetColor(Colour colour) {
  if (Image* image = TargetImage()) image->SetColour(colour);
}

void Z8Button::ShowPressed() {
  Image* const image = TargetImage();
  // Taking the pressed picture for the main one would leave ShowReleased nothing to go back to.
  if (!on_click_spr || !image || image->GetSprite() == on_click_spr) return;
  main_spr = image->GetSprite();
  image->SetSprite(on_click_spr);
}

void Z8Button::ShowReleased() {
  if (on_click_spr && main_spr && TargetImage()) TargetImage()->SetSprite(main_spr);
}

void Z8Button::PlayClickSE() const {
  if (const auto& audio = Manager::AudioManager::Instance()) audio->PlaySe(clickSE);
}

std::span<const EnumName<Z8Button::BUTTON_TYPE>> NamesOf(Z8Button::BUTTON_TYPE) {
  static constexpr EnumName<Z8Button::BUTTON_TYPE> names[] = {{"P", Z8Button::BUTTON_TYPE::P},
                                                              {"N", Z8Button::BUTTON_TYPE::N}};
  return names;
}

void Z8Button::Describe(Description& d) {
  d.Field("click", &Z8Button::OnClick);
  d.Field("longClick", &Z8Button::OnLongClick);
  d.Field("type", &Z8Button::_type);
  d.Field("clickSE", &Z8Button::clickSE);
  d.Field("on_click_spr", &Z8Button::on_click_spr);
  d.Field("long_click", &Z8Button::long_click);
  d.Field("unlimited_click", &Z8Button::unlimited_click);
  d.Field("scaleWidth", &Z8Button::_scaleWidth);
}
