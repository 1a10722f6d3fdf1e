/*
 * Reads and writes asset packages and pictures as MessagePack. What is read holds views into its
 * input instead of copies, so a Package keeps its file beside its entries, while the caller of
 * ReadPicture must keep the data alive. ReadPicture checks sizes, scale and sprites before it
 * hands a picture on.
 */
#include "core/formats/package.h"

#include <fmt/core.h>

OrError<Package> Package::Open(SharedBytes file) {
  // The file moves into the package first, so that the entries view bytes which the package itself
  // holds.
  Package package;
  package.file_ = std::move(file);
  auto entries = MessagePack::Unpack<std::vector<PackageEntry>>(package.file_.View());
  if (!entries) return std::unexpected(entries.error());
  package.entries_ = std::move(*entries);
  return package;
}

Bytes WritePackage(const std::vector<PackageEntry>& entries) { return MessagePack::Pack(entries); }

namespace {

constexpr uint32_t largestSide = 8192, bytesPerPixel = 4;

bool IsInside(const PictureSprite& sprite, const Picture& picture) {
  // Adds in 64 bits: in 32, a start of 4294967295 and a length of 2 would wrap to 1 and seem to
  // fit.
  const auto fits = [](uint64_t start, uint64_t length, uint64_t whole) { return start + length <= whole; };
  return fits(sprite.x, sprite.width, picture.width) && fits(sprite.y, sprite.height, picture.height) &&
         fits(sprite.left, sprite.right, sprite.width) && fits(sprite.bottom, sprite.top, sprite.height);
}

}  // namespace

OrError<Picture> ReadPicture(std::string_view data) {
  OrError<Picture> picture = MessagePack::Unpack<Picture>(data);
  if (!picture) return picture;
  if (std::max(picture->width, picture->height) > largestSide ||
      (!picture->isWebp && picture->pixels.data.size() != size_t(picture->width) * picture->height * bytesPerPixel))
    return std::unexpected(
        fmt::format("{} bytes for a picture of {} x {}", picture->pixels.data.size(), picture->width, picture->height));
  // Written as a negation so that NaN is refused along with 0 and negative scales.
  if (!(picture->pixelsPerUnit > 0)) return std::unexpected("a picture without a scale");
  for (const PictureSprite& sprite : picture->sprites)
    if (!IsInside(sprite, *picture)) return std::unexpected(fmt::format("sprite {} lies outside", sprite.name));
  return picture;
}

Bytes WritePicture(const Picture& picture) { return MessagePack::Pack(picture); }
