/*
 * Groups images by their scale and fills one texture after another from each group until nothing
 * is left of it. Place lays images out in rows and hands back those without room, then Draw copies
 * the pixels and lists the sprites. Images that repeat or are too large get a texture of their
 * own. Spots point into the caller's images, which must stay where they are meanwhile.
 */
#include "tools/content/atlas.h"

#include <cmath>

#include "core/formats/package.h"

namespace {

constexpr uint32_t largestShared = 1024, widestTexture = 2048, tallestTexture = 2048;
constexpr uint32_t margin = 1;  // its edge pixels once more around each image, since drawing blends neighbours

struct Spot {
  const NamedImage* source;
  uint32_t x = 0, y = 0;
};

uint32_t FullWidth(const Spot& spot) { return spot.source->image.width + 2 * margin; }
uint32_t FullHeight(const Spot& spot) { return spot.source->image.height + 2 * margin; }

uint32_t GoodWidth(const std::vector<Spot>& spots) {
  double area = 0;
  uint32_t widest = 0;
  for (const Spot& spot : spots) {
    area += double(FullWidth(spot)) * FullHeight(spot);
    widest = std::max(widest, FullWidth(spot));
  }
  // A tenth more than the side of a square of that area, as rows don't fill up evenly. Four images
  // of 102 by 102 with their margins give 204 * 1.1, so 224, and stand in two rows of two. The
  // widest image is the lower limit, else it would fit in no row.
  return std::clamp(uint32_t(std::sqrt(area) * 1.1), widest, std::max(widest, widestTexture));
}

// Rows of images, the tallest first, in an order that doesn't depend on the library's sorting. Returns those that found
// no room and the height that is used.
std::pair<std::vector<Spot>, uint32_t> Place(std::vector<Spot>& spots, uint32_t width) {
  // Equal heights go by address, which is the caller's order within one vector.
  std::ranges::sort(spots, {}, [](const Spot& spot) { return std::pair(-int64_t(FullHeight(spot)), spot.source); });
  std::vector<Spot> placed, left;
  uint32_t x = 0, y = 0, row = 0;
  for (Spot spot : spots) {
    if (x + FullWidth(spot) > width) {
      x = 0;
      y += row;
      row = 0;
    }
    // The first image always fits, since the width suffices for each and the limit gives way to a
    // taller one. So every call places something, and the loop in PackTextures ends. An image
    // without room doesn't end the search: a lower one may still fit.
    if (y + FullHeight(spot) > std::max(tallestTexture, FullHeight(spot))) {
      left.push_back(spot);
      continue;
    }
    spot.x = x + margin;
    spot.y = y + margin;
    x += FullWidth(spot);
    row = std::max(row, FullHeight(spot));
    placed.push_back(spot);
  }
  spots = std::move(placed);
  return {std::move(left), y + row};
}

Bytes Draw(std::vector<Spot> spots, uint32_t width, uint32_t height) {
  std::vector<uint32_t> pixels(size_t(width) * height);
  for (const Spot& spot : spots) {
    const Image& image = spot.source->image;
    for (uint32_t y = 0; y < FullHeight(spot); ++y)
      for (uint32_t x = 0; x < FullWidth(spot); ++x) {
        // With a width of 3, x runs from 0 to 4 and reads the columns 0, 0, 1, 2, 2, so the edges
        // appear twice.
        const uint32_t fromX = std::clamp(x, margin, image.width) - margin;
        const uint32_t fromY = std::clamp(y, margin, image.height) - margin;
        pixels[size_t(spot.y - margin + y) * width + spot.x - margin + x] =
            image.pixels[size_t(fromY) * image.width + fromX];
      }
  }
  Picture picture{width,
                  height,
                  spots[0].source->image.pixelsPerUnit,
                  {{reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(uint32_t)}},
                  {}};
  // Undoes the sorting by height, so that the sprites are in the caller's order again.
  std::ranges::sort(spots, {}, &Spot::source);
  for (const auto& [source, x, y] : spots) {
    const Image& image = source->image;
    picture.sprites.push_back(
        {source->name, x, y, image.width, image.height, image.left, image.bottom, image.right, image.top});
  }
  return WritePicture(picture);
}

Bytes DrawAlone(const NamedImage& source) {
  const Image& image = source.image;
  return WritePicture(
      {image.width,
       image.height,
       image.pixelsPerUnit,
       {{reinterpret_cast<const char*>(image.pixels.data()), image.pixels.size() * sizeof(uint32_t)}},
       {{source.name, 0, 0, image.width, image.height, image.left, image.bottom, image.right, image.top}}});
}

}  // namespace

std::vector<Bytes> PackTextures(const std::vector<NamedImage>& images) {
  std::vector<Bytes> textures;
  std::vector<std::vector<Spot>> groups;  // of equal scale
  for (const NamedImage& source : images) {
    const Image& image = source.image;
    if (image.repeats || std::max(image.width, image.height) > largestShared) {
      textures.push_back(DrawAlone(source));
      continue;
    }
    // A picture states its scale once for all its sprites, so only equal scales may share one. A
    // group is never empty here, as a new one gets its first image at once.
    const auto fits = [&](const auto& group) { return group[0].source->image.pixelsPerUnit == image.pixelsPerUnit; };
    auto group = std::ranges::find_if(groups, fits);
    if (group == groups.end()) group = groups.insert(group, std::vector<Spot>());
    group->push_back({&source});
  }
  for (std::vector<Spot>& group : groups)
    while (!group.empty()) {
      const uint32_t width = GoodWidth(group);
      // Leaves in the group only what was placed. The rest becomes the group of the next round,
      // with a width of its own.
      auto [left, height] = Place(group, width);
      textures.push_back(Draw(std::move(group), width, height));
      group = std::move(left);
    }
  return textures;
}
