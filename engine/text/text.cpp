/*
 * Keeps a label's text and format, and lays them out only when a result is needed. Setters that
 * affect the layout go through Change, which drops the stored one. Measuring, letter colours and
 * drawing go through LaidOut, which makes it again if it is missing or if the object's rectangle
 * has changed. LetterPainter then turns the layout into a mesh.
 */
#include "engine/text/text.h"

#include "engine/description.h"
#include "engine/text/letter_painter.h"
#include "engine/widgets/layout.h"

static const KnownComponent<Text> knownText;

Text::Text() { format_.font = FindAsset<Font>("body"); }

template <class V>
void Text::Change(V& value, V to) {
  // An equal value ends here, so setting the same text in every frame costs neither a layout nor a
  // redraw.
  if (value == to) return;
  value = std::move(to);
  layout_.reset();
  Redraw();
  MarkForLayout(object);
}

void Text::SetText(std::string text) { Change(text_, std::move(text)); }
void Text::SetFont(Asset<Font> font) { Change(format_.font, font ? std::move(font) : FindAsset<Font>("body")); }
void Text::SetFontSize(float size) { Change(format_.size, size); }
void Text::SetAlign(Align align) { Change(format_.align, align); }
void Text::SetLineSpacing(float spacing) { Change(format_.lineSpacing, spacing); }
void Text::SetRichText(bool isRich) { Change(format_.hasTags, isRich); }
void Text::SetWraps(bool wraps) { Change(format_.wraps, wraps); }
void Text::SetOverflows(bool overflows) { Change(format_.overflows, overflows); }

// The layout is kept, since hidden letters hold their places; a redraw is enough.
void Text::SetVisibleLetters(int count) {
  if (std::exchange(visibleLetters_, count) != count) Redraw();
}

// The reference is good until the text, format or rectangle changes: the next call then replaces
// the layout.
const TextLayout& Text::LaidOut() const {
  const Rect box = object.LocalRect();
  if (!layout_ || box != laidOutIn_) layout_ = LayOut(text_, format_, laidOutIn_ = box);
  return *layout_;
}

Vec2 Text::PreferredSize() const { return LaidOut().preferred; }
// Leaves the stored layout alone, so each call pays for a layout of its own.
Vec2 Text::PreferredSizeOf(std::string_view text) const { return LayOut(text, format_, object.LocalRect()).preferred; }
int Text::LineCount() const { return LaidOut().lineCount; }
int Text::LetterCount() const { return int(LaidOut().glyphs.size()); }
const std::vector<Glyph>& Text::Glyphs() const { return LaidOut().glyphs; }

Colour Text::LetterColour(int letter) const {
  const LetterStyle& style = LaidOut().StyleOf(Glyphs()[letter]);
  const Colour own = GetColour();
  if (style.sprite) return Colour{}.WithAlpha(own.a);
  return style.colour ? style.colour->WithAlpha(style.colour->a * own.a) : own;
}

void Text::Draw(Mesh& mesh) { LetterPainter(*this, LaidOut(), visibleLetters_).Draw(mesh); }

void Text::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("text", &Text::GetText, &Text::SetText);
  d.Property("font", &Text::GetFont, &Text::SetFont);
  d.Property("size", &Text::FontSize, &Text::SetFontSize);
  d.Property("align", &Text::GetAlign, &Text::SetAlign);
  d.Property("lineSpacing", &Text::LineSpacing, &Text::SetLineSpacing);
  d.Property("richText", &Text::IsRichText, &Text::SetRichText);
  d.Property("wraps", &Text::Wraps, &Text::SetWraps);
  d.Property("overflows", &Text::Overflows, &Text::SetOverflows);
  d.Property("visibleLetters", &Text::VisibleLetters, &Text::SetVisibleLetters);
}
