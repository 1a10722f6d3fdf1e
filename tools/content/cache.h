// Built files, kept by a fingerprint of what they were made of. All work trees of a machine share them, as they share
// the compiler's cache.
#pragma once

#include <filesystem>

#include "core/formats/bytes.h"

namespace Content {

std::filesystem::path SharedCacheFolder();  // $CONTENT_CACHE, else client-content among the user's caches

class Cache {
 public:
  explicit Cache(std::filesystem::path folder);  // an empty path: nothing is kept

  // Returns the kept file of this fingerprint, or makes and keeps it. Threads and processes that want the same file
  // wait for the first of them.
  OrError<Bytes> Get(int64_t origin, const std::function<OrError<Bytes>()>& make) const;

  void Trim() const;  // removes the files that were used longest ago, down to a gigabyte

 private:
  std::filesystem::path folder_;
};

}  // namespace Content
