// Visual: the base of all that is drawn: pictures, text, particles, models. What doesn't change costs nothing a frame.
// Without an order of its own (0 on layer "Default") it is drawn where it stands in the tree.
#pragma once

#include "engine/draw/mesh.h"
#include "engine/draw/sorted.h"

class Material;

class Visual : public Sorted {
 public:
  Colour GetColour() const { return colour_; }  // multiplies what the visual shows
  void SetColour(Colour colour);
  float Alpha() const { return colour_.a; }
  void SetAlpha(float alpha) { SetColour(colour_.WithAlpha(alpha)); }

  const Asset<Material>& GetMaterial() const { return material_; }
  void SetMaterial(Asset<Material> material);
  Material& OwnMaterial();  // a copy for this visual alone, made at the first call: change its values freely

  MaskMode GetMaskMode() const { return maskMode_; }  // how sprite masks affect it
  void SetMaskMode(MaskMode mode);

  bool TakesTaps() const { return takesTaps_; }
  void SetTakesTaps(bool takes) { takesTaps_ = takes; }
  // point: relative to the object's pivot.
  virtual bool IsHitAt(Vec2 point) const { return object.LocalRect().Contains(point); }

  void OnMoved() final { FitsPixels() ? Redraw() : Mark(); }
  void OnGroupChanged() final { Mark(); }
  void OnArrange(DrawOrder& order) override { order.Add(*this); }

  static void Describe(Description& d);

 protected:
  // Draws in the object's own space. Called again only after Redraw, or when the object's size has changed.
  virtual void Draw(Mesh& mesh) = 0;
  virtual bool DrawsOwnColour() const { return false; }  // if true, the colour isn't multiplied with the mesh
  // Whether the mesh depends on the screen's pixels, so that each move redraws it.
  virtual bool FitsPixels() const { return false; }
  void Redraw();

 private:
  friend class DrawList;
  void Mark();
  Asset<Material> MaterialOfCopies() const;

  Colour colour_;
  Asset<Material> material_;
  MaskMode maskMode_ = MaskMode::None;
  bool takesTaps_ = true, hasOwnMaterial_ = false;

  int firstRun_ = -1;  // the index of its first run in the draw list, which knows whether it is still there
  bool isShapeStale_ = false;
  Rect drawnRect_;
};
