// RadarChartViewController: the pentagon of an awakened character's parameters, with their limits as dotted outlines.
#pragma once

#include <array>

#include "core/geometry.h"
#include "engine/component.h"

class Image;
class LineRenderer;

namespace party {

struct ChartScale {
  float maxParameter = 2000;
  bool bends = false;  // the first 480 points take a third of each axis

  static ChartScale Current();
  // In the chart's unit square; outside of it for values above maxParameter.
  Vec2 PointOf(int parameter, float value) const;
};

class RadarChartViewController : public Component {
 public:
  using Values = std::array<float, 5>;                      // in the order of the parameters
  enum class Dot { Normal, Marked, AtLimit, RaisedLimit };  // Marked: for a parameter that is selected or has grown
  struct Shapes {
    Values base{}, plus{};  // filled areas; `plus` shows where it exceeds `base`
    Values dots{};
  };

  void ShowLimits(const Values& limits, const Values& raised);  // raised: the limits after the strengthening
  void ShowDot(int parameter, Dot dot);
  void Show(const Shapes& shapes);
  void Animate(const Shapes& from, const Shapes& to);  // takes a second
  bool IsAnimating() const { return animation.IsRunning(); }
  static void Describe(Description& d);

 private:
  Task<> Blend(Shapes from, Shapes to);
  void Draw(const Shapes& shapes);
  void Fill(Image& image, const Values& base, const Values& plus) const;
  void Outline(const std::vector<Ref<LineRenderer>>& lines, const Values& values) const;
  Vec2 PlaceOf(int parameter, float value) const;

  Ref<Image> parameterMaterial, parameterMaterial2;  // for the values and the limits
  std::vector<Ref<LineRenderer>> parameterLineList, limitUpLineList;
  std::vector<Ref<Image>> points, limitPoints;
  Work animation;
};

}  // namespace party
