/*
 * Pairs a view with an owner of unspecified type, so that bytes in memory and a mapped file are
 * held alike; the last copy frees or unmaps them.
 */
#include "core/shared_bytes.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstring>

SharedBytes::SharedBytes(Bytes bytes) {
  const auto shared = std::make_shared<const Bytes>(std::move(bytes));
  // Views the shared bytes, since the parameter ends with the constructor.
  view_ = *shared;
  owner_ = shared;
}

OrError<SharedBytes> SharedBytes::Map(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat status;
  const bool isKnown = file >= 0 && fstat(file, &status) == 0;
  const size_t size = isKnown ? size_t(status.st_size) : 0;
  // mmap refuses a length of 0, so an empty file isn't mapped and gives an empty object.
  void* const start = size > 0 ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : nullptr;
  // Saved first, because close may change errno. The mapping outlasts the closed file.
  const int reason = errno;
  if (file >= 0) close(file);
  if (!isKnown || start == MAP_FAILED) return std::unexpected(fmt::format("{}: {}", path, std::strerror(reason)));
  if (size == 0) return SharedBytes();
  return SharedBytes({start, [size](const void* mapped) { munmap(const_cast<void*>(mapped), size); }},
                     {static_cast<const char*>(start), size});
}
