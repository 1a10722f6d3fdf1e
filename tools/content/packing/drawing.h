// Pictures as the builder handles them.
#pragma once

#include <cairo.h>

#include "core/or_error.h"
#include "engine/draw/bitmap.h"

namespace Content {

struct Drawing {
  std::string name;
  Bitmap bitmap;
  float pixelsPerUnit = 1;
  uint32_t left = 0, bottom = 0, right = 0, top = 0;  // borders that keep their size, in pixels
  bool repeats = false;                               // needs a texture of its own
  Vec2 pivot{0.5f, 0.5f};
};

// From an SVG or a PNG. An SVG may say in its first element: data-border="left top right bottom", data-tile="yes",
// data-scale="1" (pixels a unit), data-pivot="x y" (from its upper left corner; its clear edges are then cut off).
OrError<Drawing> ReadDrawing(std::string_view name, std::string_view file);

void Enlarge(Drawing& drawing, float pixelsPerUnit);  // unless it has so many already

// For cairo, which expects rows and colour channels in another order: no harm among surfaces that all come from here.
using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
Surface SurfaceOf(Bitmap& bitmap);

}  // namespace Content
