#include "framework/controls/z8_button.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/input/pointer.h"
#include "engine/time.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/control_sound.h"
#include "framework/controls/quick_taps.h"
#include "util/debug.h"
#include "util/platform/screen.h"

static const KnownComponent<Z8Button> knownZ8Button;

// Added to a button's object, it removes the pause between taps. It is for buttons that are tapped several times, such
// as ＋ or an arrow, or one whose second tap decides.
class DoubleTap : public Component {};
static const KnownComponent<DoubleTap> knownDoubleTap;

constexpr double coolDownSeconds = 0.2;
constexpr double longestPress = 1.8;
constexpr double longPress = 1.0, longClick = 0.9;
constexpr double repeatFrom = 0.5;
constexpr float longClickReach = 60;  // pixels on a phone that the finger may wander

// ---- the player's finger

void Z8Button::OnPointerDown(PointerEvent& event) {
  if (object.Get<DoubleTap>()) FinishScaling();
  if (!TakesPress()) return;
  const bool isCover = OnClick.IsEmpty() && OnLongClick.IsEmpty();  // a cover that only catches taps
  if (!isCover && !QuickTaps::Take(*this, event)) return;
  _isPressed = true;
  ButtonUmpire::Take(*this);
  press_time = Time::UnscaledNow();
  longClickBeginPos = event.position;
  ShowPressed();
  Shrink();
  watching = StartTask(long_click ? WatchLongClick() : unlimited_click ? RepeatClicks() : WatchRelease());
}

void Z8Button::OnPointerClick(PointerEvent& event) { Click(event.position); }

void Z8Button::Click(Vec2 position) {
  if (!_isEnabled || !_isPressed) return;
  PlayClickSE();
  if (!IsLongClick()) {
    Debug::LogFormat("OnClick : {}", object.Name());
    OnClick.Raise();
  } else if (Util::OnPhone(position - longClickBeginPos).Length() < longClickReach) {
    Debug::LogFormat("OnLongClick : {}", object.Name());
    OnLongClick.Raise();
  }
  LetGo();
}

bool Z8Button::IsLongClick() const { return long_click && Time::UnscaledNow() - press_time > longClick; }

void Z8Button::LetGo() {
  if (!_isEnabled || !_isPressed) return;
  _isEnabled = false;
  watching.Stop();
  ButtonUmpire::LetGo(*this);
  SpringBack().OnComplete([this] {
    ButtonUmpire::Free(*this);
    ShowReleased();
    StartTask(CoolDown());
  });
}

Task<> Z8Button::CoolDown() {
  if (!object.Get<DoubleTap>()) co_await UnscaledSeconds(coolDownSeconds);
  _isEnabled = true;
  _isPressed = false;
}

void Z8Button::ReleaseUmpire() {
  if (_isPressed) ButtonUmpire::Free(*this);
}

// A hidden button gets no OnPointerExit.
void Z8Button::OnDisable() {
  ReleaseUmpire();
  LetGo();
}

// ---- presses that last

// A press that ends without an event, as when a list takes the drag over, must release the press lock, too.
Task<> Z8Button::WatchRelease() {
  co_await UnscaledSeconds(longestPress);
  LetGo();
}

Task<> Z8Button::WatchLongClick() {
  co_await UnscaledSeconds(longPress);
  Click(Pointer::Position());
}

Task<> Z8Button::RepeatClicks() {
  co_await UnscaledSeconds(repeatFrom);
  for (;; co_await NextFrame()) OnClick.Raise();
}

// ---- looks and sound

void Z8Button::SetColor(Colour colour) {
  if (Image* image = TargetImage()) image->SetColour(colour);
}

void Z8Button::ShowPressed() {
  Image* const image = TargetImage();
  if (!on_click_spr || !image || image->GetSprite() == on_click_spr) return;
  main_spr = image->GetSprite();
  image->SetSprite(on_click_spr);
}

// Restores the usual picture, unless a click has changed it meanwhile.
void Z8Button::ShowReleased() {
  Image* const image = TargetImage();
  if (on_click_spr && image && image->GetSprite() == on_click_spr) image->SetSprite(main_spr);
}

void Z8Button::PlayClickSE() const { PlayControlSound(clickSE); }

void Z8Button::Describe(Description& d) {
  using T = Z8Button;
  Pressable::Describe(d);
  d.Field("click", &T::OnClick);
  d.Field("longClick", &T::OnLongClick);
  d.Members<&T::clickSE, &T::on_click_spr, &T::long_click, &T::unlimited_click>();
}
