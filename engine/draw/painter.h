// Painter: draws the visuals that are seen through one view, with as few calls and pixels as it can.
#pragma once

#include "engine/draw/draw_list.h"

class Camera;

// For a visual that shows all of a camera's texture over its rectangle, on a clear background. While it is neither
// faded nor shaded, what the camera sees is painted in its place: the same picture, without the way through the
// texture.
class CameraView {
 public:
  virtual Camera* ShownCamera() const = 0;  // null: it shows something else now

 protected:
  ~CameraView() = default;
};

class Painter {
 public:
  Painter(const DrawList& list, std::span<const DrawList::Run> runs, const Affine& view);

  struct Batch {               // neighbouring quads that are painted alike
    const DrawList::Run* run;  // the first, for all
    int first, end;
    Vec2 low, high;                    // its bounds in the world
    bool isCover = false;              // opaque and over the whole view: nothing below it is painted
    std::unique_ptr<Painter> through;  // of a CameraView: what is painted in its place
  };
  const std::vector<Batch>& Batches() const { return batches_; }
  void PaintHazes() const;  // what some shaders need, before the target is begun
  // Into the window if there is no target. What lies at `hidden`, a place in the view, will be painted over.
  void Paint(RenderTexture* target, Vec2 size, Rect hidden = {}) const;
  Rect HiddenFrom(size_t batch = 0) const;  // the largest place that this batch or a later one paints over
  void Rehearse() const;                    // reads what Paint would, so that its faults show

 private:
  struct Occluder {  // an upright opaque rectangle
    size_t batch;    // which paints it
    int quad;
    Rect place;                      // in the view
    std::optional<uint32_t> colour;  // of all its texture
  };
  void NoteOccluders(const DrawList::Run& run);
  std::unique_ptr<Painter> Through(const DrawList::Run& run) const;
  void PaintBatch(size_t index, Texture* texture) const;
  void PaintFlat(const Occluder& one) const;
  void PaintCover(const Batch& batch, Texture* texture, Vec2 size) const;
  void PaintTinted(Colour tint) const;

  const DrawList& list_;
  Affine view_;
  std::vector<Batch> batches_;
  std::vector<Occluder> occluders_;
};

void PaintQuads(Texture* texture, int first, int end);  // of the bound buffer, with the shader in use
