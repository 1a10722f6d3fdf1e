/*
 * Keeps changes by letter index and applies them to the quads that LetterPainter hands over while
 * drawing, so the laid-out glyphs stay untouched. The list is empty until the first change, and
 * letters beyond its end count as plain. Changes stay with their index, not their letter, until
 * Reset.
 */
#include "engine/text/letter_animator.h"

static const KnownComponent<LetterAnimator> knownLetterAnimator;

int LetterAnimator::Count() const { return GetText() ? GetText()->LetterCount() : 0; }

const LetterAnimator::Letter& LetterAnimator::At(int letter) const {
  static const Letter plain;
  // The cast turns a negative index into a huge one, so it gets the plain letter too.
  return size_t(letter) < letters_.size() ? letters_[letter] : plain;
}

template <class V>
void LetterAnimator::Change(int letter, V Letter::* value, const V& to) {
  if (letter < 0 || letter >= Count()) return;  // a tween may still move letters of an earlier, longer text
  if (size_t(letter) >= letters_.size()) letters_.resize(Count());
  letters_[letter].*value = to;
  Redraw();
}

void LetterAnimator::SetOffset(int letter, Vec2 offset) { Change(letter, &Letter::offset, offset); }
void LetterAnimator::SetScale(int letter, float scale) { Change(letter, &Letter::scale, scale); }
void LetterAnimator::SetColour(int letter, Colour colour) { Change(letter, &Letter::colour, std::optional(colour)); }

Colour LetterAnimator::GetColour(int letter) const {
  if (const auto& colour = At(letter).colour) return *colour;
  // SetAlpha starts from this colour and stores the result, so from then on the letter no longer
  // follows the text's colour.
  return letter >= 0 && letter < Count() ? GetText()->LetterColour(letter) : Colour{};
}

void LetterAnimator::Reset() {
  letters_.clear();
  Redraw();
}

void LetterAnimator::ModifyLetters(std::span<Quad> quads) {
  const std::vector<Glyph>& glyphs = GetText()->Glyphs();
  for (size_t i = 0; i < std::min(quads.size(), letters_.size()); ++i) {
    const Letter& letter = letters_[i];
    const Vec2 middle = glyphs[i].area.Centre();
    for (Vertex& corner : quads[i]) {
      corner.position = middle + (corner.position - middle) * letter.scale + letter.offset;
      if (letter.colour) corner.colour = PackColour(*letter.colour);
    }
  }
}
