// The web pages that the game shows. Browsers break Japanese anywhere; so the pages get a <wbr> wherever a line ends
// well, and content/html/style.css forbids all other breaks.
#include <linebreak.h>

#include <regex>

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

// Tags stay as they are, and so does what isn't read as a text.
Bytes MarkPage(std::string_view page) {
  constexpr std::string_view plain[] = {"script", "style", "title", "textarea", "option"};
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

// Logs each picture, style or page that this one names, but that the folder lacks.
void CheckLinks(const std::filesystem::path& page) {
  static const std::regex link(R"rule(\b(?:src|href)="([^":?#]+)["?#])rule");
  const std::string text = Files::Read(page).value_or("");
  for (std::sregex_iterator found(text.begin(), text.end(), link), end; found != end; ++found)
    if (const std::string name = (*found)[1]; !std::filesystem::exists(page.parent_path() / name))
      Log::Error("{}: line {}: there is no {}", page.string(),
                 std::count(text.begin(), text.begin() + found->position(), '\n') + 1, name);
}

const Step pages([](Catalogue& catalogue) {
  const std::filesystem::path folder = catalogue.sources / "html";
  const Bytes rules = Files::Read(catalogue.sources.parent_path() / "engine/text/phrases.cpp").value_or("");
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    const OrError<Bytes> file = Files::Read(entry.path());
    const bool isPage = entry.path().extension() == ".html";
    if (isPage) CheckLinks(entry.path());
    catalogue.AddFile(
        "network/HTML/" + Strings::Replace(entry.path().lexically_relative(folder).string(), ".gen.", "."),
        file.value_or("") + (isPage ? rules : ""),
        [file, isPage]() -> OrError<Bytes> { return file && isPage ? MarkPage(*file) : file; });
  }
});

}  // namespace

}  // namespace Content
