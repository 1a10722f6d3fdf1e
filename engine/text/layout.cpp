#include "engine/text/layout.h"

#include <linebreak.h>

#include "engine/draw/sprite.h"
#include "engine/text/phrases.h"
#include "engine/text/unicode.h"

namespace {

constexpr float emTop = 0.88f;  // how far the square of a Japanese letter reaches above the baseline

struct Line {
  int begin, end;
  float width = 0;
  float above = 0, below = 0;  // how far the line reaches above and below its baseline
  float baseline = 0;          // the distance from the text's upper edge down to the baseline
};

// Returns the width of a sprite that is 1 high. A missing sprite leaves its room empty.
float WidthOf(const Sprite* sprite) { return sprite && sprite->size.y > 0 ? sprite->size.x / sprite->size.y : 1; }

class Setter {
 public:
  Setter(std::string_view text, const TextFormat& format, Rect box)
      : format_(format), box_(box), text_(ReadMarkup(text, format.size, format.hasTags)) {}

  TextLayout Set() {
    ShapeLetters();
    breaks_ = FindBreaks(text_.letters);
    layout_.preferred.x = UnwrappedWidth();
    ShrinkToWidestPart();
    BreakLines();
    MendKatakana();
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
      glyph.area.width = glyph.shape.advance * style.size;
      glyph.area.height = style.size;
    }
  }

  // Makes the text smaller if a part that can't be broken is a little too wide for the box: a number, a word or, in a
  // text that doesn't wrap, a line.
  void ShrinkToWidestPart() {
    const float least = format_.wraps ? 0.7f : 0.6f;
    const float widest = WidestPart();
    if (widest <= box_.width || widest * least > box_.width) return;
    const float share = box_.width / widest;
    for (MarkedText::Run& run : text_.runs) run.style.size *= share;
    for (Glyph& glyph : layout_.glyphs) {
      glyph.area.width *= share;
      glyph.area.height *= share;
    }
  }

  float WidestPart() const {
    float width = 0, widest = 0;
    for (int i = 0; i < Count(); ++i) {
      if (i && (breaks_[i - 1] == LINEBREAK_MUSTBREAK || (format_.wraps && breaks_[i - 1] == LINEBREAK_ALLOWBREAK)))
        width = 0;
      width += layout_.glyphs[i].area.width;
      if (!IsBlank(i)) widest = std::max(widest, width);
    }
    return widest;
  }

  // The best way to break the rest of a text: with the fewest lines, and among these, the one that reads best.
  struct Rest {
    int lines = 0;
    float harm = 0;
    int lineEnd = 0;  // the end of its first line

    bool operator<(const Rest& other) const { return std::pair(lines, harm) < std::pair(other.lines, other.harm); }
  };

  void BreakLines() {
    std::vector<Rest> rests(Count() + 1);
    if (FillLine(0) < Count())
      for (int i = Count() - 1; i >= 0; --i) rests[i] = BestRest(i, rests);
    int begin = 0;
    do {
      const int end = FillLine(begin), chosen = rests[begin].lineEnd;
      lines_.push_back(Measure(begin, chosen ? chosen : end));
      begin = lines_.back().end;
    } while (begin < Count());
    if (Count() && text_.letters.back() == '\n') lines_.push_back(Measure(Count(), Count()));
  }

  // Whether letter i continues a word in katakana, or is its particle.
  bool IsInKatakana(int i) const {
    constexpr std::u32string_view particles = U"をがはにでとのもへや";
    const auto isKatakana = [](char32_t letter) { return letter == U'ー' || (letter >= U'ァ' && letter <= U'ヺ'); };
    const auto& letters = text_.letters;
    return i > 0 && i < Count() && isKatakana(letters[i - 1]) &&
           (isKatakana(letters[i]) || particles.contains(letters[i]));
  }

  // Breaks words in katakana only if the box has no room for another line.
  void MendKatakana() {
    if (std::ranges::none_of(lines_, [&](const Line& line) { return IsInKatakana(line.begin); })) return;
    const std::vector<Line> parted = std::exchange(lines_, {});
    for (int i = 1; i < Count(); ++i)
      if (IsInKatakana(i)) breaks_[i - 1] = LINEBREAK_NOBREAK;
    BreakLines();
    if (PlaceBaselines() <= box_.height) return;
    lines_ = parted;
    for (const Line& line : lines_) FillLine(line.begin);
  }

  Rest BestRest(int begin, const std::vector<Rest>& rests) {
    const int full = FillLine(begin);
    if (!IsWrapped(full)) return {1 + rests[full].lines, HarmOfLastLine(begin, full) + rests[full].harm, full};
    Rest best{std::numeric_limits<int>::max()};
    for (int end = full; end > begin; --end) {
      if (end < full && breaks_[end - 1] != LINEBREAK_ALLOWBREAK) continue;
      const Rect& last = layout_.glyphs[end - 1].area;
      const float empty = std::max(0.f, 1 - (last.x + last.width) / box_.width);
      const float harm = empty * empty + HarmOfBreak(text_.letters, end) + rests[end].harm;
      best = std::min(best, {1 + rests[end].lines, harm, end});
    }
    return best;
  }

