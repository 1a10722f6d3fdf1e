/*
 * Turns SVG or PNG data into a Drawing, and enlarges drawings to a sharper scale. ReadDrawing
 * chooses the reader by the first bytes; DrawSvg renders with librsvg onto a cairo surface,
 * converts that with ToBitmap and takes borders, pivot and tiling from the outermost element.
 * Bitmaps begin with the bottom row, cairo's surfaces with the top one, which is why vertical
 * positions are turned round on the way. Borders count pixels and must be scaled along with the
 * bitmap, while the pivot is a fraction of its size.
 */
#include "tools/content/packing/drawing.h"

#include <fmt/core.h>
#include <librsvg/rsvg.h>

#include <cstdio>

#include "core/text.h"

namespace Content {

namespace {

// Cairo's rows go downwards, with blue in the lowest byte.
Bitmap ToBitmap(cairo_surface_t* surface) {
  // Cairo may hold back drawing operations; they must be finished before the memory is read
  // directly.
  cairo_surface_flush(surface);
  Bitmap bitmap(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
  const unsigned char* data = cairo_image_surface_get_data(surface);
  uint32_t* to = bitmap.Pixels();
  // Three rows are read as 2, 1, 0, so the bitmap gets the lowest first. The stride is asked for
  // because cairo's rows may be longer than their pixels.
  for (int y = bitmap.Height(); y-- > 0;) {
    const auto* row = reinterpret_cast<const uint32_t*>(data + y * cairo_image_surface_get_stride(surface));
    // Swaps red and blue and leaves alpha and green: 0xff112233 becomes 0xff332211.
    for (int x = 0; x < bitmap.Width(); ++x)
      *to++ = (row[x] & 0xff00ff00) | (row[x] & 0xff) << 16 | (row[x] >> 16 & 0xff);
  }
  return bitmap;
}

std::string Attribute(std::string_view svg, std::string_view name) {
  // The search for the closing bracket starts at the svg element, so that an XML header before it
  // doesn't end the text too early.
  const std::string_view element = svg.substr(0, svg.find('>', svg.find("<svg")));
  // The space in front keeps a longer name with the same ending from matching.
  const std::string key = fmt::format(" {}=\"", name);
  const size_t start = element.find(key);
  if (start == element.npos) return {};
  const std::string_view value = element.substr(start + key.size());
  return std::string(value.substr(0, value.find('"')));
}

// Cuts off the clear edges but for one pixel. The pivot is given in the pixels of the whole.
void Trim(Drawing& drawing, Vec2 pivot) {
  const Bitmap whole = std::move(drawing.bitmap);
  // The limits start the wrong way round, so that the first visible pixel sets them all. If there
  // is none, left stays greater than right.
  int left = whole.Width(), bottom = whole.Height(), right = 0, top = 0;
  for (int y = 0; y < whole.Height(); ++y)
    for (int x = 0; x < whole.Width(); ++x)
      if (whole.Pixels()[y * whole.Width() + x])
        left = std::min(left, x), right = std::max(right, x), bottom = std::min(bottom, y), top = std::max(top, y);
  // A wholly clear picture keeps a corner of at most 2 x 2 pixels, so the size doesn't become
  // negative.
  if (left > right) left = bottom = 0;
  left = std::max(left - 1, 0), bottom = std::max(bottom - 1, 0);
  // With visible pixels from 10 to 19 in a width of 64, left is 9 and the width 21 - 9 = 12: ten
  // pixels and a clear one on either side.
  const int width = std::min(right + 2, whole.Width()) - left, height = std::min(top + 2, whole.Height()) - bottom;
  drawing.bitmap = Bitmap(width, height);
  for (int y = 0; y < height; ++y)
    std::copy_n(whole.Pixels() + (bottom + y) * whole.Width() + left, width, drawing.bitmap.Pixels() + y * width);
  // Becomes a fraction of the trimmed size: 15 in the example of 12 pixels from 9 gives 6 / 12 =
  // 0.5. It may lie outside 0 to 1 if the pivot was in a part cut off.
  drawing.pivot = {(pivot.x - float(left)) / float(width), (pivot.y - float(bottom)) / float(height)};
}

OrError<Drawing> DrawSvg(std::string_view svg) {
  GError* error = nullptr;
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
  const auto problem = [&] {
    // The text is copied first, since clearing the error frees its message.
    const std::string text = error ? error->message : "can't be drawn";
    g_clear_error(&error);
    return std::unexpected(text);
  };
  if (!handle) return problem();
  constexpr double dotsPerInch = 96;  // for sizes in millimetres, as drawing programs read them
  // Has to be set before the size is asked for, which depends on it.
  rsvg_handle_set_dpi(handle.get(), dotsPerInch);
  double width = 0, height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height))
    return std::unexpected("an SVG needs width and height");

