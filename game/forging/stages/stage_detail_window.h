// StageDetailWindow: all about a stage before the player goes there: where it is fought, what it asks, whom one meets,
// and what it brings.
#pragma once

#include "data/forging/stage.h"
#include "engine/component.h"

class Image;
class Text;
class Z8Button;
class Z8Window;

namespace Forging {

class ForgingCommonHeaderView;

class StageDetailWindow : public Component {
 public:
  void Init(const Stage& stage, bool mayStart);  // otherwise it only tells
  static void Describe(Description& d);

 private:
  void ShowConstraints();
  void ShowRivals();
  void ShowRewards();
  void Close();
  void Start();

  Stage stage;
  Ref<Z8Window> window;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Text> stageName, positions, rivalPower, mpCost;
  Ref<Image> placeIcon;
  Ref<Object> constraintParent, noConstraints, rivalParent, dropParent, rewardParent, startButton;
};

}  // namespace Forging
