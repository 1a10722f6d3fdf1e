/*
 * Shapes text with HarfBuzz and draws glyphs with FreeType, each from its own view of the same
 * font file. Shape gives glyph numbers and advances for size 1, and Draw turns such a number into
 * coverage at a size in pixels. Outlines are made bolder and then rendered, pictures are scaled
 * and turned into shades, and either may be widened at the end. Drawing goes through the face's
 * one glyph slot and shaping through one shared buffer, so calls mustn't overlap on several
 * threads.
 */
#include "engine/text/font_face.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include <hb-ot.h>

#include <map>

#include "core/log.h"

namespace {

constexpr float ftUnit = 64;  // FreeType counts in 64ths of a pixel

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType doesn't start");
    return made;
  }();
  return library;
}

// Returns whether the glyph has a plausible size. A damaged font may contain huge ones.
bool HasSaneSize(FT_Glyph glyph) {
  constexpr FT_Pos most = 2000;
  FT_BBox box;
  FT_Glyph_Get_CBox(glyph, FT_GLYPH_BBOX_PIXELS, &box);
  return box.xMax - box.xMin <= most && box.yMax - box.yMin <= most;
}

// Loads a glyph. Fonts that consist of pictures, such as emoji, have them in only one size.
bool Load(FT_Face face, uint32_t glyph, float size) {
  if (!FT_IS_SCALABLE(face)) return !FT_Load_Glyph(face, glyph, FT_LOAD_COLOR);
  FT_Set_Char_Size(face, 0, FT_F26Dot6(size * ftUnit), 72, 72);
  return !FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
}

GlyphPicture PictureOf(const FT_BitmapGlyphRec& glyph) {
  const FT_Bitmap& bitmap = glyph.bitmap;
  GlyphPicture picture{glyph.left, glyph.top - int(bitmap.rows), int(bitmap.width), int(bitmap.rows), {}};
  // FreeType's rows start at the top and GlyphPicture's at the bottom. A row may be padded, so
  // steps go by `pitch` and not by the width.
  for (int row = picture.height - 1; row >= 0; --row) {
    const uint8_t* from = bitmap.buffer + row * bitmap.pitch;
    picture.coverage.insert(picture.coverage.end(), from, from + picture.width);
  }
  return picture;
}

// Draws a glyph with the pen `shift` of a pixel to the right of a pixel's border.
GlyphPicture PictureOf(FT_GlyphSlot shape, float shift) {
  FT_Glyph drawn = nullptr;
  if (FT_Get_Glyph(shape, &drawn)) return {};
  FT_Vector pen{FT_Pos(shift * ftUnit), 0};
  // The size is checked first, before memory is taken for the pixels. The conversion frees the
  // outline and puts the bitmap in `drawn`, or leaves `drawn` alone when it fails, so one
  // FT_Done_Glyph fits both cases.
  const bool isDrawn = HasSaneSize(drawn) && !FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, &pen, true);
  GlyphPicture picture;
  if (isDrawn) picture = PictureOf(*reinterpret_cast<FT_BitmapGlyph>(drawn));
  FT_Done_Glyph(drawn);
  return picture;
}

// Converts a coloured picture to shades of the text's colour: the darker a part, the stronger. Each pixel is the mean
// of those that it replaces.
GlyphPicture Shaded(const FT_GlyphSlotRec& glyph, float scale) {
  const FT_Bitmap& bitmap = glyph.bitmap;
  const int width = int(std::ceil(float(bitmap.width) * scale)), height = int(std::ceil(float(bitmap.rows) * scale));
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};
  GlyphPicture picture{int(std::round(float(glyph.bitmap_left) * scale)),
                       int(std::round(float(glyph.bitmap_top) * scale)) - height,
                       width,
                       height,
                       {}};
  const auto strength = [&](int x, int y) {
    const uint8_t* const pixel = bitmap.buffer + y * bitmap.pitch + x * 4;  // blue, green, red, alpha
    // The colours are already multiplied by alpha and their weights add up to 0.8, so the result
    // can't be negative: opaque black gives 255, opaque white 51, a clear pixel 0.
    return float(pixel[3]) - 0.08f * float(pixel[0]) - 0.5f * float(pixel[1]) - 0.22f * float(pixel[2]);
  };
  const auto from = [&](int at, uint32_t most) { return std::min(int(float(at) / scale), int(most) - 1); };
  // At a scale of 0.25, column 3 takes the pixels 12 to 15. There is at least one, even when the
  // picture is enlarged, so the mean never divides by 0.
  const auto to = [&](int at, uint32_t most) {
    return std::clamp(int(float(at + 1) / scale), from(at, most) + 1, int(most));
  };
  for (int row = height - 1; row >= 0; --row)
    for (int column = 0; column < width; ++column) {
      const int left = from(column, bitmap.width), right = to(column, bitmap.width);
      const int top = from(row, bitmap.rows), bottom = to(row, bitmap.rows);
      float sum = 0;
      for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) sum += strength(x, y);
      picture.coverage.push_back(uint8_t(sum / float((right - left) * (bottom - top))));
    }
  return picture;
}

// Makes the outline wider by `width` pixels on each side.
void Embolden(FT_Outline& outline, float width) {
  const auto sides = FT_Pos(width * 2 * ftUnit);
  if (sides == 0) return;
  FT_Outline_Embolden(&outline, sides);
  // FreeType lets the outline grow to the right and upwards, so half of it is taken back: for a
  // width of 0.5, `sides` is 64 and the shift 32.
  FT_Outline_Translate(&outline, -sides / 2, -sides / 2);
}

// Pixels around a middle one, with their distance from it.
struct Disc {
  explicit Disc(int reach) : reach(reach) {
    for (int y = -reach; y <= reach; ++y)
      for (int x = -reach; x <= reach; ++x) distances.push_back(std::hypot(float(x), float(y)));
  }

