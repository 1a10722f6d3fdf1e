/*
 * Turns a comment with numbered blanks into text and dropdowns in three steps. ReadComment splits
 * the string into segments, LayOutComment places them on lines as pieces, and the view creates an
 * object for each piece. The layout step touches no controls, since its widths come from functions
 * passed in. Pieces and dropdowns refer to a segment by its index, so the view must keep the
 * segments in their order.
 */
#include "events/story_rally/sage_book/comment.h"

#include "core/text.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/controls/dropdown_extension.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<StoryRallySageBookCommentView> knownStoryRallySageBookCommentView;

constexpr float lineHeight = 46, blankHeight = 42, blankPadding = 62, space = 6;

// ---- reading

static CommentSegment BlankOf(int area, const StoryRallySageBookInfo::FoodInfo& food,
                              const EventStoryRallyFoodCommentTable& phrases) {
  CommentSegment blank{.selectAreaNo = area, .options = phrases.GetOptions(food.food_id, area)};
  // A stored phrase that is not among the options leaves the index at 0, so the first phrase is
  // shown.
  const int chosen = food.selected_comments.Get(area);
  for (size_t i = 0; i < blank.options.size(); ++i)
    if (blank.options[i].comment_id == chosen) blank.selectedIndex = int(i);
  return blank;
}

std::vector<CommentSegment> ReadComment(std::string_view comment, const StoryRallySageBookInfo::FoodInfo& food,
                                        const EventStoryRallyFoodCommentTable& phrases) {
  std::vector<CommentSegment> segments;
  std::string text;
  const auto flush = [&] {
    if (!text.empty()) segments.push_back({.text = std::exchange(text, "")});
  };
  for (size_t i = 0; i < comment.size();) {
    // Moves past the digits after a '#'. In "ab#12c" the scan from index 2 ends at 5, so "ab"
    // becomes text, 12 a blank and "c" text again. A '#' without a digit after it stays ordinary
    // text.
    size_t end = i + 1;
    while (comment[i] == '#' && end < comment.size() && std::isdigit(static_cast<unsigned char>(comment[end]))) ++end;
    if (end == i + 1) {
      text += comment[i++];
      continue;
    }
    flush();
    segments.push_back(BlankOf(Strings::ToInt(comment.substr(i + 1, end - i - 1)).value_or(0), food, phrases));
    i = end;
  }
  flush();
  return segments;
}

// ---- layout

static std::vector<std::string_view> LettersOf(std::string_view text) {
  std::vector<std::string_view> letters;
  for (size_t i = 0; i < text.size();) {
    // In UTF-8 the bytes that continue a letter have the form 10xxxxxx, so the loop takes them
    // along: the three bytes of "あ" stay together.
    size_t end = i + 1;
    while (end < text.size() && (text[end] & 0xC0) == 0x80) ++end;
    letters.push_back(text.substr(i, end - i));
    i = end;
  }
  return letters;
}

std::vector<CommentPiece> LayOutComment(const std::vector<CommentSegment>& segments, float width,
                                        const WidthOf& letters, const WidthOf& blank) {
  std::vector<CommentPiece> pieces;
  float x = 0;
  int line = 0;
  const auto breakLine = [&] {
    x = 0;
    ++line;
  };
  for (size_t i = 0; i < segments.size(); ++i) {
    if (segments[i].selectAreaNo != 0) {
      // The blank is as wide as its longest phrase needs, so a new choice does not move the text
      // around it.
      float widest = 0;
      for (const auto& option : segments[i].options) widest = std::max(widest, blank(option.select_comment));
      if (x > 0) x += space;
      // At width 300 and x 256, a blank of 100 goes to the next line. One that already starts a
      // line stays there, even if it is too wide.
      if (x > 0 && x + widest > width) breakLine();
      pieces.push_back({i, "", line, x, widest});
      x += widest + space;
      continue;
    }
    CommentPiece run{i, "", line, x, 0};
    const auto flush = [&] {
      if (!run.text.empty()) pieces.push_back(run);
      run = {i, "", line, x, 0};
    };
    for (const std::string_view letter : LettersOf(segments[i].text)) {
      const float size = letters(letter);
      if (letter == "\n" || (x > 0 && x + size > width)) {
        // The order matters: the finished run keeps the line and x it began with, while flush
        // starts the next run from the values that breakLine has just set.
        breakLine();
        flush();
      }
      if (letter == "\n") continue;
      run.text += letter;
      run.width += size;
      x += size;
    }
    flush();
  }
  return pieces;
}

// ---- the view

void StoryRallySageBookCommentView::SetComment(std::vector<CommentSegment> comment, OnSelect select) {
  segments = std::move(comment);
  onSelect = std::move(select);
  // Widths are measured with measureText but shown by the CommentText template, so the two need
  // matching text styles.
  const auto letters = [this](std::string_view text) { return measureText->PreferredSizeOf(text).x; };
  const auto blank = [&](std::string_view text) { return letters(text) + blankPadding; };
  const auto pieces = LayOutComment(segments, object.Size().x, letters, blank);
  const int lines = pieces.empty() ? 0 : pieces.back().line + 1;
  // Centres the lines vertically: two lines of 46 in a height of 184 start 46 below the top. A
  // comment taller than the view starts at its top edge.
  const float top = std::max(0.f, (object.Size().y - lineHeight * float(lines)) / 2);
  for (const CommentPiece& piece : pieces) {
    const float y = -top - lineHeight * float(piece.line);
    if (segments[piece.segment].selectAreaNo != 0) {
      AddBlank(piece, y);
      continue;
    }
    Object& run = Instantiate(TemplateNamed("StoryRally::CommentText"), &object);
    run.SetAnchoredPosition({piece.x, y});
    run.SetSize({piece.width + 2, lineHeight});
    run.Get<Text>()->SetText(piece.text);
  }
}

void StoryRallySageBookCommentView::AddBlank(const CommentPiece& piece, float top) {
  const CommentSegment& segment = segments[piece.segment];
  Object& box = Instantiate(TemplateNamed("StoryRally::CommentDropdown"), &object);
  // Moves the box down by (46 - 42) / 2 = 2, which centres it within the line.
  box.SetAnchoredPosition({piece.x, top - (lineHeight - blankHeight) / 2});
  box.SetSize({piece.width, blankHeight});
  auto& dropdown = *box.Get<RichTextDropdownExtension>();
  std::vector<std::string> phrases;
  for (const auto& option : segment.options) phrases.push_back(option.select_comment);
  dropdown.SetOptions(std::move(phrases));
  // The stored choice is set before the listener is added, so showing it does not report it as a
  // new one.
  dropdown.SetQuietly(segment.selectedIndex);
  const auto tap = [] { AudioManager::Instance()->PlaySe(CommonSE::tap); };
  dropdown.Init(tap, {});
  dropdown.SetOnItemClick(tap);
  dropdown.changed.Add(*this, [this, index = piece.segment](int chosen) {
    CommentSegment& changed = segments[index];
    changed.selectedIndex = chosen;
    onSelect(changed.selectAreaNo, changed.options.at(size_t(chosen)).comment_id);
  });
}

void StoryRallySageBookCommentView::Describe(Description& d) {
  d.Members<&StoryRallySageBookCommentView::measureText>();
}

}  // namespace StoryRally
