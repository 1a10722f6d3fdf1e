// The parts that many views of a run use: the marks of parameters and ranks, and the bar that leads to the next rank.
#pragma once

#include "data/training/run_values.h"
#include "engine/event.h"

namespace Ikusei {

enum class ParamRankType : int32_t;

// Raises `to` whenever `from` is raised. Both must belong to the same view, so that they end together.
inline void Forward(Event<>& from, const Event<>& to) {
  from.Add(Unowned{[&to] { to.Raise(); }});
}

constexpr size_t IndexOf(ParamType param) { return size_t(param) - 1; }  // for lists that go from Passion to Pride

Asset<Sprite> ViewSprite(std::string_view name);  // returns a built-in picture
Asset<Sprite> ParamSprite(ParamType param);
Asset<Sprite> RankSprite(int rank);  // 1 is C. Parameters, scores and power use the same marks
Colour ParamColour(ParamType param);

// The progress of a value from the start of its rank to the start of the next, clamped to 0..1.
float ShareInRank(int value, ParamRankType rank);

// A rank's mark, and a bar with two fills: for the present value, and for the value to come.
class RankBar : public Component {
 public:
  void SetParam(ParamType param);
  void Show(ParamRankType rank, int value, int target);

  Ref<Image> rankIcon, currentBar, growBar;
  static void Describe(Description& d);
};

// Rotates its object without end, as for stars and magic circles.
class Spinner : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  float seconds = 12;  // the time for a full turn; negative: clockwise
};

}  // namespace Ikusei
