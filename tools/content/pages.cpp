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

namespace Content {

namespace {

std::string MarkPhrases(std::string_view text) {
  constexpr float mostHarm = 0.3f;  // a line that begins with a phrase
  std::u32string letters;
  for (const std::string_view character : Strings::Characters(text)) letters += Strings::CodeOf(character);
  const std::vector<char> breaks = FindBreaks(letters);
  std::string marked;
  size_t i = 0;
  for (const std::string_view character : Strings::Characters(text)) {
    if (i > 0 && breaks[i - 1] == LINEBREAK_ALLOWBREAK && HarmOfBreak(letters, i) <= mostHarm) marked += "<wbr>";
    marked += character;
    ++i;
  }
  return marked;
}

constexpr std::string_view plain[] = {"script", "style", "title", "textarea", "option"};  // not read as a text

// Tags stay as they are, and so does what isn't read as a text.
Bytes MarkPage(std::string_view page) {
  Bytes marked;
  while (!page.empty()) {
    const size_t tag = std::min(page.find('<'), page.size());
    marked += MarkPhrases(page.substr(0, tag));
    page.remove_prefix(tag);
    size_t end = std::min(page.find('>'), page.size() - 1) + 1;
    for (const std::string_view name : plain)
      if (page.substr(0, end).starts_with(fmt::format("<{}", name)))
        end = std::min(page.find(fmt::format("</{}>", name)), page.size());
    marked += page.substr(0, end);
    page.remove_prefix(end);
  }
  return marked;
}

void Tell(const std::filesystem::path& page, std::string_view before, std::string_view fault) {
  Log::Error("{}: line {}: {}", page.string(), std::ranges::count(before, '\n') + 1, fault);
}

// Logs each picture, style or page that this one names, but that the folder lacks.
void CheckLinks(const std::filesystem::path& page, const std::string& text) {
  static const std::regex link(R"rule(\b(?:src|href)="([^":?#]+)["?#])rule");
  for (std::sregex_iterator found(text.begin(), text.end(), link), end; found != end; ++found)
    if (const std::string name = (*found)[1]; !std::filesystem::exists(page.parent_path() / name))
      Tell(page, std::string_view(text).substr(0, size_t(found->position())), fmt::format("there is no {}", name));
}

// Logs the first tag that nothing ends, such as both of "<h2>Rain<h2>".
void CheckTags(const std::filesystem::path& page, std::string_view text) {
  constexpr std::string_view endingByThemselves[] = {"area", "body",   "br",   "caption", "col",   "dd",    "dt",
                                                     "head", "hr",     "html", "img",     "input", "li",    "link",
                                                     "meta", "option", "p",    "rp",      "rt",    "td",    "source",
                                                     "th",   "tbody",  "tr",   "thead",   "tfoot", "track", "wbr"};
  std::vector<std::string_view> open;  // each from its name on, to the end of the page
  const auto nameOf = [](std::string_view tag) { return tag.substr(0, tag.find_first_of(" \n/>")); };
  const auto tellUnended = [&](std::string_view tag) {
    Tell(page, text.substr(0, text.size() - tag.size()), fmt::format("<{0}> lacks its </{0}>", nameOf(tag)));
  };
  for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at + 1)) {
    const std::string_view tag = text.substr(at + 1), whole = tag.substr(0, tag.find('>'));
    const bool isEnd = tag.starts_with('/'), isStart = std::isalpha(uint8_t(tag[0]));
    if ((isStart || isEnd) && whole.contains('<')) return Tell(page, text.substr(0, at), "a tag lacks its >");
    const std::string_view name = nameOf(tag.substr(isEnd));
    if (Contains(endingByThemselves, name)) continue;
    if (isEnd) {
      if (open.empty()) return Tell(page, text.substr(0, at), fmt::format("</{}> ends nothing", name));
      if (nameOf(open.back()) != name) return tellUnended(open.back());
      open.pop_back();
    } else if (tag.starts_with("!--")) {
      at = std::min(text.find("-->", at), text.size());
    } else if (Contains(plain, name)) {
      at = std::min(text.find(fmt::format("</{}>", name), at), text.size());
    } else if (isStart && !whole.ends_with('/')) {
      open.push_back(tag);
    }
  }
  if (!open.empty()) tellUnended(open.back());
}

const Step pages([](Catalogue& catalogue) {
  const std::filesystem::path folder = catalogue.sources / "html";
  const Bytes rules = Files::Read(catalogue.sources.parent_path() / "engine/text/phrases.cpp").value_or("");
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    const OrError<Bytes> file = Files::Read(entry.path());
    const bool isPage = entry.path().extension() == ".html";
    if (isPage && file) CheckLinks(entry.path(), *file), CheckTags(entry.path(), Strings::Lower(*file));
    catalogue.AddFile(
        "network/HTML/" + Strings::Replace(entry.path().lexically_relative(folder).string(), ".gen.", "."),
        file.value_or("") + (isPage ? rules : ""),
        [file, isPage]() -> OrError<Bytes> { return file && isPage ? MarkPage(*file) : file; });
  }
});

}  // namespace

}  // namespace Content
