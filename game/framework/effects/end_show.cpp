/*
 * Stops a whole tree of objects from moving, then hides its root.
 */
#include "framework/effects/end_show.h"

#include "engine/motion/tween.h"

static void KillTweensBelow(const Object& object) {
  // Tweens are looked up by their target, which may be the object or one of its components, such
  // as the CanvasGroup in FadeGroup, so both are asked.
  KillTweensOf(object);
  for (const Component* component : object.Components()) KillTweensOf(*component);
  for (const Object* child : object.Children()) KillTweensBelow(*child);
}

void EndShow(Object& object) {
  KillTweensBelow(object);
  object.SetActive(false);
}
