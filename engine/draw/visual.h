// Visual: the base of all that is drawn: pictures, text, particles, models. What doesn't change costs nothing a frame.
#pragma once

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

  bool TakesTaps() const { return takesTaps_; }
  void SetTakesTaps(bool takes) { takesTaps_ = takes; }
  virtual bool IsHitAt(Vec2 point) const { return object.LocalRect().Contains(point); }  // seen from its pivot

  // A subclass that overrides these calls them.
  void OnEnable() override;
  void OnDisable() override;
  void OnMoved() override;

  static void Describe(Description& d);

 protected:
  // Draws in the object's own space. Asked again only after Redraw, or when its size changed.
  virtual void Draw(Mesh& mesh) = 0;
  void Redraw();

 private:
  Colour colour_;
  Asset<Material> material_;
  bool takesTaps_ = true;
};
