/*
 * Moves a tutorial's banner between a waiting place and a visible one by sliding it vertically.
 * Init must come before Show, since it sets the text and the place from which the slide starts.
 */
#include "tutorial/kobetsu_tutorial_notice.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "util/platform/screen.h"

static const KnownComponent<KobetsuTutorialNotice> knownKobetsuTutorialNotice;

// A smaller y is further down: the banner slides from 740 to 570, or on the iPhone X from 870 to
// 655.
constexpr Vec2 defaultPosition{0, 740}, iphoneXDefaultPosition{0, 870};
constexpr float movePositionY = 570, iphoneXMovePositionY = 655;

// Shared by Init and Hide, so that a hidden banner ends where it began and can be shown again.
static Vec2 HiddenPosition() { return Util::IsIphoneX() ? iphoneXDefaultPosition : defaultPosition; }

void KobetsuTutorialNotice::Init(std::string title) {
  description->SetText(std::move(title));
  object.SetAnchoredPosition(HiddenPosition());
}

void KobetsuTutorialNotice::Show(Callback<> callback) {
  SlideTo(Util::IsIphoneX() ? iphoneXMovePositionY : movePositionY, std::move(callback));
}

void KobetsuTutorialNotice::Hide(Callback<> callback) { SlideTo(HiddenPosition().y, std::move(callback)); }

void KobetsuTutorialNotice::SlideTo(float y, Callback<> callback) {
  MoveYTo(object, y, 1).OnComplete(std::move(callback));
}

void KobetsuTutorialNotice::Describe(Description& d) { d.Members<&KobetsuTutorialNotice::description>(); }
