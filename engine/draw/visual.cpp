/*
 * Decides how much work a change costs. Redraw has the mesh drawn anew; Mark only tells the draw
 * list that something about the visual differs, such as its colour. Both reach the list of the
 * current world.
 */
#include "engine/draw/visual.h"

#include "engine/description.h"
#include "engine/draw/material.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"

static DrawList& TheList() { return World::Current().renderer->list; }

void Visual::Mark() {
  // A visual without runs in the list has nothing there to renew.
  if (firstRun_ >= 0) TheList().Mark(*this);
}

void Visual::Redraw() {
  isShapeStale_ = true;
  Mark();
}

void Visual::SetColour(Colour colour) {
  if (colour_ == colour) return;
  colour_ = colour;
  DrawsOwnColour() ? Redraw() : Mark();
}

void Visual::SetMaterial(Asset<Material> material) {
  material_ = std::move(material);
  hasOwnMaterial_ = false;
  Redraw();
}

Material& Visual::OwnMaterial() {
  if (!hasOwnMaterial_) SetMaterial(material_ ? material_->Copy() : std::make_shared<Material>());
  // Must follow SetMaterial, which resets the flag: otherwise each call would copy the material
  // again.
  hasOwnMaterial_ = true;
  return *material_;
}

// The material that copies of this visual get: a copy of its own material, so that later changes don't affect them.
Asset<Material> Visual::MaterialOfCopies() const { return hasOwnMaterial_ ? material_->Copy() : material_; }

void Visual::SetMaskMode(MaskMode mode) {
  maskMode_ = mode;
  Rearrange();
}

void Visual::Describe(Description& d) {
  Sorted::Describe(d);
  d.Property("colour", &Visual::GetColour, &Visual::SetColour);
  d.Property("alpha", &Visual::Alpha, &Visual::SetAlpha);
  d.Property("material", &Visual::MaterialOfCopies, &Visual::SetMaterial);
  d.Property("maskMode", &Visual::GetMaskMode, &Visual::SetMaskMode);
  d.Property("taps", &Visual::TakesTaps, &Visual::SetTakesTaps);
}
