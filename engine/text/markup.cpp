/*
 * Reads the text once from front to back and turns it into letters, a source position for each
 * letter, and runs of equal style. At each step the Reader tries a tag first and otherwise takes
 * one character. Only Skip moves forward, and Add records the current position, so Add has to come
 * before Skip. Open tags keep their values on one stack per tag, and each change rebuilds the
 * style from the base.
 */
#include "engine/text/markup.h"

#include "core/text.h"
#include "engine/draw/sprite.h"
#include "engine/field_value.h"

namespace {

constexpr std::string_view wordJoiner = "\u2060";  // after "<" it prevents the text from being read as a tag
constexpr size_t longestTag = 200;

// Returns the letter that is shown for a character.
char32_t LetterOf(char32_t code) {
  if (code == '\t') return ' ';
  if (code < ' ' && code != '\n') return U'\u200B';  // a character without width: other control characters show nothing
  return code == U'―' ? U'—' : code;                 // two names of one dash; only the second fills its width
}

// Reads a length: "20", "20px", "3pt", or "1.5em" and "150%" of `size`. Without a number, the value stays as it was.
void ReadLength(std::string_view text, float size, float& length) {
  const size_t end = std::min(text.find_first_not_of("0123456789.-"), text.size());
  const auto number = Strings::ToFloat(text.substr(0, end));
  const std::string_view unit = text.substr(end);
  if (!number) return;
  // With a size of 20, both "1.5em" and "150%" give 30. Any other unit counts as none, so "3pt" is
  // 3.
  length = *number * (unit == "em" ? size : unit == "%" ? size / 100 : 1);
  length = std::clamp(length, -10000.f, 10000.f);
}

void ReadColour(std::string_view text, std::optional<Colour>& colour) {
  try {
    ReadValue(Strings::Lower(text), colour.emplace());
  } catch (const BadValue&) {
    // An unreadable colour leaves none at all, not that of a tag further out.
    colour.reset();
  }
}

struct Tag {
  std::string_view name;
  void (*apply)(LetterStyle& style, std::string_view value);
};

// The tags in the order in which they are applied: lengths in em need the size.
constexpr Tag tags[] = {
    {"size",
     [](LetterStyle& style, std::string_view value) {
       ReadLength(value, style.size, style.size);
       style.size = std::max(style.size, 0.f);
     }},
    {"color", [](LetterStyle& style, std::string_view value) { ReadColour(value, style.colour); }},
    {"b", [](LetterStyle& style, std::string_view) { style.bold = true; }},
    {"i", [](LetterStyle& style, std::string_view) { style.italic = true; }},
    {"voffset", [](LetterStyle& style, std::string_view value) { ReadLength(value, style.size, style.raise); }},
    {"indent", [](LetterStyle& style, std::string_view value) { ReadLength(value, style.size, style.indent); }},
    {"margin-right",
     [](LetterStyle& style, std::string_view value) { ReadLength(value, style.size, style.marginRight); }},
};

std::string_view Unquoted(std::string_view value) {
  constexpr std::string_view around = " \"'";
  // If nothing but quotes and spaces is found, begin is the size and the count wraps around or is
  // 0; substr then returns an empty value.
  const size_t begin = std::min(value.find_first_not_of(around), value.size());
  return value.substr(begin, value.find_last_not_of(around) + 1 - begin);
}

class Reader {
 public:
  Reader(std::string_view text, float size, bool hasTags) : rest_(text), hasTags_(hasTags) {
    base_.size = std::clamp(size, 0.f, 10000.f);
    // Begins the first run at letter 0, so even an empty text has a run; the layout relies on
    // that.
    UpdateStyle();
  }

  MarkedText Read() {
    while (!rest_.empty())
      if (!hasTags_ || !ReadTag()) ReadLetter();
    return std::move(text_);
  }

