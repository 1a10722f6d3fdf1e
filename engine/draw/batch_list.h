// BatchList: the batches of quads that are painted for one view, back to front, with as few calls and pixels as can be.
#pragma once

#include "engine/draw/occluders.h"

class Camera;
class RectMask;
struct BatchList;

struct Batch {               // neighbouring quads that one draw call paints
  const DrawList::Run* run;  // the first of its runs; the others have the same texture, material and masks
  int first, end;            // the indices of its first quad in the draw list, and of the one after its last
  Rect bounds;               // in the view
  bool isCover = false;      // an occluder that fills the whole view: nothing below it is painted
  // For a RawImage that shows a camera's whole texture, neither faded nor shaded, over a clear background: the batches
  // that this camera sees. They are painted in place of the texture, which gives the same picture for less work.
  std::unique_ptr<BatchList> through;
  int shift = 0;  // added to a quad's index in the draw list, gives its index in painting order
  std::vector<Occluder> occluders{};
  Rect plateAbove{};  // the plate in front that hides most of this batch; see FindPlates
};

struct BatchList {
  const DrawList& list;
  Affine view;
  std::vector<Batch> batches{};
};

// `level` is the number of views that are painted into the same target before this one. The quads of this view lie in
// front of theirs.
BatchList ChooseBatches(const DrawList& list, std::span<const DrawList::Run> runs, const Affine& view, int level = 0);

// The batches that a camera sees. With `isThrough` they will be painted in place of the camera's texture.
BatchList ChooseBatches(const DrawList& list, const Camera& camera, bool isThrough = false);

const RectMask* SoftMaskOf(const DrawList::Run& run);  // null if it has none
