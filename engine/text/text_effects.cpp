/*
 * Connects the letter effects with the text they change. An effect draws nothing by itself: when
 * it is switched on or off or one of its values changes, it asks the Text of its object to redraw,
 * and the gradient then recolours the quads it is handed.
 */
#include "engine/text/text_effects.h"

#include "engine/description.h"

static const KnownComponent<Shadow> shadow;
static const KnownComponent<Outline> outline;
static const KnownComponent<UITextGradient> gradient;

void TextMeshEffect::Redraw() {
  // Without a Text on the object the effect does nothing.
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

void UITextGradient::ModifyLetters(std::span<Quad> letters) {
  // In the order of a quad's corners: bottom left, top left, top right, bottom right.
  constexpr Vec2 corners[] = {{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}};
  const float radians = angle_ * std::numbers::pi_v<float> / 180;
  for (size_t i = 0; i < std::size(corners); ++i) {
    // The corner's place along the gradient's direction. At 0 degrees the top corners get 0.5 +
    // 0.5 = 1, the first colour, and the bottom ones 0. At 45 degrees the top right gets about
    // 1.21, hence the clamp.
    const float share = 0.5f + std::sin(radians) * corners[i].x + std::cos(radians) * corners[i].y;
    const Colour colour = Mix(second_, first_, std::clamp(share, 0.f, 1.f));
    // Multiplying keeps the colours that tags gave the letters.
    for (Quad& letter : letters) letter[i].colour = PackColour(UnpackColour(letter[i].colour) * colour);
  }
}

void UITextGradient::Describe(Description& d) {
  d.Property("first", &UITextGradient::FirstColour, &UITextGradient::SetFirstColour);
  d.Property("second", &UITextGradient::SecondColour, &UITextGradient::SetSecondColour);
  d.Property("angle", &UITextGradient::Angle, &UITextGradient::SetAngle);
}
