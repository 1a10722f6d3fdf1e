/*
 * Decodes Base64 text and converts the bytes if they are a former stream.
 */
#include "util/stored_collections.h"

#include "util/former_stream.h"

namespace Util {

OrError<Bytes> FromStoredText(std::string_view text) {
  const OrError<Bytes> data = FromBase64(text);
  return data && IsFormerStream(*data) ? ReadFormerStream(*data) : data;
}

}  // namespace Util
