/*
 * Unpacks a package on a thread once there is room for it, and writes the result to a file.
 */
#include "resources/assets/unpacker.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "resources/assets/at_end.h"
#include "resources/assets/on_thread.h"

namespace Manager {

Task<OrError<Unpacker::Package>> Unpacker::Unpack(std::shared_ptr<const Bytes> packed, std::string path) {
  constexpr int smallDevice = 4096;
  constexpr size_t largePackage = 1 << 20;
  // On a device with 4096 MB, a package of 2 MiB counts as large and one of 1000 KiB doesn't.
  const bool isLarge = deviceMegabytes_ <= smallDevice && packed->size() >= largePackage;
  while (!HasRoomFor(isLarge)) co_await NextFrame();

  // Nothing suspends between the check for room and this count, so no other waiting task can take
  // the same place.
  ++running_;
  isLargeRunning_ |= isLarge;
  const AtEnd free([&] {
    --running_;
    if (isLarge) isLargeRunning_ = false;
  });
  co_return co_await OnThread([&packed, &path]() -> OrError<Package> {
    OrError<Bytes> data = Lzma::Unpack(*packed);
    if (!data) return std::unexpected(data.error());
    const bool isWritten = Files::Write(path, *data).has_value();
    return Package{std::move(*data), isWritten};
  });
}

}  // namespace Manager
