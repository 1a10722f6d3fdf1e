#include "engine/text/layout.h"

#include <linebreak.h>

#include "engine/draw/sprite.h"

namespace {

constexpr float emTop = 0.88f;  // how far the square of a Japanese letter reaches above the baseline

// Letters that must not begin a line, although the line breaker allows it.
constexpr std::u32string_view neverFirst = U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶーｧｨｩｪｫｬｭｮｯｰ♪～";
constexpr std::u32string_view neverParted = U"—…‥";  // from one of their kind

// Particles and endings: a word that begins after one of them begins a phrase.
constexpr std::u32string_view phraseEnds = U"をがはにでとのもへやかてたるなくねようす";

struct Line {
  int begin, end;
  float width = 0;
  float above = 0, below = 0;  // its baseline
  float baseline = 0;          // below the upper edge of the text
};

// Whether the line may end after each letter.
std::vector<char> FindBreaks(const std::u32string& letters) {
  [[maybe_unused]] static const bool isReady = (init_linebreak(), true);
  std::vector<char> breaks(letters.size(), LINEBREAK_NOBREAK);
  if (letters.empty()) return breaks;
  set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(letters.data()), letters.size(), "ja", breaks.data());
  for (size_t i = 0; i + 1 < letters.size(); ++i) {
    const bool isPair = letters[i] == letters[i + 1] && neverParted.contains(letters[i]);
    if (breaks[i] == LINEBREAK_ALLOWBREAK && (isPair || neverFirst.contains(letters[i + 1])))
      breaks[i] = LINEBREAK_NOBREAK;
  }
  breaks.back() = letters.back() == '\n' ? LINEBREAK_MUSTBREAK : LINEBREAK_NOBREAK;
  return breaks;
}

bool IsHiragana(char32_t letter) { return letter >= U'ぁ' && letter <= U'ゟ'; }

// Kanji, katakana, latin letters or digits.
bool BeginsWord(char32_t letter) {
  return (letter >= U'ァ' && letter <= U'ヺ') || (letter >= U'\u3400' && letter <= U'\u9fff') ||
         (letter < 0x80 && std::isalnum(int(letter)));
}

// Whether a reader would pause before letter i, as far as the kinds of letters tell.
bool BeginsPhrase(std::u32string_view letters, size_t i) {
  const char32_t before = letters[i - 1], letter = letters[i];
  if (!IsHiragana(before)) return !BeginsWord(before);  // after "、", a bracket or a space
  if (before == U'を' || letter == U'「' || letter == U'『' || letter == U'（') return true;
  const bool isPolite = (letter == U'お' || letter == U'ご') && i + 1 < letters.size() && BeginsWord(letters[i + 1]);
  return phraseEnds.contains(before) && (isPolite || BeginsWord(letter));
}

// At a height of 1. A missing sprite leaves its room.
float WidthOf(const Sprite* sprite) { return sprite && sprite->size.y > 0 ? sprite->size.x / sprite->size.y : 1; }

class Setter {
 public:
  Setter(std::string_view text, const TextFormat& format, Rect box)
      : format_(format), box_(box), text_(ReadMarkup(text, format.size, format.hasTags)) {}

  TextLayout Set() {
    ShapeLetters();
    breaks_ = FindBreaks(text_.letters);
    BreakLines();
    PlaceLines();
    layout_.lineCount = int(lines_.size());
    layout_.runs = std::move(text_.runs);
    return std::move(layout_);
  }

 private:
  int Count() const { return int(text_.letters.size()); }
  const LetterStyle& StyleOf(int i) const { return text_.runs[layout_.glyphs[i].run].style; }
  bool IsBlank(int i) const { return text_.letters[i] == ' ' || text_.letters[i] == U'　' || text_.letters[i] == '\n'; }

