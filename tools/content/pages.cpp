// The web pages that the game shows. Browsers break Japanese anywhere; so the pages get a <wbr> wherever a line ends
// well, and content/html/style.css forbids all other breaks.
#include <linebreak.h>

#include <regex>

#include "core/contains.h"
#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "engine/text/phrases.h"
#include "tools/content/catalogue.h"
#include "tools/content/text_file.h"

namespace Content {

namespace {

// Goes through the text twice by the same characters, so that index i means the same letter in
// `letters`, in `breaks` and in the output. Two judges must agree on each mark: the line breaking
// rules of the library, and HarmOfBreak, which knows phrases.
std::string MarkPhrases(std::string_view text) {
  constexpr float mostHarm = 0.3f;  // a line that begins with a phrase
  std::u32string letters;
  for (const std::string_view character : Strings::Characters(text)) letters += Strings::CodeOf(character);
  const std::vector<char> breaks = FindBreaks(letters);
  std::string marked;
  size_t i = 0;
  for (const std::string_view character : Strings::Characters(text)) {
    // An entry of `breaks` tells of the place behind its letter, so the one for a break before
    // letter i is i - 1. The first letter has none before it. A forced break, as after a newline,
    // has another value and gets no mark.
    if (i > 0 && breaks[i - 1] == LINEBREAK_ALLOWBREAK && HarmOfBreak(letters, i) <= mostHarm) marked += "<wbr>";
    marked += character;
    ++i;
  }
  return marked;
}

// A tag, or what stands between two.
struct Piece {
  enum Kind { Text, Start, End, Other };
  std::string_view whole;
  Kind kind;
  std::string name;  // of a tag, in small letters
};

// Needs a page that isn't empty. What lacks its end reaches to the end of the page. The std::min
// in `upTo` matters: npos + 1 would wrap to 0, and the empty piece would keep PiecesOf in its loop
// forever.
Piece FirstPiece(std::string_view page) {
  const auto upTo = [&](std::string_view end) {
    return page.substr(0, std::min(page.find(end), page.size()) + end.size());
  };
  if (page.starts_with("<!")) return {upTo(page.starts_with("<!--") ? "-->" : ">"), Piece::Other};
  const bool isEnd = page.starts_with("</");
  const std::string_view tag = page.substr(std::min<size_t>(1 + isEnd, page.size()));
  // A "<" without a letter behind it is text. The search for the next one starts at 1, so a piece
  // has at least one character: "a < b<br>" gives "a ", "< b" and "<br>".
  if (page[0] != '<' || tag.empty() || !std::isalpha(uint8_t(tag[0])))
    return {page.substr(0, page.find('<', 1)), Piece::Text};
  return {upTo(">"), isEnd ? Piece::End : Piece::Start, Strings::Lower(tag.substr(0, tag.find_first_of(" \t\r\n/>")))};
}

// The pieces, joined in order, are the page again, byte for byte. They are views into it, so its
// text must outlive them.
std::vector<Piece> PiecesOf(std::string_view page) {
  constexpr std::string_view withoutTags[] = {"script", "style", "title", "textarea"};
  std::vector<Piece> pieces;
  const auto add = [&](Piece piece) {
    page.remove_prefix(piece.whole.size());
    pieces.push_back(std::move(piece));
  };
  while (!page.empty()) {
    add(FirstPiece(page));
    // What stands in these elements is no markup: a "<" in a script begins no tag, and a <wbr>
    // there would be shown or break the code. So all of it becomes one piece of kind Other.
    if (pieces.back().kind != Piece::Start || !Contains(withoutTags, pieces.back().name)) continue;
    // A copy, since adding the next piece may move the one that holds the name. The end tag is
    // found in any case and stays in `page` for the next round; without one, the rest of the page
    // is taken.
    const std::string end = "</" + pieces.back().name;
    size_t at = page.find("</");
    while (at < page.size() && Strings::Lower(page.substr(at, end.size())) != end) at = page.find("</", at + 1);
    add({page.substr(0, at), Piece::Other});
  }
  return pieces;
}

// Only text gets marks; tags, comments and scripts are copied as they are. `isOption` is set anew
// by each piece, so it holds just for the piece right behind an option's tag.
Bytes MarkPage(std::string_view page) {
  Bytes marked;
  bool isOption = false;  // it stands in one line
  for (const Piece& piece : PiecesOf(page)) {
    marked += piece.kind == Piece::Text && !isOption ? MarkPhrases(piece.whole) : piece.whole;
    isOption = piece.name == "option";
  }
  return marked;
}

void Tell(const std::filesystem::path& page, std::string_view before, std::string_view fault) {
  Log::Error("{}: line {}: {}", page.string(), std::ranges::count(before, '\n') + 1, fault);
}

// Logs each picture, style or page that this one names, but that the folder lacks.
void CheckLinks(const std::filesystem::path& page, const std::string& text) {
  // A name ends at a quote, "?" or "#", so "a.html#top" asks for a.html. With a colon in it, as in
  // "https:", nothing matches, and neither does a bare "#top".
  static const std::regex link(R"rule(\b(?:src|href)="([^":?#]+)["?#])rule");
  for (std::sregex_iterator found(text.begin(), text.end(), link), end; found != end; ++found)
    if (const std::string name = (*found)[1]; !std::filesystem::exists(page.parent_path() / name))
      Tell(page, std::string_view(text).substr(0, size_t(found->position())), fmt::format("there is no {}", name));
}

// Logs the first tag that nothing ends, such as both of "<h2>Rain<h2>", or that ends nothing.
void CheckTags(const std::filesystem::path& page, std::string_view text) {
  // HTML lets these go without an end tag. Their start and end tags are both skipped, so they
  // never come into `open`.
  constexpr std::string_view endingByThemselves[] = {
      "area", "base",   "body",  "br",    "caption", "col",  "colgroup", "dd",       "dt",     "embed", "head",
      "hr",   "html",   "img",   "input", "li",      "link", "meta",     "optgroup", "option", "p",     "rp",
      "rt",   "source", "tbody", "td",    "tfoot",   "th",   "thead",    "tr",       "track",  "wbr"};
  const auto tell = [&](const Piece& piece, std::string_view fault) {
    // The distance of the pointers is the tag's place in the page. This works only because the
    // pieces are views into `text` itself.
    Tell(page, text.substr(0, size_t(piece.whole.data() - text.data())), fault);
  };
  std::vector<Piece> open;
  const auto isOpen = [&](std::string_view name) { return std::ranges::count(open, name, &Piece::name) > 0; };
  for (const Piece& piece : PiecesOf(text)) {
    if (piece.name.empty()) continue;
    // Without its ">", a tag swallows the next one: "<b <i>" is a single piece with a second "<"
    // in it.
    if (!piece.whole.ends_with('>') || piece.whole.substr(1).contains('<')) return tell(piece, "a tag lacks its >");
    if (Contains(endingByThemselves, piece.name)) continue;
    if (piece.kind == Piece::Start) {
      if (!isOpen("svg") || !piece.whole.ends_with("/>")) open.push_back(piece);  // "/>" ends only parts of a drawing
    } else if (!isOpen(piece.name)) {
      return tell(piece, fmt::format("</{}> ends nothing", piece.name));
    } else if (open.back().name != piece.name) {
      // The end belongs to a tag further out, so the innermost open one lacks its own. The line
      // after the loop tells that: for "<b><i></b>" it names <i>.
      break;
    } else {
      open.pop_back();
    }
  }
  if (!open.empty()) tell(open.back(), fmt::format("<{0}> lacks its </{0}>", open.back().name));
}

const Step pages([](Catalogue& catalogue) {
  const std::filesystem::path folder = catalogue.sources / "html";
  const Bytes rules = Files::Read(catalogue.sources.parent_path() / "engine/text/phrases.cpp").value_or("");
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file() || IsHidden(entry)) continue;
    // A file that can't be read isn't checked; its error is handed on by the function given to
    // AddFile.
    const OrError<Bytes> file = Files::Read(entry.path());
    const bool isPage = entry.path().extension() == ".html";
    if (isPage && file) CheckLinks(entry.path(), *file), CheckTags(entry.path(), *file);
    // The second argument also holds the code of phrases.cpp for a page, though the page made from
    // it doesn't, so it changes with the rules for breaks. A ".gen." in a name is dropped:
    // "a.gen.css" becomes "a.css".
    catalogue.AddFile(
        "network/HTML/" + Strings::Replace(entry.path().lexically_relative(folder).string(), ".gen.", "."),
        file.value_or("") + (isPage ? rules : ""),
        [file, isPage]() -> OrError<Bytes> { return file && isPage ? MarkPage(*file) : file; });
  }
});

}  // namespace

}  // namespace Content
