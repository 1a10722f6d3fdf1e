#include "engine/text/font_face.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H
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

// Grows the glyph on all sides, with round corners.
void Widen(FT_Glyph& glyph, float pixels) {
  static const FT_Stroker stroker = [] {
    FT_Stroker made = nullptr;
    if (FT_Stroker_New(Library(), &made)) throw std::runtime_error("FreeType has no stroker");
    return made;
  }();
  FT_Stroker_Set(stroker, FT_Fixed(pixels * ftUnit), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
}

// A damaged font may claim letters as large as a house.
bool HasSaneSize(FT_Glyph glyph) {
  constexpr FT_Pos most = 2000;
  FT_BBox box;
  FT_Glyph_Get_CBox(glyph, FT_GLYPH_BBOX_PIXELS, &box);
  return box.xMax - box.xMin <= most && box.yMax - box.yMin <= most;
}

GlyphPicture PictureOf(const FT_BitmapGlyphRec& glyph) {
  const FT_Bitmap& bitmap = glyph.bitmap;
  GlyphPicture picture{glyph.left, glyph.top - int(bitmap.rows), int(bitmap.width), int(bitmap.rows), {}};
  for (int row = picture.height - 1; row >= 0; --row) {
    const uint8_t* from = bitmap.buffer + row * bitmap.pitch;
    picture.coverage.insert(picture.coverage.end(), from, from + picture.width);
  }
  return picture;
}

}  // namespace

const FontFace* FontFace::Open(const std::string& path, float growth) {
  static std::map<std::pair<std::string, float>, std::unique_ptr<const FontFace>> faces;
  auto& face = faces[{path, growth}];
  if (!face) face.reset(new FontFace(int(faces.size()), path, growth));
  return face->metrics_ ? face.get() : nullptr;
}

FontFace::FontFace(int number, const std::string& path, float growth) : number(number), path_(path), growth_(growth) {
  if (FT_New_Face(Library(), path.c_str(), 0, &shapes_) || !FT_IS_SCALABLE(shapes_)) {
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
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), uint32_t(begin),
                      int(end - begin));
  hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_MONOTONE_CHARACTERS);
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  hb_buffer_set_language(buffer, hb_language_from_string("ja", -1));
  hb_shape(metrics_, buffer, apart, std::size(apart));

  uint32_t count = 0;
  const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(buffer, &count);
  const float unit = 1 / float(hb_face_get_upem(hb_font_get_face(metrics_)));
  for (uint32_t i = 0; i < count; ++i) {
    const Vec2 offset{float(places[i].x_offset), float(places[i].y_offset)};
    shapes[glyphs[i].cluster] = {this, glyphs[i].codepoint, places[i].x_advance * unit, offset * unit};
  }
}

GlyphPicture FontFace::Draw(uint32_t glyph, float size, float shift, float outline) const {
  FT_Set_Char_Size(shapes_, 0, FT_F26Dot6(size * ftUnit), 72, 72);
  FT_Glyph drawn = nullptr;
  if (FT_Load_Glyph(shapes_, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(shapes_->glyph, &drawn)) {
    Log::Error("font {}: glyph {} is damaged", path_, glyph);
    return {};
  }
  if (const float growth = growth_ * size + outline; growth > 0) Widen(drawn, growth);
  FT_Vector pen{FT_Pos(shift * ftUnit), 0};
  const bool isDrawn = HasSaneSize(drawn) && !FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, &pen, true);
  const GlyphPicture picture = isDrawn ? PictureOf(*reinterpret_cast<FT_BitmapGlyph>(drawn)) : GlyphPicture{};
  FT_Done_Glyph(drawn);
  return picture;
}
