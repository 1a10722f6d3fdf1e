// Text: a label of plain or rich text; markup.h lists the tags.
#pragma once

#include "engine/draw/visual.h"
#include "engine/text/layout.h"

class Text : public Visual {
 public:
  Text();

  const std::string& GetText() const { return text_; }
  void SetText(std::string text);
  const Asset<Font>& GetFont() const { return format_.font; }  // "body" unless another is set
  void SetFont(Asset<Font> font);
  float FontSize() const { return format_.size; }
  void SetFontSize(float size);
  Align GetAlign() const { return format_.align; }
  void SetAlign(Align align);
  float LineSpacing() const { return format_.lineSpacing; }
  void SetLineSpacing(float spacing);
  bool IsRichText() const { return format_.hasTags; }  // off: tags are shown as they stand
  void SetRichText(bool isRich);
  bool Wraps() const { return format_.wraps; }
  void SetWraps(bool wraps);
  bool Overflows() const { return format_.overflows; }  // off: lines that end below the rectangle are left out
  void SetOverflows(bool overflows);

  // These measure the text as it is now, also before it is drawn.
  Vec2 PreferredSize() const;  // the width without wrapping, and the height when wrapped to the current width
  Vec2 PreferredSizeOf(std::string_view text) const;
  int LineCount() const;
  int LetterCount() const;  // tags don't count; spaces and line breaks do
  const std::vector<Glyph>& Glyphs() const;
  Colour LetterColour(int letter) const;

  int VisibleLetters() const { return visibleLetters_; }
  // Only shows the first letters, at the places that they have in the whole text; -1 shows all.
  void SetVisibleLetters(int count);

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;
  bool DrawsOwnColour() const override { return true; }  // tags may replace the text's colour

 private:
  friend class TextMeshEffect;
  template <class V>
  void Change(V& value, V to);
  const TextLayout& LaidOut() const;

  std::string text_;
  TextFormat format_;
  int visibleLetters_ = -1;
  mutable std::optional<TextLayout> layout_;
  mutable Rect laidOutIn_;
};
