// Visual: the base of all that is drawn: pictures, text, particles, models. What doesn't change costs nothing a frame.
#pragma once

#include "engine/draw/draw_order.h"
#include "engine/draw/mesh.h"
#include "engine/object.h"

class Material;

class Visual : public Component {
 public:
  Colour GetColour() const { return colour_; }  // multiplies what the visual shows
  void SetColour(Colour colour);
  float Alpha() const { return colour_.a; }
  void SetAlpha(float alpha) { SetColour(colour_.WithAlpha(alpha)); }

  const Asset<Material>& GetMaterial() const { return material_; }
  void SetMaterial(Asset<Material> material);
  Material& OwnMaterial();  // a copy for this visual alone, made at the first call: change its values freely

  // Where it is drawn, whatever lies above it in the tree; 0 on layer "Default": where it stands in the tree.
  DrawKey GetDrawKey() const { return drawKey_; }
  void SetDrawKey(DrawKey key);

  bool TakesTaps() const { return takesTaps_; }
  void SetTakesTaps(bool takes) { takesTaps_ = takes; }
  virtual bool IsHitAt(Vec2 point) const { return object.LocalRect().Contains(point); }  // seen from its pivot

  // A subclass that overrides these calls them.
  void OnEnable() override;
  void OnDisable() override;
  void OnMoved() override;
  void OnGroupChanged() override;
  void OnArrange(DrawOrder& order) override;

  static void Describe(Description& d);

 protected:
  // Draws in the object's own space. Asked again only after Redraw, or when its size changed.
  virtual void Draw(Mesh& mesh) = 0;
  virtual bool DrawsOwnColour() const { return false; }  // then the colour doesn't multiply the mesh
  void Redraw();

 private:
  friend class DrawList;
  void Mark();
  Asset<Material> MaterialOfCopies() const;

  Colour colour_;
  Asset<Material> material_;
  DrawKey drawKey_;
  bool takesTaps_ = true, hasOwnMaterial_ = false;

  int place_ = -1;  // in the draw list
  bool isShapeStale_ = false;
  Rect drawnRect_;
};
