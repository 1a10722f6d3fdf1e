// LetterAnimator: moves, fades and colours the single letters of the Text beside it.
//
//   TweenTo(letters, [i](auto& l) { return l.Alpha(i); }, [i](auto& l, float a) { l.SetAlpha(i, a); }, 1, 0.4);
#pragma once

#include "engine/text/text_effects.h"

class LetterAnimator : public TextMeshEffect {
 public:
  int Count() const;  // the number of letters in the current text

  Vec2 Offset(int letter) const { return At(letter).offset; }
  void SetOffset(int letter, Vec2 offset);
  float Scale(int letter) const { return At(letter).scale; }  // scales the letter about its middle
  void SetScale(int letter, float scale);

  // A letter's colour replaces that of the text and its tags, so single letters of a transparent text can be shown.
  Colour GetColour(int letter) const;
  void SetColour(int letter, Colour colour);
  float Alpha(int letter) const { return GetColour(letter).a; }
  void SetAlpha(int letter, float alpha) { SetColour(letter, GetColour(letter).WithAlpha(alpha)); }

  void Reset();  // shows all letters as the text has them; call it also after a change of the text

  void ModifyLetters(std::span<Quad> letters) override;

 private:
  struct Letter {
    Vec2 offset;
    float scale = 1;
    std::optional<Colour> colour;
  };
  const Letter& At(int letter) const;
  template <class V>
  void Change(int letter, V Letter::* value, const V& to);

  std::vector<Letter> letters_;
};
