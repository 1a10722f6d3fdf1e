// What can be put beside a Text to change its letters' looks. Each works on the Text of its own object.
#pragma once

#include "engine/draw/mesh.h"
#include "engine/text/text.h"

class TextMeshEffect : public Component {
 public:
  // Gets a quad for each letter, in their order, whenever the text is drawn anew; those of blanks have no size.
  virtual void ModifyLetters(std::span<Quad> letters) { (void)letters; }

  void OnEnable() override;
  void OnDisable() override;

 protected:
  Text* GetText() const { return object.Get<Text>(); }
  void Redraw();
};

// Letters in one colour behind the text, moved aside.
class Shadow : public TextMeshEffect {
 public:
  Colour GetColour() const { return colour_; }
  void SetColour(Colour colour);
  float Alpha() const { return colour_.a; }
  void SetAlpha(float alpha) { SetColour(colour_.WithAlpha(alpha)); }
  Vec2 Distance() const { return distance_; }
  void SetDistance(Vec2 distance);
  virtual float Width() const { return 0; }  // what it adds around the letters

  static void Describe(Description& d);

 protected:
  Colour colour_{0, 0, 0, 0.5f};
  Vec2 distance_{2, -2};
};

// A border around each letter. One object may have several, the widest lies behind.
class Outline : public Shadow {
 public:
  Outline();
  float Width() const override { return width_; }
  void SetWidth(float width);

  static void Describe(Description& d);

 private:
  float width_ = 2;
};
