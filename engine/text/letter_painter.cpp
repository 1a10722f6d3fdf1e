/*
 * Builds one quad for each visible glyph, lets the effects beside the text change these quads in
 * the order of the components, then adds shadows, outlines and the letters themselves to the mesh,
 * from back to front. Inks and quads share the index of their glyph, also for letters without ink.
 * Draw appends to the painter's own list, so a painter serves for a single drawing.
 */
#include "engine/text/letter_painter.h"

#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/text/text_effects.h"
#include "engine/widgets/canvas.h"
#include "engine/world.h"

namespace {

constexpr float slant = 0.2f;  // how far <i> leans letters

float PixelsPerUnit(const Object& object) {
  const bool isInPixels = object.IsAtOrBelow(World::Current().Overlay()) && !object.GetInParents<Canvas>();
  // For example, a screen 1080 pixels high with a canvas 720 units high gives 1.5.
  return isInPixels ? 1 : Screen::Size().y / Screen::CanvasSize().y;
}

Rect Scaled(Rect rect, float factor) {
  return {rect.x * factor, rect.y * factor, rect.width * factor, rect.height * factor};
}

}  // namespace

LetterPainter::LetterPainter(const Text& text, const TextLayout& layout, int visible)
    : text_(text), layout_(layout), glyphs_(layout.glyphs), scale_(PixelsPerUnit(text.object)) {
  // A negative number shows all letters.
  if (visible >= 0 && size_t(visible) < glyphs_.size()) glyphs_ = glyphs_.first(visible);
}

GlyphInk LetterPainter::InkOf(const Glyph& glyph, float outline) const {
  const LetterStyle& style = layout_.StyleOf(glyph);
  if (const Sprite* sprite = style.sprite.Get()) return {sprite->texture, sprite->Uv(), glyph.area};
  if (!glyph.shape.face) return {};
  const Vec2 pen = glyph.pen * scale_;
  // The pen snaps to the nearest quarter of a pixel: 10.3 becomes 41 quarters, which is pixel 10
  // and 1 quarter; 10.9 becomes 44, which is pixel 11 and 0. Rounding down keeps the remainder
  // between 0 and 3 for a negative pen as well.
  const float quarters = std::round(pen.x * 4), left = std::floor(quarters / 4);
  GlyphInk ink =
      FindGlyph({glyph.shape.face, glyph.shape.id, style.size * scale_, int(quarters - left * 4), outline * scale_});
  ink.area.x += left;
  ink.area.y += std::round(pen.y);
  ink.area = Scaled(ink.area, 1 / scale_);
  return ink;
}

void LetterPainter::AddLetter(const Glyph& glyph) {
  const GlyphInk& ink = letters_.inks.emplace_back(InkOf(glyph));
  // The number of quads so far is this letter's index, so it is read before the quad is added.
  const Colour colour = text_.LetterColour(int(letters_.quads.size()));
  Quad& quad = letters_.quads.emplace_back(MakeQuad(ink.area, ink.uv, colour));
  if (!layout_.StyleOf(glyph).italic) return;
  // Leans around the baseline: a corner 10 above it moves 2 to the right, one 5 below it moves 1
  // to the left.
  for (Vertex& corner : quad) corner.position.x += (corner.position.y - glyph.pen.y) * slant;
}

void LetterPainter::Draw(Mesh& mesh) {
  for (const Glyph& glyph : glyphs_) AddLetter(glyph);
  std::vector<const Shadow*> shadows;
  std::vector<const Outline*> outlines;
  for (Component* component : text_.object.Components()) {
    auto* const effect = dynamic_cast<TextMeshEffect*>(component);
    if (!effect || !effect->IsRunning()) continue;
    effect->ModifyLetters(letters_.quads);
    // Shadows and outlines are only collected here; they are built after the loop, so that they
    // also follow effects that come later.
    if (const auto* shadow = dynamic_cast<Shadow*>(effect)) shadows.push_back(shadow);
    if (const auto* outline = dynamic_cast<Outline*>(effect)) outlines.push_back(outline);
  }
  // The widest outline goes first and so lies beneath the narrower ones. Shadows take its width,
  // to match the whole outlined shape.
  std::ranges::stable_sort(outlines, std::greater(), &Outline::Width);
  const float widest = outlines.empty() ? 0 : outlines.front()->Width();
  for (const Shadow* one : shadows) Put(Behind(one->GetColour(), widest, one->Distance()), mesh);
  for (const Outline* one : outlines) Put(Behind(one->GetColour(), one->Width()), mesh);
  Put(letters_, mesh);
}

// Returns the letters once more, wider and in another colour, but moved and faded like the originals.
LetterPainter::Letters LetterPainter::Behind(Colour colour, float outline, Vec2 distance) const {
  Letters letters;
  for (size_t i = 0; i < glyphs_.size(); ++i) {
    const Rect plain = letters_.inks[i].area;
    const Quad& changed = letters_.quads[i];
    const GlyphInk& ink = letters.inks.emplace_back(plain.width > 0 ? InkOf(glyphs_[i], outline) : GlyphInk{});
    Quad& quad = letters.quads.emplace_back(MakeQuad(ink.area, ink.uv));
    if (!ink.page) continue;
    const Vec2 origin = changed[0].position;
    // The changed quad's edges, divided by the plain size, show where one unit to the right and
    // one unit up lead now. If a letter is scaled by 2, an outline corner 1 unit left of the plain
    // area lands 2 units left of the changed corner. Slant and movement carry over in the same
    // way.
    const Vec2 right = (changed[3].position - origin) / plain.width, up = (changed[1].position - origin) / plain.height;
    for (size_t corner = 0; corner < 4; ++corner) {
      const Vec2 from = quad[corner].position - plain.Min();
      quad[corner].position = origin + right * from.x + up * from.y + distance;
      quad[corner].colour = PackColour(colour.WithAlpha(colour.a * UnpackColour(changed[corner].colour).a));
    }
  }
  return letters;
}

static bool IsClear(const Quad& quad) {
  return std::ranges::all_of(quad, [](const Vertex& corner) { return corner.colour >> 24 == 0; });
}

// Adds the letters page by page, because letters from two pages in turns would need many small runs.
void LetterPainter::Put(const Letters& letters, Mesh& mesh) {
  std::vector<Asset<Texture>> pages;
  for (const GlyphInk& ink : letters.inks)
    if (ink.page && std::ranges::find(pages, ink.page) == pages.end()) pages.push_back(ink.page);
  for (const Asset<Texture>& page : pages) {
    mesh.Use(page);
    for (size_t i = 0; i < letters.inks.size(); ++i)
      if (letters.inks[i].page == page && !IsClear(letters.quads[i])) mesh.Add(letters.quads[i]);
  }
}