  // Covers all pixels that are nearer than `radius` to a pixel of the picture.
  void Stamp(GlyphPicture& picture, int x, int y, float radius) const {
    // There is no check of the borders: the whole square around x and y must lie in the picture,
    // which Widened ensures with its margin.
    const float* distance = distances.data();
    for (int row = y - reach; row <= y + reach; ++row)
      for (int column = x - reach; column <= x + reach; ++column) {
        uint8_t& pixel = picture.coverage[size_t(row) * picture.width + column];
        // With a radius of 2.5, a pixel at distance 1 gets 255, at 2 it gets 127 and at 3 nothing.
        // The maximum keeps what a nearer stamp left.
        pixel = std::max(pixel, uint8_t(std::clamp(radius - *distance++, 0.f, 1.f) * 255));
      }
  }

  int reach;
  std::vector<float> distances;
};

// Returns the glyph with all strokes wider by `width` pixels on each side, with round corners. How much of an edge
// pixel is covered tells where in it the stroke ends.
GlyphPicture Widened(const GlyphPicture& from, float width) {
  const Disc disc(int(std::ceil(width)));
  const int reach = disc.reach;
  GlyphPicture to{from.left - reach, from.bottom - reach, from.width + 2 * reach, from.height + 2 * reach, {}};
  to.coverage.resize(size_t(to.width) * to.height);
  const auto at = [&](int x, int y) {
    const bool isInside = x >= 0 && y >= 0 && x < from.width && y < from.height;
    return isInside ? from.coverage[size_t(y) * from.width + x] : 0;
  };
  for (int y = 0; y < from.height; ++y)
    for (int x = 0; x < from.width; ++x) {
      // The bits of four neighbours combine to 255 only if all are fully covered. Such a pixel
      // lies inside and is simply filled, which saves a stamp.
      const bool isEdge = (at(x - 1, y) & at(x + 1, y) & at(x, y - 1) & at(x, y + 1)) != 255;
      if (isEdge && at(x, y)) disc.Stamp(to, x + reach, y + reach, width + float(at(x, y)) / 255);
      if (!isEdge) to.coverage[size_t(y + reach) * to.width + x + reach] = 255;
    }
  return to;
}

}  // namespace

const FontFace* FontFace::Open(const std::string& path, float growth) {
  static auto& faces = *new std::map<std::pair<std::string, float>, std::unique_ptr<const FontFace>>;
  auto& face = faces[{path, growth}];
  // A face that failed stays in the map without metrics, so its file is tried and logged once. The
  // number is the size of the map with this entry, from 1; the keys of the glyph atlas have 8 bits
  // for it, so it must stay below 256.
  if (!face) face.reset(new FontFace(int(faces.size()), path, growth));
  return face->metrics_ ? face.get() : nullptr;
}

FontFace::FontFace(int number, const std::string& path, float growth) : number(number), path_(path), growth_(growth) {
  const bool isOpen = !FT_New_Face(Library(), path.c_str(), 0, &shapes_);
  if (!isOpen || (!FT_IS_SCALABLE(shapes_) && FT_Select_Size(shapes_, 0))) {
    Log::Error("font {} can't be used", path);
    return;
  }
  hb_blob_t* const file = hb_blob_create_from_file(path.c_str());
  hb_face_t* const face = hb_face_create(file, 0);
  metrics_ = hb_font_create(face);
  hb_face_destroy(face);
  hb_blob_destroy(file);
}

bool FontFace::Has(char32_t letter) const {
  hb_codepoint_t glyph;
  return hb_font_get_nominal_glyph(metrics_, letter, &glyph);
}

void FontFace::Shape(std::u32string_view text, size_t begin, size_t end, std::span<GlyphShape> shapes) const {
  static hb_buffer_t* const buffer = hb_buffer_create();
  static constexpr hb_feature_t apart[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                           {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};
  hb_buffer_reset(buffer);
  // The whole text is passed so that the shaper sees the letters around the range, and clusters
  // are indices into the whole text, as `shapes` needs.
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), uint32_t(begin),
                      int(end - begin));
  hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_MONOTONE_CHARACTERS);
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_language(buffer, hb_language_from_string("ja", -1));
  hb_shape(metrics_, buffer, apart, std::size(apart));

  uint32_t count = 0;
  const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(buffer, &count);
  // Positions are in the font's units because no scale was set: 500 of 1000 units make an advance
  // of 0.5.
  const float unit = 1 / float(hb_face_get_upem(hb_font_get_face(metrics_)));
  for (uint32_t i = 0; i < count; ++i) {
    const Vec2 offset{float(places[i].x_offset), float(places[i].y_offset)};
    shapes[glyphs[i].cluster] = {this, glyphs[i].codepoint, places[i].x_advance * unit, offset * unit};
  }
}

GlyphPicture FontFace::Draw(uint32_t glyph, float size, float shift, float outline) const {
  const bool isLoaded = Load(shapes_, glyph, size);
  if (!isLoaded) Log::Error("font {}: glyph {} is damaged", path_, glyph);
  GlyphPicture picture;
  if (isLoaded && FT_IS_SCALABLE(shapes_)) {
    Embolden(shapes_->glyph->outline, growth_ * size);
    picture = PictureOf(shapes_->glyph, shift);
  } else if (isLoaded) {
    // The picture's own size is fixed: at 100 pixels per em, a size of 25 needs a scale of 0.25.
    picture = Shaded(*shapes_->glyph, size / float(shapes_->size->metrics.y_ppem));
  }
  return outline > 0 && !picture.coverage.empty() ? Widened(picture, outline) : picture;
}