 private:
  void ReadLetter() {
    const std::string_view character = *Strings::Characters(rest_).begin();
    const char32_t code = Strings::CodeOf(character);
    if (code != '\r') Add(LetterOf(code));
    Skip(character.size());
    // Drops the mark that EscapeTags put in, so it never becomes a letter.
    if (code == '<' && rest_.starts_with(wordJoiner)) Skip(wordJoiner.size());
  }

  // Reads a tag. Returns false if none begins here.
  bool ReadTag() {
    // The ">" must be among the first 200 bytes, otherwise the "<" is shown as a plain letter.
    const size_t end = rest_.substr(0, longestTag).find('>');
    if (rest_[0] != '<' || end == rest_.npos) return false;
    std::string_view inside = rest_.substr(1, end - 1);
    const bool closes = inside.starts_with('/');
    if (closes) inside.remove_prefix(1);
    const size_t nameEnd = std::min(inside.find_first_of(" =/"), inside.size());
    const std::string name = Strings::Lower(inside.substr(0, nameEnd));
    // Without "=", this is the last index, so the value begins at the end and is empty. For "<>"
    // the index wraps around to the same effect.
    const size_t equals = std::min(inside.find('='), inside.size() - 1);
    // Runs before Skip, so that a line break or picture gets the position where its tag begins. An
    // unknown tag has changed nothing by then and is read as letters.
    if (!Apply(name, Unquoted(inside.substr(equals + 1)), closes)) return false;
    Skip(end + 1);
    return true;
  }

  bool Apply(std::string_view name, std::string_view value, bool closes) {
    if (name == "br") return Add('\n'), true;
    if (name == "sprite") return closes || AddSprite(value);
    const auto tag = std::ranges::find(tags, name, &Tag::name);
    if (tag == std::end(tags)) return false;
    auto& open = open_[tag - tags];
    if (!closes)
      open.push_back(value);
    else if (!open.empty())
      open.pop_back();
    // A closing tag without an open one is swallowed. Since each tag has its own stack, tags may
    // overlap: after "<b><i></b>" italic stays on.
    UpdateStyle();
    return true;
  }

  bool AddSprite(std::string_view name) {
    LetterStyle shown = style_;
    shown.sprite = FindAsset<Sprite>(name);
    // The picture gets a run of its own, and the second BeginRun returns to the style around it.
    BeginRun(std::move(shown));
    Add(pictureLetter);
    BeginRun(style_);
    return true;
  }

  void UpdateStyle() {
    // Starting from the base means that nested values don't multiply: "150%" inside "150%" of a
    // text of size 20 gives 30, not 45.
    style_ = base_;
    for (size_t i = 0; i < std::size(tags); ++i)
      if (!open_[i].empty()) tags[i].apply(style_, open_[i].back());
    BeginRun(style_);
  }

  void BeginRun(LetterStyle style) {
    const int begin = int(text_.letters.size());
    // A run that got no letters is replaced, so the begins strictly rise. "<b><i>x" leaves one run
    // at 0, which is bold and italic.
    if (!text_.runs.empty() && text_.runs.back().begin == begin) text_.runs.pop_back();
    text_.runs.push_back({begin, std::move(style)});
  }

  void Add(char32_t letter) {
    text_.letters += letter;
    text_.sources.push_back(at_);
  }

  void Skip(size_t bytes) {
    at_.byte += int(bytes);
    // Measured before the bytes are removed from the rest.
    at_.unit += int(Strings::Length(rest_.substr(0, bytes)));
    rest_.remove_prefix(bytes);
  }

  std::string_view rest_;
  const bool hasTags_;
  MarkedText text_;
  MarkedText::Source at_;
  LetterStyle base_, style_;
  // These are views into the text being read, which must outlive the Reader.
  std::array<std::vector<std::string_view>, std::size(tags)> open_;  // the values of the tags that are open
};

}  // namespace

MarkedText ReadMarkup(std::string_view text, float size, bool hasTags) { return Reader(text, size, hasTags).Read(); }

std::string EscapeTags(std::string_view text) {
  return Strings::Replace(text, "<", std::string("<").append(wordJoiner));
}
