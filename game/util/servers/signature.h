// Signs requests for files on storage servers (AWS Signature Version 4).
#pragma once

#include "core/date_time.h"
#include "core/http.h"

struct StorageAccess {
  std::string keyId, key, region;
};

// Adds "Host", "X-Amz-Date" and "Authorization" to the headers of a GET request without a body.
HttpHeaders SignGet(std::string_view address, HttpHeaders headers, const StorageAccess& access, DateTime utcNow);
