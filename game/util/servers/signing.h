// What the development servers want to see with each request for a file or page. The product's ask for nothing.
#pragma once

#include "core/http.h"

namespace SecurityUtil {

HttpHeaders GetSecurityHeader(std::string_view uri);
HttpHeaders GetCDNSecurityHeader();
HttpHeaders GetTestWebViewCdnHeader();  // for the pages of the test servers
HttpHeaders GetS3SecurityHeader(std::string_view uri);

}  // namespace SecurityUtil
