/*
 * Fades a group in or out, in place of any tween that still runs on it.
 */
#include "framework/effects/fade_group.h"

#include "engine/widgets/canvas_group.h"

Tween FadeGroup(CanvasGroup& group, bool isShown, double seconds) {
  // Without this, a fade-out still under way would deactivate the group at its end, though it had
  // been shown again meanwhile.
  KillTweensOf(group);
  group.SetTakesTaps(isShown);
  if (!isShown) return FadeTo(group, 0, seconds).OnComplete([&group] { group.object.SetActive(false); });
  group.object.SetActive(true);
  return FadeTo(group, 1, seconds);
}
