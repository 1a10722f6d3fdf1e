/*
 * Builds the meshes of polygons and lines from opaque parts with a rim that fades to clear. The
 * setters store the shape and ask for a redraw; Draw then computes the corners, with the rim's
 * width taken from the screen's size and the object's scale.
 */
#include "engine/draw/shapes.h"

#include "engine/description.h"
#include "engine/draw/screen.h"

static const KnownComponent<PolygonMesh> polygonMesh;
static const KnownComponent<LineRenderer> lineRenderer;

void PolygonMesh::SetPoints(std::vector<Vec2> points) {
  points_ = std::move(points);
  Redraw();
}

// Returns the length of a screen's pixel in the object's own space. Edges fade over one pixel, so that they don't show
// steps.
static float PixelIn(const Object& object) { return 10 / Screen::Size().y / std::max(object.WorldScale().x, 1e-6f); }

// Both are white and differ only in alpha, so a fading edge doesn't darken.
constexpr uint32_t white = 0xffffffff, clear = 0x00ffffff;

void PolygonMesh::Draw(Mesh& mesh) {
  // On a screen 2000 pixels high, at scale 1, this is 10 / 2000 = 0.005.
  const float pixel = PixelIn(object);
  const auto at = [&](size_t i, float outwards, uint32_t colour) {
    // Corners move along the ray from the first point: with that at (0, 0), moving (3, 4) by -0.1
    // gives (2.94, 3.92). The lower limit on the length avoids dividing by zero where a point
    // coincides with the first.
    const Vec2 way = points_[i] - points_[0];
    return Vertex{points_[i] + way * (outwards / std::max(way.Length(), 1e-6f)), {}, colour};
  };
  for (size_t i = 2; i < points_.size(); ++i) {
    const Vertex from = at(i - 1, -pixel / 2, white), to = at(i, -pixel / 2, white);
    // Add takes four corners; repeating the last makes a triangle. Fewer than three points draw
    // nothing.
    mesh.Add({Vertex{points_[0], {}, white}, from, to, to});
    mesh.Add({from, at(i - 1, pixel / 2, clear), at(i, pixel / 2, clear), to});
  }
}

void PolygonMesh::Describe(Description& d) {
  Visual::Describe(d);
  d.Field("points", &PolygonMesh::points_);
}

void LineRenderer::SetEnds(Vec2 from, Vec2 to) {
  from_ = from;
  to_ = to;
  Redraw();
}

void LineRenderer::SetWidths(float atStart, float atEnd) {
  widths_ = {atStart, atEnd};
  Redraw();
}

void LineRenderer::Draw(Mesh& mesh) {
  const Vec2 way = to_ - from_;
  // Without a length there is no direction, and the next line would divide by zero.
  if (way == Vec2{}) return;
  const Vec2 up = Vec2{-way.y, way.x} / way.Length();
  const float pixel = PixelIn(object);
  // The line is drawn as three stripes between four parallels: the middle stripe is opaque, the outer ones fade.
  const auto corner = [&](float u, size_t line) {
    const float width = u == 0 ? widths_.x : widths_.y;
    // Width 4 with pixel 1 gives 2.5 and 1.5. At width 0.4 the inner offset is 0: the middle
    // stripe vanishes and only the fading ones remain.
    const float outer = (width + pixel) / 2, inner = std::max(width - pixel, 0.f) / 2;
    const float offset = std::array{-outer, -inner, inner, outer}[line];
    return Vertex{from_ + way * u + up * offset, {u, 0.5f + offset / outer / 2}, line % 3 == 0 ? clear : white};
  };
  for (size_t line = 0; line < 3; ++line)
    mesh.Add({corner(0, line), corner(0, line + 1), corner(1, line + 1), corner(1, line)});
}

void LineRenderer::Describe(Description& d) {
  Visual::Describe(d);
  d.Field("from", &LineRenderer::from_);
  d.Field("to", &LineRenderer::to_);
  d.Field("widths", &LineRenderer::widths_);
}
