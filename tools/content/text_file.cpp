/*
 * Strips the byte order mark and carriage returns from a text, given directly or read from a file.
 */
#include "tools/content/text_file.h"

#include "core/files.h"
#include "core/text.h"

namespace Content {

std::string AsText(std::string_view text) {
  constexpr std::string_view byteOrderMark = "\uFEFF";
  if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
  // Takes out each "\r", even one in the middle of a line.
  return Strings::Replace(text, "\r", "");
}

std::string ReadText(const std::filesystem::path& file) { return AsText(Files::Read(file).value_or("")); }

bool IsHidden(const std::filesystem::path& file) { return file.filename().string().starts_with('.'); }

}  // namespace Content
