#include "engine/draw/shapes.h"

#include "engine/description.h"

static const KnownComponent<PolygonMesh> polygonMesh;
static const KnownComponent<LineRenderer> lineRenderer;

void PolygonMesh::SetPoints(std::vector<Vec2> points) {
  points_ = std::move(points);
  Redraw();
}

void PolygonMesh::Draw(Mesh& mesh) {
  const auto corner = [&](size_t i) { return Vertex{points_[i], {}, 0xffffffff}; };
  for (size_t i = 2; i < points_.size(); ++i) mesh.Add({corner(0), corner(i - 1), corner(i), corner(i)});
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
  if (way == Vec2{}) return;
  const Vec2 up = Vec2{-way.y, way.x} / (2 * way.Length());
  constexpr uint32_t white = 0xffffffff;
  mesh.Add({Vertex{from_ - up * widths_.x, {0, 0}, white}, Vertex{from_ + up * widths_.x, {0, 1}, white},
            Vertex{to_ + up * widths_.y, {1, 1}, white}, Vertex{to_ - up * widths_.y, {1, 0}, white}});
}

void LineRenderer::Describe(Description& d) {
  Visual::Describe(d);
  d.Field("from", &LineRenderer::from_);
  d.Field("to", &LineRenderer::to_);
  d.Field("widths", &LineRenderer::widths_);
}
