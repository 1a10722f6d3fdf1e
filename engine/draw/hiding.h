// Hiding: doesn't paint pixels that an occluder in front will hide (see occluders.h). The scissors keep each batch out
// of the plate that hides most of it; pixels behind all other occluders fail the depth test. The levels are the views
// that are painted into one target, back to front.
#pragma once

#include "engine/draw/batch_list.h"
#include "engine/draw/occlusion.h"
#include "engine/draw/stencil.h"

// Sets Batch::plateAbove of all batches. Call it before the other functions.
void FindPlates(std::span<BatchList> levels);

// Calls `paint`, which paints inside `bounds`, and keeps it from painting inside the plate. Both are areas of the view
// (view_space.h).
void PaintAround(Rect plate, Rect bounds, const Affine& view, Stencil& stencil, const std::function<void()>& paint);

struct Hider {  // an opaque part of an occluder, to be written into the depth buffer
  const Batch& batch;
  const Occluder& occluder;
  const Quad& part;
  const Affine& view;
};
std::vector<Hider> HidersOf(const BatchList& batches);

// Writes the occluders into the depth buffer. While the result lives, painting into the target skips the pixels behind
// them. Null if that would cost more than it saves. target: null is the window; size: the target's, in pixels.
std::unique_ptr<Occlusion> HideCovered(std::span<const BatchList> levels, RenderTexture* target, Vec2 size);
