#include "engine/text/text_effects.h"

#include "engine/description.h"

static const KnownComponent<Shadow> shadow;
static const KnownComponent<Outline> outline;

void TextMeshEffect::Redraw() {
  if (Text* text = GetText()) text->Redraw();
}

void TextMeshEffect::OnEnable() { Redraw(); }
void TextMeshEffect::OnDisable() { Redraw(); }

void LetterBack::Describe(Description& d) { d.Property("colour", &LetterBack::GetColour, &LetterBack::SetColour); }

void Shadow::Describe(Description& d) {
  LetterBack::Describe(d);
  d.Property("distance", &Shadow::Distance, &Shadow::SetDistance);
}

void Outline::Describe(Description& d) {
  LetterBack::Describe(d);
  d.Property("width", &Outline::Width, &Outline::SetWidth);
}
