// SpriteOutline: where a sprite isn't transparent, so that its transparent corners needn't be blended, and where it is
// opaque, so that nothing need be painted below.
#pragma once

#include "engine/draw/mesh.h"

inline float AreaOf(Rect rect) { return rect.width * rect.height; }

class SpriteOutline {
 public:
  struct Picture {
    const uint32_t* pixels;
    int width, height;
  };
  SpriteOutline(const Picture& picture, Rect part);  // in pixels

  // Parts of the picture, in pixels, that are opaque, their edges too after filtering has mixed in neighbouring pixels.
  std::span<const Rect> OpaqueParts() const { return opaque_; }
  // The part around its middle that has one colour, also where filtering mixes its edges. Frames that are stretched
  // often have one.
  Rect FlatPart() const { return flat_; }
  uint32_t FlatColour() const { return flatColour_; }
  // Whether leaving out the transparent corners costs less than painting them.
  bool IsWorthCutting() const { return !levels_.empty(); }
  // Adds the sprite without its clear corners. whole: a parallelogram that shows all of it.
  void AddCut(Mesh& mesh, const Quad& whole) const;

  struct Level {  // a horizontal line across the sprite, from where it begins to where it ends
    float y, left, right;
  };

 private:
  std::vector<Rect> opaque_;
  Rect flat_;
  uint32_t flatColour_ = 0;
  std::vector<Level> levels_;  // upwards, from 0 to 1 over the sprite; a trapezoid lies between each two
};
