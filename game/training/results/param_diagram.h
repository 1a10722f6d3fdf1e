// The five parameters as a pentagon on a radar chart. The template is scaled to fit.
#pragma once

#include "engine/draw/shapes.h"
#include "training/views/marks.h"

namespace Manager {
enum class MedalId : int32_t;
}

namespace Ikusei {

using PolygonRenderer = PolygonMesh;
using MedalIds = std::vector<Manager::MedalId>;

// The chart's geometry, relative to its centre. The axes follow clockwise from the top, in IkuseiUtil::DiagramOrder.
namespace Pentagon {
constexpr float radius = 170, basePer = 0.18f;
Vec2 GetPos(ParamType param, float ratio);  // ratio: 0 is the centre, 1 the end of the parameter's axis
Vec2 Vertex(ParamType param, int value);    // the value 0 is at basePer of the axis, so that the figure never vanishes
std::vector<Vec2> Bar(ParamType param, int from, int to);  // a bar along the axis
std::vector<Vec2> Fan(ParamValue values);                  // the pentagon as a triangle fan around the centre
}  // namespace Pentagon

// The medals that a part has earned: they rise in the middle of the chart, and fly to their corners.
class ParamPartResultEffect : public Component {
 public:
  // Does nothing unless there is a new one.
  void Show(const MedalIds& beforeTurnMedalIds, const MedalIds& currentMedalIds);
  void Hide();
  static void Describe(Description& d);

 private:
  void Raise(Manager::MedalId id, float distance);
  void DrawCurtain();
  void PlaySound(int aquiredMedalNum);

  std::vector<Ref<Image>> partResultEffectList;  // indexed by the medal's id
  Ref<Image> curtainImage;
  Ref<Object> burst, rays;
  Sequence seq;
};

class ParamDiagram : public Component {
 public:
  void Show(ParamValue values);  // the pentagon grows to these values
  void Hide();
  void OnDisable() override { Hide(); }

  // Darkens the pentagon, for a tutorial that points at something else.
  void ShowParamDiagramMask() { maskPolygon->object.SetActive(true); }
  void HidePartResultDiagramMask() { maskPolygon->object.SetActive(false); }

  Ref<ParamPartResultEffect> paramPartResultEffect;
  static void Describe(Description& d);

 private:
  void Draw(ParamValue values);
  void SetParamFade(bool fromNumbers);
  void OnClickParamFadeButton();

  Ref<PolygonRenderer> polygon, maskPolygon;
  std::vector<Ref<Text>> num;  // this and the next two are in the order of the axes
  std::vector<Ref<Image>> rankImage;
  std::vector<Ref<Object>> dots;
  bool takesTurns = true;  // numbers and ranks are shown in turns at the same place
  Tween polygonTweener, fade;
};

// The parameters before a bonus, in front of a second pentagon that grows by the bonus.
class ParamBonusDiagram : public Component {
 public:
  void Show(ParamValue current);
  void SetResultParam(ParamValue result);
  static void Describe(Description& d);

 private:
  void SetTexts(ParamValue values);
  void DrawBonus(ParamValue values);

  Ref<PolygonRenderer> baseParamPolygon, bonusParamPolygon;
  std::vector<Ref<Text>> paramAmountPointText;  // this and the next three are in the order of the axes
  std::vector<Ref<Image>> rankImage, paramTipImage;
  std::vector<Ref<Object>> maxImage;
  ParamValue currentParam, drawn;
  Tween polygonTweener;
};

// The ranges that an awakened form asks for, and if given the present parameters as a band.
class ProphecyRequestDiagram : public Component {
 public:
  // Minimum and maximum; a parameter that is missing isn't known yet.
  using Terms = OrderedMap<ParamType, std::pair<int, int>>;
  void Show(std::optional<ParamValue> currentParam, const Terms& termInfoDic);
  static void Describe(Description& d);

 private:
  static constexpr float lineWidth = 4;

  // Each covers the sector from one axis to the next.
  std::vector<Ref<PolygonRenderer>> selfParamRenderer, disclosureParamRenderer;
  std::vector<Ref<PolygonRenderer>> rangeBar;  // shows a range whose neighbours aren't known yet
  std::vector<Ref<Object>> upperLimitDotImage, lowerLimitDotImage;
};

}  // namespace Ikusei
