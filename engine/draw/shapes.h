// Plain shapes in the object's own space: a polygon and a line. Their edges fade over a pixel of the screen, so they
// are drawn anew wherever they move.
#pragma once

#include "engine/draw/visual.h"

// A filled polygon: a fan of triangles about its first point.
class PolygonMesh : public Visual {
 public:
  PolygonMesh() { SetTakesTaps(false); }
  const std::vector<Vec2>& Points() const { return points_; }
  void SetPoints(std::vector<Vec2> points);

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;
  bool FitsPixels() const override { return true; }

 private:
  std::vector<Vec2> points_;
};

// A straight line; its texture runs along it, u from 0 to 1.
class LineRenderer : public Visual {
 public:
  LineRenderer() { SetTakesTaps(false); }
  void SetEnds(Vec2 from, Vec2 to);
  void SetWidths(float atStart, float atEnd);

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;
  bool FitsPixels() const override { return true; }

 private:
  Vec2 from_, to_;
  Vec2 widths_;  // the widths at both ends
};
