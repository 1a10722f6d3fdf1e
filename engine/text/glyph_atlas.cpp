#include "engine/text/glyph_atlas.h"

#include <epoxy/gl.h>

#include <unordered_map>

#include "engine/draw/texture.h"

namespace {

constexpr int side = 2048;  // the width and height of a page in pixels
// With more, the oldest is dropped; texts that show it keep it until they are drawn again.
constexpr size_t mostPages = 4;
constexpr float largest = 256;    // larger letters are drawn at this size and stretched
constexpr float widestLine = 60;  // the greatest width of an outline

// A texture of one byte a pixel that looks like a white one to the standard shader.
class Page : public Texture {
 public:
  Page() : Texture(side, side) {}

  // Adds the picture where there is room. Returns its position, or nothing if the page is full.
  std::optional<Vec2> Add(const GlyphPicture& picture) {
    const int width = picture.width + 2, height = picture.height + 2;  // with a clear border
    Shelf* const shelf = FindShelf(width, height);
    if (!shelf) return {};
    Patch patch{shelf->used, shelf->bottom, width, height, std::vector<uint8_t>(size_t(width) * height)};
    for (int row = 0; row < picture.height; ++row)
      std::copy_n(&picture.coverage[size_t(row) * picture.width], picture.width,
                  &patch.bytes[size_t(row + 1) * width + 1]);
    shelf->used += width;
    patches_.push_back(std::move(patch));
    Apply();
    return Vec2{float(patches_.back().x + 1), float(patches_.back().y + 1)};
  }

 private:
  struct Shelf {  // a row of letters of about the same height
    int bottom, height, used = 0;
  };
  struct Patch {
    int x, y, width, height;
    std::vector<uint8_t> bytes;
  };

  Shelf* FindShelf(int width, int height) {
    for (Shelf& shelf : shelves_)
      if (height <= shelf.height && height * 5 >= shelf.height * 4 && shelf.used + width <= side) return &shelf;
    const int bottom = shelves_.empty() ? 0 : shelves_.back().bottom + shelves_.back().height;
    const int room = (height + 7) / 8 * 8;
    if (bottom + room > side || width > side) return nullptr;
    return &shelves_.emplace_back(bottom, room);
  }

  void Send(bool isNew) override {
    if (isNew) {
      glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, side, side, 0, GL_RED, GL_UNSIGNED_BYTE, nullptr);
      for (int channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
        glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (const Patch& patch : patches_)
      glTexSubImage2D(GL_TEXTURE_2D, 0, patch.x, patch.y, patch.width, patch.height, GL_RED, GL_UNSIGNED_BYTE,
                      patch.bytes.data());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    patches_.clear();
  }

  std::vector<Shelf> shelves_;
  std::vector<Patch> patches_;  // pictures that aren't on the graphics card yet
};

class Atlas {
 public:
  const GlyphInk& Find(const GlyphLook& look) {
    const auto [entry, isNew] = known_.try_emplace(KeyOf(look));
    if (isNew) entry->second = Draw(look);
    return entry->second;
  }

 private:
  static uint64_t KeyOf(const GlyphLook& look) {
    uint64_t key = look.glyph;
    key = key << 2 | uint64_t(look.quarters);
    key = key << 11 | uint64_t(look.size * 4);
    key = key << 8 | uint64_t(look.outline * 4);
    return key << 8 | uint64_t(look.face->number);
  }

  GlyphInk Draw(const GlyphLook& look) {
    const GlyphPicture picture = look.face->Draw(look.glyph, look.size, float(look.quarters) / 4, look.outline);
    if (picture.coverage.empty()) return {};
    auto at = pages_.empty() ? std::nullopt : pages_.back()->Add(picture);
    if (!at) at = OpenPage().Add(picture);
    if (!at) return {};
    const Vec2 size{float(picture.width), float(picture.height)};
    constexpr float pixel = 1.f / side;
    return {pages_.back(),
            {at->x * pixel, at->y * pixel, size.x * pixel, size.y * pixel},
            {float(picture.left), float(picture.bottom), size.x, size.y}};
  }

  Page& OpenPage() {
    if (pages_.size() == mostPages) {
      std::erase_if(known_, [&](const auto& one) { return one.second.page.Get() == pages_.front().Get(); });
      pages_.erase(pages_.begin());
    }
    return *pages_.emplace_back(std::make_shared<Page>());
  }

  std::unordered_map<uint64_t, GlyphInk> known_;
  std::vector<Asset<Page>> pages_;
};

}  // namespace

GlyphInk FindGlyph(const GlyphLook& look) {
  static Atlas& atlas = *new Atlas;  // never destroyed, because the OpenGL context may end before it would be
  const float stretch = std::max(look.size / largest, 1.f);
  const auto step = [&](float length) { return std::round(length / stretch * 4) / 4; };
  GlyphLook drawn = look;
  drawn.size = step(look.size);
  drawn.outline = std::min(step(look.outline), widestLine);
  GlyphInk ink = atlas.Find(drawn);
  ink.area = {ink.area.x * stretch, ink.area.y * stretch, ink.area.width * stretch, ink.area.height * stretch};
  return ink;
}
