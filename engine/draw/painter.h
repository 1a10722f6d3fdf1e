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
  // With others painted below it, even its lowest visuals hide something.
  Painter(const DrawList& list, std::span<const DrawList::Run> runs, const Affine& view, bool hasOthersBelow = false);

  struct Occluder {  // a quad that hides what lies below it
    int quad;
    std::vector<Quad> parts;  // of it, in the world: they are opaque
    float layersBelow = 0;
    Rect place;                      // in the view, if it is large, upright and opaque all over
    std::optional<uint32_t> colour;  // of all its texture, in that case
  };
  struct Batch {               // neighbouring quads that are painted alike
    const DrawList::Run* run;  // the first, for all
    int first, end;
    Rect bounds;                       // in the view
    bool isCover = false;              // opaque and over the whole view: nothing below it is painted
    std::unique_ptr<Painter> through;  // of a CameraView: what is painted in its place
    int shift = 0;                     // from the quads' places in the list to those in the order of painting
    std::vector<Occluder> occluders{};
  };
  struct Hider {  // what the depth buffer takes
    const Batch& batch;
    const Occluder& occluder;
    const Affine& view;
  };
  const std::vector<Batch>& Batches() const { return batches_; }
  void PaintHazes() const;  // what some shaders need, before the target is begun
  // Into the window if there is no target. `above` will paint over this.
  void Paint(RenderTexture* target, Vec2 size, const Painter* above = nullptr) const;
  std::vector<Hider> Hiders() const;        // below which the depth test leaves out what they cover
  Rect HiddenFrom(size_t batch = 0) const;  // the largest place that this batch or a later one paints over
  void Rehearse() const;                    // reads what Paint would, so that its faults show

 private:
  struct Layer {
    Rect place;  // in the view
    bool isOpaque = false;
    float price = 1;
  };
  float LayersBelow(Rect bounds) const;
  void NoteOccluders(const DrawList::Run& run, Rect bounds);
  std::unique_ptr<Painter> Through(const DrawList::Run& run) const;
  void PaintBatch(const Batch& batch, Texture* texture) const;
  void PaintFlat(const Batch& batch, const Occluder& one) const;
  void PaintCover(const Batch& batch, Texture* texture, Vec2 size) const;
  void PaintTinted(Colour tint, int shift) const;

  const DrawList& list_;
  Affine view_;
  std::vector<Batch> batches_;
  std::vector<Layer> layers_;  // what is large, back to front
};

void PaintQuads(Texture* texture, int first, int end);  // of the bound buffer, with the shader in use
