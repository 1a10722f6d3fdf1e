/*
 * Draws parameter values as pentagons. Pentagon turns a parameter and a value into a point, and
 * the three diagrams build their outlines, bars and dots from such points, walking the axes in
 * DiagramOrder; their arrays of texts and images must follow the same order. Growing figures are
 * redrawn by a tween that passes intermediate values to a drawing method, while texts show the
 * final values from the start. The medal effect uses the same axes to place its medals and runs on
 * one sequence that its helpers extend.
 */
#include "training/results/param_diagram.h"

#include "resources/show_sprite.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"

namespace Ikusei {

using IkuseiUtil::DiagramOrder;

namespace {

constexpr double growTime = 1;

// The distance of a value from the centre. The figure's area grows with the values, so that low ones can be told apart.
float Reach(int value) { return std::sqrt(float(std::max(value, 0)) / float(IkuseiUtil::MaxParamValue())); }

Tween Grow(Component& owner, ParamValue from, ParamValue to, std::function<void(ParamValue)> draw) {
  // Draws the starting figure at once, so no older one remains until the tween's first step.
  draw(from);
  return TweenValue(owner, 0.f, 1.f, growTime, [=](float share) { draw(from + (to - from) * share); })
      .SetEase(Ease::OutExpo);
}

// The visibility of the first of two texts that are shown in turns: it stays, disappears, and returns.
float FirstShare(float time) { return std::clamp(std::abs(time - 0.7f) * 10 - 2, 0.f, 1.f); }

}  // namespace

Vec2 Pentagon::GetPos(ParamType param, float ratio) {
  // The first axis points straight up and the others follow clockwise, 72 degrees apart, since
  // sine gives x and cosine gives y.
  const auto axis = std::ranges::find(DiagramOrder, param) - DiagramOrder.begin();
  const float angle = float(axis) * 2 * std::numbers::pi_v<float> / 5;
  return Vec2{std::sin(angle), std::cos(angle)} * (radius * ratio);
}

// A value of 0 lies at basePer and not in the centre, so the remaining length is shared out among
// the values above it.
Vec2 Pentagon::Vertex(ParamType param, int value) { return GetPos(param, basePer + (1 - basePer) * Reach(value)); }

std::vector<Vec2> Pentagon::Bar(ParamType param, int from, int to) {
  constexpr float width = 12;
  // GetPos multiplies by the radius again, so this vector is 6 long, half the bar's width.
  // Swapping its parts and negating one turns it by a right angle.
  const Vec2 along = GetPos(param, width / 2 / radius), across{along.y, -along.x};
  const Vec2 begin = Vertex(param, from), end = Vertex(param, to);
  return {begin - across, end - across, end + across, begin + across};
}

std::vector<Vec2> Pentagon::Fan(ParamValue values) {
  std::vector<Vec2> points{Vec2{}};
  // Runs backwards through the axes; testing before the decrement keeps the unsigned index from
  // passing below 0.
  for (size_t axis = DiagramOrder.size(); axis-- > 0;)
    points.push_back(Vertex(DiagramOrder[axis], values.GetVal(DiagramOrder[axis])));
  // Repeats the first corner after the centre, which closes the figure. Five axes make seven
  // points.
  points.push_back(Vec2(points[1]));
  return points;
}

// ---- medals

void ParamPartResultEffect::Show(const MedalIds& beforeTurnMedalIds, const MedalIds& currentMedalIds) {
  Hide();
  const auto isOld = [&](Manager::MedalId id) { return std::ranges::count(beforeTurnMedalIds, id) > 0; };
  // Nothing plays if each medal was there before, or if there is none at all. A single new medal
  // is enough to show all of them, including the old ones.
  if (std::ranges::all_of(currentMedalIds, isOld)) return;

  const int count = int(currentMedalIds.size());
  // Must exist before Raise, DrawCurtain and PlaySound, which all add their steps to it.
  seq = Sequence(*this);
  // A single medal rises in the centre; several spread out along their own axes.
  for (const Manager::MedalId id : currentMedalIds) Raise(id, count == 1 ? 0 : 0.62f);
  seq.CallAt(1, [this, count] {
    burst->SetActive(true);
    rays->SetActive(count == 5);
  });
  seq.CallAt(2.5, [this] { rays->SetActive(false); });
  DrawCurtain();
  PlaySound(count);
}

void ParamPartResultEffect::Raise(Manager::MedalId id, float distance) {
  // Medal ids and parameters share their numbers, so the id leads directly to its axis and its
  // image.
  const auto param = ParamType(id);
  Image& medal = *partResultEffectList.at(IndexOf(param));
  ShowSprite(medal, fmt::format("medal_icon_{}", int(id)));
  medal.object.SetAnchoredPosition(Pentagon::GetPos(param, distance));
  medal.object.SetLocalScale(0);
  medal.object.SetActive(true);
  // Medals grow from 1 to 1.4 seconds and stay large until 2.5. Then they shrink and settle near
  // their corners by 3, as the curtain disappears.
  seq.Insert(1, ScaleTo(medal.object, 1.5f, 0.4).SetEase(Ease::OutBack));
  seq.Insert(2.5, ScaleTo(medal.object, 0.6f, 0.5));
  seq.Insert(2.5, MoveAnchoredTo(medal.object, Pentagon::GetPos(param, 0.72f), 0.5));
}

void ParamPartResultEffect::DrawCurtain() {
  seq.CallAt(1, [this] { curtainImage->object.SetActive(true); });
  seq.Insert(1, FadeTo(*curtainImage, 0.5f, 0.5)).Insert(2.5, FadeTo(*curtainImage, 0, 0.5));
  seq.CallAt(3, [this] { curtainImage->object.SetActive(false); });
}

void ParamPartResultEffect::PlaySound(int aquiredMedalNum) {
  IkuseiSoundManager::PlaySE("logbo2nd_dressup_se");
  seq.CallAt(1, [=] { IkuseiSoundManager::PlaySE(aquiredMedalNum > 4 ? "get_5_medal_se" : "get_medal_se"); });
  seq.CallAt(3, [] { IkuseiSoundManager::PlaySE("logbo2nd_open_se"); });
}

void ParamPartResultEffect::Hide() {
  seq.Kill();
  // A killed sequence can leave the curtain half faded, and the next one fades it in from its
  // present alpha.
  curtainImage->SetAlpha(0);
  for (Object* part : object.Children()) part->SetActive(false);
}

void ParamPartResultEffect::Describe(Description& d) {
  using T = ParamPartResultEffect;
  d.Members<&T::partResultEffectList, &T::curtainImage, &T::burst, &T::rays>();
}
static const KnownComponent<ParamPartResultEffect> knownEffect;

// ---- one pentagon

void ParamDiagram::Show(ParamValue values) {
  for (size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    const int value = values.GetVal(DiagramOrder[axis]);
    num[axis]->SetText(std::to_string(value));
    rankImage[axis]->SetSprite(RankSprite(int(IkuseiUtil::GetParamRank(value))));
  }
  polygon->object.SetActive(true);
  polygonTweener.Kill();
  // The figure grows from empty values to the final ones within a second, while the numbers and
  // ranks above are already final.
  polygonTweener = Grow(*this, {}, values, [this](ParamValue shown) { Draw(shown); });
  SetParamFade(true);
}

void ParamDiagram::Draw(ParamValue values) {
  polygon->SetPoints(Pentagon::Fan(values));
  maskPolygon->SetPoints(polygon->Points());
  for (size_t axis = 0; axis < dots.size(); ++axis)
    dots[axis]->SetAnchoredPosition(Pentagon::Vertex(DiagramOrder[axis], values.GetVal(DiagramOrder[axis])));
}

void ParamDiagram::Hide() {
  // Both tweens are stopped even if the object is ending, because their callbacks draw on its
  // parts. The parts themselves are then left alone.
  polygonTweener.Kill();
  fade.Kill();
  if (object.IsEnding()) return;
  polygon->object.SetActive(false);
  HidePartResultDiagramMask();
  paramPartResultEffect->Hide();
}

void ParamDiagram::SetParamFade(bool fromNumbers) {
  if (!takesTurns) return;
  const auto show = [this, fromNumbers](float time) {
    // Starting with the ranks is the same course turned round: the numbers are hidden first and
    // appear in the middle of the loop.
    const float numbers = fromNumbers ? FirstShare(time) : 1 - FirstShare(time);
    // They share a place, so one disappears before the other appears.
    for (const auto& text : num) text->SetAlpha(std::clamp(2 * numbers - 1, 0.f, 1.f));
    // At an equal share of 0.5 both are invisible. At 0.75 the numbers are half visible and the
    // ranks still gone.
    for (const auto& image : rankImage) image->SetAlpha(std::clamp(1 - 2 * numbers, 0.f, 1.f));
  };
  // Sets the first state at once, so a touch takes effect before the tween's first step.
  show(0);
  fade.Kill();
  // One round takes 6 seconds and repeats without end until it is killed: about 2.4 seconds for
  // the first text, then the change to the other.
  fade = TweenValue(*this, 0.f, 1.f, 6, show).SetEase(Ease::Linear).SetLoops(-1);
}

// The first number stands for all, as they share one alpha. If it is fully visible the loop
// restarts with the ranks, otherwise with the numbers.
void ParamDiagram::OnClickParamFadeButton() { SetParamFade(num[0]->Alpha() < 0.99f); }

void ParamDiagram::Describe(Description& d) {
  using T = ParamDiagram;
  d.Members<&T::polygon, &T::maskPolygon, &T::num, &T::rankImage, &T::dots, &T::takesTurns, &T::paramPartResultEffect,
            &T::OnClickParamFadeButton>();
}
static const KnownComponent<ParamDiagram> knownDiagram;

// ---- two pentagons

void ParamBonusDiagram::Show(ParamValue current) {
  polygonTweener.Kill();
  // Must be set before SetTexts, which compares against it. Here both figures coincide, so all
  // axes get the dot.
  currentParam = current;
  baseParamPolygon->SetPoints(Pentagon::Fan(current));
  SetTexts(current);
  DrawBonus(current);
}

void ParamBonusDiagram::SetResultParam(ParamValue result) {
  SetTexts(result);
  // Brings a running growth to its end first, so that the next one starts from the finished
  // earlier result.
  polygonTweener.Complete();
  polygonTweener = Grow(*this, drawn, result, [this](ParamValue shown) { DrawBonus(shown); });
}

void ParamBonusDiagram::SetTexts(ParamValue values) {
  for (size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    const int value = values.GetVal(DiagramOrder[axis]);
    const bool isMax = value == IkuseiUtil::MaxParamValue();
    maxImage[axis]->SetActive(isMax);
    paramAmountPointText[axis]->SetText(isMax ? fmt::format("<color=#f0333c>{}</color>", value)
                                              : std::to_string(value));
    rankImage[axis]->SetSprite(RankSprite(int(IkuseiUtil::GetParamRank(value))));
    // Compares with the values given to Show, not with the previous result, so a raised parameter
    // keeps its heart through later results.
    paramTipImage[axis]->SetSprite(
        ViewSprite(value == currentParam.GetVal(DiagramOrder[axis]) ? "run_dot" : "mark_heart"));
  }
}

void ParamBonusDiagram::DrawBonus(ParamValue values) {
  // Remembers what is on screen, as the starting point for the next growth.
  drawn = values;
  bonusParamPolygon->SetPoints(Pentagon::Fan(values));
  for (size_t axis = 0; axis < DiagramOrder.size(); ++axis)
    paramTipImage[axis]->object.SetAnchoredPosition(
        Pentagon::Vertex(DiagramOrder[axis], values.GetVal(DiagramOrder[axis])));
}

void ParamBonusDiagram::Describe(Description& d) {
  using T = ParamBonusDiagram;
  d.Members<&T::baseParamPolygon, &T::bonusParamPolygon, &T::paramAmountPointText, &T::rankImage, &T::paramTipImage,
            &T::maxImage>();
}
static const KnownComponent<ParamBonusDiagram> knownBonus;

// ---- ranges

void ProphecyRequestDiagram::Show(std::optional<ParamValue> currentParam, const Terms& termInfoDic) {
  using Pentagon::Vertex;
  using Range = std::pair<int, int>;
  using Stretch = std::pair<Vec2, Vec2>;  // a section of an axis
  for (size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    // Each round draws the section from one axis to the next; the remainder leads from the last
    // axis back to the first and closes the ring.
    const ParamType own = DiagramOrder[axis], next = DiagramOrder[(axis + 1) % DiagramOrder.size()];
    const auto band = [](Stretch here, Stretch there) {
      // Walks round the four corners: outwards on the next axis, across, then inwards on this one.
      // Another order would make the sides cross.
      return std::vector{there.first, there.second, here.second, here.first};
    };
    const auto around = [&](ParamType param) {
      // Reads currentParam without a check, so it may only be called where a value is present, as
      // below.
      const Vec2 point = Vertex(param, currentParam->GetVal(param));
      const Vec2 half = Pentagon::GetPos(param, lineWidth / 2 / Pentagon::radius);
      return Stretch{point - half, point + half};
    };
    selfParamRenderer[axis]->object.SetActive(currentParam.has_value());
    if (currentParam) selfParamRenderer[axis]->SetPoints(band(around(own), around(next)));

    const auto termOf = [&](ParamType param) {
      const Range term = termInfoDic.Get(param);
      // A pair of zeros stands for no limits and is widened to the whole axis.
      return term == Range() ? Range{0, IkuseiUtil::MaxParamValue()} : term;
    };
    const auto between = [&](ParamType param) {
      return Stretch{Vertex(param, termOf(param).first), Vertex(param, termOf(param).second)};
    };
    // Two different cases: a known parameter without limits fills its whole axis in the area but
    // gets neither bar nor dots, whereas an unknown one isn't drawn at all.
    const bool isKnown = termInfoDic.contains(own), hasLimits = termInfoDic.Get(own) != Range();
    const Range term = termOf(own);
    lowerLimitDotImage[axis]->SetActive(hasLimits);
    upperLimitDotImage[axis]->SetActive(hasLimits);
    lowerLimitDotImage[axis]->SetAnchoredPosition(Vertex(own, term.first));
    upperLimitDotImage[axis]->SetAnchoredPosition(Vertex(own, term.second));
    rangeBar[axis]->object.SetActive(hasLimits);
    rangeBar[axis]->SetPoints(Pentagon::Bar(own, term.first, term.second));
    // A section needs both of its axes to be known, so one unknown parameter leaves out the two
    // sections beside it.
    disclosureParamRenderer[axis]->object.SetActive(isKnown && termInfoDic.contains(next));
    disclosureParamRenderer[axis]->SetPoints(band(between(own), between(next)));
  }
}

void ProphecyRequestDiagram::Describe(Description& d) {
  using T = ProphecyRequestDiagram;
  d.Members<&T::selfParamRenderer, &T::disclosureParamRenderer, &T::rangeBar, &T::upperLimitDotImage,
            &T::lowerLimitDotImage>();
}
static const KnownComponent<ProphecyRequestDiagram> knownRequest;

}  // namespace Ikusei
