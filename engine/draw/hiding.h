// Hiding: leaves out what will be covered. A batch is painted around the plate that covers most of it, with the
// scissors; what all others cover fails the depth test.
#pragma once

#include "engine/draw/batch_list.h"
#include "engine/draw/occlusion.h"
#include "engine/draw/stencil.h"

void FindPlates(std::span<BatchList> levels);  // first

// Paints what has these bounds, but not where the plate will cover it. Both lie in the view.
void PaintAround(Rect plate, Rect bounds, const Affine& view, Stencil& stencil, const std::function<void()>& paint);

struct Hider {  // what the depth buffer takes: an opaque part of a quad
  const Batch& batch;
  const Occluder& occluder;
  const Quad& part;
  const Affine& view;
};
std::vector<Hider> HidersOf(const BatchList& batches);

// What is painted into the target while this lives is tested. Null: that wouldn't pay.
std::unique_ptr<Occlusion> HideCovered(std::span<const BatchList> levels, RenderTexture* target, Vec2 size);
