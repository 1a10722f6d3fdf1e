/*
 * Makes the headers for downloads from the development servers: a fixed key for Develop, and for
 * others a signature from the credentials stored on this device. Signatures are made anew for each
 * address, as they contain the address and the current time.
 */
#include "util/servers/signing.h"

#include "core/crypto.h"
#include "util/debug.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"
#include "util/servers/signature.h"
#include "util/storage/credentials.h"

namespace SecurityUtil {

constexpr std::string_view AUTH_KEY = "x-auth-key";

HttpHeaders GetSecurityHeader(std::string_view uri) {
  HttpHeaders headers = Util::IsDev() ? GetCDNSecurityHeader() : GetS3SecurityHeader(uri);
  // Removed only after signing, for the signature covers it; the client has to send the same host
  // as in uri.
  headers.erase("Host");  // the HTTP client adds it to every request
  return headers;
}

HttpHeaders GetCDNSecurityHeader() { return {{std::string(AUTH_KEY), Util::BuildSetting("CDN_AUTH_DEV")}}; }
HttpHeaders GetTestWebViewCdnHeader() { return {{std::string(AUTH_KEY), Util::BuildSetting("CDN_AUTH_TEST")}}; }

HttpHeaders GetS3SecurityHeader(std::string_view uri) {
  if (const size_t query = uri.find('?'); query != uri.npos)
    Debug::LogFormat("url: {}\nqueryParameters: {}", uri, uri.substr(query + 1));
  const StorageAccess access{Util::LoadCredential("AWSAccessKey"), Util::LoadCredential("AWSSecretKey"),
                             "ap-northeast-1"};
  // Both go through SignGet and are signed along with the rest. The hash is that of an empty body,
  // as SignGet assumes.
  const HttpHeaders headers{{"x-amz-content-sha256", ToHex(Sha256(""))},
                            {"x-amz-security-token", Util::LoadCredential("AWSSessionToken")}};
  return SignGet(uri, headers, access, DateTime::UtcNow());
}

}  // namespace SecurityUtil
