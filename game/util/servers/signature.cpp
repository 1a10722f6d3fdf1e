/*
 * Builds the signature of a GET request in three steps: the request is brought into a canonical
 * form, its hash is put into a text together with time and scope, and that text is signed with a
 * key derived from the secret one. The server repeats these steps, so a difference of one byte in
 * escaping, order or line breaks makes it refuse the request.
 */
#include "util/servers/signature.h"

#include <map>

#include "core/crypto.h"
#include "core/text.h"

// Splits the text at the first separator, which is dropped. Without a separator the second half is empty.
static std::pair<std::string_view, std::string_view> Cut(std::string_view text, char separator) {
  const size_t middle = text.find(separator);
  return middle == text.npos ? std::pair(text, std::string_view())
                             : std::pair(text.substr(0, middle), text.substr(middle + 1));
}

// Addresses may be escaped in several ways, but the signature requires one.
static std::string EscapeAnew(std::string_view part) { return Http::Escape(Http::Unescape(part)); }

static std::string CanonicalPath(std::string_view path) {
  std::string canonical;
  // The parts are escaped one by one, which keeps the slashes between them. SignGet cuts off the
  // first slash, and the loop puts it back: "a/b" becomes "/a/b".
  for (const std::string_view part : Strings::Split(path, "/")) canonical += "/" + EscapeAnew(part);
  return canonical;
}

static std::string CanonicalQuery(std::string_view query) {
  std::vector<std::pair<std::string, std::string>> parts;
  // A name without "=" gets an empty value, and a part without a name is dropped: "b=2&a" becomes
  // "a=&b=2".
  for (const std::string_view part : Strings::Split(query, "&"))
    if (const auto [name, value] = Cut(part, '='); !name.empty())
      parts.emplace_back(EscapeAnew(name), EscapeAnew(value));
  // The signature wants the order of the escaped names, so sorting comes after escaping.
  std::ranges::sort(parts);
  std::string canonical;
  for (const auto& [name, value] : parts) canonical += (canonical.empty() ? "" : "&") + name + "=" + value;
  return canonical;
}

HttpHeaders SignGet(std::string_view address, HttpHeaders headers, const StorageAccess& access, DateTime utcNow) {
  // The address must contain "://", since the host is taken to begin three characters after it.
  const auto [place, query] = Cut(address.substr(address.find("://") + 3), '?');
  const auto [host, path] = Cut(place, '/');
  const std::string time = utcNow.ToText("yyyyMMdd'T'HHmmss'Z'"), day = time.substr(0, 8);
  headers["Host"] = host;
  headers["X-Amz-Date"] = time;

  std::map<std::string, std::string> sorted;
  // The map sorts the names in lower case; lines and names are both made from it and so agree in
  // their order.
  for (const auto& [name, value] : headers) sorted[Strings::Lower(name)] = Strings::Trim(value);
  std::string lines, names;
  for (const auto& [name, value] : sorted) {
    lines += fmt::format("{}:{}\n", name, value);
    names += (names.empty() ? "" : ";") + name;
  }
  // Each header line ends with a line break of its own, which together with the one in the pattern
  // gives the required empty line. The last field is the hash of the empty body.
  const std::string request = fmt::format("GET\n{}\n{}\n{}\n{}\n{}", CanonicalPath(path), CanonicalQuery(query), lines,
                                          names, ToHex(Sha256("")));

  const std::string scope = fmt::format("{}/{}/s3/aws4_request", day, access.region);
  const std::string toSign = fmt::format("AWS4-HMAC-SHA256\n{}\n{}\n{}", time, scope, ToHex(Sha256(request)));
  Bytes key = "AWS4" + access.key;
  // Each result is the key for the next step, which ties the signature to this day, region and
  // service.
  for (const std::string_view part : std::initializer_list<std::string_view>{day, access.region, "s3", "aws4_request"})
    key = HmacSha256(key, part);
  // Added after signing, because the signature can't cover itself.
  headers["Authorization"] = fmt::format("AWS4-HMAC-SHA256 Credential={}/{},SignedHeaders={},Signature={}",
                                         access.keyId, scope, names, ToHex(HmacSha256(key, toSign)));
  return headers;
}
