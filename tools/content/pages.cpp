#include "tools/content/pages.h"

#include <linebreak.h>

#include <regex>

#include "core/text.h"
#include "engine/text/phrases.h"

namespace Content {

// A piece of text without tags.
static std::string WithMarks(std::string_view text) {
  std::u32string letters;
  for (std::string_view character : Strings::Characters(text)) letters += Strings::CodeOf(character);
  const std::vector<char> breaks = FindBreaks(letters);
  std::string marked;
  size_t i = 0;
  for (std::string_view character : Strings::Characters(text)) {
    const bool mayBegin = i > 0 && breaks[i - 1] == LINEBREAK_ALLOWBREAK && letters[i - 1] != ' ';
    if (mayBegin && HarmOfBreak(letters, i) <= goodBreak) marked += "<wbr>";
    marked += character;
    ++i;
  }
  return marked;
}

Bytes MarkPhrases(std::string_view page) {
  static const std::regex runningText("<(/?)(p|li|dd|label)( [^]*)?>");
  std::string marked;
  bool isRunningText = false;
  for (size_t begin = 0, tagBegin, tagEnd; begin < page.size(); begin = tagEnd) {
    tagBegin = std::min(page.find('<', begin), page.size());
    tagEnd = page.find('>', tagBegin) < page.size() ? page.find('>', tagBegin) + 1 : page.size();
    const std::string_view text = page.substr(begin, tagBegin - begin);
    marked += isRunningText ? WithMarks(text) : std::string(text);
    const std::string tag(page.substr(tagBegin, tagEnd - tagBegin));
    marked += tag;
    if (std::smatch match; std::regex_match(tag, match, runningText)) isRunningText = !match[1].length();
  }
  return marked;
}

}  // namespace Content
