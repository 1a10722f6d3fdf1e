/*
 * Turns the next touch, or the end of a time limit, into the result of an awaited task, and keeps
 * the touch object active just for that time.
 */
#include "story/duo_dialogue/touch_screen.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/object.h"

namespace DuoDialogue {

static const KnownComponent<TouchScreen> knownTouchScreen;

namespace {

// Shows an object, and hides it again in the destructor.
class ShownMeanwhile {
 public:
  explicit ShownMeanwhile(Object& object) : object_(object) { object.SetActive(true); }
  ~ShownMeanwhile() {
    // The object may be gone or on its way out when the wait ends, for example by cancellation.
    if (object_ && !object_->IsEnding()) object_->SetActive(false);
  }
  ShownMeanwhile(const ShownMeanwhile&) = delete;

 private:
  const Ref<Object> object_;
};

}  // namespace

Task<bool> TouchScreen::AwaitTouch(std::optional<double> seconds) {
  const ShownMeanwhile shown(object);
  // Each wait gets a fresh signal, and the timer holds that one. A timer left over from an earlier
  // wait therefore can't end a later one.
  const Signal over = ended = Signal();
  isTouched = false;
  if (seconds) DelayedCall(*seconds, Unowned{[over] { over.Give(); }});
  co_await over;
  co_return isTouched;
}

void TouchScreen::Touch() {
  isTouched = true;
  ended.Give();
}

void TouchScreen::Describe(Description& d) { d.Members<&TouchScreen::Touch>(); }

}  // namespace DuoDialogue
