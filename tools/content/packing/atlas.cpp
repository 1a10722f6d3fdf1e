/*
 * Packs drawings into WebP textures, each with a table of its sprites. PackTextures gives some
 * drawings a texture of their own, sorts the others into groups of equal scale and calls
 * DrawTexture on a group until nothing is left of it. DrawTexture chooses a width, lets Place
 * arrange the rows, copies the pixels and writes the result. Spots point into the caller's vector
 * of drawings, which must not change meanwhile; the order of these addresses also serves as the
 * order of the drawings.
 */
#include "tools/content/packing/atlas.h"

#include <webp/encode.h>

#include <cmath>

#include "core/formats/package.h"

namespace Content {

namespace {

// A shared drawing is at most 1600 + 2 pixels high, which is below tallestTexture. So Place finds
// room for at least one each time, and the loop in PackTextures ends.
constexpr int largestShared = 1600, widestTexture = 2048, tallestTexture = 2048;
constexpr int margin = 1;  // edge pixels are repeated around each drawing, since the GPU blends neighbours

struct Spot {
  const Drawing* drawing;
  // Where the drawing's own pixels start, inside the margin.
  int x = 0, y = 0;

  int FullWidth() const { return drawing->bitmap.Width() + 2 * margin; }
  int FullHeight() const { return drawing->bitmap.Height() + 2 * margin; }
};

int GoodWidth(const std::vector<Spot>& spots) {
  double area = 0;
  int widest = 0;
  for (const Spot& spot : spots) {
    area += double(spot.FullWidth()) * spot.FullHeight();
    widest = std::max(widest, spot.FullWidth());
  }
  // Aims at a square, with a tenth more for gaps: a hundred spots of 64 by 64 give 640 * 1.1 =
  // 704, which is ten rows of up to eleven. The widest spot must fit in a row, and the inner max
  // keeps the upper limit from falling below the lower one.
  return std::clamp(int(std::sqrt(area) * 1.1), widest, std::max(widest, widestTexture));
}

// Rows of drawings, the tallest first, in an order that doesn't depend on the library's sorting. Returns those that
// found no room and the height that is used.
std::pair<std::vector<Spot>, int> Place(std::vector<Spot>& spots, int width) {
  // Equal heights are ordered by address, which is the order in the caller's vector.
  std::ranges::sort(spots, {}, [](const Spot& spot) { return std::pair(-spot.FullHeight(), spot.drawing); });
  std::vector<Spot> placed, left;
  int x = 0, y = 0, row = 0;
  for (Spot spot : spots) {
    if (x + spot.FullWidth() > width) {
      x = 0;
      // The next row starts below the tallest drawing of this one, and its own height counts from
      // 0 again.
      y += std::exchange(row, 0);
    }
    if (y + spot.FullHeight() > tallestTexture) {
      // The loop goes on, because a lower drawing further down the list may still fit here.
      left.push_back(spot);
      continue;
    }
    spot.x = x + margin;
    spot.y = y + margin;
    x += spot.FullWidth();
    row = std::max(row, spot.FullHeight());
    placed.push_back(spot);
  }
  spots = std::move(placed);
  return {std::move(left), y + row};
}

void Copy(const Spot& spot, Bitmap& texture) {
  const Bitmap& from = spot.drawing->bitmap;
  // Runs one margin beyond the drawing on each side, and the clamps turn row -1 into row 0, so
  // corners are repeated as well. Place has reserved this room, so no neighbour is overwritten.
  for (int y = -margin; y < from.Height() + margin; ++y)
    for (int x = -margin; x < from.Width() + margin; ++x)
      texture.Pixels()[(spot.y + y) * texture.Width() + spot.x + x] =
          from.Pixels()[std::clamp(y, 0, from.Height() - 1) * from.Width() + std::clamp(x, 0, from.Width() - 1)];
}

// Large pictures with hardly any transparency may lose a little; all others keep every byte.
Bytes ToWebp(const Bitmap& texture) {
  constexpr size_t smallestLossy = 60'000;
  const std::span pixels(texture.Pixels(), size_t(texture.Width()) * size_t(texture.Height()));
  WebPConfig config;
  WebPPicture picture;
  if (!WebPConfigInit(&config) || !WebPPictureInit(&picture)) throw std::runtime_error("another WebP library");
  const auto seeThrough = size_t(std::ranges::count_if(pixels, [](uint32_t pixel) { return pixel >> 24 < 255; }));
  // 200 x 200 pixels are below the limit and stay lossless. 1200 x 1200 are 1,440,000, which may
  // lose a little if at most 120,000 of them are see-through.
  config.lossless = pixels.size() < smallestLossy || seeThrough > pixels.size() / 12;
  config.quality = config.lossless ? 10 : 88;  // without loss it is the effort
  config.method = config.lossless ? 1 : 2;
  config.alpha_filtering = 0;
  // Keeps the colours of wholly clear pixels, which the encoder may otherwise change.
  config.exact = 1;
  Bytes file;
  picture.use_argb = config.lossless;
  picture.width = texture.Width();
  picture.height = texture.Height();
  picture.custom_ptr = &file;
  // The encoder delivers the file in pieces; returning 1 lets it go on.
  picture.writer = [](const uint8_t* data, size_t size, const WebPPicture* from) {
    static_cast<Bytes*>(from->custom_ptr)->append(reinterpret_cast<const char*>(data), size);
    return 1;
  };
  const bool isDone =
      WebPPictureImportRGBA(&picture, reinterpret_cast<const uint8_t*>(pixels.data()), picture.width * 4) &&
      WebPEncode(&config, &picture);
  WebPPictureFree(&picture);
  if (!isDone) throw std::bad_alloc();
  return file;
}

Bytes Write(const Bitmap& texture, const std::vector<Spot>& spots) {
  const auto width = uint32_t(texture.Width()), height = uint32_t(texture.Height());
  const Bytes pixels = ToWebp(texture);
  // Scale and repetition come from the first spot and hold for the whole texture, so there must be
  // one, and all must share its scale.
  Picture picture{width, height, spots[0].drawing->pixelsPerUnit, spots[0].drawing->repeats, {pixels}, {}, true};
  for (const auto& [drawing, x, y] : spots)
    picture.sprites.push_back({drawing->name, uint32_t(x), uint32_t(y), uint32_t(drawing->bitmap.Width()),
                               uint32_t(drawing->bitmap.Height()), drawing->left, drawing->bottom, drawing->right,
                               drawing->top, drawing->pivot.x, drawing->pivot.y});
  return WritePicture(picture);
}

// Takes a copy, since Place reorders its list and removes what doesn't fit.
bool HaveRoom(std::vector<Spot> spots, int width) { return Place(spots, width).first.empty(); }

// Takes as many of the drawings as one texture holds.
Bytes DrawTexture(std::vector<Spot>& spots) {
  int width = GoodWidth(spots);
  // The full width is used only if it avoids a second texture. If even that is too small, the
  // narrower width stays and the rest waits for the next call.
  if (const int whole = std::max(width, widestTexture); !HaveRoom(spots, width) && HaveRoom(spots, whole))
    width = whole;
  auto [left, height] = Place(spots, width);
  Bitmap texture(width, height);
  for (const Spot& spot : spots) Copy(spot, texture);
  // Undoes the sorting by height, so that the sprites are written in the caller's order.
  std::ranges::sort(spots, {}, &Spot::drawing);
  const Bytes data = Write(texture, spots);
  spots = std::move(left);
  return data;
}

}  // namespace

std::vector<Bytes> PackTextures(const std::vector<Drawing>& drawings) {
  std::vector<Bytes> textures;
  std::vector<std::vector<Spot>> groups;  // of equal scale
  for (const Drawing& drawing : drawings) {
    if (drawing.repeats || drawings.size() == 1 ||
        std::max(drawing.bitmap.Width(), drawing.bitmap.Height()) > largestShared) {
      // The bitmap itself is the texture, with the sprite at 0, 0 and no margin, so a repeating
      // picture meets its own opposite edge.
      textures.push_back(Write(drawing.bitmap, {{&drawing}}));
      continue;
    }
    const auto fits = [&](const auto& group) { return group[0].drawing->pixelsPerUnit == drawing.pixelsPerUnit; };
    auto group = std::ranges::find_if(groups, fits);
    if (group == groups.end()) group = groups.insert(group, std::vector<Spot>());
    group->push_back({&drawing});
  }
  for (std::vector<Spot>& group : groups)
    while (!group.empty()) textures.push_back(DrawTexture(group));
  return textures;
}

}  // namespace Content
