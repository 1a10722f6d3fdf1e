/*
 * Decodes stored texts, and searches and extends the lists that are kept as one text with "#"
 * between entries.
 */
#include "util/storage/stored_collections.h"

#include "core/contains.h"
#include "core/text.h"
#include "util/storage/former_stream.h"

namespace Util {

OrError<Bytes> FromStoredText(std::string_view text) {
  const OrError<Bytes> data = FromBase64(text);
  return data && IsFormerStream(*data) ? ReadFormerStream(*data) : data;
}

}  // namespace Util

bool Util::IsListedIn(std::string_view key, std::string_view entry) {
  const std::string listed = LoadString(key);
  // Compares whole entries: "3" is not found in "13#5".
  return Contains(Strings::Split(listed, "#"), entry);
}

void Util::AddToListed(std::string_view key, std::string_view entry) {
  const std::string listed = LoadString(key);
  // "3#5" and "8" give "3#5#8"; a first entry gets no "#".
  SaveString(key, (listed.empty() ? "" : listed + "#").append(entry));
}
