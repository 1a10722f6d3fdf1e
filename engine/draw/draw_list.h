// DrawList: the quads of all visuals, back to front, in memory and on the graphics card. What didn't change isn't
// touched.
#pragma once

#include "engine/draw/draw_order.h"
#include "engine/draw/quad_buffer.h"

class DrawList {
 public:
  DrawList() = default;
  DrawList(const DrawList&) = delete;

  void Rearrange() { isOrderStale_ = true; }
  void RedrawAll() { isOrderStale_ = areShapesStale_ = true; }
  void Mark(const Visual& visual);  // it has changed
  const DrawOrder& Order();         // up to date, without the quads
  void Update(bool sends = true);   // to the graphics card, for a frame that is painted
  const std::vector<const Visual*>& SpriteMasks() const { return order_.SpriteMasks(); }
  std::function<void(const Visual&)> whenChanged;  // hears of each that is drawn, moved or tinted anew

  // Neighbouring quads of one visual with one texture. What the visual may let go of between two frames isn't noted
  // here: painters ask the visual itself.
  struct Run {
    const class Material* Material() const;

    Visual* visual;
    Asset<Texture> texture;
    int first, count, room;
    Vec2 low, high;  // its bounds in the world; low > high when it can't be seen
    const Clipping* clip;
    MaskMode maskMode;
    bool isShown;  // false: it serves only as a mask
  };
  std::span<const Run> OfWorld() const { return std::span(now_.runs).first(overlayBegin_); }
  std::span<const Run> OfOverlay() const { return std::span(now_.runs).subspan(overlayBegin_); }
  std::span<const Run> Of(const Visual& visual) const;
  std::span<const Quad> QuadsOf(const Run& run) const {  // in the world, tinted
    return std::span(now_.seen).subspan(size_t(run.first), size_t(run.count));
  }
  const Quad& FirstQuadOf(const Run& run) const { return now_.seen[run.first]; }
  static constexpr int unitQuad = 0;  // a plain white quad from (0, 0) to (1, 1)
  const QuadBuffer& Buffer() const { return buffer_; }

 private:
  struct Content {
    bool Holds(const Visual& visual) const;
    std::vector<Run> runs;
    std::vector<char> marks;  // for each run
    std::vector<Quad> local;  // as the visual drew them
    std::vector<Quad> seen;   // in the world, in their final colour
  };
  bool IsCuttable(const Run& run) const;
  void MarkCuttable();
  void RefreshMarked();
  bool DrawInPlace(std::span<Run> runs);
  void Rebuild();
  void AppendDrawn(const DrawOrder::Item& item);
  void AppendFormer(const DrawOrder::Item& item);  // as it was before
  bool MustDraw(const Visual& visual, const Run& former) const;
  void Draw(Visual& visual);  // into mesh_
  void PutInWorld(Run& run);

  DrawOrder order_;
  Content now_, before_;
  Mesh mesh_;
  QuadBuffer buffer_;
  std::vector<const Texture*> cuttable_;  // whose outlines have become known since the last frame
  size_t overlayBegin_ = 0;
  uint32_t treeVersion_ = 0;
  bool isOrderStale_ = true, areShapesStale_ = false, isOrderNew_ = false, isMarked_ = false;
};
