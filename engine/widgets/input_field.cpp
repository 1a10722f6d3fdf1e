/*
 * Edits a line of text by byte positions and shows it through a label and a caret object. Typed
 * text, keys and touches change text_, caret_ and marked_ and end in Show, which rebuilds the
 * label and passes positions on to ShowCaret. What an input method composes stays apart in
 * composition_, is shown at the caret, and joins text_ only through OnText. The selection is the
 * marked_ bytes that end at the caret, so marked_ must not exceed caret_.
 */
#include "engine/widgets/input_field.h"

#include "core/text.h"
#include "engine/description.h"
#include "engine/input/device.h"
#include "engine/input/pointer.h"
#include "engine/text/text.h"
#include "engine/widgets/caret.h"

static const KnownComponent<InputField> knownInputField;

std::span<const EnumName<InputContent>> NamesOf(InputContent) {
  static constexpr EnumName<InputContent> names[] = {{"any", InputContent::Any},
                                                     {"integer", InputContent::Integer},
                                                     {"decimal", InputContent::Decimal},
                                                     {"alphanumeric", InputContent::Alphanumeric},
                                                     {"password", InputContent::Password}};
  return names;
}

void InputField::OnStart() {
  if (!label) return;
  label->SetRichText(false);
  label->SetWraps(false);
  // The label's place at rest, from which ShowCaret shifts it. It must be read before Show, which
  // may move the label.
  labelX_ = label->object.AnchoredPosition().x;
  Show();
}

// ---- the text

void InputField::SetText(const std::string& text) {
  const std::string before = text_;
  SetQuietly(text);
  if (text_ != before) changed.Raise(text_);
}

void InputField::SetQuietly(const std::string& text) {
  // Only the limit is applied here. Allows is not asked, so code can set a text that the player
  // could not type.
  text_ = limit > 0 ? Strings::Cut(text, 0, limit) : text;
  composition_.clear();
  SetCaretToEnd();
}

// Judges the whole text as it would be after an edit. Unfinished numbers must pass, or they could
// not be typed: "-" and an empty text count as integers, and "-.5" as a decimal. The bool in
// substr skips one character if there is a minus, so "-12" is tested as "12", while "1-2" fails.
bool InputField::Allows(const std::string& text) const {
  if (limit > 0 && Strings::Length(text) > size_t(limit)) return false;
  const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
  const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
  const bool isNegative = text.starts_with('-');
  switch (content) {
    case InputContent::Integer:
      return std::ranges::all_of(text.substr(isNegative), isDigit);
    case InputContent::Decimal:
      return std::ranges::count(text, '.') <= 1 &&
             std::ranges::all_of(text.substr(isNegative), [&](char c) { return c == '.' || isDigit(c); });
    case InputContent::Alphanumeric:
      return std::ranges::all_of(text, [&](char c) { return isDigit(c) || isLetter(c); });
    default:
      return true;
  }
}

// Returns the plain form of a full-width letter or digit, which Japanese input methods write. Codes have the plain
// ones.
static std::string Narrow(std::string_view character) {
  constexpr char32_t first = U'！', last = U'～';
  const char32_t code = Strings::CodeOf(character);
  // '３' lies 18 codes after '！', and 18 after '!' is '3'.
  return code >= first && code <= last ? std::string(1, char(code - first + '!')) : std::string(character);
}

void InputField::OnText(std::string_view text) {
  const std::string before = text_;
  composition_.clear();
  for (const std::string_view written : Strings::Characters(text)) {
    const std::string character = content == InputContent::Any ? std::string(written) : Narrow(written);
    std::string longer = text_;
    // Characters are tried one by one, so "1a2" written into an integer field leaves "12". The
    // first one accepted replaces the selection; if none is, the selection stays.
    longer.replace(caret_ - marked_, marked_, character);
    // Strings compare their bytes as unsigned, so this drops control characters such as a line
    // break but keeps letters outside ASCII.
    if (character < " " || !Allows(longer)) continue;
    text_ = longer;
    // With the caret at 5 and 2 bytes marked, a letter of one byte puts the caret at 4.
    caret_ += character.size() - std::exchange(marked_, 0);
  }
  Show();
  if (text_ != before) changed.Raise(text_);
}

void InputField::OnComposition(std::string_view text) {
  // Composing replaces the selection, as typing does. Erase clears marked_, so the next calls for
  // the same composition remove nothing more.
  if (!text.empty()) Erase(caret_ - marked_, caret_);
  composition_ = text;
  Show();
}

void InputField::Erase(size_t begin, size_t end) {
  if (begin == end) return;
  text_.erase(begin, end - begin);
  MoveCaret(begin);
  changed.Raise(text_);
}

// ---- the caret

size_t InputField::After(size_t at) const {
  const std::string_view rest = std::string_view(text_).substr(at);
  return rest.empty() ? at : at + (*Strings::Characters(rest).begin()).size();
}

size_t InputField::Before(size_t at) const {
  // Walks from the start, because characters differ in length: with characters of 1, 3 and 1
  // bytes, position 4 leads to 1. Position 0 gives 0.
  size_t before = 0;
  while (After(before) < at) before = After(before);
  return before;
}

void InputField::MoveCaret(size_t to) {
  caret_ = to;
  marked_ = 0;
  Show();
}

