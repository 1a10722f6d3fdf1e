// The words of a template's line about an object or component, sorted by their meaning.
#pragma once

#include "engine/templates/template_file.h"

struct ObjectWords {
  using Pair = std::pair<std::string_view, std::string_view>;

  std::string_view kind;                    // btn.blue, use:ShopRow, or the class of a component
  std::optional<std::string_view> text;     // "閉じる"
  std::optional<std::string_view> picture;  // coin
  std::vector<std::string_view> place;      // @tl 20,-10 300x40
  std::vector<Pair> settings;               // colour=white
  std::vector<Pair> events;                 // !click=Close
  std::vector<std::string_view> fields;     // -> closeButton

  // Sorts the words of a line, except for the first `skip`. Words that begin with "?tall=" only count on tall screens.
  ObjectWords(const TemplateLine& line, size_t skip, bool isTall);

 private:
  void Add(std::string_view word, bool isTall);
};