  void ShapeLetters() {
    std::vector<GlyphShape> shapes(Count());
    const auto& runs = text_.runs;
    for (size_t first = 0, last; first < runs.size(); first = last) {
      for (last = first + 1; last < runs.size() && runs[last].style.bold == runs[first].style.bold;) ++last;
      const int begin = runs[first].begin, end = last < runs.size() ? runs[last].begin : Count();
      const Asset<Font> font = runs[first].style.bold ? format_.font->Bold() : format_.font;
      font->Shape(std::u32string_view(text_.letters).substr(begin, end - begin), std::span(shapes).subspan(begin));
    }
    layout_.glyphs.resize(Count());
    for (int i = 0, run = 0; i < Count(); ++i) {
      while (run + 1 < int(runs.size()) && runs[run + 1].begin <= i) ++run;
      Glyph& glyph = layout_.glyphs[i];
      glyph.byte = text_.sources[i].byte;
      glyph.unit = text_.sources[i].unit;
      glyph.run = run;
      glyph.shape = text_.letters[i] == '\n' ? GlyphShape{} : shapes[i];
      const LetterStyle& style = runs[run].style;
      if (text_.letters[i] == pictureLetter) glyph.shape = {.advance = WidthOf(style.sprite.Get())};
      glyph.place.width = glyph.shape.advance * style.size;
      glyph.place.height = style.size;
    }
  }

  void BreakLines() {
    const std::vector<int> full = LineEnds(false);
    const std::vector<int> phrased = LineEnds(true);
    int begin = 0;
    for (const int end : phrased.size() == full.size() ? phrased : full) {
      FillLine(begin);
      lines_.push_back(Measure(begin, end));
      begin = end;
    }
    if (Count() && text_.letters.back() == '\n') lines_.push_back(Measure(Count(), Count()));
    layout_.preferred.x = UnwrappedWidth();
  }

  std::vector<int> LineEnds(bool byPhrases) {
    std::vector<int> ends;
    int begin = 0;
    do {
      const int full = FillLine(begin);
      begin = WithoutOrphan(begin, byPhrases ? LastPhraseEnd(begin, full) : full);
      ends.push_back(begin);
    } while (begin < Count());
    return ends;
  }

  // Where a line ends so that none of its last words is parted; the same end if there is no such place near it.
  int LastPhraseEnd(int begin, int end) const {
    constexpr int farthest = 6;
    if (!IsWrapped(end)) return end;
    for (int i = end; i > std::max(end - farthest, (begin + end) / 2); --i)
      if (breaks_[i - 1] == LINEBREAK_ALLOWBREAK && BeginsPhrase(text_.letters, i)) return i;
    return end;
  }

  // Whether a line that ends here ends only because it is full.
  bool IsWrapped(int end) const { return end < Count() && breaks_[end - 1] != LINEBREAK_MUSTBREAK; }

  // Places letters beside each other until the line is full; returns where it ends.
  int FillLine(int begin) {
    constexpr float tolerance = 0.01f;  // so that a box of just the preferred width holds the text
    const bool wraps = format_.wraps && box_.width > 0;
    int mayEnd = begin;
    float x = 0;
    for (int i = begin; i < Count(); ++i) {
      Rect& place = layout_.glyphs[i].place;
      place.x = std::max(x, StyleOf(i).indent);
      x = place.x + place.width;
      const bool fits = x <= box_.width - StyleOf(i).marginRight + tolerance || IsBlank(i);
      if (wraps && !fits && i > begin) return mayEnd > begin ? mayEnd : i;
      if (breaks_[i] == LINEBREAK_MUSTBREAK) return i + 1;
      if (breaks_[i] == LINEBREAK_ALLOWBREAK) mayEnd = i + 1;
    }
    return Count();
  }

  // A paragraph's last line doesn't consist of a letter or two: it takes some of the line before.
  int WithoutOrphan(int begin, int end) const {
    constexpr int orphan = 2, enough = 4;
    if (!IsWrapped(end)) return end;
    int last = end;
    while (last < Count() && text_.letters[last] != '\n' && last - end <= orphan) ++last;
    if (last - end > orphan) return end;
    for (int i = end - 1; i > (begin + end) / 2; --i)
      if (breaks_[i - 1] == LINEBREAK_ALLOWBREAK && last - i >= enough) return i;
    return end;
  }

