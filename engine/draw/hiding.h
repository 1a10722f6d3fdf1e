// Hiding: leaves out what will be covered. The largest plate is painted around, with the scissors; what all others
// cover fails the depth test.
#pragma once

#include "engine/draw/batch_list.h"
#include "engine/draw/occlusion.h"
#include "engine/draw/stencil.h"

struct Hider {  // what the depth buffer takes
  const Batch& batch;
  const Occluder& occluder;
  const Affine& view;
};
std::vector<Hider> HidersOf(const BatchList& batches);

// What is painted into the target while this lives is tested. Null: that wouldn't pay.
std::unique_ptr<Occlusion> HideCovered(const BatchList& batches, const BatchList* above, RenderTexture* target,
                                       Vec2 size);

// Paints what has these bounds, but not where the plate will cover it. Both lie in the view.
void PaintAround(Rect plate, Rect bounds, const Affine& view, Stencil& stencil, const std::function<void()>& paint);
