/*
 * Draws the three rectangles that Put hands over, of which only the bar blinks.
 */
#include "engine/widgets/caret.h"

void Caret::Put(Rect bar, Rect underline, Rect marked) {
  bar_ = bar;
  underline_ = underline;
  marked_ = marked;
  // Otherwise the older Blink would keep flipping isShown_ beside the new one.
  StopAll();
  StartRoutine(Blink());
}

void Caret::OnEnable() { StartRoutine(Blink()); }

Task<> Caret::Blink() {
  for (isShown_ = true;; isShown_ = !isShown_) {
    Redraw();
    co_await UnscaledSeconds(0.5);
  }
}

void Caret::Draw(Mesh& mesh) {
  if (isShown_) mesh.AddRect(bar_);
  mesh.AddRect(underline_);
  mesh.AddRect(marked_, {0, 0, 1, 1}, Colour().WithAlpha(0.25f));
}
