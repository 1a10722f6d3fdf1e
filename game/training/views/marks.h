// What many views of a run are made of: the marks of parameters and ranks, and the bar that leads to the next rank.
#pragma once

#include "data/training/run_values.h"
#include "engine/event.h"

namespace Ikusei {

enum class ParamRankType : int32_t;

// Raises one event with another. Both belong to the same view, so they end together.
inline void Forward(Event<>& from, const Event<>& to) {
  from.Add(Unowned{[&to] { to.Raise(); }});
}

constexpr size_t IndexOf(ParamType param) { return size_t(param) - 1; }  // in lists that go from Passion to Pride

Asset<Sprite> ViewSprite(std::string_view name);  // a picture that is built in
Asset<Sprite> ParamSprite(ParamType param);
Asset<Sprite> RankSprite(int rank);  // 1 is C; parameters, scores and power share the marks
Colour ParamColour(ParamType param);

// How far a value is from the start of a rank to the start of the next, cut to 0..1.
float ShareInRank(int value, ParamRankType rank);

// A rank's mark, and a bar with two fills: what is reached, and what will be.
class RankBar : public Component {
 public:
  void SetParam(ParamType param);
  void Show(ParamRankType rank, int value, int target);

  Ref<Image> rankIcon, currentBar, growBar;
  static void Describe(Description& d);
};

// Turns for ever, as stars and magic circles do.
class Spinner : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  float seconds = 12;  // of a turn; negative: clockwise
};

}  // namespace Ikusei
