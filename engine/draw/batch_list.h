// BatchList: what is painted of one view, back to front, with as few calls and pixels as can be.
#pragma once

#include "engine/draw/occluders.h"

class Camera;
class RectMask;
struct BatchList;

// For a visual that shows all of a camera's texture over its rectangle, on a clear background. While it is neither
// faded nor shaded, what the camera sees is painted in its place: the same picture, without the way through the
// texture.
class CameraView {
 public:
  virtual Camera* ShownCamera() const = 0;  // null: it shows something else now

 protected:
  ~CameraView() = default;
};

struct Batch {               // neighbouring quads that are painted alike
  const DrawList::Run* run;  // the first, for all
  int first, end;
  Rect bounds;                         // in the view
  bool isCover = false;                // opaque and over the whole view: nothing below it is painted
  std::unique_ptr<BatchList> through;  // of a CameraView: what is painted in its place
  int shift = 0;                       // from the quads' places in the list to those in the order of painting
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

const RectMask* SoftMaskOf(const DrawList::Run& run);  // null: it has none
