#include "tools/walk/sheet.h"

#include <cairo.h>

#include <cmath>

namespace Walks {

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

constexpr int gap = 12, caption = 30, widestSheet = 2000, widestCell = 540;

void Paint(cairo_t* pen, cairo_surface_t* picture, const std::string& name, Vec2 corner, Vec2 size) {
  const double scale = double(size.x) / cairo_image_surface_get_width(picture);
  cairo_save(pen);
  cairo_translate(pen, corner.x, corner.y);
  cairo_set_source_rgb(pen, 1, 1, 1);
  cairo_set_font_size(pen, 20);
  cairo_move_to(pen, 0, size.y + 22);
  cairo_show_text(pen, name.c_str());
  cairo_scale(pen, scale, scale);
  cairo_set_source_surface(pen, picture, 0, 0);
  cairo_paint(pen);
  cairo_restore(pen);
}

}  // namespace

std::string WriteSheet(const std::string& results, const std::vector<std::string>& names, std::string_view name) {
  std::vector<std::pair<std::string, Surface>> pictures;
  float aspect = 0;  // of the longest
  for (const std::string& one : names) {
    Surface picture(cairo_image_surface_create_from_png((results + "." + one + ".png").c_str()), cairo_surface_destroy);
    if (cairo_surface_status(picture.get()) != CAIRO_STATUS_SUCCESS) continue;
    aspect = std::max(aspect, float(cairo_image_surface_get_height(picture.get())) /
                                  float(cairo_image_surface_get_width(picture.get())));
    pictures.emplace_back(one, std::move(picture));
  }
  const int count = int(pictures.size());
  if (count == 0) throw std::runtime_error("the walk took no picture");

  const int columns = std::min(count, int(std::ceil(std::sqrt(float(count) * aspect))));  // about a square
  const int width = std::min(widestCell, widestSheet / columns - gap), height = int(float(width) * aspect);
  const int across = width + gap, down = height + caption + gap, rows = (count + columns - 1) / columns;
  const Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_RGB24, columns * across + gap, rows * down + gap),
                      cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(sheet.get()), cairo_destroy);
  cairo_set_source_rgb(pen.get(), 0.18, 0.2, 0.26);
  cairo_paint(pen.get());
  for (int i = 0; const auto& [title, picture] : pictures) {
    const Vec2 corner{float(gap + i % columns * across), float(gap + i / columns * down)};
    Paint(pen.get(), picture.get(), title, corner, {float(width), float(height)});
    ++i;
  }
  const std::string path = fmt::format("{}.{}.png", results, name);
  if (cairo_surface_write_to_png(sheet.get(), path.c_str()) != CAIRO_STATUS_SUCCESS)
    throw std::runtime_error(path + " can't be written");
  return path;
}

}  // namespace Walks
