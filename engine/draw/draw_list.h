// DrawList: the quads of all visuals, back to front, in memory and on the graphics card. Only quads that have changed
// are computed and sent again.
#pragma once

#include "engine/draw/draw_order.h"
#include "engine/draw/quad_buffer.h"

class DrawList {
 public:
  DrawList() = default;
  DrawList(const DrawList&) = delete;

  void Rearrange() { isOrderStale_ = true; }
  void RedrawAll() { isOrderStale_ = areShapesStale_ = true; }
  void Mark(const Visual& visual);  // call this when the visual has changed
  const DrawOrder& Order();         // brings only the order up to date, not the quads
  void Update(bool sends = true);   // brings the quads up to date; `sends`: on the graphics card, too
  const std::vector<const Visual*>& SpriteMasks() const { return order_.SpriteMasks(); }
  std::function<void(const Visual&)> whenChanged;  // called for each visual that was drawn, moved or tinted anew

  // Neighbouring quads of one visual with one texture. The material isn't kept here, since the visual may drop it
  // between two frames: Material() asks the visual.
  struct Run {
    const class Material* Material() const;

    Visual* visual;
    Asset<Texture> texture;
    int first, count, room;  // the index of its first quad, their number, and for how many there is room
    Vec2 low, high;          // its bounds in the world; low > high when it can't be seen
    const Clipping* clip;
    MaskMode maskMode;
    bool isShown;  // false: it serves only as a mask
  };
  std::span<const Run> OfWorld() const { return std::span(now_.runs).first(overlayBegin_); }
  // The runs of World::Overlay, which is drawn above the pictures of all cameras.
  std::span<const Run> OfOverlay() const { return std::span(now_.runs).subspan(overlayBegin_); }
  std::span<const Run> Of(const Visual& visual) const;
  std::span<const Quad> QuadsOf(const Run& run) const {  // the run's quads in the world, in their final colour
    return std::span(now_.seen).subspan(size_t(run.first), size_t(run.count));
  }
  const Quad& FirstQuadOf(const Run& run) const { return now_.seen[run.first]; }
  static constexpr int unitQuad = 0;  // a plain white quad from (0, 0) to (1, 1)
  const QuadBuffer& Buffer() const { return buffer_; }

 private:
  struct Content {
    bool Holds(const Visual& visual) const;
    std::vector<Run> runs;
    std::vector<char> marks;  // for each run: whether it has to be drawn again
    std::vector<Quad> local;  // the quads as the visual drew them, in its own space
    std::vector<Quad> seen;   // the same quads in the world, in their final colour
  };
  bool IsCuttable(const Run& run) const;
  void MarkCuttable();
  void RefreshMarked();
  bool DrawInPlace(std::span<Run> runs);
  void Rebuild();
  void AppendDrawn(const DrawOrder::Item& item);
  void AppendFormer(const DrawOrder::Item& item);  // copies the visual's runs from before_
  bool MustDraw(const Visual& visual, const Run& former) const;
  void Draw(Visual& visual);  // draws the visual into mesh_
  void PutInWorld(Run& run);

  DrawOrder order_;
  Content now_, before_;
  Mesh mesh_;
  QuadBuffer buffer_;
  std::vector<const Texture*> cuttable_;  // textures whose outlines became known since the last frame
  size_t overlayBegin_ = 0;
  uint32_t treeVersion_ = 0;
  bool isOrderStale_ = true, areShapesStale_ = false, isOrderNew_ = false, isMarked_ = false;
};