  float UnwrappedWidth() const {
    float x = 0, widest = 0;
    for (int i = 0; i < Count(); ++i) {
      x = std::max(x, StyleOf(i).indent) + layout_.glyphs[i].place.width;
      widest = std::max(widest, x + StyleOf(i).marginRight);
      if (breaks_[i] == LINEBREAK_MUSTBREAK) x = 0;
    }
    return widest;
  }

  Line Measure(int begin, int end) const {
    Line line{begin, end};
    int last = end;
    while (IsWrapped(end) && last > begin && IsBlank(last - 1)) --last;
    if (last > begin) line.width = layout_.glyphs[last - 1].place.x + layout_.glyphs[last - 1].place.width;
    const auto makeRoom = [&](const LetterStyle& style) {
      line.above = std::max(line.above, style.size * Font::above + style.raise);
      line.below = std::max(line.below, style.size * Font::below - style.raise);
    };
    for (int i = begin; i < end; ++i)
      if (text_.letters[i] != '\n') makeRoom(StyleOf(i));
    if (line.above == 0) makeRoom(begin < Count() ? StyleOf(begin) : text_.runs.back().style);
    return line;
  }

  // Returns the height of the text.
  float PlaceBaselines() {
    float baseline = 0;
    for (size_t i = 0; i < lines_.size(); ++i) {
      baseline += i ? (lines_[i - 1].below + lines_[i].above) * format_.lineSpacing : lines_[i].above;
      lines_[i].baseline = baseline;
    }
    return baseline + lines_.back().below;
  }

  // Takes away the last lines until the box holds the text.
  void CutLines() {
    const size_t all = lines_.size();
    const auto bottom = [&] { return lines_.back().baseline + lines_.back().below; };
    while (lines_.size() > 1 && bottom() > box_.height) lines_.pop_back();
    layout_.glyphs.resize(lines_.back().end);
    if (lines_.size() < all) EndWithDots(lines_.back());
  }

  // They take the place of the last letter, or of as many as they need.
  void EndWithDots(Line& line) {
    GlyphShape dots;
    format_.font->Shape(U"…", std::span(&dots, 1));
    for (int i = line.end - 1; i >= line.begin; --i) {
      Glyph& glyph = layout_.glyphs[i];
      const float width = dots.advance * StyleOf(i).size;
      const bool isRoom = !IsBlank(i) && (glyph.place.x + width <= box_.width || i == line.begin);
      glyph.shape = isRoom ? dots : GlyphShape{};
      glyph.place.width = isRoom ? width : 0;
      if (!isRoom) continue;
      line.width = glyph.place.x + width;
      return;
    }
  }

  void PlaceLines() {
    layout_.preferred.y = PlaceBaselines();
    if (!format_.overflows) CutLines();
    const float height = lines_.back().baseline + lines_.back().below;
    const Vec2 share = ShareOf(format_.align);
    const float top = box_.y + height + (box_.height - height) * share.y;
    for (size_t i = 0; i < lines_.size(); ++i) {
      const Line& line = lines_[i];
      PlaceLetters(int(i), {box_.x + (box_.width - line.width) * share.x, top - line.baseline});
    }
  }

  void PlaceLetters(int number, Vec2 start) {
    for (int i = lines_[number].begin; i < lines_[number].end; ++i) {
      Glyph& glyph = layout_.glyphs[i];
      const LetterStyle& style = StyleOf(i);
      glyph.line = number;
      glyph.pen = {start.x + glyph.place.x, start.y + style.raise};
      glyph.place.x = glyph.pen.x;
      glyph.place.y = glyph.pen.y - (1 - emTop) * style.size;
      glyph.pen += glyph.shape.offset * style.size;
    }
  }

  const TextFormat& format_;
  const Rect box_;
  MarkedText text_;
  std::vector<char> breaks_;
  std::vector<Line> lines_;
  TextLayout layout_;
};

}  // namespace

TextLayout LayOut(std::string_view text, const TextFormat& format, Rect box) { return Setter(text, format, box).Set(); }
