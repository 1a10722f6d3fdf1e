/*
 * Turns five parameter values into corner points for the chart's shader and into positions for
 * dots and dashed outlines. ChartScale does the conversion for all of them, so areas, lines and
 * dots agree. ShowLimits draws the limits, while Show and Animate both end in Draw for the values.
 * A running animation is stopped before either of them starts, since two sources would overwrite
 * each other's shapes.
 */
#include "cards/awakened/growth/radar_chart.h"

#include "cards/awakened/character_views.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "engine/draw/material.h"
#include "engine/draw/shapes.h"
#include "engine/time.h"

namespace party {

using Awakened::parameterCount;

static const KnownComponent<RadarChartViewController> knownRadarChartViewController;

constexpr Vec2 centre{0.5f, 0.5f};
constexpr std::array<int, parameterCount> aroundTheChart{0, 1, 3, 4, 2};  // anticlockwise, starting at the top

// Until the release flag is set, the default scale with straight axes holds; afterwards the
// maximum comes from the global info and the axes bend.
ChartScale ChartScale::Current() {
  Manager::DataManager& store = Manager::Store();
  if (!store.third_anniv_gacha_release_flag) return {};
  return {float(store.global_info->MAX_miss_chara_ALL_val), true};
}

// For parameter 0 on straight axes up to 2000, a value of 1000 lies at height 0.75. On bent axes
// with a maximum of 2480, 240 lies at 0.579, 480 at the bend of 0.658, and 1480, halfway through
// the rest, at 0.829.
Vec2 ChartScale::PointOf(int parameter, float value) const {
  constexpr float minimumValue = 480;
  constexpr std::array<std::pair<Vec2, Vec2>, parameterCount> axes{{{{0.5f, 0.658f}, {0.5f, 1}},
                                                                    {{0.341f, 0.533f}, {0, 0.62f}},
                                                                    {{0.659f, 0.533f}, {1, 0.62f}},
                                                                    {{0.405f, 0.342f}, {0.2f, 0}},
                                                                    {{0.595f, 0.342f}, {0.8f, 0}}}};
  const auto [bend, end] = axes.at(parameter);
  if (!bends) return centre + (end - centre) * (value / maxParameter);
  if (value <= minimumValue) return centre + (bend - centre) * (value / minimumValue);
  return bend + (end - bend) * ((value - minimumValue) / (maxParameter - minimumValue));
}

Vec2 RadarChartViewController::PlaceOf(int parameter, float value) const {
  // Measured from the middle of the image: on one 400 high, the top point (0.5, 1) becomes (0,
  // 200).
  const Vec2 way = ChartScale::Current().PointOf(parameter, value) - centre, size = parameterMaterial->object.Size();
  return {way.x * size.x, way.y * size.y};
}

void RadarChartViewController::Fill(Image& image, const Values& base, const Values& plus) const {
  const ChartScale scale = ChartScale::Current();
  for (int vertex = 1; const int i : aroundTheChart) {
    for (const auto [prefix, value] : {std::pair("", base[i]), {"plus", plus[i]}}) {
      // Keeps the filled areas within the image. PlaceOf doesn't clamp, so dots and outlines can
      // lie outside.
      const Vec2 point = scale.PointOf(i, std::clamp(value, 0.f, scale.maxParameter));
      image.OwnMaterial().Set(fmt::format("{}_{}", prefix, vertex), Vec4{point.x, point.y, 0, 0});
    }
    ++vertex;
  }
}

void RadarChartViewController::Outline(const std::vector<Ref<LineRenderer>>& lines, const Values& values) const {
  for (size_t edge = 0; edge < lines.size(); ++edge) {
    // Each line joins two neighbouring corners, and the modulo closes the outline by joining the
    // last to the first. The list may therefore hold at most five lines.
    const int first = aroundTheChart[edge], second = aroundTheChart[(edge + 1) % parameterCount];
    const Vec2 from = PlaceOf(first, values[first]), to = PlaceOf(second, values[second]);
    lines[edge]->SetEnds(from, to);
    // Longer lines have more dashes.
    lines[edge]->OwnMaterial().Set("_Kugiri",
                                   0.8f - 0.7f * std::clamp(((to - from).Length() - 17.5f) / 72.5f, 0.f, 1.f));
  }
}

void RadarChartViewController::ShowLimits(const Values& limits, const Values& raised) {
  Fill(*parameterMaterial2, limits, raised);
  Outline(parameterLineList, limits);
  Outline(limitUpLineList, raised);
  limitUpLineList.front()->object.Parent()->SetActive(raised != limits);
  for (int i = 0; i < parameterCount; ++i) {
    limitPoints[i]->object.SetActive(raised[i] != limits[i]);
    limitPoints[i]->object.SetAnchoredPosition(PlaceOf(i, raised[i]));
  }
}

void RadarChartViewController::ShowDot(int parameter, Dot dot) {
  // The enum's number is part of the image name, so AtLimit shows chart_dot_2 and the order of Dot
  // must stay in step with the images.
  ShowMark(*points.at(parameter), fmt::format("chart_dot_{}", int(dot)));
}

void RadarChartViewController::Draw(const Shapes& shapes) {
  Fill(*parameterMaterial, shapes.base, shapes.plus);
  for (int i = 0; i < parameterCount; ++i) points[i]->object.SetAnchoredPosition(PlaceOf(i, shapes.dots[i]));
}

void RadarChartViewController::Show(const Shapes& shapes) {
  animation.Stop();
  Draw(shapes);
}

void RadarChartViewController::Animate(const Shapes& from, const Shapes& to) {
  animation.Stop();
  animation = StartTask(Blend(from, to));
}

// The shapes are taken by value because the task goes on after Animate has returned and its
// arguments are gone.
Task<> RadarChartViewController::Blend(Shapes from, Shapes to) {
  for (float time = 0; time < 1; time += float(Time::Delta())) {
    Shapes between;
    // time * (2 - time) starts fast and slows down: halfway through the second, three quarters of
    // the way is done.
    for (const auto shape : {&Shapes::base, &Shapes::plus, &Shapes::dots})
      for (int i = 0; i < parameterCount; ++i)
        (between.*shape)[i] = std::lerp((from.*shape)[i], (to.*shape)[i], time * (2 - time));
    Draw(between);
    co_await NextFrame();
  }
  // The loop ends without drawing time 1, so the exact final shapes are drawn here.
  Draw(to);
}

void RadarChartViewController::Describe(Description& d) {
  using T = RadarChartViewController;
  d.Members<&T::parameterMaterial, &T::parameterMaterial2, &T::parameterLineList, &T::limitUpLineList, &T::points,
            &T::limitPoints>();
}

}  // namespace party
