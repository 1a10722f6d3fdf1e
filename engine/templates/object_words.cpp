/*
 * Sorts the words of a template line into the members of ObjectWords, by quotes, first characters
 * and order. The results are views into the line's own strings, so the line has to outlive them.
 */
#include "engine/templates/object_words.h"

#include "engine/field_value.h"

static ObjectWords::Pair SplitAtEquals(std::string_view word) {
  const size_t equals = word.find('=');
  if (equals == word.npos || equals == 0) throw BadValue("NAME=VALUE is missing in " + std::string(word));
  return {word.substr(0, equals), word.substr(equals + 1)};
}

ObjectWords::ObjectWords(const TemplateLine& line, size_t skip, bool isTall) {
  const auto& words = line.words;
  for (size_t i = skip; i < words.size(); ++i) {
    if (words[i].quoted) {
      text = words[i].text;
    } else if (words[i].text != "->") {
      Add(words[i].text, isTall);
    } else {
      // The word after the arrow is taken as it is, even when quoted, and never reaches Add.
      if (++i == words.size()) throw BadValue("-> leads to no field");
      fields.push_back(words[i].text);
    }
  }
}

void ObjectWords::Add(std::string_view word, bool isTall) {
  constexpr std::string_view onTall = "?tall=";
  if (word.starts_with(onTall)) {
    // The rest is sorted like a word of its own: "?tall=300x40" adds "300x40" to `place`.
    if (isTall) Add(word.substr(onTall.size()), isTall);
  } else if (word.starts_with('!')) {
    events.push_back(SplitAtEquals(word.substr(1)));
  } else if (word.find_first_of("@-.0123456789") == 0) {
    place.push_back(word);
  } else if (word.contains('=')) {
    settings.push_back(SplitAtEquals(word));
  } else if (word == "$text") {
    text = word;
  } else if (kind.empty()) {
    kind = word;
  } else {
    picture = word;
  }
}