  // Returns how badly the last line of a paragraph reads: it should not consist of one or two letters, unless the box
  // is narrow.
  float HarmOfLastLine(int begin, int end) const {
    constexpr int orphan = 2;
    constexpr float narrow = 0.25f;
    const bool isOnly = begin == 0 || breaks_[begin - 1] == LINEBREAK_MUSTBREAK;
    const int last = end - 1 - (text_.letters[end - 1] == '\n');
    if (isOnly || last - begin >= orphan) return 0;
    const Rect& area = layout_.glyphs[std::max(last, begin)].area;
    return area.x + area.width < box_.width * narrow ? 1 : 0;
  }

  // Returns whether a line that ends here was wrapped, rather than ended by a line break.
  bool IsWrapped(int end) const { return end < Count() && breaks_[end - 1] != LINEBREAK_MUSTBREAK; }

  // Places letters beside each other until the line is full; returns where it ends.
  int FillLine(int begin) {
    constexpr float tolerance = 0.01f;  // so that the text fits into a box that has exactly its preferred width
    const bool wraps = format_.wraps && box_.width > 0;
    int mayEnd = begin;
    float x = 0;
    for (int i = begin; i < Count(); ++i) {
      Rect& area = layout_.glyphs[i].area;
      area.x = std::max(x, StyleOf(i).indent);
      x = area.x + area.width;
      const bool fits = x <= box_.width - StyleOf(i).marginRight + tolerance || IsBlank(i);
      if (wraps && !fits && i > begin) return mayEnd > begin ? mayEnd : i;
      if (breaks_[i] == LINEBREAK_MUSTBREAK) return i + 1;
      if (breaks_[i] == LINEBREAK_ALLOWBREAK) mayEnd = i + 1;
    }
    return Count();
  }

  float UnwrappedWidth() const {
    float x = 0, widest = 0;
    for (int i = 0; i < Count(); ++i) {
      x = std::max(x, StyleOf(i).indent) + layout_.glyphs[i].area.width;
      widest = std::max(widest, x + StyleOf(i).marginRight);
      if (breaks_[i] == LINEBREAK_MUSTBREAK) x = 0;
    }
    return widest;
  }

  Line Measure(int begin, int end) const {
    Line line{begin, end};
    int last = end;
    while (IsWrapped(end) && last > begin && IsBlank(last - 1)) --last;
    if (last > begin) line.width = layout_.glyphs[last - 1].area.x + layout_.glyphs[last - 1].area.width;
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

  // Removes the last lines until the text fits into the box.
  void CutLines() {
    const size_t all = lines_.size();
    const auto bottom = [&] { return lines_.back().baseline + lines_.back().below; };
    while (lines_.size() > 1 && bottom() > box_.height) lines_.pop_back();
    layout_.glyphs.resize(lines_.back().end);
    if (lines_.size() < all) EndWithDots(lines_.back());
  }

  // Replaces the line's last letter by dots, or as many letters as the dots need.
  void EndWithDots(Line& line) {
    GlyphShape dots;
    format_.font->Shape(U"…", std::span(&dots, 1));
    for (int i = line.end - 1; i >= line.begin; --i) {
      Glyph& glyph = layout_.glyphs[i];
      const float width = dots.advance * StyleOf(i).size;
      const bool isRoom = !IsBlank(i) && (glyph.area.x + width <= box_.width || i == line.begin);
      glyph.shape = isRoom ? dots : GlyphShape{};
      glyph.area.width = isRoom ? width : 0;
      if (!isRoom) continue;
      line.width = glyph.area.x + width;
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
      TurnToTheLeft(line);
      PlaceLetters(int(i), {box_.x + (box_.width - line.width) * share.x, top - line.baseline});
    }
  }

  bool RunsLeft(int i) const { return Unicode::RunsLeft(text_.letters[i]); }

  // Reverses the order of successive words in Hebrew or Arabic, which are read from the right.
  void TurnToTheLeft(const Line& line) {
    for (int begin = line.begin, end; begin < line.end; begin = end) {
      end = begin + 1;
      if (!RunsLeft(begin)) continue;
      for (int i = end; i < line.end && (RunsLeft(i) || IsBlank(i)); ++i)
        if (RunsLeft(i)) end = i + 1;
      const Rect& last = layout_.glyphs[end - 1].area;
      const float edges = layout_.glyphs[begin].area.x + last.x + last.width;
      for (int i = begin; i < end; ++i) {
        Rect& area = layout_.glyphs[i].area;
        area.x = edges - area.x - area.width;
      }
    }
  }

  void PlaceLetters(int number, Vec2 start) {
    for (int i = lines_[number].begin; i < lines_[number].end; ++i) {
      Glyph& glyph = layout_.glyphs[i];
      const LetterStyle& style = StyleOf(i);
      glyph.line = number;
      glyph.pen = {start.x + glyph.area.x, start.y + style.raise};
      glyph.area.x = glyph.pen.x;
      glyph.area.y = glyph.pen.y - (1 - emTop) * style.size;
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
