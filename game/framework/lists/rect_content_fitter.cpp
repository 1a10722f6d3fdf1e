/*
 * Stacks the active sections from the top down and gives their parent the height that results.
 */
#include "framework/lists/rect_content_fitter.h"

static const KnownComponent<RectContentFitter> knownRectContentFitter;

static void HangAt(Object& section, float y) {
  constexpr Vec2 topLeft{0, 1};
  section.SetAnchors({topLeft, topLeft});
  section.SetPivot(topLeft);
  section.SetAnchoredPosition({0, y});
}

void RectContentFitter::CaulisEventPositionUpdate() {
  float y = -_YPadding;
  for (const Ref<Object>& section : _children) {
    if (!section->IsActiveSelf()) continue;
    HangAt(*section, y);
    y -= section->Size().y + _YSpacing;
  }
  // With a padding of 10, a spacing of 5 and heights of 100 and 50, y ends at -170 and the parent
  // becomes 180 high: the spacing below the last section counts too.
  _parent->SetSize({_parent->Size().x, _YPadding - y});
  HangAt(*_henseiFilter, 0);
}

void RectContentFitter::Describe(Description& d) {
  using T = RectContentFitter;
  d.Members<&T::_parent, &T::_children, &T::_henseiFilter, &T::_YPadding, &T::_YSpacing>();
}
