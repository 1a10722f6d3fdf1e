#include "engine/draw/visual.h"

#include "engine/description.h"

void Visual::SetColour(Colour colour) { colour_ = colour; }
void Visual::SetMaterial(Asset<Material> material) { material_ = std::move(material); }
void Visual::OnEnable() {}
void Visual::OnDisable() {}
void Visual::OnMoved() {}
void Visual::Redraw() {}

void Visual::Describe(Description& d) {
  d.Property("colour", &Visual::GetColour, &Visual::SetColour);
  d.Property("taps", &Visual::TakesTaps, &Visual::SetTakesTaps);
}
