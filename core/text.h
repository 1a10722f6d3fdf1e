// Helpers for UTF-8 texts. Lengths and positions count 16-bit units, as the servers and the data do: a character
// beyond U+FFFF counts two.
#pragma once

#include <concepts>

namespace Strings {

size_t Length(std::string_view text);

// At most count units from position start on; a character that would be cut in half is left out.
std::string Cut(std::string_view text, size_t start, size_t count = std::string::npos);

// Walks a text by character: for (std::string_view character : Strings::Characters(text)). An invalid byte counts as a
// character of its own.
class Characters {
 public:
  explicit Characters(std::string_view text) : text_(text) {}
  template <std::same_as<std::string> Temporary>
  explicit Characters(Temporary&&) = delete;

  class Iterator {
   public:
    explicit Iterator(std::string_view rest);
    std::string_view operator*() const { return rest_.substr(0, size_); }
    Iterator& operator++() { return *this = Iterator(rest_.substr(size_)); }
    bool operator==(std::default_sentinel_t) const { return rest_.empty(); }

   private:
    std::string_view rest_;
    size_t size_;
  };
  Iterator begin() const { return Iterator(text_); }
  std::default_sentinel_t end() const { return {}; }

 private:
  std::string_view text_;
};

char32_t CodeOf(std::string_view character);  // U+FFFD for an invalid byte

// The parts between separators, empty ones too: one more than there are separators.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator);
template <std::same_as<std::string> Temporary>
void Split(Temporary&&, std::string_view) = delete;  // the parts would point into a text that is gone

std::string Trim(std::string_view text);  // without spaces at both ends, full-width ones included
std::string Replace(std::string_view text, std::string_view from, std::string_view to);
std::string Lower(std::string_view text);  // character by character, in every script

// These return nothing unless the whole text is a value. A sign and spaces around it are allowed.
std::optional<int> ToInt(std::string_view text);
std::optional<int64_t> ToLong(std::string_view text);
std::optional<float> ToFloat(std::string_view text);  // "1,234.5" and "1e3" too
std::optional<bool> ToBool(std::string_view text);    // "true" or "false" in any letter case

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

}  // namespace Strings
