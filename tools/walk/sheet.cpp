/*
 * Lays named pictures out in a grid and writes them as one PNG. WriteSheet derives the grid from
 * the number of pictures and their tallest aspect, then Paint scales each shot to its cell's width
 * and sets its name below. Pixels pass through Copy on the way into a cairo surface and again on
 * the way out. An empty list or a failed write ends in an exception.
 */
#include "tools/walk/sheet.h"

#include <cairo.h>

#include <bit>
#include <cmath>

#include "core/files.h"

namespace Walks {

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

constexpr int gap = 12, caption = 30, widestSheet = 2000, widestCell = 540;

Surface NewSurface(int width, int height) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

uint32_t* PixelsOf(const Surface& surface) {
  return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface.get()));
}

// Between a bitmap and cairo, whose rows go downwards, and which has red and blue the other way round.
void Copy(const uint32_t* from, uint32_t* to, int width, int height) {
  // Turns 0x80112233 into 0x80332211 and back again, so one function serves both directions. The
  // rows may be packed tightly because four bytes a pixel leave cairo's stride no padding.
  for (int row = 0; row < height; ++row)
    std::transform(from + row * width, from + (row + 1) * width, to + (height - 1 - row) * width,
                   [](uint32_t pixel) { return std::rotr(std::byteswap(pixel), 8); });
}

void Paint(cairo_t* pen, const Shot& shot, Vec2 corner, Vec2 size) {
  const Bitmap& picture = shot.picture;
  const Surface surface = NewSurface(picture.Width(), picture.Height());
  Copy(picture.Pixels(), PixelsOf(surface), picture.Width(), picture.Height());
  // The pixels were written past cairo, which has to be told before it draws from them.
  cairo_surface_mark_dirty(surface.get());
  const double scale = double(size.x) / picture.Width();
  cairo_save(pen);
  cairo_translate(pen, corner.x, corner.y);
  cairo_set_source_rgb(pen, 1, 1, 1);
  cairo_set_font_size(pen, 20);
  cairo_move_to(pen, 0, size.y + 22);
  cairo_show_text(pen, shot.name.c_str());
  cairo_scale(pen, scale, scale);
  cairo_set_source_surface(pen, surface.get(), 0, 0);
  cairo_paint(pen);
  cairo_restore(pen);
}

float AspectOf(const Shot& shot) { return float(shot.picture.Height()) / float(shot.picture.Width()); }

}  // namespace

void WriteSheet(const std::string& path, const std::vector<Shot>& shots) {
  if (shots.empty()) throw std::runtime_error("the walk took no picture");
  const int count = int(shots.size());
  const float aspect = std::ranges::max(shots | std::views::transform(AspectOf));

  // Seven pictures twice as high as wide: the root of 14 gives 4 columns, a cell is 488 by 976,
  // and 2 rows make a sheet of 2012 by 2048.
  const int columns = std::min(count, int(std::ceil(std::sqrt(float(count) * aspect))));  // about a square
  const int width = std::min(widestCell, widestSheet / columns - gap), height = int(float(width) * aspect);
  const int across = width + gap, down = height + caption + gap, rows = (count + columns - 1) / columns;
  Bitmap sheet(columns * across + gap, rows * down + gap);
  const Surface surface = NewSurface(sheet.Width(), sheet.Height());
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(surface.get()), cairo_destroy);
  cairo_set_source_rgb(pen.get(), 0.18, 0.2, 0.26);
  cairo_paint(pen.get());
  for (int i = 0; i < count; ++i)
    Paint(pen.get(), shots[size_t(i)], {float(gap + i % columns * across), float(gap + i / columns * down)},
          {float(width), float(height)});
  // Drawing that cairo still holds back must reach the pixels before they are read.
  cairo_surface_flush(surface.get());
  Copy(PixelsOf(surface), sheet.Pixels(), sheet.Width(), sheet.Height());
  if (const auto written = Files::Write(path, WritePng(sheet)); !written) throw std::runtime_error(written.error());
}

}  // namespace Walks
