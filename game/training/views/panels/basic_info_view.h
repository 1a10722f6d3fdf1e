// BasicInfoView: the header of the training screen: turn, part, stamina, condition and drops.
#pragma once

#include "engine/event.h"
#include "training/views/gauges.h"

class Z8Button;

namespace Ikusei {

class IkuseiDataManager;

class BasicInfoView : public Component {
 public:
  Event<> onClickHelpButton;

  void Initialize(IkuseiDataManager& data);
  void Show(bool isAnimate);
  void Hide(bool isAnimate);

  void SetTurnRemainingNum(int num);
  void SetPartNum(int num);
  void SetStamina(int num) { stamina->SetStamina(num); }
  void SetCondition(ConditionType type);  // a tap on the condition explains it
  void SetDropNum(int numN, int numR) { treasure->SetDropNum(numN, numR); }
  Task<> DropItem(ItemDrop drop);

  Object& GetTransform() { return view->object; }  // the parent for a mode's own views

  // Tutorials point at these.
  Ref<StaminaGauge> stamina;
  Ref<Image> conditionButton;
  Ref<Z8Button> helpButton;
  std::vector<Ref<Object>> transformExceptForStaminaBar;  // turn, part, condition and treasure boxes

  static void Describe(Description& d);

 private:
  void OnClickConditionImage();
  void OnClickHelp() { onClickHelpButton.Raise(); }

  Ref<SlidingPanel> view;
  Ref<Text> turnRemainingNum, partNum, conditionName, conditionDescText;
  Ref<CanvasGroup> conditionDescGroup;
  Ref<TreasureCounter> treasure;
  ConditionType condition{};
  Sequence turnNumSeq, partNumSeq, conditionDescSeq;
};

}  // namespace Ikusei
