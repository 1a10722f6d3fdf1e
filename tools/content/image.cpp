/*
 * Turns SVG or PNG data in memory into an Image, whose pixels have red in the lowest byte and
 * whose lowest row comes first. Both ways go through a cairo surface, which FromSurface converts.
 * For an SVG, the scale, the borders and the tiling are then filled in from its size and from
 * attributes in its text; a PNG leaves them at their defaults. Faults come back as texts.
 */
#include "tools/content/image.h"

#include <fmt/core.h>
#include <librsvg/rsvg.h>

#include <cstdio>

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

// Cairo's rows go downwards, with blue in the lowest byte.
Image FromSurface(cairo_surface_t* surface) {
  // Drawing that cairo still holds back must reach the memory before it is read directly.
  cairo_surface_flush(surface);
  Image image{.width = uint32_t(cairo_image_surface_get_width(surface)),
              .height = uint32_t(cairo_image_surface_get_height(surface))};
  const unsigned char* data = cairo_image_surface_get_data(surface);
  const auto stride = size_t(cairo_image_surface_get_stride(surface));
  const bool isOpaque = cairo_image_surface_get_format(surface) == CAIRO_FORMAT_RGB24;
  image.pixels.reserve(size_t(image.width) * image.height);
  for (uint32_t y = image.height; y-- > 0;) {
    const auto* row = reinterpret_cast<const uint32_t*>(data + y * stride);
    for (uint32_t x = 0; x < image.width; ++x) {
      // The top byte of an RGB24 pixel is undefined, so the alpha is set here.
      const uint32_t pixel = row[x] | (isOpaque ? 0xff000000 : 0);
      // Swaps red and blue and leaves alpha and green in place: 0x80402010 becomes 0x80102040.
      image.pixels.push_back((pixel & 0xff00ff00) | (pixel & 0xff) << 16 | (pixel >> 16 & 0xff));
    }
  }
  return image;
}

// Searches the text up to the end of the opening svg tag. The name must follow a blank and its
// value stand in double quotes; a missing attribute and an empty one both give an empty string.
std::string Attribute(std::string_view svg, std::string_view name) {
  const std::string_view element = svg.substr(0, svg.find('>', svg.find("<svg")));
  const std::string key = fmt::format(" {}=\"", name);
  const size_t start = element.find(key);
  if (start == element.npos) return {};
  const std::string_view value = element.substr(start + key.size());
  return std::string(value.substr(0, value.find('"')));
}

}  // namespace

OrError<Image> DrawSvg(std::string_view svg) {
  GError* error = nullptr;
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> drawing(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
  const auto problem = [&] {
    // Copied first, since g_clear_error frees the message.
    const std::string text = error ? error->message : "can't be drawn";
    g_clear_error(&error);
    return std::unexpected(text);
  };
  if (!drawing) return problem();
  double width = 0, height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height))
    return std::unexpected("an SVG needs width and height");

  // Phones have more pixels than the canvas has units; for whole backgrounds that would cost too much memory.
  constexpr double largestSharp = 700 * 700;
  // 512x512 is 262144 units and is drawn at 1024x1024; 720x1280 is 921600 and keeps one pixel a
  // unit.
  const int scale = width * height > largestSharp ? 1 : 2;
  const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(width) * scale, int(height) * scale),
                        cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> canvas(cairo_create(surface.get()), cairo_destroy);
  const RsvgRectangle whole{0, 0, width * scale, height * scale};
  if (!rsvg_handle_render_document(drawing.get(), canvas.get(), &whole, &error)) return problem();

  Image image = FromSurface(surface.get());
  image.pixelsPerUnit = float(scale);
  // Any value but an empty one turns this on, even "false".
  image.repeats = !Attribute(svg, "data-tile").empty();
  // Without the attribute all four stay 0. It counts in units of the drawing, so the scale turns
  // it into pixels: "8 12 8 12" at scale 2 gives 16 at the sides, 24 above and below.
  uint32_t left = 0, top = 0, right = 0, bottom = 0;
  if (const std::string border = Attribute(svg, "data-border");
      !border.empty() && std::sscanf(border.c_str(), "%u %u %u %u", &left, &top, &right, &bottom) != 4)
    return std::unexpected("data-border needs four numbers");
  image.left = left * uint32_t(scale);
  image.bottom = bottom * uint32_t(scale);
  image.right = right * uint32_t(scale);
  image.top = top * uint32_t(scale);
  return image;
}

// cairo pulls the data through `take`, which cuts each piece off the front of the local view
// `png`. Data that ends too early gives a read error, which then shows in the surface's status.
OrError<Image> ReadPng(std::string_view png) {
  const auto take = [](void* rest, unsigned char* to, unsigned int length) {
    auto& left = *static_cast<std::string_view*>(rest);
    if (length > left.size()) return CAIRO_STATUS_READ_ERROR;
    left.copy(reinterpret_cast<char*>(to), length);
    left.remove_prefix(length);
    return CAIRO_STATUS_SUCCESS;
  };
  const Surface surface(cairo_image_surface_create_from_png_stream(take, &png), cairo_surface_destroy);
  if (const cairo_status_t status = cairo_surface_status(surface.get()); status != CAIRO_STATUS_SUCCESS)
    return std::unexpected(cairo_status_to_string(status));
  return FromSurface(surface.get());
}
