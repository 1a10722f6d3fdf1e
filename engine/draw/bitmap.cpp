/*
 * Packs colours into 32 bits, gives access to a picture's pixels and turns pictures into PNG files
 * and back with libpng. Get, Set and PNG files deal in plain colours, the stored pixels in colours
 * multiplied by alpha; Multiplied and Divided convert between the two. PNG rows go downwards, so
 * reading and writing also flip them.
 */
#include "engine/draw/bitmap.h"

#include <png.h>

constexpr int largestSide = 4096;

uint32_t PackColour(Colour colour) {
  // Adding 0.5 rounds to the nearest step: 0.5 becomes 127.5 + 0.5 = 128.
  const auto part = [](float value) { return uint32_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
  return part(colour.r) | part(colour.g) << 8 | part(colour.b) << 16 | part(colour.a) << 24;
}

Colour UnpackColour(uint32_t packed) {
  const auto part = [&](int shift) { return float(packed >> shift & 0xff) / 255; };
  return {part(0), part(8), part(16), part(24)};
}

static uint32_t Multiplied(Colour colour) {
  return PackColour({colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a});
}

static Colour Divided(uint32_t pixel) {
  const Colour colour = UnpackColour(pixel);
  // A clear pixel has lost its colour, and a division by 0 must be avoided.
  if (colour.a == 0) return {0, 0, 0, 0};
  return {colour.r / colour.a, colour.g / colour.a, colour.b / colour.a, colour.a};
}

Bitmap::Bitmap(int width, int height, Colour fill)
    : width_(width), height_(height), pixels_(size_t(width) * height, Multiplied(fill)) {}

Colour Bitmap::Get(int x, int y) const {
  return Contains(x, y) ? Divided(pixels_[size_t(y) * width_ + x]) : Colour{0, 0, 0, 0};
}

void Bitmap::Set(int x, int y, Colour colour) {
  if (Contains(x, y)) pixels_[size_t(y) * width_ + x] = Multiplied(colour);
}

// ---- PNG

static png_image NewImage() {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  return image;
}

std::expected<Bitmap, std::string> ReadPng(std::string_view file) {
  png_image image = NewImage();
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return std::unexpected(image.message);
  // Checked before the bitmap is allocated, because the size comes from the file.
  if (image.width > largestSide || image.height > largestSide) {
    // Needed on this way out, as png_image_finish_read won't run and free it.
    png_image_free(&image);
    return std::unexpected("larger than a picture may be");
  }
  image.format = PNG_FORMAT_RGBA;
  image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;  // drawing programs write no gamma into those with 16 bits
  Bitmap bitmap(int(image.width), int(image.height));
  // A negative row length in bytes makes libpng fill the memory from the last row to the first:
  // -400 for 100 pixels.
  const int upwards = -int(image.width * 4);
  if (!png_image_finish_read(&image, nullptr, bitmap.Pixels(), upwards, nullptr)) return std::unexpected(image.message);
  // Opaque pixels are the same in both forms.
  for (uint32_t& pixel : std::span(bitmap.Pixels(), size_t(bitmap.Width()) * bitmap.Height()))
    if (pixel >> 24 != 0xff) pixel = Multiplied(UnpackColour(pixel));
  return bitmap;
}

std::string WritePng(const Bitmap& bitmap) {
  std::vector<uint32_t> pixels(bitmap.Pixels(), bitmap.Pixels() + size_t(bitmap.Width()) * bitmap.Height());
  for (uint32_t& pixel : pixels)
    if (pixel >> 24 != 0xff) pixel = PackColour(Divided(pixel));
  png_image image = NewImage();
  image.width = bitmap.Width();
  image.height = bitmap.Height();
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;  // fast rather than small, because walks and tests write hundreds of pictures
  const int upwards = -bitmap.Width() * 4;
  // An upper limit; writing sets size to the bytes used, and the string is cut to that.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string file(size, '\0');
  png_image_write_to_memory(&image, file.data(), &size, false, pixels.data(), upwards, nullptr);
  file.resize(size);
  return file;
}
