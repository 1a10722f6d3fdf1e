#include "engine/text/text_effects.h"

#include "engine/description.h"

static const KnownComponent<Shadow> shadow;
static const KnownComponent<Outline> outline;

void TextMeshEffect::Redraw() {
  if (Text* text = GetText()) text->Redraw();
}

void TextMeshEffect::OnEnable() { Redraw(); }
void TextMeshEffect::OnDisable() { Redraw(); }

void Shadow::SetColour(Colour colour) {
  colour_ = colour;
  Redraw();
}

void Shadow::SetDistance(Vec2 distance) {
  distance_ = distance;
  Redraw();
}

void Shadow::Describe(Description& d) {
  d.Property("colour", &Shadow::GetColour, &Shadow::SetColour);
  d.Property("distance", &Shadow::Distance, &Shadow::SetDistance);
}

Outline::Outline() {
  colour_ = {1, 1, 1};
  distance_ = {};
}

void Outline::SetWidth(float width) {
  width_ = std::max(width, 0.f);
  Redraw();
}

void Outline::Describe(Description& d) {
  Shadow::Describe(d);
  d.Property("width", &Outline::Width, &Outline::SetWidth);
}
