/*
 * Turns the start of a drag into one event that tells its side. A drag that goes at least as far
 * up or down as sideways raises nothing.
 */
#include "framework/controls/side_swipe.h"

#include "engine/description.h"
#include "engine/input/pointer.h"

static const KnownComponent<SideSwipe> knownSideSwipe;

void SideSwipe::OnBeginDrag(PointerEvent& event) {
  const Vec2 way = event.position - event.pressPosition;
  if (std::abs(way.x) > std::abs(way.y)) swiped.Raise(way.x > 0 ? 1 : -1);
}

void SideSwipe::Describe(Description& d) { d.Members<&SideSwipe::swiped>(); }
