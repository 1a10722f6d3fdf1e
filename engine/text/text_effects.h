// Components that change the look of a text's letters. Each works on the Text of its own object.
#pragma once

#include "engine/draw/mesh.h"
#include "engine/text/text.h"

class TextMeshEffect : public Component {
 public:
  // Gets a quad for each letter, in their order, whenever the text is drawn anew; those of blanks have no size.
  virtual void ModifyLetters(std::span<Quad>) {}

  void OnEnable() override;
  void OnDisable() override;

 protected:
  Text* GetText() const { return object.Get<Text>(); }
  void Redraw();
  template <class V>
  void Change(V& value, const V& to) {
    if (std::exchange(value, to) != to) Redraw();
  }
};

// The base of effects that draw the letters once more, in one colour behind the text.
class LetterBack : public TextMeshEffect {
 public:
  Colour GetColour() const { return colour_; }
  void SetColour(Colour colour) { Change(colour_, colour); }
  float Alpha() const { return colour_.a; }
  void SetAlpha(float alpha) { SetColour(colour_.WithAlpha(alpha)); }

  static void Describe(Description& d);

 protected:
  explicit LetterBack(Colour colour) : colour_(colour) {}

 private:
  Colour colour_;
};

// A shadow of the letters and their outlines, behind both.
class Shadow : public LetterBack {
 public:
  Shadow() : LetterBack({0, 0, 0, 0.5f}) {}
  Vec2 Distance() const { return distance_; }
  void SetDistance(Vec2 distance) { Change(distance_, distance); }

  static void Describe(Description& d);

 private:
  Vec2 distance_{2, -2};
};

// An outline around each letter. An object may have several; the widest lies behind the others.
class Outline : public LetterBack {
 public:
  Outline() : LetterBack({}) {}
  float Width() const { return width_; }
  void SetWidth(float width) { Change(width_, std::max(width, 0.f)); }

  static void Describe(Description& d);

 private:
  float width_ = 2;
};

// Multiplies each letter with a gradient. At an angle of 0 the first colour is at its top, at 90 on its right.
class UITextGradient : public TextMeshEffect {
 public:
  Colour FirstColour() const { return first_; }
  void SetFirstColour(Colour colour) { Change(first_, colour); }
  Colour SecondColour() const { return second_; }
  void SetSecondColour(Colour colour) { Change(second_, colour); }
  float Angle() const { return angle_; }
  void SetAngle(float degrees) { Change(angle_, degrees); }

  void ModifyLetters(std::span<Quad> letters) override;
  static void Describe(Description& d);

 private:
  Colour first_, second_;
  float angle_ = 0;
};
