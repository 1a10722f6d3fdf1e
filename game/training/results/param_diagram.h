// The five parameters as a pentagon on a radar chart. Scale the template to fit it somewhere.
#pragma once

#include "engine/draw/shapes.h"
#include "training/views/marks.h"

namespace Manager {
enum class MedalId : int32_t;
}

namespace Ikusei {

using PolygonRenderer = PolygonMesh;
using MedalIds = std::vector<Manager::MedalId>;

// The chart's geometry, from its centre. The axes go clockwise from the top, in IkuseiUtil::DiagramOrder.
namespace Pentagon {
constexpr float radius = 170, basePer = 0.18f;
Vec2 GetPos(ParamType param, float ratio);
Vec2 Vertex(ParamType param, int value);  // 0 lies at basePer of the axis, so that there always is a figure
std::vector<Vec2> Bar(ParamType param, int from, int to);  // lies on the axis
std::vector<Vec2> Fan(ParamValue values);
}  // namespace Pentagon

// Medals that a part has earned: they rise in the middle of the chart, and fly to their corners.
class ParamPartResultEffect : public Component {
 public:
  void Show(const MedalIds& beforeTurnMedalIds, const MedalIds& currentMedalIds);  // only when one is new
  void Hide();
  static void Describe(Description& d);

 private:
  void Raise(Manager::MedalId id, float distance);
  void DrawCurtain();
  void PlaySound(int aquiredMedalNum);

  std::vector<Ref<Image>> partResultEffectList;  // by the medal's id
  Ref<Image> curtainImage;
  Ref<Object> burst, rays;
  Sequence seq;
};

class ParamDiagram : public Component {
 public:
  void Show(ParamValue values);  // the pentagon grows to them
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
  std::vector<Ref<Text>> num;  // these three in the order of the axes
  std::vector<Ref<Image>> rankImage;
  std::vector<Ref<Object>> dots;
  bool takesTurns = true;  // numbers and ranks share a place, and fade into each other
  Tween polygonTweener, fade;
};

// The parameters before a bonus, over a second pentagon that grows by it.
class ParamBonusDiagram : public Component {
 public:
  void Show(ParamValue current);
  void SetResultParam(ParamValue result);
  static void Describe(Description& d);

 private:
  void SetTexts(ParamValue values);
  void DrawBonus(ParamValue values);

  Ref<PolygonRenderer> baseParamPolygon, bonusParamPolygon;
  std::vector<Ref<Text>> paramAmountPointText;  // these four in the order of the axes
  std::vector<Ref<Image>> rankImage, paramTipImage;
  std::vector<Ref<Object>> maxImage;
  ParamValue currentParam, drawn;
  Tween polygonTweener;
};

// The ranges that an awakened form asks for, and a band along the parameters that there are, if any.
class ProphecyRequestDiagram : public Component {
 public:
  using Terms = OrderedMap<ParamType, std::pair<int, int>>;  // least and most; one that is missing isn't known
  void Show(std::optional<ParamValue> currentParam, const Terms& termInfoDic);
  static void Describe(Description& d);

 private:
  static constexpr float lineWidth = 4;

  // Each from an axis to the next.
  std::vector<Ref<PolygonRenderer>> selfParamRenderer, disclosureParamRenderer;
  std::vector<Ref<PolygonRenderer>> rangeBar;  // a range is seen though its neighbours aren't known yet
  std::vector<Ref<Object>> upperLimitDotImage, lowerLimitDotImage;
};

}  // namespace Ikusei