void InputField::OnKey(Key key) {
  // With a selection this is its beginning, so Backspace removes all of it and Left goes to its
  // start.
  const size_t before = marked_ > 0 ? caret_ - marked_ : Before(caret_);
  switch (key) {
    case Key::Backspace:
      return Erase(before, caret_);
    case Key::Delete:
      // Only SelectAll makes a selection, and it leaves the caret at the end, so After adds
      // nothing to a selected range.
      return Erase(caret_ - marked_, After(caret_));
    case Key::Left:
      return MoveCaret(before);
    case Key::Right:
      return MoveCaret(After(caret_));
    case Key::Home:
      return MoveCaret(0);
    case Key::End:
      return SetCaretToEnd();
    case Key::Enter:
      return Deselect();
    case Key::SelectAll:
      SetCaretToEnd();
      // Must follow SetCaretToEnd, which clears marked_.
      marked_ = text_.size();
      return Show();
    case Key::Tab:
    case Key::BackTab:
      return;
  }
}

// The touch that selects the field leaves the caret at the end; another one places it.
void InputField::OnPointerDown(PointerEvent& event) {
  if (std::exchange(wasJustSelected_, false) || !IsSelected() || !label) return;
  if (!composition_.empty()) RestartKeyboard(object);  // otherwise the input method would compose the same text again
  // Passes a copy, because OnText clears composition_ before it reads its argument. It also
  // rebuilds the label, so the glyphs below belong to the accepted text.
  OnText(std::string(composition_));
  const float x = Pointer::PointOn(label->object, event.position).x;
  // Each glyph whose centre is left of the touch moves the position one character on in text_. The
  // glyphs' own bytes would not do, since in a password they count the bytes of the dots.
  size_t at = 0;
  for (const Glyph& glyph : label->Glyphs())
    if (glyph.area.Centre().x < x) at = After(at);
  MoveCaret(at);
}

void InputField::OnSelect() {
  wasJustSelected_ = true;
  SetCaretToEnd();
  ShowKeyboard(object);
  editingBegan.Raise(text_);
}

void InputField::OnDeselect() {
  OnText(std::string(composition_));  // accepts the composed text, because players expect that what they see is written
  // The caret stays, but a selection that OnText has left is dropped.
  MoveCaret(caret_);
  HideKeyboard();
  editingEnded.Raise(text_);
}

// ---- what is seen

std::string InputField::Shown(std::string_view part) const {
  if (content != InputContent::Password) return std::string(part);
  std::string dots;
  for ([[maybe_unused]] const std::string_view character : Strings::Characters(part)) dots += "●";
  return dots;
}

void InputField::Show() {
  const std::string before = Shown(std::string_view(text_).substr(0, caret_)), composed = Shown(composition_);
  const std::string after = Shown(std::string_view(text_).substr(caret_));
  if (placeholder) placeholder->SetActive(before.empty() && composed.empty() && after.empty());
  if (!label) return;
  label->SetText(before + composed + after);
  // ShowCaret takes positions in the label's bytes, not in those of text_. A dot has three bytes
  // in UTF-8, so two marked letters of a password count as 6.
  const size_t marked = Shown(std::string_view(text_).substr(caret_ - marked_, marked_)).size();
  ShowCaret(before.size() - marked, before.size(), before.size() + composed.size());
}

static float XAt(const Text& label, size_t byte) {
  const auto& glyphs = label.Glyphs();
  const auto next = std::ranges::find_if(glyphs, [&](const Glyph& glyph) { return size_t(glyph.byte) >= byte; });
  // Past the last glyph the right edge of that glyph is used, and in an empty label the place that
  // its alignment gives.
  if (next != glyphs.end()) return next->area.x;
  const Rect rect = label.object.LocalRect();
  return glyphs.empty() ? rect.x + rect.width * ShareOf(label.GetAlign()).x : glyphs.back().area.Max().x;
}

// Moves a long text so that the caret stays visible.
void InputField::ShowCaret(size_t marked, size_t begin, size_t end) {
  constexpr float width = 2;
  Object& line = label->object;
  const float from = XAt(*label, begin), to = XAt(*label, end);
  // Goes back to the place at rest before measuring, or the previous shift would enter into the
  // new one. If the caret would then end 40 units past the parent's right edge, the label moves 40
  // to the left.
  line.SetAnchoredPosition({labelX_, line.AnchoredPosition().y});
  const float beyond = line.LocalPosition().x + to + width - line.Parent()->LocalRect().Max().x;
  if (IsSelected() && beyond > 0) line.SetAnchoredPosition({labelX_ - beyond, line.AnchoredPosition().y});
  if (!mark_ && IsSelected()) {
    mark_ = Object::Create("Caret", &line).Add<Caret>();
    mark_->object.SetAnchors({line.Pivot(), line.Pivot()});
  }
  if (!mark_) return;
  mark_->object.SetActive(IsSelected());
  mark_->SetColour(label->GetColour());
  // The bar is 1.2 font sizes high around the label's centre: at size 20 it begins 12 below the
  // centre and is 24 high.
  const float size = label->FontSize(), low = line.LocalRect().Centre().y - size * 0.6f;
  const float markedFrom = XAt(*label, marked), height = size * 1.2f;
  mark_->Put({to, low, width, height}, {from, low, to - from, 2}, {markedFrom, low, from - markedFrom, height});
}

void InputField::Describe(Description& d) {
  using T = InputField;
  d.Members<&T::label, &T::limit, &T::content>();
  d.OptionalMembers<&T::placeholder>();
  d.Property("text", &T::GetText, &T::SetQuietly);
  d.Members<&T::changed, &T::editingBegan, &T::editingEnded>();
}
