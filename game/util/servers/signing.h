// The headers that the development servers require for each file or page. The product's servers require none.
#pragma once

#include "core/http.h"

namespace SecurityUtil {

HttpHeaders GetSecurityHeader(std::string_view uri);  // for a file or page, by the chosen server
HttpHeaders GetCDNSecurityHeader();
HttpHeaders GetTestWebViewCdnHeader();  // for the pages of the test servers
HttpHeaders GetS3SecurityHeader(std::string_view uri);

}  // namespace SecurityUtil