  // Phones have more pixels than the canvas has units; for whole backgrounds that would cost too much memory.
  constexpr double largestSharp = 700 * 700;
  // Without data-scale, 720 x 1560 units exceed the 490,000 and get 1 pixel a unit, while 200 x
  // 100 get 2.
  const float scale = Strings::ToFloat(Attribute(svg, "data-scale")).value_or(width * height > largestSharp ? 1 : 2);
  const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(width * scale), int(height * scale)),
                        cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> canvas(cairo_create(surface.get()), cairo_destroy);
  // It is this rectangle that enlarges the drawing to the scaled surface; a bigger surface alone
  // would leave the rest clear.
  const RsvgRectangle whole{0, 0, width * scale, height * scale};
  if (!rsvg_handle_render_document(handle.get(), canvas.get(), &whole, &error)) return problem();

  Drawing drawing{.bitmap = ToBitmap(surface.get()), .pixelsPerUnit = scale};
  drawing.repeats = !Attribute(svg, "data-tile").empty();
  uint32_t left = 0, top = 0, right = 0, bottom = 0;
  if (const std::string border = Attribute(svg, "data-border");
      !border.empty() && std::sscanf(border.c_str(), "%u %u %u %u", &left, &top, &right, &bottom) != 4)
    return std::unexpected("data-border needs four numbers");
  const auto inPixels = [&](uint32_t units) { return uint32_t(float(units) * scale); };
  drawing.left = inPixels(left);
  drawing.bottom = inPixels(bottom);
  drawing.right = inPixels(right);
  drawing.top = inPixels(top);
  // Without the attribute the scan doesn't find two numbers, so the pivot stays in the middle and
  // nothing is trimmed. The height is turned round: y = 25 of 100 units at scale 2 becomes 200 -
  // 50 = 150 from the bottom.
  if (Vec2 pivot; std::sscanf(Attribute(svg, "data-pivot").c_str(), "%f %f", &pivot.x, &pivot.y) == 2)
    Trim(drawing, {pivot.x * scale, float(drawing.bitmap.Height()) - pivot.y * scale});
  return drawing;
}

}  // namespace

OrError<Drawing> ReadDrawing(std::string_view name, std::string_view file) {
  // Starts as an empty drawing rather than an error, so the PNG branch can fill it. A PNG thus
  // keeps the defaults: one pixel a unit, no borders, the pivot in the middle.
  OrError<Drawing> drawing;
  if (file.starts_with("\x89PNG")) {
    OrError<Bitmap> bitmap = ReadPng(file);
    if (!bitmap) return std::unexpected(bitmap.error());
    drawing->bitmap = std::move(*bitmap);
  } else {
    drawing = DrawSvg(file);
  }
  if (drawing) drawing->name = name;
  return drawing;
}

void Enlarge(Drawing& drawing, float pixelsPerUnit) {
  // From 1 to 2 pixels a unit, 50 x 30 pixels become 100 x 60 and a border of 8 becomes 16. A
  // drawing that is sharp enough is never shrunk.
  const float scale = pixelsPerUnit / drawing.pixelsPerUnit;
  if (scale <= 1) return;
  Bitmap larger(int(float(drawing.bitmap.Width()) * scale), int(float(drawing.bitmap.Height()) * scale));
  {
    // Both surfaces borrow the bitmaps' memory, so the block ends them before larger is moved
    // away.
    const Surface from = SurfaceOf(drawing.bitmap), to = SurfaceOf(larger);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(to.get()), &cairo_destroy);
    cairo_scale(pen.get(), scale, scale);
    cairo_set_source_surface(pen.get(), from.get(), 0, 0);
    // Repeats the edge pixels outwards; otherwise the smoothing would blend the edges with clear
    // surroundings.
    cairo_pattern_set_extend(cairo_get_source(pen.get()), CAIRO_EXTEND_PAD);
    cairo_paint(pen.get());
  }
  drawing.bitmap = std::move(larger);
  drawing.pixelsPerUnit = pixelsPerUnit;
  for (uint32_t* border : {&drawing.left, &drawing.bottom, &drawing.right, &drawing.top})
    *border = uint32_t(float(*border) * scale);
}

// The surface owns no pixels: the bitmap must outlive it and keep its memory.
Surface SurfaceOf(Bitmap& bitmap) {
  return {cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.Pixels()), CAIRO_FORMAT_ARGB32,
                                              bitmap.Width(), bitmap.Height(), bitmap.Width() * int(sizeof(uint32_t))),
          &cairo_surface_destroy};
}

}  // namespace Content
