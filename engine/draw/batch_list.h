// BatchList: what is painted of one view, back to front, with as few calls and pixels as can be.
#pragma once

#include "engine/draw/occluders.h"

class Camera;
class RectMask;
struct BatchList;

struct Batch {               // neighbouring quads that are painted alike
  const DrawList::Run* run;  // the first, for all
  int first, end;
  Rect bounds;           // in the view
  bool isCover = false;  // opaque and over the whole view: nothing below it is painted
  // Of a RawImage that shows all of what a camera films on a clear background: while it is neither faded nor shaded,
  // what the camera sees is painted in its place. That is the same picture, without the way through the texture.
  std::unique_ptr<BatchList> through;
  int shift = 0;  // from the quads' places in the list to those in the order of painting
  std::vector<Occluder> occluders{};
  Rect plateAbove{};  // see FindPlates
};

struct BatchList {
  const DrawList& list;
  Affine view;
  std::vector<Batch> batches{};
};

// All quads of a level lie in front of those of lower ones.
BatchList ChooseBatches(const DrawList& list, std::span<const DrawList::Run> runs, const Affine& view, int level = 0);

// What a camera sees. With `isThrough` it will be painted in place of the camera's texture.
BatchList ChooseBatches(const DrawList& list, const Camera& camera, bool isThrough = false);

const RectMask* SoftMaskOf(const DrawList::Run& run);  // null: it has none
