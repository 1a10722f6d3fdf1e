// ParamGetViewRenovate: shows gains of parameters and characteristics. Each task ends when the view has disappeared.
#pragma once

#include "training/views/marks.h"
#include "training/views/skippable.h"

namespace Ikusei {

struct ParamChange {
  ParamType type{};
  int before = 0, after = 0;
  int Gain() const { return after - before; }
};

// The row of one parameter.
class ParamUpElement : public Component {
 public:
  void Show(ParamChange change);  // the row pops in with the old value
  void PlayExplosionParticle(CommuResultType commuResultType);
  void Animate();  // counts up to the new value
  void Skip();
  static void Describe(Description& d);

 private:
  void Draw(int value);

  Ref<Image> paramIcon;
  Ref<Text> paramName, scoreText, gainText;
  Ref<RankBar> bar;
  Ref<Object> successParticle, greatSuccessParticle;
  ParamChange change;
  ParamRankType shownRank{};
  Tween paramUpSequence;
};

class ParamGetViewRenovate : public Component {
 public:
  enum class ParamGetPositionType : int32_t { Default, Scenario };  // Scenario: higher, in episodes
  enum class ParamShowType : int32_t { HasLightParticle, NoLightParticle };

  // The largest gain comes first. A touch skips to the final numbers.
  Task<> AnimateParamGet(std::vector<ParamChange> changeList, ParamGetPositionType getType, ParamShowType showType);
  Task<> AnimateCharacteristic(int id);

  CommuResultType commuResultType{};  // determines the burst of all following gains
  static void Describe(Description& d);

 private:
  Task<> Play(Skippable skip, size_t count, ParamShowType showType);

  Ref<CanvasGroup> canvasGroup;
  std::vector<Ref<ParamUpElement>> rows;
  Ref<Object> light, characteristicParent;
  Ref<Image> characteristic;
};

}  // namespace Ikusei
