// The headers that the development servers require for each file or page. The product's servers require none.
#pragma once

#include "core/http.h"

namespace SecurityUtil {

HttpHeaders GetSecurityHeader(std::string_view uri);    // the headers for a file or page on the chosen server
HttpHeaders GetCDNSecurityHeader();                     // the headers for any file of the server Develop
HttpHeaders GetTestWebViewCdnHeader();                  // the headers for pages of the test servers
HttpHeaders GetS3SecurityHeader(std::string_view uri);  // the signature for a file on other development servers

}  // namespace SecurityUtil
